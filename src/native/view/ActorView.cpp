/*
 * Shows the actors of the map: figures with names, health bars and flying numbers, things on the
 * ground, and portals. makeActorView() picks the kind of view for a ghost. When something about
 * the ghost changes, the methods ending in Changed read it afresh and hand the result to figure_
 * or overhead_, while frame() handles what moves with time, such as fading and sinking. The
 * drawing methods place everything above the foot by headHeight(). died_ and selected_ are shared
 * by most of this: they decide on the ring, the name, the bar and the fading.
 */
#include "native/view/ActorView.h"

#include "engine/core/Engine.h"
#include "engine/paint/PaintCanvas.h"
#include "engine/scene/Touch.h"
#include "native/items/NetItemDef.h"
#include "native/items/QualityColors.h"
#include "native/model/AnimationFile.h"
#include "native/role/Foes.h"
#include "native/role/GameRole.h"
#include "native/shared/GuildTitles.h"
#include "native/view/EffectNode.h"
#include "native/view/SkillShow.h"
#include "native/world/Bosses.h"
#include "native/world/GameData.h"
#include "native/world/ItemGhost.h"
#include "native/world/StateInfo.h"
#include "native/world/UserData.h"

using engine::Color;
using engine::DrawState;
using engine::Engine;
using engine::Renderer;
using engine::Vec2;
using namespace resmng;

namespace {

constexpr int64_t FALLS = 250, GONE = 600;  // milliseconds of a dead monster
constexpr float SINKS = 12;                 // points, meanwhile
constexpr float NAME_FADE = 6;              // shares a second
constexpr float LABEL_SPEED = 240;          // points a second
constexpr float COVERING = 0.35f;           // opacity of who stands in front of the main character
constexpr float COVER_FADE = 0.06f;         // a frame
constexpr int EFFECT_ZORDER = 5;
constexpr float BOSS_HEIGHT = 168;                                               // points: twice a man's
constexpr int MAN = 4, WOMAN = 1004, SOME_MONSTER = 4011, SOME_TOWNSMAN = 5001;  // for those whose clothes are unknown

const Color WHITE = Color::rgb(0xf6f0e2), YELLOW = Color::rgb(0xffd84a), RED = Color::rgb(0xff5c48),
            GREEN = Color::rgb(0x8fe87a), BLUE = Color::rgb(0x9fd4ff), ORANGE = Color::rgb(0xffa04a),
            GOLD = Color::rgb(0xffcf2e), PINK = Color::rgb(0xffc8b0);
const Color FRIEND_BAR = Color::rgb(0x4fd05a), FOE_BAR = Color::rgb(0xe8402e), PLAYER_BAR = Color::rgb(0xf0a030);

// A ring on the ground below whoever is the target.
std::shared_ptr<Cutout> ringOf(Color color) {
    // The painter runs later, at whatever scale is asked for, so it holds its own copy of the
    // colour.
    return std::make_shared<Cutout>([color](float scale) {
        engine::Size size{76, 40};
        engine::PaintCanvas canvas(size, scale);
        // The inset counts half in height, to keep the ring flat: an inset of 5 turns radii of 34
        // and 16 into 29 and 13.5.
        auto ring = [&](float inset) { return engine::PaintPath::ellipse({38, 20}, 34 - inset, 16 - inset * 0.5f); };
        canvas.fill(ring(0), engine::Shade::around({38, 20}, 34,
                                                   {{0.4f, engine::faded(color, 0)}, {1, engine::faded(color, 0.5f)}}));
        canvas.line(ring(0), color, 2.2f);
        canvas.line(ring(5), engine::faded(engine::lit(color, 0.5f), 0.7f), 1);
        return engine::Pictures::Pixels{canvas.finish(), {size, {}, {38, 20}}};
    });
}

// The order decides. Townsmen and pets have fixed colours, and other creatures turn orange from
// level 100. During a war a main character with a guild sees players only as blue or orange; their
// PK state colours them at other times: 1 yellow, above 1 red.
Color nameColor(const AliveGhost &ghost, const std::shared_ptr<UserData> &user) {
    if (ghost.mType == GHOST_TYPE_NPC) return GREEN;
    if (ghost.mType == GHOST_TYPE_SLAVE || ghost.mType == GHOST_TYPE_SLAVEFRIEND) return BLUE;
    bool player = ghost.isPlayer() || ghost.mType == GHOST_TYPE_THIS;
    if (!player) return ghost.mLevel >= 100 ? ORANGE : PINK;
    if (user && user->mWarState > 0 && user->m_pMainRole && !user->m_pMainRole->mGuildName.empty())
        return ghost.mGuildName == user->m_pMainRole->mGuildName ? BLUE : ORANGE;
    return ghost.mPKState == 1 ? YELLOW : ghost.mPKState > 1 ? RED : WHITE;
}

std::string auraOf(int clothes) {
    return "interface/animation/hum/aura/" + std::to_string(clothes);
}

}  // namespace

// The height depends on hasBar(), so the area changes when a bar appears or goes.
engine::Rect SceneView::labelArea(Vec2 foot) const {
    const engine::Size size = overhead_.size(hasBar());
    return {foot.x - size.width / 2, foot.y + headHeight(), size.width, size.height};
}

void SceneView::drawTexts(Renderer &renderer, const DrawState &state, Vec2 foot, float seconds, int64_t now) {
    // Both values approach their goals at a fixed speed: at 60 frames a second a label moves 4
    // points a frame, and a name takes a sixth of a second to come or go. They advance before the
    // return below, so a hidden name can fade in again.
    aside_ += std::clamp(asideGoal_ - aside_, -LABEL_SPEED * seconds, LABEL_SPEED * seconds);
    float goal = !crowded_ || matters() ? 1 : 0;
    named_ += std::clamp(goal - named_, -NAME_FADE * seconds, NAME_FADE * seconds);
    if (named_ <= 0 || !isNamed()) return;
    DrawState own = state;
    own.opacity *= named_;
    overhead_.drawTexts(renderer, own, {foot.x, foot.y + headHeight()}, hasBar(), now);
}

// One that has parted from its head belongs to nobody without a name.
float SceneView::barOpacity() const {
    constexpr float STILL_ITS_OWN = 24;  // points
    // A bar without a name is full above its own head, half seen at 12 points aside and gone at
    // 24. A shown name keeps it visible at any distance.
    return std::max(named_, 1 - std::min(1.f, std::abs(aside_) / STILL_ITS_OWN));
}

// --- figures

ActorView::ActorView(AliveGhost &ghost, std::shared_ptr<FigureArt> art)
    : SceneView(ghost, std::move(art)), figure_(std::make_shared<Figure>(art_)) {
    // The figure was made from art_, because the parameter has been moved into the base class by
    // then.
    ghost.m_pBodySprite->addChild(figure_, 0);
    bool player = ghost.isPlayer(), foe = ghost.mType == GHOST_TYPE_MONSTER || ghost.mType == GHOST_TYPE_NEUTRAL;
    overhead_.setBar(foe ? FOE_BAR : player ? PLAYER_BAR : FRIEND_BAR);
    // Later calls only report changes, so the first state is read here. The figure has to exist
    // already, since dress, action and ring are written into it.
    dressChanged(), actionChanged(), labelChanged(), flagsChanged();
}

bool ActorView::isMain() const {
    return ghost_.mType == GHOST_TYPE_THIS;
}

// Only other players can be hidden. An empty guild name never makes a comrade, or all players
// without a guild would vanish together with the guild mates.
bool ActorView::hidden() const {
    auto user = GameData::userData();
    if (!user || isMain() || !ghost_.isPlayer()) return false;
    bool comrade =
        user->m_pMainRole && !ghost_.mGuildName.empty() && ghost_.mGuildName == user->m_pMainRole->mGuildName;
    return user->m_bHidePlayer > 0 || (user->m_bHideGuildPlayer > 0 && comrade);
}

// True for whoever is drawn above the main character and stands lower on the screen, near enough
// to lie over him. With a head height of 90, his feet may be up to 74 points higher and 26 to
// either side, or 52 for a boss.
bool ActorView::coversHero() const {
    constexpr float SHOULDERS = 26, SHIN = 16;  // points
    auto role = GameData::mainRole();
    if (!role || role->m_pBodySprite->z() >= ghost_.m_pBodySprite->z()) return false;
    const Vec2 way = role->m_pBodySprite->position() - ghost_.m_pBodySprite->position();
    return std::abs(way.x) < SHOULDERS * (isBoss(ghost_) ? 2 : 1) && way.y > 0 && way.y < headHeight() - SHIN;
}

// What stands before the name.
bool ActorView::showsTitles() const {
    auto user = GameData::userData();
    return isMain() || !user || user->m_bHideTitle == 0;
}

void ActorView::frame(int64_t now) {
    // The options are compared in each frame, and the label is built anew only when the answer
    // differs; labelChanged() stores it in titles_.
    if (showsTitles() != titles_) labelChanged();
    if (hidden() != hidden_) {
        hidden_ = !hidden_;
        ghost_.m_pBodySprite->setVisible(!hidden_);
    }
    // Done once for each look, when the figure is first shown; dressChanged() clears the mark for
    // the next look.
    if (isMain() && !prepared_ && figure_->shown()) prepared_ = true, figure_->prepareAll();
    // The main character neither turns transparent nor sinks away after death.
    if (isMain()) return;
    // From full opacity down to 0.35 takes 11 frames.
    seen_ += std::clamp((coversHero() ? COVERING : 1) - seen_, -COVER_FADE, COVER_FADE);
    const bool goes = died_ >= 0 && !ghost_.isPlayer();
    // Nothing happens in the first 250 ms after death. At 425 ms the share is 175 / 350, so the
    // body is half faded and 6 points down. Dead players stay lying.
    const float gone = goes ? std::clamp(float(now - died_ - FALLS) / (GONE - FALLS), 0.f, 1.f) : 0;
    figure_->setOpacity(int(255 * seen_ * (1 - gone)));
    figure_->setPosition(0, -SINKS * gone);
}

void ActorView::actionChanged() {
    int64_t now = UserData::millisecondNow();
    bool dead = ghost_.m_state == AVATAR_ACTION_DIE;
    // Only a change between living and dead gets in here, so further calls for a dead actor do not
    // start the fading again. A revived one gets back the opacity and place that frame() has taken
    // from him.
    if (dead != (died_ >= 0)) {
        died_ = dead ? now : -1;
        figure_->setOpacity(255);
        figure_->setPosition(0, 0);
        // Comes after died_ is set, because the ring depends on it.
        markFeet();
    }
    figure_->setAction(ghost_.m_state, shownDirection(), now);
}

// The dead fall to the side that they looked to. A boss shows as much of his face as he can.
int ActorView::shownDirection() {
    constexpr int UP = 0, RIGHT = 2, DOWN = 4, LEFT = 6;
    const int direction = ghost_.m_direction;
    // Returns before looksLeft_ is touched, so the side last looked to while alive decides.
    if (ghost_.m_state == AVATAR_ACTION_DIE) return looksLeft_ ? LEFT : RIGHT;
    // Up and down have no side and keep the last one; 5, 6 and 7 look left, 1, 2 and 3 right.
    if (direction % DOWN != UP) looksLeft_ = direction > DOWN;
    // A boss's slanting directions stay, and the straight ones are turned: up becomes 7 or 1,
    // while down, left and right become 5 or 3.
    if (!isBoss(ghost_) || direction % RIGHT != 0) return direction;
    if (direction == UP) return looksLeft_ ? LEFT + 1 : UP + 1;
    return looksLeft_ ? LEFT - 1 : RIGHT + 1;
}

void ActorView::dressChanged() {
    FigureLook look;
    // A transformation replaces the clothes, and further down it also keeps weapon and cloak from
    // being set.
    look.clothes = ghost_.bianshenResId > 0 ? ghost_.bianshenResId : ghost_.dress(AVATAR_TYPE_CLOTH);
    if (look.clothes <= 0 || !isAnimateBinExists("hum/cloth/" + std::to_string(look.clothes * 100))) {
        bool person = ghost_.isPlayer() || isMain();
        look.clothes = person                           ? (ghost_.mGender == SEX_FEMALE ? WOMAN : MAN)
                       : ghost_.mType == GHOST_TYPE_NPC ? SOME_TOWNSMAN
                                                        : SOME_MONSTER;
    }
    if (ghost_.bianshenResId <= 0)
        look.weapon = ghost_.dress(AVATAR_TYPE_WEAPON), look.cloak = ghost_.dress(AVATRA_TYPE_CLOAK);
    // Whoever rides wears his own clothes. A mount without a body is a car, which the driver's look names.
    if (ghost_.riding()) look.mount = ghost_.dress(AVATAR_TYPE_HORSE);
    if (ghost_.riding() && look.mount <= 0) look.car = ghost_.dress(AVATAR_TYPE_DRIVER);
    const bool boss = isBoss(ghost_);
    // The aura goes by the clothes finally chosen, so this has to follow the choice above. Others
    // than bosses get a height of 0 and no aura.
    figure_->setBulk(boss ? BOSS_HEIGHT : 0, boss ? art_->strip(auraOf(look.clothes), 0) : nullptr);
    figure_->setLook(look);
    prepared_ = false;
}

void ActorView::labelChanged() {
    auto user = GameData::userData();
    std::vector<Overhead::Line> lines;
    titles_ = showsTitles();
    Color color = nameColor(ghost_, user);
    float size = ghost_.isMonster() ? 13 : 15;
    lines.push_back({(titles_ ? ghost_.mNamePre : "") + ghost_.mName + ghost_.mNamePro, color, size});
    // Somebody who has only applied to a guild does not carry its name yet. The guild that rules
    // the city is written in gold.
    if (!ghost_.mGuildName.empty() && ghost_.mGuildTitle != GUILD_TITLE_TYPE_ENTERING) {
        bool rules = user && ghost_.mGuildName == user->mKingGuild;
        lines.push_back({"〔" + ghost_.mGuildName + "〕", rules ? GOLD : BLUE});
    }
    overhead_.setLines(lines);
}

// The marks follow the last digits of the flags.
void ActorView::flagsChanged() {
    // Flags of 11 or 21 end in 1 and give "?"; 10 or 110 end in 10 and give "!"; 20 gives no mark.
    bool done = ghost_.mNpcShowFlags % 10 == 1, offers = ghost_.mNpcShowFlags % 100 == 10;
    overhead_.setMark(done ? "?" : offers ? "!" : "", GOLD);
}

void ActorView::selectionChanged(bool on) {
    selected_ = on;
    markFeet();
}

void ActorView::markFeet() {
    Color color = ghost_.mType == GHOST_TYPE_NPC ? GREEN : ghost_.isPlayer() ? ORANGE : RED;
    // Called on selection as well as on death and revival, so a selected actor loses the ring when
    // it dies and gets it back when it lives again.
    figure_->setMark(selected_ && died_ < 0 ? ringOf(color) : nullptr);
}

void ActorView::injured(int change, bool critical) {
    int64_t now = UserData::millisecondNow();
    auto role = GameData::mainRole();
    const bool isOurs = isMain() || (role && isFriend(*role, ghost_));
    // Healing comes first, whoever is healed. A critical blow is marked as such only on others: on
    // the main character and his friends it counts as taken.
    auto kind = change > 0 ? Overhead::Blow::Healed
                : isOurs   ? Overhead::Blow::Taken
                : critical ? Overhead::Blow::Critical
                           : Overhead::Blow::Given;
    overhead_.addNumber(change, kind, sideOfNumber(), ghost_.mTx % 2 != 0, now);
    // Healing and a change of 0 do not flash.
    if (change < 0) figure_->flash(now);
}

// Away from the main character, to keep his face free; over and below him to both sides in turn. What would lie under a
// button goes to the other side.
int ActorView::sideOfNumber() {
    auto role = GameData::mainRole();
    if (!role) return side_;
    const Vec2 way = ghost_.m_pBodySprite->position() - role->m_pBodySprite->position();
    // More than 24 points to the right gives 1, to the left -1; in between the last side is turned
    // round, so numbers alternate.
    side_ = way.x > TILE_WIDTH / 2 ? 1 : way.x < -TILE_WIDTH / 2 ? -1 : -side_;
    // The touch lookup works with screen points, so the foot is found from the main character's
    // place on the screen plus the way between the two.
    auto isCovered = [&, foot = role->getSceenPosition() + way](int side) {
        return Engine::get().touches().widgetAt(Overhead::numberPlace(numbersStart(foot), side, numbersAside())) !=
               nullptr;
    };
    // When both sides lie under a button, the side stays as it was. The result is kept in side_,
    // from which the next number alternates.
    if (isCovered(side_) && !isCovered(-side_)) side_ = -side_;
    return side_;
}

void ActorView::cast(const StateInfo &what) {
    auto user = GameData::userData();
    // The option silences the skills of others; the main character's own are still shown.
    if (user && user->m_bHideSkillEffect > 0 && !isMain()) return;
    showSkill(art_, ghost_, what);
}

void ActorView::effect(int id) {
    constexpr int PLAYED_TWICE = 1011;
    // Number 1011 plays strip 10111, twice; the others run once.
    std::string path = "interface/animation/hum/effect/" + std::to_string(id * 10 + 1);
    const int times = id == PLAYED_TWICE ? 2 : 1;
    ghost_.m_pBodySprite->addChild(std::make_shared<EffectNode>(art_, path, times), EFFECT_ZORDER);
}

float ActorView::headHeight() const {
    return figure_->headHeight() + 2;
}

bool ActorView::isFigure() const {
    return died_ < 0 && ghost_.mType != GHOST_TYPE_NPC;
}

// People are known by their names: only in a fight they do without.
std::optional<SceneView::Room> ActorView::room() const {
    auto role = GameData::mainRole();
    // Other players make room only while the main character has a target; townsmen and the dead
    // never do.
    if (!isFigure() || (ghost_.isPlayer() && !(role && role->aim()))) return std::nullopt;
    return Room{1, 1, 1};
}

bool ActorView::isNamed() const {
    return died_ < 0 && !isOnPanel();
}

// The head of a boss reaches up to the panel that names the target and shows its health.
bool ActorView::isOnPanel() const {
    return selected_ && isBoss(ghost_);
}

bool ActorView::hasBar() const {
    // Without a maximum there is no share to show, and drawBar() relies on this check before it
    // divides. Things that take time to gather have no bar either.
    if (ghost_.mMaxHp <= 0 || !ghost_.alive() || isOnPanel() || ghost_.mType == GHOST_TYPE_NPC ||
        ghost_.mCollectTime > 0)
        return false;
    // Somebody at 100 of 100 shows a bar only when selected; at 80 it appears by itself.
    return isMain() || selected_ || ghost_.mHp < ghost_.mMaxHp;
}

void ActorView::drawBar(Renderer &renderer, const DrawState &state, Vec2 foot, float seconds) {
    if (!hasBar()) return;
    float share = std::clamp(float(ghost_.mHp) / float(ghost_.mMaxHp), 0.f, 1.f);
    DrawState own = state;
    own.opacity *= barOpacity();
    overhead_.drawBar(renderer, own, {foot.x, foot.y + headHeight()}, share, seconds);
}

// Those of a boss come from his shoulders, those of whoever stands far up from below the HUD.
Vec2 ActorView::numbersStart(Vec2 foot) const {
    constexpr float SHOULDER = 0.55f, BELOW_HUD = 225;  // from the screen's upper edge
    // With the foot at 300 and a head height of 100, numbers start at 400, or at 355 for a boss.
    // On a screen 640 high nothing starts above 415.
    const float head = foot.y + headHeight() * (isBoss(ghost_) ? SHOULDER : 1);
    return {foot.x, std::min(head, GameData::screen().height - BELOW_HUD)};
}
float ActorView::numbersAside() const {
    constexpr float HALF_WIDTH = 44;
    return isBoss(ghost_) ? HALF_WIDTH : 0;
}

void ActorView::drawNumbers(Renderer &renderer, const DrawState &state, Vec2 foot, int64_t now) {
    // The limit below the HUD counts in screen points, so the foot is taken to the screen, limited
    // there and brought back by the inverse transform.
    const Vec2 from = state.transform.inverse().apply(numbersStart(state.transform.apply(foot)));
    overhead_.drawNumbers(renderer, state, from, numbersAside(), now);
}

// The player never loses sight of his character. Where nobody covers it, the same picture lies on itself unseen.
void ActorView::drawThrough(Renderer &renderer, const DrawState &state, Vec2 foot) {
    constexpr float SEEN = 0.45f;
    if (!isMain()) return;
    DrawState own = state;
    own.transform = renderer.onPixelGrid(state.transform.translated(foot.x, foot.y));
    // A figure at full opacity is drawn again at 0.45.
    own.opacity *= SEEN * float(figure_->opacity()) / 255;
    figure_->drawBody(renderer, own);
}

// --- things on the ground

namespace {

// An icon that lies there: small, with a shadow, and a spark that wanders over it.
class LyingItem : public engine::Node {
public:
    LyingItem(std::shared_ptr<FigureArt> art, const std::string &icon)
        : art_(std::move(art)),
          icon_(art_->picture(icon)),
          shadow_(art_->picture("hum/shadow.png")),
          glint_(art_->strip("interface/animation/hum/effect/910001", 0)),
          start_(UserData::millisecondNow()) {}

protected:
    void draw(Renderer &renderer, const DrawState &state) override {
        constexpr float SIZE = 30;
        int64_t age = UserData::millisecondNow() - start_;
        // The hop is half a sine wave: 26 points high after 160 ms and back on the ground after
        // 320.
        float drop = std::clamp(float(age) / 320, 0.f, 1.f), hop = std::sin(drop * 3.14159f) * 26;  // it jumps out
        // Drawn with the plain state, so the shadow stays on the ground while the icon hops.
        art_->draw(*shadow_, renderer, state, {});
        if (art_->prepare(*icon_)) {
            const engine::Rect &area = icon_->area();
            // The longer side becomes 30 points: a picture of 60 x 40 is halved. The 1 keeps an
            // empty area from dividing by zero.
            float scale = SIZE / std::max({area.width, area.height, 1.f});
            DrawState own = state;
            // Centres the icon over the spot and sets its lower edge 3 points above the ground,
            // plus the hop.
            own.transform = state.transform.translated(-area.center().x * scale, 3 + hop - area.y * scale) *
                            engine::Affine{scale, 0, 0, scale, 0, 0};
            art_->draw(*icon_, renderer, own, {});
        }
        constexpr int64_t PERIOD = 2600;
        if (!glint_ || glint_->frames.empty()) return;
        // The spark runs once in each 2600 ms: ten frames of 0.1 seconds fill the first second,
        // and for the rest the frame number lies behind the strip and nothing is drawn.
        size_t frame = size_t(float(age % PERIOD) / 1000 / glint_->seconds);
        if (frame < glint_->frames.size())
            art_->draw(*glint_->frames[frame], renderer, state, {0, 16}, {255, 255, 255, 200});
    }

private:
    std::shared_ptr<FigureArt> art_;
    std::shared_ptr<Cutout> icon_, shadow_;
    std::shared_ptr<const Strip> glint_;
    int64_t start_;
};

}  // namespace

ItemView::ItemView(AliveGhost &ghost, std::shared_ptr<FigureArt> art) : SceneView(ghost, std::move(art)) {
    char icon[32];
    // Icon 37 becomes 00037.png, and a negative number counts as 0. The cast needs a real
    // ItemGhost, which makeActorView() has checked.
    std::snprintf(icon, sizeof icon, "%05d.png", std::max(0, static_cast<ItemGhost &>(ghost).m_iconID));
    ghost.m_pBodySprite->addChild(std::make_shared<LyingItem>(art_, icon));
    labelChanged();
}

// A treasure floats at the main character's right shoulder: what lies there is drawn above it.
void ItemView::frame(int64_t) {
    constexpr float NEAREST = 24, FARTHEST = 80, HIGHEST = 70;  // points from his feet
    auto role = GameData::mainRole();
    if (!role) return;
    const engine::Node &hero = *role->m_pBodySprite;
    const Vec2 way = ghost_.m_pBodySprite->position() - hero.position();
    const bool isBeside = way.x > NEAREST && way.x < FARTHEST && way.y > -TILE_HEIGHT && way.y < HIGHEST;
    // Only while the main character carries the treasure, and only for things within that box, is
    // the depth tied to his. Everything else sorts by its own place, below everybody.
    const int z =
        isBeside && hero.childByTag(TREASURE) ? hero.z() + 1 : depthOf(ghost_.getSpritePosition()) + BELOW_EVERYBODY;
    if (ghost_.m_pBodySprite->z() != z) ghost_.m_pBodySprite->setZ(z);
}

void ItemView::labelChanged() {
    auto &item = static_cast<ItemGhost &>(ghost_);
    auto user = GameData::userData();
    auto def = user ? user->findOrMakeItemDef(item.mMapItemType) : nullptr;
    // Type 0 is gold before any definition is asked; an unknown definition or one without a colour
    // leaves the name white.
    Color color = item.mMapItemType == 0 ? GOLD : def && def->mColor ? qualityColor(def->mColor) : WHITE;
    overhead_.setLines({{ghost_.mName, color}});
}

PortalView::PortalView(AliveGhost &ghost, std::shared_ptr<FigureArt> art) : SceneView(ghost, std::move(art)) {
    // EffectNode takes a number of rounds, so a very large one stands for no end: 1048576 rounds
    // of one second would last twelve days.
    constexpr int FOREVER = 1 << 20;
    ghost.m_pBodySprite->addChild(std::make_shared<EffectNode>(art_, "interface/animation/hum/effect/101", FOREVER));
    labelChanged();
}

void PortalView::labelChanged() {
    // The description goes before the name, which serves only when there is none.
    overhead_.setLines({{ghost_.mDespStr.empty() ? ghost_.mName : ghost_.mDespStr, BLUE}});
}

std::unique_ptr<GhostView> makeActorView(AliveGhost &ghost) {
    auto art = FigureArt::get();
    // Portals are told by their type and items by their class; whatever is left, townsmen
    // included, is shown as a figure.
    if (ghost.mType == GHOST_TYPE_TRANSFROM) return std::make_unique<PortalView>(ghost, art);
    if (dynamic_cast<ItemGhost *>(&ghost)) return std::make_unique<ItemView>(ghost, art);
    return std::make_unique<ActorView>(ghost, art);
}
