#!/usr/bin/env python3
"""Makes the maps of res/interface/map: make.py [NAME...]. The same every time."""
import sys
from functools import partial

import city
import halls
import town
import wild

NORTH, SOUTH, WEST, EAST = (60, 7), (60, 112), (7, 60), (112, 60)

MAPS = {
    "v103": town.capital,
    "v02": town.village,
    "v04": city.royal,

    "v105": lambda: wild.field("v105", "plain", 105, {"west": WEST, "north": NORTH, "south": SOUTH, "east": EAST},
                               rounds=((30, 30), (70, 34), (50, 72))),
    "v106": lambda: wild.field("v106", "wood", 106, {"east": EAST, "north": NORTH, "south": SOUTH, "west": WEST}),
    "v107": lambda: wild.field("v107", "desert", 107, {"west": WEST, "east": EAST, "south": SOUTH}),
    "v108": lambda: wild.field("v108", "bamboo", 108, {"east": EAST, "west": WEST}),
    "v109": lambda: wild.field("v109", "snow", 109, {"west": WEST, "east": EAST}),
    "v110": lambda: wild.field("v110", "marsh", 110, {"east": EAST, "west": WEST}),
    "v101": lambda: wild.field("v101", "desert", 101, {"west": WEST, "east": EAST}),

    "mine": lambda: wild.cave("mine", "mine", 12, {"up": (12, 68), "down": (70, 12)}),
    "crystal": lambda: wild.cave("crystal", "crystal", 15, {"up": (12, 12), "down": (70, 66)}),
    "tomb": lambda: wild.cave("tomb", "tomb", 18, {"up": (70, 68), "down": (12, 12)}),
    "fungus": lambda: wild.cave("fungus", "fungus", 21, {"up": (40, 70), "down": (42, 11)}),
    "fire": lambda: wild.cave("fire", "fire", 24, {"up": (12, 40), "down": (70, 40)}),
    "ice": lambda: wild.cave("ice", "ice", 27, {"up": (70, 12), "down": (14, 68)}),

    "vkinghome": halls.palace,
    "jiehun": halls.garden,
}
MAPS |= {f"arena_{kind}": partial(halls.arena, f"arena_{kind}", kind) for kind in halls.ARENAS}
MAPS |= {f"isle_{kind}": partial(halls.isle, f"isle_{kind}", kind) for kind in halls.ISLES}
MAPS |= {f"temple_{kind}": partial(halls.temple, f"temple_{kind}", kind) for kind in halls.TEMPLES}

if __name__ == "__main__":
    for name in sys.argv[1:] or MAPS:
        MAPS[name]().write()
