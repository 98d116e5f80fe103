"""The royal city: the palace in its court, streets below it, and wild country outside the walls."""
from canvas import Map
from town import greens, row_of_houses
from wild import COUNTRIES, ring

LEFT, TOP, RIGHT, BOTTOM = 26, 16, 94, 94  # inner edges of the city wall
WOOD = COUNTRIES["autumn"]
SPOTS = {"camp": (14, 54), "meadow": (32, 105), "ruins": (105, 54), "grove": (88, 105)}  # where monsters live


def royal():
    m = Map("v04", 120, 120, "g", seed=4)
    outside(m)
    walls(m)
    streets(m)
    m.place("south", 60, 112, 2)
    m.place("north", 60, 31, 1)  # the door of the palace
    m.keep_ground("pdb")
    court(m)
    quarters(m)
    green(m)
    return m


def outside(m):
    """What lives near the city keeps to four spots, two on each side, which a road joins."""
    for x, y, rx, ry in ((11, 28, 9, 11), (109, 30, 8, 10), (12, 92, 9, 7), (108, 90, 9, 8), (60, 4, 30, 4)):
        m.ellipse(x, y, rx, ry, "m", 0.6)
    for x, y in SPOTS.values():
        m.ellipse(x, y, 9, 7, "m", 0.5)
    m.way([(60, 97), (60, 106), (59, 112), (60, 124)], 5, "d", 0.3)
    for side in ([(58, 106), (46, 106), (32, 105), (18, 102), (13, 86), (12, 70), (14, 54)],
                 [(62, 106), (74, 106), (88, 105), (102, 102), (106, 86), (107, 70), (105, 54)]):
        m.way(side, 2.8, "d", 0.5)
    m.way([(10, 70), (25, 70)], 3.4, "d", 0.3)
    m.way([(95, 70), (110, 70)], 3.4, "d", 0.3)
    for name, (x, y) in SPOTS.items():
        m.place(name, x, y, 2)
    ring(m, SPOTS["ruins"], WOOD["ruins"], 12, 8, 6)
    ring(m, SPOTS["camp"], ["tent", "tent", "campfire", "crates"], 18, 7, 5)


def walls(m):
    """A wall round the city and one round the palace, thick enough to show their faces to the south."""
    m.rect(LEFT - 2, TOP - 4, RIGHT - LEFT + 4, BOTTOM - TOP + 8, "W")
    m.rect(LEFT, TOP, RIGHT - LEFT, BOTTOM - TOP, "g")
    m.rect(38, TOP, 44, 34, "W")
    m.rect(40, TOP + 2, 40, 28, "b")
    for x, y, w, h in ((57, BOTTOM, 6, 4), (57, 46, 6, 4), (LEFT - 2, 68, 2, 5), (RIGHT, 68, 2, 5)):
        m.rect(x, y, w, h, "p")


def streets(m):
    m.rect(57, 50, 6, BOTTOM - 50, "p")
    m.rect(LEFT, 68, RIGHT - LEFT, 5, "p")
    for lane in (56, 84):
        m.rect(LEFT + 2, lane, RIGHT - LEFT - 4, 3, "p")
    for x in (33, 84):
        m.rect(x, 46, 3, 41, "p")
    m.rect(46, 62, 28, 17, "p")
    m.rect(48, 64, 24, 13, "b")


def court(m):
    """The palace between two pagodas; a carpet leads to its door."""
    m.rect(59, 30, 3, 16, "r")
    m.put("palace", 55, 25, force=True)
    for x in (44, 72):
        m.put("pagoda", x, 27, force=True)
    for x in (56, 64):
        m.put("lion", x, 32, force=True)
        for y in (35, 39, 43):
            m.put("banner", x, y, force=True)
    for x in (50, 68):
        m.put("censer", x, 34, force=True)
        m.put("dragonstatue", x, 40, force=True)
    for x in (41, 45, 74, 78):
        for y in (35, 39, 43):
            m.put("cherry" if y == 39 else "flowerpot", x, y, force=True)


def quarters(m):
    """The square with its fountain, shops and stalls, homes along the lanes, a lake and a temple beside the palace."""
    m.put("fountain", 58, 69, force=True)
    for x, y in ((49, 65), (70, 65), (49, 75), (70, 75)):
        m.put("lantern", x, y, force=True)
    for x in (48, 71):
        for y in (67, 73):
            m.put("flowerpot", x, y, force=True)
    for x in (38, 42, 75, 79):
        m.put("stall", x, 67, force=True)
        m.put("stall", x, 73, force=True)
    m.ellipse(32, 27, 4.4, 6, "w", 0.3)
    m.put("pavilion", 30, 37, force=True)
    m.keep(28, 33, 8, 9)
    m.put("temple", 84, 30, force=True)
    m.rect(87, 34, 2, 12, "p")
    m.keep(84, 34, 8, 12)
    homes = ["house", "house", "cottage", "shop", "inn"]
    for lane, lots in ((56, ((37, 19), (64, 19), (27, 6), (88, 6))), (68, ((27, 6), (88, 6))),
                       (84, ((27, 6), (37, 19), (64, 19), (88, 6)))):
        for x, width in lots:
            row_of_houses(m, x, lane, width, homes, ("maple", "cherry", "birch"))
    for x in (56, 63):
        for y in (52, 60, 81, 88, 92):
            m.put("lantern", x, y, on="g")
        m.put("lion", x, BOTTOM + 4, on="gm")
    m.put("gate", 60, BOTTOM + 3, force=True)
    m.put("gate", 60, 49, force=True)
    for x, prop in ((52, "flowerbush"), (55, "lantern"), (64, "lantern"), (67, "flowerbush")):
        m.put(prop, x, BOTTOM + 7, on="gm")
    m.keep(46, BOTTOM + 4, 28, 8)  # one sees the gate from afar


def green(m):
    """Woods outside, gardens inside."""
    def beyond(x, y):
        return not (LEFT - 2 <= x < RIGHT + 2 and TOP - 4 <= y < BOTTOM + 4)

    def edge(x, y):
        return min(x, y, m.width - 1 - x, m.height - 1 - y)
    m.scatter(WOOD["trees"], lambda x, y: beyond(x, y) * (0.75 if edge(x, y) < 3 else 0.05), "gm")
    m.scatter(WOOD["small"], lambda x, y: beyond(x, y) * 0.014, "gm")
    m.scatter(["maple", "cherry", "birch"], lambda x, y: (not beyond(x, y)) * 0.07, "g", gap=1)
    m.scatter(["flowerbush", "bush", "flowerpot", "barrel"], lambda x, y: (not beyond(x, y)) * 0.03, "g")
    greens(m)
