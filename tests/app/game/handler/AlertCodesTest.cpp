// Every data code, pushed from the local server's console, does what its row says.
#include <functional>

#include "app/Play.h"
#include "app/resmng/PanelKeys.h"
#include "app/resmng/Settings.h"
#include "engine/tour/Tour.h"
#include "native/net/AlertCodes.h"

using namespace AlertDataCode;
using namespace resmng;

namespace {

// Values of the client state as text: "3", "1 0 1", "李白".

std::string show(int64_t value) {
    // Flags and smaller integers are converted and land here too, so true is shown as "1" and
    // false as "0".
    return std::to_string(value);
}
// A string has begin() as well. Without this overload the template for lists would take it and
// show its characters as numbers.
std::string show(const std::string &text) {
    return text;
}
// The text "sword,1" arrives as a name and a count and is shown as "swordx1".
std::string show(const Won &won) {
    return won.name + "x" + std::to_string(won.count);
}
// Entries of a map are pairs too, so a map goes through the list template and then through here:
// "wolf:30".
template <class First, class Second>
std::string show(const std::pair<First, Second> &pair) {
    return show(pair.first) + ":" + show(pair.second);
}
// The return type removes this template for anything without begin(), which leaves numbers and
// pairs to the overloads above. Those have to stand above: for built-in and std types, a show()
// declared further down would not be found from here. An empty list gives an empty text.
template <class List>
auto show(const List &list) -> decltype(list.begin(), std::string()) {
    std::string text;
    for (const auto &value : list) text += (text.empty() ? "" : " ") + show(value);
    return text;
}

using Kept = std::function<std::string(UserDataInfo &info)>;

// Makes a function that reads the given fields when it is called, not when the table is built, so
// it sees what the message has changed. The fields are joined in the order given: for GOD_POWER
// the level 12 and the number 300000 become "12 300000".
template <class... Values>
Kept in(Values UserDataInfo::*...fields) {
    return [fields...](UserDataInfo &info) {
        std::string text;
        ((text += (text.empty() ? "" : " ") + show(info.*fields)), ...);
        return text;
    };
}

// One row of the test: code and text are sent, kept reads the client's state afterwards, and value
// is what it must then read. The text sent and the value kept may differ, as the client can
// convert or drop parts.
struct Case {
    Code code;
    const char *text;
    Kept kept;
    std::string value;
    // Left out, it means that no panel is asked for.
    PanelKey opens = {};
};

// A tab that isn't on the screen counts as not chosen: find() then yields null, and dynamic_cast
// passes null on.
bool isChosen(const char *tab) {
    auto *button = dynamic_cast<engine::Widget *>(engine::Tour::find(tab));
    return button && button->focused();
}

// For rows that leave no field to compare; their value is the empty text. Together with opens, as
// for OPEN_NEARBY, the panel alone decides.
const Kept nothing = [](UserDataInfo &) { return ""; };
using U = UserDataInfo;

// The rows run from top to bottom in one game, and what they change stays, so their order matters.
// The second CHEST_ITEM expects "swordx1 goldx5" because the first left the sword there. 杜甫 has to
// apply before he can be shown once despite the nameless request, and then be gone. EVENT_STARTS
// sets 暗翼雷龙 to 1, which FIELD_BOSS_DEAD turns back to 0. A new row for a field used above has to
// reckon with what is already in it.
const Case CASES[]{
    // --- VIP, month card, top-up
    {VIP_DAYS_LEFT, "12", in(&U::vip_over_day_), "12"},
    {VIP_MINUTES_LEFT, "55", in(&U::vip_left_min), "55"},
    {VIP_ACTIONS, "1", in(&U::vip_actions_play), "1"},
    {VIP_LEVEL, "3", in(&U::current_vip_level), "3"},
    {VIP_ROW, "{id = 2, need = 500}", [](U &info) { return show(info.prop_vip_info[2]["need"].integer()); }, "500"},
    {VIP_REWARDS, "{2, 1, 0}", in(&U::vip_reward_getinfo), "2 1 0"},
    {TOPPED_UP, "650", in(&U::total_charge_yuanbao), "650"},
    {CARD_KIND, "2", in(&U::current_card_type), "2"},
    {CARD_ITEMS, "{10001, 10002, 10057}", in(&U::month_card_uiitem), "10001 10002 10057"},
    {CARD_PK_CLEARS, "4", in(&U::have_clean_pk_times), "4"},
    {CARD_END, "4102444800", in(&U::month_card_endtime), "4102444800"},
    {CARD_GIFT_TAKEN, "1", in(&U::gift_already_get), "1"},
    {CARD_BLESSING_TAKEN, "1", in(&U::buff_already_get), "1"},
    {DAILY_TOP_UP, "2,0", in(&U::daily_reward_info), "2 0"},

    // --- rewards
    {REWARD, "10085,1,30,40", [](U &info) { return show(info.reward_id_list_[10085]); }, "30 40"},
    {OFFICIAL_REWARD, "{1, {{10002, 5}}}",
     [](U &info) { return info.official_reward ? show(info.official_reward->items.at(0).num) : ""; }, "5"},
    {OFFICIAL_REWARD_TEXT, "thank you", in(&U::official_reward_desc), "thank you"},
    {WIFI_REWARD, "0", in(&U::is_can_get_wifi_reward), "0"},
    {OFFLINE_EXPERIENCE, "90,1,2,3,4", in(&U::offline_exp_info), "90 1 2 3 4"},
    {SEVEN_LOGINS, "{1,1,0,0,0,0,0,3}",
     [](U &info) { return info.total_login_reward_ ? show(info.total_login_reward_->days) : ""; }, "3"},
    {MONTH_SIGN, "{[5] = 1, [32] = 4, [39] = 1}",
     [](U &info) { return info.month_sign_info_ ? show(info.month_sign_info_->signDay) : ""; }, "4",
     THIRTY_LOGIN_REWARD},
    {CHEST_ITEM, "sword,1", in(&U::xingybao_last_get_item), "swordx1"},
    {CHEST_ITEM, "gold,5", in(&U::xingybao_last_get_item), "swordx1 goldx5", REWARD_BAOX_PANLE},

    // --- growth
    {ARTIFACT_POINTS, "700", in(&U::boss_point_), "700"},
    {ARTIFACT_DISCOUNT, "1,half", in(&U::shen_qi_discount_info), "1 half"},
    {SOUL_LEVEL, "4,50,1700000000,1,2",
     in(&U::yuan_shen_level, &U::yuan_shen_soulnum, &U::get_yuan_shen_reward_time, &U::is_have_yuan_shen_reward,
        &U::yuan_shen_reward_times),
     "4 50 1700000000 1 2"},
    {GOD_POWER, "10,300000", in(&U::shen_li_level, &U::shen_li_power_num), "12 300000"},
    {DEMON_TOKENS, "9", in(&U::zhan_yao_ling), "9"},
    {FORGING_EVENT, "20,today", in(&U::qiang_hua_huodong_info), "20:today"},
    {CULTIVATION, "1,2,x", in(&U::xiu_lian_info), "1 2 0"},

    // --- events
    {EVENT_STARTS, "3,it, comes", in(&U::MON_LIST), "地狱炎魔:0 暗翼雷龙:1 江洋大盗:0"},
    {FIELD_BOSS_DEAD, "暗翼雷龙", in(&U::MON_LIST), "地狱炎魔:0 暗翼雷龙:0 江洋大盗:0"},
    {EVENT_BOSS, "true", in(&U::zzml_is_alive), "1"},
    {EVENT_BOSS, "gone", in(&U::zzml_is_alive), "0"},
    {SERVER_DAY, "8", in(&U::server_start_day), "8"},
    {SPRINT_TOP_UP, "1,0,2", in(&U::congzi_fanli_info), "1 0 2"},
    {SPRINT_TOP_UP, "", in(&U::congzi_fanli_info), "0"},
    {SPRINT_SPENT, "700,1,0", in(&U::total_xiao_fei, &U::xiao_fei_reward_info), "700 1 0"},
    {SPRINT_STRENGTHEN, "a#1,b#0", in(&U::qiang_hua_reward_info), "a#1 b#0"},
    {SPRINT_SOUL, "30,a,b,c", in(&U::yuan_shen_reward_info), "30 a b c"},
    {SPRINT_GOD_POWER, "5,a,b,c", in(&U::shen_li_reward_info), "5 a b c"},
    {SPRINT_FAME, "a,b,c,0", in(&U::yang_ming_reward_info), "a b c 0"},
    {MYSTERY_EVENT, "", in(&U::is_open_huo_dong), "1"},
    {SPENDING_EVENT, "", in(&U::is_open_leiji_xiao_fei), "1"},
    {SPENDING_EVENT_STATE, "300,1", in(&U::lei_ji_xiao_fei_info), "300:1"},
    {MERGE_EVENT, "1,2,3", in(&U::is_merge_server_activity, &U::is_merge_server_activity_info), "1 1 2 3"},
    {MERGE_DAY, "6", in(&U::merge_server_day_), "6"},
    {EVENT_TOP_UP, "5000", in(&U::server_activity_congzi_yuanbao), "5000"},
    {MALL_DISCOUNT, "1,80", in(&U::mall_limit_time_discount_info), "1 80"},
    {MARRIAGE_EVENT, "1,a,b,0.5", in(&U::marry_act_info), "1 a b 0.5"},

    // --- games of chance
    {DICE_POINTS, "12,3", in(&U::qi_bao_ji_fen_info), "12 3"},
    {TREASURE_POINTS, "13,4", in(&U::xun_bao_ji_fen_info), "13 4"},
    {TREASURE_WON, "shield,2", in(&U::xun_bao_msg), "shieldx2"},

    // --- fights and instances
    {WORLD_BOSSES, "wolf,30,bear#2#4#dragon,5#true",
     [](U &info) {
         // Index and times left are packed into one number: 2 and 4 give 24. It follows the second
         // list without a blank, so "dragon:5" and "24" read "dragon:524". The first list keeps
         // only the wolf, as the bear's part goes to new_boss.
         return show(info.boss_relive_info) + " " + show(info.new_boss_relive_info) +
                (info.new_boss ? show(info.new_boss->index * 10 + info.new_boss->timesLeft) : "");
     },
     "wolf:30 dragon:524"},
    {PERSONAL_BOSSES_BOUGHT, "2", in(&U::bstzgmcs), "2"},
    {FREE_REVIVALS, "3", in(&U::left_relive_time), "3"},
    {NO_AUTO_REVIVAL, "", [](U &) { return show(LayerManager::getInstance().getUILayer()->is_auto_relive); }, "0"},
    {BATTLE_SCORES, "5,6,云中客,7", nothing, ""},
    {BATTLE_OWN_SCORE, "8,9", nothing, ""},
    {GATHERING, "herb,4", nothing, ""},
    {GATHERING_BROKEN, "herb", nothing, ""},
    {GATHERED, "herb", nothing, ""},
    {MAY_GATHER, "true", [](U &info) { return show(info.getMainRole().mCanCollect); }, "1"},
    {INSTANCE_REWARD, "5,600", nothing, ""},
    {DEMON_TOWER_ENTERED, "77,1", nothing, ""},
    {DEMON_TOWER, "66", nothing, ""},
    {DRINKING, "wine,3000", nothing, ""},
    {DRINKING_BROKEN, "wine", nothing, ""},

    // --- other players
    {GUILD_APPLICANT, "join 杜甫", in(&U::guild_apply_list), "杜甫"},
    {GUILD_APPLICANT, "join", in(&U::guild_apply_list), "杜甫"},
    {GUILD_APPLICANT_GONE, "leave 杜甫", in(&U::guild_apply_list), ""},
    {WEDDING, "杜甫", nothing, ""},
    {VIEWED_PLAYER, "5##70##1##101##王",
     in(&U::other_player_vip_level, &U::other_player_level, &U::other_player_zslevel, &U::other_player_job,
        &U::other_player_lover),
     "5 70 1 101 王"},
    {VIEWED_DRESS, "{3, 4, 5, 0, 6, 7, 8}", in(&U::other_player_dress), "3 4 5 0 6 7 8"},
    {VIEWED_ITEMS_CLEARED, "", [](U &info) { return show(int(info.others_items_.size())); }, "0"},

    // --- the client itself
    {PACKS_NOT_LOADED, "", [](U &) { return show(getDownloadStatus()); }, "0"},
    {OPEN_TASKS, "2", [](U &) { return show(isChosen("Button_NotAcceptQuest")); }, "1", MIDDLE_TASK_LIST_INFO},
    {OPEN_SKILL_SETTINGS, "", [](U &) { return show(isChosen("Button_skill")); }, "1", BOTTOM_SETTING_INFO},
    {OPEN_NEARBY, "", nothing, "", BOTTOM_AROUND_INFO},
    {TELEPORTS_LEFT, "17", in(&U::direct_go_times), "17"},
    {GUIDE, "no such tour", nothing, ""},
    {SHOW_FASHION_CLOTHES, "0", in(&U::show_fashion_cloth), "0"},
    {SHOW_FASHION_WEAPON, "0", in(&U::show_fashion_weapon), "0"},
    {SHOW_FASHION_CLOAK, "0", in(&U::show_fashion_cloak), "0"},
};

}  // namespace

TEST(AlertCodes, DoWhatTheirRowsSay) {
    Play play;
    play.enterAs(CARRER_ZS, SEX_MALE, 60);
    // Only the client's own record is changed; the server still has him where he entered.
    play.info().getNetMap().mMap_ID = "smzc";  // the only map with scores
    // An entry to be cleared: without it VIEWED_ITEMS_CLEARED would find the size 0 from the
    // start.
    play.info().others_items_[0] = nullptr;
    // Sets the status that PACKS_NOT_LOADED has to turn back to 0.
    setDownloadStatusToDone();

    for (const Case &each : CASES) {
        // A panel left open by an earlier row would otherwise pass for one that this row opened.
        closeAllPanels();
        // The words are handed over one by one instead of as a line, so a text with blanks, such
        // as "3,it, comes", remains a single argument, and so does an empty one.
        play.server.command({"alert", std::to_string(each.code), std::to_string(ALERT_DATA_SUBTYPE), each.text});
        // A default key stands for no panel and holds at once; otherwise the panel must be found.
        auto opened = [&] { return each.opens == PanelKey{} || findPanel(each.opens); };
        // Waits at most 60 frames for both the panel and the value. The result is dropped because
        // the two checks below repeat the question separately and so tell which half failed, and
        // for which code and text.
        play.until([&] { return opened() && each.kept(play.info()) == each.value; }, 1);
        EXPECT_EQ(each.kept(play.info()), each.value) << each.code << " " << each.text;
        EXPECT_TRUE(opened()) << each.code << " " << each.text;
    }
}
