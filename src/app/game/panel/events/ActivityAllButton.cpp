/*
 * Lays out the event buttons from one table, where each row says what a tap does, when the button
 * shows and how much its badge counts. The constructor wires the taps once; refresh() asks the
 * table again, hides what is not live and hands the rest to placeInTwoRows(), which sizes the
 * frame to fit. The order of the table is the order on screen.
 */
#include "app/game/panel/events/ActivityAllButton.h"

#include "app/game/data/Activities.h"
#include "app/game/data/Lotteries.h"
#include "app/game/model/DiscountEvent.h"
#include "app/game/model/OfferEvent.h"
#include "app/game/model/OpenTimes.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/events/EventDots.h"
#include "app/game/panel/shops/ShopDots.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "app/ui/Badge.h"
#include "app/ui/GoTo.h"
#include "native/net/Protocol.h"

using namespace resmng;

namespace {

constexpr float CELL = 90, MARGIN = 9;

// Turns a panel key into a plain function without arguments, the form that Entry::go needs.
template <PanelKey key>
void open() {
    openPanel(key);
}

bool always() {
    return true;
}

int never() {
    return 0;
}

void openOfficialGift() {
    openPanel(OFFICIALAWARD_INFO);
    seeGuanFangYouLi();
}

// Holds bare function pointers, so the table can be constexpr; a lambda in it must therefore
// capture nothing. `clicks` decides whether the tap has a sound.
struct Entry {
    const char *button;
    void (*go)();
    bool (*shown)();
    int (*waiting)();
    bool clicks = false;
};
// The sprint and merge rows test is_merge_server_activity in opposite ways, so the two buttons
// never show together.
constexpr Entry ENTRIES[]{
    {"Button_DailyFirstCharge", open<DAILY_FIRST_CHARGE>,
     [] { return getDailyFirstChargeNum() > 0 || info().daily_reward_info[1] <= 0; }, getDailyFirstChargeNum},
    {"Button_SprintActivity", open<SPRINT_ACTIVITY_INFO>,
     [] { return !info().congzi_fanli_info.empty() && !info().is_merge_server_activity; }, getSprintActivityNum},
    {"Button_hefu", open<MERGE_ACTIVITY_INFO>, [] { return info().is_merge_server_activity; }, getHeFuNumber},
    {"Button_NSActivity", open<XINQU_INFO>, always, getXinQuNumber},
    {"Button_HuntStore", open<XUN_BAO_MALL_INFO>, [] { return IS_DOWNLOAD; }, never},
    {"Button_discount", open<HUODONG567>, [] { return stateOf<OfferEvent>().huo_dong_567_info.has_value(); },
     getHuoDong567Num},
    {"Button_tehui", open<TEHUI_HUODONG>, [] { return stateOf<DiscountEvent>().title.has_value(); }, getTeHuiNum, true},
    {"Button_Tiger", open<TIGER>, [] { return data::isTigerOpen(todayAsNumber()); }, getTigerNum, true},
    {"Button_DailyActivity", open<MEI_RI_HUO_DONG>, always, getActivityOpenNumber, true},
    {"Button_guanfangyouli", openOfficialGift, always, getGuanFangYouLiTips, true},
    {"Button_PKduobao", [] { ui::fly([] { NetSend::to_server(scriptmsg::c2s_enterDbsd2); }); },
     [] { return getActivityStatus(data::Activity::PK_TREASURE); }, never, true},
};

const PanelRow row = ui::dropDownRow<ActivityAllButton>(ACTIVITY_ALL_BUTTON);

}  // namespace

ActivityAllButton::ActivityAllButton(CloseCallback close)
    : DropDown(std::move(close), "interface/UI_WonderfulActivity") {
    for (const Entry &entry : ENTRIES) view().onTap(entry.button, entry.go, {.sound = entry.clicks});
    refresh();
}

void ActivityAllButton::refresh() {
    std::vector<engine::Widget *> buttons;
    for (const Entry &entry : ENTRIES) {
        const bool shown = entry.shown();
        view().setActive(entry.button, shown);
        // Leaves before the badge is counted, so a hidden button takes no cell and its `waiting`
        // is not asked.
        if (!shown) continue;
        buttons.push_back(view().get(entry.button));
        ui::setBadge(buttons.back(), entry.waiting(), &ui::RING);
    }
    placeInTwoRows(buttons);
}

// The frame is as wide as its first row.
void ActivityAllButton::placeInTwoRows(const std::vector<engine::Widget *> &buttons) {
    // Rounds up, so an odd button goes to the first row: 7 buttons give 4 columns, 4 and 3. The
    // frame is then 4 * 90 + 18 = 378 wide and 198 high. With no buttons the loop below does not
    // run, so nothing is divided by zero.
    const size_t columns = (buttons.size() + 1) / 2;
    engine::Widget &frame = *view().root();
    frame.setSize({float(columns) * CELL + 2 * MARGIN, 2 * CELL + 2 * MARGIN});
    for (size_t i = 0; i < buttons.size(); ++i) {
        // The centre of the cell, in cells. Of 7 buttons, index 5 falls in column 1 of the second
        // row: {1.5, 0.5}, or {144, 54} with the margin, before the frame's child origin is taken
        // off.
        const engine::Vec2 cell{float(i % columns) + 0.5f, i < columns ? 1.5f : 0.5f};
        buttons[i]->align({0.5f, 0.5f}, cell * CELL + engine::Vec2{MARGIN, MARGIN} - frame.childOrigin());
    }
}
