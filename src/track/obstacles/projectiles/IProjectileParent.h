// A spawner that counts its living obstacles: it adds each itself, and each takes itself off when it is destroyed.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

class IProjectileParent : public Component {
public:
    virtual void IncrSpawnCount() = 0;
    virtual void DecrSpawnCount() = 0;
};
