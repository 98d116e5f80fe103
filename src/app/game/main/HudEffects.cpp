/*
 * Plays what passes over the HUD: gains, big news, level-ups, achievements, task stamps and fight
 * effects. Small gains go through three queues, so a burst of them comes out one by one. Big ones
 * are handed to the StageDirector as functions that build their node when run, so what they read
 * of windows and places is read then. Nearly all nodes take themselves away at the end of their
 * own action, and tags or weak pointers find a former one that a new one must replace.
 */
#include "app/game/main/HudEffects.h"

#include <climits>

#include "app/game/data/PropItem.h"
#include "app/game/main/GameUILayer.h"
#include "app/game/main/PowerChange.h"
#include "app/game/main/StageDirector.h"
#include "app/game/main/TopBar.h"
#include "app/game/model/UserDataInfo.h"
#include "app/resmng/Effects.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/ItemManager.h"
#include "engine/core/Engine.h"
#include "engine/core/Random.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "native/items/NetItem.h"
#include "native/role/GameRole.h"
#include "native/world/GhostManager.h"

using namespace engine;
using namespace resmng;

namespace {

constexpr double QUEUE_GAP = 0.3;
constexpr int IN_FRONT = 1001;
// Tags, by which a running effect is found again and ended before the next of its kind starts.
// IN_FRONT is a drawing order, so its sharing a number with FIREWORKS means nothing.
constexpr int POWER = 998, FIREWORKS = 1001, SHAKING = 7250, LEVEL_LIGHT = 4999;
constexpr int TASK_TAKEN = 1;
constexpr float MESSAGE_MARGIN = 60;  // at each side of the screen

constexpr ui::FrameEffect LEVEL_UP{"levelupeffect", "levelupeffect_000%d.png", 1, 12, 0.125};

struct Challenge {
    int level;
    const char *icon, *name;
};
// Levels are compared exactly: 33 announces nothing, and a jump from 30 to 36 reported as 36
// announces only that row.
constexpr Challenge CHALLENGES[]{
    {31, "#sys2btn_suoyao1.png", "锁妖塔"},
    {32, "#sys2btn_fumo1.png", "降妖伏魔"},
    {35, "#sys2btn_personalcopy1.png", "个人副本"},
    {36, "#sys2btn_hell1.png", "无间地狱"},
    {41, "#sys2btn_newpersonalboss1.png", "boss挑战"},
    {42, "#sys2btn_miemo1.png", "神威灭魔"},
    {43, "#sys2btn_newboss1.png", "世界BOSS"},
    {45, "#sys2btn_shilian1.png", "试炼之塔"},
};

Vec2 center() {
    return Engine::get().center();
}

std::shared_ptr<Label> bigText(const std::string &text, float size, Color color) {
    auto label = std::make_shared<Label>(text, size, color);
    label->setAnchor({0.5, 0.5});
    label->setStyle({.size = size, .bold = true});
    label->setOutline(1.5f, {0, 0, 0, 255});
    return label;
}

// Between points so far above or below its place.
Action slide(double seconds, float from, float to) {
    // Works on the shift and leaves the position alone, so a node can slide while something else
    // decides where it stands.
    return tween(seconds, from, to, [](Node &node, float y) { node.setShift({0, y}); });
}

// Stands where it is told, whatever the node in it does by itself.
std::shared_ptr<Node> holderOf(const std::shared_ptr<Node> &node) {
    // The size is copied once, so the inner node must have its final area before it comes here.
    // Scaling it later doesn't move the holder.
    auto holder = std::make_shared<Node>();
    holder->setSize(node->size());
    holder->setAnchor({0.5, 0.5});
    holder->add(node)->align({0.5, 0.5}, {node->size().width / 2, node->size().height / 2});
    return holder;
}

// A floating line lives 0.8 seconds, longer than QUEUE_GAP, so the one before may still stand in
// the same place. It is only hidden, as its own action removes it; if that has happened already,
// the lock gives null.
void hideLast(const std::weak_ptr<Node> &last) {
    if (auto node = last.lock()) node->setVisible(false);
}

}  // namespace

// Experience and gains are held back while the stage is taken; item icons have no such condition
// and fly regardless. The functions ask for the stage when they run, not here, where the HUD is
// still being built.
HudEffects::HudEffects(GameUILayer &hud)
    : HudPart(hud),
      experience_(
          *this, QUEUE_GAP, [this](int amount) { playExpAction(amount); }, [this] { return !stage().isTaken(); }),
      gains_(
          *this, QUEUE_GAP, [this](const std::string &text) { doPlayFadeMsgRight(text); },
          [this] { return !stage().isTaken(); }),
      icons_(*this, QUEUE_GAP, [this](const std::string &icon) { showGetItemEffect(icon); }) {}

// Looked up at each call and used without a check, so the HUD must have its StageDirector before
// any effect plays.
StageDirector &HudEffects::stage() const {
    return *hud_.part<StageDirector>();
}

// The place is asked for at the moment of flight, since a button may have moved or gone by then;
// without a button the second argument serves.
Vec2 HudEffects::placeOf(PanelKey key, Vec2 otherwise) const {
    const Widget *button = hud_.buttonOf(key);
    return button ? button->screenArea().center() : otherwise;
}

// --- gains

Node *HudEffects::floatUp(std::shared_ptr<Node> node, Speaker speaker) {
    constexpr float RISE = 100;
    // Starts 100 below its place, is there after 0.2 seconds, stands for 0.4 and fades in 0.2.
    node->run(sequence({slide(0.2, -RISE, 0), delay(0.4), fadeOut(0.2), removeSelf()}));
    Node *shown = hud_.msg_layer_->add(std::move(node), IN_FRONT);
    stage().place(speaker, *shown);
    return shown;
}

void HudEffects::showExpAction(int amount) {
    // Losses show without their sign. The lowest int has no positive counterpart, so it is raised
    // by one first: -2147483648 becomes 2147483647.
    experience_.push(std::abs(std::max(amount, -INT_MAX)));
}

void HudEffects::playExpAction(int amount) {
    hideLast(lastExperience_);
    auto caption = std::make_shared<ImageView>("interface/big_pucture/expfly.png");
    caption->add(getArtLabel(amount, "3"))->align({0, 0.5}, {caption->size().width / 2 + 5, 0});
    lastExperience_ = floatUp(caption, Speaker::Experience)->shared();
}

void HudEffects::playFadeMsgRight(const std::string &text) {
    gains_.push(text);
}

void HudEffects::doPlayFadeMsgRight(const std::string &text) {
    hideLast(lastGain_);
    // The text itself tells the direction: with this word in it the line turns red, any other is
    // green.
    bool loss = text.find("失去") != text.npos;
    const Color color = loss ? Color{255, 90, 70, 255} : Color{120, 255, 110, 255};
    lastGain_ = floatUp(bigText(text, 20, color), Speaker::Gains)->shared();
}

void HudEffects::onGetItem(const NetItem &item) {
    const data::PropItem *row = data::propItem.find(item.mTypeID);
    // An item without a row in the table, or a HUD without the bag button, queues nothing.
    if (!row || !hud_.buttonOf(BOTTOM_BAG_INFO)) return;
    icons_.push("#" + ItemManager::iconName(row->icon_id));
}

void HudEffects::showGetItemEffect(const std::string &picture) {
    auto *icon = hud_.middle_layer_->add(std::make_shared<Sprite>(picture));
    constexpr Vec2 BELOW_HIS_FEET{0, -36};
    // With a window open the icon starts where gains are shown, otherwise just under the
    // character. It hops up 70 to that point, waits, and takes a second to reach the bag.
    const Vec2 from = stage().window() ? stage().placeOf(Speaker::Gains) : role().getSceenPosition() + BELOW_HIS_FEET;
    icon->setPosition(from - Vec2{0, 70});
    icon->run(sequence({engine::moveTo(0.1, from), delay(0.5),
                        ease(Easing::RateIn, engine::moveTo(1, placeOf(BOTTOM_BAG_INFO, {})), 1.6f), delay(0.5),
                        scaleTo(0.1, 0.1f), removeSelf()}));
}

// --- big messages. What is queued while there is no HUD plays on the next one.

void HudEffects::showFadeMsg() {
    // The text is taken from the queue only when the message enters. One that still waits for the
    // stage therefore stays in the client state, where the next HUD finds it.
    if (is_in_play_msg || info().fade_out_msg.empty()) return;
    is_in_play_msg = true;
    stage().announce(Speaker::BigNews, [this] { return enterFadeMsg(); });
}

Node *HudEffects::enterFadeMsg() {
    auto label = bigText(info().fade_out_msg.popFront(), 28, {255, 255, 0, 255});
    // On a screen 960 wide the limit is 840. A longer label gets that width before holderOf
    // measures it, or the holder would keep the size of the long line.
    const float widest = Engine::get().screen().width - 2 * MESSAGE_MARGIN;
    if (label->size().width > widest) label->setArea({widest, 0}, HAlign::Center);
    label->setScale(1.5f);
    Node *holder = hud_.top_layer_->add(holderOf(label));
    label->run(sequence({parallel({slide(0.1, 30, 0), scaleTo(0.1, 1)}), delay(2.4), slide(0.4, 0, 70),  //
                         engine::call([this, holder] {
                             holder->remove();
                             // Has to fall before the next call, which would otherwise return at
                             // once and leave the rest of the queue waiting.
                             is_in_play_msg = false;
                             showFadeMsg();
                         })}));
    return holder;
}

// --- the character grows

// Several levels at once are celebrated once, with the last one's number.
void HudEffects::playLevelUpEffect(int level) {
    hud_.bg_layer_->removeByTag(LEVEL_LIGHT);
    // If levels 30, 31 and 32 come in one burst, the light starts over each time and the earlier
    // banners are called back, so 32 is the one that stays.
    stage().withdraw(Speaker::LevelUp);
    auto light = LEVEL_UP.once();
    light->setBlend(Blend::Additive);
    light->align({0.5, 0}, role().getSceenPosition() - Vec2{0, 40});
    light->setScale(1.7f);
    hud_.bg_layer_->add(light, IN_FRONT, LEVEL_LIGHT);  // behind the windows

    stage().announce(Speaker::LevelUp, [this, level] {
        constexpr float BELOW_THE_SCREEN = -310;
        ui::LayoutView banner("interface/UI_Tower_wavebg");
        banner.setText("Label_wave_num", "升级到 " + std::to_string(level) + " 级");
        Node *node = hud_.msg_layer_->add(banner.take(), IN_FRONT);
        // Set by hand because the action begins with a wait: until the slide starts, nothing else
        // would keep the banner below the screen.
        node->setShift({0, BELOW_THE_SCREEN});
        node->run(sequence({delay(0.8), slide(0.1, BELOW_THE_SCREEN, 0), delay(1.2), fadeOut(0.3), removeSelf()}));
        return node;
    });
    ui::later(*this, 0.125, [this] { shave(); });
}

void HudEffects::shave() {
    Scene *scene = Engine::get().scene();
    if (!scene) return;
    // All moves go to fixed points and the last is the origin, so a shake cut off halfway leaves
    // no offset once the new one is through.
    scene->stopByTag(SHAKING);
    scene->run(
        sequence({engine::moveTo(0.03, {15, 15}), engine::moveTo(0.05, {-15, -15}), engine::moveTo(0.02, {0, 0})}),
        SHAKING);
}

void HudEffects::challengeOpenLevel(int level) {
    for (const Challenge &challenge : CHALLENGES) {
        if (challenge.level != level) continue;
        // The reference points into the constant table, so it stays valid however late this runs.
        // The null tells the stage that there is no node to look after, as the message and the
        // icon end by themselves.
        stage().announce(Speaker::Achievement, [this, &challenge] {
            showOpenedChallenge(challenge.name, challenge.icon);
            return nullptr;
        });
    }
}

void HudEffects::showOpenedChallenge(const std::string &name, const std::string &picture) {
    FadeMsgPanel::show_common_msg("解锁" + name + "入口");
    auto *icon = hud_.bg_layer_->add(std::make_shared<Sprite>(picture), IN_FRONT);
    icon->setPosition(center().x - 190, 150);
    // While the top bar is away its challenge button can't be the goal, so the icon flies to the
    // small map's zoom button; with neither there it goes to the middle.
    Vec2 button = placeOf(hud_.topBar->away() ? MINI_MAP_ZOOM : SYS_BTN_CLG, center());
    icon->run(sequence({delay(0.8), engine::moveTo(0.8, button), scaleTo(0.5, 0), removeSelf()}));
}

void HudEffects::changeRoleGS(int before) {
    int now = role().mGS;
    if (!before || before == now) return;
    hud_.top_layer_->removeByTag(POWER);
    // The tag sits on the holder, so the callback takes away holder and number together. Removing
    // by tag beforehand keeps two changes from rolling over each other.
    auto change = std::make_shared<PowerChange>(before, now, [this] { hud_.top_layer_->removeByTag(POWER); });
    stage().place(Speaker::PowerChange, *hud_.top_layer_->add(holderOf(change), 0, POWER));
}

void HudEffects::showAchieve(const std::string &name, int points) {
    stage().announce(Speaker::Achievement, [this, name, points] {
        // Asked when the announcement enters, not when the achievement came, as a window may have
        // opened or closed in between.
        if (!stage().window()) throwSparks(stage().placeOf(Speaker::Achievement));
        return enterAchievement(name, points);
    });
}

Node *HudEffects::enterAchievement(const std::string &name, int points) {
    auto bar = std::make_shared<ProgressBar>("#achieve_bg.png");
    bar->run(ProgressBar::fill(0.2, 0, 100));
    // The large scale is set while the node is still hidden, so it is first seen big and then
    // shrinks to its size. The title waits 0.2 seconds, just as long as the bar takes to fill.
    auto appear = [](double wait, float from) {
        return sequence(
            {hide(), delay(wait), callNode([from](Node &node) { node.setScale(from); }), show(), scaleTo(0.2, 1)});
    };
    Size size = bar->size();
    // Turns fractions of the bar into offsets from its middle: on a bar 400 wide, x = 0.86 gives
    // 144 to the right, and 0.5 gives 0.
    auto place = [&](Node *node, float x, float y) {
        node->setPosition(size.width * (x - 0.5f), size.height * (y - 0.5f));
    };

    Node *title = bar->add(bigText(name, 30, {255, 247, 153, 255}));
    place(title, 0.5, 0.5);
    title->run(appear(0.2, 2));
    Node *stamp = bar->add(std::make_shared<Sprite>("#get.png"));
    place(stamp, 0.86f, 0.6f);
    stamp->run(appear(0.5, 3));
    Node *gain = bar->add(bigText("成就点 +" + std::to_string(points), 24, {255, 214, 110, 255}));
    // With an offer standing above, the points start at the lower edge and drift down 36 instead
    // of up, clear of the offer.
    const bool isBelowOffer = !stage().window() && stage().isStanding(Speaker::Offer);
    place(gain, 0.5, isBelowOffer ? 0 : 1);
    gain->run(sequence({hide(), delay(0.5), show(), moveBy(1, {0, isBelowOffer ? -36.f : 36.f})}));
    bar->run(sequence({delay(2.5), fadeOut(0.3), removeSelf()}));
    return hud_.msg_layer_->add(bar);
}

// They gather over the bar and fly to the character's head.
void HudEffects::throwSparks(Vec2 from) {
    Random &random = Engine::get().random();
    Vec2 head = placeOf(MAIN_BUTTON_INFO, {50, Engine::get().screen().height - 50});
    for (int i = 0; i < 20; ++i) {
        auto *spark = hud_.msg_layer_->add(std::make_shared<Sprite>("interface/big_pucture/dian.png"));
        spark->setPosition(from + Vec2{float(random.between(-150, 150)), float(random.between(-60, 60))});
        spark->setTint({255, uint8_t(random.between(80, 255)), 0, 255});
        // Waits 1 to 1.3 seconds and flies 1 to 1.2, so the last spark is gone by 2.5, when the
        // bar starts to fade.
        spark->run(
            sequence({hide(), delay(1 + random.unit() * 0.3), show(),
                      ease(Easing::RateOut, engine::moveTo(1 + random.unit() * 0.2, head), 1.6f), removeSelf()}));
    }
}

// --- tasks

void HudEffects::showTaskState(int kind, const std::string &title) {
    stage().announce(Speaker::TaskStamp, [this, kind, title] { return enterTaskStamp(kind, title); });
}

Node *HudEffects::enterTaskStamp(int kind, const std::string &title) {
    constexpr Size BOARD{360, 70};  // between the hero's name and the upper edge, and clear of what stands at the left
    auto *board = hud_.msg_layer_->add(std::make_shared<ImageView>("#task_bg.png"), 50);
    board->setSliced(true);
    board->setSize(BOARD);
    board->add(bigText(title, 20, {205, 235, 150, 255}))->setPosition(0, -18);
    // Any kind but TASK_TAKEN counts as done. The word names both the picture file and the node.
    const std::string word = kind == TASK_TAKEN ? "任务进行中" : "任务完成";
    auto *stamp = board->add(std::make_shared<Sprite>("word/" + word + ".png"));
    stamp->setName(word);
    stamp->setPosition(0, 14);
    stamp->setScale(2);
    stamp->run(scaleTo(0.15, 1));
    board->run(sequence({delay(1.4), fadeOut(0.2), removeSelf()}));
    return board;
}

// --- fights

void HudEffects::playMissEffect(unsigned actor) {
    constexpr float HEAD = 110;
    auto ghost = info().getGhostManager().getGhostById(actor);
    // The actor may have left or died before the message arrives; then nothing is shown.
    if (!ghost || !ghost->alive()) return;
    // Hung on the body, so the word moves along with the actor.
    auto *word = ghost->m_pBodySprite->add(std::make_shared<Sprite>("interface/big_pucture/missfly.png"), IN_FRONT);
    word->setName("闪避");
    word->setPosition(0, HEAD);
    word->run(sequence({moveBy(0.2, {0, 50}), delay(0.5), removeSelf()}));
}

// The first rocket bursts in the middle, the others all over the sky.
void HudEffects::playYanHua(int effect) {
    constexpr int ROCKETS = 13;
    constexpr double NEXT_ROCKET = 0.5;
    // Effect 3 plays file 31. The path is built once and kept in the function, which runs again
    // for each rocket.
    auto burst = [file = "interface/animation/hum/effect/" + std::to_string(effect * 10 + 1)](Node &sky) {
        Random &random = Engine::get().random();
        Size screen = Engine::get().screen();
        // The sky itself tells: no child yet means this is the first. Later ones burst between 20
        // and 80 percent of the width and 45 and 85 percent of the height.
        bool first = sky.children().empty();
        auto rocket = getFlashAction(file);
        rocket->setPosition(first ? center()
                                  : Vec2{screen.width * float(0.2 + 0.6 * random.unit()),
                                         screen.height * float(0.45 + 0.4 * random.unit())});
        rocket->setScale(first ? 1.8f : float(0.8 + 0.8 * random.unit()));
        sky.add(rocket)->start();
    };
    hud_.removeByTag(FIREWORKS);
    auto *sky = hud_.add(std::make_shared<Node>(), IN_FRONT, FIREWORKS);
    // 13 rockets half a second apart take 6.5 seconds; one more lets the last burn out before the
    // sky goes with all of them. A new show replaces a running one.
    sky->run(sequence({repeat(sequence({callNode(burst), delay(NEXT_ROCKET)}), ROCKETS), delay(1), removeSelf()}));
}
