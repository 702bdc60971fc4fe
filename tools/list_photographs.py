"""list_photographs.py PACKAGE LIST: what the photographer is to take, one picture a line: its name, the template of
its model and, for a close-up, the part of the model."""

import sqlite3
import sys
from pathlib import Path

PASSENGER = "Plimbo"


def require(package, template, lack, file=None):
    if not (package / f"templates/{template}.yaml").exists():
        sys.exit(f"content/tables/{lack}: write content/templates/{file or template}.yaml")


def photographs(package):
    database = sqlite3.connect(package / "zelkin")
    for kind in "Car", "Pet":
        word = kind.lower()
        for model, group, is_prize in database.execute(f"SELECT mid, group_id, is_reward FROM {kind}s"):
            require(package, f"Figures/{kind}{model:03}", f"{word}s.yaml: {word} {model} has no figure",
                    f"Figures/{kind}s/COLLECTION/{model:03}_NAME")
            template = f"{word}kit/{word}{model}/PU_UP_{kind}{model:03}"
            yield f"image/{word}/{word}{model:04} {template}"
            if is_prize:
                yield f"image/{word}/tab_{word}{group:04} {template}"
            if kind == "Car":
                yield f"image/car/prof_car{model:04} {template} {PASSENGER}"
    for chapter, in database.execute("SELECT id FROM Chapters"):
        require(package, f"Islands/Tags/C{chapter:02}", f"adventure.yaml: chapter {chapter} has no tag")
        yield f"lobbykit/adventure/tag_chapter_{chapter} lobbykit/adventure/PL_Adventure_Icon_{chapter}"
    for chapter, in database.execute("SELECT id FROM CrazyChapters"):
        yield f"lobbykit/crazy/tag_crazy_{chapter} lobbykit/crazy/PL_Crazy_Icon_{chapter}"


Path(sys.argv[2]).write_text("".join(line + "\n" for line in photographs(Path(sys.argv[1]))))
