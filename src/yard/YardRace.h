// What is counted in the yard: the start, laps and their times, coins, and a person's best lap, which is kept.
#pragma once

#include "yard/YardPilot.h"

class YardRace : public Component {
public:
    void AddCoin();
    /// A person has pressed a button: the pilot lets go, until the car has had a few mishaps without a press.
    void TakeOver();

    bool playsItself() const { return pilot_->enabled(); }
    bool hasBegun() const { return lapBegan_.has_value(); }
    int coins() const { return coins_; }
    /// The one being driven, from 1.
    int lap() const { return lap_; }
    float lapSeconds() const;
    std::optional<float> bestSeconds() const;

    void OnFirstFrame() override;
    void OnDestroyed() override;

    static void Describe(auto& d) {
        d.Field("car", &YardRace::car_);
        d.Field("pilot", &YardRace::pilot_);
        d.Field("arch", &YardRace::arch_);
        d.Field("confetti", &YardRace::confetti_);
        d.Field("music", &YardRace::music_);
        d.Field("startDelay", &YardRace::startDelay_);
    }

    Listeners<> onGo;
    Listeners<> onCoin;
    Listeners<float, bool> onLap;  // its seconds, and whether they are a new best

private:
    void Go();
    void OnMishap(YardCar::Mishap);
    void OnLine();
    void FinishLap(float seconds);

    Ref<YardCar> car_;
    Ref<YardPilot> pilot_;
    Ref<engine::ClipPlayer> arch_;
    Ref<engine::ParticleSystem> confetti_;
    std::string music_;
    float startDelay_ = 0;  // seconds

    int unansweredMishaps_ = 0;
    int coins_ = 0;
    int lap_ = 1;
    std::optional<double> lapBegan_;  // on the game clock; the car starts a little before the line
};
