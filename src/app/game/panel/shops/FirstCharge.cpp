/*
 * Fills the reward cells from the player's gift list and shows the weapon that belongs to his job.
 * The constructor builds everything once; show() fills the cells again, while the weapon and the
 * button stay as built.
 */
#include "app/game/panel/shops/FirstCharge.h"

#include "app/game/data/Vip.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/Guide.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/ItemCell.h"
#include "app/ui/ItemManager.h"
#include "app/ui/ItemName.h"
#include "app/ui/Panels.h"
#include "native/role/GameRole.h"

using namespace engine;

namespace {

constexpr size_t SLOTS = 8;
constexpr int WEAPON_FRAMES = 30;

const PanelRow row = panelRow<FirstCharge>(resmng::FIRST_CHARGE_INFO);

}  // namespace

FirstCharge::FirstCharge(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_FirstCharge_BG", "Button_CloseFirstCharge") {
    releaseAtEnd("interface/big_pucture/start_image.png");
    update();
    showWeapon();
    addButton();
}

void FirstCharge::show() {
    update();
    resmng::showGuide(resmng::FIRST_CHARGE_INFO);
}

// Gifts beyond the eighth have no cell and are left out. With fewer gifts the remaining cells
// aren't touched.
void FirstCharge::update() {
    const std::vector<Gift> &gifts = info().gift_list_;
    for (size_t i = 0; i < std::min(gifts.size(), SLOTS); ++i) {
        ui::cellIn(*view().get("ImageView_RewardItem_" + std::to_string(i + 1)))
            .show({.typeId = gifts[i].type_id, .number = gifts[i].num});
    }
}

// A job without a row in the table leaves the layout's weapon part as it is.
void FirstCharge::showWeapon() {
    const data::FirstTopUpWeapon *row = data::firstTopUpWeapons.find(role().mJob);
    if (!row) return;
    view().setText("Label_HighLightItemName", ui::itemName(row->weapon));
    view().get("ImageView_rays")->run(repeatForever(rotateBy(24, 360)));

    const std::string frames = row->frames + "%02d.png";
    Sprite *weapon = view()
                         .get("ImageView_weapon")
                         ->add(ui::FrameEffect{row->folder.c_str(), frames.c_str(), 1, WEAPON_FRAMES, 0.1}.looping());
    // The two moves cancel out, 8 up and 8 down, so the weapon floats without drifting away.
    weapon->run(repeatForever(
        sequence({ease(Easing::SineInOut, moveBy(1.5, {0, 8})), ease(Easing::SineInOut, moveBy(1.5, {0, -8}))})));
    view().onTap("ImageView_weapon",
                 [this, row] { ItemManager::showItemTips(*this, ItemManager::getLocalNetItem(row->weapon)); });
}

// The label has three states, the tap two: without a top-up it leads to the payment panel,
// otherwise it asks the server's script for the gift and closes.
void FirstCharge::addButton() {
    const bool toppedUp = role().mVCoinAccu >= 1;
    view().setText("Label_51186", role().mVFirstCharge > 0 ? "已领取" : toppedUp ? "马上领取" : "立即充值");
    view().onTap("Button_ChargeNow", [this, toppedUp] {
        if (!toppedUp) return void(openPanel(resmng::BOTTOM_PAY_INFO));
        NetSend::addServerScript("FirstChargeGift");
        close();
    });
}
