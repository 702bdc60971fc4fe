// What events carry. Only the fields that an event's factory fills mean anything (see EventCreator.h).
#pragma once

#include "Common.h"
#include "model/CheckedPtr.h"
#include "model/enums/Economy.h"
#include "model/enums/Play.h"
#include "model/enums/Screens.h"
#include "model/enums/Sounds.h"
#include "model/events/EventBase.h"

#include <string>
#include <vector>

class BulletControlBase;
class CarControl;
class CharacterOnStageMap;
class DUser;
class Obstacle;
class RoadPathChecker;
class SignTutorial2;
enum class TYPE_POPUP;

struct EUIEvent final : EventBase {
    void Clear() override;

    int cpeType = 0;  // 1 cars, 2 pets
    int stageID = 0;
    int pathOrder = 0;  // the point on the lobby map's path to walk to; 0: the one of `stageID`
    bool usable = false;
    bool immediately = false;  // place the character without the walk
    int chapterID = 0;
    Ref<CharacterOnStageMap> characterOnStageMap;
    Ref<Object> objTF;  // the object just made
    std::string objName;
    bool reward = false;
    std::string languageName;
    CheckedPtr<Dict> gatchatResultJson;
    TYPE_POPUP popupType{};
    Ref<Object> trans;  // the panel, or the tutorial's focus mark
    LobbySceneType lobbySceneType{};
    CheckedPtr<DUser> userInfo;
    bool selected = false;
    std::string msgID;
    int achievementID = 0;
    Delegate<void(int stageID)> onMoveEnd;
    SoundType soundType{};
    int num = 0;  // a count, an amount, a score or a stage's place on the map
    int id = 0;   // of the product, group or list item that was chosen
    int grade = 0;
    TYPE_REWARD rewardType{};
    float quality = 0;
    TutorialFocusType tutorialFocusType{};
};

struct EGameEvent final : EventBase {
    void Clear() override;

    bool isFirst = false;  // the count-down at the start, not after a pause or revive; or the first sign result
    bool isFinal = false;
    bool byEndSign = false;
    TYPE_GAMEOVER gameoverType{};
    Vec3 pos;
    Ref<Object> trans;        // who attacks the boss, or where a sound plays
    Ref<Component> carActor;  // on the object of the player's car
    Ref<CarControl> carControl;
    int roadPathNum = 0;
    Ref<RoadPathChecker> roadPathChecker;
    ANI_SOUND_TYPE aniSoundType{};
    SoundType soundType{};
    std::vector<SoundType> soundTypeList;  // what an obstacle or gimmick is going to play
    Ref<SignTutorial2> signTutorial2;
    Ref<Obstacle> obstacle;
    Ref<BulletControlBase> bulletControl;
    float timeScale = 1;
    bool pause = false;
};

struct EActionEvent final : EventBase {
    void Clear() override;

    ACTION_RESULT result{};
    int result10 = 0;  // the turn's score
    int combo = 0;
    Vec3 pos;  // of the car; of the sign for a check point
    bool isPerfectAction = false;
};

struct EJumpEvent final : EventBase {
    void Clear() override;

    bool isMulti = false;
    Vec3 pos;
};

struct EFeverEvent final : EventBase {
    void Clear() override;

    float duration = 0;  // seconds
    Vec3 pos;
};

struct EBatteryEvent final : EventBase {
    void Clear() override;

    int amount = 0;     // energy gained or lost
    bool isAB = false;  // the price of an ability, not damage
};

struct EScoreEvent final : EventBase {
    void Clear() override;

    int total = 0;
    int added = 0;
    bool first = false;  // the bonus of a first sign result
    bool final = false;
    Vec3 pos;
};

struct EMissionEvent final : EventBase {
    void Clear() override;

    int count = 0;  // stars
};

struct EParamEvent final : EventBase {
    void Clear() override;

    std::string paramName;  // "fever", "giant" or "shield"
};

struct EHitItemEvent final : EventBase {
    void Clear() override;

    int tid = 0;  // template id
    bool isBig = false;
    TYPE_ITEM itemType{};
    float effDuration = 0;  // seconds
    Vec3 pos;
};

struct EHitObstacleEvent final : EventBase {
    void Clear() override;

    int gid = 0;  // group id
    int tid = 0;  // template id
    Vec3 pos;
    bool hasDamage = false;
    TYPE_OBSTACLE_GFX gfx{};
    SoundType soundType = SoundType::None;
    bool fever = false;
};

struct ESceneEvent final : EventBase {
    void Clear() override;

    TYPE_SCENE sceneType{};
};

struct ETutorialEvent final : EventBase {
    void Clear() override;

    TYPE_GAME_TUTORIAL_ACTION actionType{};
};
