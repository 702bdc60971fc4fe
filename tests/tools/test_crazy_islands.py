"""Tests of the crazy islands in tools/maps: on one picture, changed a mark at a time, and on the real ones."""

import math
import re
import tempfile
import unittest
from pathlib import Path

from maps.chapter import Templates
from maps.crazy_island import CrazyIsland, crazy_island_text, read_crazy_islands
from tables import source
from tables.source import ContentError
from test_maps import CONTENT, Record

# By column and row, from the bottom.
MARKS = {(6, 0): "@", (-2, 0): "2", (2, 6): "1", (-4, 8): "4", (4, 14): "3", (-4, 20): "*", (4, 22): "$", (-4, 4): "a"}


def compiled(changes={}):
    lines = []
    for row in range(22, -1, -1):
        line = ""
        for (column, _), mark in sorted(item for item in (MARKS | changes).items() if item[0][1] == row and item[1]):
            line = line.ljust(int(2 * column) + 20) + mark
        lines.append(line)
    with tempfile.TemporaryDirectory() as folder:
        path = Path(folder, "island.yaml")
        path.write_text("stones: [1, 2, 1, 2, 3]\npicture: |2\n  " + "\n  ".join(lines) + "\n")
        return CrazyIsland(3, source.load(path), Templates(CONTENT, 3))


class CrazyIslands(unittest.TestCase):
    def test_everything_that_sinks_stands_on_its_own_holder(self):
        for island in read_crazy_islands(CONTENT):
            with self.subTest(island.chapter):
                records = [Record(text) for text in crazy_island_text(island).split("@")[1:]]
                named = {record.name: record for record in records}
                holders = [record for record in records if record.code == "z"]
                markers = [record for record in records if record.code == "2"]
                self.assertEqual([holder.name for holder in holders], [f"Moving_{n}" for n in range(1, 6)])
                first = 20001 + island.chapter * 10
                self.assertEqual([marker.tail for marker in markers],
                                 [[f"0,{stage},{order}"] for order, stage in enumerate([*range(first, first + 4), 0], 1)])
                for holder, marker in zip(holders, markers):
                    self.assertLess(math.dist(holder.at, marker.at), 1)
                chest = named["P_a00_Btn_CrazyChest"]
                self.assertEqual(chest.parent, holders[4].uid)
                self.assertLess(math.dist(chest.at, holders[4].at), 1)
                self.assertEqual(named["P_a00_Magma_Top"].at[1], 0)
                self.assertIn("P_a00_Btn_Crazymap", named)

    def test_a_broken_rule_is_named(self):
        compiled()
        for changes, reason in (({(4, 22): ""}, "one of each"), ({(0, 12): "1"}, "second 1"),
                                ({(0, 12): "x"}, "what is 'x'"), ({(0, 12): "a?"}, "what is 'a?'"),
                                ({(-4, 6): "a"}, "4 needs room"), ({(-4, 4): "h"}, "hides 4"),
                                ({(0.5, 12): "a"}, "four letters apart")):
            with self.subTest(reason), self.assertRaisesRegex(ContentError, re.escape(reason)):
                compiled(changes)
