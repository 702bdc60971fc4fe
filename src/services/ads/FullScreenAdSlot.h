// The one interstitial, or the one rewarded video, of `AdServiceMobile`. The ad network's events are only queued; a
// task takes one at the end of each frame, so that the game is never called from inside the network.
#pragma once

#include "engine/platform/services/Ads.h"
#include "enginekit/tasks/Task.h"
#include "services/ads/AdServiceImpl.h"

#include <deque>
#include <memory>

namespace Zelkin {

namespace AdControl {
enum class AdState {
    None,
    AdLoaded,
    AdFailedToLoad,
    AdOpening,
    AdFailedToShow,
    UserEarnedReward,
    AdClosed,
    AdWaitReward
};
}

class AdServiceMobile;

class FullScreenAdSlot : public engine::Tracked {
public:
    FullScreenAdSlot(AdServiceMobile& service, engine::AdFormat format) : service_(service), format_(format) {}
    ~FullScreenAdSlot() { StopCheckEvents(); }

    /// The result is followed by a fetch. A request that another one replaces, or that a fetch or a cancel meets, gets
    /// no result.
    void Show(AdServiceImpl::OnResult onComplete, int timeout);
    void Fetch();
    void Cancel();

    /// The last request ended because its ad did not load in time.
    bool isRequestTimeout() const { return isRequestTimeout_; }

private:
    using AdState = AdControl::AdState;

    bool IsLoaded() const { return ad_ && ad_->isLoaded(); }
    void Create();
    void Destroy();
    void OnAdEvent(engine::AdEvent event);

    void StartCheckEvents();
    void StopCheckEvents();
    Routine DoCheckEvents();
    /// False when the ad has come to its end.
    bool CheckNextEvent();
    Routine DoCheckRewardEvent();
    void CallResult(bool success);

    AdServiceMobile& service_;
    const engine::AdFormat format_;
    std::unique_ptr<engine::Ad> ad_;

    Task task_, rewardTask_;
    std::deque<AdState> states_;
    bool isCompleted_ = false;         // the interstitial has opened; the video has given its reward
    AdServiceImpl::OnResult onClose_;  // set while a request is pending

    bool checkTimeout_ = false;
    int loadTimeout_ = 0;         // seconds
    double loadStartedTime_ = 0;  // on the real clock; of the last load that a request had to wait for
    bool isRequestTimeout_ = false;
};

}  // namespace Zelkin
