/*
 * Keeps the player's choices in local storage and hands those that the core needs to its UserData.
 * The global switches are variables listed in one table, which serves both loading and storing.
 * The auto-combat switches have no variable here: they are read from storage under a key made for
 * the character and server. So init_setting has to run before the globals are relied on, and
 * init_personal_setting only once the main character exists.
 */
#include "app/resmng/Settings.h"

#include "app/BuildConfig.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/LocalStorage.h"
#include "app/resmng/NumberText.h"
#include "app/resmng/OwnedItems.h"
#include "engine/audio/Audio.h"
#include "engine/core/Decimal.h"
#include "engine/core/Engine.h"
#include "native/role/GameRole.h"
#include "native/world/GameData.h"
#include "native/world/UserData.h"

namespace resmng {

namespace {

bool allDownloaded = false, rewardWaits = false;

// What differs from the default is stored as the other digit; anything else is the default.
struct Setting {
    const char *key;
    bool &value;
    bool fallback;
};
// Each row refers to the variable itself, so the variable's address is enough to find its key.
const Setting SETTINGS[]{
    {"SOUND_STATE", SOUND_STATE, true},          {"MUSIC_STATE", MUSIC_STATE, true},
    {"TRADE_STATE", TRADE_STATE, true},          {"REFUSE_GROUP", REFUSE_GROUP, false},
    {"HIDE_PLAYER", HIDE_PLAYER, false},         {"HIDE_GUILD_PLAYER", HIDE_GUILD_PLAYER, false},
    {"HIDE_EFFECT", HIDE_EFFECT, false},         {"HIDE_COOLNAME", HIDE_COOLNAME, false},
    {"ALL_DOWNLOAD_DONE", allDownloaded, false}, {"IS_CAN_GET_DOWNLOAD_REWARD", rewardWaits, false},
};

// Finds the row by address, not by value. A variable without a row would change in memory but not
// be stored.
void set(bool &value, bool on) {
    value = on;
    for (const Setting &setting : SETTINGS)
        if (&setting.value == &value) localStorage().set(setting.key, on);
}

// The core reads its own copies.
void showWhatIsHidden() {
    // Before the user data exists there is nothing to write to; init_personal_setting repeats this
    // call later.
    auto user = GameData::userData();
    if (!user) return;
    user->m_bHidePlayer = HIDE_PLAYER;
    user->m_bHideGuildPlayer = HIDE_GUILD_PLAYER;
    user->m_bHideSkillEffect = HIDE_EFFECT;
    user->m_bHideTitle = HIDE_COOLNAME;
}

void setHidden(bool &value, bool on) {
    set(value, on);
    showWhatIsHidden();
}

// --- auto-combat

struct RoleSwitch {
    std::string_view name;
    bool fallback;
    // The UserData setter for the group that holds this option; `index` is the place within that
    // group.
    void (UserData::*group)(int index, int value);
    int index;
};
constexpr auto SWITCH = &UserData::setBGroup, FLAG = &UserData::setfGroup;
// The equipment rows take PICK_EQUIPMENT and the five indexes after it, so their order here must
// match the core's. The names are part of the storage keys: renaming one loses what players have
// stored under it.
constexpr RoleSwitch ROLE_SWITCHES[]{
    {"PICKUP_GOLD", true, SWITCH, PICK_GOLD},
    {"PICKUP_OTHER", true, SWITCH, PICK_OTHER},
    {"PICKUP_NORMAL_DRUG", true, SWITCH, PICK_POTION},
    {"AUTOPK", false, SWITCH, AUTO_PK},
    {"SKILL_DANTI", true, SWITCH, SINGLE_SKILL},
    {"SKILL_QUNGONG_A", true, SWITCH, GROUP_SKILL_A},
    {"SKILL_QUNGONG_B", true, SWITCH, GROUP_SKILL_B},
    {"SKILL_SUPPORT", true, SWITCH, SUPPORT_SKILL},
    {"PICKUP_SUNWATER", true, SWITCH, PICK_SUN_WATER},
    {"PICKUP_SUPER_SUNWATER", true, SWITCH, PICK_SUPER_SUN_WATER},
    {"PICKUP_WHITE_EQUIP", true, SWITCH, PICK_EQUIPMENT},
    {"PICKUP_GREEN_EQUIP", true, SWITCH, PICK_EQUIPMENT + 1},
    {"PICKUP_BLUE_EQUIP", true, SWITCH, PICK_EQUIPMENT + 2},
    {"PICKUP_PBLUE_EQUIP", true, SWITCH, PICK_EQUIPMENT + 3},
    {"PICKUP_PURPLE_EQUIP", true, SWITCH, PICK_EQUIPMENT + 4},
    {"PICKUP_ORANGE_EQUIP", true, SWITCH, PICK_EQUIPMENT + 5},
    {"AUTOHP", true, FLAG, DRINK_HP},
    {"AUTOMP", true, FLAG, DRINK_MP},
    {"AUTORANDOM", false, FLAG, RANDOM_TELEPORT},
    {"AUTOTP", false, FLAG, HOME_TELEPORT},
};

const RoleSwitch *findSwitch(std::string_view name) {
    for (const RoleSwitch &row : ROLE_SWITCHES)
        if (row.name == name) return &row;
    return nullptr;
}

// The parts are joined without a separator: character Ann on server 7 gives "Ann7AUTOHP". Without
// a main character the name part is empty, so the key is then not that of any named character.
std::string roleKey(std::string_view name) {
    auto role = GameData::mainRole();
    return (role ? role->mName : "") + localStorage().text("server_id") + std::string(name);
}

constexpr int DEFAULT_POTION_STEP = 8;

// Any option other than HP_THRESHOLD gets the MP key.
const char *potionKey(NumberOption threshold) {
    return threshold == HP_THRESHOLD ? "auto_hp_percent" : "auto_mp_percent";
}

}  // namespace

void setIsPlaySound(bool on) {
    set(SOUND_STATE, on);
    if (!on) engine::Engine::get().audio().stopEffects();
}
void setIsPlayMusic(bool on) {
    set(MUSIC_STATE, on);
    engine::Audio &audio = engine::Engine::get().audio();
    on ? audio.resumeMusic() : audio.pauseMusic();
}
void setIsAllowTrade(bool on) {
    set(TRADE_STATE, on);
}
void setGroupRefuse(bool on) {
    set(REFUSE_GROUP, on);
}
void setHidePlayer(bool on) {
    setHidden(HIDE_PLAYER, on);
}
void setHideGuildPlayer(bool on) {
    setHidden(HIDE_GUILD_PLAYER, on);
}
void setHideEffect(bool on) {
    setHidden(HIDE_EFFECT, on);
}
void setHideCoolName(bool on) {
    setHidden(HIDE_COOLNAME, on);
}

// A text that is no number counts as 1. The range is enforced here because setGameScale stores
// what it is given: a stored 2.5 is read as 2.
double getGameScale() {
    return std::clamp(engine::readDecimal(localStorage().text("GAME_SCALE")).value_or(1), 1.0, 2.0);
}
void setGameScale(double scale) {
    localStorage().set("GAME_SCALE", numberText(scale));
}

bool getDownloadStatus() {
    return allDownloaded;
}
void setDownloadStatusToDone() {
    set(allDownloaded, true);
}
void setDownloadStatusToUnDone() {
    set(allDownloaded, false);
}
bool getDownloadRewardStatus() {
    return rewardWaits;
}
void setRewardStatusToDone() {
    set(rewardWaits, true);
    NetSend::getGiftReward("noticedownfinish");
}

// An unknown name is off, without a look into storage. For a known one that was never stored, the
// row's own default counts.
bool getRoleSwitch(std::string_view name) {
    const RoleSwitch *row = findSwitch(name);
    return row && localStorage().number(roleKey(name), row->fallback) != 0;
}

void setRoleSwitch(std::string_view name, bool on) {
    const RoleSwitch *row = findSwitch(name);
    // An unknown name is dropped before anything is stored.
    if (!row) return;
    localStorage().set(roleKey(name), on);
    if (auto user = GameData::userData()) (*user.*row->group)(row->index, on);
}

// Differs from getRoleSwitch in two ways: the caller's fallback replaces the row's default, and a
// name without a row is still looked up in storage. Such a name only has no option in the core to
// set.
bool applyRoleSwitch(std::string_view name, bool fallback) {
    const RoleSwitch *row = findSwitch(name);
    bool on = localStorage().number(roleKey(name), fallback) != 0;
    if (auto user = GameData::userData(); user && row) (*user.*row->group)(row->index, on);
    return on;
}

int getPotionStep(NumberOption threshold) {
    int64_t step = localStorage().number(potionKey(threshold), DEFAULT_POTION_STEP);
    // A stored step out of range falls back to the default, not to the nearest limit: 0 and 12
    // both give 8.
    return step >= 1 && step <= 9 ? int(step) : DEFAULT_POTION_STEP;
}

void setPotionStep(NumberOption threshold, int step) {
    localStorage().set(potionKey(threshold), std::clamp(step, 1, 9));
    // The core takes ten times the step. Reading it back yields the clamped value: step 12 is
    // stored as 9 and passed on as 90.
    if (auto user = GameData::userData()) user->settGroup(threshold, getPotionStep(threshold) * 10);
}

std::string getPayRecordStr() {
    return localStorage().text("PAY_RECORD");
}
std::string getLotteryLogStr() {
    return localStorage().text("LOTTERY_LOG");
}
void savePayRecordToDb(const engine::Json &list) {
    if (list.isArray()) localStorage().set("PAY_RECORD", list.encode());
}
void saveLotteryLogToDb(const engine::Json &table) {
    if (table.isObject()) localStorage().set("LOTTERY_LOG", table.encode());
}

// Writes the variables directly and not through set, so loading stores nothing. The core's copies
// are left to init_personal_setting.
void init_setting() {
    for (const Setting &setting : SETTINGS) {
        // Only the digit opposite to the default counts as a difference, which then flips the
        // default. For SOUND_STATE, true by default, a stored "0" makes `differs` true and the
        // value false; any other text leaves it true.
        bool differs = localStorage().text(setting.key) == (setting.fallback ? "0" : "1");
        setting.value = differs != setting.fallback;
    }
    IS_DOWNLOAD = BuildConfig::get().edition.downloads;
    is_show_ronghe_view = true;
}

void init_personal_setting() {
    showWhatIsHidden();
    auto user = GameData::userData();
    if (!user) return;
    for (const RoleSwitch &row : ROLE_SWITCHES) (*user.*row.group)(row.index, getRoleSwitch(row.name));
    for (NumberOption threshold : {HP_THRESHOLD, MP_THRESHOLD})
        user->settGroup(threshold, getPotionStep(threshold) * 10);
}

}  // namespace resmng
