"""A stage once its route is laid out: everything that decides the play, and nothing of the scenery."""

from dataclasses import dataclass, field, replace

from .geometry import Pose
from .notation import Stroke

# The first character of a record in a map text.
VERGE, ROAD, SLOPE, DECORATION, COIN, TREAT, HEART, BOSS, OBSTACLE = "abcefghij"
NPC_SIGN, SIGN, BOX, GIMMICK, HOLDER, MARKER = "lmpqz2"


@dataclass(eq=False)
class Thing:
    """A record of the map text."""

    code: str
    template: str
    pose: Pose
    tail: list = field(default_factory=list)  # fields; one that is a list may name other things
    parent: "Thing" = None
    yaw: float = None  # degrees, in place of the pose's heading
    greedy: bool = False  # an item off the plain line
    for_show: bool = False


@dataclass(eq=False)
class Block:
    """One block of a way. The pose is the middle of its surface, with the heading on arrival."""

    pose: Pose
    along: int
    stroke: Stroke
    floor: str  # "road", "slope", "own" for one that its word brings, or "" for none
    rise: float = 0  # of a slope, in driving direction
    empty: bool = True  # of signs and obstacles
    template: str = None  # in place of the chapter's road
    heeds_heading: bool = False  # it has a sign that a car from another side passes over
    hurdle: str = None  # the template of one, which the car may meet again on its way back

    @property
    def is_plain(self):
        return self.floor == "road" and self.empty and not self.template


@dataclass
class Span:
    """The blocks of a way that one stroke has laid, by index."""

    word: object
    stroke: Stroke
    first: int
    last: int

    def shifted(self, by):
        return Span(self.word, self.stroke, self.first + by, self.last + by)


@dataclass
class Cue:
    """Where a driver has to act; driver/Route.h says how. For "watch" it finds the moment by itself."""

    do: str
    what: str
    pose: Pose
    along: float
    stroke: Stroke
    details: dict
    block: Block


@dataclass
class Way:
    """The main route, or a fork."""

    blocks: list = field(default_factory=list)
    spans: list = field(default_factory=list)
    cues: list = field(default_factory=list)
    legs: list = field(default_factory=list)  # (pose, along)
    things: list = field(default_factory=list)
    ring_from: int = None  # index of the block at which a boss's ring closes
    name: str = ""  # of a fork
    joins: Block = None  # the block of the main route on which a fork ends

    def by(self, fork):
        """The whole way, from start to finish, of a car that takes this fork."""
        branch, join = fork.blocks[0], fork.joins
        left, back = self.blocks.index(branch), self.blocks.index(join)
        more_blocks, further = left + len(fork.blocks) - 1 - back, fork.blocks[-1].along - join.along
        passed = {block.pose.cell for block in self.blocks[left + 1:back + 1]}
        rest = self.blocks[back + 1:]
        return Way(
            name=fork.name,
            blocks=self.blocks[:left] + fork.blocks + [replace(block, along=block.along + further) for block in rest],
            spans=[span for span in self.spans if span.first <= left] + [span.shifted(left) for span in fork.spans]
            + [replace(span, first=max(span.first, back + 1)).shifted(more_blocks)
               for span in self.spans if span.last > back],
            cues=[cue for cue in self.cues if cue.block in self.blocks[:left]] + fork.cues
            + [replace(cue, along=cue.along + further) for cue in self.cues if cue.block in rest],
            legs=[leg for leg in self.legs if leg[1] < branch.along] + fork.legs
            + [(pose, along + further) for pose, along in self.legs if along > join.along],
            things=[thing for thing in self.things if thing.pose.cell not in passed] + fork.things,
            ring_from=self.ring_from and self.ring_from + more_blocks)


@dataclass
class Sight:
    """A piece of scenery that the route asks for; without a pose it finds its own place near `block`."""

    what: object
    block: Block
    stroke: Stroke
    pose: Pose
    yaw: float  # or None, for any that shows its front


@dataclass
class Course:
    ways: list = field(default_factory=list)  # the main route first
    floors: dict = field(default_factory=dict)  # the blocks that are driven on, by cell
    links: set = field(default_factory=set)  # (cell, cell) that the road joins, both ways round
    ditches: list = field(default_factory=list)  # poses across which the land is cut
    sweeps: set = field(default_factory=set)  # cells through which a floor moves
    footings: list = field(default_factory=list)  # (pose, radius) of what stands beside the road
    grounds: dict = field(default_factory=dict)  # the verge that the route asks for from a block on
    sights: list = field(default_factory=list)
    path: list = field(default_factory=list)  # poses of the road path
    boss: Thing = None

    @property
    def main(self):
        return self.ways[0]

    @property
    def journeys(self):
        """Every way from start to finish that takes one fork at most."""
        return [self.main, *map(self.main.by, self.ways[1:])]

    @property
    def things(self):
        return [thing for way in self.ways for thing in way.things]
