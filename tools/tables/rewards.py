"""rewards.yaml: the kinds of reward, and how the other files name a reward."""

from typing import NamedTuple

from .source import Unique
from .texts import Text

GRADES = 4
POT_KINDS = ("coin", "cube", "bube", "booster1", "booster2", "booster3", "revive")  # other pots are never emptied


class Kind(NamedTuple):
    id: int
    word: str
    name: Text
    icon: str


class Reward(NamedTuple):
    kind: Kind
    param: int
    amount: int

    def fields(self, names="Rt Rp Ra"):
        return dict(zip(names.split(), (self.kind.id, self.param, self.amount)))

    def columns(self):
        return self.fields("reward_type reward_param reward_amount")


NOTHING = Reward(Kind(0, "none", None, ""), 0, 0)


class Rewards:
    def __init__(self, build):
        self.kinds = {}
        self.units = {"car": {}, "pet": {}}  # by id; units.py fills them
        ids = Unique("reward id")
        for word, entry in build.load("rewards").pairs():
            fields = entry.fields("id icon name about")
            number = ids.add(fields.id.integer(), fields.id)
            kind = Kind(number, word.string(), Text.read(fields.name), fields.icon.string())
            self.kinds[kind.word] = kind
            build.row("RewardTypes", id=kind.id, icon=kind.icon,
                      name=build.texts.add(f"REWARD_{kind.word}", kind.name),
                      desc=build.texts.add(f"REWARD_{kind.word}_ABOUT", Text.read(fields.about)))
            build.claim(f"reward {kind.word}", kind.id, fields.id)  # the game throws on a kind without a row

    def read(self, node):
        """From "300 coin", "1 car 16" (by id) or "1 petGatcha 3" (a draw among the pets of that grade)."""
        amount, word, *param = node.words(2, 3)
        kind = word.look_up(self.kinds, "reward")
        unit = kind.word.removesuffix("Gatcha")
        if unit not in self.units:
            node.require(not param, f"'{kind.word}' takes no id or grade")
            return Reward(kind, 0, amount.integer(least=1))

        node.require(param, f"'{kind.word}' needs an id or a grade after it")
        reward = Reward(kind, param[0].integer(), amount.integer(1, 1))
        if unit == kind.word:
            node.require(reward.param in self.units[unit], f"there is no {unit} {reward.param}")
        else:
            node.require(any(one.grade == reward.param and not one.is_gift for one in self.units[unit].values()),
                         f"no {unit} of grade {reward.param} can be drawn")
        return reward

    def read_pot(self, node):
        reward = self.read(node)
        node.require(reward.kind.word in POT_KINDS, f"the piggy bank holds only {', '.join(POT_KINDS)}")
        return reward
