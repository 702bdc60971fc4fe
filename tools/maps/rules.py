"""What makes a stage fair, and what would break it without a word. content/maps/README.md lists the rules."""

from itertools import pairwise

from tables.source import ContentError

from .course import HEART
from .geometry import BOSS_FIELD, hides, in_view
from .kinds import (Belt, Cannon, Carrier, Chaser, Crack, Fan, Flag, Gate, Mover, Pad, Phantom, Plate, Press, Ram, Stop,
                    Switch, Turn, Warp, Wisp)

RUN_OFF = 3
AFTER_FLAG = 4
BETWEEN_FLAGS = 35
LONGEST_REST = 12
RING_BLOCKS = range(24, 41)
NUMBERS = {1: "a plain block", 2: "two plain blocks", 3: "three plain blocks"}
BOSS_RADIUS = 1.1
BOSS_BULK = 0.9, 2.95  # the radius and height with which he hides a road: hats are too small for that
FIRST_TURN = range(6, 10)  # of a race
# What a ghost would be out of step with
OUT_OF_STEP = Belt, Cannon, Carrier, Chaser, Crack, Fan, Gate, Mover, Phantom, Plate, Press, Switch, Wisp

RULES = []


def check(stage, course, taught):
    """Names every rule that is broken. `taught` has the words of the chapter's earlier stages."""
    mistakes = [mistake for walk in map(Walk, course.journeys) for rule in RULES
                for mistake in rule(stage, course, walk)]
    mistakes += _new_ideas_follow_a_flag(stage, Walk(course.main), taught)
    if mistakes:
        raise ContentError("\n".join(dict.fromkeys(stroke.blame(reason) for stroke, reason in mistakes)))


class Walk:
    """A way as the car meets it: a ring comes twice, so that what lies across its seam is seen too."""

    def __init__(self, way):
        self.way, self.blocks, self.spans = way, list(way.blocks), list(way.spans)
        self.lap = 0
        if way.ring_from is not None:
            self.lap = len(way.blocks) - 1 - way.ring_from
            self.blocks += way.blocks[way.ring_from + 1:]
            self.spans += [span.shifted(self.lap) for span in way.spans if span.first > way.ring_from]
        cued = {cue.stroke for cue in way.cues}
        self.taps = [span for span in self.spans if span.stroke in cued]

    def of(self, *kinds):
        return [span for span in self.spans if isinstance(span.word, kinds)]

    def plain(self, first, last):
        return all(block.is_plain for block in self.blocks[max(first, 0):last + 1])

    def distance(self, first, last):
        """In blocks driven: a flight or a ride counts nothing."""
        return sum(a.along != b.along for a, b in pairwise(self.blocks[first:last + 1]))


@RULES.append
def _taps_keep_their_distance(stage, course, walk):
    least, run = stage.chapter.taps_apart, 1
    for before, tap in pairwise(walk.taps):
        apart = walk.distance(before.last, tap.first)
        if apart < least and not (isinstance(before.word, Stop) and tap.word.awaited):
            yield tap.stroke, f"{apart} from '{before.stroke.text}'; things to tap are {least} apart in this chapter"
        run = run + 1 if apart == 2 else 1
        if run > 4 and not stage.chapter.has_long_runs:
            yield tap.stroke, "more than four taps in a row are 2 apart"


@RULES.append
def _jumps_have_room(stage, course, walk):
    """In crazy stages one block is enough, so that a jump may lead from stone to stone, and it may be a cracked one."""
    room, settling = (1, 2) if stage.chapter.is_crazy else (2, 3)
    cracked = {block for span in walk.of(Crack) if stage.chapter.is_crazy
               for block in walk.blocks[span.first:span.last + 1]}

    def firm(first, last):
        return all(block.is_plain or block in cracked for block in walk.blocks[first:last + 1])

    for jump in walk.taps:
        if jump.word.tap != "jump" and walk.blocks[jump.first].floor:
            continue
        if not firm(jump.first - room, jump.first - 1):
            yield jump.stroke, f"a take-off needs {NUMBERS[room]} before it"
        if not firm(jump.last + 1, jump.last + room):
            yield jump.stroke, f"a jump needs {NUMBERS[room]} to land on"
        for span in walk.spans:
            if span.word.unsettles and 0 < jump.first - span.last <= settling:
                yield jump.stroke, f"a take-off needs {NUMBERS[settling]} after '{span.stroke.text}'"


@RULES.append
def _signs_stand_apart(stage, course, walk):
    for before, sign in pairwise(span for span in walk.spans if span.word.is_sign):
        if sign.first - before.last == 1:
            yield sign.stroke, "signs never stand on neighbouring blocks"


@RULES.append
def _crossings_are_empty(stage, course, walk):
    for span in walk.spans:
        for block in walk.blocks[span.first:span.last + 1]:
            before = course.floors.get(block.pose.cell, block)
            shared = before.stroke is not block.stroke and block.floor != "own"
            is_same = block.hurdle and block.hurdle == before.hurdle
            if shared and not (block.is_plain or isinstance(span.word, Turn) or is_same):
                yield span.stroke, "only road and turns may lie where the route has been before"


@RULES.append
def _a_miss_ends_soon(stage, course, walk):
    """Or else the car would drive on along another part of the route, or stand at a wall for ever."""
    forks = {way.blocks[0].stroke for way in course.ways[1:]}
    for tap in walk.taps:
        block = walk.blocks[tap.first]
        if isinstance(tap.word, (Turn, Warp)) and tap.stroke not in forks:
            for ahead in range(1, RUN_OFF + 1):
                if other := course.floors.get(block.pose.moved(ahead).cell):
                    yield tap.stroke, f"a miss runs into '{other.stroke.text}' of {other.stroke.node.place}"
                    break


@RULES.append
def _pads_span_no_fall(stage, course, walk):
    for pad in walk.of(Pad):
        if not walk.plain(pad.last + 1, pad.last + 4):
            yield pad.stroke, "a pad needs four plain blocks after it: some cars skip it, and the others land there"


@RULES.append
def _flags_give_time(stage, course, walk):
    if not walk.plain(1, AFTER_FLAG):
        yield walk.spans[0].stroke, f"the start needs {AFTER_FLAG} plain blocks after it"
    for flag in walk.of(Flag):
        if not walk.plain(flag.last + 1, flag.last + AFTER_FLAG):
            yield flag.stroke, f"a flag needs {AFTER_FLAG} plain blocks after it"


@RULES.append
def _a_switch_is_passed_once(stage, course, walk):
    """A revive resets nothing: who comes to a switch again flips it back."""
    for switch in walk.of(Switch):
        safe = min((flag.first for flag in walk.of(Flag) if flag.first > switch.last), default=len(walk.blocks))
        if any(switch.last < tap.first < safe for tap in walk.taps):
            yield switch.stroke, "nothing may be missed between a switch and the next flag"
    for gate in walk.of(Gate):
        before = [span for span in walk.of(Flag, Switch) if span.last < gate.first]
        if not before or isinstance(before[-1].word, Flag):
            yield gate.stroke, "a gate needs its switch before it, and no flag between them"


@RULES.append
def _the_road_hides_no_road(stage, course, walk):
    for low in walk.way.blocks:
        for high in course.floors.values():
            if high.pose.y > low.pose.y + 1 and hides(high.pose, 0.5, 0, low.pose):
                yield high.stroke, f"it hides '{low.stroke.text}' of {low.stroke.node.place}"


@RULES.append
def _flags_are_near(stage, course, walk):
    most = stage.chapter.mode.flags_apart if stage.chapter.mode else BETWEEN_FLAGS
    end = walk.way.ring_from or len(walk.blocks) - 1
    for first, last in pairwise([0, *(flag.first for flag in walk.of(Flag) if flag.first < end), end]):
        if (apart := walk.distance(first, last)) > most:
            yield walk.blocks[last].stroke, f"{apart} blocks since the last flag; {most} at most"


@RULES.append
def _there_is_always_something_to_tap(stage, course, walk):
    ends = [0, *(index for tap in walk.taps for index in (tap.first, tap.last)), len(walk.blocks) - 1]
    for first, last in zip(ends[::2], ends[1::2]):
        if (rest := walk.distance(first, last) - 1) > LONGEST_REST and not stage.is_breather:
            yield walk.blocks[last].stroke, f"{rest} blocks without a tap; {LONGEST_REST} at most, except in a breather"


@RULES.append
def _one_heart_at_most(stage, course, walk):
    hearts = [span for way in course.ways for span in way.spans if getattr(span.word, "code", "") == HEART]
    for span in hearts[1:]:
        yield span.stroke, "one heart a stage at most"


@RULES.append
def _the_ring_holds_a_fight(stage, course, walk):
    if not walk.lap:
        return
    ring = walk.way.blocks[walk.way.ring_from + 1:]
    if walk.lap not in RING_BLOCKS:
        yield ring[-1].stroke, f"a ring has {RING_BLOCKS[0]} to {RING_BLOCKS[-1]} blocks, not {walk.lap}"
    if not walk.of(Ram) or not course.boss.tail[0]:
        yield ring[-1].stroke, "a ring needs a ram and a minion"
    for block in ring:
        if not in_view(block.pose, course.boss.pose.moved(up=1), BOSS_RADIUS, BOSS_FIELD):
            yield block.stroke, "the boss is out of view from here"
        if hides(course.boss.pose, *BOSS_BULK, block.pose):
            yield block.stroke, "the boss hides it"


@RULES.append
def _ghosts_keep_up(stage, course, walk):
    """They slide straight to their first turn, and then repeat what their driver did."""
    if not stage.chapter.is_race:
        return
    first = walk.taps[0]
    if not isinstance(first.word, Turn) or first.first not in FIRST_TURN or not walk.plain(1, first.first - 1):
        yield first.stroke, f"a race needs {FIRST_TURN[0] - 1} to {FIRST_TURN[-1] - 1} plain blocks, and then a turn"
    for span in walk.of(*OUT_OF_STEP):
        yield span.stroke, "a ghost would be out of step with it"


def _new_ideas_follow_a_flag(stage, walk, taught):
    flags = [0] + [flag.first for flag in walk.of(Flag)]
    for word in stage.chapter.new - taught:
        first = next((span for span in walk.spans if word in span.stroke.ideas), None)
        if first and not any(0 < first.first - flag <= LONGEST_REST for flag in flags):
            yield first.stroke, f"a new idea needs a flag in the {LONGEST_REST} blocks before it"
