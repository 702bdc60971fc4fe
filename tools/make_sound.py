"""Turns a recipe (.sox) or a tune (.abc) into an Ogg file, the same bytes every time: make_sound.py SOURCE TARGET.

content/README.md describes both formats.
"""

import re
import subprocess
import sys
import tempfile
from pathlib import Path

RATE = "44100"
SOUND_FONT = "/usr/share/sounds/sf2/TimGM6mb.sf2"
FLOATS = ["-e", "floating-point", "-b", "32"]


def run(place, *command):
    """Gives what the command printed; when it fails, names the place in the source and stops."""
    result = subprocess.run(command, stdout=subprocess.PIPE, stderr=subprocess.STDOUT, text=True)
    if result.returncode != 0:
        sys.exit(f"{place}: {result.stdout.strip()}")
    return result.stdout


def sox(place, *arguments):
    run(place, "sox", "-R", *arguments)  # -R: the same noise and the same serial number in every run


def mixed(files):
    return ["-m", *files] if len(files) > 1 else files


def make_effect(source, target, scratch):
    layers, finish, finish_place = [], [], source
    for number, line in enumerate(source.read_text().splitlines(), 1):
        words = re.sub(r"(^|\s)#.*", "", line).split()
        if words[:1] == ["all:"]:
            finish, finish_place = words[1:], f"{source}:{number}"
        elif words:
            layers.append(scratch / f"{number}.wav")
            sox(f"{source}:{number}", "-r", RATE, "-c", "1", "-n", *FLOATS, layers[-1], *words)
    sox(finish_place, *mixed(layers), "-C", "5", target, *finish)


def make_tune(source, target, scratch):
    notes, played = scratch / "notes.mid", scratch / "played.wav"
    printed = run(source, "abc2midi", source, "-o", notes)
    if mistake := re.search(r"(?:Error|Warning) in line-char (\d+)-\d+ : (.*)", printed):
        sys.exit(f"{source}:{mistake[1]}: {mistake[2]}")
    run(source, "fluidsynth", "-niq", "-r", RATE, "-O", "float", "-C", "0", "-F", played, SOUND_FONT, notes)

    parts, trim = [played], ["reverse", "silence", "1", "0.01", "-66d", "reverse"]
    if loop := re.search(r"^% *loop: *([\d.]+)", source.read_text(), re.MULTILINE):
        # What rings on after the last bar sounds under the first, so the seam cannot be heard.
        parts, trim = [scratch / "body.wav", scratch / "tail.wav"], []
        sox(source, played, parts[0], "trim", "0", loop[1])
        sox(source, played, parts[1], "trim", loop[1])
    sox(source, *mixed(parts), "-C", "3", target, "gain", "-n", "-4", *trim)


if __name__ == "__main__":
    source, target = map(Path, sys.argv[1:])
    with tempfile.TemporaryDirectory() as folder:
        (make_tune if source.suffix == ".abc" else make_effect)(source, target, Path(folder))
