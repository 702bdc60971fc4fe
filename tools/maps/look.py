"""A chapter's `look`: its road, its kinds of verge, and the props and clumps that stand on them."""

import copy
from dataclasses import dataclass

WEATHERS = {name: number for number, name in enumerate("none night sunset rain snow sand fog".split())}
FACINGS = {"grid": 0, "camera": 25, "any": 180}
YES_NO = {"true": True, "false": False}


def _each(node, read):
    return {name.string(): read(entry) for name, entry in node.pairs()} if node else {}


@dataclass(frozen=True, eq=False)
class Prop:
    template: str
    radius: float
    height: float
    triangles: int
    moves: bool
    askew: int  # degrees by which it may be turned from showing its front


@dataclass(frozen=True, eq=False)
class Verge:
    templates: list  # by turns for the light and the dark squares of a chessboard
    triangles: int
    height: float  # of what grows on it
    scatter: list  # small props
    density: float  # of those, for each block


@dataclass(frozen=True, eq=False)
class Clump:
    verge: Verge  # or None, for whatever lies there
    size: tuple  # blocks along x and z, or the other way round
    rise: int
    members: list  # (prop, least, most); the first stands in the middle
    edge: Prop  # along the two far sides, or None


@dataclass(frozen=True)
class Scenery:
    """What a stage chooses of the look."""

    seed: int
    verge: Verge
    clumps: list
    weather: int


class Look:
    ALWAYS = "road corner slope roadTriangles filler props verges"
    FOR_STAGES = "bridge background weather clumps"
    THINGS = "props verges clumps"

    def __init__(self, node, templates, has_stages):
        self._templates = templates
        fields = node.fields(f"{self.ALWAYS} {self.FOR_STAGES * has_stages}", self.FOR_STAGES)
        self.road, self.corner = self._names(fields.road), self._names(fields.corner)
        self.slopes = [templates.known(fields.slope.string().replace("{rise}", str(rise)), fields.slope)
                       for rise in range(1, 5)]
        self.filler, self.road_triangles = templates.read(fields.filler), fields.roadTriangles.integer()
        if has_stages:
            self.bridge = self._names(fields.bridge)
            self.background = templates.filled(fields.background.string())
            self._weather = fields.weather
        self.props, self.verges, self.clumps = {}, {}, {}
        self.add(fields)

    def add(self, fields):
        """More that can stand about, and the ground for it."""
        self.props |= _each(fields.props, self._prop)
        self.verges |= _each(fields.verges, self._verge)
        self.clumps |= _each(fields.clumps, self._clump)
        if twins := self.props.keys() & self.clumps.keys():
            fields.clumps.fail(f"there is a prop named '{min(twins)}' too")
        self.sights = self.props | self.clumps

    def scenery(self, fields):
        return Scenery(fields.seed.integer(), fields.verge.look_up(self.verges, "verge"),
                       [name.look_up(self.clumps, "clump") for name in fields.clumps.list()],
                       (fields.weather or self._weather).look_up(WEATHERS, "weather"))

    def coloured(self, colour):
        """The same, but the road and what lies far below are those of another colour, which ends their names."""
        other = copy.copy(self)
        for part in "road", "corner", "bridge", "slopes":
            setattr(other, part, [f"{name}_{colour}" for name in getattr(self, part)])
        other.background = f"{self.background}_{colour}"
        return other

    def _names(self, node):
        return [self._templates.read(name) for name in node.list()]

    def _prop(self, node):
        fields = node.fields("is size triangles", "moves faces")
        width, height = (side.number(0.05, 12) for side in fields.size.list(2, 2))
        return Prop(self._templates.read(getattr(fields, "is")), width / 2, height, fields.triangles.integer(),
                    bool(fields.moves) and fields.moves.look_up(YES_NO, "answer"),
                    fields.faces.look_up(FACINGS, "facing") if fields.faces else FACINGS["camera"])

    def _verge(self, node):
        fields = node.fields("is triangles", "height scatter density")
        return Verge(self._names(getattr(fields, "is")), fields.triangles.integer(),
                     fields.height.number(0, 0.5) if fields.height else 0,
                     [name.look_up(self.props, "prop") for name in fields.scatter.list()] if fields.scatter else [],
                     fields.density.number(0, 1) if fields.density else 0.2)

    def _clump(self, node):
        fields = node.fields("size", "verge rise of edge")
        return Clump(fields.verge and fields.verge.look_up(self.verges, "verge"),
                     tuple(side.integer(1, 9) for side in fields.size.list(2, 2)),
                     fields.rise.integer(0, 3) if fields.rise else 0,
                     [self._member(member) for member in fields.of.list()] if fields.of else [],
                     fields.edge and fields.edge.look_up(self.props, "prop"))

    def _member(self, node):
        """ "cow", "cow 2" or "cow 1 3"."""
        name, *counts = node.words(1, 3)
        counts = [count.integer(0, 30) for count in counts] or [1]
        node.require(counts[0] <= counts[-1], "the lesser count comes first")
        return name.look_up(self.props, "prop"), counts[0], counts[-1]
