/*
 * Keeps what features remember of a character as a list of keys and texts, searched from the
 * front. Numbers are decimal text in that same list, so setNumber and number share it with note
 * and setNote.
 */
#include "localserver/Character.h"

#include <algorithm>

#include "engine/core/Decimal.h"
#include "engine/core/Log.h"

namespace localserver {

std::string Character::note(std::string_view key, std::string_view fallback) const {
    for (const Note &note : notes)
        if (note.key == key) return note.text;
    return std::string(fallback);
}

int Character::number(std::string_view key, int fallback) const {
    // A text that is no decimal number gives the fallback.
    return int(engine::readDecimal(note(key)).value_or(fallback));
}

void Character::setNote(std::string_view key, std::string text) {
    auto known = std::find_if(notes.begin(), notes.end(), [key](const Note &note) { return note.key == key; });
    if (known == notes.end()) known = notes.insert(notes.end(), {std::string(key), {}});
    known->text = std::move(text);
}

void Character::addNumber(std::string_view key, int64_t more) {
    // The sum is made in 64 bits before it is clamped: 2147483647 and 1 more stays 2147483647, and
    // 3 with -5 becomes 0.
    setNumber(key, int(std::clamp<int64_t>(number(key) + more, 0, INT32_MAX)));
}

void Character::setNoteAside(std::string_view key) {
    const std::string aside = std::string(key) + " (damaged)";
    engine::logError("server: a record of %s can't be read; it is kept as \"%s\"", name.c_str(), aside.c_str());
    // note() returns a copy, which matters here: setNote may grow the list and move its texts.
    setNote(aside, note(key));
}

void Character::noteRecords() {
    for (auto &[key, open] : records) setNote(key, open.text(open));
}

}  // namespace localserver
