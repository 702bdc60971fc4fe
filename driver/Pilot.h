// Drives a route in the real game. It only looks at the car, and touches nothing but the two buttons.
#pragma once

#include "driver/Driver.h"
#include "driver/Lookout.h"
#include "driver/Route.h"
#include "engine/math/Random.h"

class CarActor;
struct ETutorialEvent;
struct EventBase;

class Pilot : public engine::Tracked {
public:
    /// Before the stage is loaded: it learns of the car and the obstacles as they are made.
    explicit Pilot(Route route);

    void Seat(const Driver& driver, std::uint64_t seed);
    /// Between two frames.
    void Steer();

    const Route& route() const { return route_; }
    Place place() const { return {along_, way_}; }
    int taps() const { return taps_; }
    int feversCharged() const { return feversCharged_; }

private:
    void OnEvent(const EventBase& event);
    void AnswerTheCoach();
    void LeaveTheCueToTheCoach(const ETutorialEvent& action);
    void FindThePlace();
    /// True when the car has left its way for another.
    bool FindTheWay(int heading, bool wasCarried);
    const Route& way() const { return route_.Way(way_); }

    void FollowCues();
    void Dodge();
    bool NextIsStop() const;
    void HeedStop();
    void WaitAtStop(const Cue& stop);
    void UseFever();

    void AwaitCue(size_t cue);
    /// Whether the next frame is the nearest to a moment so far off, if the hand allows a tap by then.
    bool IsDue(float seconds) const;
    float SecondsTo(float along) const;
    float DrawError();
    void Tap();

    Route route_;
    Driver driver_ = Drivers::Exact;
    engine::Random chance_;
    Lookout lookout_;
    Ref<CarActor> car_;

    Lane lane_;
    int way_ = 0;
    float along_ = 0;
    float frameSeconds_ = 0;
    float sinceTap_ = 1;  // real seconds
    int taps_ = 0;
    int flagsPassed_ = 0;
    bool isDozing_ = false;

    size_t cue_ = 0;
    float cueError_ = 0;             // seconds by which its tap will be late
    std::optional<float> secondAt_;  // of a double jump under way

    int threat_ = -1;
    float threatError_ = 0;

    std::optional<Cue> stop_;  // at which the car stands
    bool hasSeenItShut_ = false;
    bool hasTappedToGo_ = false;
    float secondsOpen_ = 0;

    float secondsCharged_ = 0;
    int feversCharged_ = 0;
};
