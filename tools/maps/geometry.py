"""Places on the grid of blocks, the car's jumps, and what the play's camera sees of both."""

import math
from typing import NamedTuple

DIRECTIONS = ((0, -1), (-1, 0), (0, 1), (1, 0))  # x and z by heading; a right turn adds one
HEADINGS = {"up-left": 0, "up-right": 1, "down-right": 2, "down-left": 3}  # as they run on the screen

JUMP_LENGTH, JUMP_HEIGHT = 1.49, 0.77
SECOND_TAP = 0.75  # blocks from a double jump's take-off: at the top of the first

# Game/GameCamera: it looks down at 45 degrees from the side of +x and +z, and never turns.
_DISTANCE = 26
FIELD, BOSS_FIELD = (math.tan(math.radians(degrees / 2)) for degrees in (30, 36))
_DIAGONAL = math.sqrt(0.5)


class Pose(NamedTuple):
    x: float
    y: float
    z: float
    heading: int = 0

    @property
    def cell(self):
        return round(self.x), round(self.z)

    def moved(self, ahead=0, right=0, up=0):
        (ax, az), (rx, rz) = DIRECTIONS[self.heading], DIRECTIONS[(self.heading + 1) % 4]
        return Pose(self.x + ax * ahead + rx * right, self.y + up, self.z + az * ahead + rz * right, self.heading)

    def turned(self, by):
        return Pose(self.x, self.y, self.z, (self.heading + by) % 4)

    @property
    def far_side(self):
        """1 if the side away from the camera is on the right, else -1."""
        return 1 if self.heading in (0, 3) else -1


def neighbours(cell):
    return [(cell[0] + dx, cell[1] + dz) for dx, dz in DIRECTIONS]


def cells_around(cell, radius):
    reach = range(-int(radius), int(radius) + 1)
    return [(cell[0] + dx, cell[1] + dz) for dx in reach for dz in reach if math.hypot(dx, dz) <= radius]


class Flight(NamedTuple):
    """The car's way through the air, to a landing `rise` above the take-off."""

    rise: float = 0
    double: bool = False

    @property
    def length(self):
        start, height = (SECOND_TAP, _arc(SECOND_TAP)) if self.double else (0, 0)
        return start + JUMP_LENGTH / 2 * (1 + math.sqrt(1 - (self.rise - height) / JUMP_HEIGHT))

    @property
    def crest(self):
        """How far from the take-off it is highest."""
        return SECOND_TAP * self.double + JUMP_LENGTH / 2

    def height(self, distance):
        if self.double and distance > SECOND_TAP:
            return _arc(SECOND_TAP) + _arc(distance - SECOND_TAP)
        return _arc(distance)


def _arc(distance):
    return JUMP_HEIGHT * (1 - (2 * distance / JUMP_LENGTH - 1) ** 2)


def in_view(car, point, margin=0, field=FIELD):
    """Whether `point`, or something within `margin` of it, is on the screen while the car is at `car`."""
    dx, dy, dz = point[0] - car.x, point[1] - car.y, point[2] - car.z
    depth = _DISTANCE - (dx + dz) / 2 - dy * _DIAGONAL
    return (abs(dz - dx) * _DIAGONAL - margin <= depth * field * 9 / 16
            and abs(dy * _DIAGONAL - (dx + dz) / 2) - margin <= depth * field)


def hides(foot, radius, height, point):
    """Whether an upright cylinder that stands on `foot` is between the camera and `point`."""
    dx, dz = foot[0] - point[0], foot[2] - point[2]
    nearer, aside = (dx + dz) * _DIAGONAL, abs(dx - dz) * _DIAGONAL
    if aside >= radius or nearer <= 0:
        return False
    return foot[1] + height - point[1] > nearer - math.sqrt(radius**2 - aside**2)
