/*
 * Takes one full-screen ad at a time from load to result. A request keeps its callback in
 * `onClose_`, the network's events become states in `states_`, and the task of `DoCheckEvents`
 * handles one state a frame until a failure or a close hands over the result. New loads go through
 * `Create`, which first drops the old ad, its tasks and its queued states.
 */
#include "services/ads/FullScreenAdSlot.h"

#include "services/ads/AdServiceMobile.h"

namespace Zelkin {

using engine::AdEvent;
using engine::AdFormat;
using engine::Clock;

void FullScreenAdSlot::Show(AdServiceImpl::OnResult onComplete, int timeout) {
    loadTimeout_ = timeout;
    isRequestTimeout_ = false;
    if (!service_.available()) return onComplete(false);

    // `onComplete` may end the slot's life, hence the test of the tracked reference before the
    // fetch.
    onClose_ = [slot = Ref(this), onComplete](bool success) {
        onComplete(success);
        if (slot) slot->Fetch();
    };
    // A load already under way is dropped and begun again, and the timeout counts from this
    // request.
    if (!IsLoaded()) {
        checkTimeout_ = true;
        loadStartedTime_ = engine::Time::Now(Clock::real);
        return Create();
    }
    if (!task_.Running()) {
        Log::Warn("a loaded {} ad had no task to hear its events", EnumName(format_));
        StartCheckEvents();
    }
    ad_->Show();
}

void FullScreenAdSlot::Fetch() {
    if (!service_.available()) return;
    onClose_ = {};
    if (!IsLoaded()) Create();
}

void FullScreenAdSlot::Cancel() {
    onClose_ = {};
    Destroy();
    Fetch();
}

void FullScreenAdSlot::Create() {
    Destroy();
    ad_ = service_.NewAd(format_);
    ad_->onEvent = {this, &FullScreenAdSlot::OnAdEvent};
    ad_->Load(service_.CreateAdRequest());
    StartCheckEvents();
}

void FullScreenAdSlot::Destroy() {
    StopCheckEvents();
    ad_.reset();
}

// An interstitial is completed once it opens, a video once it is rewarded. So a video closed
// before its reward queues `AdWaitReward`, and an interstitial closed without having opened queues
// `AdFailedToShow`.
void FullScreenAdSlot::OnAdEvent(AdEvent event) {
    using enum AdState;
    const bool isVideo = format_ == AdFormat::rewarded;
    switch (event) {
        case AdEvent::loaded: return states_.push_back(AdLoaded);
        case AdEvent::failedToLoad: return states_.push_back(AdFailedToLoad);
        case AdEvent::failedToShow: return states_.push_back(AdFailedToShow);
        case AdEvent::opened:
            if (!isVideo) isCompleted_ = true;
            return states_.push_back(AdOpening);
        case AdEvent::rewarded: isCompleted_ = true; return;
        case AdEvent::closed:
            return states_.push_back(isCompleted_ ? AdClosed : isVideo ? AdWaitReward : AdFailedToShow);
    }
}

void FullScreenAdSlot::StartCheckEvents() {
    StopCheckEvents();
    task_ = Task(DoCheckEvents());
}

void FullScreenAdSlot::StopCheckEvents() {
    std::exchange(task_, {}).Stop();
    std::exchange(rewardTask_, {}).Stop();
    // Left set, the flag would let the next ad's close pass as a success.
    isCompleted_ = false;
    states_.clear();
}

Routine FullScreenAdSlot::DoCheckEvents() {
    do {
        co_await engine::EndOfFrame();
    } while (CheckNextEvent());
}

bool FullScreenAdSlot::CheckNextEvent() {
    const double elapsed = engine::Time::Now(Clock::real) - loadStartedTime_;
    if (states_.empty()) {
        // With a timeout of 10 seconds, 9.9 goes on waiting; 10.0 queues a failed load, which this
        // same call then takes.
        if (!checkTimeout_ || elapsed < loadTimeout_) return true;
        isRequestTimeout_ = true;
        states_.push_back(AdState::AdFailedToLoad);
    }
    // The first state ends the timeout, so the time that an ad stays open is not held against its
    // load.
    checkTimeout_ = false;
    const AdState state = states_.front();
    // The state leaves the queue before it is handled, as `CallResult` can lead to a `Create` that
    // clears the queue.
    states_.pop_front();

    switch (state) {
        case AdState::AdLoaded:
            // A request that came between the event and this step has shown the ad already.
            if (onClose_ && IsLoaded()) ad_->Show();
            return true;
        case AdState::AdOpening: service_.ReportOpenedAd(float(elapsed)); return true;
        case AdState::AdWaitReward: std::exchange(rewardTask_, Task(DoCheckRewardEvent())).Stop(); return true;
        case AdState::AdFailedToLoad:
        case AdState::AdFailedToShow:
        case AdState::AdClosed: CallResult(state == AdState::AdClosed); return false;
        default: return true;
    }
}

// Some networks tell of the reward a moment after the close.
Routine FullScreenAdSlot::DoCheckRewardEvent() {
    // Gives the reward up to about 0.5 seconds; one that comes during the third wait ends the loop
    // at about 0.3. The outcome goes through the queue, so `DoCheckEvents` must still be running
    // to take it.
    for (int tick = 1; tick <= 5; ++tick) {
        co_await engine::Seconds(0.1, Clock::real);
        if (isCompleted_) break;
    }
    states_.push_back(isCompleted_ ? AdState::AdClosed : AdState::AdFailedToShow);
}

void FullScreenAdSlot::CallResult(bool success) {
    // Emptied before the call, so that the request no longer counts as pending while its callback
    // runs.
    std::exchange(onClose_, {})(success);
}

}  // namespace Zelkin
