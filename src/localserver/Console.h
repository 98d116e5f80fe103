// Commands for the developer: from standard input, from tours, and from the chat with an "@" before them.
// "help" lists them. Features add theirs beside their answers (Answers.h: Command).
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace localserver {

class Game;
class Player;

// Words are split at blanks; what stands in quotes is one.
std::vector<std::string> wordsOf(std::string_view line);

// They return what to print: nothing when a command did what it says.
std::string runCommand(Game &game, const std::vector<std::string> &words);      // about who entered last
std::string runCommand(Player &player, const std::vector<std::string> &words);  // not those about the server itself

}  // namespace localserver
