"""A stage's route file: where to tap, for the driver, and what the map holds, for the tables."""

import hashlib
import math
from collections import Counter
from itertools import pairwise
from pathlib import Path

from .course import COIN
from .kinds import Flag, Turn
from .notation import FORK, RHYTHM
from .text import record

BIG_COIN = 10  # coins
SETTLING = 4  # blocks


def route_of(stage, course):
    main, *forks = course.journeys
    choices = [(fork.blocks[0].along, fork.joins.along) for fork in course.ways[1:]]
    return {
        **_way(main, stage.chapter.new, choices),
        "id": stage.id, "name": stage.name, "source": stage.node.place, "digest": digest(course),
        "target": stage.target, "targetDriver": stage.chapter.mode.measured_by if stage.chapter.mode else "casual",
        "parSeconds": stage.seconds, "new": sorted(stage.chapter.new),
        "holds": _holdings(course),
        "taps": [[cue.what, round(following.along - cue.along)] for cue, following in pairwise(main.cues)],
        "forks": [_way(fork, stage.chapter.new) for fork in forks],
    }


def _way(way, new, choices=()):
    route = {
        "name": way.name,
        "coins": sum(BIG_COIN if "Big" in thing.template else 1 for thing in way.things
                     if thing.code == COIN and not thing.greedy),
        "length": way.blocks[-1].along,
        "legs": [_place(pose, along) for pose, along in way.legs],
        "flags": [_place(block.pose, block.along) for block in _firsts(way, Flag)],
        "cues": [{**_cue(cue), "cause": cause} for cue, cause in zip(way.cues, _causes(way, new, choices))],
    }
    if way.ring_from is not None:
        route["ringFrom"] = way.blocks[way.ring_from].along
    return route


def digest(course):
    """Of what decides the play. Scenery, lessons and comments may change without a new measurement."""
    things = [thing for thing in course.things if not thing.for_show]
    uids = {thing: uid for uid, thing in enumerate(things)}
    lines = [record(thing, uids) for thing in things]
    lines += [f"{[float(part) for part in block.pose]} {block.floor} {float(block.rise)} {block.template}"
              for block in course.floors.values()]
    return hashlib.sha1("\n".join(lines).encode()).hexdigest()[:12]


def _holdings(course):
    main = course.main
    items = Counter(thing.template for thing in main.things)
    cued = {cue.stroke for cue in main.cues}
    turns = [span for span in main.spans if isinstance(span.word, Turn) and span.stroke in cued]
    return {
        "turns": len(turns),
        "ringTurns": sum(main.ring_from is not None and span.first > main.ring_from for span in turns),
        "small": items["PI_Coin"] + items["PI_Score"],
        "big": items["PI_Coin_Big"] + items["PI_Score_Big01"],
        "hearts": items["PI_Battery"] + 2 * items["PI_Battery_Big"],
        "fever": [span.stroke.node.place for way in course.ways for span in way.spans if span.word.fever],
    }


def _firsts(way, kind):
    return [way.blocks[span.first] for span in way.spans if isinstance(span.word, kind)]


def _cue(cue):
    along = cue.along - (cue.do == "watch")  # what moves is met before the middle of its block, and is to blame
    return {"do": cue.do, "what": "face" if cue.what.startswith("face") else cue.what, **_place(cue.pose, along),
            **cue.details, "block": cue.block.along, "source": Path(cue.stroke.node.place).name}


def _causes(way, new, choices):
    """What a death at each cue comes from: a new thing of the chapter, if one is there, or so shortly before that the car
    may still be askew. Else the cue's own word. What a fork leads round is the fork's."""
    own = [(way.blocks[span.first].along, way.blocks[span.last].along, idea, span.word.unsettles)
           for span in way.spans for idea in span.stroke.ideas & new - {FORK}]
    for cue, following in zip(way.cues, [*way.cues[1:], None]):
        here, end = cue.block.along, following.block.along if following else math.inf
        near = [idea for first, last, idea, unsettles in own
                if first < end and here <= last or unsettles and 0 < here - last and cue.along - last <= SETTLING]
        if FORK in new and any(left <= here < back for left, back in choices):
            near.append(FORK)
        if RHYTHM in new and end - here <= 2:
            near.append(RHYTHM)
        yield near[-1] if near else cue.what


def _place(pose, along):
    return {"at": [round(part, 3) + 0 for part in pose[:3]], "heading": pose.heading, "along": round(along, 3)}
