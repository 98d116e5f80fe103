/*
 * Sends a move as an exchange with the first free cell that no earlier move has claimed, and keeps
 * both cells in a map of deadlines until itemMoveArrived() or the clock releases them.
 */
#include "app/game/model/ItemMoves.h"

#include <map>

#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "engine/core/Clock.h"
#include "native/world/GameData.h"

namespace {

constexpr int PATIENCE_MS = 2000;

struct MovesUnderWay {
    std::map<int, int64_t> takenUntil;  // by position
};

}  // namespace

bool moveItemInto(const ItemQuery &store, int position) {
    const int64_t now = GameData::clock().monotonicMs();
    std::map<int, int64_t> &taken = stateOf<MovesUnderWay>().takenUntil;
    std::erase_if(taken, [now](const auto &entry) { return entry.second <= now; });
    if (taken.contains(position)) return false;

    for (int cell : store.freePositions()) {
        if (taken.contains(cell)) continue;
        // Claimed together, so a second call sees both as taken before the items change: at 5000
        // ms they are held until 7000.
        taken[position] = taken[cell] = now + PATIENCE_MS;
        NetSend::itemPositionExchange(position, cell);
        return true;
    }
    return false;
}

void itemMoveArrived(int position) {
    stateOf<MovesUnderWay>().takenUntil.erase(position);
}
