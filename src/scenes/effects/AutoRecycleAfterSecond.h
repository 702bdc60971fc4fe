// The root of every pooled effect and floating text: it starts the copy's particles and tweeners anew, and takes the
// copy back to its pool when its time is up. Clips need nothing: they begin whenever a copy is spawned.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

class CTSParticleSystem;

namespace engine {
class ParticleSystem;
class Tweener;
class Widget;
}  // namespace engine

class AutoRecycleAfterSecond : public Component {
public:
    /// Seconds of the game clock; with 0 it stays until it is told to go.
    void RecycleAfter(float timeLimit);
    void ResetAndRecycle();
    /// Shows or hides the particles, and switches the alpha tweeners with them.
    void SetParticleActive(bool active);

    // A class that overrides these calls them too.
    void OnCreated() override;
    void OnFrame() override;

private:
    std::vector<Ref<engine::Widget>> widgets_;
    std::vector<Ref<engine::Tweener>> tweeners_;  // of position, scale and alpha
    std::vector<Ref<CTSParticleSystem>> particles_;
    Ref<engine::ParticleSystem> particleRoot_;
    float timeLimit_ = 0;
    float time_ = 0;
};
