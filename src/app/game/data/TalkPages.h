// The pages of dialogues that the client words itself: the server only names one, and sends its values.
#pragma once

#include "app/game/data/DataTable.h"

namespace resmng {

// A dialogue's text begins with the version, and then with the mark of its form; without one it names a page below.
constexpr std::string_view NPC_VERSION = "v1.0";
constexpr std::string_view NPC_MAIN_TASK = "maintask", NPC_FUBEN = "funbentask", NPC_FROM_SERVER = "fserver";
constexpr std::string_view NPC_XUNHAN_TASK = NPC_MAIN_TASK, NPC_RICHANG_TASK = NPC_MAIN_TASK,
                           NPC_ZHIXIAN_TASK = NPC_MAIN_TASK;

// Inside a line: between its segments, before a picture's name, before an item, and in the place of a value.
constexpr std::string_view NPC_DIV = "@@", NPC_IMAGE = "##", NPC_ITEM = "$$", NPC_param = "~param~";

// The icons of the items 1 to 4: god power, demon-subduing points, experience, bound gold.
inline constexpr const char *res_tbl[]{"00612.png", "00595.png", "19001.png", "19000.png"};

}  // namespace resmng

namespace data {

struct TalkPageButton {
    std::string txt;
    std::vector<std::string> param;  // its action
    DATA_FIELDS(txt, param)
};

struct TalkPage {
    int id = 0;
    std::vector<std::string> lines;  // above; "~hours 12~" stands for the opening hours of propActivity's row 12
    std::vector<std::string> msg;    // below, before the buttons
    std::vector<TalkPageButton> btn;
    DATA_FIELDS(id, lines, msg, btn)
};
inline const DataTable<TalkPage> npc_msg{"npc_msg"};

}  // namespace data
