"""Built rooms: palaces, arenas, towers and gardens for instances."""
import math

from canvas import Map, Noise


def frame(name, width, height, floor, seed, light=None, wall="H"):
    m = Map(name, width, height, wall, seed)
    m.light = light
    m.rect(4, 5, width - 8, height - 10, floor)
    return m


def palace(name="vkinghome", seed=9):
    """The throne hall: a carpet between pillars up to the throne, and two side rooms."""
    m = frame(name, 46, 54, "t", seed, "#f0dcc8")
    m.rect(21, 10, 4, 39, "r")
    m.rect(17, 8, 12, 5, "r")
    for y in (20, 36):  # walls of the side rooms, with doors
        for x, width in ((4, 8), (34, 8)):
            m.rect(x, y, width, 4, "H")
    m.rect(21, 49, 4, 5, "r")
    m.put("throne", 21, 7, force=True)
    m.place("start", 23, 45, 2)
    m.place("south", 23, 51, 1)
    m.place("throne", 23, 13, 1)
    m.place("west", 7, 30)
    m.place("east", 38, 30)
    m.keep_ground("r")
    for y in range(14, 47, 6):
        for x in (16, 29):
            m.put("redpillar", x, y)
    for y in (11, 26, 41):
        for x in (14, 31):
            m.put("brazier", x, y)
    for x in (18, 27):
        m.put("dragonstatue", x - (x > 20) * 0, 8 + 6, force=False)
    for x, y in ((5, 6), (12, 6), (33, 6), (40, 6), (5, 25), (40, 25), (5, 41), (40, 41)):
        m.put("banner", x, y)
    for x, y in ((7, 10), (37, 10), (6, 44), (38, 44)):
        m.put("censer", x, y)
    m.scatter(["flowerpot", "jars", "candles"], lambda x, y: 0.12 if x in (4, 41) else 0, "t", gap=1, jitter=0)
    return m


# What a fighting ground is made of. Grounds: around it, its wall, its floor, the ring and the middle of the ring. Props:
# the wood outside, what stands along the north and the south wall, by the side walls, in the corners and beside the
# entry; what grows on the floor and what lies there.
ARENAS = {
    "town": dict(grounds="gWpsb", wood=["oak", "maple", "pine"], along=("banner", "lantern"), sides=("drum", "brazier"),
                 corner="weapons", guard="lion"),
    "stage": dict(grounds="fWbpr", wood=["maple", "maple", "birch"], along=("lantern", "banner"), sides=("drum", "drum"),
                  corner="flowerpot", guard="lion"),
    "bamboo": dict(grounds="gCgmb", wood=["bamboo"], along=("bamboo", "bamboo"), sides=("censer", "lantern"),
                   corner="pavilion", guard="lantern", grown=["bamboo", "bamboo", "cherry", "flowerbush"],
                   low=["flowers", "tallgrass"]),
    "snow": dict(grounds="nWnnt", wood=["snowpine"], along=("banner", "icespike"), sides=("weapons", "brazier"),
                 corner="statue", guard="lion", grown=["snowpine", "snowpine", "icespike", "rock"], low=["drift", "drygrass"]),
    "crater": dict(grounds="lRaka", wood=[], along=("brazier", "stalagmite"), sides=("basalt", "brazier"),
                   corner="dragonstatue", guard="brazier", grown=["basalt", "deadtree", "stalagmite"], low=["bones"],
                   light="#e0b09c"),
    "ruins": dict(grounds="sCsds", wood=["cactus", "palm", "deadtree"], along=("brokenpillar", "pillar"),
                  sides=("ruinwall", "tent"), corner="dragonstatue", guard="brazier",
                  grown=["brokenpillar", "cactus", "rock", "palm"], low=["bones", "drygrass", "drygrass"]),
    "camp": dict(grounds="fWgdd", wood=["pine", "oak"], along=("banner", "banner"), sides=("tent", "campfire"),
                 corner="tent", guard="weapons", grown=["crates", "barrel", "pine", "haystack"], low=["tallgrass"]),
}


def arena(name, kind, seed=21):
    """A round fighting ground inside a wall."""
    a = ARENAS[kind]
    around, wall, floor, ring, middle = a["grounds"]
    m = Map(name, 48, 48, around, seed)
    m.light = a.get("light")
    m.rect(3, 2, 42, 44, wall)
    m.rect(5, 6, 38, 36, floor)
    if a["wood"]:
        m.scatter(a["wood"], lambda x, y: 0.7 * (not 3 <= x < 45 or not 2 <= y < 46), around)
    m.ellipse(24, 25, 15, 13, ring)
    m.ellipse(24, 25, 9, 8, middle)
    m.place("start", 24, 40, 2)
    m.place("middle", 24, 25, 3)
    m.place("north", 24, 9)
    m.place("south", 24, 41)
    for x, y in m.tiles(5, 6, 38, 36):  # the ring stays free, and the way to it
        if math.hypot((x + 0.5 - 24) / 15, (y + 0.5 - 25) / 13) < 1 or (22 <= x < 27 and y > 25):
            m.keep(x, y)
    for x in range(6, 43, 6):
        m.put(a["along"][0], x, 6)
        m.put(a["along"][1], x, 41)
    for y in (14, 34):
        for prop, row in zip(a["sides"], (y, y + 3)):
            m.put(prop, 5, row)
            m.put(prop, 43 - m.size_of(prop)[0], row)
    for x, y in ((8, 8), (38, 8), (8, 39), (38, 39)):
        m.put(a["corner"], x, y)
    m.put(a["guard"], 20, 40)
    m.put(a["guard"], 27, 40)
    if "grown" in a:
        m.scatter(a["grown"], 0.13, floor, area=(5, 7, 38, 34))
    if "low" in a:
        m.scatter(a["low"], 0.08, floor + ring, jitter=20)
    m.fill_pockets(a["wood"] or ["stalagmite"])
    return m


# The countries of an isle, from west to east: the ground of the shore and of the land, what grows there, what lies there.
# And what somebody built.
ISLES = {
    "palms": dict(countries=[("s", "g", ["palm", "palm", "bush", "rock", "flowerbush"], ["flowers", "tallgrass"])],
                  built=["hut", "campfire", "crates", "log"]),
    "demons": dict(countries=[("a", "a", ["deadtree", "deadtree", "basalt", "giantmushroom"], ["bones", "mushrooms"])],
                   built=["dragonstatue", "brazier", "tomb", "egg"], light="#c8a8c0"),
    "twins": dict(countries=[("n", "n", ["snowpine", "icespike", "icespike", "crystal"], ["drift"]),
                             ("a", "a", ["basalt", "deadtree", "brazier"], ["bones"])], built=["statue"]),
}


def isle(name, kind, seed=40):
    """Land in the sea, with a glade in the middle and a landing stage in the south."""
    i = ISLES[kind]
    m = Map(name, 64, 60, "w", seed)
    m.light = i.get("light")
    shore, land, *_ = i["countries"][0]
    m.ellipse(32, 29, 23, 20, shore, 0.5)
    m.ellipse(32, 28, 19, 16, land, 0.5, only=shore)
    for x, y, rx, ry in ((7, 12, 3, 2), (57, 15, 3, 2.4), (8, 48, 3.4, 2), (55, 50, 3, 2)):
        m.ellipse(x, y, rx, ry, shore, 0.6)
    if len(i["countries"]) > 1:
        border = Noise(seed, 7)
        for x, y in m.tiles(24, 0, 40, 60):
            if x > 25 + 14 * border.at(0, y):
                m.rect(x, y, 1, 1, i["countries"][1][1], only=land)
    m.rect(30, 44, 5, 11, "o")
    m.place("start", 32, 45, 2)
    m.place("middle", 32, 28, 3)
    m.place("north", 32, 17, 2)
    m.place("south", 32, 53, 1)
    for x, y in m.tiles(0, 0, 64, 60):
        if math.hypot((x + 0.5 - 32) / 11, (y + 0.5 - 28) / 8) < 1 or 29 <= x < 36 and y > 15:
            m.keep(x, y)
    for x, y in ((18, 20), (44, 20), (17, 36), (45, 36)):
        for prop in i["built"]:
            m.put(prop, x + m.random.randint(-3, 3), y + m.random.randint(-3, 3))
    for shore, land, grown, low in i["countries"]:
        m.scatter(grown, 0.14, land)
        if shore != land:
            m.scatter(grown[:1], 0.06, shore)
        m.scatter(low, 0.08, land, jitter=20)
    seen = m.reached()
    for x, y in m.tiles(0, 0, 64, 60):  # the islets are only looked at
        m.taken[y][x] |= (x, y) not in seen
    return m


# What a temple is made of. Grounds: the walls, the floor and the way through the middle. Props: at the end of the way, in
# rows beside it, between them, in the corners; what stands and what lies about.
TEMPLES = {
    "dark": dict(grounds="Htr", end="altar", row="pillar", fire="brazier", corner="dragonstatue", light="#b8a8c8",
                 rare=["brokenpillar", "jars", "chest", "tomb", "candles"], low=["bones"]),
    "prison": dict(grounds="Wkb", end="altar", row="brokenpillar", fire="torch", corner="tomb", light="#98b0a8",
                   rare=["tomb", "coffin", "rock", "jars", "stalagmite"], low=["bones", "bones", "mushrooms"]),
    "trials": dict(grounds="Wbt", end="statue", row="crystal", fire="banner", corner="weapons", light="#a8b8e0",
                   rare=["jars", "weapons"], low=[]),
    "lair": dict(grounds="Rka", end="dragonstatue", row="stalagmite", fire="brazier", corner="egg", light="#d8a088",
                 rare=["egg", "basalt", "stalagmite", "rock", "chest"], low=["bones"], pools="l"),
    "qilin": dict(grounds="Htb", end="statue", row="cherry", fire="lantern", corner="censer", light=None,
                  rare=["flowerpot", "flowerbush", "cherry"], low=["flowers"], pools="w"),
    "square": dict(grounds="Wak", end="dragonstatue", row="basalt", fire="brazier", corner="dragonstatue", light="#d4b0a4",
                   rare=["deadtree", "brokenpillar", "tomb", "basalt"], low=["bones"], pools="l"),
    "vault": dict(grounds="Wsb", end="chest", row="pillar", fire="torch", corner="statue", light="#e0c898",
                  rare=["chest", "chest", "jars", "jars", "crates", "coffin"], low=["bones"]),
    "school": dict(grounds="Hor", end="noticeboard", row="redpillar", fire="lantern", corner="weapons", light=None,
                   rare=["scarecrow", "weapons", "drum", "flowerpot", "bench"], low=[]),
    "shrine": dict(grounds="Hbr", end="throne", row="redpillar", fire="brazier", corner="lion", light="#f0d0a8",
                   rare=["censer", "candles", "jars", "flowerpot"], low=[]),
    "nest": dict(grounds="Rsb", end="egg", row="stalagmite", fire="crystal", corner="egg", light="#98c0d8",
                 rare=["egg", "rock", "crystal", "chest", "jars"], low=["bones", "tallgrass"], pools="w"),
    "gallery": dict(grounds="Hkr", end="throne", row="brokenpillar", fire="brazier", corner="dragonstatue",
                    light="#d89890", rare=["tomb", "coffin", "brokenpillar", "weapons"], low=["bones"], pools="l"),
    "abyss": dict(grounds="Rfd", end="tomb", row="giantmushroom", fire="crystal", corner="egg", light="#a0c898",
                  rare=["giantmushroom", "giantmushroom", "deadtree", "egg"], low=["mushrooms", "bones"], pools="w"),
}


def temple(name, kind, seed=33):
    """Three rooms one behind the other, the master in the last."""
    t = TEMPLES[kind]
    wall, floor, way = t["grounds"]
    rooms = ((6, 20, 5), (32, 18, 7), (56, 22, 5))  # row, height, distance from the sides
    m = Map(name, 44, 84, "R" if wall == "W" else wall, seed)
    m.light = t["light"]
    for y, height, inset in rooms:
        m.rect(inset - 2, y - 4, 48 - 2 * inset, height + 6, wall)
    for y, height, inset in rooms:
        m.rect(inset, y, 44 - 2 * inset, height, floor)
    if "pools" in t:
        for y in (19, 44, 69):
            for x in (9.5, 34.5):
                m.ellipse(x, y, 2.4, 2.6, t["pools"], 0.4)
    m.rect(19, 6, 6, 72, way)
    m.place("start", 22, 73, 2)
    m.place("first", 22, 64, 2)
    m.place("second", 22, 41, 2)
    m.place("master", 22, 15, 2)
    m.keep(19, 6, 6, 72)
    m.put(t["end"], 22 - m.size_of(t["end"])[0] // 2, 7, force=True)
    for y in (10, 16, 22, 35, 45, 59, 66, 73):
        for x in (14, 29):
            m.put(t["row"], x, y)
    for y in (13, 19, 40, 62, 70):
        for x in (12, 31):
            m.put(t["fire"], x, y)
    for x, y in ((8, 8), (34, 8), (8, 58), (34, 58), (9, 34), (33, 34)):
        m.put(t["corner"], x, y)
    m.scatter(t["rare"], 0.03, floor, gap=1, jitter=4)
    if t["low"]:
        m.scatter(t["low"], 0.02, floor, jitter=16)
    m.fill_pockets(["rock"])
    return m


def garden(name="jiehun", seed=14):
    """The wedding garden: cherry trees, ponds and a red carpet."""
    m = Map(name, 56, 56, "g", seed)
    m.rect(0, 0, 56, 5, "C")
    m.ellipse(28, 28, 24, 20, "m", 0.4)
    m.ellipse(13, 30, 5, 6, "w", 0.3)
    m.ellipse(43, 30, 5, 6, "w", 0.3)
    m.rect(25, 12, 7, 40, "b")
    m.rect(27, 14, 3, 36, "r")
    m.rect(20, 11, 17, 6, "b")
    m.rect(23, 12, 11, 4, "r")
    m.place("start", 28, 46, 2)
    m.place("altar", 28, 15, 1)
    m.place("south", 28, 51)
    m.keep_ground("rb")
    m.put("pavilion", 27, 8, force=True)
    for y in range(19, 48, 5):
        for x in (24, 32):
            m.put("lantern" if y % 2 else "flowerpot", x, y)
    for x in (21, 35):
        m.put("lion", x, 18)
    edge = lambda x, y: min(x, y, 55 - x, 55 - y)
    m.scatter(["cherry"], lambda x, y: 0.7 if edge(x, y) < 3 else 0.07, "gm", gap=0)
    m.scatter(["flowerbush"], 0.04, "gm")
    m.scatter(["flowers", "flowers", "tallgrass"], 0.12, "gm", jitter=20)
    m.scatter(["lotus"], 0.1, "w")
    m.fill_pockets(["flowerbush"])
    return m
