"""list_photographs.py DATABASE LIST: what the photographer is to take, one picture a line: its name, the template of
its model and, for a close-up, the part of the model."""

import sqlite3
import sys
from pathlib import Path

PASSENGER = "Plimbo"


def photographs(database):
    for kind in "Car", "Pet":
        word = kind.lower()
        for model, group, is_prize in database.execute(f"SELECT mid, group_id, is_reward FROM {kind}s"):
            template = f"{word}kit/{word}{model}/PU_UP_{kind}{model:03}"
            yield f"image/{word}/{word}{model:04} {template}"
            if is_prize:
                yield f"image/{word}/tab_{word}{group:04} {template}"
            if kind == "Car":
                yield f"image/car/prof_car{model:04} {template} {PASSENGER}"
    for chapter, in database.execute("SELECT id FROM Chapters"):
        yield f"lobbykit/adventure/tag_chapter_{chapter} lobbykit/adventure/PL_Adventure_Icon_{chapter}"
    for chapter, in database.execute("SELECT id FROM CrazyChapters"):
        yield f"lobbykit/crazy/tag_crazy_{chapter} lobbykit/crazy/PL_Crazy_Icon_{chapter}"


Path(sys.argv[2]).write_text("".join(line + "\n" for line in photographs(sqlite3.connect(sys.argv[1]))))
