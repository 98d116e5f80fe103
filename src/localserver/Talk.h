// Texts that the client's talk window and task lists read: nested lists in curly brackets.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "localserver/Content.h"
#include "localserver/Rewards.h"

namespace localserver {

std::string inQuotes(std::string_view text);
std::string listOf(const std::vector<std::string> &texts);  // {"a","b"}

// A page with buttons below it.
std::string talkPage(const std::vector<std::string> &lines, const std::vector<TalkButton> &buttons);
// A task that an NPC gives (1) or rewards (2), with what it brings.
std::string taskPage(const std::vector<std::string> &lines, int kind, std::string_view word, const Rewards &awards);

}  // namespace localserver
