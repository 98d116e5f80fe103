// What a tip says, without its frame: the icon with the header beside it, the durability, and the sections between
// dividers. It scrolls when it is too low for them.
//
//     view().get("Panel_itemtips")->add(ItemTipsBody::of(typeId, area->size()));
#pragma once

#include <memory>

#include "app/game/panel/items/CreateItemTipsInfo.h"
#include "engine/ui/ScrollView.h"

class ItemTipsBody : public engine::ScrollView {
public:
    // As high as its text, but within these bounds.
    ItemTipsBody(const std::shared_ptr<NetItem> &item, const TipText &text, float width, float lowest, float highest);

    // For a new item of a type; null for an unknown one.
    static std::shared_ptr<ItemTipsBody> of(int typeId, engine::Size size);

    static std::shared_ptr<engine::Widget> line(const std::string &text, float width);  // one of the styled lines
};
