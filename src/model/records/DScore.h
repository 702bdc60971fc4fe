// Rows of the two tables that come with the start of a run: what an action scores, and what an item box may hold.
#pragma once

#include "model/enums/Play.h"
#include "model/records/Reading.h"

struct DScore {
    DScore() = default;
    explicit DScore(const Dict& json) {
        Reading::Require(json, "id", type);
        Reading::Require(json, "sa", score);
    }

    TYPE_SCORE type = TYPE_SCORE::none;
    int score = 0;
};

struct DFieldItem {
    DFieldItem() = default;
    explicit DFieldItem(const Dict& json) {
        Reading::Require(json, "id", type);
        Reading::Require(json, "r", ratio);
        Reading::Require(json, "d", duration);
    }

    TYPE_ITEM type = TYPE_ITEM::none;
    int ratio = 0;  // its weight in the draw
    int duration = 0;
};
