/*
 * Builds a button from its layout that opens the panel of titles, and hands it to the caller.
 */
#include "app/game/main/TitleEntrance.h"

#include "app/resmng/PanelKeys.h"
#include "app/ui/Panels.h"

std::shared_ptr<engine::Widget> getCoolNameButton() {
    ui::LayoutView view("interface/UI_TitleEntrance_Btn");
    view.onTap("Button_TitleEntrance", [] { openPanel(resmng::COOL_NAME_INFO); });
    return view.take();
}
