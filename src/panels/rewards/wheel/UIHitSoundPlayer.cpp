/*
 * While playing, each frame looks for the first item within reach of the marker and fires the
 * sound event when it is not the last one that did.
 */
#include "panels/rewards/wheel/UIHitSoundPlayer.h"

#include <algorithm>

void UIHitSoundPlayer::Init(std::vector<Ref<Object>> itemList, Ref<Object> hitItem) {
    itemList_ = std::move(itemList);
    hitItem_ = hitItem;
}

void UIHitSoundPlayer::OnFrame() {
    if (!play_) return;
    const auto hit = std::ranges::find_if(itemList_, [&](const auto& item) { return item && IsAtMarker(*item); });
    if (hit == itemList_.end() || *hit == hitItem_) return;
    // Kept after the item has moved on, so an item that lingers or returns with no other between
    // sounds once.
    hitItem_ = *hit;
    DispatchSoundEvent();
}

bool UIHitSoundPlayer::IsAtMarker(const Object& item) const {
    constexpr Vec2 Reach{0.1f, 0.3f};  // world units
    if (!item.activeSelf() || !(checkX || checkY)) return false;
    const Vec3 apart = glm::abs(hitTarget->position() - item.position());
    return (!checkX || apart.x < Reach.x) && (!checkY || apart.y < Reach.y);
}
