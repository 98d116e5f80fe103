// The gift service takes a code; its gift comes with the character's next request for gifts, or its next login.

#include "localserver/Game.h"
#include "localserver/Kept.h"
#include "localserver/Rewards.h"
#include "localserver/WebService.h"
#include "localserver/events/EventContent.h"
#include "native/net/Protocol.h"

namespace localserver {
namespace {

// A code enters both lists at once. `waiting` is emptied when the gifts are handed over, while
// `redeemed` keeps the code, to refuse a second try.
struct Invitations {
    static constexpr const char *KEY = "invitations";
    std::vector<std::string> redeemed, waiting;
    DATA_FIELDS(redeemed, waiting)
};

// Only notes the code in the character's record, as there is no Player here to give anything to.
// An unknown character and an unknown code get the same answer.
engine::Json redeem(Game &game, const Query &query) {
    Character *character = game.characters.find(query.text("chrname"));
    const std::string code = query.text("code");
    if (!character || !inviteCodes.find(code)) return "邀请码无效";
    Invitations &invitations = kept<Invitations>(*character);
    if (std::ranges::count(invitations.redeemed, code) > 0) return "该邀请码已经使用过了";
    invitations.redeemed.push_back(code);
    invitations.waiting.push_back(code);
    return "邀请码兑换成功";
}

// The list is emptied before the first gift is given, so a second call finds nothing to give
// again. A code no longer in the table is dropped without a gift.
void handOver(Player &player) {
    for (const std::string &code : std::exchange(kept<Invitations>(player).waiting, {}))
        if (const InviteCodeRow *gift = inviteCodes.find(code)) giveSurely(player, asBound(rewardsOf(gift->rewards)));
}

const WebAnswers service{{"/gift", redeem}};
const Answers rows{{NetProtocol::cReqFreshGift, [](Player &player, Packet &) { handOver(player); }}};
const Greetings greetings{{handOver}};

}  // namespace
}  // namespace localserver
