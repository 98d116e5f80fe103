"""What the map recipes draw on: a grid of grounds, the props that stand on it, and named places.

Grounds are letters (GROUNDS in this file; how each looks is told in src/native/view). Props stand on whole tiles;
their sizes are in res/scenery.json. What is blocked follows from both, so that nobody walks through what he sees.
"""
import json
import math
import os
import random

ROOT = os.path.normpath(os.path.join(os.path.dirname(__file__), "..", ".."))
TILE_W, TILE_H = 48, 32

GROUNDS = {
    "g": "grass", "m": "meadow", "f": "forest floor", "d": "dirt", "s": "sand", "n": "snow", "a": "ash", "c": "field",
    "p": "cobbles", "b": "slabs", "t": "marble", "r": "carpet", "o": "planks", "k": "cave floor",
    "w": "water", "l": "lava", "C": "cliff", "R": "rock", "W": "masonry", "H": "palace wall",
}
BLOCKED = set("wlCRWH")
WAYS = set("dpbor")  # nothing high stands right below them and hides who walks there
HIGH = {"oak", "pine", "cherry", "maple", "willow", "bamboo", "birch", "snowpine", "deadtree", "palm"}


def load(*path):
    with open(os.path.join(ROOT, "res", *path), encoding="utf-8") as file:
        return json.loads("".join(line for line in file if not line.strip().startswith("//")))


PROPS = load("scenery.json")["props"]


class Noise:
    """Smooth noise from 0 to 1, the same for the same seed."""

    def __init__(self, seed, size):
        self.seed, self.size = seed, size

    def _corner(self, x, y):
        h = (x * 374761393 + y * 668265263 + self.seed * 1442695041) & 0xFFFFFFFF
        h = ((h ^ (h >> 13)) * 1274126177) & 0xFFFFFFFF
        return ((h ^ (h >> 16)) & 0xFFFF) / 65535

    def _layer(self, x, y):
        ix, iy = math.floor(x), math.floor(y)
        u, v = x - ix, y - iy
        u, v = u * u * (3 - 2 * u), v * v * (3 - 2 * v)
        a, b = self._corner(ix, iy), self._corner(ix + 1, iy)
        c, d = self._corner(ix, iy + 1), self._corner(ix + 1, iy + 1)
        return (a + (b - a) * u) * (1 - v) + (c + (d - c) * u) * v

    def at(self, x, y):
        x, y = x / self.size, y / self.size
        return (self._layer(x, y) * 4 + self._layer(x * 2 + 37, y * 2 + 11) * 2 + self._layer(x * 4 + 5, y * 4 + 71)) / 7


class Map:
    def __init__(self, name, width, height, ground="g", seed=1):
        self.name, self.width, self.height = name, width, height
        self.random = random.Random(seed)
        self.seed = seed
        self.ground = [[ground] * width for _ in range(height)]
        self.taken = [[False] * width for _ in range(height)]  # by a prop
        self.kept = [[False] * width for _ in range(height)]   # stays free of props
        self.props = {}
        self.places = {}
        self.light = None

    # --- grounds
    def inside(self, x, y):
        return 0 <= x < self.width and 0 <= y < self.height

    def tiles(self, x, y, w, h):
        for ty in range(max(0, y), min(self.height, y + h)):
            for tx in range(max(0, x), min(self.width, x + w)):
                yield tx, ty

    def rect(self, x, y, w, h, ground, only=None):
        for tx, ty in self.tiles(x, y, w, h):
            if only is None or self.ground[ty][tx] in only:
                self.ground[ty][tx] = ground

    def ellipse(self, cx, cy, rx, ry, ground, rough=0.0, only=None):
        noise = Noise(self.seed * 31 + int(cx) * 7 + int(cy), 3)
        for tx, ty in self.tiles(int(cx - rx * 1.5) - 1, int(cy - ry * 1.5) - 1, int(rx * 3) + 3, int(ry * 3) + 3):
            far = math.hypot((tx + 0.5 - cx) / rx, (ty + 0.5 - cy) / ry) + (noise.at(tx, ty) - 0.5) * rough
            if far < 1 and (only is None or self.ground[ty][tx] in only):
                self.ground[ty][tx] = ground

    def way(self, points, width, ground, wobble=0.0, only=None):
        """A road or a river through all points, with round corners."""
        noise = Noise(self.seed * 17 + len(points), 6)
        for x, y in self.curve(points):
            radius = width / 2 * (1 + (noise.at(x, y) - 0.5) * wobble)
            for tx, ty in self.tiles(int(x - radius) - 1, int(y - radius) - 1, int(radius * 2) + 3, int(radius * 2) + 3):
                if math.hypot(tx + 0.5 - x, ty + 0.5 - y) <= radius and (only is None or self.ground[ty][tx] in only):
                    self.ground[ty][tx] = ground

    @staticmethod
    def curve(points):
        """Points close together on a smooth line through the given ones."""
        ends = [points[0]] + list(points) + [points[-1]]
        for i in range(1, len(ends) - 2):
            a, b, c, d = ends[i - 1:i + 3]
            steps = max(2, int(math.hypot(c[0] - b[0], c[1] - b[1]) * 3))
            for step in range(steps + 1):
                t = step / steps

                def mix(axis):
                    return 0.5 * (2 * b[axis] + (c[axis] - a[axis]) * t
                                  + (2 * a[axis] - 5 * b[axis] + 4 * c[axis] - d[axis]) * t * t
                                  + (3 * b[axis] - a[axis] - 3 * c[axis] + d[axis]) * t ** 3)
                yield mix(0), mix(1)

    def is_blocked(self, x, y):
        return not self.inside(x, y) or self.ground[y][x] in BLOCKED or self.taken[y][x]

    # --- props
    def size_of(self, name):
        return PROPS[name].get("tiles", [0, 0])

    def put(self, name, x, y, margin=0, on=None, force=False, shift=(0, 0)):
        """Stands a prop with its upper left tile at (x, y); False when there is no room."""
        w, h = self.size_of(name)
        if not force:
            for tx in range(x - margin, x + max(w, 1) + margin):
                for ty in range(y - margin, y + max(h, 1) + margin):
                    if not self.inside(tx, ty) or self.taken[ty][tx]:
                        return False
            for tx, ty in self.tiles(x, y, max(w, 1), max(h, 1)):
                ground = self.ground[ty][tx]
                if (w and self.kept[ty][tx]) or (ground not in on if on else ground in BLOCKED):
                    return False
        for tx, ty in self.tiles(x, y, w, h):
            self.taken[ty][tx] = True
        px = round((x + max(w, 1) / 2) * TILE_W + shift[0])
        py = round((y + max(h, 1) / 2) * TILE_H + shift[1])
        self.props.setdefault(name, []).append((px, py))
        return True

    def keep(self, x, y, w=1, h=1):
        """No prop may stand here."""
        for tx, ty in self.tiles(x, y, w, h):
            self.kept[ty][tx] = True

    def keep_ground(self, grounds):
        for y in range(self.height):
            for x in range(self.width):
                if self.ground[y][x] in grounds:
                    self.kept[y][x] = True

    def place(self, name, x, y, room=1):
        """A named spot that stays free: an entry, a square, somebody's stand."""
        self.places[name] = [x, y]
        self.keep(x - room, y - room, 2 * room + 1, 2 * room + 1)

    def scatter(self, choices, chance, on, gap=0, area=None, jitter=10):
        """Props here and there. `chance` is a number or a function of the tile; `choices` may repeat names."""
        for tx, ty in self.tiles(*(area or (0, 0, self.width, self.height))):
            if self.ground[ty][tx] not in on:
                continue
            wanted = chance(tx, ty) if callable(chance) else chance
            if self.random.random() >= wanted:
                continue
            name = self.random.choice(choices)
            if name in HIGH and self.hides_a_way(tx, ty):
                continue
            shift = ((self.random.random() - 0.5) * 2 * jitter, (self.random.random() - 0.5) * jitter)
            self.put(name, tx, ty, gap, on, shift=shift)

    def hides_a_way(self, x, y):
        return any(self.ground[ty][tx] in WAYS for tx, ty in self.tiles(x - 1, y - 3, 3, 4))

    # --- monsters
    def lairs(self):
        """The middle of each pack that the server lets live on this map, and how far it spreads."""
        for row in load("data", "server", "maps.json"):
            if row.get("file", row["id"]) != self.name:
                continue
            for _, (place, *offset), _, *radius in row.get("spawns", []):
                x, y = self.places.get(place, (0, 0))
                dx, dy = offset or (0, 0)
                yield x + dx, y + dy, radius[0] if radius else 8

    def clear_lairs(self, undergrowth):
        """Where monsters live, trees stand alone, so that one sees whom one fights; something low grows between them."""
        lairs = list(self.lairs())
        edge = lambda x, y: min(x, y, self.width - 1 - x, self.height - 1 - y)
        # A crown hides the four rows behind its tree.
        inside = lambda x, y: edge(x, y) > 1 and any(
            abs(x - cx) <= r + 3 and -r - 2 <= y - cy <= r + 6 for cx, cy, r in lairs)
        standing = []
        for name in sorted(HIGH & self.props.keys()):
            spots, self.props[name] = self.props[name], []
            for px, py in spots:
                x, y = px // TILE_W, py // TILE_H
                if inside(x, y) and any(abs(x - tx) < 6 and abs(y - ty) < 5 for tx, ty in standing):
                    self.taken[y][x] = False
                    if self.random.random() < 0.4:
                        self.put(self.random.choice(undergrowth), x, y)
                else:
                    self.props[name].append((px, py))
                    standing.append((x, y))

    # --- the end
    def reached(self):
        start = next(iter(self.places.values()))
        seen, border = {tuple(start)}, [tuple(start)]
        while border:
            x, y = border.pop()
            for nx, ny in ((x + 1, y), (x - 1, y), (x, y + 1), (x, y - 1)):
                if (nx, ny) not in seen and not self.is_blocked(nx, ny):
                    seen.add((nx, ny))
                    border.append((nx, ny))
        return seen

    def fill_pockets(self, fillers):
        """Whatever cannot be reached is overgrown, so that it does not look as if it could."""
        seen = self.reached()
        for y in range(self.height):
            for x in range(self.width):
                if self.is_blocked(x, y) or (x, y) in seen:
                    continue
                if self.random.random() < 0.6:
                    shift = (self.random.uniform(-16, 16), self.random.uniform(-10, 10))
                    self.put(self.random.choice(fillers), x, y, force=True, shift=shift)
                self.taken[y][x] = True

    def write(self):
        seen = self.reached()
        for name, (x, y) in self.places.items():
            if (x, y) not in seen:
                raise SystemExit(f"{self.name}: {name} at {x}, {y} cannot be reached")
        rows = ["".join("01"[self.is_blocked(x, y)] for x in range(self.width)) for y in range(self.height)]
        parts = [f'{{"width": {self.width}, "height": {self.height}']
        if self.light:
            parts.append(f'"light": {json.dumps(self.light)}')
        parts.append('"places": {' + ", ".join(f'{json.dumps(k)}: {json.dumps(v)}' for k, v in self.places.items()) + "}")
        parts.append('"rows": [\n' + ",\n".join(f'"{row}"' for row in rows) + "\n]")
        parts.append('"ground": [\n' + ",\n".join(f'"{"".join(row)}"' for row in self.ground) + "\n]")
        props = []
        for name in sorted(self.props):
            spots = sorted(self.props[name], key=lambda spot: (spot[1], spot[0]))
            props.append(f'"{name}": [' + ",".join(f"{x},{y}" for x, y in spots) + "]")
        parts.append('"props": {\n' + ",\n".join(props) + "\n}")
        path = os.path.join(ROOT, "res", "interface", "map", self.name + ".json")
        os.makedirs(os.path.dirname(path), exist_ok=True)
        with open(path, "w", encoding="utf-8") as file:
            file.write(",\n".join(parts) + "}\n")
        print(f"{self.name}: {self.width} x {self.height}, {len(seen)} tiles to walk on, "
              f"{sum(map(len, self.props.values()))} props")
