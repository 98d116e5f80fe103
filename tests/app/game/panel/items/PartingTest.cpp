// A table of goods against the doors by which they may go for good, played with the server.
#include <gtest/gtest.h>

#include "app/game/model/ItemQuery.h"
#include "app/game/panel/character/MedalWindows.h"
#include "app/game/panel/items/Worth.h"
#include "app/ui/Hud.h"
#include "engine/tour/Tour.h"
#include "native/items/NetItem.h"
#include "native/role/GameRole.h"
#include "tour/GameTour.h"

using engine::Tour;

namespace {

// The bag position that holds the thing under test; outcome puts the thing there and looks there
// again afterwards.
constexpr int CELL = 20;

// "@" in its steps stands for the thing's name.
struct Door {
    const char *name, *steps;
};
// Ends in an open "tap ", which goTo completes with the name of the bag's tab.
constexpr const char *BAG = "open BOTTOM_BAG_INFO\nwait 1\ntap ";
constexpr Door DOORS[]{
    {"sale", "tap @\nwait 0.5\ntap text:出售"},
    {"recycling", "tap @\nwait 0.5\ntap text:回收"},
    {"destruction", "tap @\nwait 0.5\ntap text:摧毁"},
    {"recycling at once", "tap Button_AddBagZL\nwait 0.3\ntap CheckBox_equip4\ntap Button_Ensure"},
    {"merchant", "tap Button_selectall\ntap ImageView_shopsell/Button_sell"},
    {"guild", "tap 538 444\nwait 0.3\ntap Button_ItemOp_1"},
    {"guild, all at once", "tap Button_donation_all\nwait 0.3\ntry tap Button_accept"},
    {"medals", "tap Button_SellMedal"},
};
// Indices into DOORS, which goTo compares by size as well. A door added or moved there shifts
// these numbers and the columns of by_door.
constexpr size_t MERCHANT = 4, GUILD = 5, MEDALS = 7;

struct Thing {
    const char *what, *name, *placed;
    bool worn;            // a thing of the bag's first tab
    // One character for each entry of DOORS, in the same order, so it must be as long as that
    // table.
    const char *by_door;  // "+" goes at one tap, "a" asks first, "-" stays, " " isn't offered
    const char *prayed = "";
};
constexpr Thing THINGS[]{
    {"plain loot", "柳木短杖", "20002", true, "+++++   "},
    {"a cyan piece", "惊雷法杖", "20014", true, "++++a++ "},
    {"a rare one", "法尊法杖", "20017", true, "aaaaaa+ "},
    {"a strengthened one", "惊雷法杖", "20014 1 9", true, "-----a- "},
    {"one with prayers", "惊雷法杖", "20014", true, "aaaaaa- ", "0 0 0 60"},
    {"one that is better than what is worn", "铁血战刀", "20013", true, "aaa-aa- "},
    {"a bar of gold", "金条", "10086 3", false, "- a -   "},
    {"a scroll", "随机传送卷", "10001", false, "+ + +   "},
    {"crystals that a merchant pays well for", "五品玄晶", "10146 99", false, "+ a a   "},
    {"a medal", "伏魔勋章·太极", "80001", true, "- a -  +"},
    {"a strengthened medal", "伏魔勋章·太极", "80001 1 3", true, "- - -  -"},
};

class Owner : public GameTour {
public:
    Owner() : GameTour({.engine = {.width = 96, .height = 64, .resources = {"res"}}}) {
        play("enter 60 100\nwait 3\nserver topup 600\nserver place -4 20001\nserver place -16 80005");
        for (const auto &item : ItemQuery::bag().items())
            play("server place " + std::to_string(item->mPosition) + " 10001 0");
        // The doors of the guild wait for Button_warehouse, so the character has to join a guild
        // before the first of them is tried.
        play("open BOTTOM_GUILD_INFO\nuntil Button_apply\ntap Button_apply\nuntil Button_warehouse");
    }

    // Plays one thing against one door from a new entry into the game, so that windows and losses
    // of the previous round don't count. A question on the screen gives 'a'; otherwise an empty
    // cell gives '+' and a filled one '-'.
    char outcome(const Thing &thing, size_t door) {
        play("reenter\nserver place " + std::to_string(CELL) + " " + thing.placed);
        if (*thing.prayed) play("server prayed " + std::to_string(CELL) + " " + thing.prayed);
        play("wait 1");
        goTo(thing, door);
        std::string steps = DOORS[door].steps;
        // Only the first "@" is replaced, and no door has more than one. For the plain loot a sale
        // begins with "tap 柳木短杖".
        if (const size_t at = steps.find('@'); at != steps.npos) steps.replace(at, 1, thing.name);
        play(steps + "\nwait 1");
        const bool asks = Tour::find("Button_accept"), gone = !ItemRef::at(CELL).typeId;
        // While the question is still open, the thing must not have gone yet.
        EXPECT_FALSE(asks && gone);
        return asks ? 'a' : gone ? '+' : '-';
    }

private:
    // ASSERT_EQ needs a function that returns void and leaves only that one: after a failed step
    // the caller carries on.
    void play(const std::string &lines) { ASSERT_EQ(playText(lines), ""); }

    void goTo(const Thing &thing, size_t door) {
        const std::string tab = thing.worn ? "Button_equip" : "Button_others";
        // Must come before the test for GUILD, since MEDALS is 7 and would pass door >= GUILD too.
        if (door == MEDALS) return showMedal();
        if (door >= GUILD) return play("open BOTTOM_GUILD_INFO\nuntil Button_warehouse\ntap Button_warehouse\nwait 1");
        if (door == MERCHANT)
            return play("open VIP_INFO\ntap Button_shop\nuntil text:强效太阳水\ntap Button_sell\nwait 0.3\ntap " + tab);
        play(std::string(BAG) + (thing.worn ? "Button_EquipItem" : "Button_OtherItem") + "\nwait 1");
    }
};

}  // namespace

TEST(Parting, WhatIsWorthSomethingGoesOnlyOnPurpose) {
    Owner owner;
    for (const Thing &thing : THINGS)
        for (size_t door = 0; door < std::size(DOORS); ++door)
            if (thing.by_door[door] != ' ')
                EXPECT_EQ(owner.outcome(thing, door), thing.by_door[door]) << thing.what << ", " << DOORS[door].name;
}
