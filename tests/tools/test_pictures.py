"""The photographer."""

import os
import subprocess
import tempfile
import unittest
from pathlib import Path

PHOTOGRAPHER = Path(os.environ["PHOTOGRAPHER"])


class Pictures(unittest.TestCase):
    def test_only_a_model_that_has_changed_is_photographed_again(self):
        top = Path(self.enterContext(tempfile.TemporaryDirectory()))
        (top / "templates").mkdir()
        (top / "list").write_text("red Red\ntwin Twin\nother Other\nface Red Plimbo\n")

        def shoot(**paints):
            """Gives the pictures, and how many were drawn."""
            for model, paint in paints.items():
                (top / f"templates/{model}.yaml").write_text(
                    f"components: {{MeshRenderer: {{solids: [{{shape: box, size: 0.4, color: {paint}}}]}}}}\n"
                    "children: {Plimbo: {base: Models/Plimbo}}")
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
