"""Checks the two rules of src/ that no compiler does. Usage: check_house.py FOLDER"""

import re
import sys
from pathlib import Path

# The lower rooms and what each may include. The rest call each other in circles.
GROUND = {"engine", "Common.h", "Rooms.h", "core", "enginekit", "storage", "constants", "model", "services"}
MAY_INCLUDE = {"engine": {"engine"}, **dict.fromkeys(["core", "enginekit", "storage", "constants", "model"], GROUND)}

INCLUDE = re.compile(r'^#include "([^"]+)"', re.MULTILINE)
STATIC = re.compile(r"^ *(?:static )?inline (?!const |constexpr )([^;]*);", re.MULTILINE)


def upward_includes(room, text):
    for path in INCLUDE.findall(text):
        if room in MAY_INCLUDE and path.split("/")[0] not in MAY_INCLUDE[room]:
            yield f'{room}/ lies below "{path}" and may not include it'


def static_variables(text):
    for declaration in STATIC.findall(text):
        while (plainer := re.sub(r"<[^<>]*>", "", declaration)) != declaration:
            declaration = plainer
        if "(" not in declaration.split("=")[0]:
            yield from re.findall(r"(\w+)\s*(?:,|$)", re.sub(r"\{.*\}|\(.*\)|=[^,]*", "", declaration, flags=re.DOTALL))


def forgotten_statics(file, text):
    rooms = (folder / "Room.cpp" for folder in file.parents)
    listed = next((re.findall(r"\w+", room.read_text()) for room in rooms if room.exists()), [])
    for name in static_variables(text):
        if name not in listed:
            yield f"'{name}' would outlive its session: name it in the Room.cpp of its room"


def mistakes(top):
    for file in sorted([*top.rglob("*.h"), *top.rglob("*.cpp")]):
        room, text = file.relative_to(top).parts[0], file.read_text()
        for mistake in [*upward_includes(room, text), *forgotten_statics(file, text)]:
            yield f"{file}: {mistake}"


if __name__ == "__main__":
    sys.exit("\n".join(mistakes(Path(sys.argv[1]))) or None)
