"""The build's checks of the rooms, the templates and the pictures, on mistakes made on purpose."""

import os
import shutil
import sqlite3
import subprocess
import tempfile
import unittest
from contextlib import closing
from pathlib import Path

import check_house


class Checks(unittest.TestCase):
    def folder_with(self, files):
        top = Path(self.enterContext(tempfile.TemporaryDirectory()))
        for name, text in files.items():
            (top / name).parent.mkdir(parents=True, exist_ok=True)
            (top / name).write_text(text)
        return top

    def test_the_house(self):
        room = "engine::RestoreAtSessionEnd(Shop::url);"
        cases = [
            ("engine/ui/Label.h", '#include "model/G.h"', ["model/G.h"]),
            ("model/G.cpp", '#include "core/text/Format.h"\n#include "ui/PopupControl.h"', ["ui/PopupControl.h"]),
            ("ui/Panel.cpp", '#include "scenes/SceneChanger.h"', []),
            ("ui/shop/Shop.h", "    static inline std::string url, title;", ["'title'"]),
            ("ui/Shop.h", "inline Delegate<void(int, int)> onBuy = Make(1, 2);", ["'onBuy'"]),
            ("ui/Shop.h", "inline constexpr int Price = 3;\ninline int Twice(int n) { return 2 * n; }", []),
        ]
        for name, text, expected in cases:
            with self.subTest(text):
                found = list(check_house.mistakes(self.folder_with({name: text, "ui/Room.cpp": room})))
                self.assertEqual(len(found), len(expected), found)
                for line, words in zip(found, expected):
                    self.assertIn(words, line)

    def test_a_class_that_nobody_registered(self):
        cases = [
            ("templates/Odd.yaml", "children:\n  Part:\n    components: {Label#2: , Nobody: }", "Odd.yaml:3"),
            ("settings/TemplateRules.yaml", "families:\n  - {match: a, components: {Nobody: }}", "Rules.yaml:2"),
        ]
        for name, text, place in cases:
            with self.subTest(name):
                command = [os.environ["CHECK_TEMPLATES"], self.folder_with({name: text})]
                run = subprocess.run(command, capture_output=True, text=True)
                self.assertEqual(run.returncode, 1)
                self.assertIn(f"{place}: there is no component class 'Nobody'", run.stderr)
                self.assertNotIn("Label", run.stderr)

    def test_what_the_tables_name_and_nobody_has_made(self):
        check = Path(os.environ["CHECK_PICTURES"])
        package = check.with_name("package")
        rules = (package / "settings/TemplateRules.yaml").read_text()
        top = self.folder_with({
            "settings/Sprites.yaml": (package / "settings/Sprites.yaml").read_text() + "Holed: [{sprite: Nothing}]",
            "settings/TemplateRules.yaml": rules.replace("PL_Crazy_Icon", "Renamed"),
            "templates/Landmarks/C04.yaml": "children: {Door: {base: Nowhere}}"})
        with closing(sqlite3.connect(shutil.copy(package / "zelkin", top))) as database:
            database.executescript("""UPDATE RewardTypes SET icon = 'Icon_Typo' WHERE id = 1;
                                      UPDATE RaceLeagues SET icon = 'Holed';
                                      INSERT INTO Cars (pid, mid) VALUES (900, 900);""")
        run = subprocess.run([check, top], capture_output=True, text=True)
        self.assertEqual(run.returncode, 1)
        for line in ("RewardTypes needs the sprite 'Icon_Typo'", "the sprite 'Holed', but there is no 'Nothing'",
                     "Cars needs the model 'PU_GA_Car900'", "P_Fruit900', which", "the picture 'image/car/car0900'",
                     "Chapters needs the model 'PL_Adventure_Icon_4'", "CrazyChapters needs the model 'PL_Crazy_Icon_7'"):
            self.assertIn(line, run.stderr)
        self.assertNotIn("PL_Adventure_Icon_5", run.stderr)
