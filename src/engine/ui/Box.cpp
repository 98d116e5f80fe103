#include "engine/ui/Box.h"

#include "engine/core/Census.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"

namespace engine {

namespace {

Size drawnSize(const Node &node) {
    return {node.size().width * std::abs(node.scaleX()), node.size().height * std::abs(node.scaleY())};
}

// Puts the node's lower left corner there, wherever its anchor is.
void putCorner(Node &node, Vec2 corner) {
    Size size = drawnSize(node);
    node.setPosition(corner.x + node.anchor().x * size.width, corner.y + node.anchor().y * size.height);
}

}  // namespace

void Box::setBoxStyle(const BoxStyle &style) {
    style_ = style;
    stale_ = true;
}

void Box::addItem(std::shared_ptr<Node> child, const BoxItem &item, int z, int tag) {
    syncEntries();
    entries_.push_back({child.get(), item});
    add(std::move(child), z, tag);
}

// What the line gives a child holds over what the child would fit to.
void Box::giveWidth(Node &node, float width) {
    if (auto *box = dynamic_cast<Box *>(&node)) box->style_.fitWidth = false;
    if (auto *label = dynamic_cast<Label *>(&node)) {
        // A text that gets a width keeps as many lines as it needs.
        if (label->area().width != width) label->setSize({width, label->area().height});
    } else if (node.size().width != width) {
        node.setSize({width, node.size().height});
    }
    if (auto *box = dynamic_cast<Box *>(&node); box && box->stale_) box->arrange();
}

void Box::giveHeight(Node &node, float height) {
    if (auto *box = dynamic_cast<Box *>(&node)) box->style_.fitHeight = false;
    if (node.size().height != height) node.setSize({node.size().width, height});
    if (auto *box = dynamic_cast<Box *>(&node); box && box->stale_) box->arrange();
}

void Box::setSize(Size size) {
    if (size == this->size()) return;
    Panel::setSize(size);
    stale_ = true;
}

// The boxes around it may have to move others: all is placed again in one go, from the outermost one.
void Box::childrenChanged() {
    stale_ = true;
    for (auto *box = dynamic_cast<Box *>(parent()); box && !box->stale_; box = dynamic_cast<Box *>(box->parent()))
        box->stale_ = true;
}

void Box::prepare() {
    if (style_.screen && size() != Engine::get().screen()) setSize(Engine::get().screen());
    if (stale_) arrange();
}

// Children come and go through the tree's own operations: those that left are forgotten, new ones join at the end.
void Box::syncEntries() {
    std::erase_if(entries_, [this](const Entry &entry) {
        return std::none_of(children().begin(), children().end(),
                            [&](const auto &child) { return child.get() == entry.node; });
    });
    if (entries_.size() == children().size()) return;
    for (const auto &child : children()) {
        bool known = std::any_of(entries_.begin(), entries_.end(),
                                 [&](const Entry &entry) { return entry.node == child.get(); });
        BoxItem item;
        // Effects and the children of a free box stand where code puts them.
        if (!child->isWidget() || style_.flow == Flow::Free) item.place = BoxItem::Place::Own;
        if (!known) entries_.push_back({child.get(), item});
    }
}

void Box::arrange() {
    if (arranging_) return;
    arranging_ = true;
    ++census.arrangements;
    syncEntries();
    for (Entry &entry : entries_) {
        auto *box = dynamic_cast<Box *>(entry.node);
        if (box && box->stale_) box->arrange();
    }
    std::vector<const Entry *> line = flowing();
    if (style_.flow == Flow::Grid) {
        arrangeGrid(line);
    } else if (style_.flow != Flow::Free) {
        arrangeLine(line);
    }
    placeAtEdges();
    arranging_ = false;
    stale_ = false;
}

std::vector<const Box::Entry *> Box::flowing() const {
    std::vector<const Entry *> line;
    for (const Entry &entry : entries_) {
        bool gone = entry.item.collapse && !entry.node->visible();
        if (entry.item.place == BoxItem::Place::Flow && !gone) line.push_back(&entry);
    }
    return line;
}

Size Box::inner() const {
    const auto &pad = style_.pad;
    return {size().width - pad[0] - pad[2], size().height - pad[1] - pad[3]};
}

void Box::fit(float innerWidth, float innerHeight) {
    const auto &pad = style_.pad;
    Size fitted = size();
    if (style_.fitWidth) fitted.width = innerWidth + pad[0] + pad[2];
    if (style_.fitHeight) fitted.height = innerHeight + pad[1] + pad[3];
    if (fitted != size()) Panel::setSize(fitted);
}

// A row runs to the right, a column downwards. "Along" is the line's direction, "across" the other one.
void Box::arrangeLine(const std::vector<const Entry *> &line) {
    bool row = style_.flow == Flow::Row;
    auto along = [row](Size size) { return row ? size.width : size.height; };
    auto across = [row](Size size) { return row ? size.height : size.width; };
    bool fitAcross = row ? style_.fitHeight : style_.fitWidth, fitAlong = row ? style_.fitWidth : style_.fitHeight;

    // Widths first: a text's height follows from its width.
    for (const Entry *entry : line) {
        bool stretch = style_.align == Across::Stretch || entry->item.stretch;
        if (!stretch || fitAcross) continue;
        if (row) {
            if (!dynamic_cast<Label *>(entry->node)) giveHeight(*entry->node, inner().height);
        } else {
            giveWidth(*entry->node, inner().width);
        }
    }

    float used = line.empty() ? 0 : style_.gap * float(line.size() - 1), widest = 0, shares = 0;
    for (const Entry *entry : line) {
        // What grows gives up its old length first, so that it can shrink again.
        used += entry->item.grow > 0 && !fitAlong ? 0 : along(drawnSize(*entry->node));
        shares += entry->item.grow;
        widest = std::max(widest, across(drawnSize(*entry->node)));
    }
    if (shares > 0 && !fitAlong) {
        float rest = std::max(0.f, along(inner()) - used);
        for (const Entry *entry : line) {
            if (entry->item.grow <= 0) continue;
            float length = rest * entry->item.grow / shares;
            row ? giveWidth(*entry->node, length) : giveHeight(*entry->node, length);
            widest = std::max(widest, across(drawnSize(*entry->node)));
        }
        used += rest;
    }
    fit(row ? used : widest, row ? widest : used);

    float space = along(inner()) - used, gap = style_.gap, at = 0;
    if (style_.justify == Along::Center) at = space / 2;
    if (style_.justify == Along::End) at = space;
    if (style_.justify == Along::Between && line.size() > 1) gap += std::max(0.f, space) / float(line.size() - 1);

    float left = style_.pad[0], top = size().height - style_.pad[1];
    for (const Entry *entry : line) {
        Size child = drawnSize(*entry->node);
        float aside = across(inner()) - across(child);
        if (style_.align == Across::Start || style_.align == Across::Stretch) aside = 0;
        if (style_.align == Across::Center) aside /= 2;
        if (row) {
            putCorner(*entry->node, {left + at, top - aside - child.height});
        } else {
            putCorner(*entry->node, {left + aside, top - at - child.height});
        }
        at += along(child) + gap;
    }
}

void Box::arrangeGrid(const std::vector<const Entry *> &cells) {
    Size cell = style_.cell;
    for (const Entry *entry : cells) {
        Size child = drawnSize(*entry->node);
        if (style_.cell.width <= 0) cell.width = std::max(cell.width, child.width);
        if (style_.cell.height <= 0) cell.height = std::max(cell.height, child.height);
    }
    int columns = std::max(1, style_.columns), rows = (int(cells.size()) + columns - 1) / columns;
    fit(float(columns) * (cell.width + style_.gap) - style_.gap, float(rows) * (cell.height + style_.gap) - style_.gap);

    for (size_t i = 0; i < cells.size(); ++i) {
        int column = int(i) % columns, row = int(i) / columns;
        Size child = drawnSize(*cells[i]->node);
        Vec2 corner{
            style_.pad[0] + float(column) * (cell.width + style_.gap) + (cell.width - child.width) / 2,
            size().height - style_.pad[1] - float(row) * (cell.height + style_.gap) - (cell.height + child.height) / 2};
        putCorner(*cells[i]->node, corner);
    }
}

void Box::placeAtEdges() {
    for (const Entry &entry : entries_) {
        if (entry.item.place != BoxItem::Place::Edge) continue;
        Size child = drawnSize(*entry.node);
        const BoxItem &item = entry.item;
        putCorner(*entry.node, {(size().width - child.width) * item.at.x + item.offset.x,
                                (size().height - child.height) * item.at.y + item.offset.y});
    }
}

std::shared_ptr<Widget> Box::cloneSelf() const {
    auto copy = std::make_shared<Box>();
    copy->copyPanel(*this);
    copy->style_ = style_;
    return copy;
}

void Box::cloneChildren(const Widget &from) {
    Panel::cloneChildren(from);
    const auto &box = static_cast<const Box &>(from);
    // The copies of the widgets stand in the same drawing order as the originals.
    std::vector<const Node *> originals;
    for (const auto &child : box.children()) {
        if (child->isWidget()) originals.push_back(child.get());
    }
    entries_.clear();
    for (const Entry &entry : box.entries_) {
        auto original = std::find(originals.begin(), originals.end(), entry.node);
        if (original == originals.end()) continue;
        entries_.push_back({children()[size_t(original - originals.begin())].get(), entry.item});
    }
    stale_ = box.stale_;
}

}  // namespace engine
