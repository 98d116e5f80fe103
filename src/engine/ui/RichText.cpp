/*
 * Breaks a list of elements, texts and nodes, into pieces that each stand in one line, then places
 * the pieces in the box. Changes only mark the layout stale; prepare() and the questions about
 * size, lines and touches lay it out when needed. layOut() first fills lines from left to right,
 * through wrapText() and append(), and placeLines() then sets heights, alignment and node
 * positions, since these need the finished lines. Pieces refer to elements and lines by index, so
 * the three lists must stay in step.
 */
#include "engine/ui/RichText.h"

#include "engine/core/Engine.h"

namespace engine {

namespace {

TextStyle textStyle(const RunStyle &run) {
    TextStyle style;
    style.font = run.font;
    style.size = run.size;
    return style;
}

// Texts of different sizes share their baseline, which lies so far below a text's middle.
constexpr float BASELINE = 0.38f;

}  // namespace

RichText::RichText(Size size) {
    Node::setSize(size);
}

// --- what it holds

void RichText::addText(std::string_view text, const RunStyle &style, int tag) {
    elements_.push_back({std::string(text), style, nullptr, tag});
    stale_ = true;
}

void RichText::addNode(std::shared_ptr<Node> node, int tag) {
    // A null node must not get in: an element without a node is taken for a text.
    if (!node) return;
    elements_.push_back({{}, {}, node, tag});
    add(std::move(node));
    stale_ = true;
}

void RichText::clear() {
    for (const Element &element : elements_) {
        // A node that has since moved to another parent is left there.
        if (element.node && element.node->parent() == this) element.node->remove();
    }
    elements_.clear();
    stale_ = true;
}

void RichText::setLineHeight(float points) {
    lineHeight_ = points;
    stale_ = true;
}

void RichText::setRowGap(float points) {
    rowGap_ = points;
    stale_ = true;
}

void RichText::setAlign(HAlign align) {
    align_ = align;
    stale_ = true;
}

void RichText::setSize(Size size) {
    // With |= a layout that is already due stays due when the size is the same.
    stale_ |= size != this->size();
    Node::setSize(size);
}

// --- layout

void RichText::layOut() {
    pieces_.clear();
    // There is one line from the start, so lines_.back() is valid even with no elements.
    lines_.assign(1, {});
    for (size_t i = 0; i < elements_.size(); ++i) {
        const Node *node = elements_[i].node.get();
        if (!node) {
            wrapText(i);
        } else if (node->parent() == this) {
            // A mirrored node has a negative scale but still takes up its width. One that has left
            // the box gets no piece, though its element keeps its index.
            Size size{node->size().width * std::abs(node->scaleX()), node->size().height * std::abs(node->scaleY())};
            // In a box 300 wide, a node of 80 after 250 of content goes to a new line. A node
            // wider than the box stays on an empty line, as breaking again wouldn't help, and a
            // box of width 0 doesn't break before nodes.
            bool full = this->size().width > 0 && lines_.back().width + size.width > this->size().width;
            if (full && lines_.back().width > 0) lines_.emplace_back();
            append({i, 0, {}, {}, nullptr}, size);
        }
    }
    placeLines();
    stale_ = false;
}

// Fills lines with the text, as much on each as fits behind what stands there already.
void RichText::wrapText(size_t element) {
    TextEngine &engine = Engine::get().text();
    const TextStyle style = textStyle(elements_[element].style);
    TextStyle wrapped = style;
    wrapped.wrapWidth = size().width;
    bool first = true;
    // The width already used goes along, so the first part continues the current line and each
    // later part opens a new one.
    for (std::string_view text : engine.linesOf(elements_[element].text, wrapped, lines_.back().width)) {
        if (!std::exchange(first, false)) {
            // A line left without content gets the height of a blank in this style, or an empty
            // row would collapse to nothing.
            if (lines_.back().height == 0) lines_.back().height = engine.measure(" ", style).height;
            lines_.emplace_back();
        }
        if (text.empty()) continue;
        append({element, 0, std::string(text), {}, engine.layout(text, style)}, engine.measure(text, style));
    }
}

void RichText::append(Piece piece, Size size) {
    Line &line = lines_.back();
    piece.line = lines_.size() - 1;
    // Here x counts from the line's start and y is open; placeLines() settles both once the line
    // is complete.
    piece.area = {line.width, 0, size.width, size.height};
    line.width += size.width;
    line.height = std::max(line.height, size.height);
    pieces_.push_back(std::move(piece));
}

void RichText::placeLines() {
    std::vector<float> middles;
    float top = size().height;
    // y grows upwards, so lines go down from the box's height. With height 100, lines of 20 and 30
    // and a gap of 5, the middles are 90 and 60.
    for (const Line &line : lines_) {
        float height = lineHeight_ > 0 ? lineHeight_ : line.height;
        middles.push_back(top - height / 2);
        top -= height + rowGap_;
    }
    std::vector<float> largest(lines_.size(), 0);
    for (const Piece &piece : pieces_) {
        if (piece.block) largest[piece.line] = std::max(largest[piece.line], elements_[piece.element].style.size);
    }
    for (Piece &piece : pieces_) {
        const Element &element = elements_[piece.element];
        // Pieces are centred on the line's middle, then smaller text is lowered to the baseline of
        // the largest. Beside size 40, size 20 drops by 0.38 * 20 = 7.6. Nodes stay centred.
        float drop = piece.block ? BASELINE * (largest[piece.line] - element.style.size) : 0;
        // The align value counts halves of the spare width: 1 moves the line by half of it, 2 by
        // all.
        piece.area.x += (size().width - lines_[piece.line].width) * float(align_) / 2;
        piece.area.y = middles[piece.line] - drop - piece.area.height / 2;
        if (!element.node) continue;
        Vec2 anchor = element.node->anchor(), corner{piece.area.x, piece.area.y};
        // A position is that of the anchor, so the anchor's share of the area is added to the
        // corner. The child origin is taken off because children count from there.
        element.node->setPosition(corner + Vec2{anchor.x * piece.area.width, anchor.y * piece.area.height} -
                                  childOrigin());
    }
}

void RichText::prepare() {
    if (stale_) layOut();
}

// --- questions

Size RichText::contentSize() {
    prepare();
    Size content;
    for (const Line &line : lines_) {
        content.width = std::max(content.width, line.width);
        content.height += (lineHeight_ > 0 ? lineHeight_ : line.height) + rowGap_;
    }
    // The loop adds a gap after the last line too. Two lines of 20 with a gap of 5 come to 45, not
    // 50.
    content.height -= rowGap_;
    return content;
}

int RichText::lineCount() {
    prepare();
    // A layout without pieces still has one line, so the pieces decide whether there is anything
    // to count.
    return pieces_.empty() ? 0 : int(lines_.size());
}

float RichText::lineWidth(int line) {
    prepare();
    return line >= 0 && size_t(line) < lines_.size() ? lines_[size_t(line)].width : 0;
}

int RichText::elementAt(Vec2 screen) {
    prepare();
    Vec2 point = ownPoint(screen);
    for (const Piece &piece : pieces_) {
        if (piece.area.contains(point)) return int(piece.element);
    }
    return -1;
}

int RichText::tagAt(Vec2 screen) {
    int element = elementAt(screen);
    return element < 0 ? NO_TAG : elements_[size_t(element)].tag;
}

// --- drawing

void RichText::draw(Renderer &renderer, const DrawState &state) {
    TextEngine &engine = Engine::get().text();
    for (Piece &piece : pieces_) {
        if (!piece.block) continue;
        const RunStyle &style = elements_[piece.element].style;
        // A block from an earlier generation of the text engine is laid out again before use. Its
        // area stays as it was.
        if (piece.block->generation != engine.generation()) piece.block = engine.layout(piece.text, textStyle(style));
        DrawState own = state;
        own.opacity *= float(style.opacity) / 255;
        if (style.underlined) {
            float baseline = piece.area.y + piece.area.height / 2 - BASELINE * style.size;
            // Drawn before own gets the piece's transform, since the area is already in the box's
            // coordinates.
            renderer.fill({piece.area.x, baseline - 2, piece.area.width, 1}, style.color, own);
        }
        own.transform = state.transform.translated(piece.area.x, piece.area.y);
        engine.draw(*piece.block, style.color, own);
    }
}

// --- copies

std::shared_ptr<Widget> RichText::cloneSelf() const {
    // Only the box and its settings; the elements follow in cloneChildren(), where nodes can be
    // cloned along with them.
    auto copy = std::make_shared<RichText>(size());
    copy->lineHeight_ = lineHeight_;
    copy->rowGap_ = rowGap_;
    copy->align_ = align_;
    return copy;
}

void RichText::cloneChildren(const Widget &from) {
    const auto &text = static_cast<const RichText &>(from);
    for (const Element &element : text.elements_) {
        const auto *widget = dynamic_cast<const Widget *>(element.node.get());
        // Elements are rebuilt in their order, each node with its tag. Nodes that aren't widgets,
        // or no longer stand in this box, are left out.
        if (widget && widget->parent() == &from) {
            addNode(widget->clone(), element.tag);
        } else if (!element.node) {
            elements_.push_back(element);
        }
    }
    for (const auto &child : from.children()) {
        // Children added without addNode() have no element and are cloned here. Without the check,
        // those in the lines would be cloned twice.
        bool inLine = std::any_of(text.elements_.begin(), text.elements_.end(),
                                  [&](const Element &element) { return element.node == child; });
        if (child->isWidget() && !inLine) add(static_cast<const Widget &>(*child).clone());
    }
}

}  // namespace engine
