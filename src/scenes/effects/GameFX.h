// The effects of a play scene, on its object "_GamePlayFX": bursts where game events happen, the trails that ride on
// cars, and the HUD's floating texts and item alerts. All come from pools and go back by themselves.
#pragma once

#include "model/enums/Play.h"
#include "scenes/effects/AutoRecycleAfterSecond.h"

#include <array>
#include <map>

class ItemEffectAlerts;
struct EActionEvent;
struct EGameEvent;
struct EHitObstacleEvent;

class GameFX : public Component {
public:
    NESTED_NAMED_ENUM(FxType, None = -1, SignBest, SignNormal, SignBad, SignPerfectAction, JumpDouble, InstantDeath,
                      GetCoin, Fever, FeverHit, TrailFever, TrailFeverGhost, TrailShield, TrailScore2x, TrailMagnet,
                      TrailGiant, NpcPress, ObstacleHit, ObstacleIgnore, ObstacleExplosion, ObstacleToItem,
                      CheckPointApper, CheckPoint, ItemNormalScore, ItemBigScore, ItemComboScore, ItemComboMessage,
                      ItemBatteryLoss, ItemAlert, StageChange, SignResult);

    /// What the main camera shows behind everything.
    struct Sky {
        static void Describe(auto& d) {
            d.Field("top", &Sky::top);
            d.Field("bottom", &Sky::bottom);
        }

        Color top, bottom;
    };

    /// Once, when the mode sets up its controls.
    void Init();
    /// A new copy of every template but the obstacle's change into an item, for warming up. The caller owns them.
    std::vector<Ref<Object>> Instantiate() const;

    Ref<Object> TemplateOf(FxType type) const;

    // `recycleAfter` is in seconds of the game clock.
    Ref<AutoRecycleAfterSecond> PlayNormalFX(FxType type, Ref<Object> parent, Vec3 localPos, Quat rotation,
                                             float recycleAfter);
    Ref<AutoRecycleAfterSecond> PlayNormalFX(FxType type, Vec3 pos, float recycleAfter);

    // Trails. These two end only by their time.
    void AddTrail_Fever(Ref<Object> trailParent, float timeLimit);
    void AddTrail_Giant(Ref<Object> trailParent, float timeLimit);
    /// In place of the one that the anchor has.
    void AddTrail_FeverGhost(Ref<Object> trailParent, float timeLimit);
    void RemoveTrail_FeverGhost(Ref<Object> trailParent);
    /// Of a shield, a magnet or double score, in place of one of the same item. Other items have none.
    void AddTrail(TYPE_ITEM type, Ref<Object> trailParent, float timeLimit);
    /// `none` removes that of any item.
    void RemoveTrail(TYPE_ITEM type, Ref<Object> trailParent);

    // Floating texts, under an anchor of the HUD. A score hangs over a point of the world.
    void PlayNormalScores(int score, Ref<Object> parent, Vec3 pos);
    void PlayBigScores(int score, Ref<Object> parent, Vec3 pos);
    void PlayComboScores(int score, Ref<Object> parent, Vec3 pos);
    void PlayComboMessage(int combo, Ref<Object> parent);
    void PlayBatteryLoss(int score, Ref<Object> parent);

    /// The newest of at most three. Without a duration it stays five seconds.
    void ShowItemAlert(TYPE_ITEM type, Ref<Object> parent, float effDuration);
    void HideItemAlert();
    /// One that is not counted among them, and stays.
    void PlayAlert(TYPE_ITEM type, Ref<Object> parent, float timeLimit);

    static void Describe(auto& d) {
        for (const Kind& kind : Kinds) d.Field(kind.field, kind.original);
        d.Field("gfxSkyBoxMat", &GameFX::gfxSkyBoxMat);
    }

    Ref<Object> gfxSignBest, gfxSignNormal, gfxSignBad, gfxPerfectAction, gfxJumpDouble, gfxInstantDeath, gfxGetCoin,
        gfxFever, gfxFeverHit, gfxTrailFever, gfxTrailFeverGhost, gfxTrailShield, gfxTrailScore2x, gfxTrailMagnet,
        gfxTrailGiant, gfxNpcPress, gfxObstacleHit, gfxObstacleIgnore, gfxObstacleExplosion, gfxObstacleToItem,
        gfxCheckPointApper, gfxCheckPoint, gfxItemNormalScore, gfxItemBigScore, gfxItemComboScore, gfxItemComboMessage,
        gfxItemBatteryLoss, gfxItemAlert, gfxStageChange, gfxSignResult;
    Sky gfxSkyBoxMat;

private:
    struct Kind {
        const char* field;
        Ref<Object> GameFX::*original;
        int poolSize;
    };

    /// By `FxType`.
    static constexpr std::array<Kind, 30> Kinds{{
        {"gfxSignBest", &GameFX::gfxSignBest, 5},
        {"gfxSignNormal", &GameFX::gfxSignNormal, 5},
        {"gfxSignBad", &GameFX::gfxSignBad, 5},
        {"gfxPerfectAction", &GameFX::gfxPerfectAction, 2},
        {"gfxJumpDouble", &GameFX::gfxJumpDouble, 5},
        {"gfxInstantDeath", &GameFX::gfxInstantDeath, 1},
        {"gfxGetCoin", &GameFX::gfxGetCoin, 15},
        {"gfxFever", &GameFX::gfxFever, 5},
        {"gfxFeverHit", &GameFX::gfxFeverHit, 10},
        {"gfxTrailFever", &GameFX::gfxTrailFever, 2},
        {"gfxTrailFeverGhost", &GameFX::gfxTrailFeverGhost, 4},
        {"gfxTrailShield", &GameFX::gfxTrailShield, 3},
        {"gfxTrailScore2x", &GameFX::gfxTrailScore2x, 3},
        {"gfxTrailMagnet", &GameFX::gfxTrailMagnet, 3},
        {"gfxTrailGiant", &GameFX::gfxTrailGiant, 3},
        {"gfxNpcPress", &GameFX::gfxNpcPress, 5},
        {"gfxObstacleHit", &GameFX::gfxObstacleHit, 5},
        {"gfxObstacleIgnore", &GameFX::gfxObstacleIgnore, 2},
        {"gfxObstacleExplosion", &GameFX::gfxObstacleExplosion, 2},
        {"gfxObstacleToItem", &GameFX::gfxObstacleToItem, 20},
        {"gfxCheckPointApper", &GameFX::gfxCheckPointApper, 1},
        {"gfxCheckPoint", &GameFX::gfxCheckPoint, 2},
        {"gfxItemNormalScore", &GameFX::gfxItemNormalScore, 15},
        {"gfxItemBigScore", &GameFX::gfxItemBigScore, 3},
        {"gfxItemComboScore", &GameFX::gfxItemComboScore, 5},
        {"gfxItemComboMessage", &GameFX::gfxItemComboMessage, 5},
        {"gfxItemBatteryLoss", &GameFX::gfxItemBatteryLoss, 5},
        {"gfxItemAlert", &GameFX::gfxItemAlert, 4},
        {"gfxStageChange", &GameFX::gfxStageChange, 1},
        {"gfxSignResult", &GameFX::gfxSignResult, 15},
    }};

    struct TrailInfo {
        TYPE_ITEM type = TYPE_ITEM::none;
        Ref<AutoRecycleAfterSecond> trail;
    };

    template <class T>
    Ref<T> Spawn(FxType type, const auto&... placement);
    Ref<AutoRecycleAfterSecond> PlayTrail(FxType type, Ref<Object> trailParent, float timeLimit);
    void DropEndedAlerts();

    void PreparePool();
    void AddListeners();
    void OnGameOver(const EGameEvent& event);
    void OnTurn(const EActionEvent& event);
    void OnHitObstacle(const EHitObstacleEvent& event);

    // By anchor.
    std::map<engine::Id, TrailInfo> trailInfos_;
    std::map<engine::Id, Ref<AutoRecycleAfterSecond>> ghostFeverTrailInfos_;
    std::vector<Ref<ItemEffectAlerts>> ctlAlerts_;  // oldest first
    float gameQuality_ = 1;
};
