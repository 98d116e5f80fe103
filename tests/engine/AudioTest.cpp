/*
 * Checks sound by measuring it. Synthesized notes and recipes are examined as arrays of samples,
 * for their pitch, peak and length. The mixer is examined from outside: SDL writes what it would
 * play into a file, and the tests poll that file for new bytes that are zero or not. As the mixer
 * works at its own pace, these tests wait for a condition and not for a fixed time.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <future>
#include <numbers>
#include <thread>

#include "TemporaryFolder.h"
#include "engine/audio/MixerAudio.h"
#include "engine/audio/SoundBook.h"
#include "engine/audio/Track.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"

using namespace engine;

namespace {

// Correlates one of the two interleaved channels with a cosine and a sine of the given pitch.
// Adding the squares makes the result independent of the phase. It is not scaled by length or
// loudness, so compare only values from the same samples.
double power(const std::vector<int16_t> &samples, double hz) {
    double re = 0, im = 0;
    for (size_t i = 0; i < samples.size(); i += 2) {
        double angle = 2 * std::numbers::pi * hz * double(i / 2) / Track::RATE;
        re += samples[i] * std::cos(angle), im += samples[i] * std::sin(angle);
    }
    return re * re + im * im;
}

// What the sound device got so far.
struct Output {
    std::filesystem::path file;

    size_t length() const { return exists(file) ? file_size(file) : 0; }
    // Takes a range of bytes, with to not below from. An empty range counts as silent, and so do
    // bytes past the end of the file, because the buffer starts out as zeros.
    bool isSilent(size_t from, size_t to) const {
        std::string part(to - from, 0);
        std::ifstream stream(file, std::ios::binary);
        stream.seekg(std::streamoff(from));
        stream.read(part.data(), std::streamsize(part.size()));
        return part.find_first_not_of('\0') == std::string::npos;
    }
};

// Polls for at least ten seconds, 2000 times 5 ms, before it gives up. ASSERT_TRUE leaves only
// this function, so the caller goes on after a failure.
template <class Condition>
void waitUntil(Condition condition) {
    bool met = condition();
    for (int i = 0; i < 2000 && !met; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        met = condition();
    }
    ASSERT_TRUE(met);
}

}  // namespace

TEST(Track, StringsAreInTune) {
    for (float hz : {65.4f, 146.8f, 440.f, 987.8f, 1568.f}) {
        Track track(1, false);
        Note note;
        note.timbre = Timbre::Pluck;
        note.fromHz = note.toHz = hz;
        note.length = 1;
        track.add(note);
        auto samples = track.samples();
        double right = power(samples, hz);
        // One percent is about a sixth of a semitone, so the strongest pitch has to lie closer
        // than that.
        EXPECT_GT(right, power(samples, hz * 1.01)) << hz;
        EXPECT_GT(right, power(samples, hz * 0.99)) << hz;
    }
}

TEST(SoundBook, EveryRecipeIsHeardAndNoneIsTooLoud) {
    std::string text = Files::readFile("res/sounds.json").value();
    SoundBook book(text);
    std::string problems;
    LogSink oldSink = setLogSink([&](LogLevel, const std::string &line) { problems += line + "\n"; });
    std::vector<std::future<void>> checks;
    for (const char *kind : {"effects", "tunes"}) {
        bool isTune = kind == std::string("tunes");
        for (const auto &[name, recipe] : Json::parse(text)[kind].entries()) {
            // The name is copied because the loop moves on while the task runs. The book is
            // shared, so tune and effect are called on it from several threads.
            checks.push_back(std::async([&book, isTune, name = name] {
                auto samples = isTune ? book.tune(name) : book.effect(name);
                auto [lowest, highest] = std::minmax_element(samples.begin(), samples.end());
                // Negating an int16_t gives an int, so even -32768 has a positive counterpart
                // here. The limits below are about 9 and 61 percent of full scale.
                int peak = std::max(-*lowest, int(*highest));
                double seconds = double(samples.size()) / 2 / Track::RATE;
                EXPECT_TRUE(peak > 3000 && peak < 20'000) << name << " " << peak;
                EXPECT_TRUE(isTune ? seconds > 30 && seconds < 60 : seconds > 0.1 && seconds < 3) << name;
            }));
        }
    }
    EXPECT_GT(checks.size(), 20u);
    checks.clear();  // waits for them
    // Restored only after the futures are gone, so that what a recipe logs while it is rendered
    // still counts as a problem.
    setLogSink(oldSink);
    EXPECT_EQ(problems, "");
}

// The device of this test writes what it would play into a file, much faster than it would sound.
TEST(MixerAudio, PlaysEffectsAndMusicAndIsSilentWhenTold) {
    TemporaryFolder folder;
    Output output{folder.path / "output"};
    // SDL reads these variables when it opens the audio device, so they must be set before the
    // mixer is made.
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", output.file.c_str(), 1);
    setenv("SDL_DISKAUDIODELAY", "1", 1);
    Files files(folder.path);
    files.addSearchPath("res");
    MixerAudio audio(files);

    auto isHeardAfter = [&](const std::function<void()> &change) {
        size_t known = output.length();
        change();
        waitUntil([&] {
            // Each poll looks just at what was added since the last one: with 1000 bytes known and
            // 5000 there, it checks 1000 to 5000 and starts from 5000 next time.
            size_t from = std::exchange(known, output.length());
            return !output.isSilent(from, known);
        });
    };
    auto fallsSilent = [&] {
        constexpr size_t CLICK = 60'000;
        size_t before = output.length();
        bool silent = false;
        waitUntil([&] {
            size_t length = output.length();
            // The file must have grown by more than the window, so all the bytes examined were
            // written after the call. From 100,000 bytes on, the first look comes past 160,000. A
            // shorter pause within a sound does not pass for its end.
            return silent = length > before + CLICK && output.isSilent(length - CLICK, length);
        });
        return silent;
    };
    isHeardAfter([&] { audio.playEffect("interface/sound/1001.mp3"); });
    EXPECT_TRUE(fallsSilent());
    // No music has been chosen yet, so there is nothing to resume.
    audio.resumeMusic();
    EXPECT_TRUE(fallsSilent());
    isHeardAfter([&] { audio.playMusic("interface/sound/battle.mp3"); });
    audio.pauseMusic();
    EXPECT_TRUE(fallsSilent());
    isHeardAfter([&] { audio.resumeMusic(); });
    audio.stopMusic();
    EXPECT_TRUE(fallsSilent());
}

TEST(MixerAudio, IsSilentWithoutADevice) {
    // SDL has no driver of this name, so no device opens. The test passes if the calls below
    // simply return.
    setenv("SDL_AUDIODRIVER", "nothing", 1);
    Files files(".");
    MixerAudio audio(files);
    audio.playEffect("click");
    audio.playMusic("town");
    audio.pauseMusic();
}
