// The player's car on the crazy island. It hops from stone to stone, and a tap on it asks for the ready panel. The
// model hangs in the island, goes with it, and is made anew when the player picks another car.
#pragma once

#include "engine/render/Camera.h"
#include "lobby/stagemap/actors/Leaps.h"

#include <vector>

class ItemStageMapBlock;
struct EUIEvent;

class CharacterOnCrazyMap : public Component {
public:
    static constexpr float FALL_DURATION = 0.35f;  // seconds
    static constexpr float FALL_HEIGHT = 2;

    void Init();
    /// On an island that has just been built.
    void Create(Ref<Object> crazyMap, int stageIdForPos, Ref<engine::Camera> camera);

    /// A stage that the island lacks leaves the car where it is.
    void SetCurPos(int stageID);
    void SetPosToPrevStage();

    // Both begin where the car was last placed, and also end, at once, when that is the goal.
    void MoveToCurStage(Action onEnd);
    void MoveToRewardStage(Action onEnd);

    void Hide();
    /// Shows a hidden car again, which falls onto its place.
    void DropIn(Action onEnd);

    Ref<Object> GetCharacter() const { return character_; }

private:
    void CreateCharacter(Ref<Object> parent, int stageIdForPos);
    void OnChangeCar(const EUIEvent&);

    /// -1 when the path lacks the stage.
    int GetPathIndex(int stageID) const;
    std::vector<Ref<Object>> GetPaths(int targetPathIndex) const;
    void Walk(int targetPathIndex, Action onEnd);
    Routine Jump(std::vector<Ref<Object>> path, Action onEnd);

    Ref<Object> character_;
    Ref<JumpActor> jumpActor_;
    Ref<CharacterFall> fall_;
    Ref<engine::Camera> cam_;
    std::vector<Ref<ItemStageMapBlock>> pathList_;
    int curPathIndex_ = -1;    // where it was last placed; a walk does not change it
    bool hasArrived_ = false;  // from the hop under way
};
