// Lines in several looks, as notices, tips and dialogues write them: runs between separators, each of which may open
// with its own look.
//
//     {color='#ff0000',size=24}red and large$plain
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/RichText.h"

namespace ui {

struct StyledRun {
    std::string text;
    engine::RunStyle style;
};
// What a run doesn't say is as in `plain`. A look that can't be read is text.
std::vector<StyledRun> readStyled(std::string_view line, std::string_view separator,
                                  const engine::RunStyle &plain = {});

// The line as a widget, wrapped at this width and as high as it needs to be.
std::shared_ptr<engine::RichText> styledLine(std::string_view line, std::string_view separator, float width,
                                             const engine::RunStyle &plain = {});

}  // namespace ui
