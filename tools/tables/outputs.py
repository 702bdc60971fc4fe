"""The bytes of the three packaged files. The same sources always give the same bytes."""

import json
import sqlite3
import subprocess
import tempfile
from contextlib import closing
from pathlib import Path

from .texts import LANGUAGES

_ESCAPES = str.maketrans({"\\": "\\\\", "\n": "\\n", "\t": "\\t"})


def database(build):
    with closing(sqlite3.connect(":memory:")) as connection:
        connection.execute("PRAGMA page_size = 1024")
        connection.executescript(Path(__file__).with_name("zelkin.sql").read_text(encoding="utf-8"))
        for table, rows in build.rows.items():
            columns = [name for name, in connection.execute("SELECT name FROM pragma_table_info(?)", [table])]
            connection.executemany(f"INSERT INTO {table} VALUES (:{', :'.join(columns)})", rows)
        connection.commit()
        return connection.serialize()


def game_table(build, flatc, schema):
    """flatc sorts the keyed vectors."""
    with tempfile.TemporaryDirectory() as folder:
        text = Path(folder, "GameTable.json")
        text.write_text(json.dumps(build.game_table, ensure_ascii=False), encoding="utf-8")
        subprocess.run([flatc, "--binary", "--no-warnings", "-o", folder, schema, text], check=True)
        return text.with_suffix(".bytes").read_bytes()


def localisation(build):
    rows = [("KEY", *LANGUAGES)] + [(key, *text.wordings) for key, text in sorted(build.texts.texts.items())]
    return "".join("\t".join(cell.translate(_ESCAPES) for cell in row) + "\n" for row in rows).encode()


def write_if_changed(path, data):
    """An untouched file keeps its time, so nothing that depends on it is made again."""
    if not path.exists() or path.read_bytes() != data:
        aside = path.with_name(path.name + ".new")
        aside.write_bytes(data)
        aside.replace(path)
