/*
 * Shows each star by switching between two children, which are looked up by name once, at
 * creation.
 */
#include "ui/widgets/StageStar.h"

#include "engine/object/Object.h"
#include "engine/ui/Tweeners.h"

#include <ranges>

namespace {

void PopInstead(Object& shown, Object& hidden) {
    shown.SetActive(true);
    // Rewound first, so that a star shown a second time pops again.
    const Ref<engine::TweenScale> pop = shown.Get<engine::TweenScale>();
    pop->ResetToBeginning();
    pop->PlayForward();
    hidden.SetActive(false);
}

}  // namespace

void StageStar::TurnOff() {
    for (const auto& [on, off] : starInfos) PopInstead(*off, *on);
}

void StageStar::TurnOn(int count) {
    // `take` must not get a negative count; one that is too high takes all there are, so 5 lights
    // 3 of 3.
    for (const auto& [on, off] : starInfos | std::views::take(std::max(count, 0))) PopInstead(*on, *off);
}

void StageStar::Reset() {
    for (const auto& [on, off] : starInfos) {
        on->SetActive(false);
        off->SetActive(false);
    }
}

void StageStar::OnCreated() {
    for (int star = 1; star <= STAR_NUM; ++star) {
        starInfos.push_back({object().FindChild(fmt::format("SprStarOn0{}", star)),
                             object().FindChild(fmt::format("SprStarOff0{}", star))});
    }
}
