// Numbers that the client shares with the server or with several screens. What items, actors and skills need stands in
// native/shared/SharedValues.h; texts stand in ConstantsTexts.h.
#pragma once

#include "engine/core/Types.h"
#include "native/shared/GuildTitles.h"
#include "native/shared/SharedValues.h"

namespace resmng {

constexpr const char *APP_VERSION = "1.9.0";

// --- answers of the server
constexpr int CREATE_ROLE_SUCCESS = 100, CREATE_ROLE_SYSTEM_ERROR = 101, CREATE_ROLE_NO_MORE = 102,
              CREATE_ROLE_NAME_REPEAT = 103, CREATE_ROLE_NAME_ERROR = 104;
constexpr int GAME_ENTER_SUCCESS = 100, GAME_ENTER_FAILED = 103;

// What a list talk carries instead of words.
constexpr int ACHIEVE_NINFO_TAG = 204;           // achievement counters
constexpr int ACTIVITY_UPDATE = 205;             // ask the script "activity" again
constexpr int OM_DOWNLOAD = 912;                 // background download: 1 start, 2 stop, 3 mark as not done
constexpr int CONTINUE_LOGIN_INFO_TAG = 900900;  // card lottery of the login days
constexpr int WING_INFO_TAG = 900902;            // wing panel

// Kinds of a talk: which request a dialogue's link sends.
constexpr int TAG_TALK_PANEL = 0, TAG_PLAYERTALK_PANEL = 19, TAG_ACTIVITY_PANEL = 26, TAG_ITEM_TALK = 32;

// --- guilds and teams
constexpr int TAG_GUILD_LIST = 1, TAG_GUILD_APPLY = 2, TAG_GUILD_POST = 3, TAG_GUILD_WAREHOUSE = 4;  // tabs
constexpr int GROUP_STATE_CREATE = 1, GROUP_STATE_LEAVE = 2, GROUP_STATE_SHARE_PICK = 3, GROUP_STATE_SELF_PICK = 4;

// --- levels from which red dots count
constexpr int MONTH_SIGN_LEVEL_LIMIT = 4, SEVEN_LOGIN_LEVEL_LIMIT = 40;

constexpr engine::Size DEFAULT_ITEM_SIZE{65, 65};  // of an item's icon

// Tasks that lead through a stage for one player.
constexpr bool isSingleStage(int taskId) {
    return (taskId >= 111 && taskId <= 115) || taskId == 212 || taskId == 213;
}

// Whether the battlefield of the holy equipment is open to a character.
constexpr bool isShowSzzc(int level, int rebirths) {
    return level >= 80 || rebirths >= 1;
}

}  // namespace resmng
