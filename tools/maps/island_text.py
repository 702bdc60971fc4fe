"""Writes an island as a lobby's map text, which src/track/build/BuilderChapterMap reads."""

import math
import random

from .course import DECORATION, MARKER, ROAD, SLOPE, VERGE, Thing
from .decoration import TOWARDS_CAMERA
from .geometry import neighbours
from .island import RISE
from .text import faces, record, shade

MARKER_TEMPLATE = "P_SM_StageMapUnit"
CRAG = "P_SM_Crag{size}_C{chapter:02}"
CRAG_SIZES = 3


def island_text(island):
    things = [*_road(island), *_land(island), *_underside(island), *_props(island), *_markers(island)]
    uids = {thing: uid for uid, thing in enumerate(things, 1)}
    records = [f"0|Chapter {island.chapter}", *(record(thing, uids, island.templates.key) for thing in things)]
    return "@\n".join(records) + "\n"


def _road(island):
    look, cells = island.look, {spot.pose.cell for spot in island.road}
    for spot in island.road:
        pose = spot.pose
        if spot.is_slope:
            yield Thing(SLOPE, look.slopes[round(RISE * 4) - 1], pose)
        else:
            closed = [pose.turned(side).moved(ahead=1).cell not in cells for side in range(4)]
            is_straight = closed == [False, True, False, True]
            yield Thing(ROAD, shade(look.road if is_straight else look.corner, pose.cell), pose, [0, faces(*closed)])


def _land(island):
    """Without the cliffs towards -x and -z, of which the camera would see no more than the lip."""
    for cell, spot in island.spots.items():
        if not spot.is_road:
            lies_open = [sum(other) > sum(cell) and _top(island, other) < spot.pose.y for other in neighbours(cell)]
            yield Thing(VERGE, shade(spot.verge.templates, cell), spot.pose, [0, faces(*lies_open, True)])


def _underside(island):
    """A cliff that the camera sees is filled down to what lies before it. At the island's edge it ends in a crag."""
    chance = random.Random(island.chapter)
    for (x, z), spot in island.spots.items():
        before = min(_top(island, cell) for cell in ((x + 1, z), (x, z + 1)))
        foot = min(spot.pose.y, max(before + 1, 0))
        for depth in range(1, math.ceil(spot.pose.y - foot) + 1):
            yield Thing(DECORATION, island.look.filler, spot.pose.moved(up=-depth))
        if before == -math.inf:
            crag = CRAG.format(size=chance.randint(1, CRAG_SIZES), chapter=island.chapter)
            yield Thing(DECORATION, crag, spot.pose._replace(y=foot - 1, heading=0))


def _top(island, cell):
    return island.spots[cell].pose.y if cell in island.spots else -math.inf


def _props(island):
    for cell, spot in island.spots.items():
        if spot.prop:
            chance, askew = random.Random(repr(cell)), spot.prop.askew
            yaw = chance.choice(TOWARDS_CAMERA) + chance.randint(-askew, askew) if spot.yaw is None else spot.yaw
            yield Thing(DECORATION, spot.prop.template, spot.pose, yaw=yaw)


def _markers(island):
    """One on every block, so that the car keeps to the road at an even pace."""
    for order, spot in enumerate(island.path, 1):
        stage = spot.place and (island.chapter - 1) * island.stage_count + spot.place
        pose = spot.pose.moved(up=RISE / 2 * spot.is_slope)._replace(heading=0)
        yield Thing(MARKER, MARKER_TEMPLATE, pose, [[int(spot.place in island.presents), stage, order]])
