// A started game with empty shared records, over a game database and texts small enough to read here.
#pragma once

#include "Boot.h"
#include "engine/base/Json.h"
#include "engine/time/Time.h"
#include "model/G.h"
#include "storage/sql/SQLiteManager.h"
#include "support/Testing.h"

// The constructor runs anew for each test, so a test may change the shared records and tables
// without undoing it.
class ModelFixture : public testing::Test {
protected:
    ModelFixture() {
        // A header row, then a key and its English text separated by a tab. Names in the tables
        // below that begin with an at sign are keys into this list, and {0} is the place of an
        // argument.
        PutContent("l10n",
                   "KEY\ten\n"
                   "@COIN\tCoins\n"
                   "@PIP\tPip\n"
                   "@MEADOW\tMeadow\n"
                   "@WOBBLE\tWobble Block\n"
                   "@TRIP\tRoad Trip\n"
                   "@UI_DYN_MAIL_TITLE_1\t{0} asks for a key\n"
                   "@UI_DYN_MAIL_TITLE_3\t{0} sent a key\n"
                   "@AC_0033\tStep {0}\n"
                   "@AC_0047\tReward\n");
        // An empty file is a valid SQLite database without tables, so the script can build
        // everything in it once it is connected.
        PutContent("tiny", "");
        Boot();
        G.MakeSharedRecords();
        SQLiteManager::instance().Connect("tiny");
        SQLiteManager::instance().ExecuteNonQuery(Tables);
    }

    // The text must hold an object at its top level, since the result is taken as a Dict.
    static Dict Json(std::string_view text) { return engine::ParseJson(text).AsDict(); }

private:
    // The columns have no types, so SQLite keeps numbers and texts as they are written. The
    // inserts name no columns: adding a column to a table means adding a value to each of its
    // rows. WHERE 0 copies the columns of the car skills without a row. The tests rely on these
    // ids, for example stage 12 in chapter 2 and car 3 as the prize of group 2.
    static constexpr char Tables[] = R"(
        CREATE TABLE RewardTypes(id, name, desc, icon);
        INSERT INTO RewardTypes VALUES
            (1, '@COIN', 'Shiny', 'Icon_Coin'), (41, 'Car', '', ''), (42, 'Pet', '', ''), (61, 'Car draw', '', '');

        -- Cars 1 to 3 are a collection that needs two, with car 3 as its prize. Car 4 belongs to none.
        CREATE TABLE Cars(pid, mid, group_id, grade, is_reward, name,
                          order_key, desc_long, desc_short, desc_get, ab_icon);
        INSERT INTO Cars VALUES
            (1, 101, 2, 1, 0, '@PIP', 1, '', '', '', ''), (2, 102, 2, 1, 0, '', 2, '', '', '', ''),
            (3, 103, 2, 4, 1, '', 3, '', '', '', ''), (4, 104, 0, 1, 0, '', 4, '', '', '', '');
        CREATE TABLE CarCollections(group_id, units, cond, name, desc);
        INSERT INTO CarCollections VALUES (2, '1,2,3', 2, '', '');
        CREATE TABLE CarCollectionSkills(group_id, level, icon1, desc1, show1, icon2, desc2, show2);
        INSERT INTO CarCollectionSkills VALUES (2, 1, '', '', 1, '', '', 0), (2, 2, '', '', 1, '', '', 0);

        -- Pet 7 completes a collection by itself.
        CREATE TABLE Pets(pid, mid, group_id, grade, is_reward, name, order_key, desc_long, desc_short, desc_get);
        INSERT INTO Pets VALUES (7, 207, 1, 1, 0, 'Bun', 1, '', '', '');
        CREATE TABLE PetCollections(group_id, units, cond, name, desc);
        INSERT INTO PetCollections VALUES (1, '7,8', 1, '', '');
        CREATE TABLE PetCollectionSkills AS SELECT * FROM CarCollectionSkills WHERE 0;

        CREATE TABLE Stages(id, chapter_no, stage_no, mode, icon, clear_rt, desc, desc_mission);
        INSERT INTO Stages VALUES (12, 2, 2, 11, 0, 1, '', ''), (200, 20, 10, 12, 0, 0, '', '');
        CREATE TABLE Chapters(id, name, desc);
        INSERT INTO Chapters VALUES (2, '@MEADOW', '');
        CREATE TABLE CrazyChapters(id, name, ut, up);
        INSERT INTO CrazyChapters VALUES (2, '@WOBBLE', 0, 0);
        CREATE TABLE EventTypes(id, name, cond);
        INSERT INTO EventTypes VALUES (1, '@TRIP', '');
    )";
};
