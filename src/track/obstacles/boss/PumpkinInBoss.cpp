/*
 * Places the pumpkin by its stone, then shows it for one clip and hides it before reporting the
 * end.
 */
#include "track/obstacles/boss/PumpkinInBoss.h"

#include "scenes/animation/CTSAnimation.h"

void PumpkinInBoss::Init(Vec3 stoneTarget) {
    // Moves the whole object by the gap between stone and target.
    object().SetPosition(object().position() + stoneTarget - plimboStone->position());
    Hide();
}

void PumpkinInBoss::PlayPlimboStoneGetAct(Action onEnd) {
    Show();
    anim->Play("Get");
    After(engine::Until([this] { return !anim->IsPlaying("Get"); }), [this, onEnd] {
        Hide();
        onEnd();
    });
}
