// One step of a lesson, as an action sign reads it from the map text.
#pragma once

#include "model/enums/Play.h"

#include <string>

/// Names an entry of the coach's panels: a place on the screen, or a thing to tap.
NAMED_ENUM(TYPE_GAME_TUTORIAL_POS, none, bottomRight, bottomCenter, bottomLeft, middleRight, middleCenter, middleLeft,
           topRight, topCenter, topLeft, tabPad, tabJumpObs, tabJump01, tabJump02, tabJump03, tabFever, focusCenter);

/// The clips of an arrow, by name.
NAMED_ENUM(TYPE_TUTORIAL_ARROW_ANIM, None, Half, Full, Action1, Action1Full, Action2, Action2Full);

NAMED_ENUM(TYPE_TUTORIAL_ARROW_CAMERA_TARGET, none, arrow, car);

struct GameTutorialInfo {
    TYPE_GAME_TUTORIAL_POS focusPos{}, textPos{}, pointerPos{};  // `none` hides the group
    std::string message;                                         // a localisation key with its "@"
    TYPE_TUTORIAL_ARROW_ANIM animName{};
    bool useArrowAnim = false, useGuideAnim = false;  // with both, the arrow and the guide car take turns
    float animSpeed = 0;
    float repeatDelay = 0;  // seconds
    TYPE_TUTORIAL_ARROW_CAMERA_TARGET camTarget{};
    float waitTime = 0;  // seconds before a tap ends the step
    TYPE_GAME_TUTORIAL_ACTION startAction{}, endAction{};
};
