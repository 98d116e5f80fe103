/*
 * Splits a line into runs, each with its own look, and builds a rich text from them. readStyled()
 * does the reading alone, and styledLine() adds its runs to a widget of fixed width and then fits
 * the height.
 */
#include "app/ui/StyledText.h"

#include "app/resmng/Literal.h"
#include "app/resmng/Texts.h"

namespace ui {

std::vector<StyledRun> readStyled(std::string_view line, std::string_view separator, const engine::RunStyle &plain) {
    constexpr float SMALLEST = 10, LARGEST = 40;  // points: such texts come from outside
    std::vector<StyledRun> runs;
    for (const std::string &piece : resmng::split(line, separator)) {
        std::string_view text = piece;
        // Each piece starts from `plain` again, so a look ends at the next separator.
        engine::RunStyle style = plain;
        if (auto prefix = resmng::takeStylePrefix(text)) {
            style.color = prefix->color.value_or(plain.color);
            // 4 becomes 10 and 90 becomes 40, while 0 or less keeps the plain size, which is not
            // clamped.
            if (prefix->size > 0) style.size = std::clamp(prefix->size, SMALLEST, LARGEST);
            if (!prefix->font.empty()) style.font = prefix->font;
        }
        runs.push_back({std::string(text), std::move(style)});
    }
    return runs;
}

std::shared_ptr<engine::RichText> styledLine(std::string_view line, std::string_view separator, float width,
                                             const engine::RunStyle &plain) {
    auto text = std::make_shared<engine::RichText>(engine::Size{width, 0});
    for (const StyledRun &run : readStyled(line, separator, plain)) text->addText(run.text, run.style);
    // The height is measured after the runs are in. It is at least one plain line, 25 for a size
    // of 20, so an empty text still takes up room.
    text->setSize({width, std::max(plain.size * 1.25f, text->contentSize().height)});
    return text;
}

}  // namespace ui
