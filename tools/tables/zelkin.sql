-- The game database. Names and descriptions are keys of "l10n", or empty; flags are 0 or 1.

CREATE TABLE Cars (
    pid INTEGER PRIMARY KEY, mid INTEGER, order_key INTEGER, group_id INTEGER, grade INTEGER, is_reward INTEGER,
    name TEXT, desc_long TEXT, desc_short TEXT, desc_get TEXT, ab_icon TEXT);
CREATE TABLE CarCards (pid INTEGER PRIMARY KEY);
CREATE TABLE CarCollections (group_id INTEGER PRIMARY KEY, units TEXT, cond INTEGER, name TEXT, desc TEXT);
CREATE TABLE CarCollectionSkills (
    group_id INTEGER, level INTEGER, icon1 TEXT, desc1 TEXT, show1 INTEGER, icon2 TEXT, desc2 TEXT, show2 INTEGER,
    PRIMARY KEY (group_id, level));

CREATE TABLE Pets (
    pid INTEGER PRIMARY KEY, mid INTEGER, order_key INTEGER, group_id INTEGER, grade INTEGER, is_reward INTEGER,
    name TEXT, desc_long TEXT, desc_short TEXT, desc_get TEXT);
CREATE TABLE PetCards (pid INTEGER PRIMARY KEY);
CREATE TABLE PetCollections (group_id INTEGER PRIMARY KEY, units TEXT, cond INTEGER, name TEXT, desc TEXT);
CREATE TABLE PetCollectionSkills (
    group_id INTEGER, level INTEGER, icon1 TEXT, desc1 TEXT, show1 INTEGER, icon2 TEXT, desc2 TEXT, show2 INTEGER,
    PRIMARY KEY (group_id, level));

-- A chapter's desc is the number of its content bundle.
CREATE TABLE Chapters (id INTEGER PRIMARY KEY, name TEXT, desc TEXT);
CREATE TABLE Stages (
    id INTEGER PRIMARY KEY, chapter_no INTEGER, stage_no INTEGER, mode INTEGER, icon INTEGER, clear_rt INTEGER,
    desc TEXT, desc_mission TEXT);
CREATE TABLE CrazyChapters (id INTEGER PRIMARY KEY, name TEXT, ut INTEGER, up INTEGER);

CREATE TABLE RaceLeagues (id INTEGER PRIMARY KEY, name TEXT, icon TEXT);
CREATE TABLE RaceRewards (
    id INTEGER PRIMARY KEY, name TEXT, reward_type INTEGER, reward_param INTEGER, reward_amount INTEGER);

CREATE TABLE Quests (
    id INTEGER PRIMARY KEY, quest_type INTEGER, order_key INTEGER, name TEXT,
    reward_type INTEGER, reward_param INTEGER, reward_amount INTEGER, qc_aos TEXT);
CREATE TABLE EventTypes (id INTEGER PRIMARY KEY, name TEXT, cond TEXT);
CREATE TABLE RewardTypes (id INTEGER PRIMARY KEY, name TEXT, desc TEXT, icon TEXT);
