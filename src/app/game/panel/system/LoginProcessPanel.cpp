/*
 * Lays a touchable shade and a waiting sign over the screen and starts a timer of PATIENCE
 * seconds. Either the timer or a caller ends the wait through UpdateText(), which replaces the
 * sign with a message box whose button removes the layer. loadingBar doubles as the state: while
 * it is set, the login counts as running.
 */
#include "app/game/panel/system/LoginProcessPanel.h"

#include <utility>

#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/Effects.h"
#include "app/ui/Later.h"
#include "app/ui/Question.h"
#include "engine/core/Engine.h"
#include "engine/scene/ScreenWatch.h"
#include "engine/scene/Sprite.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"

using namespace engine;

namespace {

constexpr int GIVES_UP = 1;

std::shared_ptr<Node> waitingSign() {
    auto sign = std::make_shared<Node>();
    Vec2 center = Engine::get().center();
    auto *plate = sign->add(std::make_shared<Sprite>("tip.png"));
    plate->setSliced(true);
    plate->setSize({220, 160});
    plate->setPosition(center - Vec2{0, 16});
    sign->add(resmng::getLoadingSpirit());
    sign->add(std::make_shared<Label>("正在登录…", 22, Color::rgb(0xffe7ad)))->align({0.5, 0.5}, center - Vec2{0, 68});
    moveWithScreen(*sign);
    return sign;
}

}  // namespace

LoginProcessPanel::LoginProcessPanel() {
    coverScreen(*this);
    shade_ = add(std::make_shared<Panel>());
    coverScreen(*shade_);
    shade_->setFill({0, 0, 0, 100});
    shade_->setTouchable(true);
    loadingBar = add(waitingSign());
    ui::later(
        *this, PATIENCE, [this] { UpdateText(resmng::cMSCLoginFail); }, GIVES_UP);
}

void LoginProcessPanel::UpdateText(std::string_view text) {
    if (!loadingBar) return;  // has been told already
    // Cleared before onFailure runs, so isWaiting() is already false there and a nested call does
    // nothing.
    std::exchange(loadingBar, nullptr)->remove();
    shade_->setVisible(false);  // the box brings its own
    stopByTag(GIVES_UP);
    if (onFailure) onFailure();
    ui::showPopupIn(*this, ui::messageBox(text, [this] { remove(); }));
}
