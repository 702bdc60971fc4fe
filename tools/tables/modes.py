"""play.yaml, crazy.yaml and races.yaml: what counts in a run, and the modes beside the adventure."""

import re

from .source import Unique
from .texts import Text

SCORES = ("turn1 turn2 turn3 turnAccuracy turnFinal combo comboLimit itemScore1 itemScore2 itemRandom npcPress heart "
          "bossAttack")  # TYPE_SCORE, from 1
LEAST_FOR_A_HEART = 200_000  # one car adds 40,000 for each, which gives the third star away on a smaller scale
MOST_POINTS = 1_000_000  # so that a run's score fits 32 bits
BOX_ITEMS = ("fever", "shield", "score2x", "magnet", "giant", "battery")
OPENED_BY_STARS = 1
CRAZY_LOBBY_MAPS, CRAZY_STAGE_MAPS, RACE_STAGE_MAPS = 100, 20000, 30000  # clear of the adventure's 1 to 200
FIRST_RIVAL = 1001


def read_play(build, skills):
    """Gives the points by name."""
    root = build.load("play").fields("scores boxes")
    scores = {name: points.integer(LEAST_FOR_A_HEART if name == "heart" else 0, MOST_POINTS)
              for name, points in vars(root.scores.fields(SCORES)).items()}
    for kind, points in enumerate(scores.values(), 1):
        build.entry("Scores", Id=kind, Sa=points)
    items = Unique("item")
    for entry in root.boxes.list():
        box = entry.fields("item weight seconds")
        box.item.require(items.add(box.item.string(), box.item) in BOX_ITEMS, f"a box holds {', '.join(BOX_ITEMS)}")
        build.entry("FieldItems", Id=skills.item_id(box.item), R=box.weight.integer(least=1), D=box.seconds.integer())
    return scores


def read_crazy(build, rewards, all_stars):
    least = 0
    for number, entry in enumerate(build.load("crazy").list(), 1):
        chapter = entry.fields("name stars first again")
        stars = chapter.stars.integer(least, all_stars if number > 1 else 0)
        least = stars + 1
        maps = {f"S{step}": CRAZY_STAGE_MAPS + number * 10 + step for step in range(1, 5)}
        build.entry("CraChapters", Ut=OPENED_BY_STARS, Up=stars, M=CRAZY_LOBBY_MAPS + number, **maps,
                    **rewards.read(chapter.first).fields("Rt1 Rp1 Ra1"),
                    **rewards.read(chapter.again).fields("Rt2 Rp2 Ra2"))
        build.row("CrazyChapters", id=number, ut=OPENED_BY_STARS, up=stars,
                  name=build.texts.add(f"CRAZY_{number:02}", Text.read(chapter.name)))


def read_races(build, rewards):
    root = build.load("races").fields("leagues places rivals")
    for number, (icon, name) in enumerate(root.leagues.pairs(), 1):
        key = build.texts.add("race.cup." + icon.string().replace("-", "."), Text.read(name))
        build.row("RaceLeagues", id=number, name=key, icon=icon.string())
        build.claim(f"league {number}", f"{key} {icon.string()}", icon)
    _read_places(build, rewards, root.places)
    _read_rivals(build, root.rivals)


def _read_places(build, rewards, places):
    first = 1
    for number, entry in enumerate(places.list(), 1):
        band = entry.fields("to name reward")
        last, reward = band.to.integer(least=first), rewards.read(band.reward)
        name = build.texts.add(f"RACE_PLACES_{number:02}", Text.read(band.name).fill(first=first, last=last))
        build.row("RaceRewards", id=number, name=name, **reward.columns())
        for place in range(first, last + 1):
            build.claim(f"league place {place}", f"{reward.amount} of {reward.kind.id}", entry)
        first = last + 1


def _read_rivals(build, rivals):
    nicks = Unique("nickname")
    everyone = build.game_table["FakeUsers"]
    for country, names in rivals.pairs():
        country.require(re.fullmatch("[a-z]{2}", country.string()), "a country is two small letters")
        for nick in names.list():
            nick.require(re.fullmatch(r"\w[\w .'-]{0,15}", nick.string()), "a nickname is up to 16 plain characters")
            everyone.append({"Uid": FIRST_RIVAL + len(everyone), "Country": country.string(),
                             "Nick": nicks.add(nick.string(), nick)})
    rivals.require(len(everyone) >= 150, "a league seats 99 different rivals: give it at least 150 to choose from")
