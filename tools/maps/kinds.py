"""How each kind of word is laid, and the traits by which the rules know it."""

import math
import re
from dataclasses import dataclass

from .course import COIN, DECORATION, GIMMICK, HOLDER, NPC_SIGN, OBSTACLE, ROAD, TREAT, Block, Sight
from .geometry import JUMP_HEIGHT, JUMP_LENGTH, SECOND_TAP, Flight

HEIGHT = r"[0-9](?:\.5)?"
STREWN = {"c": (COIN, "PI_Coin"), "t": (TREAT, "PI_Score")}
PRIZES = {"big": (COIN, "PI_Coin_Big"), "bigtreat": (TREAT, "PI_Score_Big01")}
OUT_OF_ONE_JUMP = 1.6  # the height of an item that only a second jump reaches
FROM_A_STOP = 2  # blocks: from further away, a human is too late for the beat
ABOUT_TURN, STOP, UNSEEN_PLATE = "G_NpcSign_TurnU", "P_Sign_05_Pause", "P_Sign_20_StartTrigger_S"


@dataclass(frozen=True)
class Word:
    template: str = ""
    fever: bool = False  # it may start one

    measure = ""  # the pattern of what follows the word's letters; its groups are handed to `lay`
    tap = ""  # "sign", "jump", or nothing
    is_sign = False
    unsettles = False  # the car may leave it slowly or askew
    awaited = False  # the car comes to it from a stop

    def draw(self, pen, stroke):
        match = re.fullmatch(self.measure, stroke.measure)
        stroke.require(match, f"'{stroke.measure}' is not what may follow '{stroke.word}'" if stroke.measure
                       else "it needs a number")
        template = self.template and pen.stage.dress(stroke.word, self.template, stroke)
        self.lay(pen, stroke, template, *match.groups())

    def lay(self, pen, stroke, template):
        raise NotImplementedError


def _strew(pen, block, letter):
    if letter:
        pen.put(*STREWN[letter], block.pose)


def _jump(pen, stroke, take_off, flight, bare=False):
    """A jump from `take_off` ahead of the last block, and the coins that show its arc unless it is `bare`."""
    details = {"second": SECOND_TAP} if flight.double else {}
    cue = pen.cue("double" if flight.double else "jump", pen.block, take_off, **details)
    if prize := stroke.name("under"):
        stroke.require(prize in PRIZES and not flight.double, f"a single jump may lie under {' or '.join(PRIZES)}")
        pen.put(*PRIZES[prize], cue.pose.moved(ahead=Flight(double=True).crest, up=OUT_OF_ONE_JUMP), greedy=True)
    if not stroke.flag("bare") and not bare:
        coins = 5 if flight.double else 3
        for coin in range(coins):
            distance = flight.crest + (coin - coins // 2) * 0.45
            lowest = flight.rise if flight.double and coin > coins // 2 else -math.inf  # on the step, not in it
            pen.put(*STREWN["c"], cue.pose.moved(ahead=distance, up=max(flight.height(distance), lowest)))


def _pace(pen, template, start, blocks):
    """Something that walks `blocks` on from `start`, turns about, and so for ever."""
    pen.put(OBSTACLE, template, start.moved(ahead=blocks / 2).turned(2))
    pen.put(NPC_SIGN, ABOUT_TURN, start, ["-"])
    pen.put(NPC_SIGN, ABOUT_TURN, start.moved(ahead=blocks).turned(2), ["-"])


# The road


class Road(Word):
    measure = r"([1-9][0-9]?)([ct]?)"

    def lay(self, pen, stroke, template, blocks, strewn):
        for _ in range(int(blocks)):
            _strew(pen, pen.advance(template=template), strewn)


@dataclass(frozen=True)
class Slope(Word):
    way: int = 1
    measure = r"([1-9])/([1-4])([ct]?)"

    def lay(self, pen, stroke, template, blocks, quarters, strewn):
        for _ in range(int(blocks)):
            _strew(pen, pen.advance("slope", self.way * int(quarters) / 4), strewn)


class Drop(Word):
    measure = f"({HEIGHT})"
    unsettles = True

    def lay(self, pen, stroke, template, depth):
        pen.pose = pen.pose.moved(up=-float(depth))
        pen.advance(empty=False)


class Gap(Word):
    measure = f"([1-9])([+-]{HEIGHT})?"
    tap = "jump"

    def lay(self, pen, stroke, template, blocks, rise):
        blocks, rise = int(blocks), float(rise or 0)
        stroke.require(blocks <= 2 or pen.stage.chapter.is_crazy and blocks == 3 and rise <= 0,
                       "a gap is 1, or 2 with a double jump; in crazy stages also 3")
        stroke.require(rise <= 1 or pen.stage.chapter.is_crazy and rise <= 1.5,
                       "a step up is 0.5, or 1 with a double jump; in crazy stages 1.5")
        for _ in range(blocks):
            pen.course.ditches.append(pen.advance(floor="").pose)
        flight = Flight(rise, double=blocks >= 2 or rise > 0.5)
        _jump(pen, stroke, (1 - blocks - flight.length) / 2, flight)
        pen.pose = pen.pose.moved(up=rise)


# Signs


class Sign(Word):
    tap, is_sign = "sign", True

    def lay(self, pen, stroke, template):
        pen.sign(template, pen.advance(empty=False).pose)
        pen.cue("sign", pen.block)


@dataclass(frozen=True)
class Turn(Sign):
    by: int = 0
    any_heading: bool = False

    def lay(self, pen, stroke, template):
        in_air, passed, other = stroke.flag("air"), stroke.name("into"), stroke.name("or")
        stroke.require(not (in_air and (passed or other)) and not (passed and other), "one of 'air', 'or' and 'into'")
        block = pen.advance(floor="" if in_air else "road", empty=False)
        block.heeds_heading, after = not self.any_heading, block.pose.turned(self.by)
        pen.sign(template, after.moved(up=0.6 if in_air else 0))
        if passed:
            return pen.plan.fork(passed, block, after.heading)
        if other:
            pen.plan.fork(other, block, block.pose.heading)
        if in_air:
            pen.course.sweeps.add(block.pose.cell)
            pen.cue("jump", block, -Flight().length / 2)
        pen.cue("sign", block)
        pen.turn(self.by)


class Stop(Sign):
    """What it waits for is filled in by the word that follows."""

    unsettles = True

    def lay(self, pen, stroke, template):
        pen.sign(template, pen.advance(empty=False).pose)
        pen.cue("stop", pen.block, until="nothing")


def _wait_before(pen, until, **details):
    """Has the stop before the last block wait for it. False when there is none that is near enough and free."""
    stop = pen.way.cues[-1] if pen.way.cues else None
    if not stop or stop.what != "stop" or pen.block.along - stop.along > FROM_A_STOP:
        return False
    pen.stroke.require(stop.details["until"] == "nothing" or stop.details["until"] == until == "clear",
                       "its stop already waits for something else")
    stop.details.update(until=until, length=pen.block.along - stop.along + 1, **details)
    return True


def _require_stop(stroke, has_one, otherwise=""):
    stroke.require(has_one, f"nobody arrives at a known time: it needs a stop within {FROM_A_STOP} blocks{otherwise}")


class Warp(Sign):
    unsettles = True

    def lay(self, pen, stroke, template):
        sign = pen.sign(template, pen.advance(empty=False).pose, "JS")
        pen.cue("sign", pen.block)
        offset = stroke.offset()
        stroke.require(any(offset.values()), "say where to: (ahead 5, left 2, up 1)")
        pen.carry(pen.pose.moved(**offset))
        sign.tail[0].append(pen.sign(template + "Target", pen.pose))


class Ram(Sign):
    """The car bounces off the boss and comes down where it left."""

    def lay(self, pen, stroke, template):
        stroke.require(pen.way.ring_from is not None, "it belongs in a boss's ring")
        sign = pen.sign(template, pen.advance(empty=False).pose, "AS")
        pen.cue("sign", pen.block)
        sign.tail[0].append(pen.sign(template + "Target", pen.pose))


class Flag(Word):
    is_sign = True

    def lay(self, pen, stroke, template):
        pose = pen.advance(empty=False).pose
        pen.sign(template + ("_R" if pose.far_side > 0 else "_L"), pose)


class Plate(Word):
    is_sign = True

    def lay(self, pen, stroke, template):
        sign = pen.sign(template, pen.advance(empty=False).pose, "SS", "once", 0)
        pen.plan.refer(stroke.names("wakes"), sign.tail[0], stroke)


class Switch(Word):
    is_sign = True

    def lay(self, pen, stroke, template):
        sign = pen.sign(template, pen.advance(empty=False).pose, "ST", int(stroke.flag("on")), 0)
        pen.plan.refer(stroke.names("flips"), sign.tail[0], stroke)


# Obstacles


@dataclass(frozen=True)
class Hurdle(Word):
    double: bool = False
    tap, unsettles = "jump", True

    def lay(self, pen, stroke, template):
        block, flight = pen.advance(empty=False, hurdle=template), Flight(double=self.double)
        is_met_again = pen.course.floors[block.pose.cell] is not block
        if not is_met_again:
            pen.put(OBSTACLE, template, block.pose)
        _jump(pen, stroke, -flight.crest, flight, bare=is_met_again)


class Fixture(Word):
    """It asks for no tap."""

    unsettles = True

    def lay(self, pen, stroke, template):
        pen.put(OBSTACLE, template, pen.advance(empty=False).pose)


class Pad(Fixture):
    """It throws the car twice as far as a jump."""


class Belt(Word):
    measure = r"([1-9])"
    unsettles = True

    def lay(self, pen, stroke, template, blocks):
        against = stroke.flag("against")
        for _ in range(int(blocks)):
            pen.put(OBSTACLE, template, pen.advance(empty=False).pose.turned(2 * against))


class Fan(Word):
    unsettles = True

    def lay(self, pen, stroke, template):
        pen.put(OBSTACLE, template, pen.advance(empty=False).pose.turned(-1 if stroke.flag("left") else 1))


class Press(Word):
    """It kills on a beat. Woken by a plate it strikes once: or else a revived car would find it at any beat."""

    unsettles, awaited = True, True

    def lay(self, pen, stroke, template):
        pose = pen.advance(empty=False).pose
        if not _wait_before(pen, "clear"):
            _require_stop(stroke, stroke.has("as"), ", or a plate")
            template = pen.stage.area.templates.known(template + "_Once", stroke)
        pen.put(OBSTACLE, template, pose)


def _cross_road(pen, stroke, usual_reach):
    """Lays a block with a road across it. Gives the left end of that road, facing the other, and its length."""
    reach, crossing = round(stroke.number("reach", usual_reach)), pen.advance(empty=False)
    stroke.require(reach >= 2, "it has to turn round clear of the route: a reach of 2 or more")
    for side in (-1, 1):
        last = crossing
        for out in range(1, reach + 1):
            block = Block(crossing.pose.turned(side).moved(ahead=out), crossing.along, stroke, "road", empty=False)
            pen.lay(block, last)
            last = block
    return crossing.pose.turned(1).moved(ahead=-reach), 2 * reach


class Traffic(Press):
    """It drives to and fro on a road of its own, which crosses the route."""

    def lay(self, pen, stroke, template):
        _pace(pen, template, *_cross_road(pen, stroke, 3))
        _require_stop(stroke, _wait_before(pen, "clear"))


class Mover(Word):
    """It keeps to a stretch of road, on which the player has to time a jump."""

    measure = r"([2-9]?)"
    tap, unsettles = "jump", True

    def lay(self, pen, stroke, template, blocks):
        stretch = [pen.advance(empty=False) for _ in range(int(blocks or 3))]
        pen.cue("watch", stretch[0])
        self.place(pen, stroke, template, stretch[0].pose, len(stretch) - 1)


class Walker(Mover):
    def place(self, pen, stroke, template, start, blocks):
        _pace(pen, template, start, blocks)


class Roller(Mover):
    """No jump clears one that rolls away. So it crosses the road for ever, or comes down it once, woken by a plate."""

    SPEED = 1.5

    def lay(self, pen, stroke, template, blocks):
        if blocks:
            stroke.require(stroke.has("as"), "one that comes down the road needs a plate")
            return super().lay(pen, stroke, template, blocks)
        self.roll(pen, stroke, template, *_cross_road(pen, stroke, 2), trips=0)
        pen.cue("watch", pen.block)

    def place(self, pen, stroke, template, start, blocks):
        self.roll(pen, stroke, template, start.moved(ahead=blocks).turned(2), blocks, trips=2)

    def roll(self, pen, stroke, template, start, blocks, trips):
        path = [0, 0, "Linear", trips, "Yoyo", stroke.number("seconds", blocks / self.SPEED)]
        pen.put(OBSTACLE, template, start, path, list(start[:3]), list(start.moved(ahead=blocks)[:3]))


class Minion(Mover):
    """Where a boss's throw comes down."""

    measure = r"([1-9]?)"

    def lay(self, pen, stroke, template, blocks):
        stroke.require(pen.way.ring_from is not None, "it belongs in a boss's ring")
        super().lay(pen, stroke, template, blocks or 1)

    def place(self, pen, stroke, template, start, blocks):
        pen.plan.targets.append(pen.put(NPC_SIGN, template, start.moved(ahead=blocks).turned(2), ["-"]))


class Chain(Word):
    """Creatures that lie still, one bounce apart: one tap stomps them all."""

    measure = r"([1-9]?)"
    tap, unsettles = "jump", True
    APART, TAKE_OFF = 1.5, 1.15

    def lay(self, pen, stroke, template, count):
        count = int(count or 1)
        first = [pen.advance(empty=False) for _ in range(1 + math.ceil((count - 1) * self.APART))][0]
        pen.cue("jump", first, -self.TAKE_OFF)
        for index in range(count):
            pen.put(OBSTACLE, template, first.pose.moved(ahead=index * self.APART).turned(2))
        if not stroke.flag("bare"):
            for index in range(count):
                pen.put(*STREWN["c"], first.pose.moved(ahead=index * self.APART - 0.45, up=JUMP_HEIGHT))


class Cannon(Word):
    """It stands on the far side and shoots across the road."""

    tap, unsettles = "jump", True

    def lay(self, pen, stroke, template):
        pose = pen.advance(empty=False).pose
        place = pose.moved(right=pose.far_side * stroke.number("off", 3)).turned(-pose.far_side)
        pen.put(OBSTACLE, template, place)
        pen.course.footings.append((place, 0.5))
        pen.cue("watch", pen.block)


class Chaser(Word):
    def lay(self, pen, stroke, template):
        stroke.require(pen.block.along == 0 or stroke.has("as"), "it stands behind the start, or a plate wakes it")
        pen.put(OBSTACLE, template, pen.pose.moved(ahead=-stroke.number("back", 3)))


# Floors that change


class Carrier(Word):
    """One block with a stop of its own, which goes to and fro. From one that another brings the car to, it leaves when
    that leaves, and comes when that comes: so the car changes without firm ground or a second stop."""

    tap, is_sign, unsettles, awaited = "sign", True, True, True

    def lay(self, pen, stroke, template):
        here, offset = pen.advance("own", empty=False), stroke.offset()
        there = here.pose.moved(**offset)
        stroke.require(any(offset.values()), "say where to: (right 3) or (up 2)")
        pace = [stroke.number("wait", 2.5), stroke.number("seconds", 2)]
        first, last = here.pose, there
        if bringer := _bringer(pen):
            stroke.require(bringer.tail[-1][:2] == pace, "the one that brings the car has other seconds, or another wait")
            if list(bringer.pose[:3]) != pen.way.cues[-1].details["floorAt"]:  # that one begins where the car boards it
                first, last = there, here.pose
        else:
            _require_stop(stroke, _wait_before(pen, "floor", floorAt=list(here.pose[:3])))
        trip = [end - start for start, end in zip(first[:3], last)]
        holder = pen.put(HOLDER, "Moving", first, [1, 1, 0], 1, [*pace, 0, *trip])
        pen.put(ROAD, template, first, 1, "", parent=holder)
        pen.sign(STOP, first, parent=holder)
        pen.cue("stop", here, until="floor", floorAt=list(there[:3]))
        (x1, x2), (z1, z2) = (sorted(pair) for pair in zip(here.pose.cell, there.cell))
        pen.course.sweeps.update((x, z) for x in range(x1, x2 + 1) for z in range(z1, z2 + 1))
        pen.course.ditches += [here.pose, there]
        if there.cell == here.pose.cell:
            del pen.course.floors[there.cell]
        pen.carry(there, "own")


def _bringer(pen):
    """The holder of the carrier that the car has just left, if it has come to no other stop since."""
    before = pen.way.cues[-1] if pen.way.cues else None
    if before and before.details.get("until") == "floor" and pen.block.along - before.along <= FROM_A_STOP:
        return [thing for thing in pen.way.things if thing.code == HOLDER][-1]
    return None


class Gate(Word):
    """A block of road that is there only once its switch has been passed."""

    def lay(self, pen, stroke, template):
        pen.course.ditches.append(pen.advance("own", empty=False).pose)
        pen.put(GIMMICK, template, pen.pose)


class Crack(Word):
    measure = r"([1-9]?)"

    def lay(self, pen, stroke, template, blocks):
        for _ in range(int(blocks or 1)):
            pen.course.ditches.append(pen.advance("own", empty=False).pose)
            pen.sign(UNSEEN_PLATE, pen.pose, "SS", "once", 0, pen.put(GIMMICK, template, pen.pose))


class Pumice(Word):
    """Stones that go down under the car, all at once. Only a jump leads back up to the road, and who stays goes under."""

    measure = r"([2-5]?)"
    tap = "jump"
    DEPTH = 0.6  # of the template's floor, while it still carries the car

    def lay(self, pen, stroke, template, count):
        poses = [pen.advance("own", empty=False).pose for _ in range(int(count or 2))]
        pen.course.ditches += poses
        pen.sign(UNSEEN_PLATE, poses[0], "SS", "once", 0, *(pen.put(GIMMICK, template, pose) for pose in poses))
        flight = Flight(self.DEPTH)
        cue = pen.cue("jump", pen.block, 0.5 - flight.crest)
        if not stroke.flag("bare"):
            for distance in (flight.crest - 0.3, flight.crest, flight.crest + 0.3):
                pen.put(*STREWN["c"], cue.pose.moved(ahead=distance, up=flight.height(distance) - self.DEPTH))


class Phantom(Word):
    """A floor that comes and goes, all its blocks at once. Who stops before it can see when it is there."""

    measure = r"([1-5]?)"
    unsettles, awaited = True, True

    def lay(self, pen, stroke, template, blocks):
        for number in range(int(blocks or 1)):
            pose = pen.advance("own", empty=False).pose
            pen.course.ditches.append(pose)
            pen.put(GIMMICK, template, pose)
            if number == 0:
                _require_stop(stroke, _wait_before(pen, "floor", floorAt=list(pose[:3])))


class Wisp(Word):
    """Small floors with gaps round them. Each comes as the car gets near, and goes behind it."""

    measure = r"([1-3]?)"
    tap = "jump"
    AHEAD = 3  # blocks

    def lay(self, pen, stroke, template, count):
        self.leap(pen, stroke)
        for _ in range(int(count or 1)):
            pose = pen.advance("own", empty=False).pose
            pen.course.ditches.append(pose)
            wisp = pen.put(GIMMICK, template, pose)
            pen.sign(UNSEEN_PLATE, pose.moved(ahead=-self.AHEAD), "SS", "once", 0, wisp)
            self.leap(pen, stroke)

    def leap(self, pen, stroke):
        pen.course.ditches.append(pen.advance(floor="").pose)
        _jump(pen, stroke, -JUMP_LENGTH / 2, Flight())


# Items, and words that lay no block


@dataclass(frozen=True)
class Item(Word):
    code: str = COIN

    def lay(self, pen, stroke, template):
        height = OUT_OF_ONE_JUMP if stroke.flag("higher") else JUMP_HEIGHT if stroke.flag("high") else 0
        pen.put(self.code, template, pen.advance().pose.moved(up=height), greedy=height > 0)


class Show(Word):
    """Something beside the road that stirs as the car passes this block."""

    def lay(self, pen, stroke, template):
        place = pen.pose.moved(**stroke.offset())
        show = pen.put(GIMMICK, template, place, for_show=True)
        pen.sign(UNSEEN_PLATE, pen.pose, "SS", "once", 0, show, for_show=True)
        pen.course.footings.append((place._replace(y=place.y // 1), 0.5))


class Straddle(Word):
    """A piece of scenery through which the road passes, on this block."""

    def lay(self, pen, stroke, template):
        pen.put(DECORATION, template, pen.pose, for_show=True)
        pen.course.footings += [(pen.pose.moved(right=side), 0) for side in (-1, 1)]


class Coach(Word):
    def lay(self, pen, stroke, template):
        stroke.subject(pen.stage.lessons, "lesson").give(pen)


class See(Word):
    def lay(self, pen, stroke, template):
        what, offset = stroke.subject(pen.stage.look.sights, "prop or clump"), stroke.offset()
        pose, turns = pen.pose.moved(**offset) if any(offset.values()) else None, stroke.number("turned", None)
        yaw = None if turns is None else (pen.pose.heading + turns) * 90
        pen.course.sights.append(Sight(what, pen.block, stroke, pose, yaw))


class Ground(Word):
    def lay(self, pen, stroke, template):
        pen.course.grounds[pen.block] = stroke.subject(pen.stage.look.verges | {"none": None}, "verge")
