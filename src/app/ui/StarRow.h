// The stars of a stage, of which so many are lit.
//
//     stars_ = ui::StarRow(view().get("Panel_stars"), 10, "ImageView_level");  // a row; "ImageView_level1" and so on
//     stars_.light(3);
#pragma once

#include <string_view>
#include <vector>

#include "engine/ui/ImageView.h"

namespace ui {

class StarRow {
public:
    StarRow() = default;
    StarRow(engine::Widget *row, int count, std::string_view name = "ImageView_star");

    void light(int count);
    void celebrate();  // on the last lit one

private:
    std::vector<engine::ImageView *> stars_;
    int lit_ = 0;
};

}  // namespace ui
