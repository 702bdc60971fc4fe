// The state of the run: its mode, what the server's start reply said, its clocks and its result. Whoever starts a run
// fills it with `InitData` before the scene changes; the modes, the car, the track and the HUD read it.
#pragma once

#include "Common.h"
#include "model/CheckedPtr.h"
#include "model/records/DGameResult.h"
#include "model/records/DMap.h"
#include "model/records/DScore.h"
#include "model/settings/GameRuleInfo.h"

#include <map>
#include <string>
#include <vector>

class SignBase;
struct DCar;

/// Every session begins with a fresh one, so a field needs nothing but its line here.
class PlayState {
public:
    /// What the reply lacks stays as the last run left it; the result is always new. The caller sets `gameMode`.
    void InitData(CheckedPtr<DMap> map, int heart, const Dict& json);

    /// 0 for a type that the reply did not list.
    int ScoreOf(TYPE_SCORE type) const;
    /// By the items' weights; `none` when the run has no items.
    TYPE_ITEM GetRandomFieldItem() const;

    // The engine's play clocks follow these. Setting the scale or the pause posts its event, also when nothing changes.
    /// Seconds by which the play moves in this frame. Not 0 in a pause: the game clock is the one that stands still.
    float deltaTime() const;
    float timeScale() const;
    void SetTimeScale(float scale);
    bool isPaused() const { return isPaused_; }
    void SetPaused(bool paused);
    /// False during the countdown and once the run has ended; like a pause, that holds the game clock.
    bool isReady() const { return isReady_; }
    void SetReady(bool ready);

    int tutorialStageId = 1;
    TYPE_GAME_MODE gameMode = TYPE_GAME_MODE::adventure;
    CheckedPtr<GameRuleItemInfo> gameRule;  // of the mode, set when its scene wakes
    bool isFirstPlay = false;               // the adventure stage has never been cleared
    bool becamePaused = false;              // the program went to the background, and the pause panel is still due

    // From the start reply
    CheckedPtr<DMap> map;
    int heart = 0;  // the most energy; two points make a heart
    CheckedPtr<Dict> carInfo, petInfo;
    std::string usedBoost = "000";  // goes back with the result, like `txData`
    bool useBooster1 = false, useBooster2 = false, useBooster3 = false;
    std::map<TYPE_SCORE, DScore> scores;
    std::vector<DFieldItem> fieldItems;
    std::vector<int> fieldItemRatios;  // the weights of all but the last
    int fieldItemRatioMax = 0;         // the sum of all weights
    std::string txData;

    CheckedPtr<DCar> car;
    CheckedPtr<DGameResult> result;

    // The player's car, never a ghost
    Ref<SignBase> triggeredSign;      // which it is inside, and which waits for a tap
    Ref<SignBase> lastTriggeredSign;  // on which the jump button last acted
    bool carPaused = false;           // by a pause sign; `MoveParam::active`: any car; `isPaused()`: the whole play
    float carSpeed = 0;
    float carSpeedPercent = 0;  // 0 to 1 of its top speed
    int carEnergy = 0;
    float carEnergyPercent = 0;  // 0 to 1
    float carMovedDistance = 0;  // in this frame

private:
    void ReadCar(const Value& json);
    void ReadScores(const Value& json);
    void ReadFieldItems(const Value& json);
    void HoldGameClock() const;

    bool isPaused_ = false;
    bool isReady_ = false;
};

inline PlayState Game;
