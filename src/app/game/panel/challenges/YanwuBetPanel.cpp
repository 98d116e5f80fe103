/*
 * Shows two fighters from their records and lets the player stake ingots on one of them. The
 * constructor binds the buttons, fills both sides and sets the buttons by the stake already
 * placed. Placing or cancelling a stake only sends a message; the buttons change when
 * updateBtnStatus is called with the new stake.
 */
#include "app/game/panel/challenges/YanwuBetPanel.h"

#include "app/game/model/Portraits.h"
#include "app/game/panel/challenges/ChallengeTexts.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "app/ui/ShowRuleManager.h"
#include "engine/ui/CheckBox.h"
#include "native/net/Protocol.h"

using namespace resmng;
using engine::CheckBox;

namespace {

enum Side { DEFENDER = 1, CHALLENGER = 2 };
// The order is that of the record, so UNUSED must keep its place; FIELDS, at the end, is their
// number, 7.
enum Field { NAME, POWER, UNUSED, RATE, GENDER, JOB, STAKES, FIELDS };

struct Stake {
    const char *box;
    int ingots;
};
// The third box stands for 1000, whatever its name says. The handlers keep references to these
// entries and tell them apart by address.
constexpr Stake checkBoxTbl[]{{"CheckBox_100Money", 100}, {"CheckBox_500Money", 500}, {"CheckBox_500Money_0", 1000}};

const PanelRow row = panelRow<YanwuBetPanel>(
    YANWUBET, {.make = [](FeaturePanel::CloseCallback close, const PanelArgs &records) {
        return std::make_shared<YanwuBetPanel>(std::move(close), records.text(0), records.text(1), 0);
    }});

}  // namespace

YanwuBetPanel::YanwuBetPanel(CloseCallback close, const std::string &defender, const std::string &challenger, int stake)
    : Popup("interface/UI_TournamentGambling", Outside::Nothing, "Button_CloseWin") {
    // The contest's window passes no callback, and the button then stays as Popup set it up.
    if (close) view().onTap("Button_CloseWin", std::move(close));
    ui::onQuietPay(view(), "Button_SupportYanwuzhe", [this] { supportSend(DEFENDER); });
    ui::onQuietPay(view(), "Button_SupportTiaozhanzhe", [this] { supportSend(CHALLENGER); });
    view().onQuietTap("Button_SupportCancel", [] { NetSend::to_server(scriptmsg::c2s_yanwu_betcancel); });
    view().onQuietTap("Button_SupportTiaozhanzhe_0", [] { NetSend::to_server(scriptmsg::c2s_yanwu_bystander); });
    view().onQuietTap("Button_1163106", [this] { ShowRuleManager::show(*this, "yanwubet"); });
    for (const Stake &chosen : checkBoxTbl) {
        // Ticking one box clears the others. The tapped one is left alone, so unticking it can
        // leave none, which supportSend answers with a message.
        view().get<CheckBox>(chosen.box)->onChange([this, &chosen](bool) {
            for (const Stake &other : checkBoxTbl)
                if (&other != &chosen) view().get<CheckBox>(other.box)->setSelected(false);
        });
    }
    setFighterInfo(defender, "yanwuzhe", "Label_1163142");
    setFighterInfo(challenger, "tiaozhanzhe", "Label_1163141");
    updateBtnStatus(stake);
}

Fields YanwuBetPanel::fighterOf(const std::string &record) {
    return challenge::NamedFields(record, "&", FIELDS, NAME);
}

void YanwuBetPanel::setFighterInfo(const std::string &record, const std::string &side, const char *rateLabel) {
    Fields fighter = fighterOf(record);
    // A record with fewer than four fields, such as an empty one, leaves the side as it was.
    if (fighter.count() <= RATE) return;
    view().setText("Label_" + side + "Name", fighter.text(NAME));
    view().setText("Label_" + side + "zhanli", fighter.text(POWER));
    view().setText("Label_" + side + "Money", fighter.text(STAKES));
    view().setText(rateLabel, fighter.text(RATE) + "%");
    // Any other job keeps the picture that is there.
    if (int job = fighter.num(JOB); job >= CARRER_ZS && job <= CARRER_DS)
        view().setPicture("ImageView_" + side + "Img", "#" + portraitOf(job, fighter.num(GENDER)));
}

void YanwuBetPanel::updateBtnStatus(int stake) {
    view().setActive("Button_SupportYanwuzhe", stake <= 0);
    view().setActive("Button_SupportTiaozhanzhe", stake <= 0);
    view().setActive("Button_SupportCancel", stake > 0);
}

void YanwuBetPanel::supportSend(int side) {
    // The first ticked box counts: the second box and the challenger send 2 and 500.
    for (const Stake &stake : checkBoxTbl)
        if (view().get<CheckBox>(stake.box)->selected())
            return NetSend::to_server(scriptmsg::c2s_yanwu_bet, side, stake.ingots);
    FadeMsgPanel::show_common_msg("请选择支持的元宝数");
}
