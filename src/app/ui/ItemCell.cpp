/*
 * Draws an item as a frame, an icon and a node of marks that is emptied and built anew with every
 * show(). The view is kept, because a later tap, the marks and a clone all read from it. Touches
 * are on only while a tap has something to do. An unknown item leaves the same empty place as
 * clear().
 */
#include "app/ui/ItemCell.h"

#include "app/game/data/SimpleItem.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/ItemManager.h"
#include "app/ui/LayoutView.h"
#include "app/ui/Popup.h"
#include "engine/ui/ImageView.h"
#include "native/items/NetItem.h"
#include "native/items/NetItemDef.h"
#include "native/items/QualityColors.h"

using namespace engine;

namespace ui {

namespace {

constexpr const char *EMPTY_PLACE = "#item_bg.png";
constexpr float EDGE = ItemCell::SIZE / 2 - 4;  // of the frame, inside
constexpr float GEM_STEP = 15;
constexpr int SELECTION = 1;

}  // namespace

ItemView itemNamed(std::string_view displayName, int64_t number) {
    const resmng::SimpleItem *known = resmng::simpleItem(displayName);
    // An unknown name gives neither type nor icon, which show() refuses.
    return {.typeId = known ? known->type_id : 0, .number = number, .icon = known ? known->icon_id : 0};
}

ItemCell::ItemCell() {
    setSize({SIZE, SIZE});
    frame_ = add(std::make_shared<ImageView>(EMPTY_PLACE));
    icon_ = add(std::make_shared<ImageView>());
    marks_ = add(std::make_shared<Node>());
    ui::onTap(this, [this] { tapped(); });
    setTouchable(false);
}

std::shared_ptr<ItemCell> ItemCell::make(const ItemView &view) {
    auto cell = std::make_shared<ItemCell>();
    return cell->show(view) ? cell : nullptr;
}

int ItemCell::typeId() const {
    return view_.item ? view_.item->mTypeID : view_.typeId;
}

void ItemCell::clear() {
    view_ = {};
    frame_->setPicture(EMPTY_PLACE);
    icon_->setVisible(false);
    marks_->removeAllChildren();
    setTouchable(false);
}

bool ItemCell::show(const ItemView &view) {
    // Clearing comes first, so a refused view leaves nothing of the old item. It also resets
    // view_, so `view` must not refer to this cell's own.
    clear();
    int type = view.item ? view.item->mTypeID : view.typeId;
    std::shared_ptr<NetItemDef> def = type > 0 ? makeItemDefByID(type) : nullptr;
    // Refused are a type without a definition, and no type without an icon. An icon alone passes,
    // with the frame of colour 0, and typeId() stays 0.
    if (!def && (type > 0 || !view.icon)) return false;

    view_ = view;
    frame_->setPicture(resmng::getItemBgName(def ? def->mColor : 0), PictureSource::Frame);
    icon_->setPicture(ItemManager::iconName(def ? def->mIconID : view.icon), PictureSource::Frame);
    // The icon node is reused, so the plain tint has to be set again after a red one.
    icon_->setTint(view.item && view.item->mState > 0 ? Color{255, 0, 0, 255} : Color{});
    icon_->setVisible(true);
    // The tip needs a definition, but a handler of the caller's makes even a bare icon tappable.
    setTouchable((def && view.tip != 0) || view.tapped);
    addMarks();
    return true;
}

// From back to front.
void ItemCell::addMarks() {
    const NetItem *item = view_.item.get();
    int level = item ? item->mLevel : 0;
    if (const FrameEffect *stars = view_.stars ? starsOf(level) : nullptr) marks_->add(stars->looping());
    bool inlaid = std::any_of(view_.gems.begin(), view_.gems.end(), [](int gem) { return gem > 0; });
    // Gems lie along the upper edge, so with any of them the level moves down by 15, from 31 to 16
    // above the middle.
    if (level > 0) addText("+" + std::to_string(level), {1, 1}, inlaid ? GEM_STEP : 0);
    if (view_.bound || (item && (item->mItemFlags & resmng::ITEM_FLAG_BIND))) addPicture("#binding.png", {-23, -22});
    // The view's number goes before the item's own.
    int64_t count = view_.number > 0 ? view_.number : item ? item->mNumber : 0;
    addText(countText(count, view_.count), {1, 0});

    if (view_.mark != Mark::None) {
        addPicture(view_.mark == Mark::Better ? "#better_equip.png" : "#worse_equip.png", {-20, 20}, 0.8f);
    }
    // The sign for new would cover the one for better in the same corner, so a glow takes its
    // place.
    if (view_.isNew && view_.mark == Mark::Better) {
        marks_->add(CELL_GLOW.looping());
    } else if (view_.isNew) {
        addPicture("#newitem.png", {-21, 22}, 0.75f);
        marks_->children().back()->run(repeatForever(sequence({fadeTo(0.6, 80), fadeTo(0.6, 255)})));
    }
    float x = -23;
    for (int gem : view_.gems) {
        // Empty sockets leave no gap: gems 5, 0, 7 stand at -23 and -8.
        if (gem <= 0) continue;
        addPicture(std::string("#") + resmng::getColorById(gem), {x, 24});
        x += GEM_STEP;
    }
}

void ItemCell::addText(std::string_view text, Vec2 corner, float lower) {
    if (text.empty()) return;
    auto *label = marks_->add(std::make_shared<Label>(text, 18, Color{0, 255, 0, 255}));
    label->setStyle({.size = 18, .bold = true});
    // There is room for 2 * 29 = 58: a text 116 wide is halved, a shorter one keeps its size.
    label->setScale(std::min(1.f, 2 * EDGE / label->textSize().width));  // a million stays within its cell
    label->align(corner, {(corner.x * 2 - 1) * EDGE, (corner.y * 2 - 1) * (EDGE + 2) - lower});
    label->setOutline(1.5f, {0, 0, 0, 230});
}

void ItemCell::addPicture(std::string_view name, Vec2 place, float scale) {
    auto *picture = marks_->add(std::make_shared<Sprite>(name));
    picture->setPosition(place);
    picture->setScale(scale);
}

void ItemCell::setSelected(bool selected) {
    removeByTag(SELECTION);
    if (selected) add(CELL_GLOW.looping(), 1, SELECTION);
}

void ItemCell::tapped() {
    // Runs a copy, since the handler may show something else in this cell and so destroy the
    // function that is running.
    if (view_.tapped) return std::function<void()>(view_.tapped)();
    if (typeId() <= 0) return;  // it was emptied while the finger lay on it
    // Never null here: show() accepts a type above 0 only if it has a definition.
    std::shared_ptr<NetItem> item = view_.item ? view_.item : ItemManager::getLocalNetItem(view_.typeId);
    ItemManager::showItemTips(windowOf(*this), {item, item->mPosition, view_.tip, view_.exchanged, view_.destroyed});
}

std::shared_ptr<Widget> ItemCell::cloneSelf() const {
    // The constructor makes the copy's own children, which is why cloneChildren() does nothing.
    // The selection isn't carried over.
    auto copy = std::make_shared<ItemCell>();
    copy->show(view_);
    return copy;
}

Color qualityColor(int color) {
    // Without the leading colons this would call itself without end.
    return ::qualityColor(color);
}

ItemCell &cellIn(Widget &slot) {
    for (const auto &child : slot.children()) {
        if (auto *cell = dynamic_cast<ItemCell *>(child.get())) return *cell;
    }
    auto *cell = slot.add(std::make_shared<ItemCell>());
    Vec2 middle{slot.size().width / 2, slot.size().height / 2};
    // Children are placed from the slot's child origin, so it is taken off. A slot of 100 x 80
    // gets its cell at the middle, scaled by 80 / 66.
    cell->setPosition(middle - slot.childOrigin());
    cell->setScale(std::min(slot.size().width, slot.size().height) / ItemCell::SIZE);
    return *cell;
}

}  // namespace ui
