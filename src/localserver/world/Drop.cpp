#include "localserver/world/Drop.h"

#include "app/game/data/PropItem.h"
#include "localserver/world/World.h"
#include "native/shared/SharedValues.h"

namespace localserver {

namespace {

constexpr int64_t OWNERS_TIME = 30'000, WHOLE_TIME = 120'000;  // milliseconds
constexpr int GOLD_ITEM = 19000;                               // its name and icon

const data::PropItem *itemOf(const Stack &stack) {
    return data::propItem.find(stack.typeId ? stack.typeId : GOLD_ITEM);
}

}  // namespace

Drop::Drop(Stack stack, uint32_t owner)
    : Actor(resmng::GHOST_TYPE_MAP_ITEM, itemOf(stack) ? itemOf(stack)->name : ""), stack(stack), owner(owner) {}

void Drop::act() {
    int64_t now = map->world.now();
    if (since_ < 0) since_ = now;
    if (owner && now - since_ > OWNERS_TIME) {
        owner = 0;
        map->tell(NetProtocol::cNotifyMapItemOwner, int(id), 0, stack.typeId);
    }
    if (now - since_ > WHOLE_TIME) map->remove(*this);
}

void Drop::describe(Packet &meeting) const {
    const data::PropItem *item = itemOf(stack);
    meeting.write_int(item ? item->icon_id : 0).write_int(stack.typeId).write_int(stack.count).write_int(int(owner));
}

}  // namespace localserver
