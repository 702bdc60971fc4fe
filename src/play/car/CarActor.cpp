/*
 * Runs the player's car from its creation to the end of its run. A member pointer holds the frame
 * step: unset at first, then the ride with the start door, then driving. Beside it a routine looks
 * for reasons to die at intervals and hands them to `ProcDead`, which drops all running effects
 * and tries a heart, then a free revive, then a bought one, before it ends the run. The track
 * manager and `ctlParam` keep the place to revive at, which the start, each flag and each lap end
 * renew. Along the way the car writes its ghost, whose records must come in the order in which
 * things happen.
 */
#include "play/car/CarActor.h"

#include "constants/Constants.h"
#include "constants/TemplateUtil.h"
#include "core/space/QuaternionExtensions.h"
#include "core/text/Format.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"
#include "play/car/looks/AnimationManager.h"
#include "play/car/looks/CarBodyAnimation.h"
#include "play/car/looks/CarBounds.h"
#include "play/car/looks/UnBeatableStateActor.h"
#include "play/car/params/ParamControl.h"
#include "play/car/records/CarHelper.h"
#include "play/car/records/RoadPathChecker.h"
#include "play/ghosts/GhostRecorder.h"
#include "play/modes/GameModeBase.h"
#include "play/pet/PetControl.h"
#include "play/score/ActionLogger.h"
#include "play/score/ComboParam.h"
#include "play/stage/EffectEnvironment.h"
#include "play/stage/LapManager.h"
#include "scenes/assets/AssetBundleSettings.h"
#include "storage/ResourceAssetProvider.h"
#include "track/build/TrackManager.h"
#include "track/items/ItemActionManager.h"
#include "track/items/abilities/AbilityManager.h"
#include "track/obstacles/projectiles/BulletControlBase.h"
#include "track/signs/SignPause.h"
#include "track/signs/stations/PlimDoor.h"
#include "track/signs/stations/SignCheck.h"
#include "track/signs/stations/SignEnd.h"
#include "track/signs/stations/SignStart.h"
#include "ui/PopupControl.h"
#include "ui/ingame/revive/PanelGameRollbackBuyConfirm.h"

namespace {

/// A parameter whose changes a ghost has to follow.
struct RecordedParam {
    std::string_view name;
    TYPE_GHOST_ACTION action;
    float (*value)(const CarSetting&) = nullptr;  // none: it is only on or off
};

// Links the name in a parameter event to the ghost action that records it. `OnEvent_ParamChange`
// ignores names that have no row here, so a new timed parameter needs one before a ghost can
// follow it.
constexpr RecordedParam RecordedParams[] = {
    {"fever", TYPE_GHOST_ACTION::timeParamFever},
    {"giant", TYPE_GHOST_ACTION::timeParamGiant},
    {"speedMax", TYPE_GHOST_ACTION::timeParamSpeedMax, [](const CarSetting& car) { return car.speedMax; }},
    {"acc", TYPE_GHOST_ACTION::timeParamAcc, [](const CarSetting& car) { return car.acc; }},
    {"gravity", TYPE_GHOST_ACTION::timeParamGravity, [](const CarSetting& car) { return car.gravity(); }},
    {"jumpCountMax", TYPE_GHOST_ACTION::timeParamJump, [](const CarSetting& car) { return float(car.jumpCountMax); }},
};

}  // namespace

// Set-up

void CarActor::OnCreated() {
    CarControl::OnCreated();
    // `CarControl` vibrates and records ghosts only for a car with this flag.
    isActor = true;
}

void CarActor::Init(Ref<GameModeBase> mode, Ref<Object> start, CheckedPtr<DUser> info) {
    CarControl::Init(mode, start, std::move(info));
    G.ED->AddEventListener(PlimboEventType::FEVER_START, this, &CarActor::OnEvent_ActionFever);
    G.ED->AddEventListener(PlimboEventType::FEVER_END, this, &CarActor::OnEvent_ActionFever);
    G.ED->AddEventListener(PlimboEventType::BATTERY_DAMAGE, this, &CarActor::OnEvent_BatteryDecr);
    G.ED->AddEventListener(PlimboEventType::PARAM_START, this, &CarActor::OnEvent_ParamChange);
    G.ED->AddEventListener(PlimboEventType::PARAM_END, this, &CarActor::OnEvent_ParamChange);

    ctlLogger = MakeChecked<ActionLogger>();
    ctlParam->InitActor();

    // Without this rule `ghostRec` stays null, and `canRecordGhost()` then turns off all
    // recording.
    if (Game.gameRule->useGhostRecorder) ghostRec = MakeChecked<GhostRecorder>(*mode->mgrLap);
    if (canRecordGhost()) {
        // Both texts are fixed here and written only in `StartRace`, so parameter changes in
        // between don't show in them.
        raceInitData = Format("{0}|{1}|{2}", G.ME->car()->mid, G.ME->pet()->mid, Game.map->hash);
        raceStartData = ctlParam->ToString();
    }
    // The routine idles until `StartCheckingGameOver` is called on the first driving frame.
    StartRoutine(WatchForGameOver());
}

void CarActor::OnParamInit() {
    ctlParam->move->SetDirIdx(QuaternionExtensions::ToDirIndex(object().rotation()), pos(), *bodyBounds);
    if (Game.gameRule->usePet) CreatePet();

    gfxBalloon = Zelkin::ResourceAssetProvider::CreateSceneObject(&object(), "GameKit/Effect/P_VFX_Car_BalloonStuck");
    gfxBalloon->SetLocalPosition(engine::Up * bodyBounds->centerY());
    HideBalloon();

    // Has to run before the setting is read below, so that a change it makes to the collider scale
    // or the skills still counts.
    mgrAbility->ExecuteChangeParam();
    CarSetting& setting = *ctlParam->setting;
    if (setting.colliderScale() != 1) ctlGame->mgrTrack->SetItemColliderScale(setting.colliderScale());
    setting.CalcSkillEffect(*ctlParam);

    object().Add<UnBeatableStateActor>()->Init();

    isLoaded = true;
    SetSeen(false);
    object().SetPosition({0, -999, 0});  // out of every sign's reach, until the door fetches it
    G.DispatchEvent(EventCreator::CarInitEvent(Ref<Component>(this)));
    // From here on `OnFrame` has a step to run. Before this the pointer is null and frames do
    // nothing.
    Update_Internal = &CarActor::Update_BeforeStart;
}

void CarActor::CreatePet() {
    const int model = G.ME->petMid;
    const Ref<Object> pet = Zelkin::ResourceAssetProvider::CreateSceneObject(
        nullptr, TemplateUtil::GetPetModel(model, TYPE_CP_MODEL::actor), AssetBundleSettings::GetPetBundleName(model));
    pet->SetPosition(pos());
    pet->SetRotation(object().rotation());
    pet->name = "Pet";
    // Stays null under rules without a pet, hence the checks wherever `ctlPet` is used.
    ctlPet = pet->Get<PetControl>();
    ctlPet->Init(*this, false);
}

void CarActor::SetSeen(bool seen) {
    modelTransform->SetActive(seen);
    // This is a request only: at the lowest quality `SetShadowActive` keeps the shadow off even
    // for a visible car.
    SetShadowActive(seen);
    if (ctlPet) ctlPet->object().SetActive(seen);
}

void CarActor::StartRace(const std::string& roadPath, TYPE_GAME_MODE gameMode) {
    CarControl::StartRace(roadPath, gameMode);
    ctlParam->effect->ApplyWeatherEffect();
    // Gives a death before the first flag a place to return to. It reads `roadPathChecker`, so
    // `CreateRoadPathManager` must have been called by now.
    SetRevivePointAhead(*startTransform);

    if (ghostRec) ghostRec->Start();
    if (!canRecordGhost()) return;
    ghostRec->AddAction(TYPE_GHOST_ACTION::gameInit, raceInitData);
    ghostRec->AddAction(TYPE_GHOST_ACTION::gameStart, raceStartData);
}

/// In place of any flag.
void CarActor::SetRevivePointAhead(const Object& place) {
    ctlGame->mgrTrack->TouchCheckPoint(nullptr);
    // One direction step past the sign, so that a revived car starts beyond it and not inside it.
    const Vec3 ahead = Constants::DIRECTIONS[QuaternionExtensions::ToDirIndex(place.rotation())];
    ctlParam->SetReviveData(place.position() + ahead, place.rotation(), roadPathChecker->pathIdx());
}

// Driving

void CarActor::OnFrame() {
    if (Update_Internal) (this->*Update_Internal)();
}

// Until the game is ready the door moves the car and its pet. The first ready frame swaps the
// frame step, drives at once so that no frame is lost, and only then turns on the checks, the
// camera and the controls.
void CarActor::Update_BeforeStart() {
    if (!ctlGame->isStageLoaded) return;
    if (!Game.isReady()) {
        const Ref<PlimDoor> door = ctlGame->mgrTrack->startDoor();
        // Shows the car once the door is in step. The test of `activeSelf` keeps this from being
        // repeated each frame.
        if (door->sync() && !modelTransform->activeSelf()) SetSeen(true);
        door->SyncPosition(object(), ctlPet ? &ctlPet->object() : nullptr);
        return;
    }

    Update_Internal = &CarActor::Update_InGame;
    Update_InGame();
    StartCheckingGameOver();
    StartCheckStatus();
    ctlGame->SetCameraFollowTarget(&object());
    controlable = true;
}

void CarActor::Update_InGame() {
    if (cancelUpdate()) return;
    mgrAbility->Update();
    mgrAction->Check();

    // Cleared first, because a frame spent in a teleport flight returns below and must not report
    // the distance of the frame before.
    Game.carMovedDistance = 0;
    UpdateParams();
    if (!UpdateFlight()) return;

    const Vec3 start = pos();
    UpdateMovement();
    // The straight distance between the two positions, with any push back into the lane included.
    // From (0, 0, 0) to (0.3, 0, 0.4) it is 0.5.
    Game.carMovedDistance = glm::distance(start, pos());
    hitStatus.Update(Game.deltaTime());
    CheckHideBalloon();
}

bool CarActor::CanUpdatingMove() const {
    return !cancelUpdate() && !ctlParam->teleport->active;
}

void CarActor::UseAbility() {
    mgrAbility->ExecuteActive();
}

void CarActor::FireGun(int type, bool fromCar) {
    Launch(TemplateUtil::GetBullet(type), fromCar);
}

void CarActor::FireMissile(int type, bool fromCar, float) {
    Launch(TemplateUtil::GetMissile(type), fromCar);
}

void CarActor::Launch(const std::string& path, bool fromCar) const {
    // Without a pet the car fires, whatever `fromCar` says.
    const bool byPet = !fromCar && ctlPet;
    const Vec3 from = byPet ? ctlPet->object().position() : pos();
    const Ref<Object> shot = Zelkin::ResourceAssetProvider::CreateSceneObject(path);
    shot->SetPosition(from);
    shot->SetRotation(Constants::ROTATIONS[ctlParam->move->dirIdx]);
    // The height is raised by 0.18 above the pet, or by half the car's height. The second value
    // lies one above the fever limit, so a limit of 12 gives 13.
    shot->Get<BulletControlBase>()->Init(from.y + (byPet ? 0.18f : bodyBounds->halfHeight),
                                         ctlParam->setting->feverSpeedMax + 1);
}

// Signs and laps

void CarActor::OnEnterSignStart(SignStart& sign) {
    // A track with an end sign finishes its laps there. Only without one does the start sign close
    // the lap.
    if (sign.isReady() && !ctlGame->mgrTrack->endSignTransform()) OnEndLap(sign.object());
}

void CarActor::OnEnterSignEnd(SignEnd&) {
    // Takes the controls away and also serves as the mark that `OnExitSignEnd` tests. `Revive`
    // sets it back to true.
    controlable = false;
}

void CarActor::OnExitSignEnd(SignEnd& sign) {
    if (!controlable) OnEndLap(sign.object());  // or else a revive has lifted it out
}

void CarActor::OnEnterSignCheck(SignCheck& sign) {
    G.DispatchEvent(EventCreator::ActionCheckPointEvent(sign.pos()));
    ctlGame->mgrTrack->TouchCheckPoint(&sign);
    // The revive point is the flag itself, not a step ahead as at the start and at a lap end.
    ctlParam->SetReviveData(sign.pos(), sign.object().rotation(), roadPathChecker->pathIdx());
}

void CarActor::OnEndLap(const Object& sign) {
    // Moves the revive point to the lap sign, so that a death early in the new lap doesn't send
    // the car back to a flag of the old one.
    SetRevivePointAhead(sign);
    G.DispatchEvent(EventCreator::LapEndEvent(pos()));
}

// Death and revival

Routine CarActor::WatchForGameOver() {
    for (;; co_await engine::Seconds(CheckInterval)) {
        // `continue` still passes through the wait in the loop header, so an idle check doesn't
        // spin.
        if (!startCheckingGameOver || !CanUpdatingMove()) continue;
        const TrackManager& track = *ctlGame->mgrTrack;

        // The tests run from weakest to strongest and each overwrites the last. A car that falls
        // while at rest without energy is reported as `emptyEnergy`.
        TYPE_GAMEOVER type = TYPE_GAMEOVER::none;
        // On a slope the car is never taken to be beside the road.
        if (!track.IsLocatedOnRoad(object(), !ctlParam->slope->isLocated() && isGrounded())) {
            type = TYPE_GAMEOVER::wrongRoad;
        }
        if (track.IsFalling(object())) type = TYPE_GAMEOVER::falling;
        if (IsOutOfEnergy()) type = TYPE_GAMEOVER::emptyEnergy;

        // Must come before `ProcDead`, which hides the balloon. The other way round, a car that
        // dies stuck would get its balloon back.
        CheckStuck();
        if (type != TYPE_GAMEOVER::none) ProcDead(type);
    }
}

// A single check on request, without the road test. Falling wins over empty energy here, unlike in
// `WatchForGameOver`.
TYPE_GAMEOVER CarActor::CheckGameOver() {
    CheckStuck();
    if (ctlGame->mgrTrack->IsFalling(object())) return TYPE_GAMEOVER::falling;
    return IsOutOfEnergy() ? TYPE_GAMEOVER::emptyEnergy : TYPE_GAMEOVER::none;
}

bool CarActor::IsOutOfEnergy() const {
    // An empty battery alone doesn't kill. The car may roll on until its speed is 0, and a battery
    // picked up on the way saves it.
    return ctlParam->energy->remains == 0 && ctlParam->move->speedPercent() == 0;
}

void CarActor::CheckStuck() {
    if (!hitStatus.IsHitForward()) return;
    ShowBalloon();
    ctlGame->mgrTrack->SetActiveTutorialSign();
}

void CarActor::ProcDead(TYPE_GAMEOVER type) {
    // `none` and `exit` end the run at once, even while the game is paused or the car is in
    // flight.
    const bool mayRevive = type != TYPE_GAMEOVER::none && type != TYPE_GAMEOVER::exit;
    // One death at a time: two crushers in one frame take one heart, and none after the finish. None in a flight
    // either, which would go on after the revive and carry the car from its flag.
    if (mayRevive && !CanUpdatingMove()) return;

    DropEverything(type);
    // The order is the price list: a heart first, then the free or bought revive if the mode
    // allows it. The heart is spent even if it doesn't save the car, and the second way is then
    // still open.
    if (mayRevive && (CheckBatteryRevive(type) || (Game.gameRule->canRevive && CheckItemRevive()))) return;
    EndRun(type);
}

void CarActor::DropEverything(TYPE_GAMEOVER type) {
    // Kept for `OnCancelRollbackBuy`, which is called without a type.
    gameoverTypeCache = type;
    ctlLogger->AddActionDead(pos(), type);

    if (const Ref<SignPause> stop = SignPause::Holding()) stop->OnSignAction(*this);
    helper->RemoveMovingFloor(object());
    HideBalloon();
    if (gfxTrailType == TYPE_ITEM::shield) DestroyShield();
    RemoveGfxTrail(TYPE_ITEM::none);
    mgrAction->Clear();
    mgrAbility->CancelActive();
    ctlParam->fever->Reset();

    // These would go on after the revive, and hold the button, drag the car from its flag or kill it again.
    mgrAnimation->ClearTweens();
    timedDeath_.Stop();
}

bool CarActor::CheckBatteryRevive(TYPE_GAMEOVER type) {
    EnergyParam& energy = *ctlParam->energy;
    // Less than a whole heart is left untouched. With exactly `HEART_ONE` the energy drops to 0
    // and the revive fails, and with one more it succeeds.
    if (energy.remains < EnergyParam::HEART_ONE) return false;
    energy.Incr(-EnergyParam::HEART_ONE);
    G.DispatchEvent(EventCreator::BatteryDamageEvent(EnergyParam::HEART_ONE, false));
    if (energy.remains < 1) return false;  // the last heart is spent, and buys nothing

    // The mode calls `Revive` a moment later.
    Hide();
    G.DispatchEvent(EventCreator::GameOverFxEvent(pos(), type));
    // The pause makes `cancelUpdate()` true, so neither a frame step nor a second revivable death
    // can come in before the revive.
    Game.SetPaused(true);
    G.DispatchEvent(EventCreator::BatteryReviveEvent(pos()));
    return true;
}

bool CarActor::CheckItemRevive() {
    ReviveParam& revive = *ctlParam->revive;
    // A revive in hand is used on the spot, without a pause. Otherwise one is offered if it can be
    // bought, and true then means only that the question is open.
    if (revive.available()) {
        Hide();
        revive.Use();
        G.DispatchEvent(EventCreator::ReviveEvent(pos()));
        Revive(TYPE_REVIVE::item);
        return true;
    }
    if (!revive.canBuy()) return false;

    Game.SetPaused(true);
    // Needed on top of the pause, because `ProcRollback` lifts the pause even when the answer is
    // `none`. The car then stays still because it is dead.
    isDead = true;
    const auto offer = PopupControl::OpenPopup<PanelGameRollbackBuyConfirm>(TYPE_POPUP::gameRollbackConfirm);
    offer->Init(revive.priceIndex(), {this, &CarActor::ProcRollback}, {this, &CarActor::OnCancelRollbackBuy});
    // The purchase is counted only when the panel's tween has completed. The callback holds the
    // revive counts and not the car.
    offer->DoAfterTweenCompleted([counts = ctlParam->revive] { counts->Buy(); });
    return true;
}

void CarActor::ProcRollback(TYPE_REVIVE reviveType) {
    Game.SetPaused(false);
    if (reviveType == TYPE_REVIVE::none) return;
    isDead = false;
    G.DispatchEvent(EventCreator::BatteryReviveShowEvent(ctlParam->revive->lastPosition));
    G.DispatchEvent(EventCreator::ReviveEvent(pos()));
    Revive(reviveType);
}

void CarActor::OnCancelRollbackBuy() {
    // Ends the run directly. `ProcDead` would return at its guard, because `isDead` is still set
    // from the offer.
    DropEverything(gameoverTypeCache);
    EndRun(gameoverTypeCache);
}

void CarActor::Revive(TYPE_REVIVE reviveType) {
    Show();
    controlable = true;  // it may have died in the end sign
    // Levels the model and puts it back on the car's height, since a tween cut short by the death
    // may have left it tilted or raised.
    modelTransform->SetLocalRotation(Quat());
    modelTransform->SetLocalPosition(engine::WithY(modelTransform->localPosition(), 0));
    // Written before `ctlParam->Revive`, so the record carries the place of death. The log entry
    // below is made after it and takes the position from then.
    if (canRecordGhost()) RecordGhost(TYPE_GHOST_ACTION::actRevive, ctlParam->revive->ToString());

    ctlParam->Revive(object(), reviveType);
    ctlLogger->AddActionRevive(pos(), reviveType);
    if (reviveType == TYPE_REVIVE::watch) Game.result->reviveWatch = "Y";
    if (reviveType == TYPE_REVIVE::money) Game.result->reviveMoney = "Y";

    if (ctlPet) ctlPet->Reset();
    ctlGame->UpdateStatus();
    ctlParam->status->SetMomentaryShield(1);
}

void CarActor::EndRun(TYPE_GAMEOVER type) {
    // The base version calls the virtual `OnGameOver(false)`, so the recorder has stopped and the
    // car is dead before the event goes out.
    CarControl::ProcDead(type);
    G.DispatchEvent(EventCreator::GameOverEvent(pos(), type));
}

void CarActor::OnGameOver(bool isClear) {
    // The closing record has to be added before the recorder stops. A run that ends in death gets
    // none.
    if (isClear) RecordGhost(TYPE_GHOST_ACTION::gameEnd);
    if (canRecordGhost()) ghostRec->Stop();
    CarControl::OnGameOver(isClear);
}

void CarActor::Destroy() {
    object().Destroy();
    if (ctlPet) ctlPet->object().Destroy();
}

// Events

void CarActor::OnEvent_ActionFever(const EFeverEvent& event) {
    if (event.type == PlimboEventType::FEVER_START) {
        AddGfxTrail_Fever(event.duration);
        bodyAnim->PlaySkill();
    } else {
        bodyAnim->StopSkill();
        // Fever ends in the middle of the drive, so a momentary shield covers the change, as it
        // does after a revive or a lost shield.
        ctlParam->status->SetMomentaryShield(1);
    }
}

void CarActor::OnEvent_BatteryDecr(const EBatteryEvent& event) {
    if (!event.isAB) ctlParam->combo->Reset();
}

void CarActor::OnEvent_ParamChange(const EParamEvent& event) {
    const bool isStart = event.type == PlimboEventType::PARAM_START;
    if (event.paramName == "giant") isStart ? SetShadowSize_Giant() : SetShadowSize_Origin();

    // Rows are found by name, and an unknown name gives the end of the table. The giant's shadow
    // is handled above, so it changes without a recorder too.
    const RecordedParam* param = std::ranges::find(RecordedParams, event.paramName, &RecordedParam::name);
    if (!canRecordGhost() || param == std::end(RecordedParams)) return;
    std::string text = isStart ? "1" : "0";
    // A start reads "1" or "1|value", an end "0|elapsed" or "0|value|elapsed". With a top speed of
    // 12, the start of `speedMax` is "1|12". The value is the one in the setting when the event
    // arrives.
    if (param->value) text += "|" + ToText(param->value(*ctlParam->setting));
    if (!isStart) text += "|" + ToText(ghostRec->GetElapsedTime(param->action));
    RecordGhost(param->action, text);
}
