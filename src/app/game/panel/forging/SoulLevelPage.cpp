/*
 * Draws the soul's levels and asks the server for a new level, the daily gathering or a missing
 * item. Two numbers steer it: my_level is what the server last reported, set_level is what the
 * player looks at, and detailLevel derives from both the level for the lower section and the
 * costs. takeSoulInfo compares fresh values with the remembered ones to decide what to celebrate;
 * chooseGrade just moves the view. Both lead to viewLevel, which renews the grades and redraws the
 * sections. showCosts also leaves in buy_id what the purchase dialog will offer.
 */
#include "app/game/panel/forging/SoulLevelPage.h"

#include "app/game/audio/GameAudio.h"
#include "app/game/data/SoulProtection.h"
#include "app/game/data/SoulVessels.h"
#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/forging/ForgeSlot.h"
#include "app/game/panel/forging/SoulProtectPanelNew.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/NumberText.h"
#include "app/ui/CountDialog.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/Later.h"
#include "app/ui/Paying.h"
#include "app/ui/PowerDigits.h"
#include "app/ui/TryOnFigure.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "native/role/GameRole.h"

using namespace engine;
using data::HIGHEST_SOUL_LEVEL;
using data::soulGrade;
using data::STAGES_A_SOUL_GRADE;

namespace {

constexpr int GRADES = soulGrade(HIGHEST_SOUL_LEVEL);
// Tags of what is added to a grade's button, so that each part can be removed by itself before it
// is added again.
constexpr int FLAME = 1, MARK = 2, EFFECT = 778;  // on a grade
constexpr int ABOVE_FLAME = 50;
constexpr double SCROLLING = 0.2;
constexpr int EXTRA_WAIT = 59;  // seconds beyond a level's own

constexpr ui::FrameEffect REACHED{"soul", "soul%02d.png", 1, 6, 0.15};
constexpr ui::FrameEffect GATHERED{"getsoul", "get%02d.png", 1, 8, 0.05};
constexpr ui::FrameEffect RAISED{"soulup", "up%02d.png", 1, 11, 0.05};

constexpr const char *POINTS = "神器积分";

// The two sections have the same parts under other names.
struct Section {
    const char *name, *stage, *power, *ability, *stones, *ingots;
};
constexpr Section PRESENT{"Label_PresentSoul",     "Label_jie",         "Panel_presentPower",
                          "Label_PresentAbility_", "ImageView_ItemBg1", "ImageView_ItemBg2"};
constexpr Section NEXT{"Label_NextSoul",        "Label_jie1",           "Panel_nextPower", "Label_NextAbility_",
                       "ImageView_NextItemBg1", "ImageView_NextItemBg2"};

// Kept within the known levels, since the result is used to look up names, rewards and costs.
int knownLevel() {
    return std::clamp(info().yuan_shen_level, 0, HIGHEST_SOUL_LEVEL);
}

// With ten stages to a grade, level 10 is stage 10 and level 11 is stage 1 again. Level 0 gives 0,
// which is no stage.
int stageOf(int level) {  // from 1
    return (level - 1) % STAGES_A_SOUL_GRADE + 1;
}

std::string stageText(int level) {
    constexpr const char *NUMERALS[]{"一", "二", "三", "四", "五", "六", "七", "八", "九", "十"};
    // Level 0 must be caught first: its stage is 0 and would index before the start of NUMERALS.
    return level == 0 ? "未激活" : std::string("第") + NUMERALS[stageOf(level) - 1] + "阶";
}

// The number has two digits: level 23 is stage 3 and gives jie03.png, level 30 gives jie10.png.
std::string stagePicture(int level) {
    return (stageOf(level) < 10 ? "jie0" : "jie") + std::to_string(stageOf(level)) + ".png";
}

std::string waitText(int64_t seconds) {
    return resmng::hoursMinutesSeconds(seconds) + "后聚魂";
}

Widget &gradeButton(const ui::LayoutView &view, int grade) {
    return *view.get("ImageView_Lv" + std::to_string(grade));
}

void showSection(const ui::LayoutView &view, const Section &section, int level) {
    constexpr const char *ATTACKS[]{"攻击属性提升:", "魔法属性提升:", "道术属性提升:"};
    constexpr int FIRST_ATTACK_COLUMN = 5;
    view.setText(section.name, data::getYuanShenName(level));
    view.setText(section.stage, stageText(level));
    // Finds the digits by the name that the constructor gave them, so they must have been added
    // before the first drawing.
    view.part(section.power).get<ui::PowerDigits>("power")->setPower(data::getYuanShenGS(level));
    for (int i = 0; i < int(std::size(ATTACKS)); ++i) {
        // Each attack takes two neighbouring columns, shown as a range: 5 and 6, 7 and 8, 9 and
        // 10.
        const int column = FIRST_ATTACK_COLUMN + 2 * i;
        view.setText(section.ability + std::to_string(i + 1),
                     ATTACKS[i] + std::to_string(data::getYuanShenAtt(level, column)) + "-" +
                         std::to_string(data::getYuanShenAtt(level, column + 1)));
    }
    // The reward is used without a test, so the level must have a row in the table; showPresent
    // passes 0 too.
    const data::SoulReward &reward = *data::getYuanShenReward(level);
    ui::cellIn(*view.get(section.stones)).show(ui::itemNamed("魂石", reward.hunshi));
    ui::cellIn(*view.get(section.ingots)).show(ui::itemNamed("绑定元宝", reward.gold));
}

void showRequirement(const ui::LayoutView &view, const char *label, const std::string &text, bool met) {
    constexpr Color MET{255, 241, 0, 255};
    view.setText(label, text);
    view.setColor(label, met ? MET : Layout::color("bad"));
}

struct Holding {
    bool enough;
    std::string remark;
};

// A requirement is known by its name alone. Bound gold and points are amounts of the player; any
// other name is compared with the display names of the items in the bag, so different types that
// share a name count together. The remark is appended to the requirement's text.
Holding checkIsHaveEnoughItem(const data::NamedPrize &need) {
    if (need.name == "绑定金币") return {role().mGameMoneyBind >= need.count, ""};
    if (need.name == POINTS)
        return {info().boss_point_ >= need.count, "(当前拥有:" + std::to_string(info().boss_point_) + ")"};
    const auto isNeeded = [&need](const NetItem &item) { return ui::itemName(item.mTypeID) == need.name; };
    return {ItemQuery::bag().where(isNeeded).count() >= need.count, "(商城或夏镖头处获得)"};
}

}  // namespace

SoulLevelPage::SoulLevelPage(const SoulMall &mall)
    : ForgePage("interface/UI_SoulProtect_Upgrade"),
      mall_(mall),
      my_level(knownLevel()),
      set_level(my_level),
      gatheringsLeft_(info().yuan_shen_reward_times) {
    ui::figureIn(*view().get("Panel_model"))->showPower(false);
    for (const Section &section : {PRESENT, NEXT})
        view().get(section.power)->add(std::make_shared<ui::PowerDigits>())->setName("power");
    for (int grade = 1; grade <= GRADES; ++grade)
        ui::onQuietTap(&gradeButton(view(), grade), [this, grade] { chooseGrade(grade); });
    ui::onPay(view(), "Button_LevelUp", [] { NetSend::getGiftReward("onLevelUpSoul"); });
    ui::onPay(view(), "Button_GetReward", [this] { gather(); });
    ui::onPay(view(), "Button_buy", [this] { showBuyView(); });
    offerRules("Button_RuleBrief", "soul_protection");
}

// A first word of any level but the first only says how things stand.
void SoulLevelPage::takeSoulInfo() {
    // The old values are swapped out before anything is decided. From 0 to 1 is a rise, from 0 to
    // 37 just the first report, from 37 to 38 a rise again.
    const int before = std::exchange(my_level, knownLevel());
    const int leftBefore = std::exchange(gatheringsLeft_, info().yuan_shen_reward_times);
    const bool raised = before == 0 ? my_level == 1 : my_level > before;
    // Fewer gatherings count as one just made only if the level stood still; when both change, the
    // rise is what is celebrated.
    const bool gathered = my_level == before && gatheringsLeft_ < leftBefore;
    // A new level pulls the view along; otherwise the player keeps the level that is being looked
    // at.
    if (my_level != before) set_level = my_level;
    // What was learnt is already stored, so a change that arrives while the page is hidden is not
    // celebrated later.
    if (!onStage()) return;
    my_level != before ? viewLevel(my_level) : redraw();
    if (raised || gathered) play_up_level(gathered);
}

// --- which level is looked at

void SoulLevelPage::chooseGrade(int grade) {
    if (grade == soulGrade(set_level)) return;
    const int own = soulGrade(my_level), last = grade * STAGES_A_SOUL_GRADE;
    // A higher grade opens at its first stage, a lower one at its last, the own grade at the own
    // level. With level 25, a tap on grade 4 shows 31, on grade 2 shows 20, and on grade 3 shows
    // 25.
    viewLevel(grade == own ? my_level : grade > own ? last - STAGES_A_SOUL_GRADE + 1 : last);
}

void SoulLevelPage::viewLevel(int level) {
    set_level = level;
    showGrades();
    redraw();
    auto *scroll = view().get<ScrollView>("ScrollView_SoulProtect");
    // Another level concerns the lower section, so the view scrolls down to it; for the own level
    // it returns to the top and the stage strip unrolls.
    if (level != my_level) return scroll->scrollToBottom(SCROLLING);
    scroll->scrollToTop(SCROLLING);
    revealStage();
}

// Looking at the own level means asking for the one after it: at 25 the details are those of 26,
// while a view of 31 gives 31 itself. At the highest level there is no next, so the level stands
// for itself and the tables are not read past their end.
int SoulLevelPage::detailLevel() const {
    return set_level == my_level && my_level < HIGHEST_SOUL_LEVEL ? my_level + 1 : set_level;
}

// --- drawing

void SoulLevelPage::showGrades() const {
    for (int grade = 1; grade <= GRADES; ++grade) {
        Widget &button = gradeButton(view(), grade);
        const bool reached = grade <= soulGrade(my_level);
        // Flame and mark are taken off first, or each call would stack another pair on the button.
        button.removeByTag(FLAME);
        button.removeByTag(MARK);
        view().setPicture(button.name(), reached ? "soul_lit.png" : "soul_unlit.png");
        if (reached) button.add(REACHED.looping(), -1, FLAME)->setPosition(0, button.size().height / 3);
        if (grade > 1)
            view().setPicture("ImageView_Line" + std::to_string(grade - 1),
                              reached ? "soul_green.png" : "soul_grey.png");
        if (grade == soulGrade(set_level))
            button.add(std::make_shared<Sprite>("#soul_sel.png"), 1, MARK)->run(repeatForever(rotateBy(1, 90)));
    }
}

void SoulLevelPage::revealStage() const {
    constexpr float WIDTH = 92;
    Widget *strip = view().get("Panel_jie");
    strip->setVisible(my_level > 0);
    if (my_level == 0) return;
    view().setPicture("ImageView_jie", stagePicture(my_level));
    // Stops an unrolling that is still under way, so that two tweens do not set the width at once.
    strip->stopAll();
    strip->run(tween(0.4, 1, WIDTH, [](Node &node, float width) { node.setSize({width, node.size().height}); }));
}

void SoulLevelPage::redraw() {
    showPresent();
    showNext();
    showCosts();
}

void SoulLevelPage::showPresent() {
    const bool endsGrade = my_level % STAGES_A_SOUL_GRADE == 0;
    showSection(view(), PRESENT, my_level);
    // Level 0 also divides evenly by the stages, so it is tested before endsGrade. Level 20 offers
    // a new grade, level 25 a new stage.
    view().setText("Label_73739_0", my_level == 0 ? "激    活" : endsGrade ? "升    级" : "升    阶");
    view().setVisible("Panel_presentReward", my_level > 0);
    if (my_level > 0) showGathering();
}

void SoulLevelPage::showGathering() {
    const int left = info().yuan_shen_reward_times;
    // Both are needed: gatherings left today, and a reward that the server reports as waiting.
    const bool ready = left != 0 && info().is_have_yuan_shen_reward != 0;
    showRequirement(view(), "Label_times", std::to_string(left), left != 0);
    view().setActive("Button_GetReward", ready);

    auto &state = *view().get<Label>("Label_Got");
    // An earlier countdown would go on writing over the text set below.
    ui::stopCountdown(state);
    state.setVisible(!ready);
    state.setText(left == 0 ? "每日零点刷新!" : " ");
    const int64_t now = Engine::get().clock().epochSeconds();
    // A stored time in the future counts as now, and a negative one as 0, so the waited time is
    // never negative.
    const int64_t waited = now - std::clamp<int64_t>(info().get_yuan_shen_reward_time, 0, now);
    // What remains of the level's own time and the extra: with a need_time of 600 and 100 seconds
    // waited, 600 + 59 - 100 = 559.
    const int64_t wait = data::getYuanShenInfo(my_level)->need_time + EXTRA_WAIT - waited;
    if (left != 0 && !ready && wait > 0)
        ui::countdown(
            state, double(wait), [&state] { state.setText(" "); }, waitText);
}

void SoulLevelPage::showNext() const {
    const bool highest = set_level == HIGHEST_SOUL_LEVEL;
    view().setVisible("Panel_next", !highest);
    view().setVisible("Label_Next", !highest);
    if (highest) return view().setText("Label_NextSoul", "未开放");
    showSection(view(), NEXT, detailLevel());
    view().setText("Label_nexttimes", data::getYuanShenInfo(detailLevel())->times);
    const bool endsGrade = set_level % STAGES_A_SOUL_GRADE == 0;
    // The label tells a look ahead from the next step: at level 25 the own view gives 26 and names
    // the next stage, while a view of 31 is just for looking.
    view().setText("Label_Next", detailLevel() != my_level + 1 ? "查看" : endsGrade ? "下级" : "下阶");
}

void SoulLevelPage::showCosts() {
    const bool highest = set_level == HIGHEST_SOUL_LEVEL;
    view().setVisible("Label_TopDesc", highest);
    view().setVisible("Panel_costs", !highest);
    view().setVisible("Panel_raise", !highest);

    const data::SoulLevel &level = *data::getYuanShenInfo(detailLevel());
    // Free and bound gold count together here. The first is widened before the addition, so the
    // sum is made in 64 bits.
    const int64_t gold = int64_t(role().mGameMoney) + role().mGameMoneyBind;
    showRequirement(view(), "Label_NeedValue", std::to_string(level.hunshi), info().yuan_shen_soulnum >= level.hunshi);
    showRequirement(view(), "Label_NeedLevel", std::to_string(level.need_level), role().mLevel >= level.need_level);
    showRequirement(view(), "Label_NeedGold", std::to_string(level.bind_gold), gold >= level.bind_gold);

    // The page has room for one item and shows the first, while the search below goes through all
    // of them.
    const bool needsItem = !level.items.empty() && level.items[0].count > 0;
    view().setVisible("Panel_item", needsItem);
    if (needsItem) {
        const data::NamedPrize &need = level.items[0];
        const Holding held = checkIsHaveEnoughItem(need);
        showRequirement(view(), "Label_NeedItem", need.name + "×" + std::to_string(need.count) + held.remark,
                        held.enough);
    }
    // Points are left out of the search: they are shown as a requirement but do not lead to a
    // purchase.
    const auto lacking = std::ranges::find_if(level.items, [](const data::NamedPrize &need) {
        return need.name != POINTS && !checkIsHaveEnoughItem(need).enough;
    });
    // Set anew at each drawing, so the button offers what is lacking now; 0 when nothing is.
    buy_id = lacking == level.items.end() ? 0 : ui::itemNamed(lacking->name).typeId;
    view().setActive("Button_buy", lacking != level.items.end());
}

void SoulLevelPage::play_up_level(bool withReward) const {
    if (my_level == 0) return;
    Widget &button = gradeButton(view(), soulGrade(my_level));
    const auto raise = [&button] { button.add(RAISED.once(), ABOVE_FLAME, EFFECT); };
    GameAudio::playSound(withReward ? resmng::GameSound::sound_give_gole_coin : resmng::GameSound::sound_level_up);
    button.removeByTag(EFFECT);
    // For a gathering the second effect starts when the first has ended; for a rise it starts at
    // once. Both carry the same tag, so a new celebration replaces one that still runs.
    withReward ? void(button.add(GATHERED.once(raise), ABOVE_FLAME, EFFECT)) : raise();
}

// --- asking

void SoulLevelPage::gather() {
    // Without a waiting reward the player gets a message and no request is sent.
    if (info().is_have_yuan_shen_reward == 0)
        return FadeMsgPanel::show_common_msg(my_level == 0 ? "未激活没有奖励" : "您今天已经领过了");
    NetSend::getGiftReward("GetYuanShenReward");
}

void SoulLevelPage::showBuyView() {
    // An item that the mall has not listed, or a buy_id of 0 without an entry, opens no dialog.
    const auto sold = mall_.buy_item_tbl.find(buy_id);
    if (sold == mall_.buy_item_tbl.end()) return;
    // A copy, because a new shop page may overwrite the table's entry while the dialog is open;
    // price and purchase stay with the goods that were offered.
    const ShopGoods goods = sold->second;
    add_cell_dialog.open(*this, [&] {
        return std::make_shared<ui::CountDialog>(
            ui::CountDialog::Question{.title = "请确定要购买的" + ui::itemName(goods.type_id) + "数量",
                                      .minimum = 0,
                                      .maximum = resmng::ITEM_BAG_END - resmng::ITEM_BAG_SIZE,
                                      .tooMany = "超过背包格子限制",
                                      .price = [goods](int count) { return goods.mallPrice() * count; },
                                      .accept = [goods](int count) { goods.buy(count); }});
    });
}
