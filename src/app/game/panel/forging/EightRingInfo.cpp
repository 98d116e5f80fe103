/*
 * Fills eight fixed places with the catalogue's rings and shows the details of one. A tap on a
 * place goes to showRingInfo(), which moves shown_ to that row; the two request buttons read
 * shown_ when they are tapped, so they ask for the ring on display. The constructor ends by
 * showing the first ring, which sets shown_ before a tap can use it.
 */
#include "app/game/panel/forging/EightRingInfo.h"

#include "app/game/data/SpecialRings.h"
#include "app/game/panel/forging/SpecialRingPanel.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/FrameEffect.h"
#include "app/ui/ItemManager.h"
#include "native/net/Protocol.h"

namespace {

// In the order of the catalogue.
constexpr const char *PLACES[]{"ImageView_mabi",  "ImageView_jiyi",   "ImageView_hongmo", "ImageView_fangyu",
                               "ImageView_fuhuo", "ImageView_hushen", "ImageView_huoyan", "ImageView_jiugong"};

// The ids count from 1 and the places from 0: ring 1 lies in ImageView_mabi, ring 8 in
// ImageView_jiugong. An id outside 1 to 8 has no place here.
ui::ItemCell &cellOf(const ui::LayoutView &view, const data::RingEntry &entry) {
    return ui::cellIn(*view.get(PLACES[entry.id - 1]));
}

}  // namespace

EightRingInfo::EightRingInfo(SpecialRingPanel &window) : ForgePage("interface/UI_SpecialRing_ShuXing") {
    for (const data::RingEntry &entry : data::ringCatalogue) {
        ui::ItemView ring = ui::itemNamed(entry.name);
        // The row is held by reference, as shown_ holds it by pointer, so the catalogue's rows
        // must stay where they are.
        ring.tapped = [this, &entry] { showRingInfo(entry.id); };
        cellOf(view(), entry).show(ring);
    }
    engine::Widget *preview = view().get("ImageView_yulan");
    preview->add(ui::CELL_GLOW.looping())->setScale(preview->size().width / ui::ItemCell::SIZE);
    ui::onTap(preview, [&window] { window.showAllRing(); });
    view().onTap("Button_goto2",
                 [this] { NetSend::to_server(scriptmsg::c2s_specialring_get_reward, shown_->gettype); });
    view().onTap("Button_goto1", [this] { NetSend::to_server(scriptmsg::c2s_specialring_gotofind, shown_->id); });
    showRingInfo(1);
}

void EightRingInfo::showRingInfo(int index) {
    shown_ = data::ringCatalogue.find(index);
    // An unknown index falls back to the first ring. Row 1 must exist, or this would call itself
    // without end.
    if (!shown_) return showRingInfo(1);
    view().setText("Label_title", shown_->name);
    view().setText("Label_explain1", shown_->desc);
    view().setText("Label_explain4", shown_->howtoget());
    view().setText("Label_explain6", shown_->getdesc);
    view().setPicture("ImageView_yulan", ItemManager::getItemIconRes(ui::itemNamed(shown_->name).typeId));
    view().setVisible("Panel_claim", shown_->gettype != 0);
    view().setActive("Button_goto2", shown_->gettype != 0);
    // Rows are compared by address, so selecting one place clears the others.
    for (const data::RingEntry &entry : data::ringCatalogue) cellOf(view(), entry).setSelected(&entry == shown_);
}
