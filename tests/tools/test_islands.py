"""Tests of the lobby's islands in tools/maps: on a bare one, changed a mark at a time, and on the real ones."""

import tempfile
import unittest
from pathlib import Path

from maps.chapter import Templates
from maps.island import Island, read_islands
from maps.island_text import island_text
from tables import source
from tables.source import ContentError
from test_maps import CONTENT, Record

ADVENTURE = source.load(CONTENT / "tables/adventure.yaml")
HEAD = """\
look:
  {road: [P_Road_01], corner: [P_Road_03], slope: "P_Road_SlopeA_0{rise}", roadTriangles: 100, filler: P_SolidA01,
   props: {tree: {is: PF_NTree001, size: [1, 2.5], triangles: 300},
           mill: {is: P_a01_windmill, size: [2.6, 1], triangles: 29000}},
   verges: {grass: {is: [P_BlockA01], triangles: 10}, wheat: {is: [P_BlockF01], triangles: 10}}}
lobby:
  boss: P_a01_Boss_C01
  verge: grass
  key: {T: tree, M: mill, w: wheat tree 90}
  picture: |2
"""
# Each line of the road is one block, from the bottom.
ROAD = "1 = = 2 = = 3 = ^ ^ = 4 = = 5 = = 6 = = 7 = = 8 = = 9 = = 10".split()
COLUMNS = [0, 1, 2, 3, 2, 1, 0, -1, -2, -3, -4, -5, -4, -3, -2, -1, 0, 1, 2, 3, 2, 1, 0, -1, -2, -3, -4, -3, -2, -1]
MARKS = {(column, row): mark for row, (column, mark) in enumerate(zip(COLUMNS, ROAD))}
MARKS |= {(-1, 31): "B", (0, 30): ".", (-2, 30): ".", (0, 32): ".", (-2, 32): ".", (-7, 1): ".", (-5, 1): "W", (7, 13): "."}


def compiled(changes={}, chapter=1):
    marks, lines = MARKS | changes, []
    for row in range(32, -1, -1):
        line = ""
        for (column, _), mark in sorted(item for item in marks.items() if item[0][1] == row and item[1]):
            line = line.ljust(int(2 * column) + 24) + mark
        lines.append(line)
    with tempfile.TemporaryDirectory() as folder:
        path = Path(folder, "island.yaml")
        path.write_text(HEAD + "\n".join(lines) + "\n")
        return Island(source.load(path), chapter, ADVENTURE, Templates(CONTENT, chapter))


def records(island, code):
    return [record for record in map(Record, island_text(island).split("@")[1:]) if record.code == code]


def markers(island):
    """(position, has a present, stage, path order)"""
    return [(record.at, *map(int, record.tail[0].split(","))) for record in records(island, "2")]


class Islands(unittest.TestCase):
    def test_every_chapter_has_a_path_that_the_lobby_can_follow(self):
        islands = list(read_islands(CONTENT))
        self.assertEqual([island.chapter for island in islands], list(range(1, 21)))
        for island in islands:
            with self.subTest(island.chapter):
                places, _, stages, orders = zip(*markers(island))
                self.assertEqual(orders, tuple(range(1, len(orders) + 1)))
                first = island.chapter * 10 - 9
                self.assertEqual([stage for stage in stages if stage], list(range(first, first + 10)))
                self.assertEqual((stages[0], stages[-1]), (first, first + 9))
                for (x, y, z), (next_x, next_y, next_z) in zip(places, places[1:]):
                    self.assertEqual(abs(next_x - x) + abs(next_z - z), 1)
                    self.assertIn(next_y - y, (0, 0.25, 0.5))
                for slope in records(island, "c"):
                    self.assertIn((slope.at[0], slope.at[1] + 0.25, slope.at[2]), places)

    def test_presents_are_those_of_the_table(self):
        self.assertEqual([stage for _, has_present, stage, _ in markers(compiled(chapter=7)) if has_present],
                         [63, 65, 68, 70])

    def test_land_follows_the_nearest_road_and_its_marks(self):
        island = compiled({(6, 2): ".", (6, 4): ".++", (6, 20): "w", (6, 22): ".-"})
        heights = {(spot.column, spot.row + 14): spot.pose.y for spot in island.spots.values()}
        self.assertEqual([heights[6, row] for row in (2, 4, 20, 22)], [0, 2, 1, 0])
        (wheat,) = [record for record in records(island, "a") if record.name == "P_BlockF01"]
        (tree,) = [record for record in records(island, "e") if record.name == "PF_NTree001"]
        self.assertEqual((tree.at, tree.rotation), (wheat.at, "0,90,0"))

    def test_a_broken_rule_is_named_with_its_line(self):
        level = {(column, row): "." for column, row in ((4, 26), (6, 26), (4, 28), (6, 28))}
        for changes, row, reason in (
                ({(5, 5): "Q"}, 5, "no such mark"),
                ({(4.5, 6): "."}, 6, "four letters apart"),
                ({(4, 4): "="}, 3, "forks"),
                ({(6, 20): "="}, 20, "does not come here|no road"),
                ({(-3, 9): "="}, 9, "pairs"),
                ({(-4, 10): "^", (-5, 11): "^", (-4, 12): "4"}, 11, "turn on a slope"),
                ({(0, 6): "=", (-1, 7): "3"}, 7, "level road"),
                ({(3, 3): "3", (0, 6): "2"}, 3, "stage 2 comes next"),
                ({(3, 3): "=", (2, 2): "2"}, 2, "3 blocks apart"),
                ({(-1, 29): "="}, None, "10 stages"),
                ({(-5, 1): "."}, None, "one W, not 0"),
                ({(-5, 1): ".", (-7, 1): "W"}, 1, "its button"),
                ({(-1, 31): ".", (6, 20): "B"}, 20, "within 4"),
                ({(-9, 15): ".", (9, 15): "."}, 15, "off the screen"),
                ({(3, 1): "T"}, 1, "hides stage 2"),
                ({(5, 27): "M"}, 27, "level land"),
                ({(5, 27): "M"} | level, None, "triangles")):
            line = HEAD.count("\n") + (0 if row is None else 33 - row)
            with self.subTest(reason), self.assertRaisesRegex(ContentError, rf"island.yaml:{line}: .*({reason})"):
                compiled(changes)
