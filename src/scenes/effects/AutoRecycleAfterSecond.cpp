#include "scenes/effects/AutoRecycleAfterSecond.h"

#include "engine/ui/Tweeners.h"
#include "engine/ui/Widget.h"
#include "enginekit/objects/ObjectPool.h"
#include "scenes/animation/CTSParticleSystem.h"

void AutoRecycleAfterSecond::RecycleAfter(float timeLimit) {
    timeLimit_ = timeLimit;
    time_ = 0;

    if (object().Get<engine::Widget>()) object().SetLocalScale(Vec3(1));
    for (const auto& widget : widgets_) widget->SetAlpha(1);
    for (const auto& tweener : tweeners_) {
        tweener->ResetToBeginning();
        tweener->PlayForward();
    }

    for (const auto& player : particles_) player->Play();
    if (!particles_.empty() || !particleRoot_) return;
    particleRoot_->isDrawn = true;
    particleRoot_->Stop();
    particleRoot_->Clear();
    particleRoot_->Play();
}

void AutoRecycleAfterSecond::ResetAndRecycle() {
    timeLimit_ = time_ = 0;
    for (const auto& player : particles_) player->Stop();
    ObjectPool::Recycle(object());  // a system that is switched off stops and clears by itself
}

void AutoRecycleAfterSecond::SetParticleActive(bool active) {
    if (particleRoot_) particleRoot_->object().SetActive(active);
    for (const auto& player : particles_) player->object().SetActive(active);
    for (const auto& tweener : tweeners_) {
        if (tweener.As<engine::TweenAlpha>()) tweener->SetEnabled(active);
    }
}

void AutoRecycleAfterSecond::OnCreated() {
    using namespace engine;
    widgets_ = object().GetAllBelow<Widget>(Among::all);
    tweeners_ = object().GetAllBelow<Tweener>(Among::all);
    std::erase_if(tweeners_,
                  [](const auto& each) { return each.template As<TweenRotation>() || each.template As<TweenColor>(); });
    particles_ = object().GetAllBelow<CTSParticleSystem>(Among::all);
    particleRoot_ = object().Get<ParticleSystem>();
}

void AutoRecycleAfterSecond::OnFrame() {
    if (timeLimit_ == 0) return;
    time_ += CTSDeltaTimer::deltaTime();
    if (time_ >= timeLimit_) ResetAndRecycle();
}
