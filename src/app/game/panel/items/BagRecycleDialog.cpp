/*
 * Ties each quality's check box to the bag's own set, which recycleAll() then reads; the dialog
 * stays open when that returns false.
 */
#include "app/game/panel/items/BagRecycleDialog.h"

#include "app/game/panel/items/BagActions.h"
#include "app/ui/Paying.h"
#include "engine/ui/CheckBox.h"

namespace {

constexpr int QUALITIES = 6;

}  // namespace

BagRecycleDialog::BagRecycleDialog(engine::Node &bag, std::set<int> &qualities)
    : Popup("interface/UI_Bag_Recovery", Outside::Nothing, "Button_Cancel") {
    for (int quality = 1; quality <= QUALITIES; ++quality) {
        auto *box = view().get<engine::CheckBox>("CheckBox_equip" + std::to_string(quality));
        box->setSelected(qualities.contains(quality));
        // Writes straight into the caller's set, so the set must outlive this dialog and ticks
        // survive a cancel.
        box->onChange([&qualities, quality](bool ticked) {
            qualities.erase(quality);
            if (ticked) qualities.insert(quality);
        });
    }
    ui::onPay(view(), "Button_Ensure", [this, &bag, &qualities] {
        if (BagActions::recycleAll(bag, qualities)) close();
    });
}
