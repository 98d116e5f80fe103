// What comes of the work at the forge, where the items have changed before each answer, and what special rings do.
#include "app/game/handler/Forging.h"

#include "app/game/handler/HandlerTools.h"
#include "app/game/handler/PushTable.h"
#include "app/game/handler/ScriptDispatch.h"
#include "app/game/panel/forging/ArtifactPanelNew.h"
#include "app/game/panel/forging/ArtifactStrengthPanel.h"
#include "app/game/panel/forging/SmelterPanel.h"
#include "app/game/panel/forging/SpecialRingPanel.h"
#include "app/game/panel/items/BetterEquipPanel.h"
#include "app/game/panel/items/ItemOffers.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Hud.h"
#include "engine/ui/DigitLabel.h"
#include "native/net/Protocol.h"

using namespace NetProtocol;

namespace GameClient {

// The smelter gets the changed item itself, while the strength panel learns only that something
// has changed. Each is told on its own, so with one of them closed the other still hears of it.
void tellForge(const NetItem &changed) {
    if (auto *smelter = findPanel<SmelterPanel>()) smelter->itemChanged(changed);
    if (auto *gear = ArtifactStrengthPanel::current()) gear->itemChanged();
}

namespace {

constexpr int SUCCESS = 1;

// Wire form: int result.
void resEquipStrengthen(Packet &in) {
    // Any result other than 1 counts as a failure, so a new code from the server would show the
    // failure text.
    const bool success = in.read_int() == SUCCESS;
    if (in.failed()) return;
    FadeMsgPanel::show_common_msg(success ? "强化成功" : "强化失败");
    if (auto *smelter = findPanel<SmelterPanel>()) smelter->onStrengthened(success);
}

// Redraws the smelter and lifts the lock on its automatic purchase, in that order. resMergeSteel
// and resWorkDone share it; with the window closed there is nothing to release.
void freeSmelter() {
    auto *smelter = findPanel<SmelterPanel>();
    if (!smelter) return;
    smelter->updateView();
    smelter->autoBuy().unLockBuyItem();
}

// Wire form: int result.
void resMergeSteel(Packet &in) {
    const bool success = in.read_int() == SUCCESS;
    if (in.failed()) return;
    FadeMsgPanel::show_common_msg(success ? "精炼成功" : "精炼失败");
    // Runs after a failure as well as a success, since the purchase lock must come off either way.
    freeSmelter();
}

// Wire form: an int without a meaning.
void resWorkDone(Packet &in) {
    // The value is dropped but must still be read, as a chained message may stand right behind it.
    // A message that is cut off leaves the lock in place.
    in.read_int();
    if (!in.failed()) freeSmelter();
}

// Wire form: two ints without a meaning, int result; 0 and 1 are refusals.
void resEquipRecycle(Packet &in) {
    // The three ints are read in wire order and the last one is kept: 5, 8, 2 gives 2, which
    // counts as taken, while 5, 8, 1 is a refusal.
    const int result = readInts<3>(in).back();
    if (in.failed()) return;
    const bool taken = result != 0 && result != 1;
    if (!taken) FadeMsgPanel::show_common_msg("回收失败，此装备不可回收");
    if (auto *smelter = findPanel<SmelterPanel>()) smelter->onRecycled(taken);
}

void onEquipPray(int result, int, Text) {
    // The smelter is asked first, and a true from its onPrayRes ends the matter. If it is closed
    // or returns false, the result goes on to the artifact panel.
    if (auto *smelter = findPanel<SmelterPanel>(); smelter && smelter->onPrayRes(result)) return;
    if (auto *artifacts = findPanel<ArtifactPanelNew>()) artifacts->onPrayRes(result);
}

void onEquipUpStar(int stars, int, Text) {
    if (auto *smelter = findPanel<SmelterPanel>()) smelter->updateUpStarBg(stars);
}

void onFreshSpecialRing(int kind, int, Text) {
    if (auto *rings = findPanel<SpecialRingPanel>()) rings->onFreshSpecialRing(kind == 0);
}

void onGetSpRingSkill(int skill, int position, Text) {
    // The script message brings the skill before the position, but showQuickItemUse takes the
    // position first.
    if (auto *offers = hudPart<ItemOffers>()) offers->showQuickItemUse(position, skill, BetterEquipPanel::SKILL);
}

// The guardian ring has paid a blow with its wearer's MP.
void onHushenRingSubMp(int id, int lost, Text) {
    using namespace engine;
    constexpr int ABOVE_BODY = 5;
    const std::shared_ptr<AliveGhost> wearer = actor(unsigned(id));
    // The wearer may be unknown here or have no body sprite yet; the number hangs on that sprite,
    // so it is left out then.
    if (!wearer || !wearer->m_pBodySprite) return;
    auto number = std::make_shared<DigitLabel>("-" + std::to_string(lost), "interface/big_pucture/numberfly4.png",
                                               Size{20, 24}, '+');
    number->setName("Label_lostMp");
    // A loss of 35 shows as "-35". The label removes itself once the curve ends, so that repeated
    // blows do not pile up labels on the body.
    wearer->m_pBodySprite->add(std::move(number), ABOVE_BODY)
        ->run(sequence({curveTo(1.2, {60, 180}, {100, 100}, {140, 50}), removeSelf()}));
}

void onArtifactRaised(Text) {
    if (auto *artifacts = findPanel<ArtifactPanelNew>()) artifacts->onUpgradeSuccess();
}

// Building this object enters the rows into the shared table, so nothing has to call it. Both
// messages of resWorkDone carry one int and need the same release of the smelter.
const Handlers rows{
    {cResUpgradeEquip, resEquipStrengthen},  {cResMergeSteel, resMergeSteel},
    {cResEquipExchangeUpgrade, resWorkDone}, {cResEquipReRandAdd, resWorkDone},
    {cResItemExchange, resEquipRecycle},
};

const ScriptHandlers scripts{
    {scriptmsg::s2c_equip_pray, onEquipPray},
    {scriptmsg::s2c_equip_upstar, onEquipUpStar},
    {scriptmsg::s2c_specialring_result, onFreshSpecialRing},
    {scriptmsg::s2c_specialring_getskill, onGetSpRingSkill},
    {scriptmsg::s2c_specialring_hushen_submp, onHushenRingSubMp},
};

const AlertCodes alerts{
    {AlertDataCode::ARTIFACT_WEAPON_RAISED, onArtifactRaised},
    {AlertDataCode::ARTIFACT_CLOTHES_RAISED, onArtifactRaised},
};

}  // namespace

}  // namespace GameClient
