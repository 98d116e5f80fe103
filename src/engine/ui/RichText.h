// Runs of text, each with its own look, and nodes between them, wrapped together in a box of fixed size. Lines start
// at the top; what the box can't hold goes on below it.
#pragma once

#include <vector>

#include "engine/graphics/Text.h"
#include "engine/ui/Widget.h"

namespace engine {

struct RunStyle {
    Color color;
    int opacity = 255;
    float size = 20;
    std::string font = {};
    bool underlined = false;
};

class RichText : public Widget {
public:
    explicit RichText(Size size = {});

    void addText(std::string_view text, const RunStyle &style = {}, int tag = NO_TAG);  // may hold line breaks
    // Takes its width, times its scale. Its position is the box's from now on.
    void addNode(std::shared_ptr<Node> node, int tag = NO_TAG);
    void clear();
    std::string text() const {  // of all runs, without their looks
        std::string all;
        for (const Element &element : elements_) all += element.text;
        return all;
    }

    void setLineHeight(float points);  // 0: as high as what the line holds
    void setRowGap(float points);      // between lines
    void setAlign(HAlign align);
    void setSize(Size size) override;

    void layOut();       // now, instead of before the next drawing
    Size contentSize();  // of what it holds; the width is that of the longest line
    int lineCount();
    float lineWidth(int line);   // 0 for a line that isn't there
    int elementAt(Vec2 screen);  // the run or node at a touch's point, in the order of adding; -1 for none
    int tagAt(Vec2 screen);      // its tag; NO_TAG for none

protected:
    std::shared_ptr<Widget> cloneSelf() const override;
    void cloneChildren(const Widget &from) override;
    void childrenChanged() override { stale_ = true; }
    void prepare() override;
    void draw(Renderer &renderer, const DrawState &state) override;

private:
    struct Element {
        std::string text;
        RunStyle style;
        std::shared_ptr<Node> node;  // instead of a text
        int tag = NO_TAG;
    };
    struct Piece {  // what of an element stands in one line
        size_t element, line;
        std::string text;
        Rect area;  // own coordinates
        std::shared_ptr<const TextBlock> block;
    };
    struct Line {
        float width = 0, height = 0;
    };

    void wrapText(size_t element);
    void append(Piece piece, Size size);
    void placeLines();

    std::vector<Element> elements_;
    std::vector<Piece> pieces_;
    std::vector<Line> lines_;
    float lineHeight_ = 0, rowGap_ = 0;
    HAlign align_ = HAlign::Left;
    bool stale_ = true;
};

}  // namespace engine
