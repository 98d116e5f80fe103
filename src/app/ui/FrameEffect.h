// Frame animations that several screens share, by name.
//
//     button->add(ui::RING.looping());
//     icon->add(ui::SOUL_UP.once([this] { refresh(); }));  // leaves when it has played
#pragma once

#include <functional>
#include <memory>

#include "engine/scene/FrameAnimation.h"

namespace ui {

struct FrameEffect {
    const char *sheet;   // below "interface/animation/other/"
    const char *frames;  // names, with a place for the number
    int first, last;
    double seconds;    // a frame
    double pause = 0;  // after each round

    engine::FrameAnimation animation() const;
    std::shared_ptr<engine::Sprite> looping() const { return animation().looping(); }
    std::shared_ptr<engine::Sprite> once(std::function<void()> end = nullptr) const;
};

// On buttons: there is something to do or to take.
inline constexpr FrameEffect RING{"activityn", "activityn_00%d.png", 1, 8, 0.125};
inline constexpr FrameEffect HEAD_RING{"headn", "headn_00%d.png", 1, 9, 0.125, 0.3};
// Around an item's cell: it is chosen, or new.
inline constexpr FrameEffect CELL_GLOW{"itemn", "itemn_00%d.png", 1, 9, 0.15};
// On an item that was strengthened to +6, +9 and +12.
inline constexpr FrameEffect STARS[] = {{"qianghuastar", "qianghuastar%d.png", 1, 11, 0.12},
                                        {"qianghuastar2", "qianghuastar2_%d.png", 1, 11, 0.12},
                                        {"qianghuastar3", "qianghuastar3_%d.png", 1, 11, 0.12}};
const FrameEffect *starsOf(int strengthenLevel);  // null: none
// Once, on the mark of a level that was just reached.
inline constexpr FrameEffect SOUL_UP{"soulup", "up%02d.png", 1, 11, 0.05};
inline constexpr FrameEffect SPINNER{"loading", "loading_00%d.png", 1, 9, 0.15};

}  // namespace ui
