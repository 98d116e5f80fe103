// What the game asks about its edition and the device, and what it tells the services of them.
#pragma once

#include <string>

namespace resmng {

std::string getSDKType();     // GAME_SDK
std::string getSDKChannel();  // GAME_CHANNEL
bool isSupportSdk();          // the test edition has no platform services

std::string getUUID();              // the device's id, in editions that report it; else "". Never logged
void sendPlatformInfo();            // to the server, at each map entry
std::string getChannelUrl();        // asks the centre service for the channel's information; "": unknown GAME_TAG
bool showUpdateTips();              // true: this program is too old for the servers, and the player was told so
std::string getAppUrlToAppStore();  // where players rate the game; "": nowhere

}  // namespace resmng
