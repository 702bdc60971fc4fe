// The smallest things that a ceremony drives: the coins of the run, the light on the car, and the base of a score.
// Here are ResultCoin, ResultLight and ResultScoreBase.
#pragma once

#include "engine/object/Object.h"
#include "model/CheckedPtr.h"
#include "panels/modes/result/sequence/Schedule.h"
#include "ui/widgets/NumberPlusActor.h"

/// Ends its count at that number.
inline void SettleCounter(const Ref<NumberPlusActor>& counter, int number) {
    counter->Stop();
    counter->Init(static_cast<float>(number));
}

class ResultCoin : public Component {
public:
    void Init(int coin) {
        coin_ = coin;
        SettleCounter(coinActor, 0);
    }
    void PlayAct(Action onEnd) { coinActor->Plus(static_cast<float>(coin_), 0.2f, std::move(onEnd)); }
    void SkipAct(Action onEnd) {
        UpdateCoin();
        onEnd();
    }
    void UpdateCoin() { SettleCounter(coinActor, coin_); }

    static void Describe(auto& d) { d.Field("coinActor", &ResultCoin::coinActor); }

    Ref<NumberPlusActor> coinActor;

private:
    int coin_ = 0;
};

/// Hiding moves it out of sight, as it does the models.
class ResultLight : public Component {
public:
    void Show() { lightObj->SetLocalPosition(originLocalPos_); }
    void Hide() { lightObj->SetLocalPosition({10000, 0, 0}); }
    void SetActive(bool enabled) { enabled ? Show() : Hide(); }

    void OnCreated() override { originLocalPos_ = lightObj->localPosition(); }

    static void Describe(auto& d) { d.Field("lightObj", &ResultLight::lightObj); }

    Ref<Object> lightObj;

private:
    Vec3 originLocalPos_{0};
};

/// A total that is counted in steps of its own, which a mode's score lists.
class ResultScoreBase : public Component {
public:
    virtual void Init() { InitActScheduler(); }
    void PlayAct(Action onEnd) { scheduleControl_->Play(std::move(onEnd)); }
    void SkipAct(Action onEnd) { scheduleControl_->Skip(std::move(onEnd)); }

    static void Describe(auto& d) { d.Field("totalScore", &ResultScoreBase::totalScore); }

    Ref<NumberPlusActor> totalScore;

protected:
    virtual std::vector<Schedule> GetScheduleList() { return {}; }
    void InitActScheduler() {
        scheduleControl_ = MakeChecked<ScheduleControl>();
        scheduleControl_->AddSchedule(GetScheduleList());
    }

private:
    CheckedPtr<ScheduleControl> scheduleControl_;
};
