// What the coach is to say and show at a tutorial sign, as the sign's record in the map text tells it.
// Every `Decode` takes the sign's settings, its code first, and throws `FormatError` for what it cannot read.
#pragma once

#include "Common.h"
#include "model/enums/Kits.h"
#include "model/enums/Play.h"

#include <string>
#include <vector>

/// Places on the screen.
NAMED_ENUM(TYPE_GAME_TUTORIAL_POS, none, bottomRight, bottomCenter, bottomLeft, middleRight, middleCenter, middleLeft,
           topRight, topCenter, topLeft, tabPad, tabJumpObs, tabJump01, tabJump02, tabJump03, tabFever, focusCenter);

/// The clips of the arrow on the road.
NAMED_ENUM(TYPE_TUTORIAL_ARROW_ANIM, None, Half, Full, Action1, Action1Full, Action2, Action2Full);

NAMED_ENUM(TYPE_TUTORIAL_ARROW_CAMERA_TARGET, none, arrow, car);

/// One step of a lesson.
struct GameTutorialInfo {
    TYPE_GAME_TUTORIAL_POS focusPos{};
    TYPE_GAME_TUTORIAL_POS textPos{};
    std::string message;  // a localisation key, with its "@"
    TYPE_GAME_TUTORIAL_POS pointerPos{};
    TYPE_TUTORIAL_ARROW_ANIM animName{};
    bool useArrowAnim = false;
    bool useGuideAnim = false;
    float animSpeed = 0;
    float repeatDelay = 0;  // seconds
    TYPE_TUTORIAL_ARROW_CAMERA_TARGET camTarget{};
    float waitTime = 0;  // seconds
    TYPE_GAME_TUTORIAL_ACTION startAction{};
    TYPE_GAME_TUTORIAL_ACTION endAction{};
};

/// "AT,gamePause,deactive,cancelBlockTouch,group,endAction", then "I" and its thirteen fields for each step, and at
/// last perhaps "A,arrowType,x,y,z,rotation".
struct TutorialLesson {
    static TutorialLesson Decode(const std::vector<std::string>& config);

    bool gamePause = true;
    bool deactive = true;           // the sign switches itself off
    bool cancelBlockTouch = false;  // taps count again
    int group = 0;                  // above 0: the whole group comes back after the player's next mistake
    TYPE_GAME_TUTORIAL_ACTION endAction{};
    std::vector<GameTutorialInfo> infos;
    TYPE_TUTORIAL_ARROW arrowType{};
    Vec3 arrowPos;
    Vec3 arrowRot;  // degrees
};

/// "MT,deactive,textPos,message,waitTime".
struct TutorialNote {
    static TutorialNote Decode(const std::vector<std::string>& config);

    bool deactive = true;  // the sign switches itself off
    TYPE_GAME_TUTORIAL_POS textPos{};
    std::string message;  // a localisation key, with its "@"
    float waitTime = 0;   // seconds
};
