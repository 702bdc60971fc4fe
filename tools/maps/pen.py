"""Lays a stage's strokes out as a course. The words draw with a `Pen`; start, finish and joins come by themselves."""

from itertools import pairwise

from .course import BOSS, SIGN, Block, Course, Cue, Span, Thing, Way
from .geometry import Pose
from .notation import read_strokes
from .words import WORDS

START, FINISH = "P_Sign_00_StartPoint", "P_Sign_00_EndPoint"
BOSS_FOOTING = 1.5
OUT_OF_SIGHT = 40
GRID = range(-3, 5)  # how far along a race is three blocks wide: its ghosts slide onto the road from beside it


def lay_out(stage):
    plan = Plan(stage)
    pen = Pen(plan, Pose(0, 0, 0, stage.heading))
    route = read_strokes(stage.route, stage.phrases)
    pen.start(route[0])
    pen.draw(route)
    if stage.ring:
        pen.ring(read_strokes(stage.ring, stage.phrases))
    else:
        pen.finish(route[-1])
    plan.complete()
    return plan.course


class Plan:
    """What the pens of one stage share: the course, and whatever is settled only when all is laid."""

    def __init__(self, stage):
        self.stage, self.course = stage, Course()
        self.targets = []  # of a boss's throws
        self._forks, self._unused = [], dict(stage.forks)
        self._named, self._unwanted, self._wishes = {}, {}, []

    def fork(self, name, block, heading):
        block.stroke.require(name in self._unused, f"there is no fork '{name}', or it is taken")
        main = self.course.main
        block.stroke.require(block in main.blocks and main.ring_from is None, "no fork leaves a fork or a ring")
        self._forks.append((name, self._unused.pop(name), block, heading))

    def call(self, name, thing, stroke):
        self._named.setdefault(name, []).append(thing)
        self._unwanted[name] = stroke

    def refer(self, names, settings, stroke):
        """Adds the things of these names to `settings`, once they all exist."""
        self._wishes.append((names, settings, stroke))

    def complete(self):
        for name, lines, block, heading in self._forks:
            Pen(self, block.pose._replace(heading=heading)).branch(name, block, read_strokes(lines, self.stage.phrases))
        for name, lines in self._unused.items():
            lines.fail(f"no turn leads into the fork '{name}'")
        for names, settings, stroke in self._wishes:
            for name in names:
                stroke.require(name in self._named, f"nothing is marked '(as {name})'")
                settings += self._named[name]
                self._unwanted.pop(name, None)
        for name, stroke in self._unwanted.items():
            stroke.require(False, f"no plate or switch names '{name}'")


class Pen:
    def __init__(self, plan, pose):
        self.plan, self.stage, self.course = plan, plan.stage, plan.course
        self.pose = pose  # on the last block, at the height of its far edge
        self.way = Way()
        self.stroke = None
        self.waiting = []  # calls for the next cue
        self.course.ways.append(self.way)

    @property
    def block(self):
        return self.way.blocks[-1]

    def advance(self, floor="road", rise=0, empty=True, template=None, hurdle=None):
        self.pose = self.pose.moved(ahead=1, up=rise)
        block = Block(self.pose.moved(up=-rise / 2), self.block.along + 1, self.stroke, floor, rise, empty, template,
                      hurdle=hurdle)
        self.lay(block, self.block)
        self.way.blocks.append(block)
        return block

    def carry(self, pose, floor="road"):
        """The car is taken elsewhere, which adds nothing to the way's length."""
        self.stroke.require(pose.cell == (pose.x, pose.z), "blocks lie on whole numbers")
        self.pose, block = pose, Block(pose, self.block.along, self.stroke, floor, empty=False)
        self.lay(block)
        self.way.blocks.append(block)
        self.way.legs.append((pose, block.along))

    def lay(self, block, after=None):
        """Enters a floor in the course. It may meet an earlier one to cross it, to join it with a turn, or to go back."""
        if not block.floor:
            return
        cell = block.pose.cell
        other = self.course.floors.setdefault(cell, block)
        if other is not block:
            is_free = other.is_plain or other.heeds_heading or other.hurdle and other.hurdle == block.hurdle
            self.stroke.require(other.pose.y == block.pose.y and is_free
                                and other.floor == block.floor == "road",
                                f"runs into '{other.stroke.text}' of {other.stroke.node.place}")
        if after and after.floor:
            self.course.links |= {(cell, after.pose.cell), (after.pose.cell, cell)}

    def turn(self, by):
        self.pose = self.pose.turned(by)
        self.way.legs.append((self.pose, self.block.along))
        if self.way is self.course.main:
            self.course.path.append(self.pose)

    def put(self, code, template, pose, *tail, **traits):
        thing = Thing(code, template, pose, list(tail), **traits)
        self.way.things.append(thing)
        return thing

    def sign(self, template, pose, *settings, **traits):
        return self.put(SIGN, template, pose, list(settings) or ["-"], **traits)

    def cue(self, do, block, ahead=0, **details):
        cue = Cue(do, self.stroke.word + self.stroke.measure, block.pose.moved(ahead), block.along + ahead,
                  self.stroke, details, block)
        self.way.cues.append(cue)
        while self.waiting:
            self.waiting.pop()(cue)
        return cue

    def draw(self, strokes):
        for self.stroke in strokes:
            word = WORDS.get(self.stroke.word)
            self.stroke.require(word, "there is no such word or phrase")
            first, things = len(self.way.blocks), len(self.way.things)
            word.draw(self, self.stroke)
            if name := self.stroke.name("as"):
                self.stroke.require(len(self.way.things) > things, "it makes nothing that could be named")
                self.plan.call(name, self.way.things[things], self.stroke)
            self.stroke.require_all_read()
            if first < len(self.way.blocks):
                self.way.spans.append(Span(word, self.stroke, first, len(self.way.blocks) - 1))
        self.stroke.require(not self.waiting, "a coach still waits for something to tap")

    def start(self, stroke):
        self.stroke = stroke
        door, start = (Block(self.pose.moved(along), along, stroke, "road", empty=False) for along in (-1, 0))
        self.lay(door)
        self.lay(start, door)
        self.way.blocks.append(start)
        self.way.legs.append((self.pose, 0))
        self.sign(START, self.pose, "S")
        if self.stage.chapter.is_race:
            self.widen(GRID)

    def widen(self, rows):
        lanes = [[self.pose.moved(along, side) for along in rows] for side in (-1, 0, 1)]
        behind_the_door = lanes[1][:-1 - rows[0]]
        for pose in [*lanes[0], *behind_the_door, *lanes[2]]:
            self.lay(Block(pose, 0, self.stroke, "road", empty=False))
        pairs = [pair for line in (*lanes, *zip(*lanes)) for pair in pairwise(line)]
        self.course.links |= {(one.cell, other.cell) for pair in pairs for one, other in (pair, pair[::-1])}

    def finish(self, stroke):
        self.stroke = stroke
        last = self.advance(empty=False)
        self.sign(FINISH, self.pose)
        self.course.path.append(self.pose)
        for ahead in (1, 2):
            beyond = Block(self.pose.moved(ahead), last.along + 1, stroke, "road", empty=False)
            self.lay(beyond, last)
            last = beyond

    def ring(self, strokes):
        self.way.ring_from, entry = len(self.way.blocks) - 1, self.pose
        self.draw(strokes)
        self.stroke.require(self.pose == entry, f"the ring ends {_miss(self.pose, entry)} from where it began")
        ring = [block.pose for block in self.way.blocks[self.way.ring_from:]]
        middle = Pose(*((min(axis) + max(axis)) / 2 for axis in list(zip(*ring))[:3]))._replace(y=entry.y // 1)
        self.course.boss = self.put(BOSS, self.stage.dress("boss", "PO_Boss_Big_C{chapter}", self.stroke),
                                    middle, self.plan.targets, yaw=45)  # his face is his +z
        self.course.footings.append((middle, BOSS_FOOTING))
        self.sign(FINISH, middle.moved(up=-OUT_OF_SIGHT), for_show=True)  # or the game would put one on the start

    def branch(self, name, block, strokes):
        self.way.name, self.stroke = name, block.stroke
        self.way.blocks.append(block)
        if self.pose != block.pose:
            self.cue("sign", block)
            self.turn(0)
        self.draw(strokes)
        main = self.course.main.blocks
        nearest = min(main, key=lambda other: abs(other.pose.x - self.pose.x) + abs(other.pose.z - self.pose.z))
        leaving = next((pose for pose, along in self.course.main.legs if along == nearest.along), nearest.pose)
        self.stroke.require(leaving == self.pose and nearest.along > block.along,
                            f"a fork must end on the route further on, not {_miss(self.pose, leaving)} from it")
        self.way.joins = nearest


def _miss(pose, goal):
    ahead, right = goal.moved(ahead=1), goal.moved(right=1)
    forward, sideways = ((pose.x - goal.x) * (unit.x - goal.x) + (pose.z - goal.z) * (unit.z - goal.z)
                         for unit in (ahead, right))
    return (f"{forward + 0:g} ahead, {sideways + 0:g} right, {pose.y - goal.y:g} up "
            f"and {(pose.heading - goal.heading) % 4} right turns")
