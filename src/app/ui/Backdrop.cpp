/*
 * Adds a touchable, filled sheet behind a window's other children and resizes it with the screen.
 */
#include "app/ui/Backdrop.h"

#include "engine/scene/ScreenWatch.h"
#include "engine/ui/Panel.h"

namespace ui {

engine::Widget &addBackdrop(engine::Node &window, engine::Color color) {
    // The sheet is centred on the window, so the spare screen on each side still covers when the
    // window stands off centre.
    constexpr float SCREENS = 3;
    auto *sheet = window.add(std::make_shared<engine::Panel>(), -1);
    engine::followScreen(*sheet, [sheet](engine::Size screen) {
        sheet->setSize({screen.width * SCREENS, screen.height * SCREENS});
    });
    sheet->align({0.5, 0.5}, {0, 0});
    sheet->setFill(color);
    sheet->setTouchable(true);
    return *sheet;
}

engine::Widget &darkenBehind(engine::Node &window) {
    constexpr engine::Color SHADE{0, 0, 0, 130};
    return addBackdrop(window, SHADE);
}

}  // namespace ui
