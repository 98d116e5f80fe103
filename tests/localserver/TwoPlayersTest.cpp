// What two connected players do with each other.
#include <fstream>

#include "engine/core/Random.h"
#include "localserver/Calendar.h"
#include "localserver/Content.h"
#include "localserver/Together.h"
#include "native/net/AlertCodes.h"
#include "native/net/Protocol.h"
#include "native/shared/GuildTitles.h"

using namespace NetProtocol;
using namespace resmng;

namespace {

constexpr int BLADE = 20013, HORN = 10128, CELL = 30;

class TwoPlayers : public Together {
protected:
    // His blade and 1000 gold for her horn and 5 ingots; she has confirmed.
    void offer() {
        // The commands spell out the numbers of CELL, BLADE and HORN, because the requests below
        // name cell and type by those constants; change them together.
        he.command("place 30 20013");
        she.command("place 30 10128");
        he.send(cReqTradeInvite, she.name);
        ASSERT_TRUE(she.await(cNotifyTradeInvite));
        she.send(cReqAgreeTradeInvite, he.name);
        settle();
        // The same cell is offered twice on purpose: Trade expects her to gain one blade, not two.
        he.send(cReqTradeAddItem, CELL, BLADE);
        he.send(cReqTradeAddItem, CELL, BLADE);
        he.send(cReqTradeAddGameMoney, 1000);
        she.send(cReqTradeAddItem, CELL, HORN);
        she.send(cReqTradeAddVcoin, 5);
        // She submits first and the settle lets that arrive, so the trade hangs on his submission
        // alone, which is left to the test.
        she.send(cReqTradeSubmit);
        settle();
    }
    // Both stand beside it; 0: it didn't come.
    uint32_t meetBoss() {
        for (Somebody *one : {&he, &she}) one->command("go v105");
        settle();
        he.command("monster 山贼大王");
        he.waitFor([&] { return he.find(GHOST_TYPE_MONSTER, "山贼大王") != 0; });
        she.settle();
        return he.find(GHOST_TYPE_MONSTER, "山贼大王");
    }
    // Strikes where the monster was last seen and waits for the answer before the next blow, until
    // its hp is gone or the blows are used up. A failed assertion leaves just this helper, and the
    // calling test goes on.
    void strike(Somebody &one, uint32_t monster, int blows = 200) {
        for (; blows > 0 && one.ghosts[monster].hp > 0; --blows) {
            one.send(cReqUseSkill, SKILL_TYPE_YiBanGongJi, one.ghosts[monster].x, one.ghosts[monster].y, monster);
            ASSERT_TRUE(one.await(cResUseSkill));
        }
    }
    // He loses his line.
    void leaveFor(int seconds) {
        he.line.reset();
        she.waitFor([] { return false; }, seconds);
    }
    // Assigns to the same object, so lambdas and pointers that refer to he stay good. What his old
    // client had seen is gone, and he signs in as at the start.
    void comeBack() {
        he = Somebody(ground);
        he.join("ready1", 0);
    }
};

// The tuple holds copies, so it is a snapshot that later packets don't alter, and two of them
// compare items, gold and ingots at once.
auto belongings(const Somebody &who) {
    return std::tuple(who.items, who.gold, who.ingots);
}

}  // namespace

TEST_F(TwoPlayers, Trade) {
    offer();
    // Taken after the offer, so that the items placed for it are in the count and just the
    // exchange itself shows in the differences.
    const int hisGold = he.gold, herGold = she.gold, hisIngots = he.ingots, blades = she.owned(BLADE);
    he.send(cReqTradeSubmit);
    // A second submission straight after the first must not move the goods or the money again.
    he.send(cReqTradeSubmit);
    settle();
    // Both gave from this cell, and what they received has gone into others.
    EXPECT_EQ(he.items.count(CELL) + she.items.count(CELL), 0u);
    EXPECT_EQ(he.owned(HORN), 1);
    EXPECT_EQ(she.owned(BLADE), blades + 1);
    EXPECT_EQ(he.gold, hisGold - 1000);
    EXPECT_EQ(she.gold, herGold + 1000);
    EXPECT_EQ(he.ingots, hisIngots + 5);
}

TEST_F(TwoPlayers, ATradeThatBreaksOffChangesNothing) {
    // What can go wrong between her confirmation and his. Each trouble is a lambda, so it reads
    // the state of its own round: with 5000 gold, 1 - 5000 takes 4999 away and leaves 1, too
    // little for the 1000 offered. The other horn lies in the same cell and has the same type as
    // the one she offered.
    const std::pair<const char *, std::function<void()>> troubles[]{
        {"she cancels", [&] { she.send(cReqCloseTrade); }},
        {"her item is another", [&] { she.command("place 30 10128 1 3"); }},
        {"his gold is spent", [&] { he.command("money " + std::to_string(1 - he.gold)); }},
        {"her bag is full",
         [&] {
             // Two blades are now to come for one horn. The horn frees a single cell, so once the
             // empty ones are filled her bag can't hold both.
             he.command("place 31 20013");
             he.send(cReqTradeAddItem, CELL + 1, BLADE);
             for (int position = 0; position < ITEM_BAG_SIZE; ++position)
                 if (!she.items.count(position)) she.command("place " + std::to_string(position) + " 20003");
         }},
        {"she leaves the map", [&] { she.command("go v105"); }},
    };
    for (const auto &[name, trouble] : troubles) {
        // An earlier round has left him with 1 gold, and the offer needs 1000.
        he.command("money 5000");
        offer();
        trouble();
        settle();
        // Taken after the trouble, whose own changes are wanted, and before his submission, which
        // must change nothing.
        const auto his = belongings(he), hers = belongings(she);
        he.send(cReqTradeSubmit);
        settle();
        EXPECT_EQ(belongings(he), his) << name;
        EXPECT_EQ(belongings(she), hers) << name;
    }

    // The last trouble left her on v105, so she is moved once more before the next offer.
    she.command("go v103");
    settle();
    offer();
    const auto his = belongings(he), hers = belongings(she);
    // The rounds above may have brought the same words, and wasTold would find them among the old
    // alerts.
    he.alerts.clear();
    she.line.reset();
    ASSERT_TRUE(he.wasTold("交易已取消"));
    he.send(cReqTradeSubmit);
    he.settle();
    // The goods are compared after a restart as well, so what was stored must agree with what both
    // held before the trade broke off.
    ground.restart();
    join();
    EXPECT_EQ(belongings(he), his);
    EXPECT_EQ(belongings(she), hers);
}

// Whatever they ask for at whatever moment, with full bags and on a slow line.
TEST_F(TwoPlayers, NothingIsLostBetweenThem) {
    constexpr int POTION = 10045;
    for (Somebody *one : {&he, &she}) {
        // Six stacks of 30 make 180 potions for each of them to split, join and trade; the type is
        // that of POTION. The other cells are filled with something else, so that room is scarce.
        for (int cell = 0; cell < 6; ++cell) one->command("place " + std::to_string(cell) + " 10045 30");
        one->command("fill 20002");
    }
    he.command("slow 300");
    settle();
    // Adds up items by type over both players, wherever they lie, and their gold. Splitting 30
    // into 20 and 10 or handing a stack over leaves the sums as they were; a copied or lost item
    // changes them.
    const auto everything = [this] {
        std::map<int, int> counts;
        for (const Somebody *one : {&he, &she})
            for (const auto &[position, item] : one->items) counts[item.first] += item.second;
        return std::tuple(counts, he.gold + she.gold);
    };
    const auto before = everything();
    const int hisGold = he.gold;

    // A fixed seed draws the same players, cells and kinds of move on each run, so a failure can
    // be sought again.
    engine::Random random(7);
    const auto anyCell = [&random] {
        // Three draws in four pick the bag, and half of the offsets lie from 0 to 6, around the
        // potions. Both players thus keep coming back to the same few cells, where requests can
        // collide.
        const int store = random.between(0, 3) ? ITEM_BAG_BEGIN : ITEM_DEPOT_BEGIN;
        return store + random.between(0, random.between(0, 1) ? 6 : ITEM_DEPOT_SIZE - 1);
    };
    for (int move = 0; move < 1500; ++move) {
        Somebody &one = random.between(0, 1) ? he : she, &other = &one == &he ? she : he;
        const int cell = anyCell();
        // Draws 9 to 12 fall to the default, so offering an item comes up four times in thirteen.
        // The ranges take in senseless amounts too, such as splitting off -1 or adding -5 gold.
        switch (random.between(0, 12)) {
            case 0:
                one.send(cReqSplitItem, cell, random.between(-1, 20));
                break;
            case 1:
                one.send(cReqFoldUpItem, cell);
                break;
            case 2:
                one.send(cReqTradeInvite, other.name);
                break;
            case 3:
                one.send(cReqAgreeTradeInvite, other.name);
                break;
            case 4:
                one.send(cReqTradeAddGameMoney, random.between(-5, 500));
                break;
            case 5:
            case 6:
                one.send(cReqTradeSubmit);
                break;
            case 7:
            case 8:
                one.send(cReqItemPositionExchange, cell, anyCell());
                break;
            default:
                // The type comes from the client's own copy, which may lag behind on the slow
                // line; for an empty cell a potion is claimed that isn't there.
                one.send(cReqTradeAddItem, cell, one.items.contains(cell) ? one.items.at(cell).first : POTION);
        }
        one.waitFor([] { return false; }, 0.1);
    }
    // The line must be quick again before the count, or answers still on their way would look like
    // losses.
    he.command("fine");
    settle();
    settle();
    EXPECT_EQ(everything(), before);
    // Without this the sums would also agree if no trade had ever gone through.
    EXPECT_NE(he.gold, hisGold) << "they have traded, too";
}

TEST_F(TwoPlayers, WhatFallsForOneIsOfferedToHisTeamWhichLearnsFromItToo) {
    teamUp();
    strike(he, meetBoss());
    ASSERT_TRUE(she.await(cNotifyExpChange));
    // Numbers are read from the packet in order, so the first two are passed over to reach the
    // third. The comma guarantees that order.
    she.last.read_int(), she.last.read_int();
    EXPECT_GT(she.last.read_int(), 0);
    ASSERT_TRUE(she.await(cNotifyMapItemOwner));
    // The first number is the thing, the second its owner. She is expected as owner although he
    // struck the blows.
    const uint32_t thing = she.last.read_uint();
    EXPECT_EQ(she.last.read_uint(), she.id);

    he.line.reset();
    she.settle();
    she.command("go v105 " + std::to_string(she.ghosts[thing].x) + " " + std::to_string(she.ghosts[thing].y));
    she.send(cReqPickUp, thing);
    // The thing's going from her sight is the sign that she has picked it up.
    EXPECT_TRUE(she.waitFor([&] { return !she.ghosts.contains(thing); }, 2)) << "though he is gone";
}

TEST_F(TwoPlayers, WhoeverHasHurtABossLearnsFromItsFall) {
    const uint32_t boss = meetBoss();
    ASSERT_TRUE(boss);
    // Five blows are her whole share; he strikes until it falls, and she must still gain from it.
    strike(she, boss, 5);
    strike(he, boss);
    ASSERT_TRUE(she.await(cNotifyExpChange));
    she.last.read_int(), she.last.read_int();
    EXPECT_GT(she.last.read_int(), 0);
    EXPECT_TRUE(she.await(cNotifyAchieveDone));
}

TEST_F(TwoPlayers, WhatHasFallenForOneWaitsForHimWhateverEndsHisGame) {
    strike(he, meetBoss());
    settle();
    he.line.reset();
    ground.run(40);
    she.settle();
    // Heaps of gold are passed over, because the steps below follow one item from refusal to
    // pick-up.
    const auto isThing = [](const auto &entry) {
        return entry.second.kind == GHOST_TYPE_MAP_ITEM && entry.second.name != "金币";
    };
    const auto found = std::ranges::find_if(she.ghosts, isThing);
    ASSERT_NE(found, she.ghosts.end());
    // Copied now, since the entry may go from her ghosts as she moves about, and the iterator with
    // it.
    const uint32_t id = found->first;
    const std::string place = std::to_string(found->second.x) + " " + std::to_string(found->second.y);
    const auto pickUp = [&](Somebody &one) {
        one.command("go v105 " + place);
        one.send(cReqPickUp, id);
        one.settle();
    };
    // She is refused first, though he is offline, and the thing must still lie there when he is
    // back.
    pickUp(she);
    EXPECT_TRUE(she.wasTold("物品属于其他玩家"));
    he = Somebody(ground);
    he.join("ready1", 0);
    pickUp(he);
    EXPECT_FALSE(he.ghosts.contains(id));

    // He picked up one thing himself; the gold he gains over the restart is for what he left
    // lying.
    const int gold = he.gold;
    ground.restart();
    join();
    EXPECT_GT(he.gold, gold) << "the rest";
}

TEST_F(TwoPlayers, NobodyIsLetIntoATeamUnasked) {
    he.send(cReqCreateGroup, 0);
    ASSERT_TRUE(he.await(cNotifyGroupInfoChange));
    const int team = he.last.read_int();
    // She accepts an invitation that nobody sent, then he admits her though she hasn't applied;
    // both are turned down.
    she.send(cReqAgreeInviteGroup, she.name, team);
    EXPECT_TRUE(she.wasTold("邀请已失效"));
    he.send(cReqAgreeJoinGroup, she.name);
    EXPECT_TRUE(he.wasTold("申请已失效"));
    ASSERT_TRUE(he.await(cNotifyJoinGroupToLeader)) << "a stroller's request";
    // The stroller's request is answered by the name in its packet, and settled before hers, so
    // that the next request awaited is her own.
    he.send(cReqAgreeJoinGroup, he.last.read_string());
    settle();

    she.send(cReqJoinGroup, team);
    ASSERT_TRUE(he.await(cNotifyJoinGroupToLeader));
    he.send(cReqAgreeJoinGroup, she.name);
    ASSERT_TRUE(she.await(cNotifyGroupState));
    she.send(cReqGroupKickMember, he.name);
    EXPECT_TRUE(she.wasTold("需要队长权限"));
    she.send(cReqGroupChat, "走");
    EXPECT_TRUE(he.await(cNotifyGroupChat));

    he.line.reset();
    ASSERT_TRUE(she.await(cNotifyGroupInfoChange));
    // Two numbers and a text come before the leader's name.
    she.last.read_int(), she.last.read_int(), she.last.read_string();
    EXPECT_EQ(she.last.read_string(), she.name) << "she leads now";
}

// Whoever leads is back in the lead, too.
TEST_F(TwoPlayers, WhoeverLosesHisLineKeepsHisPlaceInTheTeamForAMinute) {
    // Gives the leader's name with the number of members behind it, such as his name and 2 while
    // both belong, or "none" if no answer comes within a second. The request is sent after
    // settling, so that older news of the team isn't taken for the answer.
    const auto teamOf = [](Somebody &one) {
        one.settle();
        one.send(cRefreshGroupInfo);
        if (!one.await(cNotifyGroupInfoChange, 1)) return std::string("none");
        one.last.read_int(), one.last.read_int(), one.last.read_string();
        const std::string leader = one.last.read_string();
        return leader + std::to_string(one.last.read_int());
    };
    teamUp();
    // Two absences of 40 seconds make 80, more than the minute, so his return must end the first
    // count. She has the lead while he is away and he has it again afterwards.
    for (int absence = 0; absence < 2; ++absence) {
        leaveFor(40);
        EXPECT_EQ(teamOf(she), she.name + "2");
        comeBack();
        EXPECT_EQ(teamOf(he), he.name + "2");
    }

    // What ends his place, with the seconds he is away before it happens. The first outlasts the
    // minute by 5 seconds; the others come after 1, so the event itself must be the cause.
    const std::tuple<const char *, int, std::function<void()>> ends[]{
        {"he stays away", 65, [] {}},
        {"she dismisses him", 1, [this] { she.send(cReqGroupKickMember, he.name); }},
        {"she leaves", 1, [this] { she.send(cReqLeaveGroup); }},
        {"the server begins anew", 1,
         [this] {
             ground.restart();
             she = Somebody(ground);
             she.join("ready2", 1);
         }},
        {"he has another name", 1,
         [this] { ground.ask(ground.server->services() + "rename?account=ready1&newchr=nobody&oldchr=" + he.name); }},
    };
    for (const auto &[name, seconds, happens] : ends) {
        // The first round still has the team from above; later ones begin without, as both leave
        // at the end of each.
        if (teamOf(he) == "none") teamUp();
        leaveFor(seconds);
        happens();
        she.settle();
        comeBack();
        // Comparing with a std::string compares the text, not the pointers. If she leaves, the
        // team of one is still his; in the other cases he comes back to none.
        EXPECT_EQ(teamOf(he), name == std::string("she leaves") ? he.name + "1" : "none") << name;
        he.send(cReqLeaveGroup);
        she.send(cReqLeaveGroup);
        settle();
    }
}

TEST_F(TwoPlayers, WhoAppliesForATeamAsksItsNewLeaderToo) {
    Somebody third(ground);
    third.join("ready3", 2);
    he.send(cReqCreateGroup, 0);
    ASSERT_TRUE(he.await(cNotifyGroupInfoChange));
    const int team = he.last.read_int();
    // Both requests reach him, but he answers hers alone. The third player's stays open and must
    // pass to her with the lead.
    for (Somebody *one : {&third, &she}) {
        one->send(cReqJoinGroup, team);
        ASSERT_TRUE(he.await(cNotifyJoinGroupToLeader));
    }
    he.send(cReqAgreeJoinGroup, she.name);
    ASSERT_TRUE(she.await(cNotifyGroupState));
    he.send(cReqGroupSetLeader, she.name);
    ASSERT_TRUE(she.await(cNotifyJoinGroupToLeader));
    she.send(cReqAgreeJoinGroup, third.name);
    EXPECT_TRUE(third.await(cNotifyGroupState));

    // She gives up the lead by leaving, so he is the one who can invite her and who has the third
    // player's new request before his line goes.
    for (Somebody *one : {&third, &she}) one->send(cReqLeaveGroup);
    settle();
    third.send(cReqJoinGroup, team);
    he.send(cReqInviteGroup, she.name);
    settle();
    he.line.reset();
    she.settle();
    // The invitation outlives his connection. On joining she leads in his place and is shown the
    // request that he left unanswered.
    she.send(cReqAgreeInviteGroup, she.name, team);
    EXPECT_TRUE(she.await(cNotifyJoinGroupToLeader)) << "she leads as long as he is away";
}

TEST_F(TwoPlayers, AStrollerWhoComesToLeadLetsInWhoeverHasAsked) {
    he.send(cReqCreateGroup, 0);
    ASSERT_TRUE(he.await(cNotifyGroupInfoChange));
    const int team = he.last.read_int();
    ASSERT_TRUE(he.await(cNotifyJoinGroupToLeader));
    he.send(cReqAgreeJoinGroup, he.last.read_string());
    she.send(cReqJoinGroup, team);
    settle();
    he.line.reset();
    // The wait is also the passing of time: 40 seconds here and 5 below stay within the minute in
    // which he may return, so the stroller must not answer for him yet.
    EXPECT_FALSE(she.await(cNotifyGroupState, 40)) << "the captain hasn't answered, and may come back";
    she.send(cReqJoinGroup, team);
    EXPECT_TRUE(she.wasTold("对方不在线"));
    EXPECT_FALSE(she.await(cNotifyGroupState, 5));
    comeBack();
    he.send(cReqAgreeJoinGroup, she.name);
    EXPECT_TRUE(she.await(cNotifyGroupState)) << "he leads, and still may admit her";

    // The same request once more, but now he stays away beyond the minute, and the stroller who
    // then leads admits her.
    she.send(cReqLeaveGroup);
    she.send(cReqJoinGroup, team);
    settle();
    he.line.reset();
    EXPECT_TRUE(she.await(cNotifyGroupState, 65)) << "he stays away";
}

TEST_F(TwoPlayers, EachSeesTheOthersNewLevel) {
    she.command("level 70");
    ASSERT_TRUE(he.await(cNotifyPlayerAddInfo));
    EXPECT_EQ(he.last.read_uint(), she.id);
    EXPECT_EQ(he.last.read_int(), 70);
}

TEST_F(TwoPlayers, WhispersPassUnlessTheSpeakerIsOnTheBlacklist) {
    he.send(cReqPrivateChat, she.name, "你好");
    EXPECT_TRUE(she.await(cNotifyPrivateChat));
    she.send(cReqFriendChange, he.name, 20);
    settle();
    // The refusal must come from what was stored, as both clients and the server begin anew.
    ground.restart();
    join();
    he.send(cReqPrivateChat, she.name, "你好");
    EXPECT_TRUE(he.wasTold("对方拒绝接收你的消息"));
}

TEST_F(TwoPlayers, AGuildAndItsWarehouseAreThereTomorrow) {
    he.send(cReqCreateGuild, "凌霄阁", 0);
    ASSERT_TRUE(he.await(cNotifyGuildInfo));
    she.send(cReqJoinGuild, "凌霄阁", 0);
    // An applicant can't admit herself; the same request from him, who leads, does it.
    she.send(cReqChangeGuildMemberTitle, "凌霄阁", she.name, 1);
    EXPECT_TRUE(she.wasTold("权限不足"));
    he.send(cReqChangeGuildMemberTitle, "凌霄阁", she.name, 1);
    for (Somebody *member : {&he, &she}) {  // both name the same cell
        member->command("place 30 20013");
        member->send(cReqItemPositionExchange, CELL, ITEM_GUILD_CANGKU_BEGIN);
        settle();
    }
    // His blade went in first. Hers finds the cell taken and stays in her bag.
    EXPECT_FALSE(he.items.count(CELL));
    EXPECT_TRUE(she.items.count(CELL));

    ground.restart();
    join();
    // The blade there is his gift, and she has contributed nothing that would let her take it out.
    she.send(cReqItemPositionExchange, ITEM_GUILD_CANGKU_BEGIN, CELL + 1);
    EXPECT_TRUE(she.wasTold("贡献值不足"));
    he.send(cReqItemPositionExchange, ITEM_GUILD_CANGKU_BEGIN, CELL);
    // The second request names the same warehouse cell, now empty. It must be refused and not
    // yield a second blade.
    he.send(cReqItemPositionExchange, ITEM_GUILD_CANGKU_BEGIN, CELL + 1);
    EXPECT_TRUE(he.wasTold("该装备已被取走"));
    EXPECT_EQ(he.items[CELL].first, BLADE);
    he.send(cReqGuildChat, "晚上见");
    EXPECT_TRUE(she.await(cNotifyGuildChat));
}

TEST_F(TwoPlayers, AGuildFollowsWhoIsRenamedOrDeleted) {
    // Gives the first member on the list if the title after the name is 1000, else an empty text,
    // which equals neither name expected below.
    auto leader = [&] {
        she.send(cReqListGuildMember, "凌霄阁", LIST_TYPE_REAL_MEMBER);
        EXPECT_TRUE(she.await(cResListGuildMember));
        she.last.read_string(), she.last.read_int(), she.last.read_int();
        std::string first = she.last.read_string();
        return she.last.read_short() == 1000 ? first : "";
    };
    he.send(cReqCreateGuild, "凌霄阁", 0);
    settle();
    she.send(cReqJoinGuild, "凌霄阁", 0);
    settle();
    he.send(cReqChangeGuildMemberTitle, "凌霄阁", she.name, 1);
    // Cleared so that the alert found is a new one; the stroller's name is what follows the word
    // "applicant " in it.
    he.alerts.clear();
    ASSERT_TRUE(he.wasTold("applicant"));
    const std::string stroller = he.alerts.back().substr(std::string("applicant ").size());
    // The first request admits the stroller, the same one again promotes him. He then stands above
    // her in the guild, which matters when the leader is deleted.
    for (int rise = 0; rise < 2; ++rise) he.send(cReqChangeGuildMemberTitle, "凌霄阁", stroller, 1);
    settle();
    she.send(cReqFriendChange, he.name, 100);
    // He is offline when he is renamed, so the guild and her list of friends have to follow
    // without him.
    he.line.reset();
    she.settle();

    std::map<std::string, int> friends{{he.name, 100}};  // as her client keeps them
    // The condition serves as a hook: it applies each change of friends as it comes and returns
    // false, so the whole second is used. One renaming may bring several changes, and a relation
    // below 0 removes the name.
    auto hear = [&] {
        she.waitFor(
            [&] {
                if (she.came != cResFriendChange) return false;
                const std::string name = she.last.read_string();
                const int relation = she.last.read_int();
                relation < 0 ? friends.erase(name) : friends.insert_or_assign(name, relation).second;
                return false;
            },
            1);
        return friends;
    };
    ground.ask(ground.server->services() + "rename?account=ready1&newchr=nobody&oldchr=" + he.name);
    EXPECT_EQ(hear(), (std::map<std::string, int>{{"nobody", 100}}));
    EXPECT_EQ(leader(), "nobody");
    // Signs in without entering the game, as a character is deleted from outside it.
    he.signIn("ready1");
    he.send(cReqDeleteCharacter, "nobody");
    he.settle();
    EXPECT_TRUE(hear().empty());
    EXPECT_EQ(leader(), she.name) << "not the elder whom the server plays";
}

TEST_F(TwoPlayers, AGuildThatPassesToAStrollerAnswersWhoeverHasAsked) {
    he.send(cReqCreateGuild, "凌霄阁", 0);
    // The kind of packet is checked first, so back() isn't called on an empty list before an alert
    // has come.
    ASSERT_TRUE(he.waitFor([&] { return he.came == cNotifyAlert && he.alerts.back().starts_with("applicant"); }));
    const std::string stroller = he.alerts.back().substr(std::string("applicant ").size());
    he.send(cReqChangeGuildMemberTitle, "凌霄阁", stroller, 1);
    he.settle();
    // He leaves her request unanswered, then hands the guild over. Her admission can thus come
    // just from the stroller who now leads.
    she.send(cReqJoinGuild, "凌霄阁", 0);
    he.waitFor([] { return false; }, 5);
    he.send(cReqChangeGuildMemberTitle, "凌霄阁", stroller, GUILD_TITLE_TYPE_ADMIN);
    he.waitFor([] { return false; }, 2.5);
    EXPECT_TRUE(she.wasTold("你已加入凌霄阁"));
    EXPECT_TRUE(he.await(cResGetGuildInfo, 2)) << "the others see it on their boards";
}

TEST_F(TwoPlayers, StrollersKeepTheirLevelsWhereverOneBegins) {
    // Collects names and levels from six pages of the chart. Two numbers precede the count of
    // rows, and each row is a name, the level and two numbers that are skipped; unread ones would
    // shift whatever follows.
    const auto levels = [this] {
        constexpr int BY_LEVEL = 100, PAGES = 6;
        std::map<std::string, int> all;
        for (int page = 0; page < PAGES; ++page) {
            he.send(cReqGetChartInfo, BY_LEVEL, page);
            EXPECT_TRUE(he.await(cResGetChartInfo));
            he.last.read_int(), he.last.read_int();
            for (int left = he.last.read_int(); left > 0; --left) {
                const std::string name = he.last.read_string();
                all[name] = he.last.read_int();
                he.last.read_int(), he.last.read_int();
            }
        }
        return all;
    };
    const auto before = levels();
    // There must be more names than strollers, or the comparisons below could pass on a chart that
    // lacks some.
    EXPECT_GT(before.size(), localserver::strollers.size());
    // Compared twice for each map: while he stands there, and after a restart from which he begins
    // there.
    for (const char *map : {"v107", "v02"}) {
        he.command(std::string("go ") + map);
        he.settle();
        EXPECT_EQ(levels(), before) << map;
        he.line.reset();
        ground.restart();
        he = Somebody(ground);
        he.join("ready1", 0);
        EXPECT_EQ(levels(), before) << "after a start on " << map;
    }
}

TEST_F(TwoPlayers, NobodyMovesUpToAPrizeThatIsPaid) {
    // Gives the ingots gained by the claim alone. The waits before it let the server take note of
    // the item.
    const auto prize = [](Somebody &who) {
        const int before = who.ingots;
        who.command("place -4 20037 1 9");
        who.settle();
        who.waitFor([] { return false; }, 2);
        who.send(cReqGiftHandle, "getqianghua_1");
        who.settle();
        return who.ingots - before;
    };
    EXPECT_EQ(prize(he), 500);
    he.line.reset();
    she.settle();
    // His character is deleted after the prize is paid. She then has the same item and claims the
    // same prize, but doesn't inherit his place.
    he.signIn("ready1");
    he.send(cReqDeleteCharacter, he.name);
    EXPECT_EQ(prize(she), 0);
}

TEST_F(TwoPlayers, AllGuildsThatWinOnOneDayAreBlessed) {
    ground.clock.advance(21 * 3600 + 50 * 60);  // Wednesday, eight o'clock
    const std::pair<Somebody *, std::string> sides[]{{&he, "凌霄阁"}, {&she, "青莲阁"}};
    // Goes to the envoy and settles first, because find knows just the townsmen that have come
    // into sight.
    const auto ask = [](Somebody &one, const std::string &word) {
        one.command("go v103 62 126");
        one.settle();
        one.send(cReqNPCTalk, one.find(GHOST_TYPE_NPC, "行会使者"), word);
        one.settle();
    };
    for (const auto &[one, guild] : sides) {
        one->command("level 60");
        one->send(cReqCreateGuild, guild, 0);
        he.command("serverday 1");
        ask(*one, "gos");
        EXPECT_TRUE(one->wasTold("开区第3天起，每周三"));
        // Days are counted from 0: on day 1, the second, the refusal names the third day, and day
        // 2 is that third day.
        he.command("serverday 2");
        ask(*one, "gos");
        // wasTold waits up to 2 seconds in each round, which paces the blows, and the loop ends as
        // soon as the victory is announced.
        for (int round = 0; round < 20 && !one->wasTold(guild + "赢得了行会争霸"); ++round) one->command("slay");
    }
    for (const auto &[one, guild] : sides) {
        ask(*one, "getjiangli");
        EXPECT_TRUE(one->wasTold("获得胜者祝福")) << guild;
    }

    // Older files name the last winner alone.
    ground.server.reset();
    const std::filesystem::path file = ground.folder.path / "server" / "characters.json";
    std::string stored = engine::Files::readFile(file).value_or("");
    const size_t winners = stored.find(R"("winners of the melees":)");
    ASSERT_NE(winners, stored.npos);
    // The text is replaced up to the first closing brace but without it, so the new value brings
    // none of its own and the old one closes it.
    stored.replace(winners, stored.find('}', winners) - winners, R"("winners of the melees":{"guild":"青莲阁")");
    // The stream is a temporary: it is closed at the end of this statement, and the file is
    // complete before the restart reads it.
    std::ofstream(file) << stored;
    ground.clock.advance(localserver::Calendar::SECONDS_A_DAY);
    ground.restart();
    join();
    ask(he, "getjiangli");
    EXPECT_TRUE(he.wasTold("只有获胜行会的成员才能领取"));
    ask(she, "getjiangli");
    EXPECT_TRUE(she.wasTold("获得胜者祝福"));
}

// The red dots go with the office.
TEST_F(TwoPlayers, WhoLeadsAGuildSeesWhoApplies) {
    // Reads from a copy of the packet, so the code is still there to be read when the condition is
    // tried again or the packet is used later.
    auto hears = [](Somebody &who, int code) {
        return who.waitFor([&] { return who.came == cNotifyAlert && Packet(who.last).read_int() == code; }, 2);
    };
    he.send(cReqCreateGuild, "凌霄阁", 0);
    settle();
    she.send(cReqJoinGuild, "凌霄阁", 0);
    settle();
    he.send(cReqChangeGuildMemberTitle, "凌霄阁", she.name, 1);
    ASSERT_TRUE(he.waitFor([&] { return he.came == cNotifyAlert && he.alerts.back().starts_with("applicant"); }));
    settle();
    // The office passes while a stroller's request is open: she must now be told of it, and his
    // own notice withdrawn.
    he.send(cReqChangeGuildMemberTitle, "凌霄阁", she.name, GUILD_TITLE_TYPE_ADMIN);
    ASSERT_TRUE(hears(she, AlertDataCode::GUILD_APPLICANT));
    const std::string applicant = she.alerts.back().substr(std::string("applicant ").size());
    EXPECT_TRUE(hears(he, AlertDataCode::GUILD_APPLICANT_GONE));

    ASSERT_TRUE(he.await(cResGetGuildInfo, 2)) << "what changes on his board, within a second";
    she.send(cReqChangeGuildMemberTitle, "凌霄阁", applicant, 1);
    EXPECT_TRUE(he.await(cResGetGuildInfo, 0.5)) << "at once, or his own answer would promote the new member";
}

TEST_F(TwoPlayers, OnlyTheKillingOfAnInnocentIsAGuilt) {
    // Puts her beside him with 1 hp, so that a blow which lands kills, and tries up to five times.
    // Old alerts are cleared, hence the checks on his guilt after a call concern this kill alone.
    auto killsHer = [&](int mode) {
        for (Somebody *one : {&he, &she}) one->command("go v105");
        settle();
        she.command("go v105 " + std::to_string(he.x + 1) + " " + std::to_string(he.y));
        he.send(cReqChangeAttackMode, mode);
        she.alerts.clear();
        he.alerts.clear();
        for (int blow = 0; blow < 5; ++blow) {
            she.command("hp 1");
            settle();
            he.send(cReqUseSkill, SKILL_TYPE_YiBanGongJi, he.x + 1, he.y, she.id);
            if (she.wasTold("击败了")) return true;
        }
        return false;
    };
    EXPECT_FALSE(killsHer(TAG_PK_STATE));
    ASSERT_TRUE(killsHer(TAG_ALL_STATE));
    EXPECT_TRUE(he.wasTold("PK值增加100"));

    // She is dead from the last round and must rise first. With 200 points she counts as guilty,
    // so the mode that spared her before now lets him strike, and he gains no guilt.
    she.send(cReqRelive, TAG_RELIVE_BACK_TO_HOME);
    she.command("pk 200");
    ASSERT_TRUE(killsHer(TAG_PK_STATE));
    EXPECT_FALSE(he.wasTold("PK值增加"));

    // Who began it has done so after a new login, too.
    she.send(cReqRelive, TAG_RELIVE_BACK_TO_HOME);
    for (Somebody *one : {&he, &she}) one->command("pk 0");
    ground.run(61);
    she.command("go v105 " + std::to_string(he.x + 1) + " " + std::to_string(he.y));
    she.send(cReqChangeAttackMode, TAG_ALL_STATE);
    settle();
    // She strikes first this time. Her new login must not wipe that out, or killing her would
    // count against him.
    she.send(cReqUseSkill, SKILL_TYPE_YiBanGongJi, he.x, he.y, he.id);
    settle();
    she = Somebody(ground);
    she.join("ready2", 1);
    ASSERT_TRUE(killsHer(TAG_ALL_STATE));
    EXPECT_FALSE(he.wasTold("PK值增加"));
}

// He is its master again when he is back, and finds it as it was left.
TEST_F(TwoPlayers, WhoLeavesTheGameLeavesHisCartToTheRobbers) {
    const auto ask = [this](int request, int a, int b) {
        he.send(cReqClient2Script, request, a, b, "");
        settle();
    };
    // Looks the cart up anew on each call and returns a copy, so its place and hp are those she
    // saw last.
    const auto cart = [this] { return she.ghosts[she.find(GHOST_TYPE_DART)]; };
    const auto carts = [this] {
        return std::ranges::count_if(she.ghosts, [](auto &entry) { return entry.second.kind == GHOST_TYPE_DART; });
    };
    // His id is read at the time of the call, since it may differ after a return. The count of one
    // rules out a second cart made for him.
    const auto hasHisCart = [&] { return she.waitFor([&] { return cart().owner == int(he.id); }) && carts() == 1; };
    ask(scriptmsg::c2s_yb_fresh, 0, 1);
    ask(scriptmsg::c2s_yb_husong, 0, 0);
    EXPECT_TRUE(she.waitFor([&] { return cart().x != he.x; })) << "behind him nobody could tap it";
    // After 2 seconds the cart must still stand there, after 62 it must be gone from sight; the
    // comparison gives 1 and 0 as the expected count. Either way he finds it on his return.
    for (int seconds : {2, 62}) {
        leaveFor(seconds);
        EXPECT_EQ(carts(), seconds < 60) << seconds;
        comeBack();
        EXPECT_TRUE(hasHisCart()) << seconds;
    }

    for (Somebody *one : {&he, &she}) one->command("go v105 60 60");
    settle();
    ASSERT_TRUE(hasHisCart());
    she.send(cReqChangeAttackMode, TAG_ALL_STATE);
    const auto hit = [&] {
        she.send(cReqUseSkill, SKILL_TYPE_YiBanGongJi, cart().x, cart().y, she.find(GHOST_TYPE_DART));
    };
    const int whole = cart().hp;
    // Stops at the first loss of hp: the cart needs to be damaged, not destroyed, to show that the
    // damage outlasts his absence.
    for (int blow = 0; blow < 20 && cart().hp == whole; ++blow) {
        hit();
        she.settle();
    }
    leaveFor(1);
    comeBack();
    ASSERT_TRUE(hasHisCart());
    EXPECT_LT(cart().hp, whole);

    // Waits for a result whose text begins with the outcome given. It reads from a copy, and the
    // kind of packet is tested before its first number is read.
    const auto sees = [](Somebody &one, const char *outcome, double seconds = 30) {
        return one.waitFor(
            [&] {
                Packet result = one.last;
                if (one.came != cResScript2Client || result.read_int() != scriptmsg::s2c_yb_show_reward) return false;
                result.read_int(), result.read_int();
                return result.read_string().starts_with(outcome);
            },
            seconds);
    };
    she.command("level 60");
    // He is away from here until after the restart, so she robs a cart without its master and he
    // learns of the loss later.
    leaveFor(1);
    const int left = cart().hp;
    she.waitFor([] { return false; }, 10);
    EXPECT_EQ(cart().hp, left) << "the bandits have left with him";
    bool hasRobbed = false;
    for (int blow = 0; blow < 200 && !hasRobbed; ++blow) {
        hit();
        // The short wait for the outcome is also the pause between two blows.
        hasRobbed = sees(she, "st:3", 0.4);
    }
    EXPECT_TRUE(hasRobbed);
    ASSERT_FALSE(she.find(GHOST_TYPE_DART));
    ground.run(2);
    // His result must survive the restart, as he wasn't there to receive it.
    ground.restart();
    comeBack();
    EXPECT_TRUE(sees(he, "st:2"));

    she = Somebody(ground);
    she.join("ready2", 1);
    ask(scriptmsg::c2s_yb_get_reward, 2, 0);
    ask(scriptmsg::c2s_yb_fresh, 0, 1);
    ask(scriptmsg::c2s_yb_husong, 0, 0);
    ASSERT_TRUE(hasHisCart());
    // Stops at a fifth of the hp, say 200 of 1000, and leaves the rest to the bandits. The robbery
    // is still hers.
    for (int blow = 0, full = cart().hp; blow < 100 && cart().hp > full / 5; ++blow) {
        hit();
        she.settle();
    }
    EXPECT_TRUE(sees(she, "st:3")) << "she has done the most, though the bandits strike last";
}

TEST_F(TwoPlayers, NoFriendSparesACartTheRoad) {
    teamUp();
    she.command("place -33 50351");
    she.command("go v105");
    settle();
    // She calls him to her on v105 and tells whether he has come.
    const auto call = [this] {
        she.send(cReqClient2Script, int(scriptmsg::c2s_specialring_jiyi_use), 0, 0, "");
        settle();
        return he.map == "v105";
    };
    he.send(cReqClient2Script, int(scriptmsg::c2s_yb_fresh), 0, 1, "");
    // Choosing a cart doesn't hold him yet. He is then sent back to v103, so that the second call,
    // after he has set out, would show on the map too.
    EXPECT_TRUE(call());
    he.command("go v103");
    he.send(cReqClient2Script, int(scriptmsg::c2s_yb_husong), 0, 0, "");
    settle();
    EXPECT_FALSE(call());
}

TEST_F(TwoPlayers, ABossThatOneHasBeatenInACopyOfHisOwnIsThereForTheOther) {
    for (Somebody *one : {&he, &she}) {
        one->command("level 60");
        // By her turn he has already slain what was there, and she must still be let in.
        one->send(cReqGiftHandle, "WorldBoss_7");
        ASSERT_TRUE(one->waitFor([one] { return one->map == "ywboss"; }));
        one->command("slay");
        one->settle();
    }
}

TEST_F(TwoPlayers, MarryAndPart) {
    constexpr int RING = 50201, SUIT = 140013, DRESS = 144013;
    for (Somebody *one : {&he, &she})
        for (const char *line : {"level 60", "money 9000000", "go jiehun"}) one->command(line);
    settle();
    const uint32_t matchmaker = he.find(GHOST_TYPE_NPC, "月老");
    he.command("go jiehun " + std::to_string(he.ghosts[matchmaker].x) + " " +
               std::to_string(he.ghosts[matchmaker].y + 2));
    he.send(cReqInviteGroup, she.name);
    ASSERT_TRUE(she.await(cNotifyInviteGroupToMember));
    // Read in a statement of its own: the order in which arguments are evaluated isn't fixed, and
    // the name comes before the team's number.
    she.last.read_string();
    she.send(cReqAgreeInviteGroup, she.name, she.last.read_int());
    settle();

    const int gold = he.gold;
    auto pledge = [&](Somebody &who, int word) {
        who.send(cReqClient2Script, int(scriptmsg::c2s_marry_pledge), word, 1, "");
        settle();
    };
    he.send(cReqNPCTalk, matchmaker, "MarryType1");
    ASSERT_TRUE(she.await(cNotifyMarryInvite));
    pledge(she, 0);
    she.line.reset();
    EXPECT_TRUE(he.wasTold("已离线，婚礼取消"));
    // The rite ended with her connection, so his word comes too late, and a new proposal fails as
    // long as she is offline.
    he.send(cReqClient2Script, int(scriptmsg::c2s_marry_pledge), 1, 1, "");
    EXPECT_TRUE(he.wasTold("婚礼已经取消"));
    he.send(cReqNPCTalk, matchmaker, "MarryType1");
    EXPECT_TRUE(he.wasTold("不在线"));

    she = Somebody(ground);
    she.join("ready2", 1);
    he.send(cReqNPCTalk, matchmaker, "MarryType1");
    ASSERT_TRUE(she.await(cNotifyMarryInvite));
    pledge(he, 0);  // he can't answer for her
    pledge(he, 1);
    // She is the one who was asked. His answer in her place must neither marry them nor cost gold.
    he.send(cReqAgreeOrNotMarryInvite, 1);
    settle();
    EXPECT_EQ(he.gold, gold);
    pledge(she, 0);
    pledge(he, 1);
    // He dies between the pledges and her consent, so the conditions have to be checked again at
    // the last step.
    he.command("die");
    she.send(cReqAgreeOrNotMarryInvite, 1);
    EXPECT_TRUE(she.wasTold(he.name + "已死亡"));
    he.command("revive");

    // The full order: his proposal, her pledge, his pledge, her consent. The gold is taken at the
    // end, and four things are given, a ring for each, his suit and her dress.
    he.send(cReqNPCTalk, matchmaker, "MarryType1");
    pledge(she, 0);
    pledge(he, 1);
    she.send(cReqAgreeOrNotMarryInvite, 1);
    settle();
    EXPECT_EQ(he.gold, gold - 5'000'000);
    EXPECT_EQ(he.owned(RING) + he.owned(SUIT) + she.owned(RING) + she.owned(DRESS), 4);

    // Red packets go at the second word.
    he.command("money 0 5000");
    settle();
    const int ingots = he.ingots;
    // The first word costs nothing yet; the 1000 ingots go with the second.
    for (const auto &[word, cost] : {std::pair("PayHongbao7", 0), {"HandOut1000", 1000}}) {
        he.send(cReqNPCTalk, matchmaker, word);
        settle();
        EXPECT_EQ(he.ingots, ingots - cost) << word;
    }
    EXPECT_FALSE(he.wasTold("1000,0,0,0,0,0,0,0")) << "what may come back isn't spent";
    // One guest takes one of three, and the others come back.
    she.send(cReqClient2Script, int(scriptmsg::c2s_marry_grab_hongbao), 0, 0, "");
    EXPECT_TRUE(she.wasTold("抢到了333绑定元宝"));
    EXPECT_FALSE(he.wasTold("已退回"));
    // Of 1000 ingots in three parts she took 333, so 667 come back once the time is up.
    ground.run(30);
    EXPECT_TRUE(he.wasTold("已退回：667绑定元宝"));

    he.send(cReqNPCTalk, matchmaker, "PeaceDivorce");
    EXPECT_TRUE(he.wasTold("已向" + she.name + "提出离婚"));
    leaveFor(1);
    she.alerts.clear();
    // He is offline, so her consent fails and he has to ask again after his return.
    she.send(cReqAgreeOrNotDivorceInvite, 1);
    EXPECT_TRUE(she.wasTold("对方不在线"));
    comeBack();
    he.send(cReqNPCTalk, matchmaker, "PeaceDivorce");
    ASSERT_TRUE(she.await(cNotifyDivorceInvite));
    she.alerts.clear();
    // The second tap must not charge again: 5,000,000 for the wedding and 2,500,000 for one
    // divorce make the 7,500,000 below. The rings stay, the suit and the dress are taken back.
    for (int tap = 0; tap < 2; ++tap) she.send(cReqAgreeOrNotDivorceInvite, 1);
    settle();
    EXPECT_FALSE(she.wasTold("对方不在线"));
    EXPECT_EQ(he.gold, gold - 7'500'000);
    EXPECT_EQ(he.owned(RING) + she.owned(RING), 2);
    EXPECT_EQ(he.owned(SUIT) + she.owned(DRESS), 0);
}
