// What the client knows about the character that is signed in: the core's objects, and below them everything else that
// the server has told, in groups.
//
//     if (info().current_vip_level > 0) label->setText(role().mName);
//     stateOf<MountState>().riding = true;
//
// Message handlers write it, then refresh what is open; the HUD and the panels read it when they open and when they are
// refreshed. It comes into being whole at its first use and goes whole with releaseData(), so nothing of one character
// ever reaches the next: whatever belongs to a character has its place here, or in the main character itself. A feature
// adds no field: its state is a struct in a header of its own, which stateOf() keeps here. What belongs to the device
// or the server does not stand here.
#pragma once

#include <array>
#include <cstdint>
#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <typeindex>
#include <utility>
#include <vector>

#include "app/game/model/NetChat.h"
#include "app/game/model/NetGroupMember.h"
#include "app/game/model/NetGuild.h"
#include "app/game/model/NetPayRecord.h"
#include "app/game/model/StateRecords.h"
#include "app/resmng/Literal.h"
#include "app/resmng/Texts.h"

class GameRole;
class GhostManager;
class NetMap;
class PixesMap;
class UserData;
struct NetItem;
struct NetTask;

class UserDataInfo {
public:
    static UserDataInfo &getInstance();
    static void releaseData();  // relogin, change of character, reconnect
    UserDataInfo();
    ~UserDataInfo();

    // --- the core's objects. They live as long as this one does; an actor, an item or a map view may go at any time.
    GameRole &getMainRole() const { return *main_role_; }
    GhostManager &getGhostManager() const { return *ghost_manager_; }
    NetMap &getNetMap() const { return *net_map_; }
    UserData &getUserData() const { return *user_data_; }
    PixesMap *getPixesMap() const { return pixes_map_.get(); }  // null until the first map entry

    // --- maps
    void switch2GameScene();  // at each map entry, once the map is known: its ground, and a new game view
    // A map of the group of instances that the character is in means the copy that it is in; any other means itself.
    std::string getRealMapId(const std::string &mapId) const;
    std::map<std::string, std::vector<std::string>> instance_map;  // map ids by group
    std::optional<SafeArea> safe_data_;                            // of this map
    bool is_first_ping = false;                                    // a map has been entered

    // --- the character
    std::string seed_name_;  // the server's key of the character; never logged
    std::string character_name_;
    int enter_game_refused = 0;                            // so often, one after the other
    int character_cloak_ = 0, character_light_cloak_ = 0;  // worn wings; type ids
    int show_fashion_cloth = 1, show_fashion_weapon = 1, show_fashion_cloak = 1;
    int zhuan_sheng_level = 0;  // rebirths
    int mDR = 0, mDRMax = 0;
    int64_t start_client_time;                  // when the online time began to count; seconds
    std::map<int, int64_t> status_change_time;  // by status: when it came; seconds
    HorseInfo horseInfo;
    bool tmpAutoMoveFlag = false;  // the character walked by itself when it mounted, and goes on once it sits
    void setWarInfo(int state, const std::string &kingGuild);  // city war; shown in names

    // --- items
    std::map<int, int> newItem;             // marks of new items in the bag: type id by position
    std::map<int, int> better_equip_list_;  // offers that wait: type id by position
    // The four items of the skill wheel: types 10075, 10057, 10289, 10041.
    std::array<int, 4> item_key_use_pos_{-1, -1, -1, -1}, item_key_use_id_{};  // -1 and 0: none in the bag
    int quick_use_item_flag_ = 0;                // this type is used when it comes; 0 none
    std::set<int> guide_use_item;                // types whose use is being taught
    bool show_bag_mall_tag = false;              // the bag's shop has been looked into
    std::map<int, std::string> xiangqian_list_;  // gem sockets by worn position

    // --- chat and announcements
    void addMsgHistory(NetChat line);  // keeps the last 30 of each channel and shows the line
    using ChatLines = resmng::Queue<NetChat>;
    const ChatLines &getMsgHistory(const std::string &channel) const;                     // oldest first
    const ChatLines &getRecentHistory() const { return recent_msg_history_; }             // two lines, no horn
    const ChatLines &getRecentHornChatHistory() const { return horn_chat_msg_history_; }  // the newest one
    void addRollMsg(std::string text) { roll_msg_.pushBack(std::move(text)); }
    std::string getRollMsg() { return roll_msg_.popFront(); }  // "": none
    resmng::Queue<std::string> fade_out_msg;                   // big texts that the HUD has not shown yet

    // --- tasks, talks and guides
    void parseTask(const NetTask &task);          // makes its target that of the next automatic walk
    int direct_go_times = 0;                      // teleports left
    int talk_item_id_ = 0, talk_npc_id_ = 0;      // of the last talk with an item
    std::map<int, std::map<int, int>> GuideList;  // by kind and step: 1 once played
    bool hide_task_action = false;
    int NPC_TALK_PERCERNT_POS = 0;  // how far down the next talk opens; it sets it back to 0

    // --- team
    std::vector<NetGroupMember> group_member_list_;                     // in the server's order
    std::vector<NetGroupMember> group_apply_list_, group_invite_list_;  // unanswered requests and invitations
    void removeApplyList(const std::string &name);
    void removeInviteList(const std::string &name);

    // --- friends
    std::map<std::string, Friend> friend_list;
    std::set<std::string> new_enemy_list;  // since the friends were last looked at

    // --- guild
    std::map<std::string, NetGuild> guild_list_;
    std::set<std::string> guild_apply_list;  // who asks to join the own one
    int guild_gongxian_ = 0;                 // own contribution
    int guild_cur_page_ = 0, guild_total_num_ = 0;
    std::vector<std::string> guild_log_tbl_;      // warehouse
    static const char *getGuildTitle(int title);  // " " for none
    static const char *getIsOnline(int flag);

    // --- marriage
    resmng::Fields marry_act_info{"0,,,1", ","};  // event on, two lines of text, factor of the price

    // --- another player who is being looked at
    PlayerHeader player_equip_;
    std::map<int, std::shared_ptr<NetItem>> others_items_;  // by position
    std::map<int, std::string> other_xiangqian_list_;
    int other_player_vip_level = 0, other_player_level = 0, other_player_zslevel = 0, other_player_job = 0;
    std::string other_player_lover;
    std::vector<int> other_player_dress;  // clothes, weapon, cloak, unused; then the same three of the fashion

    // --- VIP, month card and top-up
    int current_vip_level = 0;
    int vip_over_day_ = 0, vip_left_min = 0;                // what is left of it
    std::map<int, resmng::LiteralValue> prop_vip_info;      // levels that the server describes in place of the table
    std::vector<int> vip_reward_getinfo;                    // by level from 1: 0 not reached, 1 claimable, 2 claimed
    int current_card_type = 0;                              // 0: no card
    std::vector<int> month_card_uiitem;                     // type ids: gift, blessing, clearing
    int64_t month_card_endtime = 0;                         // seconds
    int have_clean_pk_times = 0;                            // left
    int gift_already_get = -1, buff_already_get = -1;       // today; -1: not told yet
    int total_charge_yuanbao = 0;                           // ever
    bool vip_actions_play = false;                          // something new for members
    std::array<int, 2> daily_reward_info{0, 1};             // daily top-up
    std::pair<int, std::string> shouchong_shuang_bei_info;  // double bonus: state, text
    std::vector<Gift> gift_list_;                           // of the first top-up
    // The device's log; add to it and keep it with savePayRecord().
    std::vector<NetPayRecord> &getPayRecord();
    void savePayRecord();

    // --- games of chance
    std::deque<Won> xun_bao_msg;                             // treasure hunt; the last 30
    resmng::Fields xun_bao_ji_fen_info, qi_bao_ji_fen_info;  // points of the treasure hunt and of the dice board
    std::vector<Won> xingybao_last_get_item;                 // one treasure chest's content as it comes in
    int64_t xingybao_last_get_time = 0;                      // when that began; 0: not open
    LoginLottery login_lottery_info_;
    // The device's log of the cards; add to it and keep it with saveLotteryLog().
    std::vector<DrawnCard> &getLotteryLog();
    void saveLotteryLog();
    void clearLotteryLog();

    // --- growth
    int boss_point_ = 0;                             // artifact points
    std::pair<int, int> fa_bao_info{0, 1};           // magic treasure: level, stage
    int yuan_shen_level = 0, yuan_shen_soulnum = 0;  // soul protection, and soul stones
    int64_t get_yuan_shen_reward_time = 0;           // seconds
    int is_have_yuan_shen_reward = 0, yuan_shen_reward_times = 0;
    int shen_li_level = 0, shen_li_power_num = 0;        // god power
    resmng::Fields shen_qi_discount_info;                // artifacts
    std::pair<int, std::string> qiang_hua_huodong_info;  // strengthening succeeds more often: percent, text
    int zhan_yao_ling = 0;                               // tokens of the demon tower
    int is_can_get_guangyi = 0, is_can_get_yuyi = 0;     // light wing, wing
    std::map<int, std::array<int, 3>> achieve_data;      // by id: progress, target, claimed
    int achieve_point = 0;
    std::vector<int> xiu_lian_info;  // cultivation: three numbers

    // --- events
    int server_start_day = 0;                      // days since the server opened
    resmng::Fields new_activity_info;              // new-server events
    resmng::Fields mall_limit_time_discount_info;  // first field 1: on
    bool is_open_huo_dong = false, is_open_leiji_xiao_fei = false;
    std::pair<int, int> lei_ji_xiao_fei_info;
    bool is_merge_server_activity = false;
    resmng::Fields is_merge_server_activity_info;
    int merge_server_day_ = 0;           // days since two servers became one
    std::vector<int> congzi_fanli_info;  // sprint: states of the top-up tiers
    int total_xiao_fei = 0;              // sprint: ingots spent, and the states of its tiers
    std::vector<int> xiao_fei_reward_info;
    resmng::Fields qiang_hua_reward_info, yuan_shen_reward_info, shen_li_reward_info, yang_ming_reward_info;  // sprint
    int server_activity_congzi_yuanbao = 0;              // topped up during the event
    bool zzml_is_alive = false;                          // the event's boss
    std::map<std::string, bool> MON_LIST;                // field bosses: alive
    std::optional<ActivityNotice> activity_notice_info;  // on the screen

    // --- rewards
    std::map<int, std::vector<std::string>> reward_id_list_;  // claimable ones, with what the server adds
    std::optional<OfficialReward> official_reward;
    std::string official_reward_desc;
    std::string isGetRankPrize, isGetActivityPrize;  // prizes that wait; "": none
    std::optional<SevenLogins> total_login_reward_;  // nothing until the server tells
    std::optional<MonthSign> month_sign_info_;
    int count_down_delay_ = -10;  // seconds to the next online gift; -10: none
    std::string count_down_msg_;
    int is_can_get_wifi_reward = 1;
    resmng::Fields offline_exp_info;  // minutes gained and still open, three counts
    int pingLunStatus = 0;            // store review

    // --- fights
    std::map<std::string, int> boss_relive_info, new_boss_relive_info;  // seconds until a boss is back; -1 unknown
    std::optional<BossEvent> new_boss;                                  // the event of the new world bosses
    int left_boss_times = 0, bstzgmcs = 0;                              // personal bosses: challenges left and bought
    int left_bing_times = 0;                                            // gatherings left on the ice map
    int left_relive_time = 0;                                           // free revivals
    std::string slzt_lost_item_;                                        // lost in the trial tower, not yet shown
    int isfirstTimeToFm = 1;                                            // 0: a demon task's triple reward is free

    // --- rank charts
    int getRankLikeStatus() const { return rankLikeStatus; }  // above 0: may still like somebody
    void setRankLikeStatus(int status);                       // recounts the red dot
    int isEnterRank = 0;                                      // has been looked at since

private:
    template <class State>
    friend State &stateOf();

    std::map<std::type_index, std::shared_ptr<void>> states_;
    std::shared_ptr<UserData> user_data_;
    std::shared_ptr<NetMap> net_map_;
    std::shared_ptr<PixesMap> pixes_map_;
    std::shared_ptr<GhostManager> ghost_manager_;
    std::shared_ptr<GameRole> main_role_;

    std::map<std::string, ChatLines> chat_msg_history_;
    ChatLines recent_msg_history_, horn_chat_msg_history_;
    resmng::Queue<std::string> roll_msg_;
    int rankLikeStatus = 0;
    std::optional<std::vector<NetPayRecord>> pay_record_;
    std::optional<std::vector<DrawnCard>> login_lottery_log_;
};

inline UserDataInfo &info() {
    return UserDataInfo::getInstance();
}
inline GameRole &role() {
    return info().getMainRole();
}

// A feature's own part of the client state: made at its first use, dropped with the character.
template <class State>
State &stateOf() {
    std::shared_ptr<void> &state = info().states_[typeid(State)];
    if (!state) state = std::make_shared<State>();
    return *static_cast<State *>(state.get());
}
