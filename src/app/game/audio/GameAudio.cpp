/*
 * Plays effects and music by number and remembers which track was started last. A request for
 * music passes the player's setting, then a check whether the track is present, and falls back to
 * a base track if not. Effects only ask for their setting.
 */
#include "app/game/audio/GameAudio.h"

#include <algorithm>
#include <string>

#include "app/game/data/MapLinks.h"
#include "app/resmng/Settings.h"
#include "engine/audio/Audio.h"
#include "engine/core/Device.h"
#include "engine/core/Engine.h"

namespace GameAudio {

namespace {

// Must be in BASE, as it is played without a check.
constexpr std::string_view FALLBACK = "7101";

// The tracks that come with the program; the second list on iOS only.
constexpr std::string_view BASE[]{"3021", "4013", "4033", "4041", "4072", "5011", "5031",
                                  "5032", "5033", "5071", "6021", "7001", "7002", "7003",
                                  "7101", "9000", "9001", "9002", "9003", "9004", "9005"};
constexpr std::string_view BASE_IOS[]{"7102", "7103", "7104", "7201", "7202", "7203", "7204", "7205", "7301", "7302",
                                      "7303", "7304", "7305", "7306", "7307", "7308", "7309", "7401", "7402", "7403",
                                      "7501", "8001", "8101", "8102", "8103", "8601", "8701", "8801", "8901"};

std::string current;  // the track that was started last

bool isHere(std::string_view id) {
    auto in = [id](const auto &list) { return std::find(std::begin(list), std::end(list), id) != std::end(list); };
    bool ios = engine::Engine::get().device().platform == engine::Platform::Ios;
    // Once the download is complete, any track counts as present, even one in neither list.
    return resmng::getDownloadStatus() || in(BASE) || (ios && in(BASE_IOS));
}

std::string fileOf(std::string_view id) {
    return "interface/sound/" + std::string(id) + ".mp3";
}

}  // namespace

void playSound(int id) {
    if (resmng::SOUND_STATE) engine::Engine::get().audio().playEffect(fileOf(std::to_string(id)));
}

void playMusic(std::string_view id) {
    if (id == current || !resmng::MUSIC_STATE) return;
    // Keeps what really plays, not what was asked for. Where 7201 is missing, this becomes 7101; a
    // later request for 7201 differs from it, is checked again, and finds the track if it has come
    // meanwhile.
    current = isHere(id) ? id : FALLBACK;
    engine::Engine::get().audio().playMusic(fileOf(current));
}

void playMusic(int id) {
    playMusic(std::to_string(id));
}

void playMapMusic(std::string_view mapId) {
    const data::MapMusic *map = data::GameMusic.find(mapId);
    // A map without an entry asks for a name in neither list, so until the download is complete it
    // gets the fallback.
    map ? playMusic(map->music) : playMusic("ravo");
}

void init() {
    // Forgets the last track, so that a newly started application can begin with the same one.
    current.clear();
}

}  // namespace GameAudio
