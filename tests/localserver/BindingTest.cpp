// What is made of something bound, or bought with it, is bound: through every door that takes things and gives others.
#include "app/game/data/PropItem.h"
#include "app/game/data/SimpleItem.h"
#include "localserver/Answers.h"
#include "localserver/Forge.h"
#include "localserver/Growth.h"
#include "localserver/PlainClient.h"
#include "localserver/Player.h"
#include "native/shared/SharedValues.h"

using namespace NetProtocol;
using namespace scriptmsg;

namespace localserver {
namespace {

// The server runs in this process, so the greeting below can leave its Player here, and lay() and
// made() work on the bag without packets.
Player *owner = nullptr;
const Greetings greetings{{[](Player &player) { owner = &player; }}};

// Bits, not mere names: FREE is 1, BOUND 2, and BOTH their union, 3. made() joins them with |, and
// NAMES is indexed by them.
enum Made { NOTHING, FREE, BOUND, BOTH };
std::ostream &operator<<(std::ostream &out, Made made) {
    constexpr const char *NAMES[]{"nothing", "free", "bound", "free and bound"};
    return out << NAMES[made];
}

class Binding : public testing::Test {
protected:
    using Given = std::vector<std::pair<const char *, int>>;  // names and counts

    void SetUp() override {
        client.signIn("ready");
        client.enter(client.roles.at(0));
        command("level 60");
        command("money 90000000 90000 90000 90000000");
        command("fate good");
        command("go v103");
    }
    std::string command(const std::string &line) { return ground.server->command(line); }
    void say(const std::string &word) { send(cReqGiftHandle, word); }
    void ask(ToServer request, int a, int b, const std::string &text = "") {
        send(cReqClient2Script, int(request), a, b, text);
    }
    // The number of lines goes first, then three values of each as strings: two lines make a count
    // of 2 and six strings.
    void atSockets(const std::string &action, const std::vector<std::array<int, 3>> &lines) {
        Packet packet = Packet::make(cReqAs2ScriptInfo, "basalt", "panelbasalt", action, int(lines.size()));
        for (const auto &line : lines)
            for (int value : line) packet.write_string(std::to_string(value));
        client.line->send(packet);
        client.waitFor([] { return false; }, 0.3);
    }
    template <class... Fields>
    void send(Message message, const Fields &...fields) {
        client.send(message, fields...);
        // The condition never holds, so the full 0.3 passes and the server can act before the
        // caller looks at the bag.
        client.waitFor([] { return false; }, 0.3);
    }

    // Cells from 0: each of the given, of which all, none, or one piece alone is bound. That one lies first, and what
    // is left of its stack in the cells from 20 on.
    void lay(const Given &given, Made state) {
        std::erase_if(owner->me.items, [](const Item &item) { return item.position >= 0; });
        int cell = 0;
        for (const auto &[name, count] : given) {
            Item stack = makeItem(resmng::simpleItem(name)->type_id, count);
            stack.position = cell;
            // A stack of 3 becomes one bound piece in cell 0 and two free ones in cell 20. A count
            // of 1 isn't split: the first thing is bound, and those in the cells after it stay
            // free.
            if (state == BOTH && cell == 0 && count > 1) {
                Item rest = stack;
                rest.position = REST;
                --rest.count;
                stack.count = 1;
                owner->bag.put(rest);
            }
            if (state == BOUND || (state == BOTH && cell == 0)) stack.flags |= resmng::ITEM_FLAG_BIND;
            owner->bag.put(stack);
            ++cell;
        }
    }
    // All of the given is used up, so that what lies there is new.
    Made made(const Character &before) const {
        const Character &now = owner->me;
        // Only a rise counts as something made, so gold that a door takes as its price doesn't
        // matter.
        bool bound = now.boundGold > before.boundGold, free = now.gold > before.gold;
        for (const Item &item : now.items)
            if (item.position >= 0) (isBound(item) ? bound : free) = true;
        return Made(bound * BOUND | free * FREE);
    }

    static constexpr int REST = 20;

    ::Ground ground;
    PlainClient client{ground};
};

TEST_F(Binding, PassesFromWhatIsGivenToWhatIsMadeOfIt) {
    const auto use = [this] { command("use 0"); };
    constexpr int WEAPON = resmng::ITEM_WEAPON_POSITION, GEM = 10300;
    const int gems = resmng::ITEM_XUANJING_BEGIN;
    // Copies the stack before take() empties its cell, so that the flags move along with it.
    const auto storeGem = [&] {
        Item gem = *owner->bag.at(0);
        owner->bag.take(0, gem.count);
        gem.position = gems;
        owner->bag.put(gem);
    };
    // A door doesn't mix where BOTH would tell nothing new, as with a single thing, which would
    // simply be bound, or where storeGem() brings only the stack of cell 0 and would leave the
    // other two gems behind.
    const struct {
        const char *door;
        Given given;
        std::function<void()> pass;
        bool mixes = true;
    } DOORS[] = {
        {"feathers", {{"一级灵羽", 3}}, [&] { say("wingExchange_10266_1"); }},
        {"wings", {{"二级灵羽", 1}, {"初羽之翼", 1}}, [&] { say("wingUpgrade_120001_120002"); }},
        {"a bag of gems", {{"一级宝石袋", 1}}, use, false},
        {"a bag of crystals", {{"玄晶袋", 1}}, use, false},
        {"a bar of gold", {{"金条", 1}}, use, false},
        {"a pack of potions", {{"太阳水包", 1}}, use, false},
        {"a box of weapons", {{"天降神兵礼盒", 1}}, use, false},
        {"gold bars for a brick", {{"金条", 5}}, [&] { command("talk 仓库管理员 jz1"); }},
        {"a gem in a socket",
         {{"一级攻击宝石", 1}},
         [&] {
             storeGem();
             atSockets("xjxq", {{WEAPON, gems, GEM}});
             // This ends the lambda alone, not the test: the gem then isn't fetched back, and the
             // comparison at the end of the loop still follows.
             ASSERT_FALSE(owner->bag.at(gems));
             atSockets("xjzc", {{WEAPON, GEM, 0}});
         },
         false},
        {"gems for a better one",
         {{"一级攻击宝石", 3}},
         [&] {
             storeGem();
             atSockets("xqhc", {{gems, GEM, 0}, {-1, -1, 0}});
         },
         false},
        {"books", {{"破天斩(1级)", 3}}, [&] { ask(c2s_jineng_duihuan, 1, 0); }},
        {"treasures", {{"双倍宝典", 2}}, [&] { say("tehui_4_1"); }},
        {"a chest and its key",
         {{"黄金宝箱", 1}, {"黄金钥匙", 1}},
         [&] {
             ask(c2s_open_box, 3, 1);
             // With the bag empty, the fall to 0 keeps made() from counting bound gold, so the
             // result stays NOTHING and the loop opens another chest.
             if (owner->bag.itemsIn(Store::Bag).empty()) owner->me.boundGold = 0;  // one of the prizes, in any case
         }},
        {"rings", {{"记忆戒指", 1}, {"记忆戒指", 1}, {"钢玉石", 1}}, [&] { ask(c2s_specialring_upgrade_ring, 1, 0); }},
        {"crystals", {{"一品玄晶", 3}}, [&] { ask(c2s_item_merge, 10142, 0, "0,20"); }},
    };
    for (const auto &c : DOORS)
        for (const Made state : {FREE, BOUND, BOTH}) {
            if (state == BOTH && !c.mixes) continue;
            Character before;
            Made result = NOTHING;
            for (int i = 0; i < 20 && result == NOTHING; ++i) {  // a chest may hold ingots
                lay(c.given, state);
                before.gold = owner->me.gold, before.boundGold = owner->me.boundGold;
                c.pass();
                result = made(before);
            }
            // One bound piece among three is enough: out of BOTH must come BOUND. A result that is
            // partly free fails as well.
            EXPECT_EQ(result, state == FREE ? FREE : BOUND) << c.door << " out of what is " << state;
        }
}

TEST_F(Binding, SparesWhatIsFreeIfItCan) {
    const auto layBoth = [&](int bound, int free) {
        lay({{"一级灵羽", bound}}, BOUND);
        Item rest = makeItem(owner->bag.at(0)->type, free);
        rest.position = REST;
        owner->bag.put(rest);
    };
    const auto tradeIn = [&](int bound, int free) {
        layBoth(bound, free);
        say("wingExchange_10266_1");
        const Item *made = owner->bag.find(10266);
        return made ? isBound(*made) ? BOUND : FREE : NOTHING;
    };
    // One piece costs three feathers. Three bound ones pay alone and spare the free; two bound
    // ones can't, so three free ones pay; with 2 and 1 only a mixture is left, and that binds.
    EXPECT_EQ(tradeIn(3, 3), BOUND);
    EXPECT_EQ(tradeIn(2, 3), FREE);
    EXPECT_EQ(tradeIn(2, 1), BOUND);

    // Four pieces cost twelve feathers, all there are: six bound ones make two bound pieces, six
    // free ones two free pieces, hence BOTH.
    const Character before = owner->me;
    layBoth(6, 6);
    say("wingExchange_10266_4");
    EXPECT_EQ(owner->bag.count(10266), 4);
    EXPECT_EQ(made(before), BOTH);
}

TEST_F(Binding, StaysWithTheScrollThatLeadsOutOfAWonCopy) {
    constexpr int LOOT = 10416;
    lay({{"回城卷", 1}}, BOUND);
    ASSERT_EQ(command("stage 113"), "");
    ASSERT_TRUE(client.await(cNotifyMapEnter));
    while (command("slay").empty()) ground.run(0.1);
    // An empty answer means that a command has worked, so the loop above slays until nothing is
    // left. The loot has to drop before the scroll is used, since the scroll leads away from it;
    // it must then be in the bag, and free although the scroll was bound.
    ASSERT_EQ(command("drop " + std::to_string(LOOT)), "");
    ASSERT_EQ(command("use 0"), "");
    const Item *loot = owner->bag.find(LOOT);
    ASSERT_TRUE(loot);
    EXPECT_FALSE(isBound(*loot));
}

}  // namespace
}  // namespace localserver
