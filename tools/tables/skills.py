"""skills.yaml: turns the numbers of a skill into its description, so that the two cannot differ."""

from typing import NamedTuple

from .texts import Text

ENERGY_PER_HEART = 2


class Skill(NamedTuple):
    text: Text
    icon: str
    fact: str = ""  # the server's numbers for it, as tools/balance_facts.cpp prints them


class Skills:
    def __init__(self, build):
        root = build.load("skills").fields("changes triggers items fever pot promise")
        self._changes = _table(root.changes, "id icon", "more less levels")
        self._triggers = _table(root.triggers, "id text")
        self._items = _table(root.items, "id icon name text")
        self._fever = root.fever.fields("icon text")
        self._pot = Text.read(root.pot)
        self._promise = Text.read(root.promise)

    def read(self, node):
        """From "magnet 2.5", "comboCount 8 gives score2x 3" or "button gives shield"."""
        words = node.words(2, 5)
        names = [word.string() for word in words]
        if "gives" in names[1:-1]:
            at = names.index("gives", 1)
            node.require(at <= 2 and len(words) - at <= 3, "expected 'TRIGGER [NUMBER] gives ITEM [NUMBER]'")
            return self._gift(words[:at], words[at + 1:])

        name, value = node.words(2, 2)
        if value.string() not in self._items:
            return self._change(name, value.number())
        item = self._items[value.string()]
        return self._change(name, item.id.integer(), item=Text.read(item.name))

    def levels(self, name):
        """A collection's skill as it grows from level 1."""
        levels = name.look_up(self._changes, "skill").levels
        name.require(levels, f"the skill '{name.string()}' has no levels")
        return [self._change(name, value.number()) for value in levels.list()]

    def item_id(self, name):
        return name.look_up(self._items, "item").id.integer()

    def fever(self, combos):
        return Skill(Text.read(self._fever.text).fill(n=combos), self._fever.icon.string())

    def pot(self, reward):
        return Skill(self._pot.fill(n=reward.amount, reward=reward.kind.name), reward.kind.icon)

    def promise(self, skill, level):
        return skill._replace(text=self._promise.fill(n=level, skill=skill.text))

    def _change(self, name, value, **values):
        change = name.look_up(self._changes, "skill")
        wording = change.less if value < 0 else change.more
        name.require(wording, f"the skill '{name.string()}' has no text for {value:g}")
        text = Text.read(wording).fill(**_amounts(abs(value)), **values)
        return Skill(text, change.icon.string(), f"{change.id.integer()} by {value:g}")

    def _gift(self, when, what):
        trigger, item = when[0].look_up(self._triggers, "trigger"), what[0].look_up(self._items, "item")
        count, amount = (words[1].integer() if words[1:] else 0 for words in (when, what))
        gift = Text.read(item.text).fill(**_amounts(amount))
        return Skill(Text.read(trigger.text).fill(gift=gift, **_amounts(count)), item.icon.string(),
                     f"{trigger.id.integer()} at {count} gives {item.id.integer()} for {amount}")


def _table(node, required, optional=""):
    return {name.string(): entry.fields(required, optional) for name, entry in node.pairs()}


def _amounts(value):
    return {"n": value, "percent": value * 100, "hearts": value / ENERGY_PER_HEART}
