// What the game can have played, by file name. This base is silent; tests derive from it to listen.
#pragma once

#include <string_view>

namespace engine {

class Audio {
public:
    virtual ~Audio() = default;

    virtual void playEffect(std::string_view file) {}  // once; several may sound at a time
    virtual void stopEffects() {}

    virtual void playMusic(std::string_view file) {}  // in a loop, in place of the running track
    virtual void stopMusic() {}
    virtual void pauseMusic() {}
    virtual void resumeMusic() {}  // nothing when nothing is paused
};

}  // namespace engine
