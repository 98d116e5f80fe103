/*
 * Takes chat messages apart into plain text, emoticons and item links. segmentsOf makes the
 * message one line, puts the mark that links carry around slash codes too, and splits at the mark,
 * so one split separates both kinds; segmentOf then decides what a piece is. gen_item writes a
 * link in that form. The check for illegal characters and the channel colours work on their own.
 */
#include "app/game/model/ChatMarkup.h"

#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/Emoticons.h"
#include "app/resmng/ItemKinds.h"
#include "app/resmng/Texts.h"
#include "engine/core/Utf8.h"

using namespace resmng;

namespace ChatMarkup {

namespace {

constexpr std::string_view MARK = "##";
constexpr size_t CODE_LENGTH = 4;
constexpr size_t LONGEST_LINE = 200;  // characters

constexpr std::pair<std::string_view, engine::Color> COLORS[]{
    {cChatSystem, {255, 255, 0, 255}}, {cChatWorld, {255, 0, 255, 255}}, {cChatGuild, {119, 204, 102, 255}},
    {cChatGroup, {0, 255, 255, 255}},  {cChatMap, {255, 255, 0, 255}},   {cChatPrivate1, {0, 153, 255, 255}},
};

bool beginsWithCode(std::string_view text) {
    // Bytes from 0x80 on belong to longer UTF-8 characters; they are kept out whatever the locale
    // says of them.
    auto isLetterOrDigit = [](unsigned char c) { return c < 0x80 && std::isalnum(c); };
    return text.size() >= CODE_LENGTH && text[0] == '/' &&
           std::ranges::all_of(text.substr(1, CODE_LENGTH - 1), isLetterOrDigit);
}

// "hi/001" becomes "hi##/001##". Going on byte by byte is enough, since a slash byte never occurs
// inside a longer UTF-8 character.
std::string withCodesMarked(std::string_view text) {
    std::string marked;
    while (!text.empty()) {
        const bool code = beginsWithCode(text);
        const size_t length = code ? CODE_LENGTH : 1;
        marked.append(code ? MARK : "").append(text.substr(0, length)).append(code ? MARK : "");
        text.remove_prefix(length);
    }
    return marked;
}

// A code that is not in the table, like any other piece, stays text with a null emoticon.
Segment segmentOf(const std::string &piece) {
    if (std::optional<ItemLink> link = isShowItem(piece)) return {link->name, link->typeId};
    auto emoticon = BIAO_QING_TBL.find(piece);
    return {piece, 0, emoticon == BIAO_QING_TBL.end() ? nullptr : &emoticon->second};
}

}  // namespace

std::vector<Segment> segmentsOf(std::string_view message) {
    const std::vector<std::string> pieces = split(withCodesMarked(oneLine(message)), MARK);
    // One piece means there was no mark. It is not looked up, so a name and number typed without
    // marks do not become a link.
    if (pieces.size() == 1) return {{pieces.front()}};
    std::vector<Segment> segments;
    for (const std::string &piece : pieces) segments.push_back(segmentOf(piece));
    return segments;
}

std::string gen_item(int typeId, const std::string &name) {
    return std::string(MARK) + name + "," + std::to_string(typeId) + std::string(MARK);
}

// The limit counts characters, not bytes: 200 Chinese characters can give 600 bytes. What lies
// beyond is cut off.
std::string oneLine(std::string_view text) {
    std::string line;
    for (size_t count = 0; !text.empty() && count < LONGEST_LINE; ++count) {
        const char32_t character = engine::utf8::next(text);
        engine::utf8::append(line, engine::utf8::isControl(character) ? ' ' : character);
    }
    return line;
}

bool holdsIllegalCharacters(std::string_view text) {
    // The first two bytes shared by the four-byte characters U+1F000 to U+1FFFF.
    constexpr std::string_view EMOJI_BLOCK = "\xF0\x9F", KEYCAP = "\u20E3\uFE0F";
    if (text.find(EMOJI_BLOCK) != text.npos || text.find(KEYCAP) != text.npos) return true;
    while (!text.empty())
        if (engine::utf8::isControl(engine::utf8::next(text))) return true;
    return false;
}

engine::Color get_color(std::string_view channel) {
    for (auto [tag, color] : COLORS)
        if (tag == channel) return color;
    return {};
}

}  // namespace ChatMarkup
