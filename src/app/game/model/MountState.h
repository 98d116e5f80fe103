// The character's mounts, by their rows of data::propHorsesBase. The one that it rides is UserDataInfo::horseInfo's.
#pragma once

#include <map>

struct MountState {
    bool known = false;                    // the server has told of them
    std::map<int, int> horses;             // experience by row; one row of each line that it owns
    int qilinid = 0, showHorsePropId = 0;  // the qilin and the special mount that are shown; 0: none
};
