/*
 * Checks chat markup, the chat list, guild names, record lines and the guild store against a
 * simulated game. The chat and store tests feed in server packets with receive, then look at
 * widgets on the screen or at the request lines that sent returns. Because sent also empties its
 * list, a call whose result is dropped marks where the next comparison starts.
 */
#include <gtest/gtest.h>

#include "app/InTheWorld.h"
#include "app/game/model/ChatMarkup.h"
#include "app/game/panel/social/GuildListPanel.h"
#include "app/game/panel/social/GuildStore.h"
#include "app/game/panel/social/GuildWareHousePanel.h"
#include "app/game/wcbz/WcbzTexts.h"
#include "app/resmng/Constants.h"
#include "app/resmng/Emoticons.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/ItemManager.h"
#include "engine/ui/ListView.h"
#include "native/net/Protocol.h"

using namespace NetProtocol;
using engine::Tour;

namespace {

constexpr int BLADE = 20013, STORE = resmng::ITEM_GUILD_CANGKU_BEGIN;

// Links come out in angle brackets and faces in round ones, so one string shows both where a
// message was cut and what each part became.
std::string shown(std::string_view message) {
    std::string text;
    for (const ChatMarkup::Segment &segment : ChatMarkup::segmentsOf(message))
        text += segment.typeId     ? "<" + segment.text + ">"
                : segment.emoticon ? "(" + segment.emoticon->prefix + ")"
                                   : segment.text;
    return text;
}

std::string move(int from, int to) {
    return "cReqItemPositionExchange " + std::to_string(from) + " " + std::to_string(to);
}

}  // namespace

TEST(ChatMarkup, KnowsFacesAndLinksAndNothingElse) {
    Game game;
    // A face needs a known three-digit code: /009 stays text, and /0012 is face 001 followed by a
    // 2. A link needs its ## marks and a name that fits the type, so 屠龙 with 20003 falls back to
    // plain text without the marks. Line breaks and tabs become spaces.
    const std::pair<const char *, const char *> cases[]{
        {"a##b", "ab"},
        {"/001/045 /009 /abc /0012", "(001)(045) /009 /abc (001)2"},
        {"桃木剑,20003", "桃木剑,20003"},
        {"看##桃木剑, 20003 ##", "看<桃木剑>"},
        {"##屠龙,20003##", "屠龙,20003"},
        {"##随便,10152##", "<随便>"},
        {"好\n[系统]: 停服\t了", "好 [系统]: 停服 了"},
    };
    for (auto [message, expected] : cases) EXPECT_EQ(shown(message), expected);
    EXPECT_EQ(resmng::BIAO_QING_TBL.size(), 41u);
}

TEST(Chat, HoldsStillWhileItIsReadBackAndCatchesUp) {
    InTheWorld game;
    // The dot after each number keeps "#1." from also being found inside "#10." or "#100.".
    auto say = [&game](int from, int to) {
        for (int i = from; i <= to; ++i)
            game.receive(Packet::make(cNotifyWorldChat, 9, 0, 0, "杜甫", "#" + std::to_string(i) + "."));
        game.stage.engine.advance(0.5);
    };
    openPanel(resmng::BOTTOM_CHAT_INFO);
    say(1, 30);
    auto *list = dynamic_cast<engine::ListView *>(Tour::find("ListView_chat"));
    list->scrollToTop();
    game.stage.engine.advance(0.1);
    // The reader is at the top, so these 70 messages must neither scroll the list nor push out its
    // first row.
    say(31, 100);
    EXPECT_EQ(list->percent().y, 0);
    EXPECT_TRUE(Tour::find("ListView_chat/text:#1."));

    list->scrollToBottom();
    game.stage.engine.advance(0.5);
    // Catching up keeps the newest 30 of the 100 messages, which makes row 29 the last one.
    EXPECT_EQ(list->count(), 30);
    EXPECT_NE(Tour::textOf(*list->row(29)).find("#100."), std::string::npos);
}

TEST(Guild, NamesAreCheckedBeforeTheyAreSent) {
    // The lengths fit a limit of 12 where a Chinese character counts two and a Latin letter one:
    // five and abc make 13 and are refused. The keycap marks pass only after their digit.
    const std::pair<const char *, const char *> cases[]{
        {"一二三四五六", ""},         {"abcdefghijkl", ""},           {"一二三四五abc", "名称不能超过6个汉字"},
        {"\U0001F600", "非法字符！"}, {"\u20E3\uFE0F", "非法字符！"}, {"1\uFE0F\u20E3", ""},
        {"\u263A\U00020000", ""},
    };
    for (auto [name, refusal] : cases) EXPECT_STREQ(whyNoGuildName(name) ? whyNoGuildName(name) : "", refusal) << name;
}

TEST(Records, ANameShiftsNoField) {
    Game game;
    // The amount and the type are taken from the end, so a_9_b stays whole as the name although it
    // contains the separator and a number.
    EXPECT_EQ(guildLogLine("a_9_b_-50_20003"), "a_9_b消耗50点贡献值获得了桃木剑");
    for (const char *record : {"a_0_20003", "a_x_20003", "a_5_1", "5_20003", ""}) EXPECT_EQ(guildLogLine(record), "");
    EXPECT_EQ(wcbzRecordLine("a$w$d$12:00$300"), "12:00  a$w进行了鄙视，获得了300金币");
    EXPECT_EQ(wcbzRecordLine("a$w$12:00$many"), "");

    auto values = readWcbzInfo("anc=hi,mwp=0,acted=10/10,ldr=a=b,mwp=4,acted=6/10,ldr=c");
    // A repeated mwp or acted takes the later value, while ldr keeps its first one and ends at the
    // second equals sign.
    EXPECT_EQ(values["mwp"] + " " + values["acted"] + " " + values["ldr"], "4 6/10 a");
}

TEST(GuildStore, NamesNoCellTwiceAndGivesUpWhenNothingMoves) {
    InTheWorld game;
    auto put = [&game](int position) {
        game.receive(entrance::item(position, BLADE));
        role().getNetItem(position)->mItemFlags = 0;  // not bound
    };
    for (int position : {0, 1}) put(position);
    GuildStore store;
    store.askForPage(1);
    game.sent();
    store.donate(GuildStore::getItem().items());
    EXPECT_EQ(game.sent(), Game::Lines{}) << "no page has come";
    store.pageEnded(1);
    store.donate(GuildStore::getItem().items());  // a second tap
    // Two donations have been asked for by now, yet each piece is moved once, and each to a cell
    // of its own.
    EXPECT_EQ(game.sent(), (Game::Lines{move(0, STORE), move(1, STORE + 1)}));

    // The first piece arrives; another member was quicker for the second cell; a piece is picked up meanwhile.
    game.receive(entrance::item(0, 0));
    for (int position : {STORE, STORE + 1, 5}) put(position);
    game.sent();
    // The second end of page finds nothing changed and sends nothing. Only the piece at 1 is tried
    // again, at the next free cell; the one picked up at 5 was not part of the donation.
    store.pageEnded(0);
    store.pageEnded(0);
    EXPECT_EQ(game.sent(), Game::Lines{move(1, STORE + 2)});
    put(STORE + 2);  // once more
    store.pageEnded(0);
    EXPECT_EQ(game.sent(), Game::Lines{move(1, STORE + 3)});
    // Cell STORE + 3 has already been asked for and nothing has changed since, so the request is
    // not repeated.
    store.pageEnded(0);
    EXPECT_EQ(game.sent(), Game::Lines{});
}

TEST(GuildStore, APieceIsDestroyedAfterThreeDays) {
    constexpr int THREE_DAYS = 259'200;
    InTheWorld game;
    game.receive(Packet::make(cNotifyGuildInfo, "dragons", resmng::GUILD_TITLE_TYPE_ADV));
    auto *window = openPanel<GuildPanel>();
    window->showPanel(resmng::TAG_GUILD_WAREHOUSE);
    game.receive(entrance::item(STORE + 7, BLADE));
    auto destroyAt = [&game](int age) {
        role().getNetItem(STORE + 7)->mCreateTime = int(game.stage.engine.clock().epochSeconds()) - age;
        game.receive(Packet::make(cNotifyGuildCangkuEnd, 1, 1));
        game.stage.engine.advance(0.5);
        // Cells count the pieces shown, not the store's positions: the single piece at STORE + 7
        // is in Cell_0.
        EXPECT_EQ(Tour::tap("Cell_0"), "");
        game.stage.engine.advance(0.5);
        EXPECT_EQ(Tour::tap("text:摧毁"), "");
        game.stage.engine.advance(0.5);
    };
    // 90,090 seconds remain: 86,400 for the day, 3,600 for the hour and 90 for one minute and a
    // half. The spare half minute covers the time that the taps take.
    destroyAt(THREE_DAYS - 90'090);
    EXPECT_TRUE(Tour::find("text:1天1小时1分后才可摧毁该装备"));
    ItemManager::clearItemTips();
    game.stage.engine.advance(5);
    destroyAt(THREE_DAYS);
    EXPECT_EQ(Tour::tap("Button_accept"), "");
    EXPECT_EQ(game.requests("cReqDestoryItem 3007"), 1);
}
