"""The verge: a ragged strip along the road, which swells wherever something is to stand."""

import functools
import math
import random
from dataclasses import dataclass

from .geometry import cells_around, hides, neighbours
from .kinds import Turn, Warp

WIDEST = 3.3  # of the strip, in blocks from the road's middle
NARROWEST = 1.0
WAVELENGTH = 4  # of its edge
REACH = 9  # no land lies further from the road
DITCH = 7  # blocks to either side of a gap
BESIDE_A_BRIDGE = 2  # where no land has to be cut, and islets may lie
RUN_OFF = 5  # how far a car that has missed its turn may still fly


@dataclass
class Plot:
    height: int  # always whole: the game knows the grass by rounded positions
    verge: object
    claimed: bool = False  # by a clump


class Land:
    def __init__(self, stage, course):
        self.course, self._seed = course, stage.scenery.seed
        self.plots, self._usual = {}, stage.scenery.verge
        self.road = {block.pose.cell: block for way in course.ways for block in way.blocks} | course.floors
        self.nearest = self._find_nearest()
        self.run_offs = self._find_run_offs()
        self._verges = self._verges_along(stage.scenery.verge)
        self._cut = self._find_cuts()

        for cell, (distance, block) in self.nearest.items():
            if self.has_verge(block) and distance <= self._width(cell):
                self.add(cell)
        for pose, radius in course.footings:
            for cell in cells_around(pose.cell, radius + 0.5):
                self.add(cell, min(math.floor(pose.y), self.level(cell)))

    def has_verge(self, block):
        return self._verges.get(block, self._usual) is not None

    def is_free(self, cell):
        return cell in self.nearest and cell not in self.road and cell not in self._cut

    def level(self, cell):
        """The height at which land lies here: never above the road beside it, nor before the road behind it."""
        beside = [block for other in cells_around(cell, 1.5) if (block := self.road.get(other)) and block.floor]
        height = min(_foot(block) for block in beside + [self.nearest[cell][1]])
        height = min(height, self.run_offs.get(cell, height))
        while self.hides_road((cell[0], height, cell[1]), 0.7, 0, allowance=0.2):
            height -= 1
        return height

    def add(self, cell, height=None):
        if self.is_free(cell) and cell not in self.plots:
            verge = self._verges.get(self.nearest[cell][1]) or self._usual
            self.plots[cell] = Plot(self.level(cell) if height is None else height, verge)

    def hides_road(self, foot, radius, height, allowance=0):
        """Whether something that stands on `foot` would cover a part of the road, or the car on it."""
        x, z, aside = round(foot[0]), round(foot[2]), math.ceil(radius * 1.5) + 1
        for back in range(-1, math.ceil(height + radius) + 5):
            for across in range(-aside, aside + 1):
                block = self.road.get((x - back, z - back + across))
                if block and foot[1] + height > block.pose.y + allowance and hides(
                        foot, radius + 0.35 * (not allowance), height, block.pose):
                    return True
        return False

    def smooth(self):
        """Fills slits, which would look like ditches, and takes away what hangs by a corner."""
        for cell in [*self.nearest] * 2:
            front, right, back, left = self._solid_round(cell)
            if (front and back or right and left) and self.has_verge(self.nearest[cell][1]):
                self.add(cell)
        for cell, plot in list(self.plots.items()):
            if not plot.claimed and not any(self._solid_round(cell)):
                del self.plots[cell]

    def top(self, cell):
        """The height up to which a cell is solid, or None."""
        if plot := self.plots.get(cell):
            return plot.height
        block = self.course.floors.get(cell)
        return block.pose.y - abs(block.rise) / 2 if block and block.floor != "own" else None

    def _solid_round(self, cell):
        return [other in self.plots or other in self.course.floors for other in neighbours(cell)]

    def _find_nearest(self):
        nearest, around = {}, [(dx, dz, math.hypot(dx, dz)) for dx, dz in cells_around((0, 0), REACH)]
        for (x, z), block in self.road.items():
            for dx, dz, distance in around:
                if distance < nearest.get((x + dx, z + dz), (math.inf,))[0]:
                    nearest[x + dx, z + dz] = distance, block
        return nearest

    def _find_run_offs(self):
        """Where a car goes that misses a tap, with the height that land may have there without being a wall."""
        heights = {}
        for way in self.course.ways:
            for span in way.spans:
                pose = way.blocks[span.first].pose
                for ahead in range(1, RUN_OFF + 1) if isinstance(span.word, (Turn, Warp)) else ():
                    cell = pose.moved(ahead).cell
                    heights[cell] = min(heights.get(cell, math.inf), math.floor(pose.y))
        return heights

    def _find_cuts(self):
        cut = set(self.course.sweeps)
        for pose in self.course.ditches:
            length = DITCH if self._verges.get(self.road.get(pose.cell), self._usual) else BESIDE_A_BRIDGE
            for side in (-1, 1):
                for out in range(1, length + 1):
                    cell = pose.moved(right=side * out).cell
                    if out > 1 and any(other in self.course.floors for other in neighbours(cell)):
                        break
                    cut.add(cell)
        return cut

    def _verges_along(self, verge):
        verges = {}
        for way in self.course.ways:
            for block in way.blocks:
                verges[block] = verge
                verge = self.course.grounds.get(block, verge)
        return verges

    def _width(self, cell):
        """Smooth noise between the narrowest and the widest."""
        (x, along_x), (z, along_z) = (divmod(part / WAVELENGTH, 1) for part in cell)
        noise = sum(_corner(self._seed, x + dx, z + dz) * abs(1 - dx - along_x) * abs(1 - dz - along_z)
                    for dx in (0, 1) for dz in (0, 1))
        return NARROWEST + (WIDEST - NARROWEST) * noise


@functools.cache
def _corner(seed, x, z):
    return random.Random(f"{seed} {x} {z}").random()


def _foot(block):
    return math.floor(block.pose.y - abs(block.rise) / 2)
