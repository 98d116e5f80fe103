/*
 * Turns a cast into effect nodes on the layer that holds the caster's body. showSkill finds the
 * skill's row in SHOWS and builds a Stage, which fixes start, target and heading; play then adds
 * the nodes in the pattern of the row's Way. The Stage is gone when the call returns while the
 * nodes play on, so whatever happens later, such as the end of a flight, must carry its own
 * copies.
 */
#include "native/view/SkillShow.h"

#include "native/view/EffectNode.h"
#include "native/world/AliveGhost.h"
#include "native/world/GameData.h"
#include "native/world/GhostManager.h"
#include "native/world/StateInfo.h"
#include "native/world/UserData.h"

using engine::Node;
using engine::Vec2;
using namespace resmng;

namespace {

constexpr float CLAW = 0.6f;  // a pack's blows would hide whom they strike
constexpr float CHEST = 34;   // points above the feet, where things fly

enum class Way : uint8_t {
    Slash,   // before the caster, towards the target
    Self,    // on the caster
    Target,  // on the target or its tile
    Flight,  // from the caster to the target, ending in `then`
    Line,    // one after another along the way
    Cross,   // on the tile and its four neighbours, for a while
    Ring,    // round the caster
    Storm,   // here and there around the target
};

// `skill` is both the key that a cast is compared with and the source of the effect's path. With
// `then` at 0 a flight ends without a further effect.
struct Show {
    int skill;
    Way way;
    int64_t delay = 0;  // milliseconds after the cast begins
    int times = 1;
    int then = 0;  // the skill whose effect ends a flight
};

// The first row that matches is played, and a skill without a row shows nothing. The values follow
// the order of Show's fields, so a row that names `then` must also give `times`.
constexpr Show SHOWS[] = {
    {SKILL_TYPE_YiBanGongJi, Way::Slash, 180},
    {SKILL_TYPE_JiChuJianShu, Way::Slash, 180},
    {SKILL_TYPE_GongShaJianShu, Way::Slash, 180},
    {SKILL_TYPE_CiShaJianShu, Way::Slash, 180},
    {SKILL_TYPE_BanYueWanDao, Way::Slash, 160},
    {SKILL_TYPE_YeManChongZhuang, Way::Target, 200},
    {SKILL_TYPE_LieHuoJianFa, Way::Target, 220},
    {SKILL_TYPE_PoTianZhan, Way::Slash, 180},
    {SKILL_TYPE_ZhuRiJianFa, Way::Line, 160},

    {SKILL_TYPE_HuoQiuShu, Way::Flight, 260, 1, SKILL_TYPE_KangJuHuoHuan},
    {SKILL_TYPE_DaHuoQiu, Way::Flight, 260, 1, SKILL_TYPE_BaoLieHuoYan},
    {SKILL_TYPE_KangJuHuoHuan, Way::Self, 200},
    {SKILL_TYPE_YouHuoZhiGuang, Way::Target, 250},
    {SKILL_TYPE_DiYuHuo, Way::Line, 200},
    {SKILL_TYPE_LeiDianShu, Way::Target, 260},
    {SKILL_TYPE_ShunJianYiDong, Way::Self, 0},
    {SKILL_TYPE_BaoLieHuoYan, Way::Target, 260},
    {SKILL_TYPE_HuoQiang, Way::Cross, 260, 6},
    {SKILL_TYPE_JiGuangDianYing, Way::Line, 200},
    {SKILL_TYPE_DiYuLeiGuang, Way::Ring, 200},
    {SKILL_TYPE_MoFaDun, Way::Self, 200, 2},
    {SKILL_TYPE_ShengYanShu, Way::Target, 260},
    {SKILL_TYPE_BingPaoXiao, Way::Storm, 260},
    {SKILL_TYPE_HuoLongQiYan, Way::Cross, 260},
    {SKILL_TYPE_LiuXingHuoYu, Way::Storm, 200},

    {SKILL_TYPE_ZhiYuShu, Way::Target, 200},
    {SKILL_TYPE_JinShenLiZhanFa, Way::Self, 200},
    {SKILL_TYPE_ShiDuShu, Way::Target, 260},
    {SKILL_TYPE_LingHunHuoFu, Way::Flight, 260, 1, SKILL_TYPE_JinShenLiZhanFa},
    {SKILL_TYPE_YinShenShu, Way::Self, 100},
    {SKILL_TYPE_JiTiYinShenShu, Way::Target, 200},
    {SKILL_TYPE_YouLingDun, Way::Target, 200},
    {SKILL_TYPE_ShenShengZhanJiaShu, Way::Target, 200},
    {SKILL_TYPE_QunTiZhiLiao, Way::Cross, 200},
    {SKILL_TYPE_ZhaoHuanKuLou, Way::Self, 150},
    {SKILL_TYPE_ZhaoHuanShenShou, Way::Self, 150},
    {SKILL_TYPE_ZhaoHuanYueLing, Way::Self, 150},
    {SKILL_TYPE_QiGongBo, Way::Ring, 200},
    {SKILL_TYPE_MonArrow, Way::Flight, 240},
};

constexpr float FLIGHT_SPEED = 560;  // points a second

// The number is the skill's times ten plus one: skill 12 would lead to 121.
std::string pathOf(int skill) {
    return "interface/animation/hum/effect/" + std::to_string(skill * 10 + 1);
}

// One cast, on the layer of the actors.
class Stage {
public:
    // Both ends start at the caster, so a cast that names neither an actor nor a tile plays where
    // he stands.
    Stage(const std::shared_ptr<FigureArt> &art, AliveGhost &caster, const StateInfo &cast, Node &layer)
        : art_(art), layer_(layer), from_(caster.m_pBodySprite->position()), to_(from_) {
        if (caster.isMonster()) sweep_ = CLAW;
        auto user = GameData::userData();
        auto target =
            user && user->m_pGhostManager && cast.pid ? user->m_pGhostManager->getGhostById(cast.pid) : nullptr;
        // An actor that can be found goes before the tile, so the effect meets him where his body
        // is now. A tile of 0, 0 counts as none.
        if (target)
            to_ = target->m_pBodySprite->position();
        else if (cast.ptx > 0 || cast.pty > 0)
            to_ = flipped(feetOf({cast.ptx, cast.pty}));
        Vec2 way = to_ - from_;
        // Target and caster on the same spot give no direction, and dividing by that length would
        // fail. The caster's facing is used instead.
        if (way.length() < 1) way = stepOf(caster.m_direction);
        heading_ = way * (1 / way.length());
    }

    void play(const Show &show) {
        const Vec2 tile{TILE_WIDTH, TILE_HEIGHT};
        switch (show.way) {
            case Way::Slash: {
                Node *slash = add(show, from_ + Vec2{heading_.x * 24, heading_.y * 18 + 1}, 14);
                // A negative x scale mirrors the slash to the left. The margin of 0.2 leaves blows
                // that go almost straight up or down unmirrored.
                slash->setScale(heading_.x < -0.2f ? -sweep_ : sweep_, sweep_);
                break;
            }
            case Way::Self:
                add(show, from_ + Vec2{0, -1});
                break;
            case Way::Target:
                add(show, to_ + Vec2{0, -1});
                break;
            case Way::Line:
                // Starts at 1, so that nothing opens on the caster himself. With a row's delay of
                // 200 the five effects begin after 270, 340, 410, 480 and 550 milliseconds, each a
                // tile's measure further along the heading.
                for (int i = 1; i <= 5; ++i)
                    add(show, from_ + Vec2{heading_.x * tile.x, heading_.y * tile.y} * float(i), 0, 70 * i);
                break;
            case Way::Cross:
                // The middle opens first and the four neighbours 40 milliseconds later, since
                // their coordinates add up to 1.
                for (auto [x, y] : {std::pair{0, 0}, {1, 0}, {-1, 0}, {0, 1}, {0, -1}})
                    add(show, to_ + Vec2{float(x) * tile.x, float(y) * tile.y}, 0, 40 * (std::abs(x) + std::abs(y)));
                break;
            case Way::Ring:
                // One for each direction, 1.4 steps away; the ring closes within 140 milliseconds.
                for (int i = 0; i < 8; ++i) add(show, from_ + stepOf(i) * 1.4f, 0, 20 * i);
                break;
            case Way::Storm:
                for (auto [x, y] :
                     {std::pair{0.f, 0.f}, {1.3f, 0.6f}, {-1.2f, 0.9f}, {0.8f, -1.2f}, {-1.f, -0.9f}, {0.1f, 1.5f}})
                    add(show, to_ + Vec2{x * tile.x, y * tile.y}, 0, int64_t(std::abs(x * 130 + y * 70)));
                break;
            case Way::Flight:
                fly(show);
                break;
        }
    }

private:
    static Vec2 stepOf(int direction) {
        Tile step = DIRECTION_STEP[validDirection(direction)];
        // Rows of tiles count downwards while y on the layer grows upwards, hence the minus.
        return {float(step.x * TILE_WIDTH), float(-step.y * TILE_HEIGHT)};
    }

    static void place(Node &layer, const std::shared_ptr<EffectNode> &effect, Vec2 at) {
        effect->setPosition(at);
        // The z comes from the spot itself, so an effect is sorted among the actors by where it
        // stands, one step in front of whoever has the plain depth of that spot.
        layer.addChild(effect, depthOf(flipped(at)) + 1);
    }

    // `later` is added to the row's own delay. The returned pointer doesn't own the node, which
    // now belongs to the layer; use it only to finish the setup.
    Node *add(const Show &show, Vec2 at, float height = 0, int64_t later = 0) {
        auto effect = std::make_shared<EffectNode>(art_, pathOf(show.skill), show.times);
        effect->setDelay(show.delay + later);
        effect->setHeight(height);
        place(layer_, effect, at);
        return effect.get();
    }

    void fly(const Show &show) {
        auto missile = std::make_shared<EffectNode>(art_, pathOf(show.skill));
        missile->setDelay(show.delay);
        missile->setHeight(CHEST);
        place(layer_, missile, from_);
        // The layer may be gone before the missile lands, so it is held weakly and looked up again
        // on arrival.
        std::weak_ptr<Node> layer = layer_.weak_from_this();
        // Copies only, no `this`: the Stage has ended by then. The goal is the point taken at the
        // cast, so the missile doesn't follow a target that walks away. At 560 points a second,
        // 280 points take half a second.
        missile->flyTo(to_, FLIGHT_SPEED, [layer, art = art_, to = to_, then = show.then] {
            auto stage = layer.lock();
            if (stage && then) place(*stage, std::make_shared<EffectNode>(art, pathOf(then)), to);
        });
    }

    const std::shared_ptr<FigureArt> &art_;
    Node &layer_;
    Vec2 from_, to_, heading_;
    float sweep_ = 1;  // of a blow, against a man's
};

}  // namespace

void showSkill(const std::shared_ptr<FigureArt> &art, AliveGhost &caster, const StateInfo &cast) {
    // A caster whose body is on no layer has nowhere to show effects.
    Node *layer = caster.m_pBodySprite->parent();
    if (!layer) return;
    for (const Show &show : SHOWS)
        if (show.skill == cast.skilltype) return Stage(art, caster, cast, *layer).play(show);
}
