#include "scenes/effects/GameFX.h"

#include "constants/Constants.h"
#include "engine/render/Camera.h"
#include "enginekit/objects/ObjectPool.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "model/settings/UserStorage.h"
#include "ui/ingame/texts/FloatingTexts.h"
#include "ui/ingame/texts/ItemEffectAlerts.h"

namespace {

using Fx = GameFX::FxType;

constexpr size_t MostAlerts = 3;
constexpr float UsualAlertSeconds = 5;

/// A copy whose time has run out may be serving another car by now.
void RecycleIfUnder(const Ref<Object>& anchor, const Ref<AutoRecycleAfterSecond>& trail) {
    if (trail && trail->object().activeSelf() && trail->object().parent() == anchor) trail->ResetAndRecycle();
}

}  // namespace

template <class T>
Ref<T> GameFX::Spawn(FxType type, const auto&... placement) {
    return ObjectPool::Spawn(TemplateOf(type), placement...)->template Get<T>();
}

void GameFX::Init() {
    if (Ref<engine::Camera> camera = engine::Camera::Main()) {
        camera->skyColor = gfxSkyBoxMat.top;
        camera->background = gfxSkyBoxMat.bottom;
    }
    gameQuality_ = UserStorage::Setting::gameQuality();
    AddListeners();
    PreparePool();
}

std::vector<Ref<Object>> GameFX::Instantiate() const {
    std::vector<Ref<Object>> copies;
    for (const Kind& kind : Kinds) {
        if (kind.original != &GameFX::gfxObstacleToItem) copies.push_back((this->*kind.original)->Instantiate());
    }
    return copies;
}

Ref<AutoRecycleAfterSecond> GameFX::PlayNormalFX(FxType type, Ref<Object> parent, Vec3 localPos, Quat rotation,
                                                 float recycleAfter) {
    auto effect = Spawn<AutoRecycleAfterSecond>(type, parent, localPos, rotation);
    effect->RecycleAfter(recycleAfter);
    return effect;
}

Ref<AutoRecycleAfterSecond> GameFX::PlayNormalFX(FxType type, Vec3 pos, float recycleAfter) {
    return PlayNormalFX(type, nullptr, pos, Quat(), recycleAfter);
}

void GameFX::AddTrail_Fever(Ref<Object> trailParent, float timeLimit) {
    PlayTrail(Fx::TrailFever, trailParent, timeLimit);
}

void GameFX::AddTrail_Giant(Ref<Object> trailParent, float timeLimit) {
    PlayTrail(Fx::TrailGiant, trailParent, timeLimit);
}

void GameFX::AddTrail_FeverGhost(Ref<Object> trailParent, float timeLimit) {
    RemoveTrail_FeverGhost(trailParent);
    ghostFeverTrailInfos_[trailParent.id()] = PlayTrail(Fx::TrailFeverGhost, trailParent, timeLimit);
}

void GameFX::RemoveTrail_FeverGhost(Ref<Object> trailParent) {
    if (auto taken = ghostFeverTrailInfos_.extract(trailParent.id())) RecycleIfUnder(trailParent, taken.mapped());
}

void GameFX::AddTrail(TYPE_ITEM type, Ref<Object> trailParent, float timeLimit) {
    RemoveTrail(type, trailParent);
    TrailInfo& info = trailInfos_[trailParent.id()];
    if (type == TYPE_ITEM::magnet) info.trail = PlayTrail(Fx::TrailMagnet, trailParent, timeLimit);
    if (type == TYPE_ITEM::score2x) info.trail = PlayTrail(Fx::TrailScore2x, trailParent, timeLimit);
    if (type == TYPE_ITEM::shield) info.trail = PlayTrail(Fx::TrailShield, trailParent, timeLimit);
    info.type = type;
}

void GameFX::RemoveTrail(TYPE_ITEM type, Ref<Object> trailParent) {
    auto found = trailInfos_.find(trailParent.id());
    if (found == trailInfos_.end() || (type != TYPE_ITEM::none && type != found->second.type)) return;
    RecycleIfUnder(trailParent, std::exchange(found->second, {}).trail);
}

void GameFX::PlayNormalScores(int score, Ref<Object> parent, Vec3 pos) {
    Spawn<ItemComboScore>(Fx::ItemNormalScore, parent)->Init(score, pos);
}

void GameFX::PlayBigScores(int score, Ref<Object> parent, Vec3 pos) {
    Spawn<ItemComboScore>(Fx::ItemBigScore, parent)->Init(score, pos);
}

void GameFX::PlayComboScores(int score, Ref<Object> parent, Vec3 pos) {
    Spawn<ItemComboScore>(Fx::ItemComboScore, parent)->Init(score, pos);
}

void GameFX::PlayComboMessage(int combo, Ref<Object> parent) {
    Spawn<ItemComboMessage>(Fx::ItemComboMessage, parent)->Init(combo);
}

void GameFX::PlayBatteryLoss(int score, Ref<Object> parent) {
    Spawn<ItemBatteryLoss>(Fx::ItemBatteryLoss, parent)->Init(score);
}

void GameFX::ShowItemAlert(TYPE_ITEM type, Ref<Object> parent, float effDuration) {
    DropEndedAlerts();
    if (ctlAlerts_.size() == MostAlerts) {
        ctlAlerts_.front()->recycleAfter->ResetAndRecycle();
        DropEndedAlerts();
    }
    auto alert = Spawn<ItemEffectAlerts>(Fx::ItemAlert, parent);
    alert->Init(type);
    alert->RecycleAfter(effDuration > 0 ? effDuration : UsualAlertSeconds);
    ctlAlerts_.push_back(alert);

    auto slot = static_cast<int>(ctlAlerts_.size());
    for (const auto& each : ctlAlerts_) each->SetPos(slot--);
}

void GameFX::HideItemAlert() {
    DropEndedAlerts();
    for (; !ctlAlerts_.empty(); ctlAlerts_.pop_back()) ctlAlerts_.back()->recycleAfter->ResetAndRecycle();
}

void GameFX::PlayAlert(TYPE_ITEM type, Ref<Object> parent, float) {
    DropEndedAlerts();  // or the copy might be taken for the alert that it was before
    Spawn<ItemEffectAlerts>(Fx::ItemAlert, parent)->Init(type);
}

Ref<Object> GameFX::TemplateOf(FxType type) const {
    return this->*Kinds.at(static_cast<size_t>(type)).original;
}

Ref<AutoRecycleAfterSecond> GameFX::PlayTrail(FxType type, Ref<Object> trailParent, float timeLimit) {
    return PlayNormalFX(type, trailParent, Vec3(0), Constants::ROTATIONS[1], timeLimit);
}

void GameFX::DropEndedAlerts() {
    std::erase_if(ctlAlerts_, [](const auto& alert) { return !alert || !ObjectPool::IsSpawned(alert); });
}

void GameFX::PreparePool() {
    for (const Kind& kind : Kinds) ObjectPool::CreatePool(this->*kind.original, kind.poolSize);
}

void GameFX::AddListeners() {
    using enum PlimboEventType;
    using namespace Constants;
    constexpr float Always = UserStorage::QUALITY_VERY_LOW;
    constexpr float Normal = UserStorage::QUALITY_NORMAL;
    constexpr float High = UserStorage::QUALITY_HIGH;

    // One row: the event, a flag of its payload that must be set, the least quality, the effect, its place and seconds.
    auto on = [this]<class Payload>(PlimboEventType event, bool Payload::*flag, float quality, Fx type, Vec3 offset,
                                    float seconds) {
        auto play = [=, this](const Payload& payload) {
            if (gameQuality_ >= quality && (!flag || payload.*flag)) PlayNormalFX(type, payload.pos + offset, seconds);
        };
        G.ED->AddEventListener<Payload>(event, {this, play});
    };
    constexpr bool EGameEvent::*anyRun = nullptr;
    constexpr bool EFeverEvent::*anyFever = nullptr;
    constexpr bool EActionEvent::*anyAction = nullptr;
    constexpr bool EHitItemEvent::*anyItem = nullptr;
    constexpr bool EHitObstacleEvent::*anyHit = nullptr;

    on(REVIVE_GHOST, anyRun, Always, Fx::CheckPointApper, VEC_UP_0d05, 0.6f);
    on(BATTERY_REVIVE_SHOW, anyRun, Always, Fx::CheckPointApper, VEC_UP_0d05, 2);
    on(JUMP, &EJumpEvent::isMulti, High, Fx::JumpDouble, {0.2f, 0.2f, 0}, 0.5f);
    on(FEVER_START, anyFever, Always, Fx::Fever, {}, 0.5f);
    on(CHECK_POINT, anyAction, High, Fx::CheckPoint, {}, 4);
    for (auto event : {SCORE, BIG_SCORE, COIN, BIG_COIN, BATTERY})
        on(event, anyItem, High, Fx::GetCoin, VEC_UP_0d2, 0.4f);
    on(IGNORE_OBSTACLE, anyHit, Normal, Fx::ObstacleIgnore, VEC_UP_0d5, 1.2f);
    on(EXPLOSION_OBSTACLE, anyHit, High, Fx::ObstacleExplosion, VEC_UP_0d5, 2.6f);
    on(CRASH_OBSTACLE, &EHitObstacleEvent::fever, Normal, Fx::FeverHit, VEC_UP_0d5, 1.2f);
    on(PRESS_OBSTACLE, anyHit, Normal, Fx::NpcPress, VEC_UP_0d5, 1);
    on(CHANGE_OBSTACLE_INTO_ITEM, anyRun, High, Fx::ObstacleToItem, VEC_UP_0d5, 2.6f);

    G.ED->AddEventListener(GAME_OVER, this, &GameFX::OnGameOver);
    G.ED->AddEventListener(GAME_OVER_FX, this, &GameFX::OnGameOver);
    G.ED->AddEventListener(TURN, this, &GameFX::OnTurn);
    G.ED->AddEventListener(HIT_OBSTACLE, this, &GameFX::OnHitObstacle);
    G.ED->AddEventListener<EUIEvent>(CHANGE_GAME_QUALITY,
                                     {this, [this](const EUIEvent& event) { gameQuality_ = event.quality; }});
}

void GameFX::OnGameOver(const EGameEvent& event) {
    using enum TYPE_GAMEOVER;
    TYPE_GAMEOVER why = event.gameoverType;
    if (why == wrongRoad || why == falling || why == hitWall || why == instanceDeath)
        PlayNormalFX(Fx::InstantDeath, event.pos + Constants::VEC_UP_0d5, 3);
}

void GameFX::OnTurn(const EActionEvent& event) {
    Vec3 above = event.pos + Constants::VEC_UP_1d0;
    if (event.result == ACTION_RESULT::great && event.isPerfectAction) {
        PlayNormalFX(Fx::SignPerfectAction, above, 1.2f);
    } else if (event.result == ACTION_RESULT::great) {
        PlayNormalFX(Fx::SignBest, above, 1);
    } else if (event.result == ACTION_RESULT::good) {
        PlayNormalFX(Fx::SignNormal, above, 0.5f);
    } else if (event.result == ACTION_RESULT::bad) {
        PlayNormalFX(Fx::SignBad, above, 2);
    }
}

void GameFX::OnHitObstacle(const EHitObstacleEvent& event) {
    if (gameQuality_ < UserStorage::QUALITY_HIGH || event.gfx == TYPE_OBSTACLE_GFX::none) return;
    Fx type = event.gfx == TYPE_OBSTACLE_GFX::commonDeath ? Fx::InstantDeath : Fx::ObstacleHit;
    PlayNormalFX(type, event.pos + Constants::VEC_UP_0d5, 3);
}
