"""Texts in all languages, and the catalogue of keys that becomes "l10n"."""

import re

from .source import Unique

COMPLETE = ("en", "ko")
IN_TRANSLATION = ()  # a text may still lack these, and is then in English
LANGUAGES = COMPLETE + IN_TRANSLATION

_PLACE = re.compile(r"\{(\w+)(?:[,:][^{}]*)?\}")


class Text:
    """One wording for each language, written "English | 한국어".

    "{0}" is an argument that the game fills in; "{name}" is a place that `fill` closes while building.
    """

    def __init__(self, wordings, node):
        self.wordings = tuple(wordings)
        self.node = node

    @classmethod
    def read(cls, node):
        wordings = [wording.strip() for wording in node.string().split("|")]
        node.require(len(COMPLETE) <= len(wordings) <= len(LANGUAGES) and all(wordings),
                     f"expected one text for each language: {' | '.join(LANGUAGES)}")
        text = cls(wordings + wordings[:1] * (len(LANGUAGES) - len(wordings)), node)
        places = [_places(wording, node) for wording in text.wordings]
        for language, found in zip(LANGUAGES, places):
            node.require(found == places[0],
                         f"'{language}' has the arguments {sorted(found)}, '{LANGUAGES[0]}' has {sorted(places[0])}")
        return text

    @classmethod
    def lines(cls, texts):
        return cls(map("\n".join, zip(*(text.wordings for text in texts))), texts[0].node)

    @property
    def places(self):
        return _places(self.wordings[0], self.node)

    def fill(self, **values):
        """Values are numbers or other texts; those that have no place are ignored."""
        for place in sorted(self.places - values.keys()):
            self.node.fail(f"nothing fills {{{place}}} here; there is only {', '.join(values) or 'plain text'}")

        def written(value, language):
            return value.wordings[language] if isinstance(value, Text) else f"{round(value, 4):,.10g}"

        return Text((_PLACE.sub(lambda place: written(values[place[1]], language), wording)
                     for language, wording in enumerate(self.wordings)), self.node)


class Catalogue:
    def __init__(self):
        self.texts = {}
        self._keys = Unique("text key")

    def add(self, key, text):
        """A finished text for a table's row. Gives the key with its "@"."""
        return self._keep(key, text.fill())

    def read(self, root):
        """A file of content/texts, whose texts may take arguments."""
        for key, value in root.pairs():
            key.require(re.fullmatch(r"[A-Za-z][\w.]*", key.string()), f"'{key.string()}' is no text key")
            text = Text.read(value)
            value.require(all(place.isdigit() for place in text.places), "arguments are numbered: {0}, {1}, ...")
            self._keep(key.string(), text)

    def _keep(self, key, text):
        key = self._keys.add("@" + key, text.node)
        self.texts[key] = text
        return key


def _places(wording, node):
    bare = wording.replace("{{", "").replace("}}", "")
    node.require(not re.search("[{}]", _PLACE.sub("", bare)), f"a brace stands alone in '{wording}'")
    return set(_PLACE.findall(bare))
