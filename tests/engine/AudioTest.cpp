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
    bool isSilentFrom(size_t offset) const {
        std::ifstream stream(file, std::ios::binary);
        stream.seekg(std::streamoff(offset));
        return std::all_of(std::istreambuf_iterator<char>(stream), {}, [](char c) { return c == 0; });
    }
};

template <class Condition>
void waitUntil(Condition condition) {
    for (int i = 0; i < 2000 && !condition(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    ASSERT_TRUE(condition());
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
            checks.push_back(std::async([&book, isTune, name = name] {
                auto samples = isTune ? book.tune(name) : book.effect(name);
                auto [lowest, highest] = std::minmax_element(samples.begin(), samples.end());
                int peak = std::max(-*lowest, int(*highest));
                double seconds = double(samples.size()) / 2 / Track::RATE;
                EXPECT_TRUE(peak > 3000 && peak < 20'000) << name << " " << peak;
                EXPECT_TRUE(isTune ? seconds > 30 && seconds < 60 : seconds > 0.1 && seconds < 3) << name;
            }));
        }
    }
    EXPECT_GT(checks.size(), 20u);
    checks.clear();  // waits for them
    setLogSink(oldSink);
    EXPECT_EQ(problems, "");
}

// The device of this test writes what it would play into a file, much faster than it would sound.
TEST(MixerAudio, PlaysEffectsAndMusicAndIsSilentWhenTold) {
    TemporaryFolder folder;
    Output output{folder.path / "output"};
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", output.file.c_str(), 1);
    setenv("SDL_DISKAUDIODELAY", "1", 1);
    Files files(folder.path);
    files.addSearchPath("res");
    MixerAudio audio(files);

    auto isHeard = [&, before = size_t(0)]() mutable {
        before = output.length();
        waitUntil([&] { return !output.isSilentFrom(before); });
        return true;
    };
    auto fallsSilent = [&] {
        constexpr size_t CLICK = 60'000;
        size_t before = output.length();
        waitUntil([&] { return output.length() > before + 2 * CLICK; });
        return output.isSilentFrom(before + CLICK);
    };
    audio.playEffect("interface/sound/1001.mp3");
    EXPECT_TRUE(isHeard());
    EXPECT_TRUE(fallsSilent());
    audio.resumeMusic();
    EXPECT_TRUE(fallsSilent());
    audio.playMusic("interface/sound/battle.mp3");
    EXPECT_TRUE(isHeard());
    audio.pauseMusic();
    EXPECT_TRUE(fallsSilent());
    audio.resumeMusic();
    EXPECT_TRUE(isHeard());
    audio.stopMusic();
    EXPECT_TRUE(fallsSilent());
}

TEST(MixerAudio, IsSilentWithoutADevice) {
    setenv("SDL_AUDIODRIVER", "nothing", 1);
    Files files(".");
    MixerAudio audio(files);
    audio.playEffect("click");
    audio.playMusic("town");
    audio.pauseMusic();
}
