// The pumpkin that catches a beaten boss's stone, the first time that the boss is beaten.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

class CTSAnimation;

class PumpkinInBoss : public Component {
public:
    /// Moves so that its stone lies there, and hides.
    void Init(Vec3 stoneTarget);
    void Show() { model->SetActive(true); }
    void Hide() { model->SetActive(false); }
    void PlayPlimboStoneGetAct(Action onEnd);

    static void Describe(auto& d) {
        d.Field("anim", &PumpkinInBoss::anim);
        d.Field("model", &PumpkinInBoss::model);
        d.Field("plimboStone", &PumpkinInBoss::plimboStone);
    }

    Ref<CTSAnimation> anim;  // with the clip "Get"
    Ref<Object> model;
    Ref<Object> plimboStone;
};
