/*
 * Checks the forge from both sides: which items its windows list and in what order, and what the
 * local server does with a forging request. The list test feeds items straight into a Game, while
 * the server tests use Smith, which enters the world with money and points and then runs a
 * preparation script that places items at known positions. Requests name those positions, and
 * negative ones are worn slots. Refusals are judged by comparing the possessions before and after,
 * successes by the level, bonuses and numbers of the items themselves.
 */
#include <gtest/gtest.h>

#include "app/InTheWorld.h"
#include "app/game/panel/forging/SmelterItems.h"
#include "app/game/protocol/NetSend.h"
#include "native/net/Protocol.h"
#include "tour/GameTour.h"

using namespace scriptmsg;
using entrance::item;

namespace {

// Items of the same type can be told apart by their position alone, so the order is checked with
// that.
std::vector<int> positionsOf(const ItemQuery::Items &items) {
    std::vector<int> positions;
    for (const auto &item : items) positions.push_back(item->mPosition);
    return positions;
}

// A rich warrior before the local server.
struct Smith : GameTour {
    // The preparation runs last, after entering and after the money, so it can place things on a
    // character who is already in the world.
    explicit Smith(const std::string &preparation)
        : GameTour({.engine = {.width = 96, .height = 64, .resources = {"res"}}}) {
        play("enter 55 100 200\nserver money 900000000 90000\nserver artifactpoints 90000\nserver soul 1 90000\n" +
             preparation);
    }
    void play(const std::string &lines) { ASSERT_EQ(playText(lines), ""); }
    void settle() { play("wait 0.1\nserver fine"); }

    // Level and flags are included, because a wrongly accepted request might change an item
    // without using it up.
    static std::string possessions() {
        std::ostringstream all;
        all << role().mGameMoney << ' ' << role().mVCoin << ' ' << info().boss_point_ << ' '
            << info().yuan_shen_soulnum;
        for (const auto &[position, item] : role().getNetItemMap())
            all << ' ' << position << ':' << item->mTypeID << 'x' << item->mNumber << '+' << item->mLevel << '/'
                << item->mItemFlags;
        return all.str();
    }
};

}  // namespace

TEST(Smelter, ListsStandInTheirOrder) {
    Game game;
    // Clothes, a helmet; orange, white, purple, green and another white weapon; two charms; crystals and wine.
    int position = 0;
    for (int type : {30001, 40004, 20138, 20001, 20019, 20004, 20001, 10157, 10153, 10142, 10226, 10139, 10142})
        game.receive(item(position++, type));
    // The order is the purple weapon, the two white ones, the green and the orange one, then the
    // helmet and the clothes. The equal white ones keep the order of their positions, 3 before 6.
    EXPECT_EQ(positionsOf(forging::getEquipOnBag()), (std::vector{4, 3, 6, 5, 2, 1, 0}));
    EXPECT_EQ(positionsOf(forging::getGodFigure()), (std::vector{8, 7}));
    // The wine comes before the two stacks of crystal 10142, and the 10139 at position 11 is left
    // out.
    EXPECT_EQ(positionsOf(forging::getMergeItems(1)), (std::vector{10, 9, 12}));
    EXPECT_EQ(forging::getAutoBuyFigureByLevel(12), 10157);

    // An item of type 0 empties its cell. While the charms were there, one of them, 10157, was the
    // answer; without them it depends on the level, 10160 for 5 and 10161 for 6.
    for (int charm : {7, 8}) game.receive(item(charm, 0));
    EXPECT_EQ(forging::getAutoBuyFigureByLevel(5), 10160);
    EXPECT_EQ(forging::getAutoBuyFigureByLevel(6), 10161);
}

TEST(ForgeServer, ARequestThatNamesTheWrongThingsCostsNothing) {
    // The cases name these cells by number, so moving an item here changes what a case tests. Cell
    // 27 holds four of item 10113, one fewer than the five with which the upgrade in the last test
    // succeeds.
    Smith smith(R"(
        server place 20 20016
        server place 21 20019 1 2
        server place 22 10142 2
        server place 23 50351
        server place 24 50301
        server place 25 10450
        server place 26 20138
        server place 27 10113 4
        server place 28 10172 5
        server place 29 20004
        server place 30 50351)");
    // The functions capture nothing, which lets them be stored as plain pointers; the positions in
    // them are therefore written out.
    const std::pair<const char *, void (*)()> cases[]{
        {"a crystal of another grade", [] { NetSend::equipStrengthen(21, 22); }},
        {"a crystal as its own charm", [] { NetSend::equipStrengthen(20, 22, 22); }},
        {"no equipment", [] { NetSend::equipStrengthen(28, 22); }},
        {"one stack twice", [] { NetSend::to_server(c2s_item_merge, 10142, 0, "22,22,x,-4,28"); }},
        {"fusion with itself", [] { NetSend::to_server(c2s_ronglu_ronghe, 21, 21, "0"); }},
        {"fusion into a jade", [] { NetSend::to_server(c2s_ronglu_ronghe, 21, 28, "0"); }},
        {"separation of another type", [] { NetSend::equipSeparate(21, 20016); }},
        {"recycling of another kind", [] { NetSend::equipRecycle(20, 20016, 101); }},
        {"prayer over green equipment", [] { NetSend::to_server(c2s_equip_pray, 20004, 29, "1,4,"); }},
        {"stars for a sword", [] { NetSend::to_server(c2s_equip_upstar, 20016, 20); }},
        {"a ring with itself", [] { NetSend::to_server(c2s_specialring_upgrade_ring, 23, 23); }},
        {"rings of two kinds", [] { NetSend::to_server(c2s_specialring_upgrade_ring, 23, 24); }},
        {"a jade as the rings' crystal", [] { NetSend::to_server(c2s_specialring_upgrade_ring, 23, 30, "28"); }},
        {"a free ring of no kind", [] { NetSend::to_server(c2s_specialring_get_reward, 0); }},
        {"four stones of five", [] { NetSend::getGiftReward("mhd1_26"); }},
        {"an upgrade without a position", [] { NetSend::getGiftReward("mhd1"); }},
        {"a vessel for a sword", [] { NetSend::getGiftReward("onExchangeHunshi_20020"); }},
        {"a later vessel for nothing", [] { NetSend::getGiftReward("onExchangeHunshi_29000"); }},
    };
    const std::string before = Smith::possessions();
    for (const auto &[what, send] : cases) {
        send();
        smith.settle();
        ASSERT_EQ(Smith::possessions(), before) << what;
    }
}

// The window shows 55 % for a fifth crystal, and 65 % with a charm of ten.
TEST(ForgeServer, RollsTheRateThatIsShown) {
    constexpr int ATTEMPTS = 300;
    Smith smith("server place 21 10146 999\nserver place 22 10153 999");
    int successes = 0;
    for (int i = 0; i < ATTEMPTS; ++i) {
        // The sword is put back at level 4 before each attempt, so a success adds 1 below and a
        // failure 0, and every roll is made for the same fifth crystal.
        smith.play("server place -4 20016 1 4");
        NetSend::equipStrengthen(-4, 21, 22);
        smith.play("server fine");
        successes += role().getNetItem(-4)->mLevel - 4;
    }
    // Each attempt uses one crystal, whether it succeeds or not: 999 less 300 leaves 699.
    EXPECT_EQ(role().getNetItem(21)->mNumber, 999 - ATTEMPTS);
    // Between 58 and 72 % pass, that is 174 to 216 successes in 300. The lower limit lies above
    // 55, so a server that took the charm but ignored it would be expected to fail.
    EXPECT_NEAR(100.0 * successes / ATTEMPTS, 65, 7);
}

TEST(ForgeServer, AnUpgradeKeepsWhatWasForgedAndComesOffWhenItIsTooHigh) {
    Smith smith("server place -4 20138 1 7\nserver prayed -4 0 0 44\nserver item 10113 5");
    // Kept as a number now, since the upgrade takes the sword away from this slot.
    const int gainBefore = role().getNetItem(-4)->mUpdDC;
    NetSend::getGiftReward("mhd1_-4");
    smith.settle();
    // Found by its new type and not by its position, because the upgraded sword leaves the worn
    // slot for the bag.
    const auto raised = ItemQuery::bag().ofType(20141).first();
    ASSERT_TRUE(raised);
    EXPECT_FALSE(role().getNetItem(-4));
    EXPECT_EQ(raised->mLevel, 7);
    EXPECT_EQ(raised->mAddDC, 44);
    EXPECT_GT(raised->mUpdDC, gainBefore);
}
