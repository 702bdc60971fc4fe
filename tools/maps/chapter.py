"""Reads a chapter's file, with what adventure.yaml and the shared files of content/maps say about its stages."""

import re
from pathlib import Path

from tables import source
from tables.par import par_of
from tables.texts import Text

from .geometry import HEADINGS
from .lessons import read_lessons
from .look import Look
from .soundtrack import Soundtrack
from .words import WORDS

RATE_BY_PLACE = (10, 5, 0, 0, 15, 0, -5, -5, -15, -5)  # added to the chapter's clear rate
BEST_RATE = 99
BREATHER = 5
LONGEST_PHRASE = 8  # strokes


class Templates:
    """The names that a chapter's map texts may use."""

    def __init__(self, content, chapter):
        self._chapter = f"{chapter:02}"
        rows = (content / "maps/TemplateKeys.txt").read_text(encoding="utf-8").splitlines()
        self._keys = {name: key for key, name in (row.split() for row in rows if not row.startswith("#"))}
        self._files = {path.stem for path in (content / "templates").rglob("P*.yaml")}

    def key(self, name):
        return self._keys.get(name, name)

    def known(self, name, place):
        """A name that holds "{chapter}" is one of a family, which only the game can vouch for."""
        if "{chapter}" in name:
            return name.replace("{chapter}", self._chapter)
        place.require(name in self._keys or name in self._files, f"there is no template '{name}'")
        return name

    def read(self, node):
        return self.known(node.string(), node)


class Chapter:
    def __init__(self, path, content):
        content = Path(content)
        root = source.load(path)
        named = re.fullmatch(r"chapter([0-9]{2})", Path(path).stem)
        fields = root.fields("clearRate look", "new dress phrases stages" + (" lobby" if named else " standsInFor"))
        root.require(named or fields.standsInFor, "a chapter's file is named like chapter01.yaml")
        self.number = int(named[1]) if named else fields.standsInFor.integer()
        self.clear_rate = fields.clearRate.integer(1, 100)
        self.templates = Templates(content, self.number)
        self.look = Look(fields.look, self.templates, has_stages=bool(fields.stages))
        self.lessons = read_lessons(content / "maps/lessons.yaml")
        self.new = {word.string() for word in fields.new.list() if word.look_up(WORDS, "word")} if fields.new else set()
        self.dress = {word.string(): self.templates.read(name) for word, name in _pairs(fields.dress)
                      if word.look_up(WORDS | {"boss": True}, "word")}
        self.phrases = dict(map(_phrase, _pairs(fields.phrases)))

        self.adventure = source.load(content / "tables/adventure.yaml")
        listed = self.adventure.field("chapters").list()
        root.require(1 <= self.number <= len(listed), f"adventure.yaml has no chapter {self.number}")
        self.soundtrack = Soundtrack(content, [Text.read(each.field("name")).wordings[0] for each in listed])
        names = [Text.read(name).wordings[0] for name in listed[self.number - 1].field("stages").list()]
        self.ids = [(self.number - 1) * len(names) + place for place in range(1, len(names) + 1)]
        if not named:  # its stages have names of their own, and take the places in their order
            root.require(len(_pairs(fields.stages)) <= len(names), f"a chapter has {len(names)} stages")
            names = [name.string() for name, _ in _pairs(fields.stages)]
        places = {name: place for place, name in enumerate(names, 1)}
        self.stages = [Stage(self, name.look_up(places, "stage of this chapter named"), name, entry)
                       for name, entry in _pairs(fields.stages)]


class Stage:
    def __init__(self, chapter, place, name, entry):
        self.chapter, self.place, self.node, self.name = chapter, place, name, name.string()
        self.look, self.lessons, self.phrases = chapter.look, chapter.lessons, chapter.phrases
        self.id = chapter.ids[place - 1]
        self.target = min(chapter.clear_rate + RATE_BY_PLACE[place - 1], BEST_RATE)
        self.par = par_of(chapter.adventure, chapter.number, place)
        self.is_breather = place == BREATHER

        fields = entry.fields("idea start scenery route" + (" ring" if self.id == chapter.ids[-1] else ""), "forks")
        self.heading = fields.start.look_up(HEADINGS, "heading")
        self.route, self.ring = fields.route, getattr(fields, "ring", None)
        self.forks = {name.string(): lines for name, lines in _pairs(fields.forks)}
        scenery = fields.scenery.fields("seed verge clumps", "weather music ambience")
        self.scenery = chapter.look.scenery(scenery)
        self.sound = chapter.soundtrack.of(chapter.number, "boss" if self.ring else None, scenery)

    def dress(self, word, usual, stroke):
        """The template of a word in this place."""
        name = stroke.name("is") or self.chapter.dress.get(word) or usual.format(chapter=f"{self.chapter.number:02}")
        return name if name == usual else self.chapter.templates.known(name, stroke)


def _pairs(node):
    return node.pairs() if node else []


def _phrase(pair):
    name, text = pair
    name.require(re.fullmatch(r"[a-z]+", name.string()) and name.string() not in WORDS, "not a name for a phrase")
    text.require(len(re.sub(r"\(.*?\)", "", text.string()).split()) <= LONGEST_PHRASE,
                 "a phrase is a few taps, never half a stage")
    return name.string(), text.string()
