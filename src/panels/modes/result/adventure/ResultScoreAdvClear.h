// Counts a cleared stage's score: what was collected on the way, then the hearts, then the bonus. The count rests on
// each score that earns a star, and announces it.
#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/ui/Tweener.h"
#include "panels/modes/result/widgets/SmallWidgets.h"

class ResultScoreAdvClear : public ResultScoreBase {
public:
    void Init() override;
    void StopCheckTotalScore() { totalScoreCheckRoutine_.Stop(); }

    void OnFrame() override;

    static void Describe(auto& d) {
        ResultScoreBase::Describe(d);
        d.Field("tweenBonusScore", &ResultScoreAdvClear::tweenBonusScore);
        d.Field("bonusScoreActor", &ResultScoreAdvClear::bonusScoreActor);
        d.Field("tweenHeartScore", &ResultScoreAdvClear::tweenHeartScore);
        d.Field("heartScoreActor", &ResultScoreAdvClear::heartScoreActor);
        d.Field("lblHeartNum", &ResultScoreAdvClear::lblHeartNum);
        d.Field("sfxCount", &ResultScoreAdvClear::sfxCount);
    }

    Ref<engine::Tweener> tweenBonusScore, tweenHeartScore;  // they bring in the rows
    Ref<NumberPlusActor> bonusScoreActor, heartScoreActor;
    Ref<engine::Label> lblHeartNum;
    Ref<engine::AudioSource> sfxCount;  // ticks while the total climbs

protected:
    std::vector<Schedule> GetScheduleList() override;

private:
    static constexpr float DURATION_GAME_SCORE = 1.0f;  // seconds
    static constexpr float DURATION_BONUS_SCORE = 0.2f;
    static constexpr float DURATION_HEART_SCORE = 0.2f;

    Schedule GameScoreStep();
    /// A row comes in, and counts along with the total.
    Schedule RowStep(const Ref<engine::Tweener>& tween, const Ref<NumberPlusActor>& counter, int score, float duration);
    void AddToTotal(int score, float duration, Action onEnd);
    void SettleTotal();
    Routine CheckTotalScore();

    std::vector<int> missionList_;  // the scores that earn the stars
    engine::RoutineHandle totalScoreCheckRoutine_;
    float totalBefore_ = 0;  // a frame ago
};
