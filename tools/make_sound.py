"""Turns recipes (.sox) or a tune (.abc) into Ogg files, the same bytes every time: make_sound.py SOURCE FOLDER.

content/README.md describes both formats.
"""

import itertools
import math
import operator
import re
import subprocess
import sys
import tempfile
from array import array
from dataclasses import dataclass, field
from fractions import Fraction
from pathlib import Path

RATE = 44100
SOUND_FONT = "/usr/share/sounds/sf2/TimGM6mb.sf2"
TICKS_A_WHOLE_NOTE = 1920  # as abc2midi writes
NOTE = re.compile(r"([A-G])(#?)(\d)|-")

# Every sound is brought to its level here, in dB below full scale: an effect by its loudest tenth of a second as the
# ear weighs it, which hardly hears what is low, and what goes on behind the others by its average.
EFFECT_LEVEL, BACKGROUND_LEVEL = -17, -27
BACKGROUND = ("BGM_", "AS_", "GridVamp")
HIGHEST_PEAK = 0.77
A_WEIGHTING = "highpass -1 20.6 highpass -1 20.6 highpass -1 108 highpass -1 738 lowpass -1 12194 gain 2".split()


def run(place, *command, given=b""):
    """Gives what the command printed; when it fails, names the place in the source and stops."""
    result = subprocess.run(list(map(str, command)), input=given, capture_output=True)
    if result.returncode != 0:
        sys.exit(f"{place}: {(result.stderr or result.stdout).decode().strip()}")
    return result.stdout


def raw(channels):
    return ["-t", "f32", "-r", RATE, "-c", channels, "-"]


def sox(place, effects, samples=None):
    """One channel through a chain of effects. -R: the same noise in every run."""
    source, given = (raw(1), samples.tobytes()) if samples else (["-r", RATE, "-c", 1, "-n"], b"")
    return array("f", run(place, "sox", "-R", *source, *raw(1), *effects, given=given))


@dataclass
class Recipe:
    place: str
    layers: list = field(default_factory=list)  # of (place, words)
    finish: list = field(default_factory=list)
    level: float = 0
    loop: float = 0


def number(place, words):
    """The one that follows a keyword."""
    if len(words) != 2 or not re.fullmatch(r"[-+]?\d+(\.\d+)?", words[1]):
        sys.exit(f"{place}: '{words[0]}' takes one number")
    return float(words[1])


def read_recipes(source):
    """By name. A file without headings is one recipe, named like the file."""
    recipes, name = {}, source.stem
    for row, line in enumerate(source.read_text().splitlines(), 1):
        place, words = f"{source}:{row}", re.sub(r"(^|\s)#.*", "", line).split()
        if not words:
            continue
        if words[0].startswith("["):
            name = words.pop(0).strip("[]")
        recipe = recipes.setdefault(name, Recipe(place))
        if words[:1] == ["all:"]:
            recipe.finish = words[1:]
        elif words[:1] in (["level:"], ["loop:"]):
            setattr(recipe, words[0][:-1], number(place, words))
        elif words:
            recipe.layers.append((place, words))
    return recipes


# Starting sox costs more than most of its work here, so plain arithmetic on samples is done in place.

def add(onto, samples, start=0):
    end = start + len(samples)
    onto.frombytes(bytes(onto.itemsize * max(0, end - len(onto))))
    onto[start:end] = array("f", map(operator.add, onto[start:end], samples))


def scaled(samples, factor):
    return array("f", [sample * factor for sample in samples])


def peak(samples):
    return max(max(samples), -min(samples))


def transposed(samples, note):
    """From C5, as a tape that runs faster or slower."""
    letter, sharp, octave = NOTE.fullmatch(note).groups()
    speed = 2 ** (("C D EF G A B".index(letter) + len(sharp)) / 12 + int(octave) - 5)
    places = (step * speed for step in range(int((len(samples) - 1) / speed)))
    return array("f", [samples[(i := int(at))] * (1 - at % 1) + samples[i + 1] * (at % 1) for at in places])


class Kitchen:
    def __init__(self, instruments):
        self.instruments = read_recipes(instruments)
        self.notes = {}

    def cook(self, recipe):
        mix = array("f")
        for place, (first, *words) in recipe.layers:
            add(mix, sox(place, [first, *words]) if first == "synth" else self.play(place, first, words))
        if not any(mix):
            sys.exit(f"{recipe.place}: this recipe makes no sound")
        mix = scaled(mix, 0.7 / peak(mix))
        return sox(recipe.place, recipe.finish, mix) if recipe.finish else mix

    def note(self, instrument, note):
        if (instrument, note) not in self.notes:
            self.notes[instrument, note] = (self.cook(self.instruments[instrument]) if note == "C5"
                                            else transposed(self.note(instrument, "C5"), note))
        return self.notes[instrument, note]

    def play(self, place, instrument, words):
        if instrument not in self.instruments:
            sys.exit(f"{place}: '{instrument}' is neither 'synth' nor an instrument")
        notes = list(itertools.takewhile(NOTE.fullmatch, words))
        effects, numbers = words[len(notes):], {"every": 0.07, "gain": 0, "pad": 0}
        while effects and effects[0] in numbers:
            numbers[effects[0]], effects = number(place, effects[:2]), effects[2:]

        line = array("f")
        for beat, note in enumerate(notes or ["C5"]):
            if note != "-":
                add(line, self.note(instrument, note), round(beat * numbers["every"] * RATE))
        line = array("f", [0]) * round(numbers["pad"] * RATE) + scaled(line, 10 ** (numbers["gain"] / 20))
        return scaled(sox(place, effects, scaled(line, 1 / 8)), 8) if effects else line  # sox would clip a chord


def seconds_of_bars(tune, notes):
    """To the end of the last bar in which a note begins."""
    header = re.search(r"^M:(\d+/\d+)$.*?^Q:(\d+/\d+)=(\d+)$", tune.read_text(), re.MULTILINE | re.DOTALL)
    if not header:
        sys.exit(f"{tune}: a tune needs a metre like M:3/4, and after it a tempo like Q:1/4=120")
    bar, beat, beats_a_minute = map(Fraction, header.groups())
    starts = re.findall(rb"^(\d+) ", run(tune, "midi2abc", notes, "-midigram"), re.MULTILINE)
    bars = max(map(int, starts)) // (bar * TICKS_A_WHOLE_NOTE) + 1
    return float(bars * bar / beat * 60 / beats_a_minute)


def perform(tune):
    """The samples, left and right in turn, and how many seconds of them are the tune's bars."""
    with tempfile.TemporaryDirectory() as scratch:
        notes, played = Path(scratch, "notes.mid"), Path(scratch, "played.raw")
        printed = run(tune, "abc2midi", tune, "-o", notes).decode()
        if mistake := re.search(r"(?:Error|Warning) in line-char (\d+)-\d+ : (.*)", printed):
            sys.exit(f"{tune}:{mistake[1]}: {mistake[2]}")
        run(tune, "fluidsynth", "-niq", "-r", RATE, "-T", "raw", "-O", "float", "-C", 0, "-F", played, SOUND_FONT, notes)
        return array("f", played.read_bytes()), seconds_of_bars(tune, notes)


def looped(samples, length):
    """What rings on after the end sounds under the beginning, so the seam cannot be heard."""
    lap = samples[:length] + array("f", [0]) * (length - len(samples))
    for start in range(length, len(samples), length):
        add(lap, samples[start:start + length])
    return lap


def trimmed(samples, channels):
    floor = peak(samples) / 1000
    last = next(i for i in reversed(range(len(samples))) if abs(samples[i]) > floor)
    return samples[:(last // channels + 1) * channels]


def average(samples):
    some = samples[::7]
    return 10 * math.log10(sum(map(operator.mul, some, some)) / len(some))


def loudest(samples, channels):
    heard = array("f", run("A weighting", "sox", *raw(channels), *raw(channels), *A_WEIGHTING, given=samples.tobytes()))
    window = RATE // 10 * channels
    sums = [0] * window + list(itertools.accumulate(map(operator.mul, heard, heard)))
    return 10 * math.log10(max(map(operator.sub, sums[window:], sums)) / window)


def master(recipe, samples, channels, target):
    samples = looped(samples, round(recipe.loop * RATE) * channels) if recipe.loop else trimmed(samples, channels)
    if target.name.startswith(BACKGROUND):
        gain = BACKGROUND_LEVEL - average(samples)
    else:
        gain = min(EFFECT_LEVEL - loudest(samples, channels) + recipe.level, 20 * math.log10(HIGHEST_PEAK / peak(samples)))
    quality = 5 if channels == 1 else 3
    run(recipe.place, "sox", "-R", *raw(channels), "-C", quality, target, "gain", f"{gain:.2f}", given=samples.tobytes())


def make_sounds(source, folder):
    if source.suffix == ".abc":
        samples, seconds = perform(source)
        loops = re.search(r"^% *loop\b", source.read_text(), re.MULTILINE)
        return master(Recipe(source, loop=seconds if loops else 0), samples, 2, folder / f"{source.stem}.ogg")
    kitchen = Kitchen(source.with_name("Instruments.sox"))
    for name, recipe in read_recipes(source).items():
        master(recipe, kitchen.cook(recipe), 1, folder / f"{name}.ogg")


if __name__ == "__main__":
    make_sounds(*map(Path, sys.argv[1:]))
