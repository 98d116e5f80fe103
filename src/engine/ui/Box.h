// A panel that places its children by itself: in a row, a column or a grid. It does so again whenever a child changed
// its size or its visibility, so texts can grow without overlapping. Positions set by code stay until then.
#pragma once

#include <array>
#include <vector>

#include "engine/ui/Panel.h"

namespace engine {

enum class Flow : uint8_t { Free, Row, Column, Grid };
enum class Along : uint8_t { Start, Center, End, Between };
enum class Across : uint8_t { Start, Center, End, Stretch };

struct BoxStyle {
    Flow flow = Flow::Free;
    float gap = 0;
    std::array<float, 4> pad{0, 0, 0, 0};  // left, top, right, bottom
    Along justify = Along::Start;
    Across align = Across::Start;
    int columns = 1;
    Size cell;             // of a grid; 0: as the largest child
    bool fitWidth = false, fitHeight = false;  // the box takes its children's size
};

// How one child takes part.
struct BoxItem {
    float grow = 0;
    bool collapse = false;  // takes no place while hidden
    bool placed = true;     // false: it has a place of its own ("at", "pos")
    Vec2 at{-1, -1}, offset;  // a place of its own by the edges: 0 to 1 of the box; -1: by its position
};

class Box : public Panel {
public:
    void setBoxStyle(const BoxStyle &style);
    const BoxStyle &boxStyle() const { return style_; }
    void addItem(std::shared_ptr<Node> child, const BoxItem &item, int z = 0, int tag = NO_TAG);

    // Places everything now; else it happens before the next drawing.
    void arrange();

protected:
    std::shared_ptr<Widget> cloneSelf() const override;
    void prepare() override;

private:
    struct Entry;
    BoxStyle style_;
    std::vector<Entry> entries_;
};

}  // namespace engine
