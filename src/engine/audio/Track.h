// A piece of sound in the making: notes of simple instruments are added one by one, then finished as a whole.
#pragma once

#include <cstdint>
#include <map>
#include <tuple>
#include <vector>

namespace engine {

enum class Timbre { Sine, Bell, Pluck, Flute, Pad, Voice, Growl, Noise, Drum };

struct Note {
    Timbre timbre = Timbre::Sine;
    float start = 0, length = 0.3f;  // seconds
    float fromHz = 440, toHz = 440;  // glides from one to the other
    float attack = 0.004f;           // seconds until it is at its loudest
    float level = 1;
    float pan = 0;  // -1 left, 1 right
};

class Track {
public:
    static constexpr int RATE = 44100;

    // What sounds past the end of a looping track goes on at its beginning.
    Track(float seconds, bool loops);

    void add(const Note &note);
    // Adds the echoes of a hall and makes all tracks that ask for the same loudness sound equally loud.
    void finish(float hall, float loudness);

    std::vector<int16_t> samples() const;  // left and right by turns

private:
    void addHall(float level);
    void fadeOut();
    void setLoudness(float loudness);

    std::vector<float> left_, right_;
    std::map<std::tuple<Timbre, float, float, float, float>, std::vector<float>> played_;  // tunes repeat their notes
    bool loops_;
};

}  // namespace engine
