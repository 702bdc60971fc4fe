// The shout at the end of a cleared run, and the count of whatever bonus comes after it. It stays until the scene ends.
#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/ui/Label.h"
#include "ui/BasePanel.h"

struct EScoreEvent;

class PanelGameClearShow : public BasePanel {
public:
    void Init(bool perfect);

    void OnFrame() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("scoreLabel", &PanelGameClearShow::scoreLabel);
        d.Field("sfxScore", &PanelGameClearShow::sfxScore);
        d.Field("tweenAlpahScore", &PanelGameClearShow::tweenAlpahScore);
        d.Field("stateList", &PanelGameClearShow::stateList);
    }

    Ref<engine::Label> scoreLabel;
    Ref<engine::AudioSource> sfxScore;  // runs while the bonus counts
    Ref<engine::Tweener> tweenAlpahScore;
    std::vector<Ref<Object>> stateList;  // a clear, a perfect one

private:
    void InitPanel() override;
    void OnBonusScore(const EScoreEvent& e);
    void OnShowScore();

    int score = 0;  // on the label
    float curr = 0, last = 0;
    float step = 0;  // a frame
    bool isFirstScore = false, isFinalScore = false;
};
