// A member of the league or of a tournament, as the account stores it.
#pragma once

#include "Common.h"

#include <string>

/// How the player appears among the members. The account holds neither.
struct RacerName {
    std::string country;
    std::string nick;
};

struct CRaceUser {
    // The form of replies, whose keys are not those of the file.
    static CRaceUser FromJson(const Dict& json);
    Dict ToJson() const;

    static void Describe(auto& d) {
        d.Field("dataIndex", &CRaceUser::dataIndex);
        d.Field("uid", &CRaceUser::uid);
        d.Field("country", &CRaceUser::country);
        d.Field("nick", &CRaceUser::nick);
        d.Field("car", &CRaceUser::car);
        d.Field("pet", &CRaceUser::pet);
        d.Field("cars", &CRaceUser::cars);
        d.Field("pets", &CRaceUser::pets);
        d.Field("stage", &CRaceUser::stage);
        d.Field("stars", &CRaceUser::stars);
        d.Field("racRank", &CRaceUser::racRank);
        d.Field("racScore", &CRaceUser::racScore);
    }

    int dataIndex = 0;  // among the game table's simulated users; −1 for the player
    int uid = 0;        // −1 for the player
    std::string country;
    std::string nick;
    int car = 0, pet = 0;    // the ones it races with
    int cars = 0, pets = 0;  // how many it owns
    int stage = 0;
    int stars = 0;
    int racRank = 0;  // from 1; 0 until the league is first sorted
    int racScore = 0;
};
