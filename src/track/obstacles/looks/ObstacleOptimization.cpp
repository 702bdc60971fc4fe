/*
 * Gathers the parts to be switched once, on the first frame, and from then on changes them from
 * two sides. The visibility watcher calls `OnVisible` and `OnInvisible`, and the quality sets
 * `hideShadow_` and `hideParticle_`. Those two flags outlast a change of view, so coming into view
 * brings back only what the quality permits. Clip sounds depend on the view alone.
 */
#include "track/obstacles/looks/ObstacleOptimization.h"

#include "engine/render/ParticleSystem.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "model/events/PlimboEventType.h"
#include "scenes/animation/AnimationCull.h"
#include "scenes/looks/shadows/ShadowFollower.h"
#include "scenes/looks/shadows/ShadowProjector.h"
#include "track/Quality.h"
#include "track/obstacles/looks/ObstacleAniEventListener.h"

void ObstacleOptimization::OnFirstFrame() {
    // The watcher lives inside this component, and the reference stays good only while the
    // optional is not filled again.
    VisibleCheckControl& watcher = visibleCheck_.emplace(object());
    watcher.AddListener({this, &ObstacleOptimization::OnVisible}, {this, &ObstacleOptimization::OnInvisible});
    if (Ref<AnimationCull> cull = object().Get<AnimationCull>()) cull->SetVisibleCallback(watcher);
    if (G.ED) {
        G.ED->AddEventListener(PlimboEventType::CHANGE_GAME_QUALITY, this, &ObstacleOptimization::OnChangeGameQuality);
    }
    // The lists must be full before the quality is applied, since the setters work through them at
    // once.
    Collect();
    SetShadows(G.gameQuality);
    SetParticles(G.gameQuality);
    // Last, because its listeners use the lists and flags prepared above.
    watcher.CheckImmediately();
}

void ObstacleOptimization::Collect() {
    object().Search(engine::Among::all, [&](Object& each) {
        // The two tests are independent: an object with both a projector and a particle system
        // lands in both lists.
        if (each.Get<ShadowProjector>() || Quality::IsTextureShadow(each)) shadows_.push_back(&each);
        if (each.Get<engine::ParticleSystem>() && each.tag != "except") particles_.push_back(&each);
        return false;
    });
    shadowFollowers_ = object().GetAllBelow<ShadowFollower>(engine::Among::all);
    aniEventListners_ = object().GetAllBelow<ObstacleAniEventListener>(engine::Among::all);
}

void ObstacleOptimization::OnVisible() {
    visible_ = true;
    TurnOnShadows();
    TurnOnAniEventListeners();
    TurnOnParticles();
}

void ObstacleOptimization::OnInvisible() {
    visible_ = false;
    TurnOffShadows();
    TurnOffAniEventListeners();
    TurnOffParticles();
}

void ObstacleOptimization::OnChangeGameQuality(const EUIEvent& event) {
    SetShadows(event.quality);
    SetParticles(event.quality);
}

void ObstacleOptimization::SetShadows(float quality) {
    // The two thresholds differ: at exactly `QUALITY_NORMAL` shadows are allowed, while particles
    // wait for high.
    hideShadow_ = !Quality::IsAtLeastNormal(quality);
    TurnOnShadows();
}

void ObstacleOptimization::SetParticles(float quality) {
    hideParticle_ = !Quality::IsHigh(quality);
    TurnOnParticles();
}

void ObstacleOptimization::ShowShadows(bool shown) {
    Quality::Show(shadows_, shown);
    for (const Ref<ShadowFollower>& follower : shadowFollowers_) {
        // The lists are never rebuilt, so a follower may be gone by now and its reference empty.
        if (follower) follower->SetEnabled(shown);
    }
}

void ObstacleOptimization::ShowParticles(bool shown) {
    Quality::Show(particles_, shown);
}

void ObstacleOptimization::AllowSounds(bool allowed) {
    for (const Ref<ObstacleAniEventListener>& listener : aniEventListners_) {
        if (listener) listener->turnOn = allowed;
    }
}
