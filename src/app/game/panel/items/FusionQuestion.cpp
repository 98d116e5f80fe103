/*
 * Asks what to do when a fresh piece of equipment is to replace a strengthened one.
 * showRongHeView() checks the pair and opens the popup; its paying button asks the server to fuse
 * the two, the other button only puts the fresh piece on. Both pieces are held as ItemRef and
 * tested again on a tap, since the items may have changed while the popup stood open.
 */
#include "app/game/panel/items/FusionQuestion.h"

#include "app/game/data/Strengthening.h"
#include "app/game/model/ItemRef.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/items/BetterEquipment.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/Hud.h"
#include "app/ui/ItemCell.h"
#include "app/ui/Paying.h"
#include "app/ui/Popup.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"

namespace {

constexpr const char *THEN_WEAR = "1";

class FusionQuestion : public ui::Popup {
public:
    FusionQuestion(ItemRef worn, ItemRef fresh)
        : Popup("interface/UI_Smelter_EquipMix_Popup"), worn_(worn), fresh_(fresh) {
        ui::cellIn(*view().get("ImageView_worn")).show({.item = worn.get(), .stars = true, .tip = 0});
        ui::cellIn(*view().get("ImageView_fresh")).show({.item = fresh.get(), .tip = 0});
        // The price depends on the level of the worn piece alone.
        ui::costLabel(view().get<engine::Label>("Label_MixCostGold_0"), data::fusionCost(worn.level),
                      role().mGameMoney);
        ui::onPay(view(), "Button_Cancel_0", [this] { fuse(); });
        view().onTap("Button_Ensure_0", [this] { onlyWear(); });
    }

private:
    void fuse() {
        close();
        // Both positions go to the server, so nothing is sent if either item is gone.
        if (!worn_.exists() || !fresh_.exists()) return;
        NetSend::to_server(scriptmsg::c2s_ronglu_ronghe, worn_.position, fresh_.position, THEN_WEAR);
        BetterEquipment::awaitChange(fresh_.typeId);
    }

    void onlyWear() {
        close();
        // Only the fresh piece matters here, and a negative position is refused.
        if (fresh_.position >= 0 && fresh_.exists()) BetterEquipment::putOn(fresh_.position, fresh_.typeId);
    }

    ItemRef worn_, fresh_;
};

}  // namespace

void showRongHeView(int wornPosition, int bagPosition) {
    const ItemRef worn = ItemRef::at(wornPosition), fresh = ItemRef::at(bagPosition);
    if (!resmng::isEquipMent(worn.typeId) || !resmng::isEquipMent(fresh.typeId)) return;
    // A fresh piece that already has a level raises no question.
    if (worn.level <= 0 || fresh.level > 0) return;
    ui::showPopup(ui::hudOrScene(), std::make_shared<FusionQuestion>(worn, fresh));
}
