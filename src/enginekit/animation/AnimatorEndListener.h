// Plays a state of an animator and watches it. When one that does not loop has reached its end, the listener shows
// its last frame, calls back and stops the animator: a `Play` from inside the callback is undone.
#pragma once

#include "Common.h"
#include "engine/animation/Animator.h"

namespace Zelkin {

class AnimatorEndListener : public Component {
public:
    /// The callback replaces the pending one, also when it is empty.
    void Play(const std::string& name, Action onEnd = {});
    /// The state that the base layer is in. Throws `std::out_of_range` when there is none.
    void Play(Action onEnd = {});
    void Stop();
    void SetSpeed(float speed) { anim->SetSpeed(speed); }
    bool isPlaying() const { return isPlaying_; }

    /// For a clip's event that wants the callback earlier.
    void OnEnd();

    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("anim", &AnimatorEndListener::anim);
        d.Operation("OnEnd", &AnimatorEndListener::OnEnd);
    }

    Ref<engine::Animator> anim;

private:
    Action onEnd_;
    std::string stateName_;
    bool isPlaying_ = false;
};

}  // namespace Zelkin
