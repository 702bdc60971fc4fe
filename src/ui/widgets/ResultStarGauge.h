// A bar on which a score reaches for a stage's three stars. It follows the score of the run, and the count of a result.
#pragma once

#include "Common.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"

#include <vector>

struct EScoreEvent;
struct EUIEvent;

class ResultStarGauge : public Component {
public:
    /// For the stage that is selected.
    void Init();
    /// The scores that earn the stars, ascending.
    void Init(const std::vector<int>& starScoreList);
    void Clear();
    /// A full gauge stays full.
    void SetGauge(int score);
    void TurnOnStar(int score);

    // As a step of a result.
    void PlayAct(const Action& onEnd) { onEnd(); }
    void SkipAct(const Action& onEnd);

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("starMarkList", &ResultStarGauge::starMarkList);
        d.Field("starMarkOnList", &ResultStarGauge::starMarkOnList);
        d.Field("missionScoreOnList", &ResultStarGauge::missionScoreOnList);
        d.Field("missionScoreOffList", &ResultStarGauge::missionScoreOffList);
        d.Field("starMarkBegin", &ResultStarGauge::starMarkBegin);
        d.Field("starMarkEnd", &ResultStarGauge::starMarkEnd);
        d.Field("progressBar", &ResultStarGauge::progressBar);
    }

    std::vector<Ref<Object>> starMarkList, starMarkOnList;                    // unlit and lit
    std::vector<Ref<engine::Label>> missionScoreOnList, missionScoreOffList;  // may be empty
    Ref<Object> starMarkBegin, starMarkEnd;
    Ref<engine::ProgressBar> progressBar;

private:
    float ShareOf(int score) const;
    void OnIncrScore(const EScoreEvent& event);
    void OnUpdateClearScore(const EUIEvent& event);

    std::vector<int> starScoreList_;
    bool isSkip_ = false;
};
