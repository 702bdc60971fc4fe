/*
 * Switches between named clips, where starting any clip cancels the pending change to "Idle".
 */
#include "lobby/buttons/LobbyBtnAnimation.h"

void LobbyBtnAnimation::OnEnabled() {
    PlayAni("Start");
    // Set after `PlayAni`, which stops this very routine and would cancel a timer started earlier.
    idleAniPlayRoutine_ = After(engine::Seconds(startDelay), {this, &LobbyBtnAnimation::PlayIdle});
}

void LobbyBtnAnimation::PlayAni(std::string_view aniName) {
    if (!ani) return;
    idleAniPlayRoutine_.Stop();
    ani->Play(aniName);
}
