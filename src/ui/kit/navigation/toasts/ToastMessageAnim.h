// A toast that plays a clip and ends with it. The clip moves the toast's children: its own place is the host's to
// change.
#pragma once

#include "enginekit/animation/AnimationEndListener.h"
#include "enginekit/tasks/TaskUtil.h"
#include "ui/kit/navigation/toasts/ToastMessage.h"

namespace Zelkin {

class ToastMessageAnim : public ToastMessage {
public:
    void Show(Action ended) override {
        ToastMessage::Show(ended);
        object().SetLocalPosition(pos);
        anim->Play();
        delayCall_ = TaskUtil::DelayCall(anim->duration(), ended);
    }
    void Stop() override {
        ToastMessage::Stop();
        anim->Stop();
        std::exchange(delayCall_, {}).Stop();
    }

    static void Describe(auto& d) {
        ToastMessage::Describe(d);
        d.Field("anim", &ToastMessageAnim::anim);
        d.Field("pos", &ToastMessageAnim::pos);
    }

    Ref<AnimationEndListener> anim;
    Vec3 pos{0};  // where it appears

private:
    Task delayCall_;
};

}  // namespace Zelkin
