/*
 * Counts three parts of the score into one total, step by step, while a routine watches that total
 * each frame and announces the stars. The rows for hearts and bonus slide in first and then count
 * in time with the total. A skip of a single row leaves the total alone; the last step's skip
 * stops the routine and sets the final score.
 */
#include "panels/modes/result/adventure/ResultScoreAdvClear.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DAdventureLobby.h"
#include "panels/modes/result/sequence/Steps.h"
#include "play/Game.h"

#include <array>

void ResultScoreAdvClear::Init() {
    missionList_ = G.LOBBY_ADV->stage->starMission;
    lblHeartNum->SetText(fmt::format("x{}", Game.result->remainHeartNum));
    ResultScoreBase::Init();
}

void ResultScoreAdvClear::OnFrame() {
    // The exchange stores this frame's total and gives back the last one: 120 then 150 is a climb,
    // 150 twice is not. A tick that is still sounding is left to finish.
    const bool hasClimbed = std::exchange(totalBefore_, totalScore->GetCurNumber()) < totalScore->GetCurNumber();
    if (hasClimbed && !sfxCount->isPlaying()) sfxCount->Play();
}

std::vector<Schedule> ResultScoreAdvClear::GetScheduleList() {
    const FinalGameScore& parts = Game.result->finalScore;
    Schedule bonus = RowStep(tweenBonusScore, bonusScoreActor, parts.bonusScore, DURATION_BONUS_SCORE);

    // Every skip gets as far as the last step, so that one settles the total for all.
    bonus.skip = {this, [this, skipRow = bonus.skip](const Action& onEnd) {
                      // `skipRow` is a copy of the row's own skip, taken before the assignment
                      // replaces it, so this call does not come back to itself.
                      SettleTotal();
                      skipRow(onEnd);
                  }};
    return {GameScoreStep(), RowStep(tweenHeartScore, heartScoreActor, parts.heartScore, DURATION_HEART_SCORE), bonus};
}

Schedule ResultScoreAdvClear::GameScoreStep() {
    const auto play = [this](const Action& onEnd) {
        totalScoreCheckRoutine_ = StartRoutine(CheckTotalScore());
        AddToTotal(Game.result->finalScore.gameScore, DURATION_GAME_SCORE, onEnd);
    };
    // Nothing to settle here, since the bonus step's skip sets the whole total.
    return {{this, play}, [](const Action& onEnd) { onEnd(); }};
}

Schedule ResultScoreAdvClear::RowStep(const Ref<engine::Tweener>& tween, const Ref<NumberPlusActor>& counter, int score,
                                      float duration) {
    // Rows are reset when the list is built, so they stay at their start until their own step
    // plays.
    tween->StopAt(0);
    SettleCounter(counter, 0);

    const auto count = [=, this](const Action& onEnd) {
        // Both counters run for the same duration, and only the total's end is waited for.
        counter->Plus(static_cast<float>(score), duration, {});
        AddToTotal(score, duration, onEnd);
    };
    const auto play = [=, this](const Action& onEnd) { Steps::Restart(tween, {this, [=] { count(onEnd); }}); };
    const auto skip = [=](const Action& onEnd) {
        tween->StopAt(1);
        SettleCounter(counter, score);
        onEnd();
    };
    return {{this, play}, {this, skip}};
}

void ResultScoreAdvClear::AddToTotal(int score, float duration, Action onEnd) {
    totalScore->Plus(static_cast<float>(score), duration, missionList_, std::move(onEnd));
}

void ResultScoreAdvClear::SettleTotal() {
    // Stopped first, or the routine would see the settled total and go on announcing the remaining
    // stars.
    StopCheckTotalScore();
    SettleCounter(totalScore, Game.result->score());
}

Routine ResultScoreAdvClear::CheckTotalScore() {
    using namespace EventCreator;
    const std::array announcements{GetSuccessStar_1, GetSuccessStar_2, GetSuccessStar_3};
    // With fewer than three scores in the list, only that many stars are announced; with an empty
    // list the loop does not run at all.
    const size_t stars = std::min(missionList_.size(), announcements.size());
    for (size_t star = 0; star < stars;) {
        const int total = static_cast<int>(totalScore->GetCurNumber());
        // At most one star per frame: with scores 100, 200 and 300 and a total of 250, the first
        // goes out now, the second next frame, and the third waits. The routine ends by itself
        // only after the last star.
        if (total >= missionList_[star]) G.DispatchEvent(announcements[star++]());
        G.DispatchEvent(UpdateAdvClearScore(total));
        co_await engine::NextFrame();
    }
}
