/*
 * Runs the guide's tabs, the entries of a tab and the content of an entry. A tab is changed
 * through tabs_, whose callback showTab() clears all the lists and starts the new tab; addLeft()
 * then builds the entry buttons and addRight() shows the first entry. Content is dispatched by the
 * kind of the entry, to addContent() when it is opened and to fillAgain() when data has changed.
 * tab_ and entry_ say what is shown, with 0 for nothing, and boss rows arrive one after another
 * through a tagged action that must be stopped before the lists are cleared.
 */
#include "app/game/panel/rewards/MilestonesPanel.h"

#include "app/game/data/Titles.h"
#include "app/game/panel/rewards/CombatPowerPage.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "engine/scene/Touch.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "native/net/Protocol.h"

using namespace milestones;

namespace {

// In the order of milestones::Tab.
constexpr const char *TABS[]{"Button_INeedLevel", "Button_INeedEquip",      "Button_DailyActivity",
                             "Button_INeedGold",  "Button_DailyActivity_0", "Button_WoYaoCiaLiao"};

constexpr const char *LARGE_PICTURES[]{
    "bg_godpower.jpg", "bg_godpower2.png", "wave0.png",   "wave1.png",    "wave2.png",    "showzsm.png",
    "showzsf.png",     "showfsm.png",      "showfsf.png", "showdsm.png",  "showdsf.png",  "gd.jpg",
    "mhlh.jpg",        "hxd.jpg",          "flowers.png", "loading3.jpg", "loading2.jpg",
};

// The first marks a child node, the second an action of the panel.
constexpr int COMBAT_POWER_PAGE = 1, ADDING_ROWS = 2;  // tags
constexpr double ROW_GAP = 0.1;                        // seconds
constexpr int FIRST_LOWER_ENTRY = 5;
constexpr engine::Size ENTRY_SIZE{120, 55};
constexpr engine::Color ENTRY_COLOR{255, 244, 92};
constexpr float ENTRY_FONT = 20;

std::vector<const data::Stage *> singleStages() {
    constexpr int SINGLE_PLAYER = 1;  // their type
    std::vector<const data::Stage *> stages;
    for (const data::Stage &stage : data::propStage)
        if (stage.type == SINGLE_PLAYER) stages.push_back(&stage);
    return stages;
}

// Serves a fresh panel and one that is open already. A missing entry means the first; without
// arguments the panel stays as it is.
void turnTo(FeaturePanel &panel, const PanelArgs &args) {
    if (args.count() > 0) static_cast<MilestonesPanel &>(panel).openTag(args.num(0), args.num(1, 1));
}

const PanelRow row = panelRow<MilestonesPanel>(resmng::MILESTONES_INFO, {.opened = turnTo, .again = turnTo});

}  // namespace

MilestonesPanel::MilestonesPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_DailyGuide_BG", "Button_CloseDailyGuide"),
      entries_(view().get<engine::ListView>("ListView_btnList")),
      content_(view().get<engine::ListView>("ListView_1full")),
      tips_(view().get<engine::ListView>("ListView_MiJi")) {
    for (const char *button : TABS) tabs_.add(view().get(button), button);
    // The group counts from 0 and the tabs from 1, so index 3 is tab 4, GOLD. TABS must keep the
    // order of the enum for this to hold.
    tabs_.onSelect([this](int index) { showTab(index + 1); });
    for (const char *picture : LARGE_PICTURES) releaseAtEnd(std::string("interface/big_pucture/") + picture);
}

void MilestonesPanel::show() {
    NetSend::ServerScript("activity");
    NetSend::getGiftReward("onGetPersonalBossInfo");
    NetSend::to_server(scriptmsg::c2s_worldboss_reftime);
    NetSend::GetPanelActionInfo("shenqi", "panelshenqi", "getfaobaoinfo");
}

// The tab comes first, because addRight() looks the entry up in the table of tab_. For tab 1 and
// entry 8 the change of tab shows entry 1, which is then replaced by 8. If the tab is open
// already, only the entry changes.
void MilestonesPanel::openTag(int tab, int entry) {
    changeTab(tab);
    addRight(entry);
    setLeftBtnPos(entry);
}

void MilestonesPanel::showPanel() {
    // Only a panel without a tab is sent to the first one; a later answer refreshes what the
    // player has open and doesn't move him.
    tab_ == NO_TAB ? changeTab(EXPERIENCE) : refresh();
}

void MilestonesPanel::changeTab(int tab) {
    // A number outside the tabs, or the tab that is open, changes nothing. The range also keeps
    // tab - 1 within TABS.
    if (tab != tab_ && tab >= EXPERIENCE && tab <= MATERIALS) tabs_.select(tab - 1);
}

void MilestonesPanel::showTab(int tab) {
    tab_ = tab;
    // Without this, addRight(1) would take the new tab's first entry for the one already shown and
    // return early.
    entry_ = 0;
    // Boss rows still waiting would otherwise be added to the lists of the new tab.
    stopByTag(ADDING_ROWS);
    view().get("ImageView_45000")->removeByTag(COMBAT_POWER_PAGE);
    for (engine::ListView *list : {entries_, content_, tips_}) list->clear();

    const bool hasEntries = !entriesOf(tab).empty();
    view().setVisible("Panel_1full", hasEntries);
    view().setVisible("ImageView_45004", hasEntries);
    entries_->setActive(hasEntries);
    tips_->setActive(tab == TIPS);

    if (hasEntries) addLeft();
    if (tab == COMBAT_POWER) addZhanLi();
    if (tab == TIPS) addMiJi();
}

// --- the entries

void MilestonesPanel::addLeft() {
    // The count is read before the button is added, so the numbers run from 1.
    for (const Entry &entry : entriesOf(tab_)) entries_->append(makeLeftBtn(entries_->count() + 1, entry.label));
    addRight(1);
    setLeftBtnPos(1);
}

std::shared_ptr<engine::Widget> MilestonesPanel::makeLeftBtn(int entry, const char *label) {
    auto button = std::make_shared<engine::Button>("#button_40_3.png", "#button_40_3_sel.png");
    button->setName("Button_entry" + std::to_string(entry));
    button->setSliced(true);
    button->setSize(ENTRY_SIZE);
    button->setTitle(label);
    button->setTitleSize(ENTRY_FONT);
    button->setTitleColor(ENTRY_COLOR);
    button->onTouch([this, entry](const engine::Touch &touch) {
        // Acts as soon as the finger goes down; the other phases of the touch are ignored, so one
        // press opens the entry once.
        if (touch.phase != engine::TouchPhase::Began) return;
        ui::playClick();
        addRight(entry);
    });
    return button;
}

void MilestonesPanel::setLeftBtnPos(int entry) {
    // Brings the entry into view by going to one end of the list: 1 to 4 are sought at the top, 5
    // and later at the bottom.
    entry >= FIRST_LOWER_ENTRY ? entries_->scrollToBottom() : entries_->scrollToTop();
}

// --- what they show

void MilestonesPanel::addRight(int entry) {
    const std::span<const Entry> entries = entriesOf(tab_);
    // Pressing the open entry again doesn't rebuild it. Numbers outside the table are dropped here
    // too, which covers tabs without entries, so the index below is valid.
    if (entry == entry_ || entry < 1 || entry > std::ssize(entries)) return;
    entry_ = entry;
    for (int i = 0; i < entries_->count(); ++i) entries_->row(i)->setFocused(i + 1 == entry);

    const auto &content = entries[size_t(entry - 1)].content;
    // Stopped before the list is cleared, or the rest of the former boss list would land among the
    // new content.
    stopByTag(ADDING_ROWS);
    content_->clear();
    view().setVisible("ImageView_bosstitle", std::holds_alternative<guide::BossList>(content));
    view().setVisible("Panel_recycling", std::holds_alternative<SingleStages>(content));
    // The kind held by the entry picks the overload. A new kind needs one of addContent() and one
    // of fillAgain().
    std::visit([this](const auto &kind) { addContent(kind); }, content);
    content_->scrollToTop();
}

void MilestonesPanel::addContent(const guide::Page &page) {
    content_->append(page.make());
}

void MilestonesPanel::addContent(const guide::BossList &list) {
    std::vector<engine::Action> steps;
    for (const data::Boss *boss : list.bosses()) {
        // Runs after this method has returned, so the list is captured by value and the boss as a
        // pointer to its data. Rows are 0.1 seconds apart: the fourth comes after about 0.3
        // seconds.
        steps.push_back(engine::call([this, boss, list] { content_->append(makeBossItem(*boss, list)); }));
        steps.push_back(engine::delay(ROW_GAP));
    }
    if (!steps.empty()) run(engine::sequence(std::move(steps)), ADDING_ROWS);
}

void MilestonesPanel::addContent(SingleStages) {
    for (const data::Stage *stage : singleStages()) content_->append(makeStageItem(*stage));
}

void MilestonesPanel::addZhanLi() {
    view().get("ImageView_45000")->add(std::make_shared<CombatPowerPage>(), OWN_Z, COMBAT_POWER_PAGE);
}

void MilestonesPanel::addMiJi() {
    guide::addGrowthTips(*tips_);
    tips_->scrollToTop();
}

// --- what has changed meanwhile

void MilestonesPanel::refresh() {
    // The page is there only while its tab is open, since showTab() removes it by the same tag.
    if (auto *page = view().get("ImageView_45000")->childByTag(COMBAT_POWER_PAGE))
        static_cast<CombatPowerPage *>(page)->refresh();
    // entry_ is 0 on the tabs without entries, and there the index would be out of range.
    if (entry_) std::visit([this](const auto &kind) { fillAgain(kind); }, entriesOf(tab_)[size_t(entry_ - 1)].content);
}

void MilestonesPanel::fillAgain(const guide::Page &page) {
    // A page is the only row of its content, so row 0 is the one to fill. Pages without a fill
    // function show nothing that changes.
    if (page.fill) page.fill(ui::LayoutView(content_->row(0)));
}

void MilestonesPanel::fillAgain(const guide::BossList &list) {
    const std::vector<const data::Boss *> bosses = list.bosses();
    // Goes by the rows that are there, as some may still be on their way: with 3 of 8 added, 3 are
    // refreshed. Rows and bosses are matched by position, so bosses() must give the same order as
    // when the rows were made.
    for (int i = 0; i < content_->count(); ++i) showReturn(ui::LayoutView(content_->row(i)), *bosses[size_t(i)], list);
}

void MilestonesPanel::fillAgain(SingleStages) {
    const std::vector<const data::Stage *> stages = singleStages();
    // Matched by position as well; both passes walk the same table with the same filter.
    for (int i = 0; i < content_->count(); ++i) guide::showStage(ui::LayoutView(content_->row(i)), *stages[size_t(i)]);
}
