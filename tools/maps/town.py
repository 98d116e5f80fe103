"""Towns and villages: houses along streets, squares, gardens and water."""
from canvas import Map

TREES = ["oak", "oak", "cherry", "pine", "willow", "birch"]
YARD = ["barrel", "crates", "jars", "flowerpot", "bush", "flowerbush", "haystack", "well", "cart", "bench"]


def row_of_houses(m, x, lane, width, houses, trees=("oak", "cherry", "birch", "maple")):
    """Fills a lot along a lane, from left to right: houses whose doors look at it, and green between them."""
    y, at = lane - 5, x
    while at < x + width - 3:
        fitting = [house for house in houses if m.size_of(house)[0] <= x + width - at]
        if not fitting:
            break
        house = m.random.choice(fitting)
        w, h = m.size_of(house)
        if not m.put(house, at, y + 3 - h, on="gm"):
            at += 1
            continue
        m.rect(at + w // 2, y + 3, 1, 2, "d", only="gm")  # from the door to the lane
        m.keep(at, y + 3, w, 2)
        gap = m.random.choice((1, 2, 2, 3))
        if gap > 1:
            m.put(m.random.choice(trees), at + w, y, on="gm")
            m.put(m.random.choice(YARD), at + w + gap - 2, y + 3, on="gm")
        at += w + gap


def capital():
    """The main town: a walled city round a square with a fountain, and meadows outside its four gates."""
    m = Map("v103", 120, 152, "g", seed=103)
    left, top, right, bottom = 16, 46, 100, 140  # inner edges of the town wall

    # Outside: meadows, a river in the north, woods along the edges.
    for x, y, rx, ry in ((24, 14, 14, 7), (92, 12, 16, 7), (108, 104, 8, 20), (7, 118, 6, 18)):
        m.ellipse(x, y, rx, ry, "m", 0.6)
    m.way([(-4, 26), (20, 31), (40, 27), (58, 30), (78, 27), (100, 33), (124, 28)], 5.5, "w", 0.5)

    # The wall, thick enough to show its face to the south, and open at the gates.
    m.rect(left - 2, top - 4, right - left + 4, bottom - top + 8, "W")
    m.rect(left, top, right - left, bottom - top, "g")
    for x, y, w, h in ((54, top - 4, 5, 4), (54, bottom, 5, 4), (left - 2, 86, 2, 5), (right, 86, 2, 5)):
        m.rect(x, y, w, h, "p")

    # Two avenues that cross on the square, and lanes between the lots. A house hides four rows behind it, so the lanes
    # keep their distance.
    for lane in (64, 108):
        m.rect(left + 2, lane, right - left - 4, 3, "p")
    m.rect(left + 2, 122, 50, 3, "p")
    for x in (32, 80):
        m.rect(x, top + 4, 3, bottom - top - 6, "p")
    m.rect(53, top, 7, bottom - top, "p")
    m.rect(left, 85, right - left, 7, "p")
    for way in ([(56, -2), (55, 20), (56, 44)], [(56, 142), (57, 148), (56, 154)], [(-2, 90), (8, 88), (15, 88)],
                [(101, 88), (112, 89), (122, 88)]):
        m.way(way, 4, "d", 0.4, only="gm")
    m.rect(54, 24, 5, 11, "o")  # the bridge

    # The great square: slabs in a frame of cobbles, and the fountain in a round of its own.
    m.rect(41, 79, 31, 19, "p")
    m.rect(43, 81, 27, 15, "b")
    m.rect(49, 83, 15, 9, "p")
    m.rect(51, 84, 11, 7, "b")
    m.put("fountain", 55, 85)
    for x, y in ((47, 82), (65, 82), (47, 94), (65, 94)):
        m.put("lantern", x, y)
    for x in (43, 69):
        for y in (83, 86, 91, 94):
            m.put("flowerpot", x, y)

    # The arena in the south-east, the lake with its pavilion in the north-west, the flower garden.
    m.rect(66, 117, 14, 11, "p")
    m.ellipse(73.5, 122.5, 6, 4.4, "b")
    for x, y in ((66, 118), (79, 118), (66, 127), (79, 127)):
        m.put("banner", x, y)
    m.put("drum", 68, 117)
    m.put("drum", 77, 117)
    m.put("weapons", 72, 117)
    m.rect(18, 68, 14, 13, "m")
    m.ellipse(25, 73, 5.6, 3.4, "w", 0.3)
    m.rect(35, 111, 17, 10, "m")
    m.ellipse(42, 116, 4, 2.3, "w", 0.3)

    # Spots that others rely on: squares and stands of the town's people.
    m.place("start", 56, 77, 2)
    m.place("square", 56, 94, 2)
    for name, x, y in (("envoy", 52, 81), ("festival", 60, 92), ("escort", 66, 88), ("bonfire", 45, 96),
                       ("arena", 73, 122), ("hunters", 81, 130), ("garden", 48, 108), ("harbour", 38, 70)):
        m.place(name, x, y)
    m.place("north", 56, 3)
    m.place("south", 56, 148)
    m.place("west", 3, 89)
    m.place("east", 116, 89)
    m.keep_ground("pdob")

    # Public buildings, each with room in front of its door.
    for name, x, y in (("palace", 39, 57), ("temple", 63, 58), ("pagoda", 20, 59), ("shop", 35, 75), ("shop", 41, 75),
                       ("shop", 47, 75), ("smithy", 61, 75), ("shop", 68, 75), ("shop", 74, 75), ("inn", 61, 102),
                       ("shop", 69, 103)):
        m.put(name, x, y, force=True)
        m.keep(x, y + m.size_of(name)[1], m.size_of(name)[0], 2)
    for name, x, y in (("bookshop", 37, 79), ("armour", 44, 79), ("jeweller", 49, 79), ("smith", 65, 79),
                       ("chemist", 71, 79), ("general", 76, 79), ("innkeeper", 64, 107), ("warden", 44, 63), ("priest", 67, 63)):
        m.place(name, x, y, 1)
    m.put("anvil", 60, 78, force=True)
    for x in (41, 47):
        m.put("lion", x, 62, force=True)
    m.put("noticeboard", 52, 79, force=True)
    m.put("pavilion", 26, 77, force=True)
    for x, y in ((20, 69), (30, 69), (18, 74), (37, 113), (47, 115), (36, 118)):
        m.put("willow", x, y, on="gm")
    for x, y in ((50, 113), (44, 112), (50, 118), (19, 79), (30, 77), (39, 119)):
        m.put("cherry", x, y, on="gm")
    for name, x, y in (("cherry", 61, 72), ("maple", 64, 71), ("cherry", 67, 72), ("cherry", 50, 71), ("flowerbush", 51, 73),
                       ("flowerbush", 60, 73), ("flowerpot", 53, 74), ("flowerpot", 59, 74), ("flowerpot", 53, 70), ("flowerpot", 59, 70)):
        m.put(name, x, y, force=True)
    m.put("bench", 44, 120, on="gm")
    m.put("bench", 21, 79, on="gm")

    # The market along the east avenue, then homes along the lanes.
    for x in (74, 78, 85, 89, 94):
        m.put("stall", x, 84, force=True)
        m.put("stall", x, 92, force=True)
    homes = ["cottage", "house", "house", "cottage", "inn"]
    for lane, lots in ((64, ((18, 13), (72, 8), (84, 15))), (85, ((84, 15),)), (108, ((18, 13), (36, 16), (74, 6), (84, 15))),
                       (122, ((18, 13),)), (138, ((18, 13), (36, 16), (61, 18), (84, 15)))):
        for x, width in lots:
            row_of_houses(m, x, lane, width, homes)
    for x in (52, 60):
        for y in [*range(top + 3, 78, 8), *range(100, bottom - 2, 8)]:
            m.put("lantern", x, y, on="gm")
    for x in (50, 62):
        m.put("lion", x, bottom + 4, on="g")
        m.put("lion", x, top, on="g")
    m.put("gate", 56, top - 1, force=True)
    m.put("gate", 56, bottom + 3, force=True)

    # Green wherever there is room: woods outside, gardens inside.
    def outside(x, y):
        return not (left - 2 <= x < right + 2 and top - 4 <= y < bottom + 4)

    def edge(x, y):
        return min(x, y, m.width - 1 - x, m.height - 1 - y)
    m.scatter(TREES + ["pine", "oak"], lambda x, y: outside(x, y) * (0.75 if edge(x, y) < 3 else 0.09 if edge(x, y) < 9 else 0.03), "gm")
    m.scatter(["rock", "bush", "flowerbush", "stump"], lambda x, y: outside(x, y) * 0.012, "gm")
    m.scatter(["oak", "cherry", "birch", "maple"], lambda x, y: (not outside(x, y)) * 0.045, "gm", gap=1)
    m.scatter(["flowerbush", "bush", "flowerpot", "barrel", "crates"], lambda x, y: (not outside(x, y)) * 0.02, "gm")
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
    m.clear_lairs(["tallgrass", "flowers"])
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
