"""What is known of the maps: the route files that tools/maps writes, and the driver's runs in maps/measured.txt."""

import json
import re
from pathlib import Path
from typing import NamedTuple

from .source import ContentError

HARD = 0.9  # the share of cleared runs; above it, too few die to tell where
MOST_AT_ONE_SPOT = 0.4

_ROW = re.compile(r"(\d+) (\w+) (\w+) (\d+) (\d+) (\d+(?:\.\d+)?) (\d+) (\d+) (\d+) (\d+)"
                  r"(?: (\d+\.\d+)((?: \S+:\d+)*))?")


class Measurement(NamedTuple):
    runs: int
    cleared: int
    seconds: float  # the median
    three_stars: int
    missions: int
    deaths: int
    deaths_at_worst_spot: int
    taps_a_second: float = 0
    causes: dict = {}  # how many deaths each has caused

    @property
    def has_a_trap(self):
        """The stage is hard, and owes that to one spot."""
        return self.cleared <= HARD * self.runs and self.deaths_at_worst_spot > MOST_AT_ONE_SPOT * self.deaths


def read_routes(folder):
    routes = [json.loads(path.read_bytes()) for path in Path(folder).glob("*.json")]
    return {route["id"]: route for route in routes}


def read_measurements(content, routes):
    """By stage id and driver. What was measured on an earlier form of a map is left out."""
    path, found = Path(content) / "maps/measured.txt", {}
    for number, line in enumerate(path.read_text(encoding="utf-8").splitlines() if path.exists() else [], 1):
        if not line.strip() or line.startswith("#"):
            continue
        row = _ROW.fullmatch(" ".join(line.split()))
        if not row:
            raise ContentError(f"{path}:{number}: not a measurement")
        if routes.get(int(row[1]), {}).get("digest") == row[2]:
            causes = (cause.rsplit(":", 1) for cause in (row[12] or "").split())
            found[int(row[1]), row[3]] = Measurement(int(row[4]), int(row[5]), float(row[6]),
                                                     *map(int, row.groups()[6:10]), float(row[11] or 0),
                                                     {cause: int(count) for cause, count in causes})
    return found
