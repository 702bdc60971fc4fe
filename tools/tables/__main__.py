"""The command line: `python3 -m tables`, run in tools/ by cmake/package/Tables.cmake."""

import argparse
import subprocess
import sys
from pathlib import Path

from . import agreement, outputs
from .compiler import compile_content
from .source import ContentError


def make(build, options):
    options.out.mkdir(parents=True, exist_ok=True)
    outputs.write_if_changed(options.out / "zelkin", outputs.database(build))
    outputs.write_if_changed(options.out / "GameTable.bytes", outputs.game_table(build, options.flatc, options.schema))
    outputs.write_if_changed(options.out / "l10n", outputs.localisation(build))


def check(build, options):
    printed = subprocess.run([options.facts], check=True, stdout=subprocess.PIPE, encoding="utf-8").stdout
    keys = agreement.key_mistakes(build, options.code, options.content / "templates")
    if mistakes := [*agreement.balance_mistakes(build, printed), *keys]:
        raise ContentError("\n".join(mistakes))


def main():
    parser = argparse.ArgumentParser(prog="tables")
    parser.add_argument("content", type=Path)
    commands = parser.add_subparsers(required=True)

    command = commands.add_parser("make", help="write the three packaged files")
    command.add_argument("--flatc", default="flatc")
    command.add_argument("--schema", type=Path, required=True)
    command.add_argument("--out", type=Path, required=True)
    command.add_argument("--routes", type=Path, help="where tools/maps has put the route files")
    command.set_defaults(run=make)

    command = commands.add_parser("check", help="compare the sources with the server's balance and the keys in use")
    command.add_argument("--facts", type=Path, required=True, help="the program balance_facts")
    command.add_argument("--code", type=Path, required=True)
    command.set_defaults(run=check, routes=None)

    options = parser.parse_args()
    try:
        options.run(compile_content(options.content, options.routes), options)
    except ContentError as error:
        sys.exit(str(error))


main()
