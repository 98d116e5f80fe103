#include "app/game/data/Lotteries.h"

namespace data {

BoardPlace parseQbgPos(int position) {
    if (position <= 0) return {};
    return {(position - 1) / QBG_LAYER_LEN, (position - 1) % QBG_LAYER_LEN + 1};
}

}  // namespace data
