"""The command line: `python3 -m maps`, run in tools/ by cmake/package/Maps.cmake and cmake/Checks.cmake."""

import argparse
import json
import sys
from pathlib import Path

from tables.measurements import read_measurements, read_routes
from tables.outputs import write_if_changed
from tables.source import ContentError

from .alike import alike_mistakes
from .chapter import Chapter
from .compiler import compile_chapter
from .crazy_island import crazy_island_text, map_id, read_crazy_islands
from .ghosts import database, read_recordings, stale
from .island import read_islands
from .island_text import island_text
from .sheet import sheet
from .toll import toll


def make(options):
    chapter = Chapter(options.chapter, options.content)
    maps = compile_chapter(chapter)
    for folder in (options.texts, options.routes):
        folder.mkdir(parents=True, exist_ok=True)
    for gone in set(chapter.ids) - {each.route["id"] for each in maps}:
        (options.texts / str(gone)).unlink(missing_ok=True)
        (options.routes / f"{gone}.json").unlink(missing_ok=True)
    for each in maps:
        write_if_changed(options.texts / str(each.route["id"]), each.text.encode())
        write_if_changed(options.routes / f"{each.route['id']}.json", json.dumps(each.route).encode())
    if maps:
        write_if_changed(options.routes / f"{options.chapter.stem}.svg", sheet(maps).encode())


def make_islands(options):
    options.texts.mkdir(parents=True, exist_ok=True)
    for island in read_islands(options.content):
        write_if_changed(options.texts / str(island.chapter), island_text(island).encode())
    for island in read_crazy_islands(options.content):
        write_if_changed(options.texts / str(map_id(island)), crazy_island_text(island).encode())


def pack_ghosts(options):
    """Those of a changed map are still better than none: without any, no race can be started."""
    recordings = list(read_recordings(options.content))
    for old in stale(recordings, read_routes(options.routes)):
        print(f"The map of track {old.track} has changed since its ghosts: tools/drive --ghosts {old.track}")
    write_if_changed(options.out, database(recordings))


def compare(options):
    if mistakes := list(alike_mistakes(read_routes(options.routes).values())):
        raise ContentError("\n".join(mistakes))


def print_toll(options):
    routes = read_routes(options.routes)
    print(*toll(options.content, routes, read_measurements(options.content, routes), options.driver), sep="\n")


def main():
    parser = argparse.ArgumentParser(prog="maps")
    commands = parser.add_subparsers(required=True)

    command = commands.add_parser("make", help="write a chapter's map texts, route files and sheet")
    command.add_argument("chapter", type=Path)
    command.add_argument("--content", type=Path, required=True)
    command.add_argument("--texts", type=Path, required=True)
    command.add_argument("--routes", type=Path, required=True)
    command.set_defaults(run=make)

    command = commands.add_parser("islands", help="write every chapter's lobby map")
    command.add_argument("--content", type=Path, required=True)
    command.add_argument("--texts", type=Path, required=True)
    command.set_defaults(run=make_islands)

    command = commands.add_parser("ghosts", help="write the database of recorded races")
    command.add_argument("--content", type=Path, required=True)
    command.add_argument("--routes", type=Path, required=True)
    command.add_argument("--out", type=Path, required=True)
    command.set_defaults(run=pack_ghosts)

    command = commands.add_parser("compare", help="find stages that play alike")
    command.add_argument("--routes", type=Path, required=True)
    command.set_defaults(run=compare)

    command = commands.add_parser("toll", help="print how quick each chapter is, and what its deaths come from")
    command.add_argument("--content", type=Path, required=True)
    command.add_argument("--routes", type=Path, required=True)
    command.add_argument("--driver", default="casual")
    command.set_defaults(run=print_toll)

    options = parser.parse_args()
    try:
        options.run(options)
    except ContentError as error:
        sys.exit(str(error))


main()
