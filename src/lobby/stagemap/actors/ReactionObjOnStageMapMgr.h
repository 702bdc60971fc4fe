// Directs all that moves on one built map of the adventure. It knows the path, drives the car along it on
// MOVE_CHARACTER_ON_STAGE_MAP, and offers the steps of a new chapter's act.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

#include <vector>

class BossOnStageMap;
class CharacterOnStageMap;
class PetOnStageMap;
class PumpkinOnStageMap;
struct EUIEvent;

class ReactionObjOnStageMapMgr : public Component {
public:
    static constexpr float FALL_DURATION = 0.35f;  // seconds
    static constexpr float FALL_HEIGHT = 2;
    static constexpr char PUMPKIN_PATH[] = "LobbyKit/Pumpkin";

    /// Replaces the one before. `curPathOrder` is the `LobbyStageMapBlock::pathKey` of the car's marker.
    static Ref<ReactionObjOnStageMapMgr> Create(Ref<Object> parent, int curPathOrder);
    /// For a map that still bears its builder's name.
    static Ref<ReactionObjOnStageMapMgr> Create(int curPathOrder);

    // The car, and its pet with it.
    void ShowCharacter();
    void HideCharacter();
    void FallCharacter(Action onEnd);

    /// Where the car stands.
    void CreatePumpkin();
    /// The pumpkin drops in, runs to the end of the path and throws its stone.
    void PlayPlimboStoneSendAct();

private:
    void Init(Object& stageMap, int pathKey);
    void ReadPath(Object& stageMap);
    void OnMoveCharacterOnStageMap(const EUIEvent& request);
    void RunPumpkinToBoss();

    // A map may leave gaps between its keys, so from here on points are counted along the path, from 1.
    int PointOf(int pathKey) const;
    std::vector<int> GetTargetPathOrders(int target) const;
    std::vector<Vec3> PositionsOf(const std::vector<int>& points) const;
    bool StandsOnCurrentPoint() const;

    std::vector<int> pathKeys_;
    std::vector<Vec3> allPathPosList_;
    int curPathOrder_ = 1;  // the point that the car has reached last

    Ref<CharacterOnStageMap> plimbo_;
    Ref<PetOnStageMap> pet_;
    Ref<BossOnStageMap> boss_;  // a map may lack one
    Ref<PumpkinOnStageMap> pumpkin_;
};
