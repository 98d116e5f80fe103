// A panel that places its children by itself: in a row, a column or a grid. It does so again before the next drawing
// whenever a child came, left or changed its size or visibility, so texts can grow without overlapping. Between two
// arrangements code may move children freely.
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
    int columns = 1;                           // of a grid
    Size cell;                                 // of a grid; 0: as the largest child
    bool fitWidth = false, fitHeight = false;  // the box is as large as its children need
    bool screen = false;                       // the box covers the screen
};

// How one child takes part.
struct BoxItem {
    enum class Place : uint8_t {
        Flow,  // in line with the others
        Edge,  // `at`, from 0 to 1 of the box, where its own same point stands; plus `offset`
        Own,   // by its position
    };
    Place place = Place::Flow;
    Vec2 at, offset;
    float grow = 0;         // share of the space that is left in the line
    bool stretch = false;   // as wide as the line allows, whatever the others do
    bool collapse = false;  // takes no place while hidden
};

class Box : public Panel {
public:
    explicit Box(Size size = {}) : Panel(size) {}

    void setBoxStyle(const BoxStyle &style);
    const BoxStyle &boxStyle() const { return style_; }
    // Children added in the plain way flow, or in a free box keep their position.
    void addItem(std::shared_ptr<Node> child, const BoxItem &item, int z = 0, int tag = NO_TAG);

    void arrange();  // now, instead of before the next drawing
    void settleSize() override { prepare(); }
    void setSize(Size size) override;

protected:
    std::shared_ptr<Widget> cloneSelf() const override;
    void cloneChildren(const Widget &from) override;
    void childrenChanged() override;
    void prepare() override;

private:
    struct Entry {
        Node *node;
        BoxItem item;
    };
    void syncEntries();
    std::vector<const Entry *> flowing() const;
    void arrangeLine(const std::vector<const Entry *> &line);
    void arrangeGrid(const std::vector<const Entry *> &cells);
    void placeAtEdges();
    static void giveWidth(Node &node, float width);
    static void giveHeight(Node &node, float height);
    void fit(float innerWidth, float innerHeight);
    Size inner() const;

    BoxStyle style_;
    std::vector<Entry> entries_;  // in the order of adding
    bool stale_ = true, arranging_ = false;
};

}  // namespace engine
