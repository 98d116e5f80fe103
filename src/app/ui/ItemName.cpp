/*
 * Looks up an item definition by type id and gives its name, as a string or in a label with its
 * quality colour; both share one look-up.
 */
#include "app/ui/ItemName.h"

#include "app/game/model/ItemDefinitions.h"
#include "app/ui/ItemCell.h"
#include "engine/ui/Layout.h"
#include "native/items/NetItemDef.h"

namespace ui {

namespace {

std::shared_ptr<NetItemDef> definitionOf(int typeId) {
    return typeId > 0 ? makeItemDefByID(typeId) : nullptr;
}

}  // namespace

std::string itemName(int typeId) {
    std::shared_ptr<NetItemDef> def = definitionOf(typeId);
    return def ? def->mName : "";
}

void showItemName(const LayoutView &view, std::string_view label, int typeId, std::string_view none) {
    std::shared_ptr<NetItemDef> def = definitionOf(typeId);
    // The name is viewed, not copied, so `def` has to outlive the call.
    view.setText(label, def ? std::string_view(def->mName) : none);
    view.setColor(label, def ? qualityColor(def->mColor) : engine::Layout::color("dim"));
}

}  // namespace ui
