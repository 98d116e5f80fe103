/*
 * Fills layouts with items, pictures and monsters for the event windows. The two layout builders
 * pass each slot through fillSlot, which shows the item, hides a slot without one and wires the
 * tap to showItemDetail. Builders return the finished widget to the caller, while the window is
 * only borrowed by the tap handlers and must outlive them.
 */
#include "app/game/panel/events/Showcases.h"

#include <algorithm>

#include "app/game/panel/shops/Showing.h"
#include "app/ui/BossFigure.h"
#include "app/ui/ItemManager.h"
#include "engine/core/Log.h"
#include "engine/ui/ImageView.h"
#include "native/items/NetItem.h"

namespace showcase {

namespace {

constexpr int SHOWN_LEVEL = 12, SHOWN_BONUS = 433;
constexpr int ROBBER_CHIEF = 9101, DROP_CELLS = 12;
constexpr size_t LONGEST_FILE_NAME = 64;

// The level is replaced, but the bonus is added to what the item already has. Null for an unknown
// item, which fillSlot then gets as an empty view.
std::shared_ptr<NetItem> strengthened(const std::string &name) {
    std::shared_ptr<NetItem> item = ItemManager::getLocalNetItem(ui::itemNamed(name).typeId);
    if (!item) return nullptr;
    item->mLevel = SHOWN_LEVEL;
    for (int *bonus : {&item->mUpdAC, &item->mUpdMAC, &item->mUpdDC, &item->mUpdMC, &item->mUpdSC})
        *bonus += SHOWN_BONUS;
    return item;
}

}  // namespace

void fillSlot(engine::Node &window, engine::Widget &slot, ui::ItemView item, bool sparkles) {
    // The handler takes its copy of the item before tapped is assigned, so it doesn't contain
    // itself.
    item.tapped = [&window, item] { showItemDetail(window, item); };
    slot.setVisible(ui::cellIn(slot).show(item));
    // Visibility was set by the line above, so a hidden slot gets no sparkle.
    if (sparkles && slot.visible()) shops::addSparkle(slot);
}

void showItemDetail(engine::Node &window, const ui::ItemView &item) {
    // The item itself goes first, since one made from the type alone would lack the raised level
    // and bonuses.
    if (!ItemManager::showItemTips(window, item.item ? item.item : ItemManager::getLocalNetItem(item.typeId)))
        ItemManager::clearItemTips();
}

bool isPictureName(std::string_view fileName) {
    // Splits at the first dot: "a.b.png" has the ending ".b.png" and is refused. Without a dot the
    // ending is empty and fails too. A slash isn't plain, so a name can't lead out of the picture
    // folder.
    const size_t dot = std::min(fileName.find('.'), fileName.size());
    const std::string_view stem = fileName.substr(0, dot), ending = fileName.substr(dot);
    auto isPlain = [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' || c == '-';
    };
    return !stem.empty() && stem.size() <= LONGEST_FILE_NAME && std::ranges::all_of(stem, isPlain) &&
           (ending == ".jpg" || ending == ".jpeg" || ending == ".png");
}

std::shared_ptr<engine::Widget> poster(std::string_view fileName) {
    if (isPictureName(fileName))
        return std::make_shared<engine::ImageView>("interface/big_pucture/" + std::string(fileName));
    engine::logWarning("an event names a picture that is none");
    return nullptr;
}

std::shared_ptr<engine::Widget> strengthenedWeapons(engine::Node &window, const std::vector<std::string> &names) {
    ui::LayoutView view("interface/UI_Mas_Strengthen");
    for (size_t i = 0; i < names.size(); ++i) {
        const std::string number = std::to_string(i + 1);
        fillSlot(window, *view.get("ImageView_item" + number), {.item = strengthened(names[i]), .stars = true});
        view.setText("Label_name" + number, names[i]);
    }
    return view.take();
}

std::shared_ptr<engine::Widget> robberChief(engine::Node &window, const std::vector<std::string> &drops) {
    ui::LayoutView view("interface/UI_Mas_Boss");
    // Runs over all twelve cells, so those beyond the drops are set as well; drops past the
    // twelfth are left out.
    for (size_t i = 0; i < DROP_CELLS; ++i) {
        // The layout pads to two digits: ImageView_drop09, then ImageView_drop10.
        const std::string slot = (i + 1 < 10 ? "ImageView_drop0" : "ImageView_drop") + std::to_string(i + 1);
        fillSlot(window, *view.get(slot), ui::itemNamed(i < drops.size() ? drops[i] : ""), true);
    }
    addRestlessFigure(*view.get("Panel_model"), ROBBER_CHIEF);
    return view.take();
}

void addRestlessFigure(engine::Widget &stage, int look) {
    auto *figure = stage.add(std::make_shared<ui::BossFigure>(look));
    // Children are placed relative to childOrigin, so it is subtracted to land at the middle of
    // the lower edge. The stage needs its final size by now.
    figure->setPosition(engine::Vec2{stage.size().width / 2, 0} - stage.childOrigin());
}

}  // namespace showcase
