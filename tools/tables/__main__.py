"""The command line: `python3 -m tables`, run in tools/ by cmake/package/Tables.cmake."""

import argparse
import sys
from pathlib import Path

from . import outputs
from .compiler import compile_content
from .source import ContentError


def make(build, options):
    options.out.mkdir(parents=True, exist_ok=True)
    outputs.write_if_changed(options.out / "zelkin", outputs.database(build))
    outputs.write_if_changed(options.out / "GameTable.bytes", outputs.game_table(build, options.flatc, options.schema))
    outputs.write_if_changed(options.out / "l10n", outputs.localisation(build))


def main():
    parser = argparse.ArgumentParser(prog="tables")
    parser.add_argument("content", type=Path)
    commands = parser.add_subparsers(required=True)

    command = commands.add_parser("make", help="write the three packaged files")
    command.add_argument("--flatc", default="flatc")
    command.add_argument("--schema", type=Path, required=True)
    command.add_argument("--out", type=Path, required=True)
    command.set_defaults(run=make)

    options = parser.parse_args()
    try:
        options.run(compile_content(options.content), options)
    except ContentError as error:
        sys.exit(str(error))


main()
