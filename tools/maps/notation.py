"""Splits the lines of a route into strokes: `5c`, `L`, `gap1-1`, `ferry(right 3, 2s)`."""

import re

from tables.source import ContentError

_STROKE = re.compile(r"\s*(?P<word>[A-Za-z]*)(?P<measure>[^\s()]*)(?:\((?P<settings>[^()]*)\))?(?:\s+|$)")
_NUMBER = r"-?[0-9]+(?:\.[0-9]+)?"

# What a chapter may be about besides a word: by a word or setting that it goes with.
FORK = "fork"
RHYTHM = "rhythm"  # taps that are only 2 apart
IDEAS = {"L": "turn", "R": "turn", "air": "air", "or": FORK, "into": FORK, "as": "trap"}


class Stroke:
    """A word as it was written: `measure` is what follows its letters. A bare number has the word "road"."""

    def __init__(self, match, node, phrase):
        self.text, self.word, self.measure = match[0].strip(), match["word"] or "road", match["measure"]
        self.node, self._phrase = node, phrase
        self._unread = {}
        self.ideas = {self.word, IDEAS.get(self.word, self.word)}
        for setting in filter(None, map(str.strip, (match["settings"] or "").split(","))):
            name, _, value = setting.partition(" ")
            if re.fullmatch(_NUMBER + "s", setting):
                name, value = "seconds", setting[:-1]
            self.require(name not in self._unread, f"'{name}' is set twice")
            self._unread[name] = value.strip()
            self.ideas |= {IDEAS.get(name, self.word)}

    def blame(self, reason):
        return f"{self.node.place}: {self.text}{f' in {self._phrase}' if self._phrase else ''}: {reason}"

    def require(self, condition, reason):
        if not condition:
            raise ContentError(self.blame(reason))

    def has(self, setting):
        return setting in self._unread

    def flag(self, name):
        return self._unread.pop(name, None) is not None

    def name(self, setting, default=None):
        value = self._unread.pop(setting, default)
        self.require(value != "", f"'{setting}' needs a value")
        return value

    def names(self, setting):
        value = self.name(setting)
        self.require(value, f"'{setting}' is missing")
        return value.split()

    def number(self, setting, default=0):
        value = self.name(setting)
        self.require(value is None or re.fullmatch(_NUMBER + "s?", value), f"'{value}' is not a number")
        return default if value is None else float(value.rstrip("s"))

    def subject(self, table, what):
        """The first setting, which names an entry of `table`: `coach(turn)`."""
        name = next(iter(self._unread), "")
        self.require(name in table, f"there is no {what} '{name}'")
        del self._unread[name]
        return table[name]

    def offset(self):
        """The settings that point somewhere, as arguments of `Pose.moved`."""
        return {way: self.number(way) - self.number(opposite)
                for way, opposite in (("ahead", "back"), ("right", "left"), ("up", "down"))}

    def require_all_read(self):
        self.require(not self._unread, f"'{next(iter(self._unread), '')}' is no setting of this word")


def read_strokes(lines, phrases):
    """The strokes of a list of lines, with the phrases written out. A mistake in a phrase is laid to its use."""
    return [stroke for line in lines.list() for stroke in _split(line.string(), line, phrases, "")]


def _split(text, node, phrases, phrase):
    at = 0
    while at < len(text):
        match = _STROKE.match(text, at)
        node.require(match and match.end() > at, f"cannot read '{text[at:]}'")
        at, name = match.end(), match[0].strip()
        if name in phrases:
            node.require(not phrase, f"the phrase '{phrase}' holds another")
            yield from _split(phrases[name], node, phrases, name)
        else:
            yield Stroke(match, node, phrase)
