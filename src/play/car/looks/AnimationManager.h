// The short scripted motions by which obstacles take a car out of the player's hands: a clip of its model, a slide to
// the side, a fling off the road, or just a time in which the button does nothing. One of each kind runs at a time.
#pragma once

#include "Common.h"
#include "engine/animation/Clip.h"
#include "engine/animation/Tween.h"

#include <map>
#include <string>

class CarControl;
class GameModeBase;

NAMED_ENUM(TYPE_CAR_TWEEN, fake, animation, spin, clattering, spring, tumbling, outside);

class AnimationManager : public engine::Tracked {
public:
    AnimationManager(GameModeBase& ctlGame, CarControl& ctlCar) : ctlGame(ctlGame), ctlCar(ctlCar) {}

    /// A clip of the car's model. Without a duration the player keeps control.
    void PlayAnimation(int obsUid, float duration, const std::string& animName, engine::Wrap wrapMode);
    /// The clip is left to play out.
    void StopAnimation(int /*obsUid*/, const std::string& /*animName*/) {}

    /// Moves nothing. When it is started again meanwhile, it still ends with the first one's time.
    void CreateTween_Fake(float duration, TYPE_CAR_TWEEN type = TYPE_CAR_TWEEN::fake);
    void CreateTween_Reverse(float duration) { CreateTween_Fake(duration, TYPE_CAR_TWEEN::spring); }
    /// To a coordinate across the car's way; walls still hold it.
    void CreateTween_Slip(float duration, float xz);
    void CreateTween_Outside(float duration, Vec3 toPos);

    /// With `checkEmpty`, the end of the last one gives the car back to the player.
    void ClearTween(TYPE_CAR_TWEEN type, bool checkEmpty);
    void ClearTweens();
    void OnEndTween(TYPE_CAR_TWEEN type) { ClearTween(type, true); }
    void AddGhostLog(TYPE_CAR_TWEEN type, float duration, float amount, float xz);

    GameModeBase& ctlGame;
    CarControl& ctlCar;

private:
    /// An empty sequence, in place of the kind's last.
    engine::Tween Begin(TYPE_CAR_TWEEN type, float duration, float xz = 0);

    std::map<TYPE_CAR_TWEEN, engine::Tween> tweens;
};
