// Holds an ad service's banner back for the first while of a run.
#pragma once

#include "enginekit/tasks/Task.h"

namespace Zelkin {

class BannerDelay {
public:
    ~BannerDelay() { StopWaiting(); }

    /// Seconds from now.
    void Set(int duration);
    /// True when the delay is over. Otherwise `showLater` runs, once, in the first frame after it.
    bool Admits(Action showLater);
    void StopWaiting();

private:
    bool isOver() const;

    int bannerAvailableTime_ = 0;  // UTC seconds; 0 is no delay
    Task taskLazyShowBanner_;
};

}  // namespace Zelkin
