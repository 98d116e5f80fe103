/*
 * Builds a hidden menu and wires its buttons, most of them through a membership check made at the
 * moment of the tap. Tidying is open to everybody but has a rest between two runs.
 */
#include "app/game/panel/items/BagVipMenu.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/BagActions.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/GoTo.h"
#include "app/ui/Later.h"
#include "app/ui/Panels.h"

using namespace resmng;

namespace {

constexpr int TIDY_REST = 9;  // seconds
constexpr int VIP_SHOP_SEED = 1;

void openShop() {
    NetSend::VipShop(VIP_SHOP_SEED, 0);
    info().show_bag_mall_tag = true;
    openPanel(VIP_SHOP_INFO);
}

}  // namespace

BagVipMenu::BagVipMenu() {
    add(view_.take())->align({1, 0}, {0, 0});
    setVisible(false);
    view_.onTap("Button_close", [this] { setVisible(false); });
    view_.onQuietTap("Button_zhengli", [this] { tidy(); });
    // False: trial time does not count here. With VIP level 0 and 30 minutes left, the shop opens
    // but the warehouse answers with the toast.
    forMembers("Button_cangku", false, [] { openPanel(WARE_HOUSE_INFO); });
    forMembers("Button_shop", true, openShop);
    forMembers("Button_boss", true, [] { ui::fly([] { NetSend::getGiftReward("VipBossTemple"); }); });
    forMembers("Button_chuansong", true, [] { ui::fly([] { NetSend::ServerScript("huiyuan"); }); });
}

// `timeIsEnough`: time left on a trial membership serves in place of a VIP level.
void BagVipMenu::forMembers(std::string_view button, bool timeIsEnough, std::function<void()> service) {
    view_.onTap(button, [timeIsEnough, service] {
        if (info().current_vip_level > 0 || (timeIsEnough && info().vip_left_min > 0)) return service();
        FadeMsgPanel::show_common_msg("成为VIP会员,就能马上享受超便捷操作了哦!");
    });
}

void BagVipMenu::tidy() {
    auto *rest = view_.get<engine::Label>("Label_CD");
    // The label's visibility is the only record of the rest: it is shown before the countdown
    // starts and hidden when it ends, so hiding it elsewhere would allow tidying early.
    if (rest->visible()) return;
    rest->setVisible(true);
    ui::countdown(
        *rest, TIDY_REST, [rest] { rest->setVisible(false); }, [](int64_t left) { return std::to_string(left); });
    BagActions::tidy();
}
