// Commands for the developer: from standard input, from tours, and from the chat with an "@" before them.
// "help" lists them. Features add theirs beside their answers (Answers.h: Command).
#pragma once

#include <string>
#include <string_view>

namespace localserver {

class Game;
class Player;

// They return what to print.
std::string runCommand(Game &game, std::string_view line);      // the character that entered last is meant
std::string runCommand(Player &player, std::string_view line);  // without the commands about the server itself

}  // namespace localserver
