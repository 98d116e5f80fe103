// The player's choices and what this device remembers. All is read at start; each change is stored at once.
#pragma once

#include <string>
#include <string_view>

#include "engine/core/Json.h"
#include "native/role/OptionGroups.h"

namespace resmng {

// --- the switches of the settings panel. Read them here, change them by their setters.
inline bool SOUND_STATE = true, MUSIC_STATE = true;
inline bool TRADE_STATE = true;    // trade requests are shown
inline bool REFUSE_GROUP = false;  // team requests are refused unseen
inline bool HIDE_PLAYER = false, HIDE_GUILD_PLAYER = false, HIDE_EFFECT = false, HIDE_COOLNAME = false;

void setIsPlaySound(bool on);  // off: ends what sounds now
void setIsPlayMusic(bool on);  // pauses and resumes the track
void setIsAllowTrade(bool on);
void setGroupRefuse(bool on);
void setHidePlayer(bool on);
void setHideGuildPlayer(bool on);
void setHideEffect(bool on);
void setHideCoolName(bool on);
double getGameScale();  // of the map, 1 to 2; it is only remembered
void setGameScale(double scale);

// --- the resource pack
inline bool IS_DOWNLOAD = true;  // comes while one plays: as the edition has it, until the login is told otherwise
bool getDownloadStatus();        // every pack is on the device
void setDownloadStatusToDone();
void setDownloadStatusToUnDone();
bool getDownloadRewardStatus();  // its reward may be claimed
void setRewardStatusToDone();    // tells the server too

// --- auto-combat of the main character, by the names of its switches: "PICKUP_GOLD", "SKILL_SUPPORT", "AUTOHP" ...
// Each character on each server has its own. A change takes effect at once.
bool getRoleSwitch(std::string_view name);
void setRoleSwitch(std::string_view name, bool on);
// What is stored, or else `fallback`, takes effect. Nothing is stored.
bool applyRoleSwitch(std::string_view name, bool fallback);
// HP_THRESHOLD and MP_THRESHOLD in tenths, 1 to 9: below it a potion is drunk. The same for all characters.
int getPotionStep(NumberOption threshold);
void setPotionStep(NumberOption threshold, int step);

// --- logs, as JSON text; "" when there is none
std::string getPayRecordStr();
std::string getLotteryLogStr();
void savePayRecordToDb(const engine::Json &list);    // ignores all but an array
void saveLotteryLogToDb(const engine::Json &table);  // ignores all but an object

void init_setting();           // at start, and when the player signs in anew
void init_personal_setting();  // once the main character is known: hands all this to the core

}  // namespace resmng
