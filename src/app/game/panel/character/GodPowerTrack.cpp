/*
 * Shows two god-power levels side by side: the player's own and one to compare it with. Two
 * numbers drive the display: level_, which setState() brings, and set_level, the icon being looked
 * at. setState() and preview() change them and end in refresh(), which redraws icons, columns and
 * needs from scratch. The constructor only wires the taps, so the columns stay unfilled until the
 * first refresh.
 */
#include "app/game/panel/character/GodPowerTrack.h"

#include "app/game/data/GodPower.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/Paying.h"
#include "app/ui/ShowRuleManager.h"
#include "app/ui/TryOnFigure.h"
#include "engine/ui/Layout.h"
#include "native/role/GameRole.h"

using data::GodPowerLevel;

namespace {

constexpr int LEVELS = 12, LINES = 5;
enum Decoration { RING = 1, FLAME, BURST };
constexpr ui::FrameEffect OWNED{"god", "god%02d.png", 1, 6, 0.15};

// `side` is "Present" or "Next".
void showColumn(const ui::LayoutView &view, const std::string &side, const GodPowerLevel *row) {
    view.setText("Label_" + side + "GodPower", row ? row->title : "");
    view.setText("Digits_" + side, row ? std::to_string(row->score) : "");
    view.setVisible("Panel_" + side + "Power", row);
    // A level with fewer lines than labels hides the rest: with two lines, labels 1 and 2 are
    // filled and 3 to 5 hidden. Without a row they are all hidden.
    for (size_t i = 0; i < LINES; ++i) {
        std::string label = "Label_" + side + "Ability_" + std::to_string(i + 1);
        bool exists = row && i < row->desc.size();
        view.setVisible(label, exists);
        if (exists) view.setText(label, row->desc[i]);
    }
}

void showNeed(const ui::LayoutView &view, const char *label, int need, int have) {
    view.setText(label, need);
    // Having exactly what is needed counts as enough.
    view.setColor(label, engine::Layout::color(have >= need ? "title" : "bad"));
}

std::shared_ptr<engine::Node> turningRing() {
    auto ring = std::make_shared<engine::Sprite>("#soul_sel.png");
    ring->run(engine::repeatForever(engine::rotateBy(1, 90)));
    return ring;
}

}  // namespace

GodPowerTrack::GodPowerTrack(int level) : RoleTab("interface/UI_GodPower"), level_(level), set_level(level) {
    for (int i = 1; i <= LEVELS; ++i) ui::onTap(icon(i), [this, i] { preview(i); });
    ui::figureIn(*view().get("Panel_model"))->showPower(false);
    view().onTap("Button_RuleBrief_0", [this] { ShowRuleManager::show(*this, "god power"); });
    ui::onPay(view(), "Button_LevelUp_0", [this] { levelUp(); });
}

engine::Widget *GodPowerTrack::icon(int level) const {
    return view().get("ImageView_Lv" + std::to_string(level));
}

void GodPowerTrack::setState(int level, int points) {
    // Must come before level_ is overwritten. A player looking at his own level follows it, say
    // from 3 to 4, while one who is looking at 7 stays there.
    if (set_level == level_) set_level = level;
    level_ = level;
    points_ = points;
    refresh();
}

void GodPowerTrack::preview(int level) {
    set_level = level;
    refresh();
}

void GodPowerTrack::refresh() {
    // Looking at the own level compares it with the one after: at level 3 the right column shows
    // 4. At level 12 there is none after it, so the column shows 12 itself.
    bool highest = level_ >= LEVELS, showsNext = set_level == level_ && !highest;
    const GodPowerLevel *other = data::GODPOWER_DESC.find(showsNext ? level_ + 1 : set_level);
    markIcons();
    view().setActive("Button_LevelUp_0", !highest);
    view().setVisible("Label_TopDesc", highest);
    view().setVisible("Label_none", level_ <= 0);
    showColumn(view(), "Present", data::GODPOWER_DESC.find(level_));
    showColumn(view(), "Next", other);
    view().setText("Label_Next", showsNext ? "下级" : "查看");
    if (!other) return;
    showNeed(view(), "Label_NeedValue", other->need_value, points_);
    showNeed(view(), "Label_NeedLevel", other->need_level, role().mLevel);
}

void GodPowerTrack::markIcons() {
    for (int i = 1; i <= LEVELS; ++i) {
        engine::Widget *mark = icon(i);
        mark->setBright(i <= level_ || i == set_level);
        // The tags make this safe to repeat: a decoration is added only where its tag is absent,
        // so a refresh neither stacks a second one nor restarts the running animation.
        if (i > level_) mark->removeByTag(FLAME);
        if (i <= level_ && !mark->childByTag(FLAME)) mark->add(OWNED.looping(), -1, FLAME)->setPosition(0, 20);
        if (i != set_level) mark->removeByTag(RING);
        if (i == set_level && !mark->childByTag(RING)) mark->add(turningRing(), 1, RING);
    }
}

void GodPowerTrack::play_up_level() {
    if (level_ < 1 || level_ > LEVELS) return;
    // A burst that is still there goes first, so that two quick rises don't leave two under one
    // tag.
    icon(level_)->removeByTag(BURST);
    icon(level_)->add(ui::SOUL_UP.once(), 2, BURST);
}

void GodPowerTrack::levelUp() {
    const GodPowerLevel *next = data::GODPOWER_DESC.find(level_ + 1);
    if (!next) return;
    // Levels up to this id are requested from the server. For a later one the button merely tells
    // at what value it activates by itself.
    if (next->id <= data::LAST_BOUGHT_GOD_POWER)
        return NetSend::getGiftReward("onTalkjhft" + std::to_string(next->id) + "_s");
    FadeMsgPanel::show_common_msg("伏魔值达到" + std::to_string(next->need_value) + "时将自动激活" + next->title);
}
