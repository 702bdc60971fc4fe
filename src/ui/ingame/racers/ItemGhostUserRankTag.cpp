/*
 * Slides a racer's tag sideways to the spot of its place. SetRank sets the start, the way and the
 * duration, and OnFrame moves the tag until Arrive puts it exactly on the spot.
 */
#include "ui/ingame/racers/ItemGhostUserRankTag.h"

#include "core/numbers/EasingUtil.h"
#include "engine/time/Time.h"
#include "model/G.h"
#include "model/records/DUserMe.h"

namespace {

constexpr float PlaceWidth = 140;
constexpr float SlideSpeed = 500;  // a second

}  // namespace

void ItemGhostUserRankTag::Init(const DUser& user) {
    pictureSetter->Set(user);
    ToggleFrame(user.uid == G.ME->uid);
    lblRank->SetText("0");
}

void ItemGhostUserRankTag::SetRank(int newRank) {
    if (std::exchange(rank, newRank) == newRank) return;
    lblRank->SetText(std::to_string(rank));  // at once: no two racers show the same place
    // A change in mid-slide sets off from where the tag is now.
    from_ = object().localPosition().x;
    way_ = static_cast<float>(rank - 1) * PlaceWidth - from_;
    elapsed = 0;
    // From x 0 to place 3 the way is 280, which takes 0.56 seconds.
    duration = std::abs(way_) / SlideSpeed;
    // OnFrame takes a duration of 0 for rest, so a tag already there is settled here.
    if (duration == 0) Arrive();
}

void ItemGhostUserRankTag::OnFrame() {
    if (duration == 0) return;
    elapsed += engine::Time::Delta();
    elapsed < duration ? MoveTo(Zelkin::EasingUtil::SineIn(elapsed, from_, way_, duration)) : Arrive();
}

void ItemGhostUserRankTag::MoveTo(float x) {
    Vec3 place = object().localPosition();
    place.x = x;
    object().SetLocalPosition(place);
}

void ItemGhostUserRankTag::Arrive() {
    duration = 0;
    MoveTo(from_ + way_);
}
