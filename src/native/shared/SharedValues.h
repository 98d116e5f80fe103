// The numbers that the core, the game above it, the static tables and the server agree on: item positions, actor kinds,
// actions, skills and statuses. Values change here and nowhere else.
#pragma once

namespace resmng {

// --- items: one map holds everything that a character owns, and the position says where it lies.

// Worn slots are negative: -2 x (type id / 10000); a second slot of a kind is one lower. Normal slots have a magnitude
// of 4 to 24, fashion slots 26 to 33 and 36 to 43; slots above -36 take gems.
constexpr int ITEM_WEAPON_POSITION = -4;
constexpr int ITEM_CLOTH_POSITION = -6;
constexpr int ITEM_HAT_POSITION = -8;
constexpr int ITEM_RING1_POSITION = -10, ITEM_RING2_POSITION = -11;
constexpr int ITEM_GLOVE1_POSITION = -12, ITEM_GLOVE2_POSITION = -13;
constexpr int ITEM_NICKLACE_POSITION = -14;
constexpr int ITEM_HUIZHANG_POSITION = -16;  // medal
constexpr int ITEM_BELT_POSITION = -18;
constexpr int ITEM_BOOT_POSITION = -20;
constexpr int ITEM_HUNQI_POSITION = -22;
constexpr int ITEM_CLOAK_POSITION = -24, WING_ITEM_POS = ITEM_CLOAK_POSITION;
constexpr int ITEM_LIGHT_CLOAK_POSITION = -26, LIGHT_WING_ITEM_POS = ITEM_LIGHT_CLOAK_POSITION;
constexpr int ITEM_FASHION_CLOTH_POSITION = -28;
constexpr int ITEM_FASHION_WEAPON_POSITION = -30;
constexpr int ITEM_FASHION_WEDDING_RING_POSITION = -32;
constexpr int ITEM_FASHION_SPECIAL_RING_POSITION = -33;
constexpr int ITEM_HEADDRESS_POSITION = -36;
constexpr int ITEM_ORNAMENTS_POSITION = -38;
constexpr int ITEM_PIFENG_POSITION = -40;
constexpr int ITEM_PAULDRON1_POSITION = -42, ITEM_PAULDRON2_POSITION = -43;

// Ranges from 0 up; END is the first position behind the range. Nothing may lie at ITEM_BAG_END itself, and no depot
// may begin below 73: counts of the bag's items walk one cell too far.
constexpr int ITEM_BAG_BEGIN = 0, ITEM_BAG_END = 72, ITEM_BAG_SIZE = 42;             // 30 more cells can be bought
constexpr int ITEM_DEPOT_BEGIN = 1000, ITEM_DEPOT_END = 1040, ITEM_DEPOT_SIZE = 40;  // bought cells follow, to 1999
constexpr int ITEM_XUANJING_BEGIN = 2000, ITEM_XUANJING_END = 2100;                  // gem store
constexpr int ITEM_GUILD_CANGKU_BEGIN = 3000, ITEM_GUILD_CANGKU_END = 3300, ITEM_GUILD_CANGKU_SIZE = 300;
constexpr int ITEM_TREASURE_DEPOT_BEGIN = 4000, ITEM_TREASURE_DEPOT_END = 4300, ITEM_TREASURE_DEPOT_SIZE = 300;
constexpr int ITEM_COPYDEPOT_BEGIN = 5000, ITEM_COPYDEPOT_END = 5100, ITEM_COPYDEPOT_SIZE = 100;  // mop-up gains
constexpr int ITEM_KUNLUN_BEGIN = 6000, ITEM_KUNLUN_END = 6100;                                   // secret realm
constexpr int ITEM_SLZTDEPOT_BEGIN = 7000, ITEM_SLZTDEPOT_END = 7100;                             // trial tower

constexpr int ITEM_FLAG_BIND = 1;        // NetItem::mItemFlags
constexpr int ITEM_FLAG_BIND_WORN = 2;   // binds when worn
constexpr int ITEM_FLAG_IDENTIFIED = 8;  // bits 4 to 7: stars

// --- characters
constexpr int CARRER_ZS = 100, CARRER_FS = 101, CARRER_DS = 102;  // warrior, mage, taoist
constexpr int SEX_MALE = 200, SEX_FEMALE = 201;

constexpr int GAME_STATE_LOGIN = 0, GAME_STATE_SELECT = 1, GAME_STATE_CREATE = 2, GAME_STATE_LODING = 3,
              GAME_STATE_RUNNING = 4, GAME_STATE_LOGOUT = 5;

// --- actors
constexpr int GHOST_TYPE_NPC = 500;
constexpr int GHOST_TYPE_PLAYER = 501;
constexpr int GHOST_TYPE_MONSTER = 502;
constexpr int GHOST_TYPE_MAP_ITEM = 503;  // lies on the ground
constexpr int GHOST_TYPE_SLAVE = 504;     // summoned pet
constexpr int GHOST_TYPE_NEUTRAL = 505;
constexpr int GHOST_TYPE_COLLECTION = 507;  // can be gathered
constexpr int GHOST_TYPE_DART = 508;        // escort cart; lives on as a monster
constexpr int GHOST_TYPE_SLAVEFRIEND = 509;
constexpr int GHOST_TYPE_ROBOT = 510;      // a player that the server plays
constexpr int GHOST_TYPE_TRANSFROM = 888;  // portal
constexpr int GHOST_TYPE_THIS = 999;       // the main character

constexpr int AVATAR_ACTION_IDLE = 0, AVATAR_ACTION_WALK = 1, AVATAR_ACTION_RUN = 2, AVATAR_ACTION_PREPARE = 3,
              AVATAR_ACTION_ATTACK = 4, AVATAR_ACTION_MAGIC = 5, AVATAR_ACTION_INJURY = 6, AVATAR_ACTION_DIE = 7,
              AVATAR_ACTION_COUNT = 8, AVATAR_ACTION_CHANGEDIRECTION = 9;

constexpr int AVATAR_TYPE_CLOTH = 0, AVATAR_TYPE_WEAPON = 1, AVATRA_TYPE_CLOAK = 2, AVATAR_TYPE_SHADOW = 3,
              AVATAR_TYPE_WING = 4, AVATAR_TYPE_HORSE = 5, AVATAR_TYPE_DRIVER = 6, AVATAR_TYPE_NUMBER = 7;
constexpr int AVATAR_CAST_ZORDER = 8, AVATAR_DAMEGE_ZORDER = 9, AVATAR_SHADOW_ZORDER = -2;

// Bits of GameRole::m_uiState.
constexpr int STATE_CHANGE_SKILLSHORTCUT = 2, STATE_CHANGE_AIM = 4, STATE_CHANGE_TRADE = 8, STATE_TRADE_INVITE = 16,
              STATE_SAFE_AREA = 32, STATE_SELL_ITEM = 64, STATE_REPAIR_NORMAL = 128, STATE_REPAIR_SPECIAL = 256;

// What a request asks for: how to revive, and which of a guild's lists.
constexpr int TAG_RELIVE_BACK_TO_HOME = 1, TAG_RELIVE_ON_THE_SPOT = 2;
constexpr int LIST_TYPE_REAL_MEMBER = 1, LIST_TYPE_ENTERING_MEMBER = 2;  // members, applicants

// Values of the option "safe-area state".
constexpr int LEAVE_SAFE_AREA = 200, ENTER_SAFE_AREA = 201;

// --- the map. Tile (0, 0) is the map's upper left corner; map y grows downwards, screen y upwards.
constexpr int TILE_WIDTH = 48, TILE_HEIGHT = 32;
constexpr int GROUND_WIDTH = 720, GROUND_HEIGHT = 360;  // one ground picture
// Eight directions, clockwise: 0 up, 2 right, 4 down, 6 left.
constexpr int DIRECTION_COUNT = 8;

// --- skills
constexpr int SKILL_TYPE_YiBanGongJi = 100;  // plain attack
constexpr int SKILL_TYPE_JiChuJianShu = 101;
constexpr int SKILL_TYPE_GongShaJianShu = 102;
constexpr int SKILL_TYPE_CiShaJianShu = 103;  // a switch
constexpr int SKILL_TYPE_BanYueWanDao = 104;  // a switch
constexpr int SKILL_TYPE_YeManChongZhuang = 105;
constexpr int SKILL_TYPE_LieHuoJianFa = 106;
constexpr int SKILL_TYPE_PoTianZhan = 107;
constexpr int SKILL_TYPE_ZhuRiJianFa = 109;
constexpr int SKILL_TYPE_HuoQiuShu = 401;
constexpr int SKILL_TYPE_KangJuHuoHuan = 402;
constexpr int SKILL_TYPE_YouHuoZhiGuang = 403;
constexpr int SKILL_TYPE_DiYuHuo = 404;
constexpr int SKILL_TYPE_LeiDianShu = 405;
constexpr int SKILL_TYPE_ShunJianYiDong = 406;
constexpr int SKILL_TYPE_DaHuoQiu = 407;
constexpr int SKILL_TYPE_BaoLieHuoYan = 408;  // comes with the special ring
constexpr int SKILL_TYPE_HuoQiang = 409;
constexpr int SKILL_TYPE_JiGuangDianYing = 410;
constexpr int SKILL_TYPE_DiYuLeiGuang = 411;
constexpr int SKILL_TYPE_MoFaDun = 412;
constexpr int SKILL_TYPE_ShengYanShu = 413;
constexpr int SKILL_TYPE_BingPaoXiao = 414;
constexpr int SKILL_TYPE_HuoLongQiYan = 416;
constexpr int SKILL_TYPE_LiuXingHuoYu = 417;
constexpr int SKILL_TYPE_ZhiYuShu = 501;
constexpr int SKILL_TYPE_JinShenLiZhanFa = 502;
constexpr int SKILL_TYPE_ShiDuShu = 503;
constexpr int SKILL_TYPE_LingHunHuoFu = 504;
constexpr int SKILL_TYPE_YinShenShu = 506;
constexpr int SKILL_TYPE_JiTiYinShenShu = 507;
constexpr int SKILL_TYPE_YouLingDun = 508;
constexpr int SKILL_TYPE_ShenShengZhanJiaShu = 509;
constexpr int SKILL_TYPE_QunTiZhiLiao = 510;
constexpr int SKILL_TYPE_ZhaoHuanKuLou = 511;
constexpr int SKILL_TYPE_ZhaoHuanShenShou = 513;
constexpr int SKILL_TYPE_QiGongBo = 514;
constexpr int SKILL_TYPE_ZhaoHuanYueLing = 518;
constexpr int SKILL_TYPE_MonArrow = 601;  // monsters only; played as an attack, not as magic

// --- statuses
constexpr int STATUS_TYPE_FASHENDUN = 0;                             // the mage's shield
constexpr int STATUS_TYPE_MABI = 20;                                 // paralysis
constexpr int STATUS_TYPE_WCBZ = 35;                                 // city lord
constexpr int STATUS_TYPE_WANRENDI = 38, STATUS_TYPE_WANRENMI = 39;  // the city lord's popularity
constexpr int STATUS_TYPE_LIANHUN = 40;                              // soul attach
constexpr int STATUS_TYPE_TIMEHORSE = 41;                            // timed mount

}  // namespace resmng

// The main character's attack mode.
constexpr int TAG_ALL_STATE = 100, TAG_PEACE_STATE = 101, TAG_GROUP_STATE = 102, TAG_GUILD_STATE = 103,
              TAG_PK_STATE = 104, TAG_CAMP_STATE = 105, TAG_MAX_STATE = 106;

// Kinds of a markup element.
constexpr int TYPE_NULL = 0, TYPE_TEXT = 1, TYPE_NEWLINE = 2, TYPE_LINK = 3, TYPE_FONT = 4, TYPE_IMAGE = 5,
              TYPE_FLOAT = 6;
