// State that the client holds a copy of, and that is sent anew whenever it has changed. Nobody has to say that it has:
// it is looked at each second.
//
//     const Bulletins bulletins{{"wishes", wishesAsText, asAlert<AlertDataCode::WISHES>}};
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "localserver/Answers.h"

namespace localserver {

using News = std::optional<std::string>;  // nothing: its event doesn't run

struct Bulletin {
    std::string_view event;  // several may belong to one
    News (*write)(Player &player);
    void (*send)(Player &player, const std::string &text);
};
using Bulletins = Rows<Bulletin>;

template <int code>
void asAlert(Player &player, const std::string &text) {
    player.data(code, text);
}

void asPacket(Player &player, const std::string &bytes);

// Now, instead of within a second. The bulletins of the event named are sent even if they are as they were.
void tellNews(Player &player, std::string_view again = {});

}  // namespace localserver
