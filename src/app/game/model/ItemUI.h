// Single parts of an item's cell, for windows that put them together themselves. Most are better off with ui::cellIn().
#pragma once

#include <memory>
#include <string>

#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"

namespace ItemUI {

struct Icon {
    std::shared_ptr<engine::ImageView> image;  // null for an unknown item; a tap opens its tip
    std::string frame;                         // the picture to put behind it
};
Icon getItemIcon(int typeId, bool bound = false);

// Any count, at the lower right of an icon; "1万" from 10000.
std::shared_ptr<engine::Label> getNumberLabel(int64_t count);

}  // namespace ItemUI
