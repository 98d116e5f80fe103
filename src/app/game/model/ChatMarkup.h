// The form of a chat message: plain text with emoticon codes ("/001") and item links ("##屠龙,20001##"). Nothing else
// in it means anything, whoever has written it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Types.h"

namespace resmng {
struct Emoticon;
}

namespace ChatMarkup {

struct Segment {
    std::string text;  // of a link: the item's name
    int typeId = 0;    // above 0: a link
    const resmng::Emoticon *emoticon = nullptr;
};
// A message without tokens is one segment; one with tokens is at least two, of which some may be empty.
std::vector<Segment> segmentsOf(std::string_view message);

std::string gen_item(int typeId, const std::string &name);

// A name or a message of somebody else, fit for one line: a line break in it could pass for the next sender.
std::string oneLine(std::string_view text);

bool holdsIllegalCharacters(std::string_view text);  // control characters and emoji

engine::Color get_color(std::string_view channel);

}  // namespace ChatMarkup
