/*
 * Each button passes its own number to the platform's loginByKind and does nothing where that
 * bridge is absent. One PopupSlot holds the view, so open and closeAll act on the same popup.
 */
#include "app/game/login/TXLoginView.h"

#include "app/ui/Hud.h"
#include "native/bridge/Bridges.h"

namespace {

constexpr int QQ = 1, WECHAT = 2;

ui::PopupSlot shown;

}  // namespace

TXLoginView::TXLoginView() : Popup("interface/UI_LogIn_Kind") {
    auto by = [](int kind) {
        return [kind] {
            if (bridges().loginByKind) bridges().loginByKind(kind);
        };
    };
    view().onQuietTap("Button_qq", by(QQ));
    view().onQuietTap("Button_wx", by(WECHAT));
}

void TXLoginView::open() {
    shown.open(ui::hudOrScene(), [] { return std::make_shared<TXLoginView>(); });
}

void TXLoginView::closeAll() {
    shown.close();
}
