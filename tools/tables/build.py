"""What the sources add up to. Each reader takes its file and adds to the database, the game table and the texts."""

from collections import defaultdict
from pathlib import Path

from . import source
from .measurements import read_routes
from .texts import Catalogue


class Build:
    def __init__(self, content, routes=None):
        self.content = Path(content)
        self.routes = read_routes(routes) if routes else {}  # of the stages that have a map, by id
        self.rows = defaultdict(list)  # of "zelkin", by table
        self.game_table = defaultdict(list)  # as flatc reads it, by root field
        self.texts = Catalogue()
        self.claims = {}

    def load(self, name):
        return source.load(self.content / "tables" / f"{name}.yaml")

    def row(self, table, **columns):
        self.rows[table].append(columns)

    def entry(self, vector, **fields):
        self.game_table[vector].append(fields)

    def claim(self, fact, value, node):
        """Something that the server's built-in balance tables must say too (see agreement.py)."""
        self.claims[fact] = (", ".join(map(str, value)) if isinstance(value, list) else str(value), node)
