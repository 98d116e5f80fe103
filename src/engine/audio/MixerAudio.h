// Plays through the machine's sound device. All work is done on one thread of its own, the opening of the device
// included, so that no call ever waits. Files that don't exist are replaced by the sounds of res/sounds.json. Without
// a device every call is silent.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/audio/Audio.h"

namespace engine {

class Files;

class MixerAudio : public Audio {
public:
    explicit MixerAudio(const Files &files);
    ~MixerAudio() override;

    void playEffect(std::string_view file) override;
    void stopEffects() override;
    void playMusic(std::string_view file) override;
    void stopMusic() override;
    void pauseMusic() override;
    void resumeMusic() override;

private:
    class Player;

    void tell(std::function<void(Player &)> order);
    std::string pathOf(std::string_view file) const;

    const Files &files_;
    std::unique_ptr<Player> player_;  // from the first call on
};

}  // namespace engine
