/*
 * Compares the UTC clock with a stored end time. While the delay lasts, one task polls the same
 * test each frame and then shows the banner.
 */
#include "services/ads/BannerDelay.h"

#include "core/time/TimeUtil.h"

namespace Zelkin {
namespace {

Routine LazyShowBanner(std::function<bool()> mayShow, Action show) {
    while (!mayShow()) co_await engine::NextFrame();  // not `Until`, which a stopped task would go on asking
    show();
}

}  // namespace

void BannerDelay::Set(int duration) {
    bannerAvailableTime_ = TimeUtil::GetTimeStamp() + duration;
}

bool BannerDelay::Admits(Action showLater) {
    if (isOver()) {
        // A task still waiting would show the banner a second time.
        StopWaiting();
        return true;
    }
    // While a task waits, a further call's `showLater` is dropped and the first one stays.
    if (!taskLazyShowBanner_.Running())
        taskLazyShowBanner_ = Task(LazyShowBanner([this] { return isOver(); }, showLater));
    return false;
}

void BannerDelay::StopWaiting() {
    std::exchange(taskLazyShowBanner_, {}).Stop();
}

// After Set(30) at second 1000 the end is 1030: 1029 still waits, 1030 is over.
bool BannerDelay::isOver() const {
    return bannerAvailableTime_ < 1 || TimeUtil::GetTimeStamp() >= bannerAvailableTime_;
}

}  // namespace Zelkin
