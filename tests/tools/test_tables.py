"""Tests of tools/tables, on copies of the real content. ctest names the programs it needs in the environment."""

import json
import os
import re
import shutil
import sqlite3
import subprocess
import sys
import tempfile
import unittest
from contextlib import closing
from pathlib import Path
from unittest import mock

from tables import agreement
from tables.adventure import perfect_score
from tables.compiler import compile_content
from tables.source import ContentError
from tables.texts import COMPLETE

TOP = Path(__file__).resolve().parents[2]


class ContentCopy(unittest.TestCase):
    def setUp(self):
        self.folder = Path(self.enterContext(tempfile.TemporaryDirectory()))
        self.content = self.folder / "content"
        self.restore()

    def restore(self):
        for kind in ("tables", "texts"):
            shutil.copytree(TOP / "content" / kind, self.content / kind, dirs_exist_ok=True)

    def edit(self, name, old, new):
        """Gives the place of the edit as a mistake there would be named."""
        path = self.content / f"{name}.yaml"
        before, found, after = path.read_text(encoding="utf-8").partition(old)
        self.assertTrue(found, f"'{old}' is no longer in {name}")
        path.write_text(before + new + after, encoding="utf-8")
        return f"{path}:{before.count(chr(10)) + 1}: "


class Mistakes(ContentCopy):
    def test_a_wrong_row_is_named_by_file_line_and_reason(self):
        for name, old, new, reason in [
            ("tables/economy", "1 car 16", "1 car 36", "there is no car 36"),
            ("tables/economy", "1 pet 2]", "1 pet 4]", "must give pet 2"),
            ("tables/economy", "500 coin, 2", "500 coins, 2", "there is no reward 'coins'"),
            ("tables/economy", "1 petGatcha 4", "1 petGatcha 5", "no pet of grade 5"),
            ("tables/economy", "most: 3", "most: 3000000000", "is not between"),
            ("tables/economy", "most: 5", "most: 9", "the lobby shows 5 keys"),
            ("tables/economy", "1 carGatcha 4", "300 coin", "expected '1 carGatcha 4'"),
            ("tables/play", "heart: 200000", "heart: 10", "is not between"),
            ("tables/play", "item: giant", "item: fever", "item 'fever' is already used"),
            ("tables/play", "item: giant", "item: randomBooster", "a box holds"),
            ("tables/cars", "prize: 5", "prize: 6", "not in this collection"),
            ("tables/cars", "id: 37", "id: 2", r"car id '2' is already used at .*cars.yaml:\d+"),
            ("tables/cars", "grade: 4", "grade: 5", "not between 1 and 4"),
            ("tables/cars", "pot: 3 cube", "pots: 3 cube", "unknown field 'pots'"),
            ("tables/cars", "pot: 3 cube", "pot: 1 retryCrazy", "piggy bank holds only"),
            ("tables/cars", "[magnet 2.5]", "[magnet -1]", "has no text for -1"),
            ("tables/pets", "Noodle | 국수", "Noodle", "one text for each language"),
            ("tables/pets", "Noodle | 국수", "Biscuit | 국수", "pet name 'Biscuit' is already used"),
            ("tables/quests", "[3, 5, 10,", "[5, 3, 10,", "must rise"),
            ("tables/quests", "[3, 5, 10,", "[5, 10,", "14 limits for 15 quests"),
            ("tables/quests", "by 10, 600]", "by 10, 610]", "only 600 stars"),
            ("tables/quests", "69..78", "69..7800000000", "a run rises"),
            ("tables/quests", "{n} stars | 별 {n}", "{m} stars | 별 {m}", r"nothing fills \{m\}"),
            ("tables/crazy", "stars: 0", "stars: 1", "not between 0 and 0"),
            ("tables/crazy", "stars: 80", "stars: 40", "not between 41 and 600"),
            ("tables/adventure", "bundle: 1", "bundle: farm", "not a whole number"),
            ("tables/adventure", "0.55, 0.8]", "0.55, 1.2]", "within reach"),
            ("tables/adventure", "limit: 0.5,", "limit: 5,", "more than a perfect run"),
            ("tables/adventure", "limit: 1.2,", "limit: 0.2,", "more than a perfect run"),
            ("texts/mail", "{0}단계", "{1}단계", "'ko' has the arguments"),
            ("texts/mail", "Step {0}", "Step {0", "a brace stands alone"),
            ("texts/mail", "AC_0047", "AC_0033", "already used"),
            ("texts/mail", "AC_0047", "QB_0001", "already used at .*cars.yaml"),
            ("texts/mail", "Reward | 보상", "Reward: | 보상", "not allowed"),
        ]:
            with self.subTest(new):
                self.restore()
                place = self.edit(name, old, new)
                with self.assertRaisesRegex(ContentError, f"^{re.escape(place)}.*{reason}"):
                    compile_content(self.content)


class Agreement(ContentCopy):
    def mistakes(self):
        printed = subprocess.run([os.environ["BALANCE_FACTS"]], check=True, capture_output=True, text=True).stdout
        return "\n".join(agreement.balance_mistakes(compile_content(self.content), printed))

    def test_what_the_server_does_not_do_is_named(self):
        for name, old, new, fact in [
            ("tables/cars", "[reviveProb 0.35]", "[reviveProb 0.5]", "car 3 skills"),
            ("tables/cars", "comboCount 8 gives magnet", "comboMax 8 gives magnet", "car 13 skills"),
            ("tables/pets", "prize: 61", "prize: 78", "pet collection 1 prize"),
            ("tables/pets", "skill: speed", "skill: jump", "pet collection 6 skills"),
            ("tables/cars", "gifts: [1, 16]", "gifts: [1]", "cars never drawn"),
            ("tables/rewards", "id: 13", "id: 16", "reward tbox1D"),
            ("tables/events", "- [Good to See", "- [A | 가, B | 나]\n- [Good to See", "kinds of event"),
            ("tables/quests", "69..78", "19..28", "quests of kind 2"),
            ("tables/economy", ", 1 carGatcha 4]", "]", "gacha slot 1 entries"),
            ("tables/races", "reward: 9 cube", "reward: 9 coin", "league place 4"),
        ]:
            with self.subTest(new):
                self.restore()
                place = self.edit(name, old, new)
                self.assertRegex(self.mistakes(), f"^{re.escape(place + fact)}: .*$")

    def test_what_is_left_out_is_named(self):
        self.edit("tables/cars", "skills: [incrFeverSpeed 0.2]", "")
        self.edit("texts/shop", "UI_0075", "UI_9075")
        self.assertRegex(self.mistakes(), "no text for '@UI_0075'\n.*car 37 skills: missing here")

    def test_keys_in_use_need_texts_and_the_right_arguments(self):
        code, template = self.folder / "Panel.cpp", self.folder / "Panel.yaml"
        template.write_text('with: {title: "@AC_0047", message: "@NOWHERE", icon: "@QSV_C$(n)"}')
        code.write_text('''Show("@AC_0047", "@AC_0033|3|||@AC_0047", "@UI_DYN_INIT_5|" + n, "@QSV_C{0}", "a@b", "@");
                           // Not "@COMMENTED", nor 1'000.
                           Show('"', "@NOWHERE");
                           Show("@UI_DYN_INIT_5|1", "@AD_0063|@NEITHER", "@NOR_{0}");''')
        self.assertEqual(list(agreement.key_mistakes(compile_content(self.content), self.folder)), [
            f"{code}:3: there is no text for '@NOWHERE'",
            f"{code}:4: '@UI_DYN_INIT_5' takes 2 arguments, not 1",
            f"{code}:4: there is no text for '@NEITHER'",
            f"{code}:4: there is no text for '@NOR_{{0}}'",
            f"{template}:1: there is no text for '@NOWHERE'"])


class Files(ContentCopy):
    def make(self):
        return subprocess.run([sys.executable, "-B", "-m", "tables", self.content, "make", "--out", self.folder / "out",
                               "--flatc", os.environ["FLATC"], "--schema", TOP / "src/storage/GameTable.fbs"],
                              capture_output=True, text=True)

    def written(self):
        """The files that a run writes."""
        for path in self.folder.glob("out/*"):
            os.utime(path, (0, 0))
        self.assertEqual(self.make().stderr, "")
        return {path.name for path in self.folder.glob("out/*") if path.stat().st_mtime}

    def texts(self):
        rows = (row.split("\t") for row in (self.folder / "out/l10n").read_text(encoding="utf-8").splitlines())
        return {key: wordings for key, *wordings in rows}

    def test_only_what_changed_is_written_and_nothing_after_a_mistake(self):
        self.assertEqual(self.written(), {"zelkin", "GameTable.bytes", "l10n"})
        self.assertEqual(self.written(), set())
        self.edit("tables/pets", "Noodle", "Spaghetti")
        self.assertEqual(self.written(), {"l10n"})
        self.edit("tables/play", "weight: 14", "weight: 15")
        self.assertEqual(self.written(), {"GameTable.bytes"})

        place = self.edit("tables/pets", "Spaghetti | 국수", "Macaroni")
        run = self.make()
        self.assertEqual((run.returncode, run.stderr[:len(place)]), (1, place))
        self.assertEqual(self.texts()["@QP_0002"], ["Spaghetti", "국수"])

    def test_every_cell_of_the_database_is_filled_and_every_key_has_its_text(self):
        self.make()
        with closing(sqlite3.connect(self.folder / "out/zelkin")) as database:
            tables = {name: database.execute(f"SELECT * FROM {name}").fetchall()
                      for name, in database.execute("SELECT name FROM sqlite_master WHERE type = 'table'")}
        self.assertEqual(sum(map(bool, tables.values())), 16)
        cells = {cell for rows in tables.values() for row in rows for cell in row}
        self.assertNotIn(None, cells)
        self.assertLessEqual({cell for cell in cells if str(cell).startswith("@")}, self.texts().keys())

    def test_texts_are_escaped_and_skills_put_into_words(self):
        self.edit("texts/mail", "Reward | 보상", r'"a\tb\\c\nd | 보상"')
        self.make()
        texts = self.texts()
        self.assertEqual(next(iter(texts.items())), ("KEY", ["en", "ko"]))
        self.assertEqual(texts["@AC_0047"], [r"a\tb\\c\nd", "보상"])
        for key, words in [("@QB_0041_SKILL", r" 1 heart short.\nFever lasts 50% "), ("@QB_0035_SKILL", " 40,000 "),
                           ("@QB_0008_SKILL", "a magnet for 6 seconds"), ("@PET_COLLECTION_03_LEVEL_1_1", " 7% ")]:
            self.assertIn(words, texts[key][0])

    def test_a_language_in_translation_shows_english_for_what_it_lacks(self):
        self.edit("texts/mail", "Reward | 보상", "Reward | 보상 | Preis")
        with mock.patch("tables.texts.LANGUAGES", (*COMPLETE, "de")):
            texts = compile_content(self.content).texts.texts
        self.assertEqual([texts[key].wordings[2] for key in ("@AC_0047", "@AC_0033")], ["Preis", "Step {0}"])


class Stars(ContentCopy):
    HOLDS = {"turns": 4, "ringTurns": 0, "small": 5, "big": 0, "hearts": 0, "fever": []}

    def stage(self, number, measured="", coins=20, **holds):
        """The stage's entry in the game table, when its map holds this."""
        (self.content / "maps").mkdir(exist_ok=True)
        (self.content / "maps/measured.txt").write_text("# id digest driver ...\n" + measured)
        route = {"id": number, "digest": "abc", "coins": coins, "holds": self.HOLDS | holds}
        (self.folder / "route.json").write_text(json.dumps(route))
        return compile_content(self.content, self.folder).game_table["AdvStages"][number - 1]

    def test_a_perfect_run_has_no_points_for_accuracy_and_scores_every_item(self):
        scores = {"turn3": 50, "turnFinal": 7, "combo": 30, "comboLimit": 70, "itemScore1": 2, "itemScore2": 20,
                  "heart": 1000, "bossAttack": 10000}
        plain = 4 * (50 + 7) + (30 + 60 + 70) + 10 + 3000
        for holds, hits, more in [({}, 0, 0), ({"big": 2}, 0, 40), ({"hearts": 1}, 0, 1000),
                                  ({"ringTurns": 2}, 3, 2 * (50 + 70) + 30000)]:
            self.assertEqual(perfect_score(self.HOLDS | holds, scores, hits), plain + more)

    def test_stars_and_missions_follow_the_map_and_par_stands_in_without_one(self):
        by_par = compile_content(self.content).game_table["AdvStages"]
        self.assertEqual((by_par[0]["Mp"], self.stage(1)["Mp"]), (20, 10))
        self.assertEqual(self.stage(1, hearts=1)["S3"] - self.stage(1)["S3"], 160000)
        self.assertEqual([self.stage(7, turns=turns)["Mp"] for turns in (20, 40)], [11, 15])

    def test_a_time_limit_follows_the_keen_driver_unless_the_map_has_changed_since(self):
        by_par = compile_content(self.content).game_table["AdvStages"][3]["Mp"]
        for measured, limit in [("4 abc keen 100 99 20.2 90 90 3 1\n4 abc ace 100 99 10 90 90 3 1", 24),
                                ("4 old keen 100 99 20.2 90 90 3 1", by_par), ("", by_par)]:
            self.assertEqual(self.stage(4, measured)["Mp"], limit)
        with self.assertRaisesRegex(ContentError, "measured.txt:2: not a measurement"):
            self.stage(4, "4 abc keen")

    def test_a_stage_that_forbids_fever_may_not_start_one(self):
        self.stage(5, fever=["chapter01.yaml:7"])
        with self.assertRaisesRegex(ContentError, "^chapter01.yaml:7: .*Fever"):
            self.stage(6, fever=["chapter01.yaml:7"])
