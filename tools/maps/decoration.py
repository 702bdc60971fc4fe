"""What stands on the land: first what the route asks for, then clumps by chance, then small things in between."""

import math
import random
from collections import defaultdict
from dataclasses import dataclass

from .course import DECORATION, Thing
from .geometry import Pose, cells_around, hides, in_view
from .look import Clump

TRIANGLES = 60_000  # in view
RESERVED = 22_000  # of them for the car, signs, items, obstacles, effects and the background
CLUMP_EVERY = 2  # blocks of road
CLUMPS_APART = 8  # of one kind, or the small ones would win everywhere; less for one that a stage lists twice
TRIES = 12
ARENA = 3.7  # blocks round a boss
CROP_CLEARANCE = 0.2  # a sign reaches to the edge of its block
TOWARDS_CAMERA = (180, 270)  # the yaws at which a model, which faces -z, shows its front


@dataclass(eq=False)
class Placed:
    prop: object
    pose: Pose
    yaw: float


class Decoration:
    def __init__(self, stage, course, land):
        self._stage, self._course, self._land = stage, course, land
        self._chance = random.Random(stage.scenery.seed)
        self._placed, self._by_cell, self._strewn = [], {}, defaultdict(list)
        self._views = [block.pose for way in course.ways for block in way.blocks[::2]]
        self._keep_clear = self._find_kept_clear()
        self._crash_sites = [(x, y, z) for (x, z), y in land.run_offs.items() if land.nearest[x, z][0] <= 1]

        for cell in self._arena():
            land.add(cell)
        for sight in course.sights:
            self._show(sight)
        needed = set(self._placed)
        self._strew_clumps()
        land.smooth()
        needed |= self._enliven()
        self._scatter()
        self._keep_to_budget(needed)

    @property
    def things(self):
        return [Thing(DECORATION, each.prop.template, each.pose, yaw=each.yaw, for_show=True) for each in self._placed]

    def _find_kept_clear(self):
        """The doors, what stands beside the road, a boss's arena, a bridge's sides and the start of a run-off."""
        course = self._course
        ends = [course.main.blocks[0].pose.moved(ahead) for ahead in (-1, 0)]
        ends += [] if course.boss else [course.path[-1].moved(ahead) for ahead in (0, 1, 2, 3)]
        cells = {pose.moved(right=side).cell for pose in ends for side in (-1, 0, 1)}
        cells |= {cell for pose, radius in course.footings for cell in cells_around(pose.cell, radius)}
        cells |= set(self._arena())
        cells |= {cell for cell, (distance, block) in self._land.nearest.items()
                  if distance < 2.5 and not self._land.has_verge(block)}
        return cells | {cell for cell in self._land.run_offs if self._land.nearest[cell][0] <= 1}

    def _arena(self):
        boss = self._course.boss
        return cells_around(boss.pose.cell, ARENA) if boss else []

    # Sights and clumps

    def _show(self, sight):
        clump, car = sight.what, sight.block.pose
        if not isinstance(clump, Clump):
            clump = Clump(None, (math.ceil(clump.radius * 2),) * 2, 0, [(clump, 1, 1)], None)
        if sight.pose:
            fits = self._found(clump, (sight.pose.x, sight.pose.z), clump.size, sight.yaw, asked=True)
        else:
            places = sorted(cells_around(car.cell, 8), key=lambda cell: math.dist(cell, (car.x - 2, car.z - 2)))
            fits = any(self._found(clump, _middle(cell, clump.size), clump.size, sight.yaw) for cell in places
                       if in_view(car, (cell[0], car.y, cell[1])))
        sight.stroke.require(fits, "there is no room for it here, or it would hide the road")

    def _strew_clumps(self):
        deck = []
        for way in self._course.ways:
            for block in way.blocks[::CLUMP_EVERY]:
                for _ in range(TRIES):
                    deck = deck or self._chance.sample(self._stage.scenery.clumps, len(self._stage.scenery.clumps))
                    if self._found_near(deck.pop(), block):
                        break

    def _found_near(self, clump, block):
        for _ in range(3):
            size = clump.size[::self._chance.choice((1, -1))]
            out = min(size) / 2 + self._chance.uniform(0.6, 2.4)
            place = block.pose.moved(self._chance.uniform(-1.5, 1.5), out * self._chance.choice((1, -1)))
            apart = CLUMPS_APART / self._stage.scenery.clumps.count(clump)
            if (all(math.dist(place.cell, cell) >= apart for cell in self._strewn[clump])
                    and self._found(clump, _middle(place.cell, size), size)):
                self._strewn[clump].append(place.cell)
                return True
        return False

    def _found(self, clump, middle, size, yaw=None, asked=False):
        """Puts a clump round `middle` if all its ground is free and its first prop may stand there."""
        xs, zs = (range(math.floor(at - side / 2 + 1), math.floor(at + side / 2 + 1)) for at, side in zip(middle, size))
        cells = [(x, z) for x in xs for z in zs]
        if not all(self._is_vacant(cell) and (asked or cell not in self._keep_clear) for cell in cells):
            return False
        levels = [self._land.level(cell) for cell in cells]
        height = min(levels) + clump.rise
        centre = Pose(middle[0], height, middle[1])
        if (max(levels) - min(levels) > 1 or clump.rise and not all(self._may_rise(cell, height) for cell in cells)
                or clump.verge and any(self._overgrows(clump.verge, cell, height) for cell in cells)
                or clump.members and self._hides(clump.members[0][0], centre)):
            return False

        for cell in cells:
            self._land.add(cell)
            plot = self._land.plots[cell]
            plot.height, plot.verge, plot.claimed = height, clump.verge or plot.verge, True
        self._join(cells)
        self._fence(clump.edge, xs, zs, height)
        self._people(clump.members, centre, size, yaw)
        return True

    def _is_vacant(self, cell):
        plot = self._land.plots.get(cell)
        return self._land.is_free(cell) and not (plot and plot.claimed) and cell not in self._by_cell

    def _overgrows(self, verge, cell, height):
        """Whether its crop would stand in front of the road."""
        return verge.height and self._land.hides_road((cell[0], height, cell[1]), 0.5, verge.height + CROP_CLEARANCE)

    def _may_rise(self, cell, height):
        """Only behind the road: on the camera's side its cliffs face away from the road, and it seems to hover."""
        distance, block = self._land.nearest[cell]
        return (distance >= 2 and sum(cell) <= sum(block.pose.cell) and cell not in self._land.run_offs
                and not self._land.hides_road((cell[0], height, cell[1]), 0.5, 0))

    def _join(self, cells):
        """Gives a clump land all the way to the road."""
        land = self._land
        for cell in cells:
            goal = land.nearest[cell][1].pose.cell
            steps = max(abs(cell[0] - goal[0]), abs(cell[1] - goal[1]))
            for step in range(1, steps if land.has_verge(land.nearest[cell][1]) else 0):
                land.add(tuple(round(a + (b - a) * step / steps) for a, b in zip(cell, goal)))

    def _fence(self, prop, xs, zs, height):
        if prop:
            for pose, yaw in ([(Pose(x, height, zs[0] - 0.4), 180) for x in xs]
                              + [(Pose(xs[0] - 0.4, height, z), 270) for z in zs]):
                if not self._land.hides_road(pose, 0.2, prop.height):
                    self._placed.append(Placed(prop, pose, yaw))

    def _people(self, members, centre, size, yaw):
        props = [prop for prop, least, most in members for _ in range(self._chance.randint(least, most))]
        if props:
            self._place(props[0], centre, yaw)
        for prop in props[1:]:
            for _ in range(TRIES):
                dx, dz = (self._chance.uniform(-1, 1) * max(side / 2 - prop.radius - 0.1, 0) for side in size)
                if self._try(prop, Pose(centre.x + dx, centre.y, centre.z + dz)):
                    break

    # Single props

    def _enliven(self):
        """Gives the props on which some screen depends for something that moves."""
        movers = [prop for prop in self._stage.look.props.values() if prop.moves and prop.radius <= 0.6]
        needed = []
        for block in (block for way in self._course.ways for block in way.blocks):
            seen = next((each for each in needed + self._placed
                         if each.prop.moves and in_view(block.pose, each.pose, -0.5)), None)
            if not seen and self._add_mover(movers, block.pose):
                seen = self._placed[-1]
            # Between the arms of a spiral of bridges only what lies below can move.
            block.stroke.require(seen or not self._land.has_verge(block), "no room here for anything that moves")
            needed += [seen] if seen else []
        return set(needed)

    def _add_mover(self, movers, car):
        cells = sorted(cells_around(car.cell, 6), key=lambda cell: math.dist(cell, car.moved(ahead=2).cell))
        for grow in (False, True):
            for cell in cells:
                if grow and in_view(car, (cell[0], car.y, cell[1]), -1):
                    self._land.add(cell)
                    self._land.smooth()
                plot = self._land.plots.get(cell)
                pose = plot and Pose(cell[0], plot.height, cell[1])
                if plot and not plot.claimed and in_view(car, pose, -0.5) and any(
                        self._try(prop, pose) for prop in self._chance.sample(movers, len(movers))):
                    return True
        return False

    def _scatter(self):
        for (x, z), plot in self._land.plots.items():
            if plot.verge.scatter and self._chance.random() < plot.verge.density:
                prop = self._chance.choice(plot.verge.scatter)
                dx, dz = (self._chance.uniform(-1, 1) * max(0.45 - prop.radius, 0) for _ in "xz")
                self._try(prop, Pose(x + dx, plot.height, z + dz))

    def _try(self, prop, pose):
        if pose.cell in self._keep_clear and prop.height > 0.3:
            return False
        if any(math.hypot(each.pose.x - pose.x, each.pose.z - pose.z) < each.prop.radius + prop.radius
               for cell in _covered(prop, pose) for each in self._by_cell.get(cell, ())):
            return False
        if self._hides(prop, pose):
            return False
        self._place(prop, pose)
        return True

    def _hides(self, prop, pose):
        """The road, or more than the wheels of a car that has missed its turn."""
        return (self._land.hides_road(pose, prop.radius, prop.height)
                or any(hides(pose, prop.radius, prop.height - 0.4, spot) for spot in self._crash_sites))

    def _place(self, prop, pose, yaw=None):
        if yaw is None:
            yaw = self._chance.choice(TOWARDS_CAMERA) + self._chance.randint(-prop.askew, prop.askew)
        self._placed.append(Placed(prop, pose, yaw))
        for cell in _covered(prop, pose):
            self._by_cell.setdefault(cell, []).append(self._placed[-1])

    def _keep_to_budget(self, needed):
        """Where a screen holds too much, what came last goes first."""
        road = self._stage.look.road_triangles
        ground = [((x, plot.height, z), plot.verge.triangles) for (x, z), plot in self._land.plots.items()]
        ground += [(block.pose, road) for block in self._course.floors.values()]
        for car in self._views:
            seen = [each for each in self._placed if in_view(car, each.pose, each.prop.radius + each.prop.height / 2)]
            load = sum(count for point, count in ground if in_view(car, point, 0.9))
            load += sum(each.prop.triangles for each in seen)
            spare = [each for each in seen if each not in needed]
            while load > TRIANGLES - RESERVED:
                self._stage.node.require(spare, f"the land and its landmarks alone are over {TRIANGLES} triangles")
                load -= spare[-1].prop.triangles
                self._placed.remove(spare.pop())


def _middle(cell, size):
    """A side of an even length has its middle between two cells."""
    return tuple(at + (side + 1) % 2 / 2 for at, side in zip(cell, size))


def _covered(prop, pose):
    xs, zs = (range(round(at - prop.radius + 0.01), round(at + prop.radius - 0.01) + 1) for at in (pose.x, pose.z))
    return [(x, z) for x in xs for z in zs]
