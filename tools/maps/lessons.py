"""lessons.yaml: what `coach(name)` puts on the road."""

from dataclasses import dataclass

from tables import source

from .look import YES_NO


def _numbered(names):
    return {name: number for number, name in enumerate(names.split())}


# The enumerations of track/signs/tutorial/GameTutorialInfo.h.
PLACES = _numbered("none bottomRight bottomCenter bottomLeft middleRight middleCenter middleLeft topRight topCenter "
                   "topLeft tabPad tabJumpObs tabJump01 tabJump02 tabJump03 tabFever focusCenter")
ARROWS = _numbered("none turnCCW turnCW jump1 jump2 jump3 attack teleport pause fever crash press")
ACTIONS = _numbered("none clickAction clickFever chargeFever resetJump")
TURN_ARROWS = {"L": ARROWS["turnCCW"], "R": ARROWS["turnCW"]}

MESSAGE_SECONDS = 3.5
HANDS_OFF = 2.9  # blocks before a halt in which taps are ignored: a double jump from further back has landed
CAR_RADIUS = 0.25


@dataclass(frozen=True)
class Message:
    key: str
    again: bool = False

    def give(self, pen):
        pen.sign("P_Sign_30_TutoTriggerMsg", pen.pose, "MT", int(not self.again), PLACES["bottomCenter"], self.key, MESSAGE_SECONDS,
                 for_show=True)


@dataclass(frozen=True)
class Halt:
    key: str
    arrow: int  # None: the one that fits the turn
    hand: int
    first: int
    then: int

    def put(self, pen, pose, once=False):
        arrow = TURN_ARROWS.get(pen.stroke.word, 0) if self.arrow is None else self.arrow
        # The hand, the words and the pointer; the arrow's whole clip, repeated, in front of the camera; no hasty tap.
        step = ["I", self.hand, PLACES["topCenter"], self.key, PLACES["middleCenter"], 2, 1, 0, 1, 0.3, 2, 0.35,
                self.first, 0]
        pen.sign("P_Sign_30_TutoTrigger2", pose, "AT", 1, int(once), 1, 0, self.then, *step,
                 "A", arrow, *pose[:3], pose.heading, for_show=True)


@dataclass(frozen=True)
class Guided:
    """A halt for a tap comes again after a fall, as the zone that ignores the player's own taps stays too."""

    halts: list

    def give(self, pen):
        if self.halts[0].then == ACTIONS["clickAction"]:
            pen.stroke.require(pen.way.ring_from is None, "in a ring it would halt the car on every lap")
            pen.waiting.append(lambda cue: self._guide(pen, cue))
        else:
            self.halts[0].put(pen, pen.pose, once=True)

    def _guide(self, pen, cue):
        taps = [0, cue.details["second"]] if cue.do == "double" else [0]
        cue.stroke.require(len(taps) == len(self.halts), f"the lesson before it is for {len(self.halts)} taps")
        for halt, tap, deaf_from in zip(self.halts, taps, (-HANDS_OFF, 2 * CAR_RADIUS)):
            length = tap - 0.2 - deaf_from
            pen.sign("P_Sign_31_BlockActionTrigger", cue.pose.moved(ahead=deaf_from + length / 2),
                     "BA", 0, 1.5, 0, 1, 4, length, for_show=True)
            halt.put(pen, cue.pose.moved(ahead=tap))


def read_lessons(path):
    return {name.string(): _message(entry) if entry.is_map
            else Guided([_halt(halt) for halt in entry.list(1, 2)]) for name, entry in source.load(path).pairs()}


def _message(node):
    fields = node.fields("say", "again")
    return Message(fields.say.string(), bool(fields.again) and fields.again.look_up(YES_NO, "answer"))


def _halt(node):
    fields = node.fields("say arrow", "hand first then")
    return Halt(fields.say.string(), fields.arrow.look_up(ARROWS | {"turn": None}, "arrow"),
                fields.hand.look_up(PLACES, "place") if fields.hand else PLACES["tabPad"],
                fields.first.look_up(ACTIONS, "action") if fields.first else ACTIONS["none"],
                fields.then.look_up(ACTIONS, "action") if fields.then else ACTIONS["clickAction"])
