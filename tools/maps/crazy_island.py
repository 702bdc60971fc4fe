"""The islands of the crazy chapters (crazyislands.yaml): stones in a lake of magma, among land of the chapter's shape."""

import math
import random
from dataclasses import dataclass
from pathlib import Path

from tables import source
from tables.modes import CRAZY_LOBBY_MAPS, CRAZY_STAGE_MAPS
from tables.texts import Text

from .chapter import Templates
from .course import DECORATION, HOLDER, MARKER, VERGE, Thing
from .geometry import Pose, hides, neighbours
from .island import BADGE
from .island_text import MARKER_TEMPLATE
from .picture import marks
from .text import faces, record

STEP = 0.5  # of the land's heights
LAND = "abcdefgh"  # by height, from one step on
STAGES, CHEST, FIGURE, WORLD_BUTTON = "1234", "$", "*", "@"
STAND = 1.4  # the height of what the figure stands on
LOWEST_ROW = -11
FIREBALL_ROOM = 1.5  # to the middle of what it might leap into
FACING_CAMERA = 135  # degrees: these islands lie opposite the adventure's
LEFT = (0.5, 0.5)  # a little to the left on the screen, in x and z


@dataclass(frozen=True)
class Feature:
    """What stands in the magma by itself."""

    rock: str
    room: float  # from its middle to the nearest land
    shore: float  # and so far at least there is magma


FEATURES = {
    **dict.fromkeys(STAGES, Feature("Stone", 1.5, 2.3)),
    CHEST: Feature("Ledge", 2.1, 2.9),
    FIGURE: Feature("Stand", 2.3, 3.2),
    WORLD_BUTTON: Feature("", 1.5, 2.3),
}

# A sunken holder lies one unit below the magma. It is so far above its stone that a chest goes under with it.
HANDLE = 0.6


class CrazyIsland:
    def __init__(self, chapter, entry, templates):
        self.chapter, self.templates = chapter, templates
        fields = entry.fields("stones picture")
        heights = [height.integer(1, 4) * STEP for height in fields.stones.list(5, 5)]
        self.heights = dict(zip(STAGES + CHEST, heights))
        self.land, self.trinkets, self.features, marked = {}, [], {}, []
        for text, line, column, row in marks(fields.picture, LOWEST_ROW):
            cell = (row - column) // 2, -(row + column) // 2
            marked.append(cell)
            if text in FEATURES:
                line.require(text not in self.features, f"there is a second {text}")
                self.features[text] = cell
            elif text != "~":
                kind, has_trinket = text[0], text[1:] == "'"
                line.require(kind.lower() in LAND and (has_trinket or not text[1:]), f"what is '{text}'?")
                self.land[cell] = (LAND.index(kind.lower()) + 1) * STEP, kind.isupper()
                self.trinkets += [cell] * has_trinket
        fields.picture.require(len(self.features) == len(FEATURES), f"an island has one of each: {' '.join(FEATURES)}")
        for mark, cell in self.features.items():
            near = [other for other in self.land if math.dist(cell, other) < FEATURES[mark].room]
            fields.picture.require(not near, f"{mark} needs room all round")
            hidden = mark in self.heights and any(self._hides(land, mark) for land in self.land)
            fields.picture.require(not hidden, f"the land hides {mark}")
        self.magma = self._lake(marked)

    def _hides(self, land, mark):
        """The camera sees these islands as it would see the adventure's in a mirror."""
        x, z = self.features[mark]
        foot = (-land[0], 0, land[1])
        return any(hides(foot, 0.7, self.land[land][0], (-x + before, self.heights[mark], z + before))
                   for before in (0, BADGE))

    def _lake(self, marked):
        """It surrounds everything, and its outline has no notches."""
        lake = {*marked, *(cell for mark in marked for cell in neighbours(mark))}
        for mark, (x, z) in self.features.items():
            reach = range(-3, 4)
            lake |= {(x + dx, z + dz) for dx in reach for dz in reach if math.hypot(dx, dz) <= FEATURES[mark].shore}
        while notches := {cell for wet in lake for cell in neighbours(wet)
                          if cell not in lake and sum(other in lake for other in neighbours(cell)) > 2}:
            lake |= notches
        return lake


def read_crazy_islands(content):
    content = Path(content)
    listed = source.load(content / "tables/crazy.yaml").list()
    islands = dict((name.string(), entry) for name, entry in source.load(content / "maps/crazyislands.yaml").pairs())
    for chapter, row in enumerate(listed, 1):
        name = Text.read(row.field("name")).wordings[0]
        row.require(name in islands, f"crazyislands.yaml has no '{name}'")
        yield CrazyIsland(chapter, islands[name], Templates(content, chapter))


def crazy_island_text(island):
    holders = {mark: Thing(HOLDER, f"Moving_{place}", _pose(island.features[mark], island.heights[mark] + HANDLE))
               for place, mark in enumerate(island.heights, 1)}
    things = [*holders.values(), *_magma(island), *_land(island), *_features(island, holders), *_markers(island)]
    uids = {thing: uid for uid, thing in enumerate(things, 1)}
    records = [f"0|Crazy chapter {island.chapter}", *(record(thing, uids, island.templates.key) for thing in things)]
    return "@\n".join(records) + "\n"


def map_id(island):
    return CRAZY_LOBBY_MAPS + island.chapter


def _pose(cell, height=0.0, aside=0.0):
    return Pose(cell[0] + aside * LEFT[0], height, cell[1] + aside * LEFT[1])


def _magma(island):
    """Brighter along the land, and with a wall where the camera sees the lake's edge."""
    solid = island.land.keys()
    chance = random.Random(island.chapter)
    yield Thing(DECORATION, "P_a00_Magma_Top", _pose((0, 0)))
    for x, z in sorted(island.magma - solid):
        near = any((x + dx, z + dz) in solid for dx in (-1, 0, 1) for dz in (-1, 0, 1))
        yield Thing(DECORATION, "P_a00_Magma_Block01" if near else "P_a00_Magma_Block02", _pose((x, z)))
    if roomy := [cell for cell in sorted(island.magma) if _has_room_to_leap(island, cell)]:
        yield Thing(DECORATION, "P_a00_Magma_Fireball01", _pose(chance.choice(roomy)), yaw=FACING_CAMERA)
    for x, z in sorted(island.magma):
        if (x - 1, z) not in island.magma or (x, z + 1) not in island.magma:
            yield Thing(DECORATION, chance.choice(("P_a00_Magma_Cover01", "P_a00_Magma_Cover02")), _pose((x, z)))


def _has_room_to_leap(island, cell):
    around = [(cell[0] + dx, cell[1] + dz) for dx in (-1, 0, 1) for dz in (-1, 0, 1)]
    things = [*island.land, *island.features.values()]
    return island.magma.issuperset(around) and all(math.dist(cell, thing) > FIREBALL_ROOM for thing in things)


def _land(island):
    """Columns of cubes. Those below the top are there only where the camera sees them."""
    for (x, z), (height, is_bright) in island.land.items():
        shade = "Bright" if is_bright else "Light" if (x + z) % 2 else "Dark"
        yield _cube(island, shade, (x, z), height)
        before = min(island.land.get(cell, (0,))[0] for cell in ((x - 1, z), (x, z + 1)))
        for depth in range(1, int(height - before) + 1):
            yield _cube(island, "Body", (x, z), height - depth)
    chance = random.Random(island.chapter)
    for cell in island.trinkets:
        yield Thing(DECORATION, f"P_SM_CrazyTrinket_{island.chapter}", _pose(cell, island.land[cell][0]),
                    yaw=FACING_CAMERA + chance.randint(-30, 30))


def _cube(island, kind, cell, height):
    return Thing(VERGE, f"P_SM_Crazy{kind}_K{island.chapter:02}", _pose(cell, height), [0, faces(*[True] * 5)])


def _features(island, holders):
    heights = island.heights | {FIGURE: STAND}
    for mark, cell in island.features.items():
        if rock := FEATURES[mark].rock:
            yield Thing(DECORATION, f"P_SM_Crazy{rock}_K{island.chapter:02}", _pose(cell, heights[mark]),
                        parent=holders.get(mark))

    def towards_camera(template, mark, aside=0, parent=None):
        pose = _pose(island.features[mark], heights.get(mark, 0), aside)
        return Thing(DECORATION, template, pose, parent=parent, yaw=FACING_CAMERA)

    yield towards_camera("P_a00_Btn_Crazymap", WORLD_BUTTON)
    yield towards_camera(f"P_SM_CrazyFigure_{island.chapter}", FIGURE)
    yield towards_camera("P_a00_Btn_CrazyChest", CHEST, -0.9, holders[CHEST])


def _markers(island):
    """The last one, where the car stops beside the chest, is no stage."""
    for order, (mark, height) in enumerate(island.heights.items(), 1):
        stage = mark in STAGES and CRAZY_STAGE_MAPS + island.chapter * 10 + order
        yield Thing(MARKER, MARKER_TEMPLATE, _pose(island.features[mark], height, 0.0 if stage else 1.0),
                    [[0, int(stage), order]])
