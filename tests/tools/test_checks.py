"""The build's checks of the rooms and of the templates, on mistakes made on purpose."""

import os
import subprocess
import tempfile
import unittest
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
