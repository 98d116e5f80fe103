/*
 * Shows five copies as cards side by side, at most one of them unfolded, and starts an entry or a
 * mop-up for each. show() asks the server, and initInfo fills the cards and copyTimes_ from the
 * answer; a card and its times share one index from 0, while the server counts copies from 1.
 * Later changes pass through updateWightTimes, which writes the count and decides whether the
 * mop-up button still sends a request or leads to the depot.
 */
#include "app/game/panel/challenges/PersonalCopy.h"

#include "app/game/panel/challenges/ChallengeChannel.h"
#include "app/game/panel/challenges/DepotPanel.h"
#include "app/game/panel/challenges/MopUpPanel.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/BossFigure.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Panels.h"
#include "app/ui/Paying.h"
#include "app/ui/SlideIn.h"
#include "native/net/Protocol.h"

using namespace resmng;

namespace {

// A copy's place in the table is its card's index, so the order must match the order of the
// server's records.
struct CopyInfo {
    const char *name, *boss;
    int level;
    const char *sets, *moreSets;
    int look;
    const char *picture;
};
constexpr CopyInfo personCopyInfo[]{
    {"山贼大营", "山贼大王", 35, "龙吟套装  神辅套装", "天玄套装", 9101, "35boss.png"},
    {"虎啸洞穴", "白虎王", 40, "霸王套装  封魔套装", "驭风套装", 9102, "40boss.png"},
    {"水晶魔殿", "海蛇妖王", 45, "武神套装  法神套装", "天尊套装", 9103, "45boss.png"},
    {"冰雪王殿", "冰雪女王", 50, "绝世套装  凌霄套装", "鸿羽套装", 9105, "50boss.png"},
    {"群魔乱舞", "冰幻女王", 55, "惊天套装  御天套装", "降天套装", 9105, "55boss.png"},
};

constexpr int ENTRIES_A_DAY = 2, SPARE_CELLS = 10;
constexpr float FOLDED_WIDTH = 220;
constexpr double SCROLL_TIME = 0.5;

// Ten free cells still count as full; eleven are the least that let a mop-up start.
bool depotIsFull() {
    return MOP_UP_DEPOT.items().freeCells() <= SPARE_CELLS;
}

const PanelRow row = panelRow<PersonalCopy>(PERSONCOPY);

}  // namespace

PersonalCopy::PersonalCopy(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_Main_PersonalCopy", "Button_CloseCopy"),
      cards_(view().get<engine::ListView>("ListView_copylist"),
             ui::LayoutView("interface/UI_PersonalCopyList").root()) {}

void PersonalCopy::show() {
    challenge::send(challenge::COPIES, challenge::INFO);
}

// Only the label of a button that leads to the depot contains the stack count, so the other cards
// have nothing to renew here.
void PersonalCopy::refresh() {
    for (int i = 0; i < cards_.count(); ++i)
        if (copyTimes_[size_t(i)].leadsToDepot) updateWightTimes(i);
}

void PersonalCopy::initInfo(int, const std::string &text) {
    Fields records(text, "#");
    // Each record ends with "#", so five whole records split into six parts. A text that was cut
    // short leaves the cards as they are.
    if (records.count() <= COPIES) return;
    // Must be read before fill() adds the cards; later answers then update them without sliding
    // them in again.
    const bool areNew = cards_.count() == 0;
    cards_.fill(COPIES, [&](int i, const ui::LayoutView &card) { fillCard(i, card, records.text(i)); });
    if (areNew) ui::slideIn(cards_, {200, 0}, 0.3);
}

void PersonalCopy::fillCard(int index, const ui::LayoutView &card, const std::string &record) {
    const CopyInfo &copy = personCopyInfo[index];
    std::string picture = std::string("interface/big_pucture/") + copy.picture;
    releaseAtEnd(picture);
    card.root()->setName(copy.name);
    card.setPicture("ImageView_picture", picture);
    card.setText("Label_title1", copy.name);
    card.setText("Label_title2", copy.name);
    card.setText("Label_level_num", copy.level);
    card.setText("Label_explain1", std::string("消灭") + copy.boss + "有几率");
    card.setText("Label_explain3", copy.sets);
    card.setText("Label_explain4", copy.moreSets);

    Fields fields(record, "@");
    // Field 0 holds the times, then come pairs of name and count: reward 1 reads fields 1 and 2,
    // reward 2 reads fields 3 and 4.
    for (int reward : {1, 2}) {
        ui::ItemView item = ui::itemNamed(fields.text(2 * reward - 1), fields.big(2 * reward));
        item.count = ui::CountStyle::Long;
        ui::cellIn(*card.get("ImageView_RewardItem" + std::to_string(reward))).show(item);
    }
    // Replacing the whole entry also resets leadsToDepot, so updateWightTimes has to follow and
    // decide it afresh.
    copyTimes_[size_t(index)] = {fields.num(0)};
    updateWightTimes(index);

    card.part("ImageView_bg3").onTap("ImageView_zhankai", [this, index] { toggle(index); });
    card.onTap("Button_go_to",
               [index] { challenge::send(challenge::COPIES, challenge::CHOICE, std::to_string(index + 1)); });
    ui::onPay(card, "Button_saodang", [this, index] { mopUp(index); });
}

void PersonalCopy::updateWightTimes(int index) {
    Times &times = copyTimes_[size_t(index)];
    ui::LayoutView card = cards_.row(index);
    card.setText("Label_time_num", std::to_string(times.left) + "/" + std::to_string(ENTRIES_A_DAY));
    // The flag is only ever raised here: emptying the depot doesn't turn the button back, the next
    // initInfo does.
    times.leadsToDepot |= times.left <= 0 || depotIsFull();
    const std::string stacks = std::to_string(MOP_UP_DEPOT.items().stacks());
    card.setText("Label_saodang", times.leadsToDepot ? "扫荡仓库(" + stacks + ")" : "扫荡");
}

// --- unfolding

void PersonalCopy::toggle(int index) {
    updateWightTimes(index);
    // With card 2 unfolded, a tap on card 2 only folds it; a tap on card 3 folds 2 and then
    // unfolds 3.
    int before = std::exchange(unfolded_, unfolded_ == index ? NONE : index);
    if (before != NONE) setUnfolded(before, false);
    if (unfolded_ == NONE) return;
    setUnfolded(index, true);

    // As near to the left edge as it can come.
    engine::ListView &list = *cards_.list();
    // The list must be laid out with the card unfolded before its inner width is measured.
    list.layOut();
    float range = list.innerSize().width - list.size().width;
    // The cards to the left are all folded, so this card starts at index times folded width plus
    // gap. With a gap of 10 and a range of 1000, card 2 starts at 460, which is 46 percent.
    list.scrollToPercent(100 * float(index) * (FOLDED_WIDTH + list.gap()) / range, SCROLL_TIME, true);
}

void PersonalCopy::setUnfolded(int index, bool unfolded) {
    ui::LayoutView card = cards_.row(index);
    card.setVisible("ImageView_zhankai", unfolded);
    ui::BossFigure::showIn(*card.get("Panel_figure"), unfolded ? personCopyInfo[index].look : 0);
}

// --- mopping up

void PersonalCopy::mopUp(int index) {
    // The depot may have filled up since the label was written, so it is checked again. In that
    // case the message comes first and the depot opens after it.
    if (!copyTimes_[size_t(index)].leadsToDepot) {
        if (!depotIsFull()) return NetSend::to_server(scriptmsg::c2s_mop_up, challenge::COPIES, index + 1);
        FadeMsgPanel::show_common_msg("您的扫荡仓库空格不足，请先清理再扫荡");
    }
    openPanel(MOPUP_CANGKU, MopUpCangkuPanel::MOP_UP);
}

void PersonalCopy::addMopupPrize(const std::string &prizes, int kind, int copyId) {
    mopupPanel.openIn(*this, [&] { return std::make_shared<MopUpPanel>(nullptr, "", kind, copyId); });
    // The cast holds because this method alone fills the slot, and with nothing but a MopUpPanel.
    static_cast<MopUpPanel *>(mopupPanel.get())->addPrizeShow(prizes);

    // The prizes are shown for any copyId; only the count needs a card, and there is none before
    // the first initInfo.
    if (copyId < 1 || copyId > cards_.count()) return;
    int &left = copyTimes_[size_t(copyId - 1)].left;
    if (left > 0) --left;
    updateWightTimes(copyId - 1);
}
