/*
 * Holds the program's one Bridges object, made empty at the first call.
 */
#include "native/bridge/Bridges.h"

Bridges &bridges() {
    static Bridges bridges;
    return bridges;
}
