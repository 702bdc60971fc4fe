#include "driver/Pilot.h"

#include "constants/Constants.h"
#include "driver/shortcut/Shortcut.h"
#include "engine/time/Time.h"
#include "model/G.h"
#include "model/events/EventWatch.h"
#include "model/events/Payloads.h"
#include "model/records/DAdventureLobby.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "track/items/abilities/AbilityBase.h"
#include "track/items/abilities/AbilityManager.h"
#include "track/obstacles/Obstacle.h"
#include "ui/ingame/coach/InGameTutorialControl.h"

#include <numbers>

namespace {

constexpr float Leap = 2;          // blocks: a car that gets so far in a frame has been carried there
constexpr float MissedBy = 2;      // blocks, after which a cue is given up
constexpr float TurnReach = 0.8f;  // blocks beyond a sign, where it is too late to turn
constexpr float Patience = 8;      // seconds at a stop where nothing ever comes
constexpr float ReadingTime = 1;   // seconds for each of the coach's lines

bool IsTurn(const Cue& cue) {
    return cue.what == "L" || cue.what == "R" || cue.what == "U" || cue.what == "face";
}

bool MissionForbidsFever(int stage) {
    return Shortcut::KindOf(stage) == StageKind::adventure &&
           G.LOBBY_ADV->stage->mission->type == TYPE_ADVENTURE_MISSION::feverUse;
}

}  // namespace

Pilot::Pilot(Route route) : route_(std::move(route)) {
    EventWatch::Get().onEvent.Add({this, &Pilot::OnEvent});
}

void Pilot::Seat(const Driver& driver, std::uint64_t seed) {
    driver_ = driver;
    way_ = driver.way;
    chance_ = engine::Random(~seed);  // apart from the game's own chance, which has the same seed
    AwaitCue(cue_);
}

void Pilot::Steer() {
    sinceTap_ += engine::Time::Delta(engine::Clock::real);
    if (!car_) return;
    if (Game.isPaused()) return AnswerTheCoach();
    if (!Game.isReady() || car_->cancelUpdate() || Game.deltaTime() == 0) return;

    frameSeconds_ = Game.deltaTime();
    if (car_->ctlParam->teleport->active) return;
    FindThePlace();
    lookout_.Look(lane_, frameSeconds_);
    if (driver_.isAsleep || isDozing_ || car_->blockTouch) return;
    if (Game.carPaused) {
        // A jump over what passes was too late, and the sign has caught it.
        if (NextIsStop() && way().Distance(along_, way().cues[cue_].along) < 1) HeedStop();
        if (stop_) return WaitAtStop(*stop_);
    }
    UseFever();
    FollowCues();
    Dodge();
}

void Pilot::OnEvent(const EventBase& event) {
    switch (event.type) {
        using enum PlimboEventType;
        case CAR_INIT: car_ = dynamic_cast<const EGameEvent&>(event).carActor->object().Get<CarActor>(); break;
        case INIT_OBSTACLE: lookout_.Add(dynamic_cast<const EGameEvent&>(event).obstacle); break;
        case CHECK_POINT: isDozing_ = ++flagsPassed_ == driver_.dozesAtFlag; break;
        case BATTERY_REVIVE: isDozing_ = false; break;
        case TUTORIAL_ACTION: LeaveTheCueToTheCoach(dynamic_cast<const ETutorialEvent&>(event)); break;
        default: break;
    }
}

void Pilot::AnswerTheCoach() {
    if (sinceTap_ > ReadingTime && InGameTutorialControl::instance().IsOpen()) Tap();
}

void Pilot::LeaveTheCueToTheCoach(const ETutorialEvent& action) {
    if (action.actionType != TYPE_GAME_TUTORIAL_ACTION::clickAction || cue_ == way().cues.size()) return;
    if (way().Distance(along_, way().cues[cue_].along) < 1) AwaitCue(way().CueAfter(cue_));
}

void Pilot::FindThePlace() {
    const int heading = car_->ctlParam->move->dirIdx;
    const Vec3 before = std::exchange(lane_.at, car_->pos());
    lane_.ahead = Constants::DIRECTIONS[heading];
    const bool wasCarried = glm::distance(before, lane_.at) > Leap;
    lane_.speed = wasCarried ? Game.carSpeed : glm::dot(lane_.at - before, lane_.ahead) / frameSeconds_;
    const bool hasStrayed = FindTheWay(heading, wasCarried);
    along_ = way().Locate(lane_.at, heading, along_).value_or(along_);
    if (!wasCarried && !hasStrayed) return;
    secondAt_.reset();
    AwaitCue(way().CueFrom(along_ + 0.1f));
}

bool Pilot::FindTheWay(int heading, bool wasCarried) {
    const auto holdsTheCar = [&](int way) { return route_.Way(way).Locate(lane_.at, heading, along_, TurnReach); };
    if (wasCarried) way_ = driver_.way;
    if (route_.forks.empty() || holdsTheCar(way_)) return false;
    for (int way = 0; way < route_.wayCount(); ++way) {
        if (holdsTheCar(way)) return way_ = way, true;
    }
    return false;
}

void Pilot::FollowCues() {
    if (secondAt_) {
        if (!IsDue(SecondsTo(*secondAt_) + cueError_)) return;
        Tap();
        secondAt_.reset();
        cueError_ = DrawError();
        return;
    }
    if (cue_ == way().cues.size()) return;
    const Cue& cue = way().cues[cue_];
    if (cue.deed == Cue::Deed::watch || way().Distance(along_, cue.along) < -MissedBy)
        return AwaitCue(way().CueAfter(cue_));
    if (!IsDue(SecondsTo(cue.along - (IsTurn(cue) ? driver_.turnsEarlyBy : 0)) + cueError_)) return;

    Tap();
    if (NextIsStop()) return HeedStop();
    if (cue.deed == Cue::Deed::doubleJump) secondAt_ = along_ + cue.second;
    AwaitCue(way().CueAfter(cue_));
}

bool Pilot::NextIsStop() const {
    return cue_ < way().cues.size() && way().cues[cue_].deed == Cue::Deed::stop;
}

void Pilot::HeedStop() {
    stop_ = way().cues[cue_];
    hasSeenItShut_ = hasTappedToGo_ = false;
    secondsOpen_ = 0;
    AwaitCue(way().CueAfter(cue_));
}

void Pilot::Dodge() {
    if (!car_->isGrounded()) return;
    const std::optional<Threat> threat = lookout_.Ahead(lane_, way().StraightAhead(along_));
    if (!threat || (driver_.isHuman() && threat->secondsSeen < Driver::Reaction)) return;
    if (std::exchange(threat_, threat->uid) != threat->uid) threatError_ = DrawError();
    if (IsDue(threat->secondsToJump + threatError_)) Tap();
}

// Who finds the way open cannot know for how much longer, and waits for the next time.
void Pilot::WaitAtStop(const Cue& stop) {
    if (hasTappedToGo_) {  // the ferry has left without the car, and has taken the sign along
        if (sinceTap_ > Driver::Reaction) Tap();
        return;
    }
    const bool isOpen = stop.until == Cue::Until::clear   ? lookout_.IsClear(lane_, stop.length)
                        : stop.until == Cue::Until::floor ? Lookout::HasMovingFloorAt(stop.floorAt)
                                                          : true;
    if (!isOpen && hasSeenItShut_ && secondsOpen_ > 0) cueError_ = DrawError();  // too late; may the next tap be better
    secondsOpen_ = isOpen ? secondsOpen_ + frameSeconds_ : 0;
    hasSeenItShut_ |= !isOpen || stop.until == Cue::Until::nothing || secondsOpen_ > Patience;
    if (!isOpen || !hasSeenItShut_) return;
    if (!IsDue((driver_.isHuman() ? Driver::Reaction + cueError_ : 0) - secondsOpen_)) return;
    Tap();
    hasTappedToGo_ = true;
    cueError_ = DrawError();
}

void Pilot::UseFever() {
    const AbilityBase* ability = car_->mgrAbility->activeAbility();
    if (!ability) return;
    if (ability->available() && secondsCharged_ == 0) ++feversCharged_;
    secondsCharged_ = ability->available() ? secondsCharged_ + frameSeconds_ : 0;
    if (!driver_.usesFever || (driver_.isHuman() && MissionForbidsFever(route_.id))) return;
    if (secondsCharged_ > (driver_.isHuman() ? Driver::Reaction : 0)) Shortcut::PressFever();
}

void Pilot::AwaitCue(size_t cue) {
    cue_ = cue;
    cueError_ = DrawError();
}

bool Pilot::IsDue(float seconds) const {
    return seconds <= frameSeconds_ / 2 && sinceTap_ > (driver_.isHuman() ? Driver::QuickestTaps : 0);
}

float Pilot::SecondsTo(float along) const {
    return way().Distance(along_, along) / std::max(lane_.speed, 0.1f);
}

float Pilot::DrawError() {
    const float radius = std::sqrt(-2 * std::log(chance_.Float(1e-6f, 1)));
    const float normal = radius * std::cos(chance_.Float(0, 2 * std::numbers::pi_v<float>));
    return normal * driver_.tapError + (chance_.Float() < driver_.lapseChance ? Driver::Lapse : 0);
}

void Pilot::Tap() {
    sinceTap_ = 0;
    ++taps_;
    Shortcut::PressJump();
}
