// A short stretch of a game as the client lived it: what the server sent, which windows opened, where a finger tapped.
// Tours record episodes (Recorder.h); the dispatcher's fuzzer changes them and plays them again.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct Episode {
    static constexpr uint32_t OWN_ID = 1001;  // of the main character, whatever it was in the tour

    struct Step {
        enum Kind : uint8_t {
            Message,  // its id and its fields
            Open,     // a name of WindowKeys.h
            Tap,      // x and y as shorts
            KINDS
        };
        Kind kind;
        std::string bytes;
    };
    std::vector<Step> steps;

    // Each step is its kind, its size in two bytes, and its bytes. Any text is some episode.
    static Episode read(std::string_view text);
    std::string text() const;
};
