#include "engine/graphics/Painters.h"

namespace engine {

void paintFrame(PaintCanvas &, const PaintJob &);
void paintRibbon(PaintCanvas &, const PaintJob &);
void paintDivider(PaintCanvas &, const PaintJob &);
void paintBubble(PaintCanvas &, const PaintJob &);
void paintButton(PaintCanvas &, const PaintJob &);
void paintSlot(PaintCanvas &, const PaintJob &);
void paintSelection(PaintCanvas &, const PaintJob &);
void paintBar(PaintCanvas &, const PaintJob &);
void paintBadge(PaintCanvas &, const PaintJob &);
void paintIcon(PaintCanvas &, const PaintJob &);
void paintSign(PaintCanvas &, const PaintJob &);
void paintCaption(PaintCanvas &, const PaintJob &);
void paintDigits(PaintCanvas &, const PaintJob &);

PaintFunction findPainter(std::string_view name) {
    static const std::unordered_map<std::string_view, PaintFunction> PAINTERS = {
        {"frame", paintFrame},   {"ribbon", paintRibbon}, {"divider", paintDivider},     {"bubble", paintBubble},
        {"button", paintButton}, {"slot", paintSlot},     {"selection", paintSelection}, {"bar", paintBar},
        {"badge", paintBadge},   {"icon", paintIcon},     {"sign", paintSign},           {"caption", paintCaption},
        {"digits", paintDigits},
    };
    auto found = PAINTERS.find(name);
    return found == PAINTERS.end() ? nullptr : found->second;
}

}  // namespace engine
