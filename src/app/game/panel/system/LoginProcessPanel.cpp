#include "app/game/panel/system/LoginProcessPanel.h"

#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/Effects.h"
#include "app/ui/Later.h"
#include "app/ui/Question.h"
#include "engine/core/Engine.h"
#include "engine/ui/Panel.h"

using namespace engine;

namespace {
constexpr int GIVES_UP = 1;
}

LoginProcessPanel::LoginProcessPanel() {
    setSize(Engine::get().screen());
    shade_ = add(std::make_shared<Panel>(size()));
    shade_->setFill({0, 0, 0, 100});
    shade_->setTouchable(true);
    loadingBar = add(resmng::getLoadingSpirit());
    ui::later(
        *this, PATIENCE, [this] { UpdateText(resmng::cMSCLoginFail); }, GIVES_UP);
}

void LoginProcessPanel::UpdateText(std::string_view text) {
    if (!loadingBar) return;  // has been told already
    std::exchange(loadingBar, nullptr)->remove();
    shade_->setVisible(false);  // the box brings its own
    stopByTag(GIVES_UP);
    if (onFailure) onFailure();
    ui::showPopup(ui::messageBox(text, [this] { remove(); }), this);
}
