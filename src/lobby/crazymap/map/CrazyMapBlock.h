// Carries one stone of the crazy island, and sinks it into the magma and lifts it out again. What stands on the stone
// hangs below it, and goes along.
#pragma once

#include "Common.h"
#include "engine/animation/Ease.h"
#include "engine/object/Object.h"

class CrazyMapBlock : public Component {
public:
    static constexpr float SUNKEN = 1;  // how far below the magma's surface the origin of a stone is then

    /// Takes over the stone where it stands. The heights are the world's.
    void Init(Ref<Object> stone, float bottomY);
    /// Destroys the stone.
    void Clear();

    // Each replaces a move that is under way, whose end is then not reported. Without a stone they only take their
    // time.
    void MoveDown(Action onEnd);
    void MoveUp(float duration, Action onEnd);
    void MoveDownDirectly();

    static void Describe(auto& d) { d.Field("splash", &CrazyMapBlock::splash); }

    Ref<Object> splash;  // plays while it is active, and switches itself off

private:
    void Move(Vec3 from, Vec3 to, float duration, engine::Ease easeType, Action onEnd);
    void Place(Vec3 position);
    void Splash();

    Ref<Object> block_;
    Vec3 originPos_{0};
    Vec3 bottomPos_{0};
};
