#include "engine/audio/MixerAudio.h"

namespace engine {

class MixerAudio::Player {};

MixerAudio::MixerAudio(const Files &) {}
MixerAudio::~MixerAudio() = default;

void MixerAudio::playEffect(std::string_view) {}
void MixerAudio::stopEffects() {}
void MixerAudio::playMusic(std::string_view) {}
void MixerAudio::stopMusic() {}
void MixerAudio::pauseMusic() {}
void MixerAudio::resumeMusic() {}

}  // namespace engine
