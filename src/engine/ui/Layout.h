// Screens as data: a layout file is one tree of widgets in JSON, below "interface/".
//
//     {"type": "panel", "style": "window", "name": "ImageView_bigsys", "size": [420, 260],
//      "layout": "column", "pad": 24, "gap": 16,
//      "children": [
//        {"type": "text", "name": "Label_syscontent", "wrap": true, "grow": 1},
//        {"type": "row", "gap": 40, "align": "center", "children": [
//          {"type": "button", "name": "Button_accept", "text": "确定", "style": "primary"},
//          {"type": "button", "name": "Button_cancel", "text": "取消"}]}]}
//
// Types: panel, row, column, grid, button, image, text, digits, bar, check, list, scroll, pages, rich, input, node.
//
// Every type:
//   name, tag, z, style    style: defaults from res/styles.json under "type.style", on top of those under "type"
//   size [w, h]            a side of 0 or null fits the content; "screen" covers the screen; width, height: one side
//   at, offset [x, y]      place in the parent: "center", "top-left", "bottom", ...; its own edge meets the parent's
//   pos [x, y], anchor     or by coordinates, in the parent's own system
//   visible, touchable, enabled, bright, opacity, rotation, scale, mirrored, tint "#rrggbb"
//   children [...]
// Containers (panel, row, column, grid, and list rows made of them):
//   layout                 "row", "column", "grid" or "free" (the default of a panel)
//   gap, pad               points between and around; a pad may be [left/right, top/bottom] or [l, t, r, b]
//   align                  across the line: "start", "center", "end", "stretch"
//   justify                along the line: "start", "center", "end", "between"
//   columns, cell [w, h]   of a grid
//   fill "#rrggbbaa", clip
// Children of containers:
//   grow                   share of the space that is left
//   collapse               true: takes no place while hidden
// Kind by kind:
//   text                   text, fontSize, color, font, bold, wrap, align, valign, shadow, outline, lineHeight;
//                          fit "shrink" or "cut": stays one line within its width, by a smaller font or a "…"
//   button                 text, fontSize, color, picture, pressed, disabled, sliced, focused
//   image                  picture, sliced, borders [l, r, t, b]
//   digits                 text, picture, cell [w, h], first
//   bar                    picture, back, percent
//   check                  selected, picture, mark
//   list, scroll           direction "vertical", "horizontal", "both"; gap, inner [w, h], bounce, scrolls, fill
//   rich                   lineHeight, gap
//   input                  text, placeholder, fontSize, color, maxLength, mode "any" or "number", hidden
//
// The root may have "animations": by name, a list of steps that all begin at once.
//   node                   whom it moves; the root unless given
//   delay, seconds         when it begins and how long it takes
//   move [x, y], scale, rotate, opacity
//   event                  a name that is told to whoever plays the animation, after the delay
//
// Pictures are names as Pictures.h knows them. Anything misspelt is logged with the file, the node and the mistake,
// and the rest of the screen still loads.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/Widget.h"

namespace engine {

class Layout {
public:
    // The root of a new tree, or null when the file is missing or no JSON. Names may leave out ".json".
    static std::shared_ptr<Widget> load(std::string_view file);
    // From text; `origin` names it in messages.
    static std::shared_ptr<Widget> parse(std::string_view json, std::string_view origin);

    // Plays a movement that the file defines, and gives its length in seconds; nothing when there is none.
    using EventHandler = std::function<void(const std::string &event)>;
    static std::optional<double> play(Widget &root, std::string_view file, std::string_view animation,
                                      const EventHandler &event = nullptr);

    // A colour of the theme: "good", "bad", "dim", ... White, and a mistake, for a name that it lacks.
    static Color color(std::string_view name);

    // The mistakes found since the last call, one line each: "interface/UI_Bag.json: ImageView_7: ...".
    static std::vector<std::string> takeMistakes();

    // Forgets parsed files and styles, so that edited ones are read again.
    static void reload();
};

}  // namespace engine
