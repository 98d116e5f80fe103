"""Built rooms: palaces, arenas, towers and gardens for instances."""
from canvas import Map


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


def arena(name="arena", seed=21):
    """A round fighting ground inside a wall, with drums, weapons and banners."""
    m = Map(name, 48, 48, "g", seed)
    m.rect(3, 2, 42, 44, "W")
    m.rect(5, 6, 38, 36, "p")
    m.scatter(["oak", "maple", "pine"], 0.7, "g")
    m.ellipse(24, 25, 15, 13, "s")
    m.ellipse(24, 25, 9, 8, "b")
    m.place("start", 24, 40, 2)
    m.place("middle", 24, 25, 3)
    m.place("north", 24, 9)
    m.place("south", 24, 41)
    m.keep_ground("sb")
    for x in range(6, 43, 6):
        m.put("banner", x, 6)
        m.put("lantern", x, 41)
    for x, y in ((5, 14), (42, 14), (5, 34), (42, 34)):
        m.put("drum", x, y)
        m.put("brazier", x, y + 3)
    for x, y in ((8, 8), (38, 8), (8, 39), (38, 39)):
        m.put("weapons", x, y)
    m.put("lion", 20, 40)
    m.put("lion", 27, 40)
    return m


def trial(name="hall", seed=33, light="#b8a8c8"):
    """Instances in a dark temple: three rooms one behind the other, the master in the last."""
    m = Map(name, 44, 84, "H", seed)
    m.light = light
    for y, height, inset in ((6, 20, 5), (32, 18, 7), (56, 22, 5)):
        m.rect(inset, y, 44 - 2 * inset, height, "t")
        m.rect(19, y, 6, height, "r")
    m.rect(19, 24, 6, 10, "r")
    m.rect(19, 48, 6, 10, "r")
    m.place("start", 22, 73, 2)
    m.place("first", 22, 64, 2)
    m.place("second", 22, 41, 2)
    m.place("master", 22, 15, 2)
    m.keep_ground("r")
    m.put("altar", 21, 7, force=True)
    for y in (10, 16, 22, 35, 45, 59, 66, 73):
        for x in (14, 29):
            m.put("pillar", x, y)
    for y in (13, 19, 40, 62, 70):
        for x in (12, 31):
            m.put("brazier", x, y)
    for x, y in ((8, 8), (34, 8), (8, 58), (34, 58), (9, 34), (33, 34)):
        m.put("dragonstatue", x, y)
    m.scatter(["brokenpillar", "jars", "chest", "tomb", "candles"], 0.03, "t", gap=1, jitter=4)
    m.scatter(["bones"], 0.02, "t", jitter=16)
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
