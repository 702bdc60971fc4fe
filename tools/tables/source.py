"""Reads the YAML sources so that every value remembers where it was written and can be blamed by file and line."""

import re
from pathlib import Path
from types import SimpleNamespace

import yaml

LARGEST = 2**31 - 1
LONGEST_RUN = 100_000


class ContentError(Exception):
    """A mistake in the sources, as "file:line: reason"."""


class Node:
    """A value of a source file. YAML's guesses at types are not used: the reader says what it expects."""

    def __init__(self, path, node):
        self._path = path
        self._node = node

    @property
    def place(self):
        return f"{self._path}:{self._node.start_mark.line + 1}"

    @property
    def is_map(self):
        return isinstance(self._node, yaml.MappingNode)

    def fail(self, reason):
        raise ContentError(f"{self.place}: {reason}")

    def require(self, condition, reason):
        if not condition:
            self.fail(reason)

    def string(self):
        self.require(isinstance(self._node, yaml.ScalarNode) and self._node.value, "expected a value")
        return self._node.value

    def integer(self, least=0, most=LARGEST):
        self.require(re.fullmatch(r"-?[0-9]+", self.string()), f"'{self.string()}' is not a whole number")
        value = int(self.string())
        self.require(least <= value <= most, f"{value} is not between {least} and {most}")
        return value

    def number(self, least=-LARGEST, most=LARGEST):
        self.require(re.fullmatch(r"-?[0-9]+(\.[0-9]+)?", self.string()), f"'{self.string()}' is not a number")
        self.require(least <= float(self.string()) <= most, f"{self.string()} is not between {least} and {most}")
        return float(self.string())

    def words(self, least, most):
        """The parts of a value such as "300 coin"."""
        words = self.string().split()
        self.require(least <= len(words) <= most, f"'{self.string()}' should have {_between(least, most)} words")
        return [Node(self._path, yaml.ScalarNode(None, word, self._node.start_mark)) for word in words]

    def lines(self):
        """The lines of a block that begins with "|", each of which knows its own place."""
        self.require(self.string() and self._node.style == "|", "expected a block of lines after '|'")
        first = self._node.start_mark.line + 1
        return [(text, Node(self._path, yaml.ScalarNode(None, text, SimpleNamespace(line=first + index))))
                for index, text in enumerate(self.string().splitlines())]

    def look_up(self, table, what):
        self.require(self.string() in table, f"there is no {what} '{self.string()}'")
        return table[self.string()]

    def list(self, least=1, most=LARGEST):
        self.require(isinstance(self._node, yaml.SequenceNode), "expected a list")
        items = [Node(self._path, item) for item in self._node.value]
        self.require(least <= len(items) <= most, f"expected {_between(least, most)} entries, not {len(items)}")
        return items

    def integers(self):
        """A list in which "3..5" stands for 3, 4, 5 and "10..30 by 10" for 10, 20, 30."""
        values = []
        for item in self.list():
            if run := re.fullmatch(r"([0-9]+)\.\.([0-9]+)(?: by ([1-9][0-9]*))?", item.string()):
                item.require(int(run[1]) <= int(run[2]) <= LONGEST_RUN, f"a run rises, to {LONGEST_RUN} at most")
                values += range(int(run[1]), int(run[2]) + 1, int(run[3] or 1))
            else:
                values.append(item.integer())
        return values

    def pairs(self):
        """The keys and values of a map, in the order written."""
        self.require(self.is_map, "expected a map")
        pairs = [(Node(self._path, key), Node(self._path, value)) for key, value in self._node.value]
        keys = Unique("key")
        for key, _ in pairs:
            keys.add(key.string(), key)
        return pairs

    def field(self, name):
        """One value of a map, or None, whatever else the map holds."""
        return next((value for key, value in self.pairs() if key.string() == name), None)

    def fields(self, required, optional=""):
        """A map with exactly these keys, as attributes; an optional one that is left out is None."""
        fields = SimpleNamespace(**dict.fromkeys(required.split() + optional.split()))
        for key, value in self.pairs():
            key.require(key.string() in vars(fields), f"unknown field '{key.string()}'")
            setattr(fields, key.string(), value)
        for name in required.split():
            self.require(getattr(fields, name), f"'{name}' is missing")
        return fields


class Unique:
    """Values that may be used only once; the second use is told where the first is."""

    def __init__(self, what):
        self._what = what
        self._first = {}

    def add(self, value, node):
        if value in self._first:
            node.fail(f"{self._what} '{value}' is already used at {self._first[value].place}")
        self._first[value] = node
        return value


def load(path):
    try:
        root = yaml.compose(Path(path).read_bytes(), yaml.CSafeLoader)
    except yaml.MarkedYAMLError as error:
        raise ContentError(f"{path}:{error.problem_mark.line + 1}: {error.problem}") from None
    except (OSError, yaml.YAMLError) as error:
        raise ContentError(f"{path}:1: {error}") from None
    if root is None:
        raise ContentError(f"{path}:1: the file is empty")
    return Node(path, root)


def _between(least, most):
    if most == LARGEST:
        return f"at least {least}"
    return str(least) if least == most else f"{least} to {most}"
