/*
 * Fixes a sideways goal once, then eases the car towards it frame by frame, leaving its other two
 * coordinates alone.
 */
#include "play/car/params/AlignParam.h"

#include "core/numbers/EasingUtil.h"
#include "engine/object/Object.h"
#include "play/Game.h"
#include "play/car/params/ParamControl.h"

void AlignParam::InitAction(Vec3 carPos, Vec3 signPos, int edge, float sizeHalf, float seconds) {
    const int axis = ctlParam.move->sideAxis();
    active = true;
    from = carPos[axis];
    to = signPos[axis];
    // With the sign at 3 and `sizeHalf` 0.2, edge 1 gives 2.7 and −1 gives 3.3.
    if (std::abs(edge) == 1) to -= static_cast<float>(edge) * (0.5f - sizeHalf);
    duration = seconds;
    elapsed = 0;
}

void AlignParam::CheckAlign(Object& car) {
    if (!active) return;
    elapsed += Game.deltaTime();
    // The last step lands on `to` itself, however far the frame overshoots.
    active = elapsed < duration;

    Vec3 position = car.position();
    position[ctlParam.move->sideAxis()] = active ? Zelkin::EasingUtil::SineOut(elapsed, from, to - from, duration) : to;
    car.SetPosition(position);
}
