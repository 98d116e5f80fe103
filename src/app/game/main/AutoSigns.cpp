/*
 * update asks checkAutoAction what the character is doing, switches the sign when that has
 * changed, refreshes the count of teleports while he walks, and moves the sign clear of the horn
 * and the requests. As it runs once a frame, the last sign and the last count are remembered, and
 * the widgets are touched when these differ. showTaskArrow goes through update first, so it judges
 * by the present state.
 */
#include "app/game/main/AutoSigns.h"

#include <climits>

#include "app/game/main/GameUILayer.h"
#include "app/game/main/StageDirector.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/GoTo.h"
#include "app/ui/Paying.h"
#include "engine/core/Engine.h"
#include "engine/scene/TapSense.h"
#include "native/role/GameRole.h"
#include "native/world/NetMap.h"
#include "native/world/UserData.h"

namespace {

constexpr engine::Vec2 PLACE{15, -115};  // below the character
constexpr int SKILL_SETTINGS_LEVEL = 7;
constexpr int UNLIMITED = INT_MAX;
constexpr double BOUNCE = 0.3;
constexpr int BOUNCING = 1;
constexpr engine::Color ENOUGH{0, 255, 0, 255}, NONE_LEFT{255, 0, 0, 255};

engine::Action blinking() {
    return engine::repeatForever(engine::sequence({engine::delay(0.6), engine::fadeOut(1), engine::fadeIn(0.6)}));
}

// To where he walks.
void teleport() {
    const GameRole &hero = role();
    // A walk across maps has its end in m_targetMap and the m_nTargetMapX and Y that go with it;
    // otherwise m_nTargetX and Y are taken on the map he is on.
    const ui::Destination place =
        hero.m_bCrossAutoMove
            ? ui::Destination{hero.m_targetMap, hero.m_nTargetMapX, hero.m_nTargetMapY, hero.m_strTargetNPC}
            : ui::Destination{info().getNetMap().mMap_ID, hero.m_nTargetX, hero.m_nTargetY, hero.m_strTargetNPC};
    ui::GoTo::teleport(place).go();
}

}  // namespace

AutoSigns::AutoSigns(GameUILayer &hud)
    : HudPart(hud), view_(addLayout("interface/UI_Main_AutoSigns", {0.5, 0.5}, PLACE)) {
    ui::onPay(view_, "Button_teleport", teleport);
    view_.onTap("Button_setting", [this] {
        bool beginner = role().mLevel < SKILL_SETTINGS_LEVEL;
        hud_.openPanel(resmng::BOTTOM_SETTING_INFO, beginner ? "fight" : "skill");
    });
    for (const char *sign : {"ImageView_walking", "ImageView_fighting"})
        if (engine::Widget *words = view_.get(sign)) words->run(blinking());
    show(None);
}

AutoSigns::Sign AutoSigns::checkAutoAction() {
    if (!role().alive()) return None;
    std::shared_ptr<AliveGhost> aim = role().aim();
    bool gathers = aim && aim->mCollectTime > 0;
    // Gathering isn't shown as fighting: with automatic fighting on and something to collect as
    // the aim, the answer is Walking or None, as m_bAutoMove says.
    if (info().getUserData().m_isStartAutoFight > 0 && !gathers) return Fighting;
    return role().m_bAutoMove ? Walking : None;
}

void AutoSigns::update() {
    if (Sign sign = checkAutoAction(); sign != shown_) show(sign);
    if (shown_ == Walking) updateTeleports();
    makeRoom();
}

// A horn sounds for long: the sign stands above it meanwhile, or beside the requests that the horn stands above.
void AutoSigns::makeRoom() {
    if (!view_) return;
    const float scale = layers().global_ui_scale_, usual = engine::Engine::get().center().y + PLACE.y * scale;
    const engine::Rect horn = hud_.part<StageDirector>()->areaOf(Speaker::Horn),
                       requests = hud_.part<StageDirector>()->areaOf(Speaker::Requests);
    // The requests count when they have a height and the horn begins at or above their top; the
    // sign then takes the height of their middle.
    const bool isBeside = requests.height > 0 && horn.y >= requests.top();
    const float place =
        isBeside ? requests.center().y : std::max(usual, horn.top() + view_.root()->size().height / 2 * scale);
    // The places are measured on the screen, but the position is in units before scaling, so the
    // shift is divided by the scale. With scale 2 and the centre at 320, usual is 90. A horn whose
    // top is at 100 and a sign 60 high give 160, so the shift is 35 and y becomes -80.
    view_.root()->setPosition(PLACE + engine::Vec2{0, (place - usual) / scale});
}

void AutoSigns::show(Sign sign) {
    // Their buttons stand at one place: a finger that is on its way to the one doesn't press the other.
    if (shown_ != None && sign != None && view_) engine::TapSense::get().letSleep(*view_.root());
    shown_ = sign;
    view_.setVisible("ImageView_arrow", false);
    view_.setVisible("Panel_walking", sign == Walking);
    view_.setVisible("Panel_fighting", sign == Fighting);
}

void AutoSigns::showTaskArrow() {
    update();
    engine::Widget *arrow = view_.get("ImageView_arrow");
    if (!arrow || shown_ != Walking || info().direct_go_times <= 0) return;
    arrow->setVisible(true);
    // show hides the arrow without stopping its bounce, so one may still be running; a second
    // would add its moves to the first.
    if (arrow->isRunning(BOUNCING)) return;
    arrow->run(
        engine::repeatForever(engine::sequence({engine::moveBy(BOUNCE, {0, 20}), engine::moveBy(BOUNCE, {0, -20})})),
        BOUNCING);
}

void AutoSigns::updateTeleports() {
    int left = info().vip_over_day_ > 0 ? UNLIMITED : info().direct_go_times;
    // teleports_ starts at -1, so a first count of 0 is written too; after that an unchanged count
    // costs no new text.
    if (left == std::exchange(teleports_, left)) return;
    view_.setText("Label_times", left == UNLIMITED ? "直飞(无限)" : "直飞(" + std::to_string(left) + ")");
    view_.setColor("Label_times", left > 0 ? ENOUGH : NONE_LEFT);
}
