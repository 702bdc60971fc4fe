"""economy.yaml, quests.yaml and events.yaml: what regrows, what is drawn or offered, and what is earned over time."""

from itertools import cycle, pairwise

from .rewards import GRADES
from .source import Unique
from .texts import Text

GAME_KEYS, ITEM_KEYS = "key1 key2 key3", "spin1D spin4H tbox1D tbox4H cube4H"
KEY_CAPACITY = 5
GACHA_SLOTS = {"cars": 1, "pets": 2, "extras": 3, "firstCar": 101, "firstPet": 102, "firstExtras": 103}
QUEST_KINDS = {"stars": 1, "stages": 2, "crazy": 3, "cars": 5, "pets": 6}


def read_economy(build, rewards):
    root = build.load("economy").fields("keys tickets gacha offers attendance")
    for vector, node, words in (("GameKeys", root.keys, GAME_KEYS), ("ItemKeys", root.tickets, ITEM_KEYS)):
        for word, entry in vars(node.fields(words)).items():
            key = entry.fields("most gain seconds")
            entry.require(word in rewards.kinds, f"there is no reward '{word}'")
            build.entry(vector, Type=rewards.kinds[word].id, Max=key.most.integer(least=1),
                        Incr=key.gain.integer(least=1), Regen=key.seconds.integer(least=1))
            if vector == "GameKeys":
                key.most.require(key.most.integer() == KEY_CAPACITY, f"the lobby shows {KEY_CAPACITY} keys of a kind")
    _read_gacha(build, rewards, root.gacha.fields(" ".join(GACHA_SLOTS)))
    _read_offers(build, rewards, root.offers.fields("car pet"))
    for day, reward in enumerate(root.attendance.list(), 1):
        build.entry("EventRewards", **rewards.read(reward).fields(), Cond=day)


def _read_gacha(build, rewards, gacha):
    for name, slot in GACHA_SLOTS.items():
        node = getattr(gacha, name)
        build.game_table[f"GatchaSlot{slot}"] = [rewards.read(reward).fields() for reward in node.list()]
        build.claim(f"gacha slot {slot} entries", len(node.list()), node)

    for node, word in ((gacha.cars, "carGatcha"), (gacha.pets, "petGatcha")):
        for grade, entry in enumerate(node.list(), 1):
            reward = rewards.read(entry)
            entry.require((reward.kind.word, reward.param) == (word, grade), f"expected '1 {word} {grade}'")

    # The server stays on these slots until the player owns that unit.
    for node, word, pid in ((gacha.firstCar, "car", 16), (gacha.firstPet, "pet", 2)):
        reward = rewards.read(node.list()[0])
        node.require((reward.kind.word, reward.param) == (word, pid), f"the first draw must give {word} {pid}")


def _read_offers(build, rewards, offers):
    for word, node in vars(offers).items():
        prices = [price.integer(least=1) for price in node.list(GRADES, GRADES)]
        for unit in rewards.units[word].values():
            if not unit.is_gift and not unit.is_prize:
                build.entry(f"Prod{word.capitalize()}PackBubes", Name=unit.name_key, Rp=unit.id,
                            Price=prices[unit.grade - 1])


def read_quests(build, rewards, all_stars):
    used = Unique("quest id")
    for word, entry in vars(build.load("quests").fields(" ".join(QUEST_KINDS))).items():
        ladder, kind = entry.fields("name ids limits rewards lastReward achievements"), QUEST_KINDS[word]
        ids, limits = [used.add(one, ladder.ids) for one in ladder.ids.integers()], ladder.limits.integers()
        ladder.limits.require(len(limits) == len(ids), f"{len(limits)} limits for {len(ids)} quests")
        ladder.limits.require(all(a < b for a, b in pairwise([0, *limits])), "the limits must rise")
        ladder.limits.require(word != "stars" or limits[-1] <= all_stars, f"there are only {all_stars} stars to win")
        achievements = ladder.achievements.integers()
        ladder.achievements.require(set(achievements) <= set(limits), "an achievement is not one of the limits")
        pay = [rewards.read(reward) for reward, _ in zip(cycle(ladder.rewards.list()), ids[:-1])]
        pay.append(rewards.read(ladder.lastReward))

        build.game_table[f"Quest{kind}"] = {"Ids": ids, "Limits": limits,
                                            "Rewards": [reward.fields() for reward in pay]}
        for order, (quest, limit, reward) in enumerate(zip(ids, limits, pay), 1):
            build.row("Quests", id=quest, quest_type=kind, order_key=order, **reward.columns(),
                      name=build.texts.add(f"QUEST_{quest:03}", Text.read(ladder.name).fill(n=limit)),
                      qc_aos=f"{word}_{limit}" if limit in achievements else "")
        build.claim(f"quests of kind {kind}", sorted(ids), ladder.ids)


def read_events(build):
    root = build.load("events")
    build.claim("kinds of event", len(root.list()), root)
    for number, entry in enumerate(root.list(), 1):
        name, counted = entry.list(2, 2)
        build.row("EventTypes", id=number, name=build.texts.add(f"EVENT_{number:02}", Text.read(name)),
                  cond=build.texts.add(f"EVENT_{number:02}_COUNTS", Text.read(counted)))
