#include "enginekit/animation/AnimatorEndListener.h"

namespace Zelkin {

void AnimatorEndListener::Play(const std::string& name, Action onEnd) {
    onEnd_ = std::move(onEnd);
    anim->SetSpeed(1);
    anim->SetEnabled(true);
    anim->Play(name);
    stateName_ = name;
    isPlaying_ = true;
}

void AnimatorEndListener::Play(Action onEnd) {
    std::shared_ptr<const engine::Clip> clip = anim->CurrentState().clip;
    Play(clip ? clip->name : "", std::move(onEnd));
}

void AnimatorEndListener::Stop() {
    isPlaying_ = false;
    onEnd_ = {};
    stateName_.clear();
    anim->SetSpeed(0);
    anim->SetEnabled(false);
}

void AnimatorEndListener::OnEnd() {
    Log::Info("XXXXXXXX  OnEnd  XXXXXXXXX");
    std::exchange(onEnd_, {})();
}

void AnimatorEndListener::OnFrame() {
    if (!isPlaying_) return;
    engine::AnimatorStateInfo state = anim->CurrentState();
    if (state.loop || state.normalizedTime < 1) return;
    anim->Play(stateName_, 0, 1);
    engine::Guarded(onEnd_);  // one that fails would otherwise be called in every frame from now on
    if (anim) Stop();
}

}  // namespace Zelkin
