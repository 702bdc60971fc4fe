// Calls back when all particle systems below a target have played out.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/render/ParticleSystem.h"

class ParticleEndChecker : public Component {
public:
    /// Inside this call when none is playing.
    void Check(Action onEnd) {
        StopRoutines();
        StartRoutine(Watch(std::move(onEnd)));
    }

    void OnCreated() override { particleList_ = target->GetAllBelow<engine::ParticleSystem>(engine::Among::all); }

    static void Describe(auto& d) { d.Field("target", &ParticleEndChecker::target); }

    Ref<Object> target;

private:
    Routine Watch(Action onEnd) {
        while (IsAnyPlaying()) co_await engine::NextFrame();
        onEnd();
    }
    bool IsAnyPlaying() const {
        return std::ranges::any_of(particleList_, [](const auto& each) { return each && each->isPlaying(); });
    }

    std::vector<Ref<engine::ParticleSystem>> particleList_;
};
