// The publisher's web services on the road into the game: their addresses, and what they are told.
#pragma once

#include <string>
#include <string_view>

namespace centre {

std::string serverListUrl(int area);
std::string sessionUrl();  // for LoginController's account and server
std::string tokenUrl(std::string_view token);
std::string renameUrl(const std::string &oldName, const std::string &newName);  // "": this server renames nobody

void reportUser(const std::string &newRole = {});         // who plays on this device, or made a character
std::string platformRoleId(const std::string &seedName);  // of a character, as the platform numbers them; "": none
void reportRole(const std::string &name, const std::string &seedName, int level);
// How far players come: 9 login shown, 10 platform's account, 11 game account, 12 server, 13 creation, 14 character.
void reportStep(int step, const char *tag, const std::string &value = {});

}  // namespace centre
