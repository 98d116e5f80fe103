/*
 * Carries out a TalkAction according to its kind: "talk" sends words to the partner, "task" runs a
 * command from the task board, and "local" is looked up by name in LOCAL_ACTIONS. Each entry of
 * that table has a mask of the windows in which it works. Its function gets the whole runner, and
 * so can reach the partner, the optional value and the way to close the window.
 */
#include "app/game/panel/tasks/ActionRunner.h"

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/character/MedalWindows.h"
#include "app/game/panel/forging/ArtifactStrengthPanel.h"
#include "app/game/panel/social/MarryPrompts.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/PanelKeys.h"
#include "native/net/Protocol.h"

using namespace resmng;
using ui::GoTo;

namespace {

// The windows are single bits, so DIALOGUE is 1, TALKS is 1 | 2 = 3 and ALL is 3 | 4 = 7.
constexpr int DIALOGUE = ActionRunner::DIALOGUE, TALKS = DIALOGUE | ActionRunner::LINKS,
              ALL = TALKS | ActionRunner::TASK_BOARD;
constexpr int ARMOUR_TAB = 2, RECYCLING_TAB = 6, MEDAL_TAB = 2, PRAYER_TAB = 2;

using From = const ActionRunner &;
using Action = const TalkAction &;

struct LocalAction {
    std::string_view name;
    int windows;  // in the others it does nothing
    std::function<void(From from, Action action)> run;
};

auto opens(PanelKey key, PanelArgs args = {}) {
    // The target is built once, together with the table, and used again at each run. It therefore
    // suits only arguments that depend on neither the runner nor the action.
    return [to = GoTo::panel(key, std::move(args))](From, Action) { to.go(); };
}

void openShop(From from, Action action) {
    // Read before close(), after which the action isn't touched any more. The server and the panel
    // get the same page.
    int page = action.num(2);
    NetSend::NpcShop(from.partner.seed, page);
    from.close();
    openPanel(NPC_SHOP_INFO, page);
}

void openSoulStones(From from, Action) {
    // A value of 0 counts as given; the stored number steps in only when there is no value.
    openPanel(SOULSTONE_INFO, {from.partner.seed, from.value.value_or(info().yuan_shen_soulnum)});
}

void openRecycling(From from, Action) {
    from.close();
    openPanel(BOTTOM_SMELTER_INFO, RECYCLING_TAB);
}

void walk(From from, Action action) {
    std::optional<ui::Destination> place = action.destination();
    // An action without a destination does nothing.
    if (place) (from.window == DIALOGUE ? GoTo::ride(*place) : GoTo::walk(*place)).go();
}

// Older servers also name these, for which there is nothing to do: "chat", "charge", "tipitm", "mergesteel",
// "upgradeequip", "mergesteelbind", "upgradeequipbind", "steelequip", "exchangeupdbind", "exchangeupd", "rerandadd",
// "protect", "getgift", "repair", "repair_all", "item", "avatar", "congzi", "shouchang".
const LocalAction LOCAL_ACTIONS[]{
    {"exit", TALKS, [](From from, Action) { from.close(); }},
    {"goto", ALL, walk},
    {"shop", ALL, openShop},
    {"depot", ALL, opens(WARE_HOUSE_INFO)},
    {"vcoinshop", ALL, opens(MALL_INFO)},
    {"itemexchange", ALL, openRecycling},
    {"openBossPoint", ALL, opens(BOTTOM_ARTIFACT_INFO)},
    {"openMedal", ALL, [](From, Action) { showMedal(); }},
    {"soulstone", TALKS, openSoulStones},
    {"openExchangeMedal", TALKS,
     [](From from, Action) { showExchangeMedal(from.value.value_or(info().shen_li_power_num)); }},
    {"openArtifact", TALKS, opens(BOTTOM_ARTIFACT_INFO, ARMOUR_TAB)},
    {"openArtifact2", TALKS, [](From from, Action) { showArtifactStrengthPanel(from.partner.seed, PRAYER_TAB); }},
    {"openGodPowerView", DIALOGUE, [](From, Action action) { openPanel(GODPOWER_INFO, action.num(2, MEDAL_TAB)); }},
    {"openScoreShop", DIALOGUE, opens(SCORE_SHOP)},
    {"openSoulPrectView", DIALOGUE, opens(SOULPROTECT_INFO)},
    {"openWingPanel", DIALOGUE, opens(WING_EQUIP_INFO)},
    {"personalboss", DIALOGUE, opens(PERSONALE_BOSS_INFO)},
    {"MarryPeaceDivorce", DIALOGUE, [](From from, Action) { confirmPeaceDivorce(from.partner.seed); }},
    {"MarryForceDivorce", DIALOGUE, [](From from, Action) { confirmForceDivorce(from.partner.seed); }},
    {"MarryShowRing", DIALOGUE,
     [](From from, Action action) {
         openPanel(MARRY_RING_INFO, {from.partner.seed, action.num(2)});
     }},
};

// A townsman who takes people to other towns, and the stones that do.
bool leadsAway(const std::string &word) {
    // Only the beginning counts: "go_3" leads away, "cargo_3" doesn't.
    return word.starts_with("go_") || word.starts_with("travel_");
}

void talk(From from, const std::string &word) {
    // Holds copies of the partner and the word, so that ui::fly() can be handed the call without
    // depending on this runner, which may be a temporary.
    const auto say = [partner = from.partner, word] { partner.say(word); };
    leadsAway(word) ? ui::fly(say) : say();
    if (from.window == DIALOGUE) NetSend::to_server(scriptmsg::c2s_horseDriveUp);
    from.close();
}

}  // namespace

TalkPartner TalkPartner::of(int seed, int type) {
    // The item and the NPC are copied now, so a later item talk doesn't change this partner.
    return {seed, type, info().talk_item_id_, info().talk_npc_id_};
}

void TalkPartner::say(const std::string &word) const {
    // The type decides which message carries the word. An item's talk is addressed by item and NPC
    // instead of the seed, and a type not named here sends nothing.
    if (type == TAG_TALK_PANEL) NetSend::NpcTalk(seed, word);
    if (type == TAG_PLAYERTALK_PANEL || type == TAG_ACTIVITY_PANEL) NetSend::PlayerTalk(seed, word);
    if (type == TAG_ITEM_TALK) NetSend::ItemTalk(item, npc, word);
}

void ActionRunner::run(const TalkAction &action) const {
    // With fewer than two parts there is no name to go by.
    if (action.count() < 2) return;
    if (action.kind() == "talk" && window != TASK_BOARD) return talk(*this, action.name());
    if (action.kind() == "task" && window == TASK_BOARD) return GoTo::command(action.name()).go();
    if (action.kind() != "local") return;
    // "soulstone" has the mask 3; from the task board that is 3 & 4 = 0, so it is passed over and
    // the search goes on.
    for (const LocalAction &known : LOCAL_ACTIONS)
        if (known.name == action.name() && (known.windows & window)) return known.run(*this, action);
}
