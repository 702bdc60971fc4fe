"""Reads a file of stages, with what adventure.yaml and the shared files of content/maps say about its stages."""

import re
from collections import Counter
from dataclasses import dataclass
from pathlib import Path
from types import SimpleNamespace

from tables import source
from tables.adventure import stages_of
from tables.modes import CRAZY_STAGE_MAPS, RACE_STAGE_MAPS
from tables.par import par_of
from tables.source import ContentError
from tables.texts import Text

from .geometry import HEADINGS
from .lessons import read_lessons
from .look import Look
from .notation import IDEAS, RHYTHM
from .soundtrack import Soundtrack
from .words import WORDS

RATE_BY_PLACE = (10, 5, 0, 0, 15, 0, -5, -5, -15, -5)  # added to the chapter's clear rate
BEST_RATE = 99
BREATHER = 5
LONGEST_PHRASE = 8  # strokes


class Templates:
    """The names that a chapter's map texts may use. Its `palette` is one of templates/World/Chapters/."""

    def __init__(self, content, chapter, palette=None):
        self._own = {"{chapter}": f"{chapter:02}", "{palette}": palette or f"C{chapter:02}"}
        rows = (content / "maps/TemplateKeys.txt").read_text(encoding="utf-8").splitlines()
        keyed = [row.split() for row in rows if not row.startswith("#")]
        if twin := next((key for key, count in Counter(key for key, _ in keyed).items() if count > 1), None):
            raise ContentError(f"maps/TemplateKeys.txt: the key '{twin}' stands there twice")  # no stage would start
        self._keys = {name: key for key, name in keyed}
        self._files = {path.stem for path in (content / "templates").rglob("[GP]*.yaml")}

    def key(self, name):
        return self._keys.get(name, name)

    def filled(self, name):
        for part, value in self._own.items():
            name = name.replace(part, value)
        return name

    def known(self, name, place):
        """A name with a part that is the chapter's own is one of a family, which only the game can vouch for."""
        if (whole := self.filled(name)) != name:
            return whole
        place.require(name in self._keys or name in self._files,
                      f"there is no template '{name}' in TemplateKeys.txt or templates/")
        return name

    def read(self, node):
        return self.known(node.string(), node)


@dataclass(frozen=True)
class Mode:
    """The maps beside the adventure, whose ids follow from their file's number and their place in it."""

    name: str
    base: int
    step: int  # from file to file
    places: int
    seconds: int  # a usual run
    measured_by: str  # the driver whose clear rate `clearRate` is
    flags_apart: int  # blocks

    def ids(self, number):
        return [self.base + self.step * number + place for place in range(1, self.places + 1)]


CRAZY = Mode("crazy", CRAZY_STAGE_MAPS, step=10, places=4, seconds=32, measured_by="keen", flags_apart=100)
RACE = Mode("race", RACE_STAGE_MAPS - 1000, step=1000, places=8, seconds=45, measured_by="casual", flags_apart=40)
MODES = {mode.name: mode for mode in (CRAZY, RACE)}
CRAZY_OBSTACLES = 0  # as a chapter's number: those of templates/Obstacles/C00/ serve all crazy chapters


class Area:
    """How a place looks: a `look`, and the templates that are put in place of the usual ones."""

    def __init__(self, content, number, fields, has_stages, palette=None):
        self.number, self.templates = number, Templates(content, number, palette)
        self.look = self._look(content, fields.look, has_stages)
        self._dress = {}
        self._wear(fields.dress)

    @classmethod
    def of(cls, content, node):
        """That of a chapter of the adventure, by its file's name."""
        path = content / f"maps/{node.string()}.yaml"
        node.require(re.fullmatch(r"chapter[0-9]{2}", path.stem) and path.exists(), f"there is no {path.name}")
        root = source.load(path)
        return cls(content, int(path.stem[-2:]), SimpleNamespace(look=root.field("look"), dress=root.field("dress")), True)

    def _look(self, content, node, has_stages):
        """`like` names a file with a look that this one adds to."""
        like = node.field("like")
        if not like:
            return Look(node, self.templates, has_stages)
        look = Look(source.load(content / f"maps/{like.string()}.yaml"), self.templates, has_stages)
        look.add(node.fields("like", Look.THINGS))
        return look

    def _wear(self, dress):
        self._dress |= {word.string(): self.templates.read(name) for word, name in _pairs(dress)
                        if word.look_up(WORDS | {"boss": True}, "word")}

    def dress(self, word, usual, stroke):
        """The template of a word in this place."""
        if wished := stroke.name("is"):
            return self.templates.known(wished, stroke)
        return self._dress.get(word) or self.templates.filled(usual)


class Chapter:
    """A file of stages: a chapter of the adventure or of the crazy mode, or a set of race tracks."""

    def __init__(self, path, content):
        self.content = content = Path(content)
        root = source.load(path)
        named = re.fullmatch(r"(chapter|crazy|race)([0-9]{2})", Path(path).stem)
        self.mode = named and MODES.get(named[1])  # none for the adventure
        own = "" if self.mode else " lobby" if named else " standsInFor"
        fields = root.fields("clearRate" + " look" * (not self.is_race), "new dress phrases stages" + own)
        root.require(named or fields.standsInFor, "a file of stages is named like chapter01.yaml")
        self.number = int(named[2]) if named else fields.standsInFor.integer()
        self.clear_rate = fields.clearRate.integer(1, 100)
        if self.is_crazy:
            self.area = Area(content, CRAZY_OBSTACLES, fields, True, palette=f"K{self.number:02}")
        elif not self.is_race:  # where each track has its own
            self.area = Area(content, self.number, fields, has_stages=bool(fields.stages))
        self.lessons = read_lessons(content / "maps/lessons.yaml")
        self.new = {word.string() for word in fields.new.list()
                    if word.look_up(dict.fromkeys([*WORDS, *IDEAS.values(), RHYTHM], True), "word or idea")} if fields.new else set()
        self.phrases = dict(map(_phrase, _pairs(fields.phrases)))

        self.adventure = source.load(content / "tables/adventure.yaml")
        listed = self.adventure.field("chapters").list()
        self.soundtrack = Soundtrack(content, [Text.read(each.field("name")).wordings[0] for each in listed])
        names = [name.string() for name, _ in _pairs(fields.stages)]
        if self.mode:
            self.ids = self.mode.ids(self.number)
        else:
            root.require(1 <= self.number <= len(listed), f"adventure.yaml has no chapter {self.number}")
            chapter = [Text.read(name).wordings[0] for name in stages_of(self.adventure, self.number)]
            self.ids = [(self.number - 1) * len(chapter) + place for place in range(1, len(chapter) + 1)]
            names = chapter if named else names
        # Other stages than the adventure's are named here, and take their places in the order written.
        root.require(len(names) <= len(self.ids), f"it has {len(self.ids)} stages at most")
        places = {name: place for place, name in enumerate(names, 1)}
        self.stages = [Stage(self, name.look_up(places, "stage in this chapter of tables/adventure.yaml named"), name, entry)
                       for name, entry in _pairs(fields.stages)]

    @property
    def taps_apart(self):
        """Blocks from one thing to tap to the next, at least."""
        return 2 if self.mode or self.number > 5 else 3 if self.number > 2 else 4

    @property
    def is_crazy(self):
        return self.mode is CRAZY

    @property
    def is_race(self):
        return self.mode is RACE

    @property
    def has_long_runs(self):
        """Of taps that are only 2 apart."""
        return self.is_crazy or (not self.mode and self.number >= 18)


class Stage:
    def __init__(self, chapter, place, name, entry):
        self.chapter, self.place, self.node, self.name = chapter, place, name, name.string()
        self.lessons, self.phrases = chapter.lessons, chapter.phrases
        self.id, mode = chapter.ids[place - 1], chapter.mode
        self.is_boss = not mode and self.id == chapter.ids[-1]
        self.is_breather = not mode and place == BREATHER
        self.target = chapter.clear_rate if mode else min(chapter.clear_rate + RATE_BY_PLACE[place - 1], BEST_RATE)
        self.seconds = mode.seconds if mode else par_of(chapter.adventure, chapter.number, place)["seconds"]

        fields = entry.fields("idea start scenery route" + " ring" * self.is_boss + " look" * chapter.is_race, "forks")
        self.area = Area.of(chapter.content, fields.look) if chapter.is_race else chapter.area
        scenery = fields.scenery.fields("seed verge clumps", "colour weather music ambience")
        self.dress, self.look = self.area.dress, self.area.look
        if scenery.colour:
            self.look = self.look.coloured(scenery.colour.string())
        self.heading = fields.start.look_up(HEADINGS, "heading")
        self.route, self.ring = fields.route, getattr(fields, "ring", None)
        self.forks = {name.string(): lines for name, lines in _pairs(fields.forks)}
        self.scenery = self.look.scenery(scenery)
        self.sound = chapter.soundtrack.of(self.area.number, "boss" if self.ring else mode and mode.name, scenery)


def _pairs(node):
    return node.pairs() if node else []


def _phrase(pair):
    name, text = pair
    name.require(re.fullmatch(r"[a-z]+", name.string()) and name.string() not in WORDS, "not a name for a phrase")
    text.require(len(re.sub(r"\(.*?\)", "", text.string()).split()) <= LONGEST_PHRASE,
                 "a phrase is a few taps, never half a stage")
    return name.string(), text.string()
