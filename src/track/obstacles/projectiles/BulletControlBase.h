// What the player's car fires. It flies straight towards its −z, also in a pause, and the obstacle that it enters
// destroys it.
#pragma once

#include "Common.h"
#include "engine/physics/Collider.h"

class BulletControlBase : public Component {
public:
    /// Sets its height in the world and gives it four seconds to live.
    void Init(float y, float flightSpeed);
    Ref<engine::Collider> GetCollider() const { return coll; }
    void DestroyAll();

    void OnCreated() override;

    float speed = 0;
    float duration = 0;  // seconds
    float elapsedTime = 0;
    Ref<engine::Collider> coll;

protected:
    /// Counts this frame; false when that was its last.
    bool Age();
    void Fly();
};
