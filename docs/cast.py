#!/usr/bin/python3
"""Makes cars.png, outlines.png and pets.png from the photographs in the package. Needs ImageMagick.
Usage: cast.py [BUILD_FOLDER]"""

import subprocess
import sys
from pathlib import Path

import yaml

DOCS = Path(__file__).resolve().parent
PACKAGE = Path(sys.argv[1] if sys.argv[1:] else DOCS.parent / "build/release") / "package"


def members(kind):
    for collection in yaml.safe_load((DOCS.parent / f"content/tables/{kind}s.yaml").read_text())["collections"]:
        for member in collection["members"]:
            number, name = (member["id"], member["name"]) if kind == "car" else member[:2]
            yield name.split(" | ")[0], PACKAGE / f"pictures/image/{kind}/{kind}{number:04}.png"


def sheet(name, kind, columns, pixels, *treatment):
    tiles = [word for label, picture in members(kind) for word in ("-label", label, picture)]
    subprocess.run(["montage", "-font", PACKAGE / "fonts/Quicksand-Bold.ttf", "-pointsize", str(9 + pixels // 32),
                    *tiles, *treatment, "-fill", "#3A3F6B", "-background", "#D6EFFF", "-tile", f"{columns}x",
                    "-geometry", f"{pixels}x{pixels}+8+5", "-depth", "8", "-strip", f"PNG24:{DOCS / name}.png"], check=True)


sheet("cars", "car", 10, 150)
sheet("outlines", "car", 10, 112, "-gamma", "0")
sheet("pets", "pet", 15, 100)
