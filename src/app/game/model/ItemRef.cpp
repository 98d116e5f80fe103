/*
 * Finds the remembered item again by its position and compares position, type, level and creation
 * time with what lies there now; any difference counts as gone.
 */
#include "app/game/model/ItemRef.h"

#include "native/role/GameRole.h"
#include "native/world/GameData.h"

namespace {

std::shared_ptr<NetItem> itemAt(int position) {
    const std::shared_ptr<GameRole> owner = GameData::mainRole();
    return owner ? owner->getNetItem(position) : nullptr;
}

}  // namespace

ItemRef::ItemRef(const NetItem &item)
    : position(item.mPosition), typeId(item.mTypeID), level(item.mLevel), created(item.mCreateTime) {}

ItemRef ItemRef::at(int position) {
    const std::shared_ptr<NetItem> item = itemAt(position);
    return item ? ItemRef(*item) : ItemRef();
}

std::shared_ptr<NetItem> ItemRef::get() const {
    std::shared_ptr<NetItem> item = itemAt(position);
    return item && ItemRef(*item) == *this ? item : nullptr;
}

std::shared_ptr<NetItem> ItemRef::follow() {
    // The level is taken over before the comparison, so exists() judges by the other fields and a
    // strengthened item passes.
    level = at(position).level;
    if (!exists()) *this = {};
    return get();
}
