/*
 * Shows an item large in the middle of a darkened screen and then lets it fly to its slot on the
 * wheel. The wheel is turned to its items and the slot's own icon hidden before the flight; when
 * the item arrives, the icon, a bubble with the slot's hint and blinking page arrows take over,
 * and a touch ends the guide.
 */
#include "app/game/panel/tasks/ItemIntro.h"

#include "app/game/data/PropItem.h"
#include "app/game/main/BottomSkillLayer.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Later.h"
#include "engine/scene/ScreenWatch.h"

using namespace engine;

namespace guide {

namespace {

struct ItemSlot {
    int typeId;
    const char *button;
    const char *hint = "点击使用物品！";
};
// Any other item goes to the first one's.
constexpr ItemSlot ShowItemInfo[]{
    {10075, "Button_05"}, {10057, "Button_06"}, {10040, "Button_07"},
    {10041, "Button_07"}, {10091, "Button_07"}, {10289, "Button_07", "滑动快捷栏\n可快速使用道具"},
    {10002, "Button_08"},
};

constexpr int ITEM_PAGE = 1;
constexpr float LARGE = 1.8f;
constexpr double SHOWN = 2, BEFORE_FLIGHT = 0.1;
constexpr Vec2 BUBBLE{-300, 300};

const ItemSlot &slotOf(int typeId) {
    for (const ItemSlot &slot : ShowItemInfo)
        if (slot.typeId == typeId) return slot;
    return ShowItemInfo[0];
}

}  // namespace

void ItemIntro::start() {
    const data::PropItem *item = data::propItem.find(typeId_);
    // Leaves before anything is darkened or hidden, so an unknown item type changes nothing on the
    // screen.
    if (!item) return;
    darken();
    addPassingLight();
    showSlots(true);
    showPage(ITEM_PAGE);
    Widget &slot = onWheel(slotOf(typeId_).button);
    hideIconIn(slot);

    auto *icon = add(std::make_shared<Sprite>("#" + ItemManager::iconName(item->icon_id)));
    pinToScreen(*icon, {0.5, 0.5});
    icon->setScale(LARGE);
    // The target is passed as a function rather than a point, so it is not fixed here, where the
    // wheel has only just been told to turn.
    ui::later(*this, SHOWN, [this, icon, &slot] {
        popAndFly(
            *icon, [&slot] { return slot.screenArea().center(); }, BEFORE_FLIGHT,
            [this, icon] {
                icon->remove();
                arrived();
            });
    });
}

void ItemIntro::arrived() {
    showIcon();
    showBubble(slotOf(typeId_).hint, corner::BOTTOM_RIGHT, BUBBLE);
    for (Widget *arrow : pageArrows()) {
        ActionHandle blinking = arrow->run(repeatForever(sequence({fadeOut(0.4), fadeIn(0.2)})));
        atEnd([arrow, blinking] {
            // The blinking can be stopped in the middle of a fade, so full opacity has to be
            // restored by hand.
            arrow->stop(blinking);
            arrow->setOpacity(255);
        });
    }
    onTouch([this] { endAfterTouch(); });
}

}  // namespace guide
