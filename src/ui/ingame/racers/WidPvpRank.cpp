#include "ui/ingame/racers/WidPvpRank.h"

#include "model/G.h"
#include "model/records/DUserMe.h"
#include "play/car/CarControl.h"
#include "play/car/records/RoadPathChecker.h"
#include "play/modes/GameModeBase.h"

namespace {

/// Blocks by which a car has to be ahead to take another's place. With less, the list would never rest at a start.
constexpr float Overtaken = 0.4f;

/// Such a player is last in the result, however near the finish.
bool HasFailed(const CarControl& car) {
    return car.isActor && car.ctlGame->isEnded && !car.ctlGame->isClear;
}

}  // namespace

void WidPvpRank::Init(const std::vector<Ref<CarControl>>& cars) {
    for (size_t i = 0; i < sprUsers.size(); ++i) {
        const Ref<ItemGhostUserRankTag>& tag = sprUsers[i];
        tag->object().SetActive(i < cars.size());
        if (i >= cars.size()) continue;
        tag->Init(*cars[i]->userInfo);
        tag->SetRank(static_cast<int>(i) + 1);
        racers_.push_back({cars[i], tag});
    }
    places_ = racers_;
}

void WidPvpRank::Init(Ref<GameModeBase> mode, const std::vector<Ref<CarControl>>& cars) {
    Init(cars);
    ctlGame_ = mode;
    if (racers_.empty()) return;
    const auto own = std::ranges::find(racers_, G.ME->uid, [](const Racer& racer) { return racer.car->userInfo->uid; });
    FocusUser(own == racers_.end() ? 0 : own - racers_.begin());
}

// Cars that are level keep their order, and that is no strict one: `std::sort` could run off the list.
void WidPvpRank::UpdateRank() {
    for (auto racer = places_.begin(); racer != places_.end(); ++racer) {
        for (auto place = racer; place != places_.begin() && IsAhead(*place->car, *std::prev(place)->car); --place) {
            std::iter_swap(place, std::prev(place));
        }
    }
    for (size_t place = 0; place < places_.size(); ++place) places_[place].tag->SetRank(static_cast<int>(place) + 1);
}

bool WidPvpRank::IsAhead(const CarControl& one, const CarControl& other) {
    const bool isOut = HasFailed(one);
    if (isOut != HasFailed(other)) return !isOut;
    if (one.isFinish != other.isFinish) return one.isFinish;
    if (!one.isFinish) return one.roadPathChecker->score() + Overtaken < other.roadPathChecker->score();
    const int apart = engine::RoundToInt((one.lapTime - other.lapTime) * 1000);
    // The result counts the ghosts that are in when the player comes. So must the list.
    return apart != 0 ? apart < 0 : other.isActor && !one.isActor;
}

void WidPvpRank::FocusUser() {
    if (!racers_.empty()) FocusUser((focusIdx + 1) % racers_.size());
}

void WidPvpRank::FocusUser(size_t index) {
    focusIdx = index;
    for (const Racer& racer : racers_) racer.tag->ToggleFrame(false);
    const Racer& followed = racers_.at(index);
    followed.tag->ToggleFrame(true);
    ctlGame_->SetCameraFollowTarget(&followed.car->object());
}
