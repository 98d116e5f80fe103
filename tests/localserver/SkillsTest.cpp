// What a skill's description promises, measured.
#include <algorithm>
#include <numeric>

#include "localserver/Answers.h"
#include "localserver/Carts.h"
#include "localserver/PlainClient.h"
#include "localserver/Player.h"
#include "localserver/world/Monster.h"
#include "localserver/world/Strikes.h"
#include "localserver/world/Stroller.h"
#include "localserver/world/World.h"

using namespace NetProtocol;
using namespace resmng;

namespace localserver {
namespace {

constexpr int TRIES = 400, ATTACK = 1000;

// Set anew by the greeting whenever a player signs in, so it is of use only after enter(); what an
// earlier test left here belongs to that test's world.
Player *caster = nullptr;
const Greetings greetings{{[](Player &player) { caster = &player; }}};

// Damage of many blows; those that missed are left out.
struct Blows {
    // Must not be empty when the methods below are called: there would be no least or most, and
    // the average would divide by zero. Skills::blows() sees to that.
    std::vector<int> damages;

    int least() const { return std::ranges::min(damages); }
    int most() const { return std::ranges::max(damages); }
    int average() const { return std::accumulate(damages.begin(), damages.end(), 0) / int(damages.size()); }
};

// Each test gets a world and a client of its own. enter() prepares the caster, foe() sets up
// victims, use() works one skill, and blows() repeats it and collects the damage. enter() may be
// called again within a test to change the job or the level; foes are set up after it, since it
// clears the field.
class Skills : public testing::Test {
protected:
    // On an empty field, with an attack that is always the same.
    void enter(int job, int skillLevel = 1) {
        client.signIn("skills");
        ground.server->command("enter 80 " + std::to_string(job));
        ASSERT_TRUE(client.await(cNotifyChangeCombatGS));
        ground.server->command("go v106");
        for (LearntSkill &skill : caster->me.skills) skill.level = skill.id == SKILL_TYPE_YiBanGongJi ? 0 : skillLevel;
        // Has to come before the powers are set by hand below, because it works them out again
        // from the skills.
        caster->recount();
        place = caster->map->ground.nearestFree({caster->map->ground.width() / 2, caster->map->ground.height() / 2});
        // The loop runs over a copy, so that removing actors from the map doesn't disturb it.
        for (auto actors = caster->map->actors(); const auto &[id, actor] : actors)
            if (actor.get() != caster) actor->map->remove(*actor);
        Powers &powers = caster->powers;
        // Least and most are equal, so any spread in the damage comes from the skill and not from
        // the attack.
        powers.attack = powers.magic = powers.spirit = {ATTACK, ATTACK};
        powers.critical = powers.luck = 0;
        powers.accuracy = 1000;
    }
    // It neither moves nor strikes back. The field is free to the east.
    Monster &foe(int steps, int armour = 0) {
        auto one = makeMonster("黑熊", place, 1);
        one->powers = {.maxHp = 1'000'000'000, .armour = {armour, armour}, .magicArmour = {armour, armour}};
        // Far more than all the blows of a test take away, so no foe dies while it is measured.
        one->hp = one->powers.maxHp;
        caster->map->add(one, eastwards(steps));
        one->setStatus(PARALYSIS, 100'000);
        return *one;
    }
    Tile eastwards(int steps) const { return place + Tile{steps, 0}; }

    // Undoes what the last use left behind (the rest, the mana spent, a caster moved from his
    // place), so that a skill can be used hundreds of times in a row. Without a victim it is aimed
    // at the caster's own tile, with 0 as the id.
    void use(int skill, const Fighter *victim = nullptr) {
        caster->restingSkills.clear();
        for (LearntSkill &skill : caster->me.skills) skill.exp = 0;  // no level is gained on the way
        caster->mp = 1000;
        caster->tile = place;
        const Tile target = victim ? victim->tile : place;
        Packet request = Packet::scratch(skill, target.x, target.y, victim ? victim->id : 0);
        // Calls the server's own answer to the request directly, so its immediate effects can be
        // read as soon as use() returns, without running the world.
        Answers::find([](const Answer &row) { return row.request == cReqUseSkill; })->answer(*caster, request);
    }
    // `suffering` is the victim unless told otherwise.
    Blows blows(int skill, Monster &victim, const Monster *suffering = nullptr) {
        // The blow is aimed at `victim`, but the health watched may be that of a bystander, which
        // shows whom else a skill reaches.
        const Monster &measured = suffering ? *suffering : victim;
        const Tile itsPlace = victim.tile;
        Blows blows;
        for (int i = 0; i < TRIES; ++i) {
            const int before = measured.hp;
            use(skill, &victim);
            if (measured.hp != before) blows.damages.push_back(before - measured.hp);
            // A skill may have pushed the victim away; the next blow has to find it at the same
            // distance.
            victim.tile = itsPlace;
        }
        // If nothing hit, one blow of 0 stands for them all: the expectations then fail with a
        // number instead of working on an empty list.
        if (blows.damages.empty()) blows.damages = {0};
        return blows;
    }

    ::Ground ground;
    // Declared after the world it is connected to, and therefore destroyed before it.
    PlainClient client{ground};
    Tile place;
};

TEST_F(Skills, BlowsAreAsHardAsPromised) {
    constexpr int FLAME = 1801, HIGH_FLAME = 2601, STORM = 1371, HIGH_STORM = 1621;
    const struct {
        int job, skill, level, least, most;
    } CASES[]{
        {CARRER_ZS, SKILL_TYPE_LieHuoJianFa, 1, FLAME, FLAME},
        {CARRER_ZS, SKILL_TYPE_LieHuoJianFa, 3, HIGH_FLAME, HIGH_FLAME},
        {CARRER_ZS, SKILL_TYPE_PoTianZhan, 1, FLAME + 200, FLAME + 1500},
        {CARRER_ZS, SKILL_TYPE_PoTianZhan, 3, HIGH_FLAME + 200, HIGH_FLAME + 1500},
        {CARRER_ZS, SKILL_TYPE_ZhuRiJianFa, 1, FLAME + 800, FLAME + 3000},
        {CARRER_FS, SKILL_TYPE_BingPaoXiao, 1, STORM, STORM},
        {CARRER_FS, SKILL_TYPE_HuoLongQiYan, 1, STORM + 50, STORM + 150},
        {CARRER_FS, SKILL_TYPE_LiuXingHuoYu, 3, HIGH_STORM + 200, HIGH_STORM + 300},
    };
    for (const auto &row : CASES) {
        SCOPED_TRACE("skill " + std::to_string(row.skill) + " of level " + std::to_string(row.level));
        enter(row.job, row.level);
        const Blows hard = blows(row.skill, foe(1));
        EXPECT_GE(hard.least(), row.least);
        EXPECT_LE(hard.most(), row.most);
        // For 2001 to 3301 the range is 1300, so the hardest and the weakest of the blows must lie
        // at least 1170 apart. Where least equals most this asks for nothing.
        EXPECT_GE(hard.most() - hard.least(), (row.most - row.least) * 9 / 10) << "all of the range is drawn";
        // For 2001 to 3301 the average must be 2651, give or take 131. The 1 added leaves some
        // tolerance where the range is empty.
        if (row.level == 1) EXPECT_NEAR(hard.average(), (row.least + row.most) / 2, (row.most - row.least) / 10 + 1);
    }
}

TEST_F(Skills, AWarriorsOthersWorkOnHisPlainBlows) {
    enter(CARRER_ZS);
    // One right before him, one behind it whose armour equals his whole attack, and one that
    // starts on his own tile and is moved to his side in the next line.
    Monster &near = foe(1), &far = foe(2, ATTACK), &beside = foe(0);
    beside.tile = place + Tile{0, 1};
    const Blows plain = blows(SKILL_TYPE_YiBanGongJi, near);
    // A lunge is known by its damage, 1007 instead of 1001. About one blow in six should be one:
    // of 400 that hit, between 47 and 86.
    const auto lunges = std::ranges::count(plain.damages, ATTACK + 1 + 6);
    EXPECT_NEAR(double(lunges) / double(plain.damages.size()), 0.1667, 0.05);
    EXPECT_EQ(far.hp, far.powers.maxHp);
    EXPECT_EQ(beside.hp, beside.powers.maxHp);

    // Used without a victim, this changes the plain blows that follow; the same blows left `far`
    // unhurt above.
    use(SKILL_TYPE_CiShaJianShu);
    EXPECT_EQ(blows(SKILL_TYPE_YiBanGongJi, near, &far).most(), 601) << "past the first enemy, and through armour";
    EXPECT_EQ(blows(SKILL_TYPE_YiBanGongJi, far).most(), 601);
    use(SKILL_TYPE_BanYueWanDao);
    EXPECT_EQ(blows(SKILL_TYPE_YiBanGongJi, near, &beside).most(), 751);
}

TEST_F(Skills, PushesGoAsFarAndAsOftenAsPromised) {
    // Counts how many tiles east of its starting place the victim ends up after each use. The key
    // 0 stands for no push at all, and asking for it with [] gives 0 if that never happened.
    auto distances = [this](int skill) {
        Monster &victim = foe(1);
        std::map<int, int> counts;
        for (int i = 0; i < TRIES; ++i) {
            use(skill, &victim);
            ++counts[victim.tile.x - eastwards(1).x];
            victim.tile = eastwards(1);
        }
        return counts;
    };
    enter(CARRER_ZS);
    // 240 of the 400 tries should leave the victim where it was, give or take 40; at level 3 it is
    // 80.
    EXPECT_NEAR(distances(SKILL_TYPE_YeManChongZhuang)[0], TRIES * 60 / 100, TRIES / 10) << "40 in 100 are pushed";
    enter(CARRER_ZS, 3);
    EXPECT_NEAR(distances(SKILL_TYPE_YeManChongZhuang)[0], TRIES * 20 / 100, TRIES / 10);
    enter(CARRER_FS);
    EXPECT_EQ(distances(SKILL_TYPE_KangJuHuoHuan)[0], 0);
    enter(CARRER_DS);
    const std::map<int, int> pushed = distances(SKILL_TYPE_QiGongBo);
    // Three different distances with 1 as the least and 3 as the greatest: each of 1, 2 and 3
    // occurs, and no try fails to push.
    EXPECT_EQ(pushed.size(), 3u);
    EXPECT_EQ(pushed.begin()->first, 1);
    EXPECT_EQ(pushed.rbegin()->first, 3);
}

TEST_F(Skills, FireAndPoisonGoOnHurting) {
    const struct {
        int job, skill, seconds;
    } CASES[]{{CARRER_FS, SKILL_TYPE_HuoQiang, 4},
              {CARRER_FS, SKILL_TYPE_HuoLongQiYan, 3},
              {CARRER_FS, SKILL_TYPE_LiuXingHuoYu, 5},
              {CARRER_DS, SKILL_TYPE_ShiDuShu, 14}};
    for (const auto &row : CASES) {
        SCOPED_TRACE(row.skill);
        enter(row.job);
        Monster &victim = foe(1);
        use(row.skill, &victim);
        int hurtIn = 0;
        // Runs longer than the longest effect in the table, so an effect that doesn't end in time
        // is noticed as well. What use() itself took away is already gone at the first reading and
        // isn't counted.
        for (int second = 0; second < 20; ++second) {
            const int before = victim.hp;
            ground.run(1);
            hurtIn += victim.hp < before;
        }
        EXPECT_GE(hurtIn, row.seconds - 1);
        EXPECT_LE(hurtIn, row.seconds + 1);
    }
    // Who only passes through a wall of fire is burnt, too, and who stands beside it isn't.
    enter(CARRER_FS);
    // The fire is laid around the second tile and reaches the third but not the fourth. `passer`
    // is put on the third when it already burns; `other` stays on the fourth, right beside it.
    Monster &victim = foe(2), &passer = foe(6), &other = foe(4);
    use(SKILL_TYPE_HuoQiang, &victim);
    ground.run(1);
    passer.tile = eastwards(3);
    ground.run(1);
    EXPECT_LT(passer.hp, passer.powers.maxHp);
    EXPECT_EQ(other.hp, other.powers.maxHp);
}

TEST_F(Skills, ATaoistHelpsHisCompanions) {
    enter(CARRER_DS);
    use(SKILL_TYPE_ZhaoHuanShenShou);
    ASSERT_TRUE(caster->pet());
    Monster &enemy = foe(1);
    for (auto [skill, status] :
         {std::pair(SKILL_TYPE_YouLingDun, MAGIC_GUARD), {SKILL_TYPE_ShenShengZhanJiaShu, GUARD}}) {
        use(skill);
        EXPECT_TRUE(caster->has(status));
        EXPECT_TRUE(caster->pet()->has(status));
        EXPECT_FALSE(enemy.has(status));
    }
    // With a single point left, any healing shows.
    caster->hp = 1;
    use(SKILL_TYPE_ZhiYuShu);
    EXPECT_GT(caster->hp, 1);

    use(SKILL_TYPE_YinShenShu);
    EXPECT_TRUE(caster->has(HIDDEN));
    // The step has to succeed, or the end of hiding would prove nothing; the world then runs a
    // moment for the status to be dropped.
    EXPECT_TRUE(caster->step(6));
    ground.run(0.2);
    EXPECT_FALSE(caster->has(HIDDEN));
}

TEST_F(Skills, WhatProtectsDoes) {
    const struct {
        int job, skill;
        bool magic;
    } CASES[]{{CARRER_FS, SKILL_TYPE_MoFaDun, false},
              {CARRER_DS, SKILL_TYPE_YouLingDun, true},
              {CARRER_DS, SKILL_TYPE_ShenShengZhanJiaShu, false}};
    for (const auto &row : CASES) {
        SCOPED_TRACE(row.skill);
        enter(row.job);
        Monster &enemy = foe(1);
        enemy.powers.accuracy = 1000;
        auto suffered = [&] {
            int sum = 0;
            for (int i = 0; i < TRIES; ++i) {
                // Filled up before each blow of 300, so he never dies and the losses can simply be
                // added up.
                caster->hp = caster->powers.maxHp = 10'000;
                caster->suffer(enemy, {.damage = 300, .magic = row.magic});
                sum += 10'000 - caster->hp;
            }
            return sum;
        };
        caster->powers.armour = caster->powers.magicArmour = {200, 200};
        const int bare = suffered();
        use(row.skill);
        // The skill has to take off more than a tenth: if the bare sum were 40'000, less than
        // 36'000 is asked for.
        EXPECT_LT(suffered(), bare * 9 / 10);
    }
}

TEST_F(Skills, WhatBelongsToAPlayerIsProtectedAsHeIs) {
    enter(CARRER_FS);
    addStroller(*caster->map);
    auto *owner = caster->map->nearest<Stroller>(place, INT32_MAX, [](Stroller &) { return true; });
    ASSERT_TRUE(owner);
    // Held here as well as by the map, because it is put on a second map further down.
    const auto cart = std::make_shared<Cart>(CARTS[0], 50, place, owner->self<Fighter>());
    caster->map->add(cart, place);
    const struct {
        int mode;
        bool may;
    } CASES[]{{TAG_PEACE_STATE, false}, {TAG_PK_STATE, false}, {TAG_ALL_STATE, true}};
    for (const auto &row : CASES) {
        caster->me.attackMode = row.mode;
        EXPECT_EQ(mayAttack(*caster, *cart), row.may) << row.mode;
        EXPECT_EQ(mayAttack(*caster, *owner), row.may) << row.mode;
        EXPECT_TRUE(mayAttack(*caster, foe(1)));
    }
    // The last row left him in the mode that may attack both, so a refusal here comes from the
    // safe ground alone.
    ground.server->command("go v103");
    caster->map->add(cart, caster->tile);
    ASSERT_TRUE(caster->map->isSafe(caster->tile));
    EXPECT_FALSE(mayAttack(*caster, *cart));
}

TEST_F(Skills, MasteriesRaiseAccuracy) {
    enter(CARRER_ZS, 1);
    // enter() set the accuracy to 1000 by hand; this brings back the one that follows from the
    // skills, for a fair comparison.
    caster->recount();
    const int low = caster->powers.accuracy;
    caster->skill(SKILL_TYPE_JiChuJianShu)->level = 3;
    caster->recount();
    EXPECT_EQ(caster->powers.accuracy, low + 6);
}

TEST_F(Skills, ASmallChanceOfACriticalBlowCounts) {
    enter(CARRER_ZS);
    // Without this, lunges of 1007 would be counted below as critical blows.
    caster->skill(SKILL_TYPE_GongShaJianShu)->level = 0;
    caster->powers.critical = 90;  // hundredths of a percent
    Monster &victim = foe(1);
    int critical = 0;
    for (int i = 0; i < 10; ++i) {
        const Blows some = blows(SKILL_TYPE_YiBanGongJi, victim);
        critical += int(std::ranges::count_if(some.damages, [](int damage) { return damage > ATTACK + 1; }));
    }
    // 0.9 percent of 4000 blows is about 36. A chance rounded down to nothing gives 0, and one
    // taken for 90 percent gives thousands; both fall outside these bounds.
    EXPECT_GT(critical, 10);
    EXPECT_LT(critical, 80);
}

}  // namespace
}  // namespace localserver
