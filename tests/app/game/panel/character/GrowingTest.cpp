/*
 * Checks the ways a character grows, through requests to the local server and through the data
 * tables directly. Grower supplies a character with money, and the small factories word, script
 * and action wrap the three ways of sending a request, so that tables of cases can hold them and
 * send them later. One table lists steps with their exact gains; the other lists requests that
 * must leave the possessions as they were. The remaining tests walk the level tables and look at
 * the treasure on the body after a map change.
 */
#include <gtest/gtest.h>

#include "app/game/data/GodPower.h"
#include "app/game/data/MagicTreasure.h"
#include "app/game/data/Mounts.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/protocol/NetSend.h"
#include "engine/scene/Node.h"
#include "native/items/NetItem.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"
#include "tour/GameTour.h"

using namespace scriptmsg;

namespace {

// A rich warrior before the local server.
struct Grower : GameTour {
    Grower() : GameTour({.engine = {.width = 96, .height = 64, .resources = {"res"}}}) {
        play("enter 80 100 200\nserver money 9000000 90000");
    }
    void play(const std::string &lines) { ASSERT_EQ(playText(lines), ""); }
    void settle() { play("wait 0.1\nserver fine"); }

    // Combat power, both currencies, the god power points and each item with its position, type
    // and number go into one text, so spending half a stack or moving an item is noticed too.
    static std::string possessions() {
        std::ostringstream all;
        all << role().mGS << ' ' << role().mVCoin << ' ' << role().mGameMoney << ' ' << info().shen_li_power_num;
        for (const auto &[position, item] : role().getNetItemMap())
            all << ' ' << position << ':' << item->mTypeID << 'x' << item->mNumber;
        return all.str();
    }
};

// The closure keeps the pointer, not a copy of the text, so the command must outlive it. The
// string literals used here do.
std::function<void()> word(const char *command) {
    return [command] { NetSend::getGiftReward(command); };
}

// The text is captured as a pointer here as well, while the numbers are copied.
std::function<void()> script(ToServer request, int a, int b = 0, const char *text = "") {
    return [=] { NetSend::to_server(request, a, b, text); };
}

// The rows are copied into the closure, but module and name remain pointers and have to be
// literals or live as long.
std::function<void()> action(const char *module, const char *name, std::vector<NetSend::PanelRow> rows = {}) {
    return [=] { NetSend::GetPanelActionInfo(module, "", name, rows); };
}

}  // namespace

TEST(Growing, AStepGivesWhatItsWindowPromises) {
    // The gain expected from the mount is the difference between its first and second rows, so
    // this case follows the table when its numbers change.
    const data::MountBonus &first = *data::mountBonus(4, 1), &second = *data::mountBonus(4, 2);
    const struct {
        const char *preparation;
        std::function<void()> step;
        // The cases run in this order on one character and add up, which is why gains are given
        // and not totals.
        int attack, armour, power;  // gained: the highest of each, and combat power
    } CASES[]{
        {"server item 10303", action("basalt", "xjxq", {{"-4", "2000", "10303"}}), 8, 0, 28},
        {"server item 10303", action("basalt", "xjxq", {{"-24", "2000", "10303"}}), 0, 0, 0},  // nothing is worn there
        {"server item 10415", action("shenqi", "upshqi", {{"0"}}), 2, 1, 23},
        {"server item 10416 5", action("shenqi", "upqiling", {{"0"}}), 12, 6, 120},
        {"server godpower 1 1500", word("onTalkjhft2_s"), 0, 5, 100},
        {"server title 129", word("coolname129"), 100, 0, 450},
        {"server item 10464 10", script(c2s_lianhun, 1, 1), 12, 0, 72},
        {"server mount 4 3000\nserver item 10519", script(c2s_horseUpd, 4, 1), second.dc[1] - first.dc[1],
         second.ac[1] - first.ac[1], second.gs - first.gs},
    };
    Grower game;
    for (const auto &one : CASES) {
        SCOPED_TRACE(one.preparation);
        game.play(one.preparation);
        // Read after the preparation, so that whatever it changes by itself is not counted as a
        // gain of the step.
        const int attack = role().mMaxDC, armour = role().mMaxAC, power = role().mGS;
        one.step();
        game.settle();
        EXPECT_EQ(role().mMaxDC - attack, one.attack);
        EXPECT_EQ(role().mMaxAC - armour, one.armour);
        EXPECT_EQ(role().mGS - power, one.power);
    }

    // All of it is there again tomorrow.
    const std::string before = game.possessions();
    game.play("reenter");
    EXPECT_EQ(game.possessions(), before);
}

TEST(Growing, WhatIsNotOwnedOrDueCostsAndGivesNothing) {
    Grower game;
    // Some of this is deliberately too little: nine of item 10464 are given, where the same
    // c2s_lianhun request succeeded with ten in the test above. Mount 9 is owned and mount 4 is
    // not, so requests for mount 4 must fail.
    game.play("server item 10303 2\nserver item 10265 5\nserver item 10464 9\nserver godpower 1 2000\nserver mount 9");
    // The odd amounts probe the arithmetic. Three times 1431655766 is 4294967298, which is 2 in 32
    // bits, so a price multiplied without care could seem affordable; an amount of -1 could turn a
    // price into a gift. The position -2147483648 has no positive counterpart in an int.
    const std::function<void()> REQUESTS[]{
        action("basalt", "xjxq", {{"-36", "2000", "10303"}}),
        action("basalt", "xjxq", {{"-4", "2000", "10309"}}),
        action("basalt", "xjzc", {{"-4", "0", "0"}}),
        action("basalt", "xjzc", {{"-2147483648", "10309", "0"}}),
        action("basalt", "xqhc", {{"2000", "10303", "1"}}),
        action("showproperty", "btnZS"),
        action("shenqi", "upshqi"),
        word("wingUpgrade_120011_120012"),
        word("wingUpgrade_0_130001"),
        word("wingExchange_10266_2"),
        word("wingExchange_10266_1431655766"),
        word("wingExchange_10266_-1"),
        word("onTalkjhft3_s"),
        word("onTalkjhft1_s"),
        word("onEXchangeXunzhang_800025000"),
        word("onEXchangeXunzhang_800023004"),
        word("sellMedal_80012"),
        word("coolname129"),
        script(c2s_horseGet, 4, 1),
        script(c2s_horseUpd, 4, 2),
        script(c2s_horseChange, 9, 2),
        script(c2s_marry_upgrade, 1),
        script(c2s_jineng_duihuan, 1),
        script(c2s_lianhun, 1, 1),
        script(c2s_lianhun, 3, 1, "10464#9#9"),
        script(c2s_lianhun, 5, 1),
    };
    const std::string before = game.possessions();
    for (const auto &request : REQUESTS) {
        request();
        game.settle();
        // The number in the message is the distance from the start of the array, which works
        // because the loop variable is a reference to the element and not a copy.
        EXPECT_EQ(game.possessions(), before) << "request " << &request - REQUESTS;
    }
}

TEST(Growing, TreasureAndSpiritGoFromTheirFirstStarToTheirLast) {
    // The members are spirit, stage and star: the treasure starts at stage 1 and the spirit at
    // stage 0, both without a star. Following next() until it has no row must end at stage 16 or
    // 10 with ten stars, so a gap in the table stops the walk early and fails.
    for (data::TreasureLevel level : {data::TreasureLevel{false, 1, 0}, data::TreasureLevel{true, 0, 0}}) {
        int power = 0;
        for (; level.next().row(); level = level.next()) {
            EXPECT_GT(level.stonesForNext(), 0);
            // std::exchange returns the power of the step before and stores the new one, so every
            // step must be stronger than the last. The first is compared with 0.
            EXPECT_GT(level.next().row()->gs, std::exchange(power, level.next().row()->gs));
        }
        EXPECT_EQ(level.stage, level.spirit ? 10 : 16);
        EXPECT_EQ(level.star, 10);
    }
}

TEST(Growing, TheLastTwoGodPowersFollowFromThePoints) {
    const struct {
        // Points count only after ten levels have been bought: 250,000 then give the 11th and
        // 300,000 the 12th, while with nine bought even 400,000 change nothing.
        int bought, points, level;
    } CASES[]{{10, 249'999, 10}, {10, 250'000, 11}, {10, 300'000, 12}, {9, 400'000, 9}};
    for (const auto &[bought, points, level] : CASES) EXPECT_EQ(data::godPowerLevel(bought, points), level);
}

TEST(Growing, ATreasureGoesOnFloatingOnTheNextMap) {
    constexpr int TREASURE = 1401;  // its tag on the body
    Grower game;
    // The treasure is put on before the map change, so the node examined below belongs to the body
    // on the new map, where its movement has to have been started again.
    game.play("server send cNotifyFabaoChange me 1101 0 0 0\nserver go v105\nwait 1");
    const engine::Node *treasure = role().m_pBodySprite->childByTag(TREASURE);
    ASSERT_TRUE(treasure);
    EXPECT_GT(treasure->runningActions(), 0u);
}
