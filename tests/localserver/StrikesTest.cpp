// Who may strike whom: one answer for every way to strike, also when things change in the middle of a fight.
#include "localserver/Answers.h"
#include "localserver/Carts.h"
#include "localserver/Growth.h"
#include "localserver/Together.h"
#include "localserver/character/Guilt.h"
#include "localserver/world/Npc.h"
#include "localserver/world/Strikes.h"
#include "localserver/world/Stroller.h"
#include "localserver/world/World.h"

using namespace NetProtocol;
using namespace resmng;

namespace localserver {
namespace {

// Filled as players sign in, the latest under each name replacing the one before. The fixture
// looks both up with at(), so they must have signed in by the time its own constructor runs.
std::map<std::string, Player *> players;
const Greetings greetings{{[](Player &player) { players[player.name] = &player; }}};

struct Way {
    const char *name;
    int skill;  // 0: his beasts do it
};
// The last three go on by themselves.
constexpr Way WAYS[]{{"a blow", SKILL_TYPE_YiBanGongJi},
                     {"a skill that strikes around", SKILL_TYPE_DiYuLeiGuang},
                     {"beasts", 0},
                     {"burning ground", SKILL_TYPE_HuoQiang},
                     {"poison", SKILL_TYPE_ShiDuShu}};

// Sets him against three victims: her, her beast and her cart. begin() restores the scene,
// strike() lets him try once by the given way, and hurt() repeats that while time runs and counts
// who suffered. The world is shared by all rows of a test, so each row starts with begin() or
// restores what it needs itself.
class Strikes : public Together {
protected:
    static constexpr Tile HIS_PLACE{64, 44}, HER_PLACE{66, 44}, IN_THE_VILLAGE{58, 44};  // two steps from the safe area
    static constexpr int HEALTH = 1'000'000;

    Strikes() : striker(players.at(he.name)), struck(players.at(she.name)) {
        for (Player *one : {striker, struck}) one->goTo("v02", HIS_PLACE);
        for (auto actors = striker->map->actors(); const auto &[id, actor] : actors)
            if (actor.get() != striker && actor.get() != struck) striker->map->remove(*actor);
        // Gives him the skills of other jobs too, so that one striker can try every way.
        for (const Way &way : WAYS)
            if (way.skill && !striker->skill(way.skill)) striker->me.skills.push_back({.id = way.skill});
        // One beast for each victim: strike() pairs them by index. They are on no map until
        // begin() puts them there.
        for (int i = 0; i < 3; ++i) beasts.push_back(makeMonster("神兽", HIS_PLACE, 1, striker->self<Fighter>()));
        victims = {struck->self<Fighter>(), makeMonster("神兽", HER_PLACE, 1, struck->self<Fighter>()),
                   std::make_shared<Cart>(CARTS[0], CART_LEVEL, HER_PLACE, struck->self<Fighter>())};
    }

    // He stands before her, her beast and her cart, which bear any blow and give none back.
    void begin(const Way &way) {
        ground.run(6);  // until the last fire is out
        // The row before may have left him dead, on another map or in the village; these three
        // steps undo each of that.
        if (!striker->alive()) striker->revive(false);
        striker->goTo("v02", HIS_PLACE);
        striker->tile = HIS_PLACE;
        // His beasts are present only when they are the way to strike, or they could hurt someone
        // while a skill is being tried.
        for (const auto &beast : beasts) way.skill ? striker->map->remove(*beast) : striker->map->add(beast, HIS_PLACE);
        for (int i : {0, 1, 2}) {
            Fighter &victim = *victims[size_t(i)];
            if (&victim != struck) striker->map->add(victims[size_t(i)], HER_PLACE);
            // She stands on HER_PLACE itself, her beast one tile to one side at y 45 and her cart
            // to the other at y 43.
            victim.tile = HER_PLACE + Tile{0, i == 2 ? -1 : i};
            victim.powers.maxHp = HEALTH;
            victim.setStatus(PARALYSIS, 600);
        }
    }
    void strike(const Way &way) {
        for (size_t i = 0; i < victims.size(); ++i) {
            // Beasts get an order only where striking is allowed at that moment, but may still
            // hold it when things change. A skill is ordered in any case, so there the refusal has
            // to come from the server.
            if (!way.skill && mayAttack(*striker, *victims[i])) beasts[i]->attackNext(*victims[i]);
            if (!way.skill) continue;
            striker->restingSkills.clear();
            striker->mp = 1000;
            Packet order = Packet::scratch(way.skill, victims[i]->tile.x, victims[i]->tile.y, victims[i]->id);
            Answers::find([](const Answer &row) { return row.request == cReqUseSkill; })->answer(*striker, order);
        }
    }
    // How many of the three lose health within some seconds; it ends as soon as all have.
    int hurt(const Way &way, int seconds) {
        std::set<Fighter *> hurt;
        for (const auto &victim : victims) victim->hp = HEALTH;
        for (int tenth = 0; tenth < seconds * 10 && hurt.size() < victims.size(); ++tenth) {
            // Strikes once a second, at tenths 0, 10, 20 and so on, but looks at the victims every
            // tenth.
            if (tenth % 10 == 0) strike(way);
            ground.run(0.1);
            for (const auto &victim : victims)
                if (std::exchange(victim->hp, HEALTH) < HEALTH) hurt.insert(victim.get());
        }
        return int(hurt.size());
    }

    void setMode(int mode) {
        he.send(cReqChangeAttackMode, mode);
        he.settle();
    }

    Player *striker, *struck;
    // Held here because the beasts are taken off the map for most ways and must outlive that.
    std::vector<std::shared_ptr<Monster>> beasts;
    std::vector<std::shared_ptr<Fighter>> victims;
};

TEST_F(Strikes, AreAskedForAtEachBlow) {
    he.send(cReqCreateGuild, "凌霄阁", 0);
    // Her request and his answer to it come from two clients; settling in between keeps them in
    // that order.
    const auto joinGuild = [this] {
        she.send(cReqJoinGuild, "凌霄阁", 0);
        she.settle();
        he.send(cReqChangeGuildMemberTitle, "凌霄阁", she.name, 1);
    };
    const auto leaveTeam = [this] {
        for (Somebody *one : {&he, &she}) one->send(cReqLeaveGroup);
    };
    // The order of the rows matters: guilt, team and guild made by one row are what a later one
    // starts from and takes away. At the end she is guiltless and without team or guild again, so
    // the next way can go through the same table.
    const struct {
        const char *change;
        int mode;
        bool may;  // before it; afterwards it is the other way round
        std::function<void()> happens;
    } CHANGES[]{
        {"peace", TAG_ALL_STATE, true, [&] { setMode(TAG_PEACE_STATE); }},
        {"no peace any more", TAG_PEACE_STATE, false, [&] { setMode(TAG_CAMP_STATE); }},
        {"only the guilty", TAG_ALL_STATE, true, [&] { setMode(TAG_PK_STATE); }},
        {"she is guilty", TAG_PK_STATE, false, [&] { setPkValue(*struck, 1); }},
        {"she atones", TAG_PK_STATE, true, [&] { setPkValue(*struck, 0); }},
        {"one team", TAG_GROUP_STATE, true, [&] { teamUp(); }},
        {"no team any more", TAG_GROUP_STATE, false, leaveTeam},
        {"one guild", TAG_GUILD_STATE, true, joinGuild},
        {"another mode for fellows", TAG_GUILD_STATE, false, [&] { setMode(TAG_GROUP_STATE); }},
        {"no guild any more", TAG_GUILD_STATE, false, [&] { she.send(cReqLeaveGuild); }},
        {"he enters the village", TAG_ALL_STATE, true, [&] { striker->tile = IN_THE_VILLAGE; }},
        {"he leaves the map", TAG_ALL_STATE, true, [&] { striker->goTo("v105"); }},
        {"he dies", TAG_ALL_STATE, true, [&] { he.command("die"); }},
    };
    for (const Way &way : WAYS) {
        for (const auto &row : CHANGES) {
            SCOPED_TRACE(std::string(way.name) + ", " + row.change);
            begin(way);
            setMode(row.mode);
            // Where striking is allowed, up to ten seconds are given for all three to be hurt;
            // otherwise one second must pass without harm.
            EXPECT_EQ(hurt(way, row.may ? 10 : 1), row.may ? 3 : 0) << "before";
            row.happens();
            settle();
            // Fire, poison and beasts from the first half may still be at work here, so this also
            // shows that they stop hurting once the change has come.
            EXPECT_EQ(hurt(way, row.may ? 2 : 10), row.may ? 0 : 3) << "afterwards";
        }
    }
}

TEST_F(Strikes, OnlyWhoKillsAnInnocentThatHasDoneHimNothingIsAMurderer) {
    constexpr const char *FIELD = "v02", *CAVE = "115", *BRAWL = "duobao";
    const struct {
        const char *map;
        bool sheBegins, byBeast, isMurder;
    } CASES[]{{FIELD, false, false, true},
              {CAVE, false, true, true},
              {FIELD, true, false, false},
              {FIELD, true, true, false},
              {BRAWL, false, false, false}};
    for (Somebody *one : {&he, &she}) one->send(cReqChangeAttackMode, TAG_ALL_STATE);
    settle();
    for (const auto &row : CASES) {
        SCOPED_TRACE(std::string(row.map) + (row.sheBegins ? ", she began" : "") + (row.byBeast ? ", his beast" : ""));
        ground.run(61);
        // Clears the guilt of the row before, so that the check below sees only what this killing
        // brought.
        setPkValue(*striker, 0);
        for (Player *one : {striker, struck}) one->goTo(row.map, HIS_PLACE);
        striker->map->add(beasts[0], striker->tile);
        if (row.sheBegins) struck->strike(*striker);
        // With one point of health left, the first blow that hits kills; the other tries are for
        // blows that miss.
        for (int blow = 0; blow < 50 && struck->alive(); ++blow) {
            struck->hp = 1;
            row.byBeast ? beasts[0]->strike(*struck) : striker->strike(*struck);
        }
        ASSERT_FALSE(struck->alive());
        ground.run(130);
        EXPECT_EQ(pkStateOf(striker->me) > 0, row.isMurder) << "also minutes later";
        struck->revive(false);
    }
    she.send(cReqFriendFresh);
    ASSERT_TRUE(she.await(cResFriendChange));
    EXPECT_EQ(she.last.read_string(), he.name) << "her enemy, not his beast";
}

TEST_F(Strikes, PeopleOfOneSideAreSafeFromOneAnother) {
    striker->goTo("v103");
    const Npc *envoy = striker->map->nearest<Npc>({}, INT32_MAX, [](Npc &npc) { return npc.name == "战场使者"; });
    ASSERT_TRUE(envoy);
    // Goes to the envoy's own tile first, then talks to him; the talk takes him to another map, so
    // the two sides are looked up on striker->map only after that.
    striker->goTo("v103", envoy->tile);
    he.send(cReqNPCTalk, envoy->id, "jrsmzc");
    he.settle();
    auto *ally = striker->map->nearest<Stroller>({}, INT32_MAX, [](Stroller &) { return true; });
    auto *foe = striker->map->nearest<Foe>({}, INT32_MAX, [](Foe &) { return true; });
    ASSERT_TRUE(ally && foe);
    // Elsewhere the first of these modes lets him attack a stroller; here the side decides,
    // whatever the mode.
    for (int mode : {TAG_ALL_STATE, TAG_GUILD_STATE, TAG_CAMP_STATE}) {
        setMode(mode);
        EXPECT_FALSE(mayAttack(*striker, *ally)) << mode;
        EXPECT_TRUE(mayAttack(*striker, *foe)) << mode;
    }
}

}  // namespace
}  // namespace localserver
