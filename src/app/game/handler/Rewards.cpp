// The store review, and the cards for days of login.
#include "app/game/handler/Rewards.h"

#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/ScriptDispatch.h"
#include "app/game/panel/rewards/LotteryCardPanel.h"
#include "app/resmng/Literal.h"
#include "app/resmng/PanelKeys.h"
#include "native/net/Protocol.h"

namespace GameClient {

namespace {

// Runs before the tell of its row, so whoever shows PINGLUN finds the new status.
void onPingLunStatus(int status, int, const std::string &) {
    info().pingLunStatus = status;
}

const ScriptHandlers rows{
    {scriptmsg::s2c_pinglun_status, onPingLunStatus, {resmng::PINGLUN}},
};

}  // namespace

void takeLoginLottery(const std::string &text) {
    const resmng::LiteralValue state = resmng::unserialize(text);
    // If any of these three is missing, the whole text is dropped and the stored record stays as
    // it was; a missing item is let through.
    if (state["day"].isNil() || state["timeLeft"].isNil() || state["autoOpen"].isNil()) return;
    LoginLottery &record = info().login_lottery_info_;
    record = {state["day"].integer(), state["timeLeft"].integer(), state["item"].integer(),
              state["autoOpen"].integer()};
    if (record.day == record.timeLeft) info().clearLotteryLog();  // no card is drawn yet: a new cycle
    // A record without an item is stored all the same, but an open panel is not updated for it.
    if (auto *cards = findPanel<LotteryCardPanel>(); cards && !state["item"].isNil()) cards->updateUI();
}

// With the panel closed the gain is dropped, as nothing here keeps it for later.
void tellLotteryCards(int gainedTypeId) {
    if (auto *cards = findPanel<LotteryCardPanel>()) cards->show_net_item(gainedTypeId);
}

}  // namespace GameClient
