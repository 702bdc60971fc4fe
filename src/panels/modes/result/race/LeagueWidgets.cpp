/*
 * Plays three result widgets: league points, the place in the race, and the rank in the table.
 * Init stores the figures and shows the starting state, PlayAct counts to the final one, and
 * SkipAct jumps there. The pauses are kept as routines so that a skip can cancel them before it
 * settles the counters.
 */
#include "panels/modes/result/race/LeagueWidgets.h"

#include "model/G.h"
#include "model/PlimboUtil.h"
#include "model/records/DUserMe.h"
#include "panels/modes/result/sequence/Steps.h"

// The points

void ResultRankPoint::Init(int totalPoint) {
    Init(totalPoint, 0);
    // Has to follow the other Init, which switches this object off.
    resetPeriod->SetActive(true);
}

// With 1200 and 30 the counters start at 1200 and 0, and end at 1230 and 30.
void ResultRankPoint::Init(int oldPoint, int addPoint) {
    oldPoint_ = oldPoint;
    addPoint_ = addPoint;
    SettleCounter(addPointAct, 0);
    SettleCounter(totalPointAct, oldPoint);
    tweenAddPoint->StopAt(0);
    tweenTotalPoint->StopAt(0);
    resetPeriod->SetActive(false);
}

void ResultRankPoint::PlayAct(Action onEnd) {
    Steps::Restart(tweenAddPoint);
    tweenTotalDelayRoutine_ = After(engine::Seconds(Pause), [this, onEnd] {
        Steps::Restart(tweenTotalPoint, {this, [this, onEnd] { Count(onEnd); }});
    });
}

void ResultRankPoint::SkipAct(Action onEnd) {
    // Both waits are cancelled, or a late one would restart a tween or add the points again on top
    // of the settled total.
    tweenTotalDelayRoutine_.Stop();
    plusDelayRoutine_.Stop();
    tweenAddPoint->StopAt(1);
    tweenTotalPoint->StopAt(1);
    SettleCounter(addPointAct, addPoint_);
    SettleCounter(totalPointAct, oldPoint_ + addPoint_);
    // Even after a skip, the final figures stand for a moment before the ceremony goes on.
    After(engine::Seconds(Pause), std::move(onEnd));
}

void ResultRankPoint::Count(Action onEnd) {
    plusDelayRoutine_ = After(engine::Seconds(Pause), [this, onEnd] {
        addPointAct->Plus(static_cast<float>(addPoint_), ACT_DURATION, {});
        // Both counters take the same time, so the total's end speaks for both.
        totalPointAct->Plus(static_cast<float>(addPoint_), ACT_DURATION, onEnd);
    });
}

// The place

void ResultMyRank::Init(int rank) {
    lblRank->SetText(PlimboUtil::GetPlaceName(rank));
    Init();
}

void ResultMyRank::PlayAct(Action onEnd) {
    Steps::Restart(tween, std::move(onEnd));
}

void ResultMyRank::SkipAct(Action onEnd) {
    tween->StopAt(1);
    onEnd();
}

// The league's table

void ResultGlobalRank::Init(int oldRank, int newRank) {
    oldRank_ = oldRank;
    newRank_ = newRank;
    // An unchanged rank leaves the widgets as they are; PlayAct and SkipAct then end at once.
    if (!IsRankChanged()) return;
    lblName->SetText(G.ME->name);
    pictureSetter->Set(*G.ME);
    SettleCounter(rankAct, oldRank);
    SettleCounter(deltaAct, oldRank - newRank);
}

void ResultGlobalRank::PlayAct(Action onEnd) {
    if (!IsRankChanged()) return onEnd();
    constexpr float Duration = 0.3f;  // seconds
    // Negative for a climb: from 10 to 7 it is -3, which takes the rank from 10 to 7 and the delta
    // from 3 to 0. For a fall from 7 to 10 the delta runs from -3 up to 0.
    const auto change = static_cast<float>(newRank_ - oldRank_);
    const auto leave = [this, onEnd] {
        deltaAct->object().SetActive(false);
        delayRoutine_ = After(engine::Seconds(0.1), onEnd);
    };
    rankAct->Plus(change, Duration, {});
    deltaAct->Plus(change, Duration, {this, leave});
}

void ResultGlobalRank::SkipAct(Action onEnd) {
    if (!IsRankChanged()) return onEnd();
    // Without this, a skip during the last 0.1 seconds would let the waiting `onEnd` run as well.
    delayRoutine_.Stop();
    SettleCounter(rankAct, newRank_);
    deltaAct->Stop();
    deltaAct->object().SetActive(false);
    onEnd();
}
