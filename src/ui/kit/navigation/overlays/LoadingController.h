// The overlays behind which a `UINavigationController` loads. They are put into a state, and report when they have
// reached it; each call takes the place of one that has not reported yet.
#pragma once

#include "Common.h"
#include "engine/ui/Tweener.h"
#include "engine/ui/Widget.h"

namespace Zelkin {

NAMED_ENUM(LoadingState, Opening, Opened, Closing, Closed);

/// Takes any state as it is given, and reports at once.
class LoadingControllerBase : public Component {
public:
    LoadingState state() const { return state_; }
    virtual void Init(LoadingState state, Action callback) {
        state_ = state;
        callback();
    }

protected:
    LoadingState state_ = LoadingState::Closed;
};

/// Goes from `Opening` to `Opened` and from `Closing` to `Closed` by a tweener.
class LoadingController : public LoadingControllerBase {
public:
    void Init(LoadingState state, Action callback) override;
    void OnFinished();

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("animMask", &LoadingController::animMask);
        d.Field("widLoading", &LoadingController::widLoading);
    }

    Ref<engine::Tweener> animMask;  // from hidden to shown
    Ref<engine::Widget> widLoading;

private:
    Action callback_;
};

}  // namespace Zelkin
