/*
 * Edits a UTF-8 string while callers count in characters. The caret and mark_ bound the selection,
 * and they are equal when nothing is selected. Moves go through moveTo(), which keeps places
 * within length_; part() turns places into byte offsets for the views that replace() joins.
 */
#include "engine/ui/EditedLine.h"

#include "engine/core/Utf8.h"
#include "engine/graphics/LineBreaks.h"

namespace engine {

namespace {

enum class Kind { Blank, Mark, Letter, Ideograph };

Kind kindOf(char32_t character) {
    // This test comes first because U+3000 also lies in a range of marks below.
    if (character == U' ' || character == U'\u3000') return Kind::Blank;
    // Digits and "_" count as letters, so "size_2" is one word.
    if (character < 0x80) return std::isalnum(int(character)) || character == U'_' ? Kind::Letter : Kind::Mark;
    bool mark = (character >= 0x2000 && character < 0x2070) || (character >= 0x3000 && character < 0x3040) ||
                (character >= 0xFF00 && character < 0xFF10);
    return mark ? Kind::Mark : standsAlone(character) ? Kind::Ideograph : Kind::Letter;
}

std::vector<Kind> kindsOf(std::string_view text) {
    std::vector<Kind> kinds;
    while (!text.empty()) kinds.push_back(kindOf(utf8::next(text)));
    return kinds;
}

}  // namespace

void EditedLine::set(std::string_view text) {
    bool atEnd = caret_ == length_;
    text_ = std::string(text);  // it may be a part of the old one
    length_ = utf8::length(text_);
    // The mark goes along with the caret, so a new text ends the selection.
    caret_ = mark_ = atEnd ? length_ : std::min(caret_, length_);
}

void EditedLine::moveTo(size_t place, bool selecting) {
    caret_ = std::min(place, length_);
    if (!selecting) mark_ = caret_;
}

void EditedLine::select(size_t from, size_t to) {
    moveTo(from);
    moveTo(to, true);
}

void EditedLine::selectWord(size_t place) {
    std::vector<Kind> kinds = kindsOf(text_);
    if (kinds.empty()) return;
    // A place behind the last character takes the last run: in "ab cd", place 5 selects "cd".
    place = std::min(place, kinds.size() - 1);
    size_t from = place, to = place;
    while (from > 0 && kinds[from - 1] == kinds[place]) --from;
    while (to < kinds.size() && kinds[to] == kinds[place]) ++to;
    select(from, to);
}

void EditedLine::replace(std::string_view text) {
    // The end is taken in bytes while before() still describes the old text; the caret's place is
    // counted from it once the new text stands.
    size_t end = before().size() + text.size();
    text_ = std::string(before()).append(text).append(after());
    length_ = utf8::length(text_);
    moveTo(utf8::length(std::string_view(text_).substr(0, end)));
}

size_t EditedLine::wordLeft() const {
    std::vector<Kind> kinds = kindsOf(text_);
    size_t place = caret_;
    while (place > 0 && kinds[place - 1] == Kind::Blank) --place;
    // In "ab cd" with two blanks behind it and the caret at 7, the blanks lead to 5 and the run of
    // letters to 3. Testing place first keeps last - 1 from being read when only blanks were
    // there.
    for (size_t last = place; place > 0 && kinds[place - 1] == kinds[last - 1];) --place;
    return place;
}

size_t EditedLine::wordRight() const {
    std::vector<Kind> kinds = kindsOf(text_);
    size_t place = caret_;
    while (place < kinds.size() && kinds[place] == Kind::Blank) ++place;
    for (size_t first = place; place < kinds.size() && kinds[place] == kinds[first];) ++place;
    return place;
}

std::string_view EditedLine::part(size_t from, size_t to) const {
    std::string_view text = text_;
    // The second offset is counted in what remains after the first cut, hence to - from.
    size_t start = utf8::offset(text, from);
    text.remove_prefix(start);
    return text.substr(0, utf8::offset(text, to - from));
}

}  // namespace engine
