/*
 * Passes each request on to a player that is made when first needed and then kept for the life of
 * the component. Each Play ends in CheckPlayingFirst, so `onPlayFirst` runs after the player has
 * dealt with the request.
 */
#include "scenes/animation/CTSAnimation.h"

#include "model/G.h"
#include "scenes/animation/CTSAnimOriginal.h"
#include "scenes/animation/CTSAnimSimulation.h"

CTSAnimBase& CTSAnimation::GetCTSAnim() {
    if (ctsAnim_) return *ctsAnim_;
    if (G.ctsAnimType == CTSType::Simulation) {
        ctsAnim_ = std::make_unique<CTSAnimSimulation>();
    } else {
        ctsAnim_ = std::make_unique<CTSAnimOriginal>();
    }
    ctsAnim_->Init(object(), endAction, customActions);
    return *ctsAnim_;
}

void CTSAnimation::Init() {
    // Once only, because a second reading would insert each event again.
    if (!std::exchange(init_, true)) GetCTSAnim().InitAnimationEvents(object());
}

void CTSAnimation::Play() {
    GetCTSAnim().Play();
    CheckPlayingFirst();
}

engine::ClipState* CTSAnimation::Play(const std::string& stateName) {
    engine::ClipState* state = GetCTSAnim().Play(stateName);
    CheckPlayingFirst();
    return state;
}

void CTSAnimation::Play(const std::string& stateName, engine::Wrap wrapMode) {
    GetCTSAnim().Play(stateName, wrapMode);
    CheckPlayingFirst();
}

void CTSAnimation::CheckPlayingFirst() {
    // Clips that Enable or an end action starts go straight to the player and do not count here.
    if (!std::exchange(playFirst_, true)) onPlayFirst();
}
