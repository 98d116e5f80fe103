/*
 * Builds the picture and the count label of an item's cell as separate parts; the caller places
 * the picture and puts the named frame behind it.
 */
#include "app/game/model/ItemUI.h"

#include "app/game/model/ItemDefinitions.h"
#include "app/game/model/ItemManager.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/Popup.h"
#include "native/items/NetItemDef.h"

namespace ItemUI {

Icon getItemIcon(int typeId, bool bound) {
    auto def = makeItemDefByID(typeId);
    // An unknown type gives a null image and an empty frame name.
    if (!def) return {};
    auto image = std::make_shared<engine::ImageView>(ItemManager::iconName(def->mIconID), engine::PictureSource::Frame);
    if (bound) image->add(std::make_shared<engine::ImageView>("#binding.png"))->setPosition(-25, -22);
    ui::onTap(image.get(), [icon = image.get(), typeId] {
        ItemManager::showItemTips(ui::windowOf(*icon), ItemManager::getLocalNetItem(typeId));
    });
    // Moving the pointer leaves the picture itself in place, so the plain pointer held by the tap
    // handler still names it.
    return {std::move(image), resmng::getItemBgName(def->mColor)};
}

std::shared_ptr<engine::Label> getNumberLabel(int64_t count) {
    auto label =
        std::make_shared<engine::Label>(ui::countText(count, ui::CountStyle::Every), 20, engine::Color{0, 255, 0, 255});
    label->align({1, 0}, {32, -35});
    return label;
}

}  // namespace ItemUI
