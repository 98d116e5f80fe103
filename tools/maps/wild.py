"""Fields and caves: the wild between the towns."""
from canvas import Map, Noise

# Grounds and growth of each kind of country: base, patches, way; trees, small things, ruins.
COUNTRIES = {
    "plain": dict(base="g", patch="m", way="d", trees=["oak", "oak", "birch", "pine"], small=["bush", "rock", "flowerbush", "stump"],
                  ruins=["pillar", "brokenpillar", "ruinwall", "tomb"], low=["flowers", "tallgrass"], camp=["tent", "campfire", "crates", "log"]),
    "wood": dict(base="f", patch="g", way="d", trees=["pine", "pine", "oak", "maple"], small=["bush", "stump", "log", "rock"],
                 ruins=["tomb", "brokenpillar", "statue", "ruinwall"], low=["mushrooms", "tallgrass"], camp=["hut", "campfire", "haystack", "log"]),
    "autumn": dict(base="g", patch="f", way="d", trees=["maple", "maple", "birch", "oak"], small=["bush", "rock", "stump"],
                   ruins=["pillar", "lantern", "statue", "ruinwall"], low=["flowers", "tallgrass", "mushrooms"], camp=["pavilion", "censer", "jars"]),
    "desert": dict(base="s", patch="d", way="d", trees=["cactus", "palm", "deadtree"], small=["rock", "boulder", "jars"],
                   ruins=["pillar", "brokenpillar", "ruinwall", "dragonstatue"], low=["bones", "drygrass", "drygrass", "drygrass"], camp=["tent", "tent", "campfire", "jars"]),
    "snow": dict(base="n", patch="n", way="d", trees=["snowpine", "snowpine", "deadtree"], small=["rock", "boulder", "icespike", "stump"],
                 ruins=["pillar", "tomb", "ruinwall", "statue"], low=["drift", "drift", "drygrass", "drygrass"], camp=["tent", "campfire", "log", "crates"]),
    "marsh": dict(base="f", patch="m", way="d", trees=["willow", "willow", "deadtree", "willow"], small=["bush", "stump", "log", "rock"],
                  ruins=["brokenpillar", "tomb", "ruinwall", "lantern"], low=["tallgrass", "tallgrass", "mushrooms", "flowers"],
                  camp=["hut", "campfire", "jars", "log"], ponds=70),
    "bamboo": dict(base="g", patch="f", way="d", trees=["bamboo", "bamboo", "bamboo", "cherry"], small=["rock", "bush", "flowerbush"],
                   ruins=["lantern", "tomb", "statue", "ruinwall"], low=["tallgrass", "flowers"], camp=["pavilion", "bench", "jars"]),
}


def field(name, kind, seed, doors, size=(120, 120), liquid="w", rounds=()):
    """Open country: hills, a river, woods, ruins and a camp, with ways from door to door.

    `doors` gives the tile of each way out by name, `rounds` the tiles that a hunter walks past.
    """
    c = COUNTRIES[kind]
    w, h = size
    m = Map(name, w, h, c["base"], seed)
    r = m.random
    hills, growth, patches = Noise(seed, 15), Noise(seed + 1, 11), Noise(seed + 2, 9)
    for y in range(h):
        for x in range(w):
            edge = min(x, y, w - 1 - x, h - 1 - y)
            if hills.at(x, y) + max(0, 6 - edge) * 0.07 > 0.7:
                m.ground[y][x] = "C"
            elif patches.at(0.8 * x + 0.6 * y + 200, 0.8 * y - 0.6 * x + 200) > 0.6:  # turned: the noise has square corners
                m.ground[y][x] = c["patch"]
    round_hills(m, c["base"])

    # A river from side to side, with a bridge where the way crosses it.
    level = h * r.uniform(0.55, 0.68)
    bend = [(x, level + r.uniform(-7, 7)) for x in range(-6, w + 16, 16)]
    m.way(bend, 6.5, c["base"], 0.4)
    m.way(bend, 4.2, liquid, 0.6)

    # Places worth a visit, joined by ways.
    spots = {"camp": (int(w * 0.26), int(h * 0.25)), "ruins": (int(w * 0.7), int(h * 0.3)), "grove": (int(w * 0.6), int(h * 0.84)),
             "meadow": (int(w * 0.24), int(h * 0.8))}
    middle = (w // 2, h // 2 - 4)
    for x, y in spots.values():
        m.ellipse(x, y, 9, 6, c["base"], 0.5, only="C" + liquid + c["base"])
        m.ellipse(x, y, 6, 4, c["patch"], 0.5)
    # The ways out meet near the middle; paths to the other places leave them wherever that is nearest.
    land = c["base"] + c["patch"] + "C"
    trodden = [(float(middle[0]), float(middle[1]))]

    def tread(start, end, width, swing):
        dx, dy = end[0] - start[0], end[1] - start[1]
        far = max(1.0, (dx * dx + dy * dy) ** 0.5)
        points = [start]
        for t in (0.28, 0.55, 0.8):
            off = r.uniform(-swing, swing) * far / 60
            points.append((start[0] + dx * t - dy / far * off, start[1] + dy * t + dx / far * off))
        points.append(end)
        for part in over_bridges(m, points, liquid):
            m.way(part, width + 2.6, c["base"], 0.4, only="C")
            m.way(part, width, c["way"], 0.5, only=land)
            trodden.extend(m.curve(part))

    for x, y in doors.values():
        tread((x + 0.5, y + 0.5), trodden[0], 3.2, 13)
    for x, y in spots.values():
        nearest = min(trodden, key=lambda p: (p[0] - x) ** 2 + (1.5 * (p[1] - y)) ** 2)
        tread((x + 0.5, y + 0.5), nearest, 2.4, 9)
    m.ellipse(middle[0], middle[1], 5, 3.4, c["way"], 0.5)
    for x, y in doors.values():
        m.ellipse(x + 0.5, y + 0.5, 4, 3, c["way"], 0.4, only=c["base"] + c["patch"] + "C" + liquid)

    for x, y in rounds:
        m.ellipse(x + 0.5, y + 0.5, 4, 3, c["patch"], 0.4)
        m.keep(x - 1, y - 1, 3, 3)

    for _ in range(c.get("ponds", 0)):
        x, y = r.randint(8, w - 9), r.randint(8, h - 9)
        if all(abs(x - sx) > 7 or abs(y - sy) > 5 for sx, sy in (*spots.values(), *doors.values(), middle)):
            m.ellipse(x, y, r.uniform(2, 5), r.uniform(1.4, 3), liquid, 0.7, only=c["base"] + c["patch"])

    m.place("middle", *middle)
    for door, (x, y) in doors.items():
        m.place(door, x, y, 2)
    for spot, (x, y) in spots.items():
        m.place(spot, x, y)
    join_hills(m, c["base"])
    m.keep_ground("o" + c["way"])

    ring(m, spots["ruins"], c["ruins"], 14, 7, 5)
    ring(m, spots["camp"], c["camp"], 9, 6, 4)
    ring(m, spots["grove"], c["trees"], 16, 8, 5)
    free = c["base"] + c["patch"]
    wood = lambda x, y: 0.5 * max(0, growth.at(x, y) - 0.53) * 4 + 0.008
    m.scatter(c["trees"], wood, free)
    m.scatter(c["small"], 0.016, free)
    thick, thin = (0.05, 0.02) if c["patch"] in "mf" else (0.018, 0.018)
    m.scatter(c["low"], lambda x, y: thick if m.ground[y][x] == c["patch"] else thin, free, jitter=20)
    m.scatter(c["trees"], lambda x, y: 0.5 if border(m, x, y, 2) else 0, free)
    m.clear_lairs(c["low"])
    finish_water(m, liquid, kind)
    m.fill_pockets(c["small"][:2] if kind != "desert" else ["rock"])
    return m


def over_bridges(m, points, liquid):
    """The parts of a way between its bridges, which lead straight over the water, from north to south."""
    line = list(m.curve(points))
    wet = [m.inside(int(x), int(y)) and m.ground[int(y)][int(x)] in liquid + "o" for x, y in line]
    if True not in wet:
        return [points]
    first, last = wet.index(True), len(wet) - 1 - wet[::-1].index(True)
    x, y = (int(at) for at in line[(first + last) // 2])
    columns = range(x - 2, x + 3)
    is_wet = lambda row: any(m.ground[row][column] in liquid + "o" for column in columns)
    middle = min((row for row in range(m.height) if is_wet(row)), key=lambda row: abs(row - y))
    top = bottom = middle
    while is_wet(top - 1):
        top -= 1
    while is_wet(bottom + 1):
        bottom += 1
    starts_north, ends_north = line[0][1] < middle, line[-1][1] < middle
    heads = [(x + 0.5, top - 1.5), (x + 0.5, bottom + 2.5)]
    before, after = line[:max(1, first - 12):6], line[min(len(line) - 1, last + 12)::6] + [line[-1]]
    if starts_north == ends_north:  # it only touched the water: it keeps to its bank
        return [before + [heads[not starts_north]] + after]
    m.rect(x - 2, top - 1, 5, bottom - top + 3, "o")
    return [before + [heads[not starts_north]], [heads[starts_north]] + after]


def round_hills(m, base):
    """Single steps are worn away."""
    for _ in range(3):
        near = lambda x, y: sum(m.ground[min(max(y + j, 0), m.height - 1)][min(max(x + i, 0), m.width - 1)] == "C"
                                for i in (-1, 0, 1) for j in (-1, 0, 1))
        counts = [[near(x, y) for x in range(m.width)] for y in range(m.height)]
        for y in range(m.height):
            for x in range(m.width):
                if counts[y][x] >= 5:
                    m.ground[y][x] = "C"
                elif m.ground[y][x] == "C":
                    m.ground[y][x] = base


def join_hills(m, base):
    """What the river and the ways left of the hills: hollows that nobody reaches are filled, and what is small or thin goes."""
    reached = m.reached()
    for area, edge in areas(m, lambda x, y: m.ground[y][x] != "C" and (x, y) not in reached):
        if edge == {"C"}:
            for x, y in area:
                m.ground[y][x] = "C"
    thicken(m, "C", 4, base)
    for hill, _ in areas(m, lambda x, y: m.ground[y][x] == "C"):
        if len(hill) < 60:
            for x, y in hill:
                m.ground[y][x] = base


def areas(m, belongs):
    """Tiles that hang together, and the grounds around them."""
    seen = set()
    for start in [(x, y) for y in range(m.height) for x in range(m.width) if belongs(x, y)]:
        if start in seen:
            continue
        seen.add(start)
        area, edge = [start], set()
        for x, y in area:
            for spot in ((x + 1, y), (x - 1, y), (x, y + 1), (x, y - 1)):
                if not m.inside(*spot) or spot in seen:
                    continue
                if belongs(*spot):
                    seen.add(spot)
                    area.append(spot)
                else:
                    edge.add(m.ground[spot[1]][spot[0]])
        yield area, edge


def border(m, x, y, width):
    return min(x, y, m.width - 1 - x, m.height - 1 - y) < width


def ring(m, center, names, count, rx, ry):
    """Props round a spot, which itself stays free."""
    for _ in range(count):
        x, y = center[0] + m.random.randint(-rx, rx), center[1] + m.random.randint(-ry, ry)
        if abs(x - center[0]) > 2 or abs(y - center[1]) > 2:
            m.put(m.random.choice(names), x, y)


def thicken(m, mass, rows, instead=None):
    """A raised mass shows its face to the south, so it must be at least so many rows deep; what is thinner goes, and
    lies as the ground above it unless told otherwise."""
    for x in range(m.width):
        y = 0
        while y < m.height:
            end = y
            while end < m.height and m.ground[end][x] == mass:
                end += 1
            if y < end and y > 0 and end < m.height and end - y < rows:
                for row in range(y, end):
                    m.ground[row][x] = instead or m.ground[y - 1][x]
            y = max(end, y + 1)


def finish_water(m, liquid, kind):
    if liquid != "w" or kind in ("snow", "desert"):
        return
    for y in range(1, m.height - 1):
        for x in range(1, m.width - 1):
            if m.ground[y][x] != "w":
                continue
            shore = any(m.ground[y + j][x + i] not in "wo" for i, j in ((1, 0), (-1, 0), (0, 1), (0, -1)))
            chance = m.random.random()
            if chance < (0.14 if shore else 0.04):
                m.put("reeds" if shore else "lotus", x, y, on="w", shift=(m.random.randrange(-12, 12), 0))


# What grows and glows below the ground.
DEPTHS = {
    "mine": dict(props=["stalagmite", "rock", "boulder", "crates"], rare=["minecart", "chest", "barrel"], glow=["torch"], liquid="w", light="#c8b8a0"),
    "crystal": dict(props=["stalagmite", "rock", "crystal", "crystal"], rare=["chest", "giantmushroom"], glow=["crystal"], liquid="w", light="#98a8d0"),
    "tomb": dict(props=["tomb", "brokenpillar", "rock", "jars"], rare=["coffin", "statue", "chest"], glow=["torch", "candles"], liquid="w", light="#b8a8b8"),
    "fungus": dict(props=["giantmushroom", "rock", "stalagmite", "stump"], rare=["egg", "chest"], glow=["giantmushroom"], liquid="w", light="#90b8b0"),
    "fire": dict(props=["stalagmite", "rock", "boulder", "brokenpillar"], rare=["dragonstatue", "egg", "chest"], glow=["brazier"], liquid="l", light="#d8a088"),
    "ice": dict(props=["icespike", "icespike", "rock", "stalagmite"], rare=["chest", "coffin"], glow=["crystal"], liquid="w", light="#a8c4e0"),
}


def cave(name, kind, seed, doors, rooms=9, size=(84, 80)):
    """Halls in the rock, joined by winding passages."""
    d = DEPTHS[kind]
    w, h = size
    m = Map(name, w, h, "R", seed)
    r = m.random
    m.light = d["light"]
    centers = list(doors.values())
    tries = 0
    while len(centers) < rooms + len(doors) and tries < 4000:
        tries += 1
        x, y = r.randint(12, w - 13), r.randint(12, h - 11)
        if all(abs(x - cx) / 15 + abs(y - cy) / 13 > 1 for cx, cy in centers):
            centers.append((x, y))
    for i, (x, y) in enumerate(centers):
        small = i < len(doors)
        m.ellipse(x + 0.5, y + 0.5, 4.5 if small else r.uniform(6, 9), 3.5 if small else r.uniform(4.5, 6.5), "k", 0.8)
    # Each hall is joined to the nearest that is joined already, and some to one more.
    joined = [centers[0]]
    for center in sorted(centers[1:], key=lambda c: abs(c[0] - centers[0][0]) + abs(c[1] - centers[0][1])):
        near = sorted(joined, key=lambda c: abs(c[0] - center[0]) + abs(c[1] - center[1]))
        for other in near[:2 if r.random() < 0.35 else 1]:
            bend = ((center[0] + other[0]) / 2 + r.uniform(-5, 5), (center[1] + other[1]) / 2 + r.uniform(-4, 4))
            m.way([center, bend, other], 4, "k", 0.4)
        joined.append(center)
    thicken(m, "R", 4)
    for y in range(4):
        for x in range(w):
            m.ground[y][x] = m.ground[h - 1 - y][x] = "R"
    for y in range(h):
        for x in (0, 1, 2, w - 3, w - 2, w - 1):
            m.ground[y][x] = "R"

    names = {door: spot for door, spot in doors.items()}
    for door, (x, y) in names.items():
        m.place(door, x, y, 2)
    halls = centers[len(doors):]
    for i, (x, y) in enumerate(halls):
        if i % 4 == 3:
            m.ellipse(x + 0.5, y + 0.5, 3.2, 2, d["liquid"], 0.5, only="k")
        else:
            m.place(f"hall{i + 1}", x, y, 1)
    by_wall = lambda x, y: any(m.ground[y + j][x + i] == "R" for i in (-1, 0, 1) for j in (-1, 0, 1) if m.inside(x + i, y + j))
    below_wall = lambda x, y: m.inside(x, y - 1) and m.ground[y - 1][x] == "R"
    m.scatter(d["glow"], lambda x, y: 0.2 if below_wall(x, y) else 0.004, "k", gap=2, jitter=0)
    m.scatter(d["props"], lambda x, y: 0.1 if by_wall(x, y) else 0.012, "k")
    m.scatter(d["rare"], lambda x, y: 0.012 if by_wall(x, y) else 0.002, "k")
    m.scatter(["bones", "mushrooms"] if kind != "fire" else ["bones"], 0.012, "k", jitter=20)
    m.fill_pockets(["rock", "stalagmite"])
    return m
