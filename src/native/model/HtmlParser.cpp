/*
 * Turns marked-up text into a flat list of elements in one pass from front to back. Characters
 * gather in text_ until a line end, a picture, a float, a link or a change of style ends the run.
 * finishText() then makes them one element in the colour of the innermost open style, so it has to
 * run before the style or link state changes. While a link is open, finishText() and add() do
 * nothing: line ends and pictures inside it are dropped, and the gathered text becomes the link's
 * own in closeTag().
 */
#include "native/model/HtmlParser.h"

#include <algorithm>
#include <cctype>

namespace {

constexpr size_t DEEPEST = 16;
constexpr size_t LONGEST_TAG = 1024;

struct Entity {
    std::string_view code;
    char character;
};
constexpr Entity ENTITIES[] = {{"&lt;", '<'}, {"&gt;", '>'}, {"&amp;", '&'}};

// Colours of the classes that item texts use; other classes are white.
struct ClassColor {
    std::string_view prefix, color;
};
// The first prefix that fits wins, so longer ones stand before their beginnings: with
// "i_value_plus" first, "i_value_plus_fail" would turn out #00FFFF instead of #808080.
constexpr ClassColor CLASS_COLORS[] = {
    {"i_need_fail", "#FF0000"},       {"i_need_ok", "#00FF00"},         {"i_value_add", "#00FF00"},
    {"i_value_plus_fail", "#808080"}, {"i_title_plus_fail", "#808080"}, {"i_domain_plus_fail", "#808080"},
    {"i_value_plus", "#00FFFF"},      {"i_title_plus", "#00FFFF"},      {"i_domain_plus", "#00FFFF"},
    {"i_title", "#FF8A00"},           {"i_value_jiping", "#FF00FF"},    {"i_value_upgrade", "#FFFF00"},
    {"i_upgrade_star", "#FFFF00"},    {"i_name_upgrade", "#FFFF00"},    {"i_flag", "#F5D32C"},
    {"i_sell_price", "#F5D32C"},      {"i_domain", "#AD8641"},
};

std::string lower(std::string_view text) {
    std::string result(text);
    std::transform(result.begin(), result.end(), result.begin(), [](unsigned char c) { return std::tolower(c); });
    return result;
}

bool isNameCharacter(char c) {
    return std::isalnum(uint8_t(c)) != 0;
}

// The value of `name='value'`, in quotes of either kind or without.
std::string attribute(std::string_view tag, std::string_view name) {
    // Goes on to the next match when this one is the tag's own name, the tail of a longer word, as
    // "color" in "bgcolor", or has no "=" after it.
    for (size_t at = tag.find(name); at != std::string_view::npos; at = tag.find(name, at + 1)) {
        size_t equals = tag.find_first_not_of(" \t", at + name.size());
        if (at == 0 || isNameCharacter(tag[at - 1]) || equals == std::string_view::npos || tag[equals] != '=') continue;
        size_t begin = tag.find_first_not_of(" \t", equals + 1);
        if (begin == std::string_view::npos) return {};
        bool quoted = tag[begin] == '\'' || tag[begin] == '"';
        // Without quotes a slash ends the value too, so "img src=a/" gives "a"; a quote that is
        // never closed lets the value run to the tag's end.
        size_t end = quoted ? tag.find(tag[begin], begin + 1) : tag.find_first_of(" \t/", begin);
        begin += quoted;
        return std::string(tag.substr(begin, end == std::string_view::npos ? end : end - begin));
    }
    return {};
}

bool isColor(std::string_view text) {
    return text.size() == 7 && text[0] == '#' &&
           std::all_of(text.begin() + 1, text.end(), [](unsigned char c) { return std::isxdigit(c); });
}

std::string classColor(std::string_view name) {
    for (const auto &[prefix, color] : CLASS_COLORS)
        if (name.substr(0, prefix.size()) == prefix) return std::string(color);
    return {};
}

std::vector<std::string> splitAtCommas(std::string_view text) {
    std::vector<std::string> parts;
    size_t begin = 0;
    for (size_t comma = text.find(','); comma != std::string_view::npos; comma = text.find(',', begin)) {
        parts.emplace_back(text.substr(begin, comma - begin));
        begin = comma + 1;
    }
    parts.emplace_back(text.substr(begin));
    return parts;
}

// Whether a tag begins at this "<": a letter or a slash follows, and a ">" before long.
size_t tagEnd(std::string_view text) {
    bool tag = text.size() > 2 && (std::isalpha(uint8_t(text[1])) || text[1] == '/');
    // The limit keeps a stray "<" from swallowing a long text: its ">" has to be among the first
    // 1024 characters.
    return tag ? text.substr(0, LONGEST_TAG).find('>') : std::string_view::npos;
}

}  // namespace

void HtmlParser::startMarkup(std::string_view text) {
    *this = {};
    while (!text.empty()) {
        if (size_t end = text[0] == '<' ? tagEnd(text) : std::string_view::npos; end != std::string_view::npos) {
            readTag(text.substr(1, end - 1));
            text.remove_prefix(end + 1);
            continue;
        }
        // The character goes straight into the text and is not read again, so "&amp;lt;" comes out
        // as "&lt;" and starts no tag.
        auto entity = std::find_if(std::begin(ENTITIES), std::end(ENTITIES),
                                   [&](const Entity &e) { return text.substr(0, e.code.size()) == e.code; });
        if (entity != std::end(ENTITIES)) {
            text_ += entity->character;
            text.remove_prefix(entity->code.size());
            continue;
        }
        // A carriage return is dropped, so that "\r\n" counts as one line end.
        if (text[0] == '\n') {
            add({TYPE_NEWLINE});
        } else if (text[0] != '\r') {
            text_ += text[0];
        }
        text.remove_prefix(1);
    }
    // A link left open at the end still becomes an element. This has to come first, as
    // finishText() leaves the text of an open link alone.
    if (inLink_) closeTag("a");
    finishText();
}

void HtmlParser::readTag(std::string_view tag) {
    // The tag is never empty here: tagEnd() wants a letter or a slash behind the "<", so the ">"
    // is at index 2 or later.
    bool closing = tag[0] == '/';
    if (closing) tag.remove_prefix(1);
    auto end = std::find_if_not(tag.begin(), tag.end(), isNameCharacter);
    std::string name = lower(tag.substr(0, size_t(end - tag.begin())));
    closing ? closeTag(name) : openTag(name, tag);
}

void HtmlParser::openTag(const std::string &name, std::string_view tag) {
    if (name == "br") return add({TYPE_NEWLINE});
    if (name == "float") return add({TYPE_FLOAT});
    if (name == "img") return add({TYPE_IMAGE, "", "", attribute(tag, "src")});
    if (name == "a") {
        if (inLink_) closeTag("a");
        finishText();
        inLink_ = true;
        link_ = splitAtCommas(attribute(tag, "href"));
        return;
    }
    // With 16 styles open further ones are ignored, which bounds the stack whatever the text
    // holds.
    if ((name != "font" && name != "span") || styles_.size() >= DEEPEST) return;

    finishText();
    std::string color = name == "font" ? attribute(tag, "color") : classColor(attribute(tag, "class"));
    std::string around = styles_.empty() ? "" : styles_.back().color;
    // A missing, malformed or unknown colour takes over the surrounding one; the style is still
    // pushed, so that its closing tag finds its partner.
    styles_.push_back({name, isColor(color) ? color : around});
}

void HtmlParser::closeTag(const std::string &name) {
    if (name == "a" && inLink_) {
        inLink_ = false;
        HtmlElement link{TYPE_LINK, std::move(text_), "", "", std::move(link_)};
        text_.clear();
        elements_.push_back(std::move(link));
        return;
    }
    // Ends the innermost tag of this name and whatever was left open inside it.
    auto open = std::find_if(styles_.rbegin(), styles_.rend(), [&](const Style &style) { return style.tag == name; });
    if (open == styles_.rend()) return;
    finishText();
    // base() points one behind the style that was found. With font, span, font open, a closing
    // span removes the last two.
    styles_.erase(open.base() - 1, styles_.end());
}

// The text so far becomes one element; inside a link everything goes into the link's text.
void HtmlParser::finishText() {
    if (inLink_ || text_.empty()) return;
    elements_.push_back({TYPE_TEXT, std::move(text_), styles_.empty() ? "" : styles_.back().color});
    text_.clear();
}

void HtmlParser::add(HtmlElement element) {
    if (inLink_) return;
    finishText();
    elements_.push_back(std::move(element));
}

std::string HtmlParser::removeTextFormat(std::string_view text) {
    HtmlParser parser;
    parser.startMarkup(text);
    std::string plain;
    // Links give their text; pictures and floats have none and vanish.
    for (const auto &element : parser.elements_) plain += element.m_nType == TYPE_NEWLINE ? "\n" : element.m_strText;
    return plain;
}
