/*
 * Puts payloads back into a neutral state so that a pool can hand them out again. DispatchEvent
 * calls Clear after the listeners have run, so a listener that wants a field later has to copy it.
 * The assignment of a whole new object comes first in each body, because it would wipe out a -1
 * set before it.
 */
#include "model/events/Payloads.h"

#include "model/settings/UserStorage.h"

// A cleared payload is a new one, except that most numbers read -1: "not set".

void EUIEvent::Clear() {
    *this = {};
    cpeType = stageID = pathOrder = chapterID = achievementID = num = id = grade = -1;
    lobbySceneType = LobbySceneType::None;
    soundType = SoundType::None;
    quality = UserStorage::QUALITY_NORMAL;
    tutorialFocusType = TutorialFocusType::None;
}

void EGameEvent::Clear() {
    *this = {};
    roadPathNum = -1;
    aniSoundType = ANI_SOUND_TYPE::None;
    soundType = SoundType::None;
}

void EActionEvent::Clear() {
    *this = {};
    result = ACTION_RESULT{-1};
    result10 = combo = -1;
}

void EJumpEvent::Clear() {
    *this = {};
}

void EFeverEvent::Clear() {
    *this = {};
    duration = -1;
}

void EBatteryEvent::Clear() {
    *this = {};
    amount = -1;
}

void EScoreEvent::Clear() {
    *this = {};
    total = added = -1;
}

void EMissionEvent::Clear() {
    *this = {};
    count = -1;
}

void EParamEvent::Clear() {
    *this = {};
}

void EHitItemEvent::Clear() {
    *this = {};
    tid = -1;
    effDuration = -1;
}

void EHitObstacleEvent::Clear() {
    *this = {};
    gid = tid = -1;
}

void ESceneEvent::Clear() {
    *this = {};
    sceneType = TYPE_SCENE::None;
}

void ETutorialEvent::Clear() {
    *this = {};
}
