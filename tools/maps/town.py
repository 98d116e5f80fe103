"""Towns and villages: houses along streets, squares, gardens and water."""
from canvas import Map

TREES = ["oak", "oak", "cherry", "pine", "willow", "birch"]
YARD = ["barrel", "crates", "jars", "flowerpot", "bush", "flowerbush", "haystack", "well", "cart", "bench"]


def row_of_houses(map, x, y, width, houses, trees=("oak", "cherry", "birch"), yard=YARD):
    """Fills a lot from left to right: houses whose doors look south, and green between them."""
    at = x
    while at < x + width - 3:
        fitting = [house for house in houses if map.size_of(house)[0] <= x + width - at]
        if not fitting:
            break
        house = map.random.choice(fitting)
        w, h = map.size_of(house)
        if not map.put(house, at, y + 3 - h if h < 3 else y, on="gmfdpb"):
            at += 1
            continue
        map.rect(at + w // 2, y + h, 1, 2, "d", only="gm")  # from the door to the street
        map.keep(at, y + h, w, 1)
        gap = map.random.choice((1, 2, 2, 3))
        if gap > 1:
            map.put(map.random.choice(trees), at + w, y + map.random.choice((0, 1)), on="gmf")
            map.put(map.random.choice(yard), at + w, y + 2, on="gm")
        at += w + gap


def capital():
    """The main town: a walled square city around a fountain, with meadows outside its four gates."""
    m = Map("v103", 120, 152, "g", seed=103)
    left, top, right, bottom = 16, 46, 100, 140  # inner edges of the town wall

    # Outside: meadows, a river in the north, woods along the edges.
    m.ellipse(24, 24, 14, 9, "m", 0.6)
    m.ellipse(92, 22, 16, 9, "m", 0.6)
    m.ellipse(108, 104, 8, 20, "m", 0.6)
    m.ellipse(7, 118, 6, 18, "m", 0.6)
    m.way([(-4, 26), (20, 31), (40, 27), (58, 30), (78, 27), (100, 33), (124, 28)], 5.5, "w", 0.5)

    # The wall, thick enough to show its face to the south, and open at the gates.
    m.rect(left - 2, top - 4, right - left + 4, 4, "W")
    m.rect(left - 2, bottom, right - left + 4, 4, "W")
    m.rect(left - 2, top, 2, bottom - top, "W")
    m.rect(right, top, 2, bottom - top, "W")
    m.rect(left, top, right - left, bottom - top, "g")
    m.rect(54, top - 4, 5, 4, "p")
    m.rect(54, bottom, 5, 4, "p")
    m.rect(left - 2, 86, 2, 5, "p")
    m.rect(right, 86, 2, 5, "p")

    # Streets: two avenues that cross on the square, and lanes between the lots.
    for y in (60, 72, 104, 116, 128):
        m.rect(left + 2, y, right - left - 4, 3, "p")
    for x in (32, 80):
        m.rect(x, top + 2, 3, bottom - top - 4, "p")
    m.rect(53, top, 7, bottom - top, "p")
    m.rect(left, 85, right - left, 7, "p")
    m.way([(56, -2), (55, 20), (56, 44)], 4, "d", 0.4, only="gm")
    m.way([(56, 142), (57, 148), (56, 154)], 4, "d", 0.4, only="gm")
    m.way([(-2, 90), (8, 88), (15, 88)], 4, "d", 0.4, only="gm")
    m.way([(101, 88), (112, 89), (122, 88)], 4, "d", 0.4, only="gm")
    m.rect(54, 24, 5, 11, "o")  # the bridge

    # The great square with its fountain.
    m.rect(41, 79, 31, 19, "p")
    m.rect(43, 81, 27, 15, "b")
    m.put("fountain", 55, 84)
    for x, y in ((48, 83), (65, 83), (48, 93), (65, 93)):
        m.put("lantern", x, y)
    for x in (44, 68):
        for y in (86, 91):
            m.put("flowerpot", x, y)

    # The arena in the south-east.
    m.rect(66, 118, 18, 10, "p")
    m.ellipse(74.5, 122.5, 7.5, 4.4, "b")
    for x, y in ((66, 119), (82, 119), (66, 126), (82, 126)):
        m.put("banner", x, y)
    m.put("drum", 68, 118)
    m.put("drum", 80, 118)
    m.put("weapons", 73, 118)

    # The flower garden, with a pond.
    m.rect(37, 107, 14, 9, "m")
    m.ellipse(42, 112, 3.6, 2.2, "w", 0.3)
    # The lake in the north-west, and the pavilion at its shore.
    m.rect(18, 63, 14, 9, "m")
    m.ellipse(25, 67, 5.4, 3, "w", 0.3)
    m.rect(35, 63, 17, 9, "m")

    # Spots that others rely on: squares and stands of the town's people.
    m.place("start", 56, 92, 2)
    for name, x, y in (("envoy", 52, 81), ("festival", 60, 93), ("escort", 66, 88), ("bonfire", 45, 96),
                       ("arena", 73, 122), ("hunters", 76, 124), ("garden", 48, 108), ("harbour", 38, 70)):
        m.place(name, x, y)
    m.place("north", 56, 3)
    m.place("south", 56, 148)
    m.place("west", 3, 89)
    m.place("east", 116, 89)
    m.keep_ground("pdob")

    # Public buildings round the square, each with room in front of its door.
    landmarks = (("palace", 41, 53), ("temple", 62, 55), ("smithy", 62, 76), ("shop", 43, 76), ("inn", 61, 99),
                 ("shop", 41, 100), ("pagoda", 20, 54), ("shop", 47, 100), ("shop", 70, 100), ("shop", 36, 76))
    for name, x, y in landmarks:
        m.put(name, x, y, force=True)
    for name, x, y in (("smith", 65, 80), ("armour", 45, 80), ("innkeeper", 64, 104), ("chemist", 43, 104),
                       ("jeweller", 49, 104), ("general", 72, 104), ("bookshop", 38, 80), ("warden", 46, 59), ("priest", 66, 60)):
        m.place(name, x, y, 1)
    m.put("anvil", 69, 79, force=True)
    for x in (42, 51):
        m.put("lion", x, 58, force=True)
    m.put("censer", 65, 59 - 0, force=False)

    m.put("pavilion", 27, 70, force=True)
    for x, y in ((21, 64), (30, 65), (19, 69), (38, 108), (47, 114), (38, 114)):
        m.put("willow", x, y, on="gm")
    for x, y in ((49, 107), (44, 108), (50, 114), (36, 63), (50, 64), (45, 63), (41, 64)):
        m.put("cherry", x, y, on="gm")
    m.put("bench", 45, 115, on="gm")
    m.put("bench", 40, 69, on="gm")

    # The market along the east avenue.
    for i, x in enumerate((74, 78, 85, 89)):
        m.put("stall", x, 84 if i % 2 else 84, force=True)
        m.put("stall", x, 92, force=True)
    # Lots of houses.
    homes = ["cottage", "house", "house", "house", "cottage", "inn"]
    small = ["cottage", "house"]
    for y in (49, 56, 68, 75, 80, 94, 100, 112, 119, 124, 133):
        for x, width in ((18, 14), (35, 18), (60, 20), (83, 16)):
            row_of_houses(m, x, y, width, small if y in (56, 80) else homes)
    for x in (52, 60):
        for y in range(top + 3, bottom - 2, 9):
            m.put("lantern", x, y, on="gmp") if not m.kept[y][x] else None
    m.put("noticeboard", 49, 79, force=True)
    for x in (50, 61):
        m.put("lion", x, top - 0, force=True)
        m.put("banner", x + (2 if x < 56 else -0), bottom + 4, on="gd")

    m.put("gate", 56, top - 1, force=True)
    m.put("gate", 56, bottom + 3, force=True)

    # Green wherever there is room: woods outside, gardens inside.
    outside = lambda x, y: not (left - 2 <= x < right + 2 and top - 4 <= y < bottom + 4)
    edge = lambda x, y: min(x, y, m.width - 1 - x, m.height - 1 - y)
    m.scatter(TREES + ["pine", "oak"], lambda x, y: outside(x, y) * (0.75 if edge(x, y) < 3 else 0.09 if edge(x, y) < 9 else 0.025), "gm")
    m.scatter(["rock", "bush", "flowerbush", "stump"], lambda x, y: outside(x, y) * 0.012, "gm")
    m.scatter(["oak", "cherry", "birch", "maple"], lambda x, y: (not outside(x, y)) * 0.05, "gm", gap=1)
    m.scatter(["flowerbush", "bush", "flowerpot", "barrel", "crates"], lambda x, y: (not outside(x, y)) * 0.03, "gm")
    greens(m)
    return m


def village():
    """Where everybody begins: a few huts, fields and a brook below a wooded hill."""
    m = Map("v02", 100, 90, "g", seed=2)
    m.ellipse(50, 44, 26, 17, "m", 0.6)
    m.rect(0, 0, 100, 5, "C")
    m.ellipse(18, 6, 20, 7, "C", 0.5)
    m.ellipse(84, 5, 18, 8, "C", 0.5)
    m.way([(-3, 66), (18, 62), (36, 68), (56, 64), (74, 70), (103, 66)], 4.5, "w", 0.5)
    m.way([(50, 8), (49, 26), (50, 42), (51, 64), (50, 94)], 3.6, "d", 0.5, only="gm")
    m.way([(-3, 42), (24, 44), (50, 43), (76, 45), (103, 42)], 3.2, "d", 0.5, only="gm")
    m.ellipse(50, 43, 8, 5, "d", 0.3)
    m.rect(48, 60, 5, 11, "o")
    for x, y, w, h in ((14, 48, 13, 7), (14, 33, 12, 6), (72, 50, 14, 8)):
        m.rect(x, y, w, h, "c")
    m.place("start", 50, 46, 2)
    for name, x, y in (("elder", 46, 42), ("hunter", 56, 45), ("healer", 44, 46), ("smith", 58, 40),
                       ("north", 50, 14), ("south", 50, 85), ("west", 3, 43), ("east", 96, 43)):
        m.place(name, x, y)
    m.keep_ground("dcob")
    m.put("well", 52, 40, force=True)
    m.put("noticeboard", 44, 39, force=True)
    for name, x, y in (("house", 38, 35), ("cottage", 54, 34), ("smithy", 60, 35), ("hut", 33, 46), ("cottage", 36, 50),
                       ("house", 60, 49), ("cottage", 68, 37), ("hut", 30, 36), ("cottage", 54, 53), ("hut", 42, 53),
                       ("haystack", 28, 49), ("haystack", 88, 52), ("cart", 27, 46), ("scarecrow", 20, 51), ("scarecrow", 79, 53)):
        m.put(name, x, y, force=True)
    for x in range(14, 26, 2):
        m.put("fence", x, 55, on="gm")
        m.put("fence", x, 32, on="gm")
    for x in range(72, 86, 2):
        m.put("fence", x, 58, on="gm")
    edge = lambda x, y: min(x, m.width - 1 - x, m.height - 1 - y)
    m.scatter(TREES + ["oak", "pine"], lambda x, y: 0.8 if edge(x, y) < 3 else 0.14 if edge(x, y) < 12 else 0.03, "g")
    m.scatter(["barrel", "crates", "jars", "flowerpot", "bush", "flowerbush"], lambda x, y: 0.03 if 28 < x < 74 and 33 < y < 58 else 0.008, "gm")
    greens(m)
    return m


def greens(m):
    """What one walks through: flowers and high grass, reeds and lotus at the water."""
    m.scatter(["flowers"], 0.06, "m", jitter=20)
    m.scatter(["flowers", "tallgrass"], 0.02, "g", jitter=20)
    shore = lambda x, y: any(m.inside(x + i, y + j) and m.ground[y + j][x + i] != "w" for i, j in ((1, 0), (-1, 0), (0, 1), (0, -1)))
    for y in range(m.height):
        for x in range(m.width):
            if m.ground[y][x] != "w":
                continue
            chance = m.random.random()
            if shore(x, y) and chance < 0.16:
                m.put("reeds", x, y, on="w", shift=(m.random.randrange(-12, 12), 0))
            elif not shore(x, y) and chance < 0.05:
                m.put("lotus", x, y, on="w", shift=(m.random.randrange(-12, 12), 0))
    m.fill_pockets(["bush", "bush", "flowerbush"])
