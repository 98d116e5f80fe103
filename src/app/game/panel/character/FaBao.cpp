/*
 * Shows the levels of the magic treasure and of its spirit, and sends the request to raise them.
 * Both lines share the same widgets: showsSpirit_ decides which level own() returns, and nearly
 * everything drawn goes through own(). update() stores what the server tells and redraws through
 * updateShow(), which views the own stage, lights the stars and refreshes the stone cost. Tapping
 * a stage in the list only changes what is viewed, never the level.
 */
#include "app/game/panel/character/FaBao.h"

#include "app/game/model/ItemQuery.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/ItemOffers.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Effects.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Hud.h"
#include "app/ui/ItemName.h"
#include "app/ui/Paying.h"
#include "app/ui/RedDots.h"

using data::TreasureLevel;
using data::TreasureStar;

namespace {

constexpr float FIGURE_SCALE = 2;

// Joins two fields of a row, so 3 and 7 become "3--7". The fields are template arguments, which
// makes each use a plain function that fits Attribute::text.
template <auto LOW, auto HIGH>
std::string range(const TreasureStar &row) {
    return std::to_string(row.*LOW) + "--" + std::to_string(row.*HIGH);
}

template <auto SHARE>
std::string share(const TreasureStar &row) {
    return ui::shareText(row.*SHARE);
}

// One line of the comparison table. viewStage() calls text once for the current level and once for
// the next.
struct Attribute {
    const char *caption;
    std::string (*text)(const TreasureStar &row);
};
constexpr Attribute ATTRIBUTES[]{
    {"暴击几率:", share<&TreasureStar::bjgl>},
    {"暴击伤害:", [](const TreasureStar &row) { return std::to_string(row.bjsh); }},
    {"物理防御提升:", range<&TreasureStar::wf1, &TreasureStar::wf2>},
    {"物理攻击提升:", range<&TreasureStar::wg1, &TreasureStar::wg2>},
    {"魔法防御提升:", range<&TreasureStar::mf1, &TreasureStar::mf2>},
    {"魔法攻击提升:", range<&TreasureStar::mg1, &TreasureStar::mg2>},
    {"道术攻击提升:", range<&TreasureStar::dg1, &TreasureStar::dg2>},
    {"生命上限提升:", share<&TreasureStar::maxhp>},
    {"魔法上限提升:", share<&TreasureStar::maxmp>},
};

// No row gives an empty text, as for a level before the first or after the last.
std::string starText(const TreasureStar *row) {
    return row ? std::to_string(row->level) + " 星" : "";
}

int64_t getMyStoneNum(const TreasureLevel &level) {
    return ItemQuery::bag().ofType(level.stone()).count();
}

// Gives the red dot 1 or 0, not a number of treasures. It is 1 when a next level exists and the
// bag holds enough stones for it. Star 0 is accepted without a stage row, so a player without a
// treasure can get the dot too. Only the treasure is looked at, not the spirit.
int getFaBaoNum() {
    TreasureLevel level{false, info().fa_bao_info.first, info().fa_bao_info.second};
    const bool isLevel = level.stageRow() || level.star == 0;
    return isLevel && level.next().row() && getMyStoneNum(level) >= level.stonesForNext();
}

const PanelRow row = panelRow<FaBao>(resmng::FA_BAO_INFO);
const RedDot dot{resmng::FA_BAO_INFO, getFaBaoNum};

}  // namespace

FaBao::FaBao(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_Fabao_BG", "Button_CloseTitle"),
      left_list_(view().get<engine::ListView>("ListView_Titles"), ui::LayoutView("interface/UI_FabaoBtn").root()),
      attributes_(view().get("Panel_Attribute")),
      stars_(view().get("Panel_stars"), data::TREASURE_STARS, "ImageView_jie"),
      stones_(view(), {"ImageView_jinjieshi", "Label_xuqiu", "CheckBox_autobuy", "Label_needgold"}) {
    view().onQuietTap("Button_fabaoBt", [this] { changeShowTab(false); });
    view().onQuietTap("Button_qilingBt", [this] { changeShowTab(true); });
    ui::onQuietPay(view(), "Button_jinjie", [this] { advance(); });
    if (auto *offers = hudPart<ItemOffers>()) offers->removeBetterEquip();
    // Fills the list and the cost from the initial levels, before the server has answered.
    updateLeftList(0);
    refresh();
}

void FaBao::show() {
    NetSend::GetPanelActionInfo("shenqi", "panelshenqi", "getfaobaoinfo");
}

void FaBao::update(int stage, int star, const std::string &spirit) {
    // Taken before the levels are overwritten, to tell below whether the shown line has changed.
    const TreasureLevel before = own();
    // "3,5" means stage 3, star 5.
    resmng::Fields spiritLevel(spirit, ",");
    treasure_ = {false, stage, star};
    spirit_ = {true, spiritLevel.num(0), spiritLevel.num(1)};
    // The first answer is drawn in any case. Later, an unchanged level in the shown line leaves
    // the player at the stage he is viewing.
    if (std::exchange(isTold_, true) && own() == before) return;  // whatever stage is looked at
    updateShow();
    // Celebrates only a change from an existing stage, not the first level that becomes known.
    if (before.stageRow() && own().row() != before.row()) stars_.celebrate();
}

// The flag has to be set first, since own() below depends on it. The button of the open tab is
// made inactive and the other one active.
void FaBao::changeShowTab(bool spirit) {
    showsSpirit_ = spirit;
    view().setActive("Button_fabaoBt", spirit);
    view().setActive("Button_qilingBt", !spirit);
    view().setText("Label_xuqiu_tips", "升阶需要" + ui::itemName(own().stone()));
    view().setText("Label_autobuy", "自动购买" + ui::itemName(own().stone()));
    updateShow();
}

void FaBao::updateShow() {
    viewStage(own().stage);
    // Stages count from 1 and rows from 0, so stage 3 reveals row 2. Stage 0, when nothing is
    // owned, reveals row 0.
    left_list_.reveal(std::max(own().stage, 1) - 1);
    stars_.light(own().star);
    bool breaksThrough = own().star == data::TREASURE_STARS;
    view().setText("Label_193630", !showsSpirit_ ? "升级法宝" : breaksThrough ? "突破" : "升级器灵");
    refresh();
}

// Redraws only what depends on the stones, so the viewed stage stays. At the last level there is
// no next row, and the cost is hidden.
void FaBao::refresh() {
    bool highest = !own().next().row();
    view().setVisible("Panel_cost", !highest);
    view().setBright("Button_jinjie", !highest);
    stones_.show({own().stone(), getMyStoneNum(own()), own().stonesForNext(), data::TREASURE_STONE_PRICE});
}

void FaBao::updateLeftList(int viewedStage) {
    const auto &stages = (showsSpirit_ ? data::fabaoqiling_data : data::fabao_data).rows();
    left_list_.fill(stages.size(), [&](int i, const ui::LayoutView &button) {
        const data::TreasureStage &stage = stages[size_t(i)];
        button.setText("Label_FabaoDesc", stage.name);
        // Marks the stages reached so far, and none while the own level has no row.
        button.setVisible("ImageView_FabaoFlag", stage.id <= own().stage && own().row());
        button.get("Button_FabaoBtn")->setFocused(stage.id == viewedStage);
        button.onQuietTap("Button_FabaoBtn", [this, id = stage.id] { viewStage(id); });
    });
}

// A stage that is passed is seen at its last star, one that lies ahead at its first.
void FaBao::viewStage(int stage) {
    // With stage 3, star 4 owned, stage 2 is viewed at star 10, stage 5 at star 1, and stage 3 at
    // star 4.
    TreasureLevel viewed = own();
    if (stage != own().stage) viewed = {showsSpirit_, stage, stage > own().stage ? 1 : data::TREASURE_STARS};
    updateLeftList(stage);
    const TreasureStar *now = viewed.row(), *next = viewed.next().row();
    if (!now && !next) return;

    // Without a current row, the figure is that of the next level, so a player who owns nothing
    // sees what he would get first.
    showFigure(now ? viewed : viewed.next());
    view().setText("Label_Fabao_ID1_0", now ? now->name : showsSpirit_ ? "没有器灵" : "没有法宝");
    view().setText("Label_Fabao_Star1_0", starText(now));
    view().setText("Label_Next", stage == own().stage ? "下级" : "查看");
    view().setText("Label_Fabao_ID2", next ? next->name : "已经是最高级");
    view().setText("Label_Fabao_Star2", starText(next));
    std::vector<ui::AttributeLine> lines;
    for (const auto &[caption, text] : ATTRIBUTES)
        lines.push_back({caption, now ? text(*now) : "", next ? text(*next) : ""});
    attributes_.show(lines);
    attributes_.showPower(now ? now->gs : 0, next ? next->gs : 0);
}

// The level must have a row and a stage row, which viewStage() ensures. The figure is rebuilt only
// when the look changes, so its animation isn't restarted on each star. figure_ already holds the
// new look when the path is built: 5 leads to folder 500.
void FaBao::showFigure(const TreasureLevel &level) {
    view().setText("Label_FabaoName", level.row()->name);
    if (std::exchange(figure_, level.stageRow()->resid) == level.stageRow()->resid) return;
    engine::Widget *place = view().get("Panel_figure");
    place->removeAllChildren();
    auto *figure =
        place->add(resmng::getFlashAction("interface/animation/hum/fabao/" + std::to_string(figure_ * 100), 0));
    figure->setStanding(false);
    figure->setScale(FIGURE_SCALE);
    figure->start();
}

// Sends the request with the auto-buy choice and changes no level here. The new level comes in
// through update().
void FaBao::advance() {
    NetSend::GetPanelActionInfo("shenqi", "panelshenqi", showsSpirit_ ? "upqiling" : "upshqi",
                                {{stones_.autoBuy() ? "1" : "0"}});
}
