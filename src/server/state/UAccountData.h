// The player's account: money, keys, units, items, and where the player stands in the league and in events.
// Its operations check no amounts; whoever pays looks at the balance first.
#pragma once

#include "server/Records.h"
#include "server/state/CRaceUser.h"

#include <array>
#include <map>

struct UAdvStageData;

/// The device's identity, from which a new account takes its own.
struct CAccountData {
    static constexpr int pt = 5;  // the platform type of a device

    int uid() const;

    std::string pid;  // the advertising identifier
};

/// A counter that grows back with time.
struct UKeyData {
    static void Describe(auto& d) {
        d.Field("cnt", &UKeyData::cnt);
        d.Field("at", &UKeyData::at);
        d.Field("rem", &UKeyData::rem);
    }
    bool operator==(const UKeyData&) const = default;

    int cnt = 0;
    int at = 0;   // the UTC second at which the running step began; 0 when none runs
    int rem = 0;  // seconds until it ends
};

struct UItemData {
    static void Describe(auto& d) { d.Field("cnt", &UItemData::cnt); }

    int cnt = 0;
};

struct UAccountData {
    /// A new player's. `UAccountData{}` is all zeros, which is what reading a file starts from.
    static UAccountData Create(const CAccountData& identity, int now);

    /// What the client's records are filled from: the stored fields, then "nick", "regen", "item" and "pot".
    /// The members of the league and the tournament are most of it, and no record reads them.
    Dict ToJson(const std::string& nick, bool withMembers = true) const;

    /// The player as a member of the league.
    CRaceUser ToRaceUser(const RacerName& name) const;

    /// Works out `stage` and `stars` anew.
    void UpdateAdventureProgress(const UAdvStageData& data);
    void SetLastPlayedAdventureStage(int) {}

    void IncrMoney(int coins, int bubes, int cubes);

    // A type that the account has no counter for gives null or 0, and changes nothing.
    UKeyData* GetKey(TYPE_REWARD type);
    int GetItemCount(TYPE_REWARD type) const;
    void IncrItemCount(TYPE_REWARD type, int amount);
    void SetItemCount(TYPE_REWARD type, int amount);
    std::array<int, 3> GetBoosters() const { return {itemBooster1.cnt, itemBooster2.cnt, itemBooster3.cnt}; }
    UItemData* GetPot(TYPE_REWARD type);
    void IncrPot(TYPE_REWARD type, int amount, const std::map<TYPE_REWARD, int>& limits);

    bool OwnsCar(int id) const;
    bool OwnsPet(int id) const;
    void AddCar(int id) { cars.push_back(id); }
    void AddPet(int id) { pets.push_back(id); }
    void ChangeCar(int id) { car = id; }
    void ChangePet(int id) { pet = id; }

    std::string uid;
    std::string status;
    std::string pt;
    std::string pid;
    int stage = 0;  // the highest one cleared
    int stars = 0;
    int coin = 0, bube = 0, cube = 0;
    UKeyData key1, key2, key3;
    UKeyData spin1D, spin4H, tbox1D, tbox4H, cube4H;
    std::vector<int> cars, pets;  // owned, in the order in which they came
    int car = 0, pet = 0;         // selected
    UItemData itemBooster1, itemBooster2, itemBooster3, itemRevive, itemRetryCrazy, itemGatchaCar, itemGatchaPet;
    UItemData potCoin, potCube, potBube, potBooster1, potBooster2, potBooster3, potRevive, potRetryCrazy;
    std::vector<CReward> luckyRewards;  // what the next ad grants

    // The league. Times are UTC seconds.
    int week = 0;
    int league = 0;  // 1 to 9
    int score = 0;
    int rank = 0;  // −1: none yet
    std::vector<int> raceNextStages;
    int raceClaimedWeek = 0;
    int raceEndTime = 0;    // 0: no league yet
    int raceSimulated = 0;  // how far the other members have been moved on
    int raceAccessed = 0;
    bool raceRankSorted = false;
    std::vector<CRaceUser> raceUsers;
    std::vector<std::string> raceTimes;
    int raceStarted = 0;  // a race was begun and has not been reported

    // The tournament.
    std::vector<int> tournamentNextStages;
    int tournamentWait = 0;  // no new one opens before this time; −1: no wait
    int tournamentAccessed = 0;
    int tournamentStep = 0;  // −1: none
    std::vector<int> tournamentStages;
    int tournamentShuffle = 0;  // the player's place in the bracket
    std::vector<CRaceUser> tournamentUsers;
    std::vector<int> tournamentResults;
    bool tournamentClosed = false;
    int tournamentStarted = 0;

    // Events and shops.
    int visitYYMMDD = 0;
    int eventScore = 0;
    int eventReward = 0;  // the index of the reward reached; −1: none
    int eventClaim = 0;   // the index of the last one claimed; −1: none
    std::vector<int> purchasePackageIds;
    int eventShopKey = 0;
    std::vector<std::string> usedCoupons;

    bool isNew = false;  // made by `Create` rather than read

    /// These names, in this order, are the form of the account's file.
    static void Describe(auto& d) {
        d.Field("uid", &UAccountData::uid);
        d.Field("status", &UAccountData::status);
        d.Field("pt", &UAccountData::pt);
        d.Field("pid", &UAccountData::pid);
        d.Field("stage", &UAccountData::stage);
        d.Field("stars", &UAccountData::stars);
        d.Field("coin", &UAccountData::coin);
        d.Field("bube", &UAccountData::bube);
        d.Field("cube", &UAccountData::cube);
        d.Field("key1", &UAccountData::key1);
        d.Field("key2", &UAccountData::key2);
        d.Field("key3", &UAccountData::key3);
        d.Field("spin1D", &UAccountData::spin1D);
        d.Field("spin4H", &UAccountData::spin4H);
        d.Field("tbox1D", &UAccountData::tbox1D);
        d.Field("tbox4H", &UAccountData::tbox4H);
        d.Field("cube4H", &UAccountData::cube4H);
        d.Field("cars", &UAccountData::cars);
        d.Field("pets", &UAccountData::pets);
        d.Field("car", &UAccountData::car);
        d.Field("pet", &UAccountData::pet);
        d.Field("itemBooster1", &UAccountData::itemBooster1);
        d.Field("itemBooster2", &UAccountData::itemBooster2);
        d.Field("itemBooster3", &UAccountData::itemBooster3);
        d.Field("itemRevive", &UAccountData::itemRevive);
        d.Field("itemRetryCrazy", &UAccountData::itemRetryCrazy);
        d.Field("itemGatchaCar", &UAccountData::itemGatchaCar);
        d.Field("itemGatchaPet", &UAccountData::itemGatchaPet);
        d.Field("potCoin", &UAccountData::potCoin);
        d.Field("potCube", &UAccountData::potCube);
        d.Field("potBube", &UAccountData::potBube);
        d.Field("potBooster1", &UAccountData::potBooster1);
        d.Field("potBooster2", &UAccountData::potBooster2);
        d.Field("potBooster3", &UAccountData::potBooster3);
        d.Field("potRevive", &UAccountData::potRevive);
        d.Field("potRetryCrazy", &UAccountData::potRetryCrazy);
        d.Field("luckyRewards", &UAccountData::luckyRewards);
        d.Field("week", &UAccountData::week);
        d.Field("league", &UAccountData::league);
        d.Field("score", &UAccountData::score);
        d.Field("rank", &UAccountData::rank);
        d.Field("raceNextStages", &UAccountData::raceNextStages);
        d.Field("raceClaimedWeek", &UAccountData::raceClaimedWeek);
        d.Field("raceEndTime", &UAccountData::raceEndTime);
        d.Field("raceSimulated", &UAccountData::raceSimulated);
        d.Field("raceAccessed", &UAccountData::raceAccessed);
        d.Field("raceRankSorted", &UAccountData::raceRankSorted);
        d.Field("raceUsers", &UAccountData::raceUsers);
        d.Field("raceTimes", &UAccountData::raceTimes);
        d.Field("raceStarted", &UAccountData::raceStarted);
        d.Field("tournamentNextStages", &UAccountData::tournamentNextStages);
        d.Field("tournamentWait", &UAccountData::tournamentWait);
        d.Field("tournamentAccessed", &UAccountData::tournamentAccessed);
        d.Field("tournamentStep", &UAccountData::tournamentStep);
        d.Field("tournamentStages", &UAccountData::tournamentStages);
        d.Field("tournamentShuffle", &UAccountData::tournamentShuffle);
        d.Field("tournamentUsers", &UAccountData::tournamentUsers);
        d.Field("tournamentResults", &UAccountData::tournamentResults);
        d.Field("tournamentClosed", &UAccountData::tournamentClosed);
        d.Field("tournamentStarted", &UAccountData::tournamentStarted);
        d.Field("visitYYMMDD", &UAccountData::visitYYMMDD);
        d.Field("eventScore", &UAccountData::eventScore);
        d.Field("eventReward", &UAccountData::eventReward);
        d.Field("eventClaim", &UAccountData::eventClaim);
        d.Field("purchasePackageIds", &UAccountData::purchasePackageIds);
        d.Field("eventShopKey", &UAccountData::eventShopKey);
        d.Field("usedCoupons", &UAccountData::usedCoupons);
    }
};
