// A lasting effect on an actor.
#pragma once

struct NetStatus {
    int id = 0;
    int dura = 0;  // seconds
    int param = 0;
};
