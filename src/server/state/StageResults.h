// What the player has achieved on each adventure stage and in each crazy chapter.
#pragma once

#include "Common.h"

#include <algorithm>
#include <deque>

/// Results by id, in the order in which they were first stored.
template <class Result>
class ResultMap {
public:
    using Entry = std::pair<int, Result>;

    /// Null when there is none.
    const Result* Find(int id) const {
        const auto found = std::ranges::find(entries_, id, &Entry::first);
        return found == entries_.end() ? nullptr : &found->second;
    }

    /// Stores an empty result when there is none.
    Result& operator[](int id) {
        const auto found = std::ranges::find(entries_, id, &Entry::first);
        return (found == entries_.end() ? entries_.emplace_back(id, Result{}) : *found).second;
    }

    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }

private:
    std::deque<Entry> entries_;  // a result stays where it is when others are added
};

/// The best of each, not necessarily from one play.
struct UAdvStageResultData {
    /// A play that ends without a point leaves the stage as good as new.
    bool isCleared() const { return score > 0; }

    static void Describe(auto& d) {
        d.Field("a", &UAdvStageResultData::score);
        d.Field("b", &UAdvStageResultData::time);
        d.Field("c", &UAdvStageResultData::star);
        d.Field("d", &UAdvStageResultData::mission);
    }

    int score = 0;
    int time = 999999;  // milliseconds
    int star = 0;
    int mission = 0;  // 1 once it has been achieved
};

struct UAdvStageData {
    /// An empty result when the stage has none.
    UAdvStageResultData GetResult(int stageId) const;
    void Update(int stageId, bool isClear, int score, int time, int star, int mission);
    /// "id:star:mission" for each stage.
    List ToJsonForResponse() const;

    ResultMap<UAdvStageResultData> stages;
};

struct UCraStageResultData {
    static void Describe(auto& d) {
        d.Field("a", &UCraStageResultData::clear);
        d.Field("b", &UCraStageResultData::step);
        d.Field("c", &UCraStageResultData::dirt);
        d.Field("d", &UCraStageResultData::pstep);
    }

    int clear = 0;
    int step = 0;
    int dirt = 0;
    int pstep = 0;
};

struct UCraStageData {
    /// Stores an empty result when the chapter has none.
    UCraStageResultData& GetResult(int crazyId) { return crazyResults[crazyId]; }
    void Update(int crazyId, bool isClear, int step, int dirt, int pstep);

    ResultMap<UCraStageResultData> crazyResults;
};
