// Every window of the running game has a key: its place in the HUD's table of open panels, its button, that button's
// red dot and its guide. Guides that were seen are stored under it, so a key never changes its value and none is used
// again.
#pragma once

namespace resmng {

enum PanelKey : int {
    ACHIEVE_INFO = 1,                // AchievePanel
    ACTIVITY_ALL_BUTTON = 2,         // ActivityAllButton
    BOTTOM_AROUND_INFO = 3,          // AroundPanel
    BOTTOM_ARTIFACT_INFO = 4,        // ArtifactPanelNew
    BOTTOM_BAG_INFO = 5,             // BagPanel
    BOTTOM_CHAT_INFO = 6,            // ChatPanel
    BOTTOM_FRIEND_INFO = 7,          // FriendPanel
    BOTTOM_GROUP_INFO = 8,           // GroupPanel
    BOTTOM_GUILD_INFO = 9,           // GuildPanel
    BOTTOM_PAY_INFO = 10,            // PayPanel
    BOTTOM_RANK_INFO = 11,           // RankPanel
    BOTTOM_ROLE_INFO = 12,           // RoleInfoPanel
    BOTTOM_SETTING_INFO = 13,        // AllSettingPanel
    BOTTOM_SKILL_INFO = 14,          // SkillPanel
    BOTTOM_SMELTER_INFO = 15,        // SmelterPanel
    BUFF_INFO = 16,                  // BuffPanel
    CONFIRM_GROUP_INFO = 17,         // GroupConfirmPanel
    COOL_NAME_INFO = 18,             // CoolNamePanel
    DAILY_FIRST_CHARGE = 19,         // DailyFirstChargePanel
    DIAL_PANEL = 20,                 // DialPanel
    FA_BAO_INFO = 21,                // FaBao
    FIRST_CHARGE_INFO = 22,          // FirstCharge
    GIFT_INFO_BTN = 23,              // RewardPanel
    GODPOWER_INFO = 24,              // GodPowerPanel
    GOUHUO_INFO = 25,                // GouHuoPanel
    HELL_PANEL = 26,                 // HellPanel
    HUODONG = 27,                    // HuoDong
    HUODONG567 = 28,                 // HuoDong567
    KILLDEMON = 29,                  // FuMo
    KUNLUN_INFO = 30,                // KunLunPanel
    LEI_JI_XIAO_FEI = 31,            // LeiJiXiaoFei
    LIANHUN = 32,                    // LianHun
    LIMITBUY = 33,                   // LimitBuyPanel
    MAIN_BUTTON_INFO = 34,           // MainButton
    MALL_INFO = 35,                  // MallPanel
    MARRY_RING_INFO = 36,            // MarryRingPanel
    MEI_RI_HUO_DONG = 37,            // MeiRiHuoDong
    MERGE_ACTIVITY_INFO = 38,        // MergeServerActivity
    MIDDLE_TASK_LIST_INFO = 39,      // TaskPanelNew
    MILESTONES_INFO = 40,            // MilestonesPanel
    MINI_MAP_INFO = 41,              // WorldMapPanel
    MOPUP = 42,                      // MopUpPanel
    MOPUP_CANGKU = 43,               // MopUpCangkuPanel
    NPC_SHOP_INFO = 44,              // NpcShopPanel
    NPC_TALK_INFO = 45,              // TalkPanel or NPCDialog
    OFFICIALAWARD_INFO = 46,         // OfficialAwardPanel
    OTHER_PLAYER_INFO = 47,          // OtherPlayerPanel
    PERSONALE_BOSS_INFO = 48,        // PersonalBoss
    PERSONCOPY = 49,                 // PersonalCopy
    PINGLUN = 50,                    // PingLunPanel
    QIBAO = 51,                      // QbgPanel
    RELIVE_INFO = 52,                // RelivePanel
    REWARD_BAOX_PANLE = 53,          // RewardBaoxPanel
    REWARD_DETAIL_PANLE = 54,        // RewardDetailPanel
    SCORE_SHOP = 55,                 // ScoreShopPanel
    SEVEN_LOGIN_REWARD = 56,         // SevenLoginPanel
    SHENQITIANBING = 57,             // Shenbingtianqi
    SLZT_BANK_INFO = 58,             // SLTowerBankPanel
    SLZT_GETITEM_INFO = 59,          // SLTowerGetItems
    SLZT_INFO = 60,                  // SlTowerPanel
    SLZT_JIFEN_INFO = 61,            // SLTowerJFShopPanel
    SOULPROTECT_INFO = 62,           // SoulProtectPanelNew
    SOULSTONE_INFO = 63,             // SoulStonePanel
    SPRINT_ACTIVITY_INFO = 64,       // SprintActivityPanel
    SUOYAO_PANEL = 65,               // SuoYaoTa
    SYS_BTN_CLG = 66,                // ClgPanel
    TEHUI_HUODONG = 67,              // TeHuiHuoDong
    TEJIE = 68,                      // SpecialRingPanel
    THIRTY_LOGIN_REWARD = 69,        // ThirtyLoginPanel
    TIGER = 70,                      // TigerPanel
    TRADE_INFO = 71,                 // TradePanel
    TREASURE_INFO = 72,              // TreasureHuntPanelNew
    VIP_INFO = 73,                   // VipPanel
    VIP_SHOP_INFO = 74,              // NpcShopPanel
    VITALILY = 75,                   // VitalityUI
    WARE_HOUSE_INFO = 76,            // WareHousePanel
    WCBZ_INFO = 77,                  // wcbzView
    WING_EQUIP_INFO = 78,            // WingPanel
    WORLD_BOSS_GETREWARD_INFO = 79,  // worldBossRewardPanle
    WORLD_BOSS_INFO = 80,            // WorldBossPanel
    XIANGQIAN_INFO = 81,             // XiangQianPanel
    XINQU_INFO = 82,                 // ActivityPanelNew
    XMAS_TREE = 83,                  // XmasTreePanel
    XUN_BAO_MALL_INFO = 84,          // XunBaoMallPanel
    YANWU = 85,                      // YanwuPanel
    YANWUBET = 86,                   // YanwuBetPanel
    YB_INFO = 87,                    // YbPanel
    YB_REWARD_INFO = 88,             // YbRwardPanel
    ZUO_QI_HUO_DONG = 89,            // ZuoQiActivityPanel

    // Buttons of the HUD without a window of their own.
    HANG_INFO = 201,
    MINI_MAP_ZOOM = 202,
    SHILIANTOWER = 203,  // the trial tower in the list of challenges

    // Asked for by older messages; nothing opens under them.
    ACTIVITY_INFO = 211,
    GIFT_INFO = 212,
    GUAGUAKA_INFO = 213,
    LOTTERY_CARD_INFO = 214,

    // Parts of the HUD, as tags: the targeted monster, the targeted player, the boss's health.
    AIM_MONSTER_INFO = 221,
    AIM_PLAYER_INFO = 222,
    BOSSBLOOD = 223,
};

// Whether the opening of one window closes the other. Only a few pairs get on with each other.
bool isPanelMutex(int a, int b);

}  // namespace resmng
