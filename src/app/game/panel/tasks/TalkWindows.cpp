/*
 * Opens, watches and closes the single dialogue window. The two add functions pack talk type, seed
 * and text into panel arguments, from which make chooses the window class by the beginning of the
 * text. Each window then checks at intervals whether its speaker is still near. An item's simple
 * question goes past the panels and lies directly on the HUD's top layer.
 */
#include "app/game/panel/tasks/TalkWindows.h"

#include "app/game/data/PropItem.h"
#include "app/game/data/TalkPages.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/tasks/NPCDialog.h"
#include "app/game/panel/tasks/TalkPanel.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/Hud.h"
#include "app/ui/Question.h"
#include "native/role/GameRole.h"
#include "native/shared/Earshot.h"
#include "native/world/AliveGhost.h"
#include "native/world/GhostManager.h"

using namespace resmng;

namespace {

constexpr int ABOVE_PANELS = 10;
constexpr double LOOK_GAP = 0.25;

// Null: a script, or somebody out of sight.
std::shared_ptr<AliveGhost> speakerOf(const TalkPartner &partner) {
    return partner.type == TAG_TALK_PANEL ? info().getGhostManager().getGhostById(uint32_t(partner.seed)) : nullptr;
}

// A townsman whom one has left would not hear the answer.
void closeBeyondEarshot(const TalkPartner &partner) {
    const auto speaker = speakerOf(partner);
    // Without a speaker there is no distance to judge, so scripts, item talks and people out of
    // sight don't close the window here. Standing exactly EARSHOT away still counts as near.
    if (speaker && distance(speaker->tile(), role().tile()) > EARSHOT) closeTalkWith(partner.seed);
}

template <class Window>
std::shared_ptr<FeaturePanel> makeWindow(FeaturePanel::CloseCallback close, const PanelArgs &args) {
    auto window = std::make_shared<Window>(std::move(close));
    const TalkPartner partner = TalkPartner::of(args.num(1), args.num(0));
    window->setTalkData(partner.seed, args.text(2), partner.type);
    // The check runs on the window itself, four times a second, and holds its own copy of the
    // partner, as the local one is gone by then.
    window->run(engine::repeatForever(
        engine::sequence({engine::delay(LOOK_GAP), engine::call([partner] { closeBeyondEarshot(partner); })})));
    return window;
}

// The arguments: talk type, seed, text.
std::shared_ptr<FeaturePanel> make(FeaturePanel::CloseCallback close, const PanelArgs &args) {
    return args.text(2).starts_with(NPC_VERSION) ? makeWindow<NPCDialog>(std::move(close), args)
                                                 : makeWindow<TalkPanel>(std::move(close), args);
}

const PanelRow row{NPC_TALK_INFO, {.make = make}};

}  // namespace

void addNPCTalkPanel(int seed, const std::string &text) {
    addItemTalkPanel(seed, text, TAG_TALK_PANEL);
}

void addItemTalkPanel(int seed, const std::string &text, int talkType) {
    // The open dialogue goes first, since the new text may need the other window class.
    closePanel(NPC_TALK_INFO);
    openPanel(NPC_TALK_INFO, {talkType, seed, text});
}

void closeTalkWith(int seed) {
    const auto *dialogue = findPanel<NPCDialog>();
    const auto *plainTalk = findPanel<TalkPanel>();
    // The seed is compared so that the leaving of one townsman doesn't close the talk with
    // another.
    if ((dialogue && dialogue->seedId() == seed) || (plainTalk && plainTalk->seedId() == seed))
        closePanel(NPC_TALK_INFO);
}

void addItemTalkSimplePanel(const std::string &text) {
    ui::Hud *hud = ui::Hud::current();
    if (!hud) return;
    Fields fields(text, "|");
    // The answer is copied into the callback because `fields` ends with this function. "Use
    // it?|yes" asks "Use it?", sends "yes" on acceptance, and leaves both buttons with their
    // default words.
    auto box = ui::questionBox(fields.text(0), [partner = TalkPartner::of(0, TAG_ITEM_TALK), answer = fields.text(1)] {
        partner.say(answer);
    });
    box->view().setText("Button_accept", fields.text(2).empty() ? "确定" : fields.text(2));
    box->view().setText("Button_cancel", fields.text(3).empty() ? "取消" : fields.text(3));
    ui::showPopupIn(*hud->top_layer_, box, ABOVE_PANELS);
}

std::string speakerName(const TalkPartner &partner) {
    if (partner.type == TAG_ITEM_TALK) {
        const data::PropItem *item = data::propItem.find(partner.item);
        return item ? item->name : "";
    }
    const auto speaker = speakerOf(partner);
    return speaker ? speaker->mName : "";
}
