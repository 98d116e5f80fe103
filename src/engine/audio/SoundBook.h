// The recipes of the sounds that the program makes itself, read from a JSON text (res/sounds.json):
//
// "effects": {"click": {"files": [1001], "level": 0.5, "notes": [{"timbre": "sine", "hz": [1400, 900], ...}]}}
//     The fields of a note are those of Note; "files" lists the files that this sound stands in for.
// "tunes": {"town": {"files": [7101], "key": 67, "unit": 0.3, "bars": {"A": "1 5 3 5"}, "voices": [...]}}
//     Melodies are written in numbered notation: 1 to 7 are the degrees of the key (a MIDI number), 0 is a rest, "'"
//     and "," move by an octave, ":3" makes a note three units long. "|" is for the eye. A letter stands for the bar
//     of that name. A voice is a note without "start" and "hz"; its "length", if given, holds for all its notes.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Json.h"

namespace engine {

class SoundBook {
public:
    explicit SoundBook(std::string_view text) : recipes_(Json::parse(text)) {}

    // Both give stereo samples at Track::RATE. A file that no recipe names gets one of them, always the same.
    std::vector<int16_t> effect(std::string_view file) const;
    std::vector<int16_t> tune(std::string_view file) const;

private:
    Json recipe(const char *kind, std::string_view file) const;

    Json recipes_;
};

}  // namespace engine
