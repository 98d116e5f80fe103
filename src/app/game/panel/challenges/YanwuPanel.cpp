/*
 * Shows the state of the contest and opens its betting and ranking windows. The constructor asks
 * the server for that state; updateYanwuInfo writes it to the labels and keeps both records and
 * the stake. openBet builds its window from these kept values. onBet and showRank pass later news
 * on to a window that is already open.
 */
#include "app/game/panel/challenges/YanwuPanel.h"

#include "app/game/panel/challenges/ChallengeTexts.h"
#include "app/game/panel/challenges/YanwuBetPanel.h"
#include "app/game/panel/challenges/YanwuRankPanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/AvatarReplace.h"
#include "app/resmng/Literal.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/HeroView.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "native/net/Protocol.h"

using namespace resmng;

namespace {

constexpr float FIGURE_SCALE = 1.9f;
constexpr int OVERLORD_FIELDS = 3, HIGHEST_LOOK = 999'999;

std::string nameIn(const std::string &record) {
    return record.empty() ? "虚位以待" : YanwuBetPanel::fighterOf(record).text(0);
}

// Clothes, weapon, cloak, an unused number, and the same three of the fashion, which hide the others.
std::vector<int> getMasterDressInfo(const LiteralValue &dress) {
    // Numbers from the record are brought into 0 to 999999; a negative one thus counts as nothing
    // worn.
    auto look = [&dress](int position) { return std::clamp(dress[position].integer(), 0, HIGHEST_LOOK); };
    auto worn = [&look](int part, int (*replace)(int)) {
        // With 120 at position 1 and 300 at position 5, the clothes are 300 as it stands; with 0
        // at position 5, they are get_cloth_replace(120).
        return look(part + 4) ? look(part + 4) : replace(look(part));
    };
    return {worn(1, get_cloth_replace), worn(2, get_weapon_replace), worn(3, get_cloak_replace)};
}

const PanelRow row = panelRow<YanwuPanel>(YANWU);

}  // namespace

YanwuPanel::YanwuPanel(CloseCallback close) : FeaturePanel(std::move(close), "interface/UI_Tournament") {
    // this-> is needed: plain close is the constructor's parameter, which has been moved from.
    view().onQuietTap("Button_CloseWin", [this] { this->close(); });
    view().onTap("Button_CheckEquip", [this] { viewOverlord(); });
    view().onTap("Button_HistoryOverlord", [this] { openRank(); });
    view().onTap("Button_GameMoney", [this] { openBet(); });
    ui::onPay(view(), "Button_Money", [] { NetSend::to_server(scriptmsg::c2s_yanwu_fight); });
    NetSend::to_server(scriptmsg::c2s_yanwu_info);
}

void YanwuPanel::updateYanwuInfo(const std::string &defender, const std::string &challenger, int spectators,
                                 const std::string &overlord, int stake, int ownWins) {
    yanwuInfo = defender;
    tiaozhanInfo = challenger;
    moneyBetted = stake;
    view().setText("Label_yanwuzheName", nameIn(defender));
    view().setText("Label_tiaozhanzheName", nameIn(challenger));
    view().setText("Label_guanzhongNum", spectators);
    view().setText("Label_MyNum", ownWins);
    showOverlord(overlord);
}

void YanwuPanel::showOverlord(const std::string &record) {
    challenge::NamedFields overlord(record, "&", OVERLORD_FIELDS, 0);
    // An incomplete record changes nothing, so an overlord shown earlier stays, with his name for
    // viewOverlord.
    if (overlord.count() < OVERLORD_FIELDS) return;
    masterName_ = overlord.text(0);
    view().setText("Label_masterName", masterName_);
    view().setText("Label_Num", overlord.num(1));

    engine::Widget &place = *view().get("Panel_figure");
    // Without this each update would add one more figure to the last. It also empties the place
    // when the dress is not a table.
    place.removeAllChildren();
    if (LiteralValue dress = unserialize(overlord.text(2)); dress.isTable())
        place.add(std::make_shared<ui::HeroView>(getMasterDressInfo(dress)))->setScale(FIGURE_SCALE);
}

void YanwuPanel::viewOverlord() {
    masterName_.empty() ? FadeMsgPanel::show_common_msg("霸主虚位以待") : NetSend::addOtherPlayInfo(masterName_);
}

// --- its two small windows

void YanwuPanel::openBet() {
    betPanel.openIn(*this,
                    [this] { return std::make_shared<YanwuBetPanel>(nullptr, yanwuInfo, tiaozhanInfo, moneyBetted); });
}

void YanwuPanel::onBet(int stake) {
    // Stored first, so that a window opened later starts with it. The cast holds because only
    // openBet fills this slot.
    moneyBetted = stake;
    if (auto *bets = static_cast<YanwuBetPanel *>(betPanel.get())) bets->updateBtnStatus(stake);
}

void YanwuPanel::openRank() {
    rankPanel.openIn(*this, [] { return std::make_shared<YanwuRankPanel>(); });
}

void YanwuPanel::showRank(const std::string &overlords) {
    // With no list open the text is dropped; each new list asks for it again.
    if (auto *list = static_cast<YanwuRankPanel *>(rankPanel.get())) list->showRank(overlords);
}
