"""Writes a course and its scenery as a map text, which src/track/text reads."""

import math
import zlib

from .course import DECORATION, HOLDER, ROAD, SLOPE, VERGE, Thing
from .geometry import Pose, neighbours

FACE_KEYS = "0123456789abcdefghijklmnopqrstuv"
BELOW = 6  # from the lowest road down to the background


def map_text(stage, course, land, decoration):
    look, sound = stage.look, stage.sound
    things = [*_road(look, course, land), *_verge(land), *_filling(look, land), *course.things, *decoration.things]
    things.sort(key=lambda thing: thing.code != HOLDER)  # parents come before their children
    uids = {thing: uid for uid, thing in enumerate(things, 1)}

    below = 0, min(block.pose.y for block in course.floors.values()) - BELOW, 0
    name = stage.name.translate(str.maketrans("", "", ":|@#"))
    records = [f"0|{name}|{stage.scenery.weather}|1|{sound.music}||{sound.ambience}",
               f"1|{look.background}|{_list(below)}"]
    records += [record(thing, uids, stage.area.templates.key) for thing in things]
    return "@\n".join(records) + "\n#" + "@".join(f"{_list(pose[:3])}|{pose.heading}" for pose in _path(course)) + "\n"


def record(thing, uids, key=str):
    identity = ":".join(map(str, [thing.code, uids[thing], *([uids[thing.parent]] if thing.parent else [])]))
    rotation = thing.pose.heading if thing.yaw is None else _list((0, thing.yaw, 0))
    tail = [_list(field if isinstance(field, list) else [field], uids) for field in thing.tail]
    return "|".join([identity, key(thing.template), _list(thing.pose[:3]), str(rotation), *tail])


def _list(items, uids=None):
    return ",".join(str(uids[item]) if isinstance(item, Thing) else item if isinstance(item, str)
                    else f"{round(item, 2) + 0:g}" for item in items)


def faces(*kept):
    """Front, right, back, left and top."""
    return FACE_KEYS[sum(bool(keep) << 4 - index for index, keep in enumerate(kept))]


def shade(templates, cell):
    """A chessboard; where there are several for a light or a dark square, the place decides."""
    fitting = templates[sum(cell) % 2::2] or templates
    return fitting[zlib.crc32(repr(cell).encode()) // 7 % len(fitting)]


def _road(look, course, land):
    for cell, block in course.floors.items():
        pose = block.pose
        if block.floor == "slope":
            uphill = pose.turned(2 if block.rise < 0 else 0).moved(up=-abs(block.rise) / 2)
            yield Thing(SLOPE, look.slopes[round(abs(block.rise) * 4) - 1], uphill)
        elif block.floor == "road":
            closed = [_is_closed(course, block, pose.turned(side).moved(ahead=1).cell) for side in range(4)]
            shades = look.bridge if not land.has_verge(block) else look.road if closed[1] and closed[3] else look.corner
            yield Thing(ROAD, block.template or shade(shades, cell), pose, [1, faces(*closed)])


def _is_closed(course, block, cell):
    """Whether a side has its kerb and its wall. Before a ledge or a floor that may be gone, the wall has to stay."""
    if (block.pose.cell, cell) not in course.links:
        return True
    other = course.floors.get(cell)
    return not other or other.floor == "own" or other.pose.y + abs(other.rise) / 2 < block.pose.y


def _verge(land):
    for cell, plot in land.plots.items():
        tops = [land.top(other) for other in neighbours(cell)]
        kept = faces(*(top is None or top < plot.height for top in tops), True)
        is_reached = cell in land.run_offs or land.nearest[cell][0] <= 1
        yield Thing(VERGE, shade(plot.verge.templates, cell), Pose(cell[0], plot.height, cell[1]),
                    [int(is_reached), kept])


def _filling(look, land):
    """Blocks are one high. Where the camera looks at a higher cliff, it is filled down to what lies before it; and where
    it looks past the cliff into the open, so far that no lower neighbour shows its inside."""
    for x, z in [*land.plots, *land.course.floors]:
        top = land.top((x, z))
        before = [land.top(cell) for cell in ((x + 1, z), (x, z + 1), (x + 1, z + 1))]
        beside = [land.top(cell) for cell in neighbours((x, z))]
        if top is None:
            continue
        depth = max((math.ceil(top - lower) - 1 for lower in before if lower is not None), default=0)
        if None in before:
            depth = max([depth, *(math.ceil(top - lower) for lower in beside if lower is not None)])
        for down in range(1, depth + 1):
            yield Thing(DECORATION, look.filler, Pose(x, top - down, z))


def _path(course):
    """A point on a crossing would be counted from the wrong side too."""
    cells = [block.pose.cell for way in course.ways for block in way.blocks[way is not course.main:]]
    return [pose for pose in course.path if cells.count(pose.cell) <= 1]
