// All sound of the game: effects and background music by number. It keeps to the player's switches.
#pragma once

#include <string_view>

namespace GameAudio {

void playSound(int id);

// In a loop, until another track. The same one again goes on undisturbed. While the resource pack is not complete, a
// track that may be missing is replaced by one that came with the program.
void playMusic(std::string_view id);
void playMusic(int id);
void playMapMusic(std::string_view mapId);

void init();  // at start: nothing plays yet

}  // namespace GameAudio

namespace resmng {

struct GameSound {
    enum : int {
        sound_click_btn = 1001,
        sound_switch_panel = 1002,
        sound_give_gole_coin = 1101,
        sound_drink_drug = 1103,
        sound_level_up = 1104,
        sound_attack_knife = 1201,
        sound_be_attack_male = 1205,
        sound_be_attack_female = 1206,
        sound_use_magic = 1301,
    };
};

}  // namespace resmng
