/*
 * Shows one activated atlas entry at a time, with its figure, bonuses and charge, and asks the
 * server to attach it. refresh() rebuilds the list of active entries, then hands the shown one to
 * showEntry() for its fixed data and to showCharge() for what changes in play. The arrows go
 * through step(), which moves the place and refreshes. The charge and the attached id are read
 * from SoulAtlasState.
 */
#include "app/game/panel/character/SoulAttachView.h"

#include "app/game/data/SoulAtlas.h"
#include "app/game/model/SoulAtlasState.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/character/LianHun.h"
#include "app/game/panel/character/LianHunChongneng.h"
#include "app/game/protocol/NetSend.h"
#include "app/ui/HeroView.h"
#include "app/ui/Paying.h"
#include "app/ui/Question.h"
#include "native/net/Protocol.h"

using data::AtlasEntry;

namespace {

constexpr size_t BUFF_LINES = 3;

int chargeOf(const AtlasEntry &entry) {
    return stateOf<SoulAtlasState>().entries[entry.id].getPower;
}

}  // namespace

SoulAttachView::SoulAttachView()
    : RoleTab("interface/UI_Lianhun_fuhun"),
      figure_(view().get("Panel_figure")->add(std::make_shared<ui::HeroView>())) {
    view().onQuietTap("Button_left", [this] { step(-1); });
    view().onQuietTap("Button_right", [this] { step(1); });
    ui::onQuietPay(view(), "Button_chongneng", [this] { recharge(); });
    ui::onQuietPay(view(), "Button_zhaungbei", [this] { attach(); });
}

void SoulAttachView::refresh() {
    // The list holds pointers into tujianTB, so the loop must take each entry by reference; a copy
    // would leave pointers to a dead variable.
    actiTB.clear();
    for (const AtlasEntry &entry : data::tujianTB)
        if (stateOf<SoulAtlasState>().entries[entry.id].active) actiTB.push_back(&entry);
    if (fuhunFlag >= actiTB.size()) fuhunFlag = 0;

    bool any = !actiTB.empty();
    view().setVisible("Panel_explanation", !any);
    view().setVisible("Panel_soul", any);
    view().setVisible("Label_attributes", any);
    view().setBright("Button_left", fuhunFlag > 0);
    // Adding 1 to the place stays right for an empty list, where 1 < 0 is false; size() - 1 would
    // wrap round to a huge number.
    view().setBright("Button_right", fuhunFlag + 1 < actiTB.size());
    figure_->setVisible(any);
    if (!any) return view().setText("Label_327867", "未拥有已激活图鉴");
    showEntry(*actiTB[fuhunFlag]);
    showCharge(*actiTB[fuhunFlag]);
}

void SoulAttachView::showEntry(const AtlasEntry &entry) {
    // exchange() stores the new look and returns the old one, so a refresh that brings just a new
    // charge leaves the figure alone.
    if (std::exchange(look_, entry.resId) != entry.resId) figure_->setDress({entry.resId, 0, 0});
    view().setText("Label_327867", entry.boss);
    std::string attributes;
    for (const std::string &line : entry.addAttr) attributes += (attributes.empty() ? "" : "\n") + line;
    view().setText("Label_attributes", attributes);
    for (size_t i = 0; i < BUFF_LINES; ++i) {
        view().setText("Label_shuxing_" + std::to_string(i + 1),
                       i < entry.buffAttr.size() ? "附魂时人物" + entry.buffAttr[i] : "");
    }
    view().setText("Label_xiaohao", "消耗魂值" + std::to_string(entry.needPower));
}

void SoulAttachView::showCharge(const AtlasEntry &entry) {
    // With 300 needed, a charge of 120 leaves charging open and attaching closed; at 300 both turn
    // round, unless this entry is already attached, which shows the equip mark instead.
    bool full = chargeOf(entry) >= entry.needPower, attached = stateOf<SoulAtlasState>().readyLianhunId == entry.id;
    view().setPercent("LoadingBar_jindu", chargeOf(entry), entry.needPower);
    view().setText("Label_jindu", std::to_string(chargeOf(entry)) + "/" + std::to_string(entry.needPower));
    view().setText("Label_mingcheng", full ? "已充满" : "充能");
    view().get("Button_chongneng")->setTouchable(!full);
    view().setBright("Button_chongneng", !full);
    view().setActive("Button_zhaungbei", full && !attached);
    view().setVisible("ImageView_equip", full && attached);
}

void SoulAttachView::step(int by) {
    int place = int(fuhunFlag) + by;
    if (place < 0 || place >= int(actiTB.size())) return;
    fuhunFlag = size_t(place);
    refresh();
}

void SoulAttachView::recharge() {
    const AtlasEntry &entry = *actiTB[fuhunFlag];
    dialog_.open(*this,
                 [&] { return std::make_shared<LianHunChongneng>(entry.id, entry.needPower - chargeOf(entry)); });
}

// One soul at a time: the other one's charge goes with it.
void SoulAttachView::attach() {
    // Copies the id now, since the player's answer may come after a refresh has rebuilt the list
    // or a step has moved the place.
    const auto send = [next = actiTB[fuhunFlag]->id] {
        NetSend::to_server(scriptmsg::c2s_lianhun, LianHun::ATTACH, next);
    };
    const AtlasEntry *attached = data::tujianTB.find(stateOf<SoulAtlasState>().readyLianhunId);
    if (!attached) return send();
    ui::confirmThen(*this, "【" + attached->boss + "】正在附魂，更换后其剩余魂值将会消失，确定更换吗？", send);
}
