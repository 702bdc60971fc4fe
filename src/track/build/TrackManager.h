// The registry of a built track. The mode makes one when the builder has finished; from then on cars, signs, items and
// abilities ask it where things are, and have it start what moves and turn obstacles into items.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "model/enums/Kits.h"
#include "model/enums/Play.h"

#include <array>
#include <map>
#include <set>
#include <span>
#include <unordered_map>
#include <vector>

class BossControl;
class FieldItemBase;
class GameModeBase;
class ItemBase;
class ItemBattery;
class ItemCoin;
class ItemScore;
class MovingBlock;
class Obstacle;
class ObstacleControl;
class ParticleTimer;
class PlimDoor;
class SignBase;
class SignCheck;
class SignEnd;
class SignStart;
class SignTurn;
class SignTutorial2;
class StageSetting;

class TrackManager : public engine::Tracked {
public:
    explicit TrackManager(Ref<GameModeBase> mode) : ctlGame(mode) {}

    /// Indexes what is active in the scene, makes an end sign at the start when there is none, and fills the pools.
    void Init(Ref<Object> root);
    /// Sets everything going that no trigger sign waits to start.
    void StartRace();
    void UpdateWeather();
    void ShowTrack() { track->SetActive(true); }
    void HideTrack() { track->SetActive(false); }
    void DestroyTrack();

    Ref<Object> baseTransform() const { return track; }
    Ref<PlimDoor> startDoor() const;
    Ref<PlimDoor> endDoor() const;
    Ref<Object> slotCamPos() const;
    Ref<Object> startSignTransform() const;
    Ref<Object> endSignTransform() const;
    Ref<Object> finishSignTransform() const;
    /// None on a track without one.
    Ref<BossControl> boss() const { return bossControlList.empty() ? Ref<BossControl>() : bossControlList.front(); }
    float yMin() const { return deadPos; }
    int lapCount() const;
    TYPE_WEATHER weather() const;
    const std::vector<Ref<SignTurn>>& greatSigns() const { return signTurnList; }

    /// Of a ghost. In a replay the first stands on the start sign itself, as does one for which there is no place.
    Vec3 GetStartPosition(int idx, bool isReplay) const;
    bool IsFalling(const Object& car) const { return car.position().y < deadPos; }
    /// False only for a car that stands on the ground beside the road.
    bool IsLocatedOnRoad(const Object& car, bool isGrounded) const;
    /// The holder of the block under the first of the points that has one.
    Ref<MovingBlock> GetMovingFloor(bool isGrounded, std::span<const Vec3> sidePoints) const;
    Ref<Obstacle> FindClosestObstacle(Vec3 position, float distance);

    // Signs
    void ReplaceStartSignToEndSign();
    /// Switches this flag on and all others off; none switches all off.
    void TouchCheckPoint(Ref<SignCheck> sign);
    void AddGreatSign(Ref<SignTurn> sign);
    void SetDeactiveTutorialSign(int group);
    /// Brings back the groups that have been switched off, so that their lessons repeat.
    void SetActiveTutorialSign();
    void ResetSignActionState();

    // Items and obstacles (TrackManagerItems.cpp)
    void SetItemColliderScale(float scale);
    void AddObsTarget(Ref<Obstacle> obstacle);
    void RemoveObsTarget(Ref<Obstacle> obstacle);
    /// Drops from the lists what has been destroyed or picked up.
    void CheckRemoved();
    /// Every spawned obstacle.
    void ReplaceObs2Item(TYPE_ITEM itemType);
    /// Every target within the distance, placed or spawned.
    void ReplaceObs2Item(Vec3 position, float distance, TYPE_ITEM itemType);
    void ConvertObstacleToItem(Obstacle& obstacle, TYPE_ITEM itemType);
    Ref<Object> CreateItem(TYPE_ITEM itemType, Vec3 position, Ref<Object> parent);
    void CreateItemShadow(ItemBase& item, TYPE_ITEM itemType);

    Ref<GameModeBase> ctlGame;
    Ref<Object> track;
    Ref<StageSetting> setting;
    float deadPos = 0;                      // 2 below the lowest road
    std::set<std::array<int, 3>> mapTiles;  // where the ground blocks lie

    Ref<SignStart> startSign;
    Ref<SignEnd> endSign;
    std::vector<Ref<SignCheck>> signCheckList;
    std::vector<Ref<SignBase>> signList;
    std::vector<Ref<SignTurn>> signTurnList;  // those that were "great"
    std::vector<Ref<SignTutorial2>> signTutorialList;
    std::vector<int> signTutorialGroups;  // switched off until the player's next mistake

    std::vector<Ref<ItemCoin>> coinList;
    std::vector<Ref<ItemScore>> scoreList;
    std::vector<Ref<ItemBattery>> batteryList;
    std::vector<Ref<FieldItemBase>> itemList;

    // What starts with the race
    std::vector<Ref<MovingBlock>> movingList;
    std::vector<Ref<BossControl>> bossControlList;
    std::vector<Ref<ObstacleControl>> obsControlList;
    std::vector<Ref<Obstacle>> obsMovingList;
    std::vector<Ref<ParticleTimer>> particleList;

    std::unordered_map<engine::Id, Ref<MovingBlock>> movingBlockInfos;  // by the id of a block that it carries
    std::vector<Ref<Obstacle>> obsTargetList, obsSpawnedList;           // for bullets: placed, and spawned

    // Pooled templates; shadows by their kind, 1 to 4
    Ref<Object> coin, bigCoin;
    std::map<int, Ref<Object>> itemShadows, bigItemShadows;

private:
    using Triggered = std::set<engine::Id>;  // the objects that start-trigger signs name

    void IndexFloors();
    void IndexSigns();
    Ref<SignEnd> MakeEndSign() const;
    Triggered FindTriggered() const;
    void IndexMovingBlocks(const Triggered& triggered);
    void IndexObstacles(const Triggered& triggered);
    void IndexItems();
    void InitMinionPools();
    void InitCoinPool();
    void InitShadowPool();
    void SetTutorialGroupActive(int group, bool active);

    float itemColliderScale_ = 0;  // as it was last set
};
