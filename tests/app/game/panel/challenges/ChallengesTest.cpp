/*
 * Sends challenge requests as a client would and checks what the local server makes of them. Most
 * tests enter the world through Challenger, send a request with NetSend or a tour script, let it
 * settle, and then compare a snapshot of the character or wait for a text on the screen. The
 * refusal tests take their snapshot once, before the first request, so a gain from one request
 * would also show in the comparisons after it.
 */
#include <gtest/gtest.h>

#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/challenges/ChallengeTexts.h"
#include "app/game/protocol/NetSend.h"
#include "native/net/Protocol.h"
#include "native/role/GameRole.h"
#include "native/world/NetMap.h"
#include "tour/GameTour.h"

using namespace scriptmsg;

namespace {

struct Challenger : GameTour {
    explicit Challenger(int level) : GameTour({.engine = {.width = 96, .height = 64, .resources = {"res"}}}) {
        play("enter " + std::to_string(level));
    }
    void play(const std::string &lines) { ASSERT_EQ(playText(lines), ""); }
    // A request is answered later than it is sent, so the state may be compared only after this
    // wait.
    void settle() { play("wait 0.1\nserver fine"); }

    // Holds the map, level, both currencies and the number of occupied item positions, so being
    // moved shows up just as a payment does.
    static std::string state() {
        std::ostringstream all;
        all << info().getNetMap().mMap_ID << ' ' << role().mLevel << ' ' << role().mVCoin << ' ' << role().mGameMoney
            << ' ' << role().getNetItemMap().size();
        return all.str();
    }
};

}  // namespace

TEST(Challenges, ANameWithASeparatorShiftsNoField) {
    // Four fields are expected and the name is field 1. Cutting at & gives six pieces, two too
    // many, so these go back into the name as 甲&&乙 and 754 is still field 3.
    challenge::NamedFields rank("1&甲&&乙&30&754", "&", 4, 1);
    EXPECT_EQ(rank.text(1), "甲&&乙");
    EXPECT_EQ(rank.num(3), 754);
    // With fewer pieces than fields nothing is filled up: the count stays at 2.
    EXPECT_EQ(challenge::NamedFields("1&甲", "&", 4, 1).count(), 2);
}

TEST(Challenges, TheServerGivesNothingForWhatWasNotEarned) {
    struct Request {
        ToServer id;
        int a = 0, b = 0;
        const char *text = "";
    };
    // Members left out of a row are 0 or the empty text, so {c2s_kunlun_mopupprize} is sent as 0,
    // 0 and "".
    const Request REQUESTS[]{
        {c2s_challenge, 1, 2, "6"},
        {c2s_challenge, 5, 2, "99999999999"},
        {c2s_challenge, 7, 2, "3##1##1"},
        {c2s_mop_up, 1, -1},
        {c2s_world_boss_prize, 1, 0, "[世界]白虎王"},
        {c2s_zuoqi_huodong_prize, 1},
        {c2s_enter_szzc, 1},
        {c2s_slzt_enter, 10},
        {c2s_slzt_addticket, -5},
        {c2s_slzt_addticket, INT32_MAX},
        {c2s_slzt_buyjfgoods, 10415, 1},
        {c2s_kunlun_mopupprize},
        {c2s_kunlun_mopupspeed},
        {c2s_buy_dukangjiu, -1},
        {c2s_yanwu_bet, 1, -1000},
        {c2s_yanwu_betcancel},
        {c2s_yb_fresh, 1},
        {c2s_yb_husong},
        {c2s_yb_get_reward, 1},
        {c2s_yb_cs},
    };
    Challenger game(70);
    const std::string before = game.state();
    for (const Request &request : REQUESTS) {
        NetSend::to_server(request.id, request.a, request.b, request.text);
        game.settle();
        EXPECT_EQ(game.state(), before) << request.id << " " << request.a << " " << request.text;
    }
}

TEST(Challenges, NoDoorOpensOnTheWordOfAClient) {
    Challenger game(60);
    const std::string before = game.state();
    for (const std::string map : {"emgc", "huilang", "diyu8", "vipmap", "duobao"}) {
        NetSend::getGiftReward("directGoTo_" + map + "_22_41");
        NetSend::to_server(c2s_autoMove, 0, 0, "守门人");
        NetSend::to_server(c2s_forceEnterMap, 22, 41, map);
        game.settle();
        EXPECT_EQ(game.state(), before) << map;
    }
    // The refusals from the loop must have left the screen first, or the last check would find an
    // old one instead of a new one.
    game.play("server go vipmap\nuntil gone text:无法传送 60");
    NetSend::getGiftReward("directGoTo_vipmap_22_64");  // there already
    game.play("wait 1\nexpect gone text:无法传送");
}

TEST(Challenges, AStageCanBeWonByFighting) {
    Challenger game(45);
    game.play("server stage 111\nuntil Button_leave\ntap Button_276878\nuntil text:点击退出副本按钮领奖 600");
}

TEST(Challenges, AnyTeleportHalvesTheWagesOfAnEscort) {
    Challenger game(60);
    NetSend::to_server(scriptmsg::c2s_yb_fresh, 0, 1);
    NetSend::to_server(scriptmsg::c2s_yb_husong);
    // The escort has to be under way before the teleport, because the halving applies to a running
    // one. The tour then goes on to the end, where the label shows the 50% that was paid.
    game.play("until Button_ChuanSong");
    NetSend::getGiftReward("directGoTo_v105_30_41");
    game.play("until text:传送押镖，奖励减半\ntap Button_ChuanSong\nwait 1\ntap Button_accept");
    game.play("until text:护送成功\nexpect Label_JiangLi_1 = 50%");
}

TEST(GiftClock, RunsOnAcrossAMapChange) {
    Challenger game(20);
    // Of the ten seconds, 4.2 pass before the map change and 3.2 after it, 7.4 together. Seven
    // whole seconds are gone, so 3 remain; a clock that restarted or stopped on the new map would
    // show more.
    game.play("server send cNotifyCountDown 10 \"\"\nwait 4.2\nserver go v105\nwait 3.2");
    EXPECT_EQ(info().count_down_delay_, 3);
    // Nine more seconds are longer than what is left, and the count must stop at 0 instead of
    // going below it.
    game.play("wait 9");
    EXPECT_EQ(info().count_down_delay_, 0);
}
