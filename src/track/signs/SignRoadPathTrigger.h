// A point of the road path. It tells every car that comes by, ghosts too, how far along the road it is.
#pragma once

#include "Common.h"
#include "engine/physics/TriggerListener.h"

class GameModeBase;

class SignRoadPathTrigger : public Component, public engine::TriggerListener {
public:
    void Init(Ref<GameModeBase> gameMode, int index);

    void OnTriggerEnter(engine::Collider& other) override;

    Ref<GameModeBase> ctlGame;
    int idx = 0;
};
