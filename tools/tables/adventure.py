"""adventure.yaml: chapters and stages. Star scores and missions follow from what a stage's map holds."""

from .measurements import read_measurements
from .par import par_of
from .rewards import NOTHING
from .source import ContentError, Unique
from .texts import Text

MODE_STAGE, MODE_BOSS = 11, 12  # TYPE_GAME_MODE
MISSIONS = {"timeTotal": 1, "coinItem": 2, "heartRemain": 3, "feverUse": 4, "comboMax": 5}
HEARTS = 3
LONGEST_COMBO = 15  # that a mission may ask for


def perfect_score(holds, scores, boss_hits):
    """Of a run with every tap on its sign's centre, every item taken and no heart lost, before boxes and skills.

    A tap on the centre earns no points for accuracy. A heart that is found at full health scores like one that is
    kept. A boss's ring is driven once less than he takes hits, as Fever doubles one; who needs no Fever gains a lap. At
    the finish a turn counts only once.
    """
    turns = holds["turns"] + holds["ringTurns"] * max(boss_hits - 2, 0)
    combos = sum(min(combo * scores["combo"], scores["comboLimit"]) for combo in range(turns))
    return (turns * scores["turn3"] + holds["turns"] * scores["turnFinal"] + combos
            + holds["small"] * scores["itemScore1"] + holds["big"] * scores["itemScore2"]
            + (HEARTS + holds["hearts"]) * scores["heart"] + boss_hits * scores["bossAttack"])


def stages_of(file, chapter):
    """The names of a chapter's stages: one for each of the missions, and the boss."""
    count = len(file.field("missions").list()) + 1
    return file.field("chapters").list()[chapter - 1].field("stages").list(count, count)


def presents_of(file, chapter):
    """What waits on a chapter's island, by the stage's place: the usual presents, and over them the chapter's own."""
    entry = file.field("chapters").list()[chapter - 1]
    gifts = [pair for node in (file, entry) if (listed := node.field("firstClear")) for pair in listed.pairs()]
    return {place.integer(1, len(stages_of(file, chapter))): gift for place, gift in gifts}


class Adventure:
    def __init__(self, build, rewards, scores):
        self._build, self._rewards, self._scores = build, rewards, scores
        self._file, self._measured = build.load("adventure"), read_measurements(build.content, build.routes)
        self._root = self._file.fields("par bossHits stars missions bossMission missionReward firstClear chapters")
        self._names = Unique("stage name")
        self._chapters = self._root.chapters.list(least=2)
        self._per_chapter = len(self._root.missions.list()) + 1

    def read(self):
        """Gives the number of stars that can be won."""
        for number, entry in enumerate(self._chapters, 1):
            chapter = entry.fields("name bundle stages", "firstClear")
            gifts = {place: self._rewards.read(gift) for place, gift in presents_of(self._file, number).items()}
            self._build.row("Chapters", id=number, desc=str(chapter.bundle.integer(1, len(self._chapters))),
                            name=self._build.texts.add(f"CHAPTER_{number:02}", Text.read(chapter.name)))
            for place, name in enumerate(stages_of(self._file, number), 1):
                self._add_stage(number, place, Text.read(name), gifts.get(place, NOTHING))
        self._build.claim("chapters", f"{len(self._chapters)} of {self._per_chapter}", self._root.chapters)
        return len(self._chapters) * self._per_chapter * len(self._root.stars.list())

    def _add_stage(self, chapter, place, name, gift):
        stage, is_boss = (chapter - 1) * self._per_chapter + place, place == self._per_chapter
        self._names.add(name.wordings[0], name.node)
        holds, measures = self._contents(stage, par_of(self._file, chapter, place))
        stars = self._stars(perfect_score(holds, self._scores, self._root.bossHits.integer() if is_boss else 0))
        missions = self._root.missions.list()
        mission = self._root.bossMission if is_boss else missions[(place + chapter - 2) % len(missions)]
        kind, limit, goal = _mission(mission, measures)
        if kind == MISSIONS["feverUse"] and holds["fever"]:
            raise ContentError(f"{holds['fever'][0]}: this may start a Fever, which the stage's mission forbids")
        # The server tells a stage's first clear from later ones. One reward for both is what the ready panel promises.
        reward = self._rewards.read(self._root.missionReward)

        self._build.entry("AdvStages", M=stage, S1=stars[0], S2=stars[1], S3=stars[2], **gift.fields(),
                          Mt=kind, Mp=limit, **reward.fields("Mrt1 Mrp1 Mra1"), **reward.fields("Mrt2 Mrp2 Mra2"))
        self._build.row("Stages", id=stage, chapter_no=chapter, stage_no=place, icon=int(is_boss),
                        mode=MODE_BOSS if is_boss else MODE_STAGE, clear_rt=gift.kind.id,
                        desc=self._build.texts.add(f"STAGE_{stage:03}", name),
                        desc_mission=self._build.texts.add(f"STAGE_{stage:03}_MISSION", goal))

    def _contents(self, stage, par):
        """What a stage holds and the measures of its mission. Par stands in for a map, and for its measurement."""
        route = self._build.routes.get(stage)
        if not route:
            return dict(turns=par["turns"], ringTurns=0, small=par["coins"], big=0, hearts=0, fever=[]), par
        keen = self._measured.get((stage, "keen"))
        return route["holds"], {"seconds": keen.seconds if keen and keen.cleared else par["seconds"],
                                "turns": route["holds"]["turns"], "coins": route["coins"]}

    def _stars(self, perfect):
        stars = [round(perfect * share.number(), -3) for share in self._root.stars.list(3, 3)]
        self._root.stars.require(0 < stars[0] < stars[1] < stars[2] <= perfect, "stars must rise and be within reach")
        return [int(score) for score in stars]


def _mission(node, measures):
    mission = node.fields("kind limit text", "of")
    if mission.of:
        limit = round(mission.limit.number(least=0) * mission.of.look_up(measures, "measure"))
        reachable = mission.limit.number() >= 1 if mission.kind.string() == "timeTotal" else mission.limit.number() <= 1
        mission.limit.require(reachable, "the mission asks for more than a perfect run gives")
        limit = min(limit, LONGEST_COMBO) if mission.kind.string() == "comboMax" else limit
    else:
        limit = mission.limit.integer(most=HEARTS)
    return mission.kind.look_up(MISSIONS, "mission"), limit, Text.read(mission.text).fill(n=limit)
