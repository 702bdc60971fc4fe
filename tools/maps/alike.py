"""No two stages may play alike, and no two rings may have one shape."""

from itertools import combinations

RUN = 4  # taps
MOST_SHARED = 0.4
MIRROR = {"L": "R", "R": "L", "faceL": "faceR", "faceR": "faceL"}


def alike_mistakes(routes):
    runs = {route["id"]: _runs(route) for route in routes}
    for one, other in combinations(sorted(routes, key=lambda route: route["id"]), 2):
        (mine, _), theirs = runs[one["id"]], runs[other["id"]]
        shared = max(len(mine & reading) for reading in theirs) / max(min(len(mine), len(theirs[0])), 1)
        if shared > MOST_SHARED:
            yield f"{other['source']}: shares {shared:.0%} of its runs of {RUN} taps with '{one['name']}'"
        if "ringFrom" in one and "ringFrom" in other and _ring_shape(one) == _ring_shape(other):
            yield f"{other['source']}: its ring has the shape of that of '{one['name']}'"


def _runs(route):
    """As written, and mirrored."""
    taps = [tuple(tap) for tap in route["taps"]]
    readings = taps, [(MIRROR.get(what, what), distance) for what, distance in taps]
    return [{tuple(reading[first:first + RUN]) for first in range(len(reading) - RUN + 1)} for reading in readings]


def _ring_shape(route):
    """Its corners, in the least of their eight positions on the grid."""
    corners = [leg["at"] for leg in route["legs"] if leg["along"] > route["ringFrom"]]
    shapes = []
    for sx, sz, swap in ((sx, sz, swap) for sx in (1, -1) for sz in (1, -1) for swap in (1, -1)):
        points = [(*(sx * x, sz * z)[::swap], y) for x, y, z in corners]
        least = [min(axis) for axis in zip(*points)]
        shapes.append(sorted(tuple(part - base for part, base in zip(point, least)) for point in points))
    return min(shapes)
