/*
 * Feeds alert packets into a game that is already in the world and looks at what becomes of them:
 * where a passing text is drawn, what a data code leaves in UserDataInfo, and which widget comes
 * up on the HUD. Packets built with alert() carry a text for the player, those built with push() a
 * code and its data. What a message stores stays for the rest of its test, so the order of the
 * sends is part of what is checked. The last test sends malformed texts to a whole range of codes
 * and judges only by the log.
 */
#include <gtest/gtest.h>

#include "CaughtLog.h"
#include "app/InTheWorld.h"
#include "app/game/model/StateRecords.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/PanelKeys.h"
#include "engine/ui/ImageView.h"
#include "native/role/OptionGroups.h"
#include "native/world/NetMap.h"
#include "native/world/UserData.h"

using namespace AlertDataCode;
using namespace entrance;
using engine::Tour;

namespace {

// The kinds of passing messages differ in how far above the middle of the screen they come to rest.
const char *promptAt(float height) {
    // The height is measured from the middle of the screen, so a negative one lies below it. The
    // limits are half open: 0 still counts as "middle" and 150 is already "simple".
    if (height < 0) return "toast";
    return height < 150 ? "middle" : "simple";
}

}  // namespace

// Places are listed in the order in which the loop probes for them: roll, prompt, chat, queue. A
// new row has to keep that order, since the joined string is compared as a whole. An empty string
// means that the text turns up in none of them.
TEST(Alerts, AMessageIsShownWhereItsTypeSays) {
    InTheWorld game;
    struct {
        int type, subtype;
        std::string places;
    } cases[]{
        {10, 98, "roll chat"},  {10, 5, "chat"},    {15, 98, "queue"},     {15, 0, ""},
        {16, 98, "chat queue"}, {1, 0, "toast"},    {11, 0, "toast chat"}, {21, 98, "toast chat"},
        {110, 0, "toast"},      {210, 0, "chat"},   {100, 0, "middle"},    {1100, 0, "middle"},
        {1000, 0, "toast"},     {10000, 7, "roll"}, {100000, 0, "toast"},  {20, 0, "simple"},
        {120, 201, "simple"},   {12, 0, ""},        {1200, 0, ""},         {-1, 0, ""},
        {11, 99, ""},
    };
    for (const auto &one : cases) {
        game.letItPass();
        // The cases share one history, so only growth beyond this count shows that the current
        // message went to the chat.
        const int lines = game.info().getMsgHistory(resmng::cChatSystem).getSize();
        // Type and subtype make the text unique to its case, so a text that an earlier case left
        // behind can't match. It is sent inside tags and compared without them, which makes their
        // removal part of the expectation.
        const std::string text = std::to_string(one.type) + "/" + std::to_string(one.subtype) + " to all";
        game.receive(alert(one.type, one.subtype, ("<b>" + text + "</b>").c_str()));

        std::string places;
        auto add = [&](const std::string &place) { places += (places.empty() ? "" : " ") + place; };
        if (game.info().getRollMsg() == text) add("roll");
        // promptAt() judges by the height at which a prompt rests, so the prompt needs time to get
        // there before it is measured.
        game.stage.advance(0.5);
        if (game.toasts() == text)
            add(promptAt(game.placeOf(("text:" + text).c_str()).y - game.stage.engine.center().y));
        if (game.info().getMsgHistory(resmng::cChatSystem).getSize() > lines) add("chat");
        if (Tour::textOf(*game.hud().top_layer_) == text) add("queue");
        EXPECT_EQ(places, one.places) << text;
    }
    EXPECT_EQ(game.info().getUserData().getBGroup(SAFE_AREA), resmng::ENTER_SAFE_AREA);
}

// What a table of one push a code (AlertCodesTest.cpp) doesn't show.
TEST(Alerts, DataCodesBuildOnWhatIsThere) {
    InTheWorld game;
    UserDataInfo &info = game.info();
    auto send = [&](Code code, const char *text) { game.receive(push(code, text)); };

    info.vip_over_day_ = 12;
    // A text that is no number puts 0 in place of the 12 and doesn't leave the old value standing.
    send(VIP_DAYS_LEFT, "soon");
    EXPECT_EQ(info.vip_over_day_, 0);
    send(GOD_POWER, "10,260000");
    EXPECT_EQ(info.shen_li_level, 11);

    game.stage.step(5);
    // The first field is the key, the second says whether the entry exists, and the rest become
    // its strings. So "109,1,30,40" stores 30 and 40, "10085,1" stores an empty list, and "109,0"
    // removes 109 again, which leaves one entry.
    send(REWARD, "109,1,30,40");
    EXPECT_EQ(info.reward_id_list_[109], (std::vector<std::string>{"30", "40"}));
    EXPECT_EQ(info.start_client_time, game.stage.engine.clock().epochSeconds());
    send(REWARD, "10085,1");
    EXPECT_TRUE(info.reward_id_list_.at(10085).empty());
    send(REWARD, "109,0");
    EXPECT_EQ(info.reward_id_list_.size(), 1u);
    // The day is read from index 32 and the month from index 38 of the table. The "nil" that
    // follows must not wipe them out.
    send(MONTH_SIGN, "{1, 0, 1, [32] = 4, [38] = 12}");
    send(MONTH_SIGN, "nil");
    EXPECT_EQ(info.month_sign_info_->signDay, 4);
    EXPECT_EQ(info.month_sign_info_->month, 12);
    // The empty second field keeps its place, so 王 is still found at index 2, counted from zero.
    send(SPRINT_FAME, "李白,,王,0,11");
    EXPECT_EQ(info.yang_ming_reward_info.text(2), "王");
    // The part before the first # is read as pairs of name and number: "x" is no number and
    // becomes -1, and "lost" has no partner and is left out. The "true" at the end opens new_boss.
    send(WORLD_BOSSES, "wolf,30,bear,x,lost#2#1#dragon,5#true");
    EXPECT_EQ(info.boss_relive_info, (std::map<std::string, int>{{"wolf", 30}, {"bear", -1}}));
    EXPECT_TRUE(info.new_boss->open);

    // The list holds 30 entries at most and drops the oldest, so after 31 sends the front one is
    // number 2.
    for (int i = 1; i <= 31; ++i) send(TREASURE_WON, ("sword," + std::to_string(i)).c_str());
    EXPECT_EQ(info.xun_bao_msg.size(), 30u);
    EXPECT_EQ(info.xun_bao_msg.front().count, 2);

    send(VIEWED_PLAYER, "5##70##1##101");
    EXPECT_EQ(info.other_player_level, 0);
}

TEST(Alerts, DataCodesShowOnTheHud) {
    // The last two texts show how commas are treated: the event's title ends at the next comma,
    // while a name in the scores keeps the comma it contains.
    struct {
        Code code;
        const char *text, *widget;
    } cases[]{
        {CARD_BLESSING_TAKEN, "0", "Button_vip/RedDot"},
        {DAILY_TOP_UP, "2,0", "Button_chong/RedDot"},
        {SOUL_LEVEL, "4,0,1700000000,1,2", "Button_tip"},
        {GOD_POWER, "0,300000", "Button_tip"},
        {MYSTERY_EVENT, "", "Button_huodong"},
        {SPENDING_EVENT, "", "Button_leiji"},
        {EVENT_STARTS, "10,dragon comes, now", "text:dragon comes"},
        {EVENT_BOSS, "true", "Button_xinqu/RedDot"},
        {BATTLE_SCORES, "5,6,cloud,walker,7", "text:cloud,walker"},
    };
    for (const auto &one : cases) {
        // A new game for each case, because a widget brought up by an earlier one would already be
        // there and fail the check on `before`.
        InTheWorld game;
        game.role().mLevel = 80;
        game.role().mVFirstCharge = 1;
        game.info().current_card_type = 1;
        game.info().vip_reward_getinfo = {0};
        game.info().getNetMap().mMap_ID = "smzc";  // the only map with scores
        // Lets the HUD take in the values set above, so that a widget which they bring up without
        // the push is seen in `before`.
        game.stage.advance(0.5);
        const bool before = Tour::find(one.widget);
        game.receive(push(one.code, one.text));
        game.stage.advance(0.5);
        EXPECT_TRUE(!before && Tour::find(one.widget)) << one.code << " " << one.widget << ", before: " << before;
    }

    InTheWorld game;
    game.receive(push(VIP_LEVEL, "3"));
    EXPECT_EQ(dynamic_cast<engine::ImageView &>(*Tour::find("ImageView_RedDiamond")).pictureName(), "#img_v03.png");
}

TEST(Alerts, DataCodesShowNothingThatDoesNotConcernThePlayer) {
    InTheWorld game;
    auto screen = [&] { return Tour::textOf(*game.stage.scene); };
    const std::string before = screen();
    for (auto [code, text] : {std::pair{WEDDING, "李白"},  // his own
                              {BATTLE_SCORES, "1,2,3,4"},  // on another map
                              {GUIDE, "else"},
                              {CHEST_ITEM, "sword,1"}}) {  // only a chest's second item opens its window
        game.receive(push(code, text));
        EXPECT_EQ(screen(), before) << code;
    }
    // The sword from the loop is still stored, which makes the shield the second item.
    game.receive(push(CHEST_ITEM, "shield,1"));
    EXPECT_TRUE(findPanel(resmng::REWARD_BAOX_PANLE));
    EXPECT_EQ(game.info().xingybao_last_get_item.size(), 2u);
}

TEST(Alerts, NoTextHarmsACode) {
    InTheWorld game;
    std::vector<int> codes{13, 14, 10002};
    for (int code = 100000; code < 100150; ++code) codes.push_back(code);
    CaughtLog log;
    for (const char *text : {"", "nil", ",", "#,#,#", "##########", "{", "{{{}}}", "{[99999999999] = 1, [-3] = 2}",
                             "99999999999999999999", "-1", "a b c", "true"})
        for (int code : codes) {
            Packet packet = push(Code(code), text);
            GameClient::handleFunc(packet, packet.read_short());
            // take() also empties the log, so a line is reported with the code that caused it.
            // Other lines are allowed here; only those with " failed: " count.
            for (const std::string &line : log.take())
                EXPECT_EQ(line.find(" failed: "), std::string::npos) << code << " with \"" << text << "\": " << line;
        }
}
