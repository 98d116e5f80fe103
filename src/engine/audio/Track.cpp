/*
 * Computes notes as mono waves and mixes them into two channels. Most instruments give render a
 * function for one sample, built from a wave or noise and an envelope; play picks the instrument
 * by timbre. Track::add mixes the result in by level and pan, and keeps it for equal notes.
 * Track::finish changes the mix in place, so it belongs after the last add and before samples.
 */
#include "engine/audio/Track.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr float TURN = 2 * std::numbers::pi_v<float>;
constexpr int RATE = Track::RATE;
constexpr float MAX_PEAK = 0.6f;  // leaves room for sounds that meet

using Mono = std::vector<float>;

// The same noise each time.
class NoiseSource {
public:
    // Unsigned arithmetic wraps by definition, and the signed reading of the state gives values
    // from -1 to 1.
    float next() {
        state_ = state_ * 1664525u + 1013904223u;
        return float(int32_t(state_)) / 2147483648.f;
    }

private:
    uint32_t state_ = 12345;
};

// One turn of a wave, made of harmonics.
class Wave {
public:
    explicit Wave(std::initializer_list<float> harmonics) : Wave(std::vector<float>(harmonics)) {}
    explicit Wave(const std::vector<float> &harmonics) {
        // Entry k makes k + 1 turns over the table. The remainder keeps the sine's argument within
        // one turn, where a float is precise.
        for (size_t i = 0; i < SIZE; ++i)
            for (size_t k = 0; k < harmonics.size(); ++k)
                values_[i] += harmonics[k] * std::sin(TURN * float(i * (k + 1) % SIZE) / SIZE);
    }

    // Only the fraction counts: 2.25 turns read entry 1024. The last remainder catches a fraction
    // that rounds up to 1.
    float at(double turns) const { return values_[size_t((turns - std::floor(turns)) * SIZE) % SIZE]; }

private:
    static constexpr size_t SIZE = 4096;
    std::array<float, SIZE> values_{};
};

const Wave SINE{1};

float attackAt(const Note &note, float time) {
    // Half a cosine, 0.5 at half the attack. An attack of 0 returns 1 before it could divide by
    // zero.
    return time >= note.attack ? 1 : 0.5f - 0.5f * std::cos(TURN / 2 * time / note.attack);
}

// Struck or plucked: fades away over its length.
float fadingAt(const Note &note, float time, float speed = 1) {
    float part = time / note.length;
    // At speed 1 the exponential is still near 0.007 at the end, so the last tenth also falls in a
    // straight line to zero, without a click.
    return attackAt(note, time) * std::exp(-5 * speed * part) * std::min(1.f, (1 - part) * 10);
}

// Blown or bowed: holds until shortly before its end.
float heldAt(const Note &note, float time) {
    // A note of 1 s with an attack of 0.25 s releases over 0.25 s; one of 0.2 s with a short
    // attack over 0.08 s, as the release may take no more than 40 percent.
    float release = std::min(note.length * 0.4f, std::max(0.1f, note.attack));
    return attackAt(note, time) * std::clamp((note.length - time) / release, 0.f, 1.f);
}

float pitchAt(const Note &note, float time) {
    // Glides by equal ratios in equal times, as the ear hears pitch: 1400 to 900 passes about 1122
    // halfway.
    return note.fromHz == note.toHz ? note.fromHz : note.fromHz * std::pow(note.toHz / note.fromHz, time / note.length);
}

// Calls `sample(time, turns)` for every sample; `turns` counts the wave's turns so far.
template <class Sample>
Mono render(const Note &note, Sample sample) {
    Mono out(size_t(note.length * RATE));
    // Turns are summed up, not computed as time times pitch, so that the wave stays unbroken while
    // the pitch glides. Samples are asked for once each and in order, which instruments with
    // filters of their own rely on.
    double turns = 0;
    for (size_t i = 0; i < out.size(); ++i) {
        float time = float(i) / RATE;
        out[i] = sample(time, turns);
        turns += pitchAt(note, time) / RATE;
    }
    return out;
}

Mono sine(const Note &note) {
    static const Wave WAVE{1, 0.12f, 0.04f};
    return render(note, [&](float time, double turns) { return WAVE.at(turns) * fadingAt(note, time); });
}

Mono bell(const Note &note) {
    return render(note, [&](float time, double turns) {
        // The upper tones are no whole multiples of the pitch, which sounds like metal, and they
        // fade faster than the lowest.
        return SINE.at(turns) * fadingAt(note, time) + 0.4f * SINE.at(turns * 2.76) * fadingAt(note, time, 1.8f) +
               0.15f * SINE.at(turns * 5.4) * fadingAt(note, time, 3);
    });
}

// A string: a soft burst of noise goes round in a loop as long as one turn and loses its edge on the way.
Mono pluck(const Note &note) {
    const float period = RATE / note.fromHz;
    const float softness = std::clamp(70 / note.fromHz, 0.06f, 0.5f);
    // One turn is split into whole samples, the delay of the damping and the rest. At 440 Hz that
    // is 100.23 = 99 + 0.16 + 1.07. Taking off 0.1 keeps the rest at 0.1 or more, away from the 0
    // at which the tuning factor would reach 1.
    const size_t size = size_t(period - softness - 0.1f);
    const float fraction = period - softness - float(size);  // a delay of less than one sample tunes the string
    const float tuning = (1 - fraction) / (1 + fraction);
    const float ringSeconds = 1.5f + 800 / note.fromHz;
    // Loss for one round, chosen so that the level falls to a thousandth after ringSeconds, the
    // damping not counted.
    const float loss = std::pow(0.001f, 1 / (note.fromHz * ringSeconds));

    NoiseSource noise;
    Mono burst(size), string(size);
    float smooth = 0, power = 0;
    for (float &value : burst) value = smooth += 0.3f * (noise.next() - smooth);
    // Plucked at a seventh of its length.
    for (size_t i = 0; i < size; ++i) string[i] = burst[i] - burst[(i + size - size / 7) % size];
    for (float value : string) power += value * value;
    // Brings every burst to the same mean power, whatever the noise and the size of the loop gave.
    for (float &value : string) value *= 0.3f / std::sqrt(power / float(size));

    float last = 0, allpassIn = 0, allpassOut = 0;
    size_t place = 0;
    return render(note, [&](float time, double) {
        float value = string[place];
        float damped = loss * ((1 - softness) * value + softness * last);
        last = value;
        // An allpass: it delays without changing the level. It needs its input and output of the
        // sample before, so allpassIn is replaced only afterwards.
        allpassOut = tuning * (damped - allpassOut) + allpassIn;
        allpassIn = damped;
        string[place] = allpassOut;
        place = (place + 1) % size;
        // The string may still ring when the note ends, so the last 0.2 s fade out.
        return value * attackAt(note, time) * std::min(1.f, (note.length - time) * 5);
    });
}

Mono flute(const Note &note) {
    static const Wave WAVE{1, 0.32f, 0.1f, 0.04f};
    NoiseSource noise;
    float breath = 0, slow = 0;
    return render(note, [&](float time, double turns) {
        // The vibrato sets in after 0.25 s and is full at 0.75 s.
        float vibrato = std::min(1.f, std::max(0.f, time - 0.25f) * 2) * SINE.at(time * 4.8f);
        breath += 0.2f * (noise.next() - breath);
        // The difference of a faster and a slower smoothing leaves a middle band of the noise,
        // without rumble or hiss.
        slow += 0.03f * (breath - slow);
        // A quarter turn of the sine over the first half of the note: the level swells from 0.85
        // to 1 and stays there.
        float swell = 0.85f + 0.15f * SINE.at(std::min(0.25f, time / note.length / 2));
        return heldAt(note, time) * swell *
               (WAVE.at(turns + vibrato * 0.08f) * (1 + 0.08f * vibrato) + 0.06f * (breath - slow));
    });
}

Mono pad(const Note &note) {
    static const Wave WAVE{1, 0.25f, 0.12f, 0.03f};
    return render(note, [&](float time, double turns) {
        // The second wave is 0.3 percent sharp, so the two beat slowly, about 1.3 times a second
        // at 440 Hz. The half makes up for adding two.
        return heldAt(note, time) * 0.5f * (WAVE.at(turns) + WAVE.at(turns * 1.003 + 0.3));
    });
}

// A throat: the harmonics near two fixed pitches are the loud ones.
Mono voice(const Note &note) {
    std::vector<float> harmonics;
    // The table is built once for a note, so a glide uses its geometric middle: 200 to 800 gives
    // 400.
    float middle = std::sqrt(note.fromHz * note.toHz);
    for (int k = 1; k <= 24 && middle * float(k) < 5000; ++k) {
        auto near = [hz = middle * float(k)](float formant) { return 1 / (1 + std::pow((hz - formant) / 180, 2.f)); };
        // A harmonic 180 Hz away from a formant counts half. The 0.03 keeps those far from both
        // from vanishing.
        harmonics.push_back((near(650) + 0.5f * near(1150) + 0.03f) / std::sqrt(float(k)));
    }
    Wave wave(harmonics);
    return render(note, [&](float time, double turns) { return wave.at(turns) * fadingAt(note, time, 0.6f); });
}

Mono growl(const Note &note) {
    Mono out = voice(note);
    NoiseSource noise;
    float rough = 0;
    for (size_t i = 0; i < out.size(); ++i) {
        rough += 0.02f * (noise.next() - rough);
        // tanh bends loud samples and keeps the result within -1 and 1. The envelope is already in
        // them, so the sound gets cleaner as it fades.
        out[i] = std::tanh(3 * out[i] * (0.6f + 0.4f * SINE.at(float(i) / RATE * 27) + 3 * rough));
    }
    return out;
}

// Wind around one pitch.
Mono noise(const Note &note) {
    NoiseSource source;
    float low = 0, band = 0;
    return render(note, [&](float time, double) {
        // The factor of a filter that passes a band around the pitch. Such a filter runs away when
        // the factor gets too large; the limit of 7000 Hz holds it to about 0.96.
        float tuning = 2 * std::sin(TURN / 2 * std::min(pitchAt(note, time), 7000.f) / RATE);
        low += tuning * band;
        band += tuning * (source.next() - low - 0.7f * band);
        return band * fadingAt(note, time, 0.7f);
    });
}

Mono drum(const Note &note) {
    NoiseSource source;
    float skin = 0;
    double turns = 0;
    return render(note, [&](float time, double) {
        skin += 0.15f * (source.next() - skin);
        // Counts turns of its own, as the pitch starts at 2.5 times fromHz and has nearly settled
        // after 0.1 s. toHz plays no part.
        turns += note.fromHz * (1 + 1.5f * std::exp(-time * 40)) / RATE;
        return SINE.at(turns) * fadingAt(note, time) + skin * 0.8f * std::exp(-time * 90);
    });
}

Mono play(const Note &note) {
    // Indexed by the value of the Timbre, so the order must match the enum.
    static constexpr Mono (*INSTRUMENTS[])(const Note &) = {sine, bell, pluck, flute, pad, voice, growl, noise, drum};
    return INSTRUMENTS[int(note.timbre)](note);
}

// A delay line that goes round and round.
class Delay {
public:
    explicit Delay(size_t length) : values_(length) {}

    float &slot() { return values_[place_]; }  // holds what was put here a full round ago
    void step() { place_ = place_ + 1 == values_.size() ? 0 : place_ + 1; }

private:
    Mono values_;
    size_t place_ = 0;
};

// Echoes of a small hall for one ear: four delays that damp what they repeat, then two that blur it.
class Hall {
public:
    // The delays differ in length so that their echoes don't fall together. Another spread for
    // each ear makes the hall sound wide.
    explicit Hall(size_t spread)
        : echoes_{Delay(1557 + spread), Delay(1617 + spread), Delay(1491 + spread), Delay(1422 + spread)},
          blurs_{Delay(225 + spread), Delay(556 + spread)} {}

    float next(float in) {
        float out = 0;
        for (size_t i = 0; i < echoes_.size(); ++i) {
            float &slot = echoes_[i].slot();
            out += slot;
            damped_[i] += 0.6f * (slot - damped_[i]);
            // The damped value goes round again, so high tones die first, and 0.8 makes each round
            // weaker. The slot is a reference: write it before the step.
            slot = in + 0.8f * damped_[i];
            echoes_[i].step();
        }
        for (Delay &blur : blurs_) {
            float late = blur.slot();
            // Another allpass, which smears echoes in time but leaves the balance of pitches
            // alone. late is a copy because the slot is overwritten before it is used again.
            blur.slot() = out + 0.5f * late;
            out = late - 0.5f * blur.slot();
            blur.step();
        }
        return out * 0.25f;
    }

private:
    std::array<Delay, 4> echoes_;
    std::array<Delay, 2> blurs_;
    std::array<float, 4> damped_{};
};

// Deep tones count for little, as they do for the ear and for small speakers. A loop is as loud as it is all in all,
// an effect as loud as its loudest moment.
float heardLoudness(const Mono &samples, bool loops) {
    // An effect is measured in windows of 50 ms, 2205 samples.
    const size_t window = loops ? samples.size() : RATE / 20;
    float low = 0, loudest = 0;
    double sum = 0;
    for (size_t i = 0; i < samples.size(); ++i) {
        low += 0.05f * (samples[i] - low);
        // What is left without the slow average, mainly tones above some 350 Hz.
        float high = samples[i] - low;
        sum += high * high;
        // Goes on until a window is full or the samples end. A last, shorter window is still
        // divided by the full length, so a brief rest can't count as loud.
        if ((i + 1) % window && i + 1 < samples.size()) continue;
        loudest = std::max(loudest, float(sum / double(window)));
        sum = 0;
    }
    return std::sqrt(loudest);
}

float peak(const Mono &samples) {
    float highest = 0;
    for (float value : samples) highest = std::max(highest, std::abs(value));
    return highest;
}

}  // namespace

// right_ takes its size from left_, which must therefore stay declared before it.
Track::Track(float seconds, bool loops) : left_(size_t(seconds * RATE)), right_(left_.size()), loops_(loops) {}

void Track::add(const Note &note) {
    // The squares of both levels add up to the square of the note's level, so a sound keeps its
    // power wherever it is. Pan must lie within -1 and 1, or a root becomes NaN.
    float leftLevel = note.level * std::sqrt(0.5f - note.pan / 2),
          rightLevel = note.level * std::sqrt(0.5f + note.pan / 2);
    size_t place = size_t(std::max(0.f, note.start) * RATE);
    // Start, level and pan are left out of the key because they matter only in mixing. Any other
    // field that an instrument comes to use must join it.
    auto [played, isNew] = played_.try_emplace({note.timbre, note.length, note.fromHz, note.toHz, note.attack});
    if (isNew) played->second = play(note);
    for (float value : played->second) {
        if (place >= left_.size()) {
            // A looping track wraps as often as the note needs; the test for empty prevents a
            // remainder by zero.
            if (!loops_ || left_.empty()) return;
            place %= left_.size();
        }
        left_[place] += value * leftLevel;
        right_[place] += value * rightLevel;
        ++place;
    }
}

void Track::finish(float hall, float loudness) {
    // The echoes come before the fade, so that they fade too, and the loudness last, because both
    // steps change it.
    addHall(hall);
    if (!loops_) fadeOut();
    setLoudness(loudness);
}

void Track::addHall(float level) {
    for (auto [samples, spread] : {std::pair(&left_, 0), std::pair(&right_, 23)}) {
        Hall hall(spread);
        // The end of a loop is heard beforehand, so that its beginning has the echoes of it.
        if (loops_)
            for (size_t i = samples->size() - std::min<size_t>(samples->size(), 3 * RATE); i < samples->size(); ++i)
                hall.next((*samples)[i]);
        // The hall hears the value before the echo is added to it.
        for (float &value : *samples) value += level * hall.next(value);
    }
}

void Track::fadeOut() {
    // The last 0.1 s, or all of a shorter track. Counted from the end, so the very last sample
    // becomes 0.
    const size_t length = std::min<size_t>(left_.size(), RATE / 10);
    for (Mono *samples : {&left_, &right_})
        for (size_t i = 0; i < length; ++i) (*samples)[samples->size() - 1 - i] *= float(i) / float(length);
}

void Track::setLoudness(float loudness) {
    float highest = std::max(peak(left_), peak(right_));
    // Silence stays as it is; there would be nothing to divide by.
    if (highest == 0) return;
    float now = std::max(heardLoudness(left_, loops_), heardLoudness(right_, loops_));
    // The smaller factor wins: if the loudness asks for 2 but a peak of 0.5 allows 1.2, it is 1.2.
    // Both channels share it, which keeps the panning.
    float factor = std::min(loudness / now, MAX_PEAK / highest);
    for (Mono *samples : {&left_, &right_})
        for (float &value : *samples) value *= factor;
}

std::vector<int16_t> Track::samples() const {
    std::vector<int16_t> samples(left_.size() * 2);
    for (size_t i = 0; i < left_.size(); ++i) {
        // Without the clamp, a mix louder than 1 would not fit into 16 bits.
        samples[i * 2] = int16_t(std::clamp(left_[i], -1.f, 1.f) * 32767);
        samples[i * 2 + 1] = int16_t(std::clamp(right_[i], -1.f, 1.f) * 32767);
    }
    return samples;
}

}  // namespace engine
