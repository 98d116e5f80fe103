/*
 * Builds the content of a tip as one column and fits a scroll view round it. The icon's row comes
 * first, then the durability of equipment, then a divider and a box of lines for each section. The
 * column must be complete and arranged before its height is read, since that height decides the
 * view's size and whether it scrolls.
 */
#include "app/game/panel/items/ItemTipsBody.h"

#include "app/game/panel/items/ItemFacts.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/ItemManager.h"
#include "app/ui/StyledText.h"
#include "engine/ui/Box.h"
#include "engine/ui/ImageView.h"

using namespace engine;

namespace {

constexpr float FONT_SIZE = 18, ICON_GAP = 12, DIVIDER_HEIGHT = 12;
const std::string BLANK_LINE = " ";

// The height starts at 0 and is fitted to the children, so callers arrange the box after filling
// it and before measuring it.
std::shared_ptr<Box> column(float width) {
    auto box = std::make_shared<Box>(Size{width, 0});
    box->setBoxStyle({.flow = Flow::Column, .fitHeight = true});
    return box;
}

std::shared_ptr<Box> linesOf(const TipText::Lines &lines, float width) {
    auto box = column(width);
    for (const std::string &text : lines) box->add(ItemTipsBody::line(text, width));
    box->arrange();
    return box;
}

std::shared_ptr<Box> iconRow(const NetItem &item, const TipText::Lines &header, float width) {
    auto row = std::make_shared<Box>(Size{width, 0});
    row->setBoxStyle(
        {.flow = Flow::Row, .gap = ICON_GAP, .pad = {0, 4, 0, 4}, .align = Across::Center, .fitHeight = true});
    auto *icon = row->add(std::make_shared<ui::ItemCell>());
    // Without a definition the cell stays empty, but the header is still laid out beside it.
    if (item.m_pBaseInfo)
        icon->show({.typeId = item.mTypeID, .bound = bool(item.mItemFlags & resmng::ITEM_FLAG_BIND), .tip = 0});
    row->add(linesOf(header, width - ui::ItemCell::SIZE - ICON_GAP));
    row->arrange();
    return row;
}

std::string durabilityLine(const NetItem &item) {
    // At 0 or below, the red text for a broken item takes the place of the numbers.
    if (item.mDuration <= 0) return std::string("{color='#ff0000'}") + resmng::cItemBreak;
    return std::string("{color='#ffffff'}耐久: ") + TIP_SEPARATOR + ItemFacts::durabilityOf(item);
}

std::shared_ptr<Widget> divider(float width) {
    auto picture = std::make_shared<ImageView>("#img_line03.png");
    picture->setSize({width, DIVIDER_HEIGHT});
    return picture;
}

// What fits of the content without cutting a line; the icon's row comes first.
float wholeLines(const Box &content, float highest) {
    float height = 0, whole = 0;
    for (const auto &part : content.children()) {
        // The icon's row is a Box too, but its children stand side by side, so it counts as one
        // piece and not line by line.
        const bool isText = part != content.children().front() && dynamic_cast<const Box *>(part.get());
        if (!isText) height += part->size().height;
        if (!isText) continue;
        for (const auto &line : part->children()) {
            height += line->size().height;
            if (height <= highest) whole = height;
        }
    }
    return whole;
}

}  // namespace

ItemTipsBody::ItemTipsBody(const std::shared_ptr<NetItem> &item, const TipText &text, float width, float lowest,
                           float highest) {
    Box *content = add(column(width));
    content->add(iconRow(*item, text.header, width));
    if (resmng::isEquipMent(item->mTypeID)) content->add(line(durabilityLine(*item), width));
    for (const TipText::Lines &section : text.sections) {
        content->add(divider(width));
        content->add(linesOf(section, width));
    }
    content->arrange();

    const float needed = content->size().height;
    // With bounds of 200 and 400, a content of 150 gives 200, one of 300 gives 300, and one of 450
    // gives the whole lines within 400, but at least 200.
    setSize({width, std::max(lowest, needed > highest ? wholeLines(*content, highest) : needed)});
    setInnerSize({width, needed});
    setScrolling(needed > highest);
    setTouchable(true);
    // The column hangs from the top of the inner area, so the inner size must be set before this.
    content->align({0, 1}, {0, innerSize().height});
}

std::shared_ptr<ItemTipsBody> ItemTipsBody::of(int typeId, Size size) {
    const std::shared_ptr<NetItem> item = ItemManager::getLocalNetItem(typeId);
    if (!item) return nullptr;
    // Both bounds are the same, so the body is exactly as high as the given area, however much
    // text there is.
    return std::make_shared<ItemTipsBody>(item, CreateItemTipsInfo::generate(*item), size.width, size.height,
                                          size.height);
}

std::shared_ptr<Widget> ItemTipsBody::line(const std::string &text, float width) {
    constexpr float BLANK_HEIGHT = 8;
    // A line of a single space becomes a low gap instead of a full line of text.
    if (text == BLANK_LINE) return std::make_shared<Panel>(Size{width, BLANK_HEIGHT});
    return ui::styledLine(text, TIP_SEPARATOR, width, {.size = FONT_SIZE});
}
