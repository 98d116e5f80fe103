/*
 * Prays over one chosen piece of equipment, with the lines and their locks kept by PrayerLines.
 * The button first lets whenSure() settle whether to go on, then train() checks the piece and its
 * jade and hands over to pray(). The answer comes back through onPrayRes(), which plays the
 * outcome and redraws.
 */
#include "app/game/panel/forging/EquipTrainPanel.h"

#include "app/game/data/Prayer.h"
#include "app/game/data/PropItem.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/forging/SmelterItems.h"
#include "app/resmng/ItemKinds.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Paying.h"
#include "native/role/GameRole.h"

namespace {

constexpr PrayerLines::Form FORM{.text = "Label_Ability",
                                 .lock = "Button_",
                                 .openLock = "Button_",
                                 .firstOpenLock = 5,
                                 .buyStones = "CheckBox_AutoBuy_2",
                                 .lastLineRefusal = "不可封印所有属性",
                                 .artifact = false};

int64_t jades() {
    return ItemQuery::bag().ofType(data::StaffID).count();
}

}  // namespace

EquipTrainPanel::EquipTrainPanel(SmelterPanel &window)
    : SmelterTab(window, "interface/UI_Smelter_EquipPray"),
      lines_(view(), FORM),
      pieceSlot_(view(), "ImageView_1818_1_0_2", "Label_equip"),
      jadeSlot_(view(), "ImageView_1818_2_2", "Label_jade") {
    ui::onQuietPay(view(), "Button_EquipPrayOpera", [this] { lines_.whenSure(*this, [this] { train(); }); });
    offerRules("Button_EquipPrayBrief", "smelter_pray");
}

// Only what passes all three tests can be chosen: fashion, artifact gear and the kinds of
// isHunQiOrXunZhang() are kept out.
bool EquipTrainPanel::takes(const NetItem &item) const {
    const int type = item.mTypeID;
    return !forging::isFashionEquip(type) && !resmng::isArtifcatEquip(type) && !forging::isHunQiOrXunZhang(type);
}

void EquipTrainPanel::redraw() {
    const ItemEntry piece = lines_.piece().get();
    pieceSlot_.show({.item = piece});
    // Type 0 empties the jade's place while no piece is chosen.
    jadeSlot_.show({.typeId = piece ? data::StaffID : 0});
    if (piece) jadeSlot_.showCount(std::to_string(jades()), jades() > 0);
    view().setVisible("Label_SuperAbility", lines_.getPropNum() > 0);
    // The hint first asks for a piece, then tells what prayer brings to one without lines, and is
    // empty once there are some.
    view().setText("Label_hint", !piece                     ? "在左侧选择要祈灵的装备"
                                 : lines_.getPropNum() == 0 ? "祈灵可获得极品属性"
                                                            : "");
    lines_.redraw();
}

void EquipTrainPanel::train() {
    // The piece may have gone between the tap and the go-ahead from whenSure().
    if (!lines_.piece().exists()) return;
    const bool buyJade = jades() <= 0;
    if (buyJade && !isTicked("CheckBox_AutoBuy_3")) return FadeMsgPanel::show_common_msg("材料不足，缺少祈灵玉");
    // A jade is bought only when none is held and the box is ticked. At a price of 20, 19 ingots
    // are refused here and 20 go on. The jade must have a row in propItem.
    if (buyJade && role().mVCoin < data::propItem.find(data::StaffID)->price)
        return FadeMsgPanel::show_common_msg("元宝不足");
    lines_.pray(buyJade);
}

void EquipTrainPanel::onPrayRes(int result) {
    showOutcome(PrayerLines::tellResult(result));
    redraw();
}
