#include "app/game/main/ChatLine.h"

using namespace resmng;

namespace {
constexpr engine::Vec2 PLACE{0, 22};  // above the experience
}

ChatLine::ChatLine(GameUILayer &hud) : HudPart(hud) {
    ui::LayoutView view = addLayout("interface/UI_Main_Chat", {0.5, 0}, PLACE);
    opens(view, "Button_showchat", BOTTOM_CHAT_INFO);
    opens(view, "Button_near", BOTTOM_AROUND_INFO);
    view.setVisible("ImageView_msgbg", false);
}
