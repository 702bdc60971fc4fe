"""content/ghosts: the recorded runs on each race track, written by `tools/drive --ghosts`."""

import re
import sqlite3
from contextlib import closing
from typing import NamedTuple

from tables.source import ContentError

_RUN = re.compile(r"(?P<driver>\w+) (?P<time>\d+) (?P<data>0\|(?P<car>\d+)\|(?P<pet>\d+)\|[^' ]*@)")


class Run(NamedTuple):
    driver: str
    time: int  # milliseconds
    car: int
    pet: int
    data: str  # the recording, as the game writes and reads it


class Recordings(NamedTuple):
    track: int
    digest: str  # of the map that was driven
    runs: list


def read_recordings(content):
    for path in sorted((content / "ghosts").glob("*.txt")):
        digest, *lines = path.read_text(encoding="utf-8").splitlines()
        runs = [_RUN.fullmatch(line) for line in lines]
        if not all(runs):
            raise ContentError(f"{path}:{runs.index(None) + 2}: not a recorded run")
        yield Recordings(int(path.stem), digest,
                         [Run(run["driver"], int(run["time"]), int(run["car"]), int(run["pet"]), run["data"])
                          for run in runs])


def database(recordings):
    """The same recordings always give the same bytes."""
    with closing(sqlite3.connect(":memory:")) as connection:
        connection.execute("CREATE TABLE ghosts(id INT, stage INT, time INT, cid INT, pid INT, data TEXT)")
        connection.executemany("INSERT INTO ghosts VALUES (?, ?, ?, ?, ?, ?)", (
            (track.track * 100 + number, track.track, run.time, run.car, run.pet, run.data)
            for track in recordings for number, run in enumerate(track.runs, 1)))
        connection.commit()
        return connection.serialize()


def stale(recordings, routes):
    """Those of maps that have changed since, or are gone."""
    return [each for each in recordings if routes.get(each.track, {}).get("digest") != each.digest]
