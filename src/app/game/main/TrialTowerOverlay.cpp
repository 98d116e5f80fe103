/*
 * Accompanies a run through the trial tower: its clock and points, the items that drop, and the
 * settlement after a floor or a defeat. onEnterSLTower prepares the shared instance overlay and
 * sets entered_, without which points are ignored. openSLTowerItemPanel stores a settlement in
 * TrialSettlement and then opens or refreshes the panel. What was lost in a defeat waits in the
 * user data until the HUD is entered again, and is shown from there.
 */
#include "app/game/main/TrialTowerOverlay.h"

#include "app/game/data/PropItem.h"
#include "app/game/main/InstanceHead.h"
#include "app/game/main/InstanceOverlay.h"
#include "app/game/model/TrialSettlement.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/challenges/SLTowerGetItems.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Badge.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Hud.h"
#include "app/ui/ItemManager.h"
#include "app/ui/Later.h"
#include "app/ui/OpenPanels.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/scene/Sprite.h"
#include "native/net/Protocol.h"
#include "native/shared/TowerHeights.h"

using namespace engine;
using namespace resmng;
using std::to_string;

namespace {

constexpr int LAST_SAVING_HINT = 50, MOST_DROPS = 12;
constexpr float DROP_PITCH = 80;
constexpr int64_t HIDDEN_MS = 3000;  // a settlement, while its toast is read

void explainBank() {
    constexpr const char *RULE = "每通关5波结算一次，若中途失败则掉落不保存";
    FadeMsgPanel::show_common_msg(RULE);
    info().addMsgHistory({.m_strMsg = RULE, .m_strType = cChatSystem});
}

std::string passedText(int wave) {
    // With floors of 5 waves, wave 7 leads to (7 / 5 + 1) * 5 = 10, which is named as the next
    // save. Wave 10 is itself saved, and wave 51 leads to 55, beyond the last hint, so nothing is
    // said. The wider type keeps a very high wave from overflowing.
    int64_t nextSave = (int64_t(wave) / WAVES_A_FLOOR + 1) * WAVES_A_FLOOR;
    std::string saving = wave % WAVES_A_FLOOR == 0 ? "副本进度已保存，"
                         : nextSave <= LAST_SAVING_HINT ? "通过第" + to_string(nextSave) + "波可以保存副本进度，"
                                                        : "";
    return "成功通过第" + to_string(wave) + "波，" + saving + "即将进入结算界面";
}

const HudPartRow row = hudPartRow<TrialTowerOverlay>(corner::TOP_RIGHT);

}  // namespace

// What was settled on the map before is over. No window opens before the HUD is whole.
void TrialTowerOverlay::onEnter() {
    layers().panels->drop(SLZT_GETITEM_INFO);
    ui::later(*this, 0, [this] { addSlTowerResultPanel(); });
}

void TrialTowerOverlay::addSlTowerResultPanel() {
    // Taken out of the user data while reading, so the same loss isn't shown again on the next
    // map.
    std::string lost = std::exchange(info().slzt_lost_item_, {});
    if (!Fields(lost, "#").text(0).empty()) openSLTowerItemPanel(1, SLTowerGetItems::FAILED, lost);
}

void TrialTowerOverlay::onEnterSLTower(int seconds) {
    entered_ = true;
    setStageTime(seconds);
    hudPart<InstanceHead>()->startStageTime();

    InstanceOverlay &overlay = *hudPart<InstanceOverlay>();
    // Runs when he leaves by the overlay's button: the server is told with 0 that he doesn't go
    // on, and the clock stops here without waiting for an answer.
    auto leave = [] {
        NetSend::to_server(scriptmsg::c2s_slzt_isgoon, 0);
        hudPart<InstanceHead>()->stopTime();
    };
    overlay.onHideTop(leave, "确定要退出试炼之塔么？");
    overlay.addButton("Button_bank", explainBank, {.gapMs = 1000});
    ui::setBadge(overlay.view().get("Button_bank"), 1);
    overlay.hideTasks();
}

void TrialTowerOverlay::updateSlztJifen(int total, int ofFloor) {
    if (!entered_) return;
    const ui::LayoutView &view = hudPart<InstanceOverlay>()->view();
    view.setVisible("Panel_points", true);
    view.setText("Label_allPoints", "总积分：" + to_string(total));
    view.setText("Label_floorPoints", "本层积分：" + to_string(ofFloor));
}

void TrialTowerOverlay::onSLTowerDropItem(const std::string &typeIds) {
    if (typeIds.empty()) return;
    Fields types(typeIds, ",");
    int count = std::min(types.count(), MOST_DROPS);
    Node *drops = layers().msg_layer_->add(std::make_shared<Node>());
    drops->setName("Node_drops");
    drops->setPosition(Engine::get().center() + Vec2{0, 30});
    for (int i = 0; i < count; ++i) {
        const data::PropItem *item = data::propItem.find(types.num(i));
        // An unknown item is skipped, but its place in the row stays empty, since places go by the
        // index.
        if (!item) continue;
        auto *icon = drops->add(std::make_shared<Sprite>("#" + ItemManager::iconName(item->icon_id)));
        // Whole-number division centres odd counts: 3 items stand at -80, 0 and 80. With an even
        // count the row leans to the right: 4 items stand at -80, 0, 80 and 160.
        icon->setPosition(float(i + 1 - (count + 1) / 2) * DROP_PITCH, 0);
    }
    Vec2 bank = hudPart<InstanceOverlay>()->view().get("Button_bank")->screenArea().center();
    // The icons hop up, fall, rest briefly and shrink into the bank button. After about 1.5
    // seconds the node removes itself, so nobody has to keep it.
    drops->run(sequence({moveBy(0.1, {0, 70}), moveBy(0.1, {0, -170}), delay(0.3),
                         parallel({moveTo(1, bank), scaleTo(1, 0.01f)}), removeSelf()}));
}

// One that is offered again, since he couldn't go on, is no news.
void TrialTowerOverlay::openSLTowerItemPanel(int wave, int tag, const std::string &items) {
    // The wave is remembered in the same step. If wave 10 is offered twice, the second time brings
    // no toast and no delay of 3 seconds.
    const bool isNews = std::exchange(settledWave_, wave) != wave;
    // Stored before any panel is opened, so the new settlement is in place when the panel is
    // built.
    stateOf<TrialSettlement>() = {.items = items,
                                  .isLast = wave >= LAST_WAVE,
                                  .shownAt = Engine::get().clock().monotonicMs() + (isNews ? HIDDEN_MS : 0)};
    auto *result = findPanel<SLTowerGetItems>();
    // A panel with the same tag gets the new items and stays open, without toast or banner. One
    // with the other tag is closed first, as success and failure are separate panels.
    if (!result || result->tag != tag) {
        closePanel(SLZT_GETITEM_INFO);
        openPanel<SLTowerGetItems>(tag);
        if (tag == SLTowerGetItems::PASSED) {
            if (isNews) FadeMsgPanel::show_common_msg(passedText(wave));
        } else {
            hudPart<InstanceHead>()->showBanner("闯关失败");
        }
    } else {
        result->setItems(items);
    }
}
