// What one slot of the skill wheel holds.
#pragma once

struct ShortCut {
    int cut_id = 0;   // slot 1 to 8; slot 9 keeps the wheel's page in `param`; 0 when emptied
    int type = 0;     // 2 skill, 0 nothing
    int param = 0;    // skill id
    int itemnum = 0;  // 1, or 0 when emptied
};
