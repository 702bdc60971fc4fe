"""adventure.yaml: chapters and stages. Star scores and missions follow from what a stage is expected to hold."""

from .rewards import NOTHING
from .source import Unique
from .texts import Text

MODE_STAGE, MODE_BOSS = 11, 12  # TYPE_GAME_MODE
MISSIONS = {"timeTotal": 1, "coinItem": 2, "heartRemain": 3, "feverUse": 4, "comboMax": 5}
HEARTS = 3
ACCURACY = 100  # the most that a dead-centre tap adds to a turn
PAR = "seconds turns coins"


def perfect_score(par, scores, boss_hits):
    """Of a run with every turn great, every coin taken and no heart lost, before items and skills."""
    combos = sum(min(combo * scores["combo"], scores["comboLimit"]) for combo in range(par["turns"]))
    return (par["turns"] * (scores["turn3"] + ACCURACY + scores["turnFinal"]) + combos
            + par["coins"] * scores["itemScore1"] + HEARTS * scores["heart"] + boss_hits * scores["bossAttack"])


class Adventure:
    def __init__(self, build, rewards, scores):
        self._build, self._rewards, self._scores = build, rewards, scores
        self._root = build.load("adventure").fields(
            "par bossHits stars missions bossMission missionReward firstClear chapters")
        self._names = Unique("stage name")
        self._chapters = self._root.chapters.list(least=2)
        self._per_chapter = len(self._root.missions.list()) + 1
        self._gifts = {place.integer(1, self._per_chapter): rewards.read(gift)
                       for place, gift in self._root.firstClear.pairs()}

    def read(self):
        """Gives the number of stars that can be won."""
        for number, entry in enumerate(self._chapters, 1):
            chapter = entry.fields("name bundle stages")
            self._build.row("Chapters", id=number, desc=str(chapter.bundle.integer(1, len(self._chapters))),
                            name=self._build.texts.add(f"CHAPTER_{number:02}", Text.read(chapter.name)))
            for place, name in enumerate(chapter.stages.list(self._per_chapter, self._per_chapter), 1):
                self._add_stage(number, place, Text.read(name))
        self._build.claim("chapters", f"{len(self._chapters)} of {self._per_chapter}", self._root.chapters)
        return len(self._chapters) * self._per_chapter * len(self._root.stars.list())

    def _add_stage(self, chapter, place, name):
        stage, is_boss = (chapter - 1) * self._per_chapter + place, place == self._per_chapter
        self._names.add(name.wordings[0], name.node)
        par = self._par(chapter, place)
        stars = self._stars(perfect_score(par, self._scores, self._root.bossHits.integer() if is_boss else 0))
        missions = self._root.missions.list()
        mission = self._root.bossMission if is_boss else missions[(place + chapter - 2) % len(missions)]
        kind, limit, goal = _mission(mission, par)
        gift = self._gifts.get(place, NOTHING)
        pay = self._root.missionReward.fields("first again")

        self._build.entry("AdvStages", M=stage, S1=stars[0], S2=stars[1], S3=stars[2], **gift.fields(),
                          Mt=kind, Mp=limit, **self._rewards.read(pay.first).fields("Mrt1 Mrp1 Mra1"),
                          **self._rewards.read(pay.again).fields("Mrt2 Mrp2 Mra2"))
        self._build.row("Stages", id=stage, chapter_no=chapter, stage_no=place, icon=int(is_boss),
                        mode=MODE_BOSS if is_boss else MODE_STAGE, clear_rt=gift.kind.id,
                        desc=self._build.texts.add(f"STAGE_{stage:03}", name),
                        desc_mission=self._build.texts.add(f"STAGE_{stage:03}_MISSION", goal))

    def _par(self, chapter, place):
        """Rises through a chapter and falls back a little at the start of the next."""
        par = self._root.par.fields("first last withinChapter")
        within = par.withinChapter.number(0, 1)
        progress = (within * (place - 1) / (self._per_chapter - 1)
                    + (1 - within) * (chapter - 1) / (len(self._chapters) - 1))
        first, last = (vars(end.fields(PAR)) for end in (par.first, par.last))
        return {name: round(first[name].integer() * (1 - progress) + last[name].integer() * progress) for name in first}

    def _stars(self, perfect):
        stars = [round(perfect * share.number(), -3) for share in self._root.stars.list(3, 3)]
        self._root.stars.require(0 < stars[0] < stars[1] < stars[2] <= perfect, "stars must rise and be within reach")
        return [int(score) for score in stars]


def _mission(node, par):
    mission = node.fields("kind limit text", "of")
    if mission.of:
        limit = round(mission.limit.number(least=0) * mission.of.look_up(par, "measure"))
        reachable = mission.limit.number() >= 1 if mission.kind.string() == "timeTotal" else mission.limit.number() <= 1
        mission.limit.require(reachable, "the mission asks for more than a perfect run gives")
    else:
        limit = mission.limit.integer(most=HEARTS)
    return mission.kind.look_up(MISSIONS, "mission"), limit, Text.read(mission.text).fill(n=limit)
