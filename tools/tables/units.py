"""cars.yaml and pets.yaml: the collections, their members and what they can do."""

from typing import NamedTuple

from .rewards import GRADES
from .source import Unique
from .texts import Text

FEVER_BY_COMBOS = 3  # TYPE_ABILITY_RECHARGE.comboCount
LEVEL_LIMIT = 99  # the game files a collection's skill under group * 100 + level


class Unit(NamedTuple):
    id: int
    grade: int
    name_key: str
    is_gift: bool  # a new player gets it, so no draw or offer does
    is_prize: bool  # of its collection


class Collections:
    """What cars and pets have in common. A subclass adds `read_member` and `read_levels`, and names itself: its
    `word`, the start of its members' text `key`, and the optional `extra_fields` of its collections.
    """

    def __init__(self, build, rewards, skills):
        self.build, self.rewards, self.skills = build, rewards, skills
        self.root = build.load(f"{self.word}s").fields("gifts needed grades howToGet collections")
        self.table = self.word.capitalize()
        self.units = rewards.units[self.word]
        self._ids, self._names = Unique(f"{self.word} id"), Unique(f"{self.word} name")

    def read(self):
        groups = Unique("collection id")
        for entry in self.root.collections.list():
            fields = entry.fields("id name about skill prize members", self.extra_fields)
            self._read_collection(groups.add(fields.id.integer(least=1), entry), fields)
        for gift in self.root.gifts.list():
            gift.require(gift.integer() in self.units, f"there is no {self.word} {gift.integer()}")
        self.build.claim(f"{self.word}s never drawn", self.root.gifts.integers(), self.root.gifts)

    def _read_collection(self, group, fields):
        needed = self.root.needed.integer(least=1)
        members = fields.members.list(needed + 1, LEVEL_LIMIT)
        ids = [self.read_member(group, fields, place, member) for place, member in enumerate(members)]
        prize = fields.prize.integer()
        fields.prize.require(prize in ids, f"{self.word} {prize} is not in this collection")

        key = f"{self.word.upper()}_COLLECTION_{group:02}"
        self.build.row(f"{self.table}Collections", group_id=group, units=",".join(map(str, ids)), cond=needed,
                       name=self.build.texts.add(key, Text.read(fields.name)),
                       desc=self.build.texts.add(f"{key}_ABOUT", Text.read(fields.about)))
        levels = self.read_levels(group, fields)
        fields.members.require(len(levels) == len(ids), f"{len(ids)} members, but skills for {len(levels)} levels")
        for level in range(len(levels) + 1):
            self._add_level(f"{key}_LEVEL_{level}", group, level, levels)

        fact = f"{self.word} collection {group}"
        self.build.claim(f"{fact} members", sorted(ids), fields.members)
        self.build.claim(f"{fact} order", ids, fields.members)
        self.build.claim(f"{fact} prize", f"{prize} for {needed}", fields.prize)
        built_in = [skill.fact for skills in levels for skill in skills if skill.fact]
        self.build.claim(f"{fact} skills", built_in, fields.skill)

    def _add_level(self, key, group, level, levels):
        """A slot that a later level fills holds a promise of it, which is not shown as earned."""
        columns = {"icon2": "", "desc2": "", "show2": 0}
        for slot in range(1, len(levels[-1]) + 1):
            first = next(at for at, skills in enumerate(levels, 1) if len(skills) >= slot)
            skill = levels[max(level, first) - 1][slot - 1]
            if level < first:
                skill = self.skills.promise(skill, first)
            columns |= {f"icon{slot}": skill.icon, f"show{slot}": int(level >= first),
                        f"desc{slot}": self.build.texts.add(f"{key}_{slot}", skill.text)}
        self.build.row(f"{self.table}CollectionSkills", group_id=group, level=level, **columns)

    def add_unit(self, group, collection, id_node, grade, name_node, about, own_skills=(), stats=None):
        build, pid = self.build, self._ids.add(id_node.integer(least=1), id_node)
        name, key = Text.read(name_node), f"{self.key}_{pid:04}"
        for wording in dict.fromkeys(name.wordings):
            self._names.add(wording, name_node)
        unit = Unit(pid, grade, build.texts.add(key, name), is_gift=pid in self.root.gifts.integers(),
                    is_prize=pid == collection.prize.integer())
        self.units[pid] = unit

        skill_key = skill_icon = ""
        if own_skills:
            skill_key = build.texts.add(f"{key}_SKILL", Text.lines([skill.text for skill in own_skills]))
            skill_icon = own_skills[0].icon
        build.row(f"{self.table}s", pid=pid, mid=pid, order_key=len(self.units), group_id=group, grade=grade,
                  is_reward=int(unit.is_prize), name=unit.name_key, desc_long=skill_key, ab_icon=skill_icon,
                  desc_short=build.texts.add(f"{key}_ABOUT", Text.read(about)),
                  desc_get=build.texts.add(f"{key}_GET", self._how_to_get(unit, collection)))
        build.row(f"{self.table}Cards", pid=pid)
        stats = {"Pid": pid, "Mid": pid, "Group": group, "Grade": grade, **(stats or {})}
        build.entry(f"{self.table}s", Pid=pid, Stat=stats)
        return pid

    def _how_to_get(self, unit, collection):
        ways = self.root.howToGet.fields("gift prize draw")
        way = ways.gift if unit.is_gift else ways.prize if unit.is_prize else ways.draw
        return Text.read(way).fill(n=self.root.needed.integer(), collection=Text.read(collection.name))

    def add_pot(self, owner, node):
        """Gives its description, as a skill."""
        pot = self.rewards.read_pot(node)
        skill = {"Ut": 0, "Rt": pot.kind.id, "P1": 0, "P2": pot.amount}
        self.build.entry(f"{self.table}PotSkills", Pid=owner, Skill=skill)
        return self.skills.pot(pot)


class Cars(Collections):
    word, key, extra_fields = "car", "QB", "bonus"

    def read_member(self, group, collection, _place, member):
        car = member.fields("id grade name about", "skills pot")
        grade = car.grade.integer(1, GRADES)
        fever = self.root.grades.list(GRADES, GRADES)[grade - 1].fields("feverSpeed feverCombos")
        combos = fever.feverCombos.integer(least=1)

        skills = [self.skills.read(skill) for skill in car.skills.list(1, 2)] if car.skills else []
        if skills:
            self.build.claim(f"car {car.id.integer()} skills", [skill.fact for skill in skills], car.skills)
        if car.pot:
            skills.append(self.add_pot(car.id.integer(), car.pot))
        stats = {"FeverSpd": fever.feverSpeed.number(1, 10), "FeverRT": FEVER_BY_COMBOS, "FeverRP": combos}
        return self.add_unit(group, collection, car.id, grade, car.name, car.about,
                             skills or [self.skills.fever(combos)], stats)

    def read_levels(self, _group, collection):
        levels = [[skill] for skill in self.skills.levels(collection.skill)]
        bonuses = collection.bonus.list() if collection.bonus else []
        return levels + [[*levels[-1], self.skills.read(bonus)] for bonus in bonuses]


class Pets(Collections):
    word, key, extra_fields = "pet", "QP", "pot"

    def read_member(self, group, collection, place, member):
        grades = self.root.grades.list()
        member.require(place < len(grades), f"a collection has {len(grades)} pets")
        pid, name, about = member.list(3, 3)
        return self.add_unit(group, collection, pid, grades[place].integer(1, GRADES), name, about)

    def read_levels(self, group, collection):
        levels = [[skill] for skill in self.skills.levels(collection.skill)]
        if collection.pot:
            levels[-1].append(self.add_pot(group, collection.pot))
        return levels
