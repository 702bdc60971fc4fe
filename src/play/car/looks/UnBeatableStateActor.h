// Makes the body of the player's car blink while nothing can harm it.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

struct EActionEvent;

class UnBeatableStateActor : public Component {
public:
    void Init();
    /// What blinks is all directly below the car's `CarAnimationEventListener`.
    void InitBody();

    void StartAct();
    void StopAct();
    void SetBodyActive(bool enabled);

private:
    Routine Blink();
    void OnStartUnBeatablePlimbo(const EActionEvent&);
    void OnEndUnBeatablePlimbo(const EActionEvent&) { StopAct(); }

    std::vector<Ref<Object>> bodyList;
    engine::RoutineHandle actRoutine;
};
