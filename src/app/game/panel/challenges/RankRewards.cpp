/*
 * Two claim windows on one layout. The world boss window reads its prize from a waiting text in
 * info(), while the mount window offers a fixed one and checks the bag first. A claim sends the
 * request, empties the waiting text through forget() and closes the window without waiting for an
 * answer.
 */
#include "app/game/panel/challenges/RankRewards.h"

#include "app/game/data/Bosses.h"
#include "app/game/main/RewardTip.h"
#include "app/game/model/ItemDefinitions.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Hud.h"
#include "app/ui/ItemCell.h"
#include "native/net/Protocol.h"
#include "native/role/BagRoom.h"

using namespace resmng;

namespace {

constexpr const char *LAYOUT = "interface/UI_World_Boss_4", *MOUNT_PILL = "普通坐骑经验丹";
constexpr size_t CELLS = 4;
constexpr int CLAIM = 1, MOUNT_PILLS = 4;

// The text is emptied before the tip is told to check, so that the check finds it gone. The HUD
// may have no such tip.
void forget(std::string &waitingPrize) {
    waitingPrize.clear();
    if (auto *tip = hudPart<RewardTip>()) tip->checkYuanShenAndShenLiTips();
}

// The boss window has a handler for being opened again, which reads the waiting prize anew; the
// other's prize is fixed.
const PanelRow rows[]{
    panelRow<worldBossRewardPanle>(
        WORLD_BOSS_GETREWARD_INFO,
        {.again = [](FeaturePanel &panel,
                     const PanelArgs &) { static_cast<worldBossRewardPanle &>(panel).updateWorldBossReward(); }}),
    panelRow<ZuoQiActivityPanel>(ZUO_QI_HUO_DONG),
};

}  // namespace

void showRankPrizes(const ui::LayoutView &view, const std::vector<data::NamedPrize> &prizes) {
    // Two prizes fill places 1 and 2 and hide 3 and 4; a fifth prize would be left out.
    for (size_t i = 0; i < CELLS; ++i) {
        engine::Widget &place = *view.get("ImageView_item" + std::to_string(i + 1));
        place.setVisible(i < prizes.size());
        if (i < prizes.size()) ui::cellIn(place).show(ui::itemNamed(prizes[i].name, prizes[i].count));
    }
}

worldBossRewardPanle::worldBossRewardPanle(CloseCallback close) : FeaturePanel(std::move(close), LAYOUT) {
    updateWorldBossReward();
}

// It has no cross: with a prize that no table knows, its button only closes it.
void worldBossRewardPanle::updateWorldBossReward() {
    Fields waiting(info().isGetRankPrize, "@");
    const data::RankPrizes *prizes = data::rankPrizeInfo.find(waiting.text(0));
    int place = waiting.num(1);
    if (!prizes || place < 1) return view().onTap("Button_get", [this] { close(); });

    // Places beyond the table share its last entry: with three entries, place 7 takes index 2. The
    // check above keeps place at 1 or more, so the subtraction starts from a real place.
    showRankPrizes(view(), prizes->places[std::min(size_t(place), prizes->places.size()) - 1]);
    view().setText("Label_669519", "第" + std::to_string(place) + "名");
    view().onTap("Button_get", [this, prizes] {
        NetSend::to_server(scriptmsg::c2s_world_boss_prize, CLAIM, 0, prizes->id);
        forget(info().isGetRankPrize);
        close();
    });
}

ZuoQiActivityPanel::ZuoQiActivityPanel(CloseCallback close) : FeaturePanel(std::move(close), LAYOUT) {
    view().setText("Label_paiming1", "麒麟圣殿活动参与奖励");
    view().setVisible("Label_paiming2", false);
    view().setVisible("Label_669519", false);
    // Hides all four places; the first is then shown again for the pills.
    showRankPrizes(view(), {});
    view().setVisible("ImageView_item1", true);
    ui::cellIn(*view().get("ImageView_item1")).show(ui::itemNamed(MOUNT_PILL, MOUNT_PILLS));
    view().onTap("Button_get", [this] { claim(); });
}

void ZuoQiActivityPanel::claim() {
    const std::shared_ptr<NetItemDef> pills = makeItemDefByID(ui::itemNamed(MOUNT_PILL).typeId);
    // Pills without a definition are treated like a full bag. The waiting text then stays, so the
    // prize can be claimed later, though the window closes either way.
    if (pills && hasRoomFor(role(), *pills, MOUNT_PILLS)) {
        NetSend::to_server(scriptmsg::c2s_zuoqi_huodong_prize, CLAIM, 0, "1");
        forget(info().isGetActivityPrize);
    } else {
        FadeMsgPanel::show_common_msg("背包空间不足,无法领取");
    }
    close();
}
