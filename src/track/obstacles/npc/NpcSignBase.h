// A zone that steers the obstacles which follow signs. Cars pass it unnoticed. NpcSigns.h has the kinds.
#pragma once

#include "Common.h"
#include "engine/physics/TriggerListener.h"

class Obstacle;

class NpcSignBase : public Component, public engine::TriggerListener {
public:
    virtual void OnSignAction(Obstacle&) {}
    virtual void OnSignActionEnd(Obstacle&) {}

    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;
};
