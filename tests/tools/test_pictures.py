"""The pictures that the build makes, and the photographer."""

import os
import sqlite3
import subprocess
import tempfile
import unittest
from contextlib import closing
from pathlib import Path

import yaml

PHOTOGRAPHER = Path(os.environ["PHOTOGRAPHER"])
PACKAGE = PHOTOGRAPHER.with_name("package")


def column(query):
    with closing(sqlite3.connect(PACKAGE / "zelkin")) as database:
        return {value for row in database.execute(query) for value in row if value}


class Pictures(unittest.TestCase):
    def test_every_sprite_that_the_tables_name_exists(self):
        sprites = set(yaml.safe_load((PACKAGE / "settings/Sprites.yaml").read_text()))
        sprites |= {path.stem for path in PACKAGE.glob("pictures/Sprites/*.png")}
        named = {"kr", "us"} | {f"ach{kind:04}" for kind in column("SELECT quest_type FROM Quests")}
        for query in ("icon FROM RewardTypes", "icon FROM RaceLeagues", "ab_icon FROM Cars",
                      "icon1, icon2 FROM CarCollectionSkills", "icon1, icon2 FROM PetCollectionSkills"):
            named |= column("SELECT " + query)
        self.assertEqual(named - sprites, set())

    def test_every_unit_collection_and_chapter_has_its_picture(self):
        for name, query in [("image/car/car{:04}", "mid FROM Cars"), ("image/car/prof_car{:04}", "mid FROM Cars"),
                            ("image/pet/pet{:04}", "mid FROM Pets"),
                            ("image/car/tab_car{:04}", "group_id FROM CarCollections"),
                            ("image/pet/tab_pet{:04}", "group_id FROM PetCollections"),
                            ("lobbykit/adventure/tag_chapter_{}", "id FROM Chapters"),
                            ("lobbykit/crazy/tag_crazy_{}", "id FROM CrazyChapters")]:
            for number in column("SELECT " + query):
                self.assertTrue((PACKAGE / f"pictures/{name.format(number)}.png").exists(), name.format(number))

    def test_only_a_model_that_has_changed_is_photographed_again(self):
        top = Path(self.enterContext(tempfile.TemporaryDirectory()))
        (top / "templates").mkdir()
        (top / "list").write_text("red Red\ntwin Twin\nother Other\nface Red Plimbo\n")

        def shoot(**paints):
            """Gives the pictures, and how many were drawn."""
            for model, paint in paints.items():
                (top / f"templates/{model}.yaml").write_text(f"{{base: StandIns/Car, with: {{paint: {paint}}}}}")
            for path in top.glob("album/*"):
                os.utime(path, (0, 0))
            subprocess.run([PHOTOGRAPHER, top / "list", top / "album", top], check=True)
            drawn = sum(path.stat().st_mtime > 0 for path in top.glob("album/*"))
            return {path.stem: path.read_bytes() for path in top.glob("pictures/*")}, drawn

        first, drawn = shoot(Red="berry", Twin="berry", Other="sky")
        self.assertEqual((drawn, len(set(first.values())), first["twin"]), (3, 3, first["red"]))
        self.assertEqual(shoot(), (first, 0))
        second, drawn = shoot(Other="go")
        self.assertEqual((drawn, [name for name in first if first[name] != second[name]]), (1, ["other"]))
