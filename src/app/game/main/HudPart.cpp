#include "app/game/main/HudPart.h"

ui::LayoutView HudPart::addLayout(std::string_view file, engine::Vec2 anchor, engine::Vec2 place, int z) {
    ui::LayoutView view(file);
    if (!view) return view;
    view.root()->align(anchor, place);
    add(view.take(), z);
    return view;
}
