"""What `cmake --install` puts down is a whole game."""

import os
import subprocess
import tempfile
import unittest
from pathlib import Path


class Install(unittest.TestCase):
    def test_the_game_runs_from_anywhere_and_writes_only_to_the_players_folder(self):
        top = Path(self.enterContext(tempfile.TemporaryDirectory()))
        subprocess.run(["cmake", "--install", os.environ["BUILD"], "--prefix", top / "usr"], check=True,
                       stdout=subprocess.DEVNULL)
        installed = set(top.rglob("*"))

        data = top / "player" / "plimbo"
        (top / "first.script").write_text("until opened agreement\ntap btnXX_Y\nuntil opened login\nquit\n")
        run = subprocess.run([top / "usr/games/plimbo", "--headless", "--data", data, "--script", top / "first.script"],
                             cwd="/", capture_output=True, text=True)
        self.assertEqual(run.returncode, 0, run.stderr)
        self.assertTrue((data / "preferences.txt").exists())
        written = {path.relative_to(top).parts[0] for path in set(top.rglob("*")) - installed}
        self.assertEqual(written, {"player", "first.script"})

        entry = (top / "usr/share/applications/plimbo.desktop").read_text()
        for name in ("Exec=plimbo", "Icon=plimbo"):
            self.assertIn(name, entry)
        self.assertTrue(list(top.glob("usr/share/icons/hicolor/*/apps/plimbo.svg")))
