// The clips of a thing that can be tapped in the lobby: "Start" whenever it appears, then "Idle", and "Action" for a
// tap.
#pragma once

#include "Common.h"
#include "engine/animation/ClipPlayer.h"

class LobbyBtnAnimation : public Component {
public:
    void OnEnabled() override;

    void PlayClick() { PlayAni("Action"); }
    void PlayIdle() { PlayAni("Idle"); }
    void PlayAni(std::string_view aniName);

    static void Describe(auto& d) {
        d.Field("ani", &LobbyBtnAnimation::ani);
        d.Field("startDelay", &LobbyBtnAnimation::startDelay);
    }

    Ref<engine::ClipPlayer> ani;
    float startDelay = 0.7f;  // seconds from "Start" to "Idle"

private:
    engine::RoutineHandle idleAniPlayRoutine_;
};
