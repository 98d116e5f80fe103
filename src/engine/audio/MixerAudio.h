// Plays through the machine's sound device. All work is done on one thread of its own, the opening of the device
// included, so that no call ever waits. Files that don't exist are synthesised from their names. Without a device
// every call is silent.
#pragma once

#include <memory>
#include <string>

#include "engine/audio/Audio.h"
#include "engine/core/Files.h"

namespace engine {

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

    std::unique_ptr<Player> player_;
};

}  // namespace engine
