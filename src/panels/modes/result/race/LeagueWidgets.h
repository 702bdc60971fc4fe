// What a race means for the player: the place, the league's points, and a better place in the league's table.
// Here are ResultRankPoint, ResultMyRank and ResultGlobalRank.
#pragma once

#include "engine/ui/Tweener.h"
#include "panels/modes/result/widgets/SmallWidgets.h"
#include "ui/widgets/ProfilePictureSetter.h"

/// The league's points, before and after.
class ResultRankPoint : public Component {
public:
    /// After the league's week has ended, which a notice says.
    void Init(int totalPoint);
    void Init(int oldPoint, int addPoint);
    /// Both numbers come in, and then count together.
    void PlayAct(Action onEnd);
    void SkipAct(Action onEnd);

    static void Describe(auto& d) {
        d.Field("resetPeriod", &ResultRankPoint::resetPeriod);
        d.Field("tweenAddPoint", &ResultRankPoint::tweenAddPoint);
        d.Field("addPointAct", &ResultRankPoint::addPointAct);
        d.Field("tweenTotalPoint", &ResultRankPoint::tweenTotalPoint);
        d.Field("totalPointAct", &ResultRankPoint::totalPointAct);
    }

    Ref<Object> resetPeriod;
    Ref<engine::Tweener> tweenAddPoint, tweenTotalPoint;
    Ref<NumberPlusActor> addPointAct, totalPointAct;

private:
    static constexpr float ACT_DURATION = 0.5f;  // seconds
    static constexpr float Pause = 0.1f;

    void Count(Action onEnd);

    int oldPoint_ = 0, addPoint_ = 0;
    engine::RoutineHandle tweenTotalDelayRoutine_, plusDelayRoutine_;
};

/// The place in the race. Without a number the layout's own words or picture stay, and only come in.
class ResultMyRank : public Component {
public:
    void Init(int rank);
    void Init() { tween->StopAt(0); }
    void PlayAct(Action onEnd);
    void SkipAct(Action onEnd);

    static void Describe(auto& d) {
        d.Field("lblRank", &ResultMyRank::lblRank);
        d.Field("tween", &ResultMyRank::tween);
    }

    Ref<engine::Label> lblRank;
    Ref<engine::Tweener> tween;
};

/// A better place in the league's table. Nothing happens when it is not better.
class ResultGlobalRank : public Component {
public:
    void Init(int oldRank, int newRank);
    bool IsRankChanged() const { return newRank_ < oldRank_; }
    void PlayAct(Action onEnd);
    void SkipAct(Action onEnd);

    static void Describe(auto& d) {
        d.Field("lblName", &ResultGlobalRank::lblName);
        d.Field("rankAct", &ResultGlobalRank::rankAct);
        d.Field("deltaAct", &ResultGlobalRank::deltaAct);
        d.Field("pictureSetter", &ResultGlobalRank::pictureSetter);
    }

    Ref<engine::Label> lblName;
    Ref<NumberPlusActor> rankAct;
    Ref<NumberPlusActor> deltaAct;  // the places gained: it counts down, and goes
    Ref<ProfilePictureSetter> pictureSetter;

private:
    int oldRank_ = 0, newRank_ = 0;
    engine::RoutineHandle delayRoutine_;
};
