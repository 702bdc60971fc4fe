// A shake that goes on until it is stopped, whatever else the camera does: the looping clip "Ani_ShakeCam".
#pragma once

#include "Common.h"
#include "engine/animation/ClipPlayer.h"

class CamShaker : public Component {
public:
    void Play() { anim->Play(ClipName); }
    /// Back at rest, where the clip begins.
    void Stop() {
        anim->Stop(ClipName);
        anim->SampleAt(ClipName, 0);
    }

    void OnCreated() override { anim->Stop(ClipName); }

    static void Describe(auto& d) { d.Field("anim", &CamShaker::anim); }

    Ref<engine::ClipPlayer> anim;

private:
    static constexpr char ClipName[] = "Ani_ShakeCam";
};
