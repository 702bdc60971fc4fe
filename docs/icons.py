#!/usr/bin/python3
"""Makes icons.png: the icons, the shop's goods, the treats and the chapters' tags. Needs ImageMagick.
Usage: icons.py [BUILD_FOLDER]"""

import re
import subprocess
import sys
import tempfile
from pathlib import Path

import yaml

DOCS = Path(__file__).resolve().parent
BUILD = Path(sys.argv[1] if sys.argv[1:] else DOCS.parent / "build/release").resolve()
PACKAGE = BUILD / "package"
PICTURES = PACKAGE / "pictures"
PAPER = "D6EFFF"
WIDTH = 1440


def run(*words):
    subprocess.run([str(word) for word in words], check=True)


def icons(scratch):
    """Most are put together by the engine, so it draws them all on one screen, which is then cut up."""
    names = {*yaml.safe_load((PACKAGE / "settings/Sprites.yaml").read_text()),
             *(path.stem for path in PICTURES.glob("Sprites/*.png"))}
    names = sorted(name for name in names if re.fullmatch(r"Icon_\w+|ach\d+|\w+-[abc]|kr|us", name))
    cells = {name: {"base": "UI/Sprite", "with": {"sprite": name, "size": [108, 102] if len(name) == 2 else 108},
                    "position": [place % 9 * 120 - 480, 900 - place // 9 * 120, 0]} for place, name in enumerate(names)}
    paper = {"base": "UI/Sprite", "with": {"sprite": "Box", "color": PAPER, "size": [1080, 1920]}}
    (scratch / "templates/Sample").mkdir(parents=True)
    (scratch / "templates/Backdrop.yaml").write_text("{}")
    (scratch / "templates/Sample/All.yaml").write_text(
        yaml.safe_dump({"components": {"DrawPanel": {}}, "children": {"Paper": paper, **cells}}, sort_keys=False))
    run(BUILD / "shoot_kit", scratch, "All")
    run("convert", scratch / "en-All.png", "-crop", "9x16@", "+repage", scratch / "cell%d.png")
    return [(name.removeprefix("Icon_"), scratch / f"cell{place}.png") for place, name in enumerate(names)]


def treats(scratch):
    models = sorted(PACKAGE.glob("templates/GameKit/ItemsScoreModels/*.yaml"))
    (scratch / "list").write_text("".join(f"{path.stem} GameKit/ItemsScoreModels/{path.stem}\n" for path in models))
    run(BUILD / "photographer", scratch / "list", scratch / "album", scratch)
    return [(path.stem, scratch / f"pictures/{path.stem}.png") for path in models]


def tags(entries, picture):
    return [(entry["name"].split(" | ")[0], PICTURES / f"lobbykit/{picture}_{number}.png")
            for number, entry in enumerate(entries, 1)]


def table(name):
    return yaml.safe_load((DOCS.parent / f"content/tables/{name}.yaml").read_text())


run("cmake", "--build", BUILD, "--target", "shoot_kit", "packaged_folder")
with tempfile.TemporaryDirectory() as folder:
    scratch = Path(folder)
    bands = [(10, tags(table("adventure")["chapters"], "adventure/tag_chapter")),
             (10, tags(table("crazy"), "crazy/tag_crazy")),
             (20, [(path.stem, path) for path in sorted(PICTURES.glob("Images/ImgShop/*.png"))]),
             (20, treats(scratch)),
             (18, icons(scratch))]
    for place, (columns, tiles) in enumerate(bands):
        pixels = WIDTH // columns - 12
        run("montage", "-font", PACKAGE / "fonts/Quicksand-Bold.ttf", "-pointsize", 6 + pixels // 20,
            *(word for label, picture in tiles for word in ("-label", label, picture)), "-fill", "#3A3F6B",
            "-background", f"#{PAPER}", "-tile", f"{columns}x", "-geometry", f"{pixels}x{pixels}+6+6",
            scratch / f"band{place}.png")
    run("convert", "-background", f"#{PAPER}", *sorted(scratch.glob("band*.png")), "-append", "-alpha", "off",
        "-posterize", 32, "-depth", 8, "-strip", f"PNG24:{DOCS}/icons.png")
