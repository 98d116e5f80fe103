// Events whose state comes over the script channel.
#include "app/game/handler/PushTable.h"
#include "app/game/handler/ScriptDispatch.h"
#include "app/game/model/DiscountEvent.h"
#include "app/game/model/OfferEvent.h"
#include "app/game/panel/events/HuoDong567.h"
#include "app/game/panel/events/TeHuiHuoDong.h"
#include "app/resmng/PanelKeys.h"
#include "native/net/Protocol.h"

using namespace resmng;

namespace GameClient {

namespace {

constexpr int TITLE_SLOT = 1;

// Wire form: "state of the login gift,topped up,packed states of the tiers".
void openHuoDong567(int, int, Text text) {
    const Fields fields(text, ",");
    stateOf<OfferEvent>().huo_dong_567_info = {fields.num(0), fields.big(1), fields.big(2)};
    if (auto *panel = findPanel<HuoDong567>()) panel->update();
}

// Wire form: slot, 1 for the title and 2 to 7 for the tabs; parts * 1000 + this part's number; its text.
void onTeHuiHuoDong(int slot, int packedPart, Text text) {
    DiscountEvent &event = stateOf<DiscountEvent>();
    if (slot == TITLE_SLOT) {
        event.title = text;
        return updateNtips(TEHUI_HUODONG);
    }
    if (slot < TITLE_SLOT || slot > TITLE_SLOT + DiscountEvent::TABS) return;

    const int tab = slot - TITLE_SLOT;
    const auto whole = event.transmissions[size_t(tab - 1)].add(ChunkedPayload::Part::packed(packedPart), text);
    if (!whole) return;
    event.te_hui_huo_dong_info[size_t(tab - 1)] = unserialize(*whole);
    if (auto *panel = findPanel<TeHuiHuoDong>()) panel->update(tab);
    updateNtips(TEHUI_HUODONG);
}

const ScriptHandlers rows{
    {scriptmsg::s2c_huo_dong_567, openHuoDong567, {dot(ACTIVITY_ALL_BUTTON)}},
    {scriptmsg::s2c_tehui_huodong, onTeHuiHuoDong},
    {scriptmsg::s2c_activity_charge_point_num, nothingMore},  // no window shows it
};

}  // namespace

}  // namespace GameClient
