"""A chapter's `lobby`: reads the picture of its island, follows the road through it, and holds it to the rules."""

import math
import re
from dataclasses import dataclass
from pathlib import Path

from tables import source
from tables.adventure import presents_of, stages_of

from .chapter import Templates
from .geometry import DIRECTIONS, Pose, cells_around, hides, neighbours
from .look import Look, Prop
from .picture import marks

WORLD_BUTTON = Prop("P_a00_Btn_WorldMap", radius=0.8, height=2, triangles=1200, moves=True, askew=0)
FACING_CAMERA = 225  # degrees
RISE = 0.5  # of a slope
STAGES_APART = 3  # blocks of road
BADGE = 0.8  # a stage's number and stars cover the ground so far before it, along both x and z
BOSS_REACH = 4  # from the last stage, for the pumpkin's throw
TRIANGLES = 30_000  # the holders, the car and the sky come on top

# The lobby's camera, in the picture's columns and rows from the middle of the screen.
HIGHEST_ROW = 18
WIDEST_LAND, WIDEST_STAGE = 8, 6

_MARK = re.compile(r"(?P<stage>[0-9]+)|(?P<road>[=^])|(?P<word>[A-Za-z]+|\.)(?P<lift>\+*|-*)")


@dataclass(eq=False)
class Spot:
    """One mark of the picture. The pose is on top of the block; for a slope, at its lower end."""

    text: str
    line: source.Node
    column: int  # to the right on the screen
    row: int  # upwards
    pose: Pose
    place: int = 0  # of a stage in its chapter
    is_road: bool = False
    lift: int = 0
    verge: object = None
    prop: Prop = None
    yaw: float = None

    @property
    def is_slope(self):
        return self.text == "^"

    def require(self, condition, reason):
        self.line.require(condition, f"{self.text}: {reason}")


def read_islands(content):
    """One for each chapter of the adventure: its own, or else the plain one."""
    content = Path(content)
    adventure, plain = source.load(content / "tables/adventure.yaml"), source.load(content / "maps/plain.yaml")
    for chapter in range(1, len(adventure.field("chapters").list()) + 1):
        path = content / f"maps/chapter{chapter:02}.yaml"
        own = path.exists() and source.load(path)
        yield Island(own if own and own.field("lobby") else plain, chapter, adventure, Templates(content, chapter))


class Island:
    def __init__(self, root, chapter, adventure, templates):
        self.chapter, self.templates = chapter, templates
        self.look = Look(root.field("look"), templates, has_stages=False)
        self.stage_count = len(stages_of(adventure, chapter))
        self.presents = set(presents_of(adventure, chapter))

        fields = root.field("lobby").fields("boss verge key picture")
        self._picture, self._usual = fields.picture, fields.verge.look_up(self.look.verges, "verge")
        self._boss = Prop(templates.read(fields.boss), radius=1, height=2.6, triangles=3500, moves=True, askew=0)
        self._key = {".": {}, "B": {"prop": self._boss, "yaw": FACING_CAMERA},
                     "W": {"prop": WORLD_BUTTON, "yaw": FACING_CAMERA}}
        self._key |= {self._new_mark(mark): self._meaning(words) for mark, words in fields.key.pairs()}

        self.spots = {spot.pose.cell: spot for spot in self._read_picture()}
        self.road = self._follow_road()
        self.stages = [spot for spot in self.road if spot.place]
        self._grade_road()
        self._level_land()
        self._check_stages()
        self._check_view()

    @property
    def path(self):
        """The part of the road that the car drives on."""
        return self.road[self.road.index(self.stages[0]):self.road.index(self.stages[-1]) + 1]

    def _new_mark(self, node):
        node.require(re.fullmatch(r"[A-Za-z]{1,3}", node.string()) and node.string() not in self._key,
                     "a mark is one to three letters, and neither B nor W")
        return node.string()

    def _meaning(self, node):
        """ "wheat", "cow", "yard barn 270": a verge, a prop and its yaw, or some of them."""
        meaning = {}
        for word in node.words(1, 3):
            if word.string().isdigit():
                meaning["yaw"] = word.integer(0, 359)
            elif word.string() in self.look.verges:
                meaning["verge"] = self.look.verges[word.string()]
            else:
                meaning["prop"] = word.look_up(self.look.props, "verge or prop")
        return meaning

    def _read_picture(self):
        return [self._spot(*mark) for mark in marks(self._picture)]

    def _spot(self, text, line, column, row):
        spot = Spot(text, line, column, row, Pose(-(row + column) // 2, 0, (column - row) // 2), verge=self._usual)
        mark = _MARK.fullmatch(text)
        spot.require(mark and mark["word"] in (None, *self._key), "the key has no such mark")
        if mark["word"]:
            spot.lift = mark["lift"].count("+") - mark["lift"].count("-")
            vars(spot).update(self._key[mark["word"]])
        else:
            spot.is_road, spot.place = True, int(mark["stage"] or 0)
        return spot

    def _follow_road(self):
        """Its blocks, from the end that is nearer to the first stage."""
        blocks = {cell: spot for cell, spot in self.spots.items() if spot.is_road}
        onwards = {spot: [blocks[other] for other in neighbours(cell) if other in blocks]
                   for cell, spot in blocks.items()}
        for spot, others in onwards.items():
            spot.require(len(others) <= 2, "the road forks here, or touches itself")
        road = [next((spot for spot, others in onwards.items() if len(others) == 1), None)]
        self._picture.require(road[0], "there is no road with two ends")
        while following := [spot for spot in onwards[road[-1]] if spot not in road[-2:]]:
            road += following
        for spot in onwards:
            spot.require(spot in road, "the road does not come here")
        places = [spot.place for spot in road if spot.place]
        if places > places[::-1]:
            road.reverse()
        return road

    def _grade_road(self):
        """Gives each block its heading and its height."""
        road, height = self.road, 0
        headings = [DIRECTIONS.index((b.pose.x - a.pose.x, b.pose.z - a.pose.z)) for a, b in zip(road, road[1:])]
        for spot, arriving, leaving in zip(road, headings[:1] + headings, headings + headings[-1:]):
            spot.require(arriving == leaving or not spot.is_slope, "the road cannot turn on a slope")
            spot.require(height % 1 == 0 or spot.is_slope, "slopes come in pairs, which climb one block")
            spot.pose = spot.pose._replace(y=height, heading=arriving)
            height += RISE * spot.is_slope

    def _level_land(self):
        """Land lies as high as the road that is nearest to it."""
        for spot in self.spots.values():
            if not spot.is_road:
                _, height = min((math.dist(spot.pose.cell, block.pose.cell), block.pose.y) for block in self.road)
                spot.pose = spot.pose._replace(y=math.floor(height) + spot.lift)

    def _check_stages(self):
        for place, spot in enumerate(self.stages, 1):
            spot.require(spot.place == place, f"stage {place} comes next on the road")
            beside = [block for block in self.road if block.pose.cell in neighbours(spot.pose.cell)]
            spot.require(not any(block.is_slope for block in beside), "a stage needs level road on both sides")
        self._picture.require(len(self.stages) == self.stage_count, f"a chapter has {self.stage_count} stages")
        for before, spot in zip(self.stages, self.stages[1:]):
            spot.require(self.road.index(spot) - self.road.index(before) >= STAGES_APART,
                         f"stages are at least {STAGES_APART} blocks apart")
        globe = self._only(WORLD_BUTTON, "W")
        globe.require(abs(globe.column) <= WIDEST_STAGE, "its button lies off the screen")
        boss = self._only(self._boss, "B")
        boss.require(math.dist(boss.pose.cell, self.stages[-1].pose.cell) <= BOSS_REACH,
                     f"the boss stands within {BOSS_REACH} blocks of the last stage")

    def _only(self, prop, mark):
        found = [spot for spot in self.spots.values() if spot.prop is prop]
        self._picture.require(len(found) == 1, f"an island has one {mark}, not {len(found)}")
        return found[0]

    def _check_view(self):
        triangles = 0
        for spot in self.spots.values():
            spot.require(abs(spot.column) <= (WIDEST_STAGE if spot.place else WIDEST_LAND) and spot.row <= HIGHEST_ROW,
                         "it lies off the screen")
            triangles += self.look.road_triangles if spot.is_road else spot.verge.triangles
            if spot.prop:
                triangles += spot.prop.triangles
                self._check_prop(spot)
        self._picture.require(triangles <= TRIANGLES, f"{triangles} triangles are over {TRIANGLES}")

    def _check_prop(self, spot):
        pose, prop = spot.pose, spot.prop
        spot.require(all(cell in self.spots and self.spots[cell].pose.y == pose.y
                         for cell in cells_around(pose.cell, prop.radius)), "it needs level land all round")
        for stage in self.stages:
            points = [(stage.pose.x + before, stage.pose.y, stage.pose.z + before) for before in (0, BADGE)]
            spot.require(not any(hides(pose, prop.radius + 0.2, prop.height, point) for point in points),
                         f"it hides stage {stage.place}")
