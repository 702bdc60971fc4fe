"""content/maps/soundtrack.yaml: the tune and the ambience of every chapter and mode."""

from dataclasses import dataclass, replace

from tables import source

AMBIENCES = {name: number for number, name in enumerate("none city desert forest rain river sea".split(), -1)}
MODES = ("boss", "crazy", "race")


@dataclass(frozen=True)
class Sound:
    music: str = ""
    ambience: int = AMBIENCES["none"]


class Soundtrack:
    """The whole file is checked, also for chapters that have no stages yet."""

    def __init__(self, content, chapter_names):
        self._tunes = {path.stem: path.stem for path in sorted((content / "sounds").glob("BGM_*.abc"))}
        fields = source.load(content / "maps/soundtrack.yaml").fields(" ".join(("chapters", *MODES)))
        rows = fields.chapters.pairs()
        fields.chapters.require([name.string() for name, _ in rows] == chapter_names,
                                "these are not the chapters of adventure.yaml, in their order")
        self._chapters = [Sound(**self._choices(row.fields("music ambience"))) for _, row in rows]
        self._modes = {mode: self._choices(getattr(fields, mode).fields("music", "ambience")) for mode in MODES}

    def of(self, chapter, mode, scenery):
        """A stage's own `scenery` goes before its mode, if it has one, and that before its chapter. The crazy mode's is 0."""
        usual = self._chapters[chapter - 1] if chapter else Sound()
        return replace(usual, **self._modes.get(mode, {}) | self._choices(scenery))

    def _choices(self, fields):
        return {key: node.look_up(table, key) for key, table in (("music", self._tunes), ("ambience", AMBIENCES))
                if (node := getattr(fields, key))}
