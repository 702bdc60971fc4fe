// A projectile that flies until its time is up.
#pragma once

#include "track/obstacles/projectiles/BulletControlBase.h"

class BulletControl : public BulletControlBase {
public:
    void OnFrame() override {
        if (Age()) Fly();
    }
};
