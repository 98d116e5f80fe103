/*
 * Plays effects and music through SDL_mixer on a thread of its own. A public call looks up the
 * file's path at once and queues an order; the thread carries the orders out in turn, so its cache
 * and music need no lock, only the queue does. A file that isn't found is synthesised from the
 * recipes in sounds.json. The thread starts with the first order and ends with an empty one.
 */
#include "engine/audio/MixerAudio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/audio/SoundBook.h"
#include "engine/audio/Track.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"

namespace engine {

namespace {

constexpr int CHANNELS = 24;
constexpr uint32_t SHORTEST_REPEAT_MS = 40;  // ten blows in one frame sound like one
constexpr int FADE_IN_MS = 600;

// The head of a sound file, so that samples in memory can be played like one.
struct WavHeader {
    // 36 is what follows riffSize in a header of 44 bytes, so 1000 bytes of samples give 1036.
    explicit WavHeader(size_t bytes) : riffSize(uint32_t(bytes) + 36), dataSize(uint32_t(bytes)) {}

    // These fields are copied out byte for byte, so their order and sizes are the file's layout.
    // Each lies at its natural alignment, which leaves no padding between them.
    char riff[4] = {'R', 'I', 'F', 'F'};
    uint32_t riffSize;
    char format[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
    uint32_t formatSize = 16;
    uint16_t encoding = 1, channels = 2;
    // A frame is 2 channels of 2 bytes, hence the 4.
    uint32_t rate = Track::RATE, bytesPerSecond = Track::RATE * 4;
    uint16_t frameBytes = 4, bits = 16;
    char data[4] = {'d', 'a', 't', 'a'};
    uint32_t dataSize;
};

struct Effect {
    Mix_Chunk *chunk = nullptr;
    // The chunk points into these without a copy, so they must stay unchanged for as long as it is
    // in use.
    std::vector<int16_t> samples;  // of a synthesised one
    uint32_t lastPlayed = 0;
};

}  // namespace

// The thread that carries out the orders, one after another.
class MixerAudio::Player {
public:
    using Order = std::function<void(Player &)>;

    explicit Player(std::string recipes) : recipes_(std::move(recipes)), thread_([this] { run(); }) {}

    ~Player() {
        // Orders queued before this one are still carried out, and join() waits for them.
        add({});
        thread_.join();
    }

    // An empty order ends the thread.
    void add(Order order) {
        {
            std::lock_guard lock(mutex_);
            orders_.push_back(std::move(order));
        }
        added_.notify_one();
    }

    // `path` is empty when there is no such file.
    void playEffect(const std::string &file, const std::string &path) {
        auto [found, isNew] = effects_.try_emplace(file);
        Effect &effect = found->second;
        // Tried once per name: a failed load leaves a null chunk in the map, so the file is
        // neither read nor warned about again.
        if (isNew) load(effect, file, path);
        uint32_t now = SDL_GetTicks();
        // A lastPlayed of 0 means not played yet. After a play at 1000, one at 1030 is dropped and
        // one at 1040 sounds. The unsigned difference stays right when the tick counter wraps.
        if (!effect.chunk || (effect.lastPlayed && now - effect.lastPlayed < SHORTEST_REPEAT_MS)) return;
        effect.lastPlayed = now;
        // -1 takes a free channel; when all 24 are busy the effect is not heard.
        Mix_PlayChannel(-1, effect.chunk, 0);
    }

    void playMusic(const std::string &file, const std::string &path) {
        // Must come first: the old music may still read from tune_, which is overwritten below.
        stopMusic();
        if (path.empty()) {
            std::vector<int16_t> samples = book().tune(file);
            WavHeader header(samples.size() * sizeof(int16_t));
            tune_.assign(reinterpret_cast<char *>(&header), sizeof header);
            tune_.append(reinterpret_cast<char *>(samples.data()), header.dataSize);
            // The stream reads from tune_ without copying it, which is why tune_ is a member. The
            // closing 1 has the mixer free the stream.
            music_ = Mix_LoadMUSType_RW(SDL_RWFromConstMem(tune_.data(), int(tune_.size())), MUS_WAV, 1);
        } else {
            music_ = Mix_LoadMUS(path.c_str());
        }
        if (!music_ || Mix_FadeInMusic(music_, -1, FADE_IN_MS) != 0)
            logWarning("Music %s: %s", file.c_str(), Mix_GetError());
    }

    void stopMusic() {
        Mix_HaltMusic();
        // Leaves music_ null, so that stopping twice frees nothing twice.
        Mix_FreeMusic(std::exchange(music_, nullptr));
    }

private:
    void run() {
        bool open = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
                    Mix_OpenAudioDevice(Track::RATE, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0;
        if (!open) logInfo("No sound: %s", SDL_GetError());
        if (open) Mix_AllocateChannels(CHANNELS);
        // Without a device the orders are still taken and dropped, so the queue doesn't grow and
        // the empty order still ends the loop.
        while (Order order = next())
            if (open) order(*this);
        if (open) close();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        SDL_TLSCleanup();
    }

    Order next() {
        std::unique_lock lock(mutex_);
        added_.wait(lock, [this] { return !orders_.empty(); });
        Order order = std::move(orders_.front());
        orders_.pop_front();
        return order;
    }

    void load(Effect &effect, const std::string &file, const std::string &path) {
        if (path.empty()) {
            effect.samples = book().effect(file);
            effect.chunk = Mix_QuickLoad_RAW(reinterpret_cast<uint8_t *>(effect.samples.data()),
                                             uint32_t(effect.samples.size() * sizeof(int16_t)));
        } else {
            effect.chunk = Mix_LoadWAV(path.c_str());
        }
        if (!effect.chunk) logWarning("Sound %s: %s", file.c_str(), Mix_GetError());
    }

    SoundBook &book() {
        // Made when a file is first missing, so the recipes are not parsed before they are needed.
        if (!book_) book_.emplace(recipes_);
        return *book_;
    }

    void close() {
        // Music and channels stop before their data is freed, and the device closes last.
        stopMusic();
        Mix_HaltChannel(-1);
        for (auto &[file, effect] : effects_) Mix_FreeChunk(effect.chunk);
        Mix_CloseAudio();
    }

    std::string recipes_;
    std::optional<SoundBook> book_;
    std::map<std::string, Effect> effects_;
    Mix_Music *music_ = nullptr;
    std::string tune_;  // a synthesised one, as a sound file

    std::mutex mutex_;  // guards the orders
    std::condition_variable added_;
    std::deque<Order> orders_;

    // Declared last, so that the queue and everything else run() uses exists before the thread
    // starts.
    std::thread thread_;
};

MixerAudio::MixerAudio(const Files &files) : files_(files) {}
MixerAudio::~MixerAudio() = default;

void MixerAudio::tell(std::function<void(Player &)> order) {
    if (!player_) player_ = std::make_unique<Player>(files_.read("sounds.json").value_or(""));
    player_->add(std::move(order));
}

std::string MixerAudio::pathOf(std::string_view file) const {
    auto path = files_.find(file);
    return path ? path->string() : "";
}

void MixerAudio::playEffect(std::string_view file) {
    // The order runs after this call has returned, so it carries its own copy of the name.
    tell([file = std::string(file), path = pathOf(file)](Player &player) { player.playEffect(file, path); });
}

void MixerAudio::playMusic(std::string_view file) {
    tell([file = std::string(file), path = pathOf(file)](Player &player) { player.playMusic(file, path); });
}

void MixerAudio::stopEffects() {
    // Queued like the rest, so it silences the effects ordered before it and none ordered later.
    tell([](Player &) { Mix_HaltChannel(-1); });
}
void MixerAudio::stopMusic() {
    tell([](Player &player) { player.stopMusic(); });
}
void MixerAudio::pauseMusic() {
    tell([](Player &) { Mix_PauseMusic(); });
}
void MixerAudio::resumeMusic() {
    tell([](Player &) { Mix_ResumeMusic(); });
}

}  // namespace engine
