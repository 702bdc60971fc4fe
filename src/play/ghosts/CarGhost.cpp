/*
 * Turns a list of records into motion, with historyIdx as its cursor. SetHistory fills the list,
 * OnParamInit starts the replay, and OnFrame then either performs what is due or drives on. A
 * frame that performs a record does no driving of its own; in the others the speed is scaled so
 * that the car meets the next record's place on time. Once the cursor is back at 0, the car is no
 * longer driven. Beside this, a routine sets the alpha of body and pet, and switches the shadow,
 * by the distance to the player.
 */
#include "play/ghosts/CarGhost.h"

#include "constants/TemplateUtil.h"
#include "core/numbers/MathUtil.h"
#include "core/space/QuaternionExtensions.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "model/records/DUser.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/looks/CarBodyAnimation.h"
#include "play/car/looks/CarBounds.h"
#include "play/car/params/ParamControl.h"
#include "play/car/records/RoadPathChecker.h"
#include "play/modes/GameModeBase.h"
#include "play/pet/PetControl.h"
#include "play/score/ComboParam.h"
#include "play/stage/EffectEnvironment.h"
#include "play/stage/LapManager.h"
#include "scenes/animation/VisibleCheckControl.h"
#include "scenes/assets/AssetBundleSettings.h"
#include "scenes/looks/MaterialColorManager.h"
#include "scenes/looks/shadows/ShadowProjector.h"
#include "scenes/looks/shadows/ShadowRotationFix.h"
#include "storage/ResourceAssetProvider.h"
#include "track/items/actions/ItemActions.h"

CarGhost::CarGhost() = default;
// The unique_ptr members hold types that the header merely declares, so the destructor has to be
// defined where they are complete.
CarGhost::~CarGhost() = default;

// Set-up

void CarGhost::Init(Ref<GameModeBase> mode, Ref<Object> start, CheckedPtr<DUser> info) {
    CarControl::Init(mode, start, std::move(info));
    size_ = std::make_unique<GiantSize>(object());

    shadowRotationFix_ = shadow->object().Get<ShadowRotationFix>();
    visibleCheck_ = std::make_unique<VisibleCheckControl>(object());
    visibleCheck_->AddListener({this, [this] { shadowRotationFix_->SetEnabled(true); }},
                               {this, [this] { shadowRotationFix_->SetEnabled(false); }});
    MaterialColorManager::SetAlpha(*modelTransform, currentAlpha);
}

void CarGhost::SetHistory(const std::vector<std::string>& records) {
    // value() throws when a record is damaged, so the texts must have passed ReadAll before. An
    // empty list is fine and gives a ghost without a replay.
    historys = GhostHistory::ReadAll(records).value();
    ctlParam->InitGhost(records.empty() ? "" : records.front());
}

void CarGhost::OnParamInit() {
    object().SetRotation(startTransform->rotation());
    ctlParam->move->SetDirIdx(QuaternionExtensions::ToDirIndex(object().rotation()), pos(), *bodyBounds);
    CreatePet();
    isLoaded = true;
    if (!historys.empty()) StartReplay();
    G.DispatchEvent(EventCreator::GhostInitEvent(Ref<CarControl>(this)));
}

void CarGhost::CreatePet() {
    const Ref<Object> pet = Zelkin::ResourceAssetProvider::CreateSceneObject(
        nullptr, TemplateUtil::GetPetModel(userInfo->petMid, TYPE_CP_MODEL::actor),
        AssetBundleSettings::GetPetBundleName(userInfo->petMid));
    pet->SetPosition(pos());
    pet->SetRotation(object().rotation());
    ctlPet = pet->Get<PetControl>();
    ctlPet->Init(*this, true);
}

void CarGhost::StartReplay() {
    // Record 0 holds the car's numbers, which SetHistory has already handed on, so performing
    // begins at 1. A list with that record alone leaves the cursor at 0, which means that nothing
    // is left.
    historyIdx = historys.size() > 1 ? 1 : 0;
    startPos_ = pos();
    const auto turn = std::ranges::find(historys, TYPE_GHOST_ACTION::actTurn, &GhostHistory::actionType);
    // The pointer kept from this search leads into historys, so the list must not change once the
    // replay has started.
    firstTurn_ = turn == historys.end() ? nullptr : &*turn;
    StartCheckStatus();
    // The routine dereferences the player's car without a check, so it is not started without one.
    if (ctlGame->ctlCar) StartRoutine(CheckTransparency());
}

// Driving

bool CarGhost::CanUpdatingMove() const {
    const Ref<CarActor> player = ctlGame->ctlCar;
    return !isFinish && !cancelUpdate() && !(player && player->cancelUpdate());
}

void CarGhost::OnFrame() {
    const Ref<CarActor> player = ctlGame ? ctlGame->ctlCar : nullptr;
    if (historys.empty() || isFinish || (player && player->cancelUpdate())) return;
    if (!cancelUpdate()) return UpdateMove();
    if (isDead) ForceNextAction();  // which may bring it back
}

void CarGhost::UpdateMove() {
    // After a record was performed, the frame ends here: the car already stands where the record
    // put it, and driving on would carry it past.
    if (historyIdx == 0 || ForceNextAction()) return;
    UpdateParams();
    if (!UpdateFlight()) return;
    ctlParam->UpdateSpeed();
    // Scales speedFinal in place, so it belongs after the speed update and before the move.
    KeepPace();
    if (ctlParam->move->active) ProcMove();
    if (!isPassedFirstAction) SlideToFirstTurn();
    roadPathChecker->Update(pos());
}

/// Starts from the places beside the player's lead onto the road on a straight line.
void CarGhost::SlideToFirstTurn() {
    if (!firstTurn_) return;
    // With the first turn at 3 s and the lap at 1.5 s, the share is 0.5 and the car is halfway
    // across. A turn at time 0 would divide by zero, so it counts as reached. The height is kept
    // from the current position, since the slide is sideways and forwards only.
    const float share = firstTurn_->actionTime > 0 ? ctlGame->mgrLap->time() / firstTurn_->actionTime : 1;
    object().SetPosition(engine::WithY(engine::Lerp(startPos_, firstTurn_->actionPos, share), pos().y));
}

/// A recording tells nothing of the skills, the weather and the obstacles that made its car faster or slower, and no
/// frame ends just at a record's time. So the ghost drives by so much faster or slower than its numbers say as takes it
/// to the next record in time. In the air it flies as its driver did.
void CarGhost::KeepPace() {
    if (!isPassedFirstAction || ctlParam->jump->active()) return;
    MoveParam& move = *ctlParam->move;
    // The time of this frame is added because its move is still to come: with the record at 10 s,
    // the lap at 9.5 s and a frame of 0.1 s, 0.6 s of driving are left.
    const float seconds = next().actionTime - ctlGame->mgrLap->time() + Game.deltaTime();
    // How long the car still accelerates before it reaches its top speed, at most until the
    // record. The floor of 0.01 keeps an acceleration of 0 from dividing by zero.
    const float gaining = std::min((move.speedMax() - move.speed) / std::max(move.acc, 0.01f), seconds);
    // The way the car would cover by its own numbers. At speed 4, top speed 6, acceleration 2 and
    // 3 s to go, it gains for 1 s, so the sum is 12 + 2 * 1 * 2.5 = 17: 5 while gaining, then 12
    // at full speed.
    const float reach = move.speed * seconds + move.acc * gaining * (seconds - gaining / 2);
    const float distance = glm::dot(next().actionPos - pos(), move.dir);
    // If 20.4 lie ahead where 17 would be covered, the factor is 1.2. The distance is measured
    // along the heading, so a record behind the car gives a negative one; it is cut to 0, and the
    // car waits rather than reversing.
    move.speedFinal *= std::max(distance, 0.f) / std::max(reach, 0.01f);
}

// The records

bool CarGhost::IsDue() const {
    // A record counts as due a twentieth of a frame early, so that a tiny remainder doesn't cost
    // another frame. With frames of 20 ms, one at 10 s is due from 9.999 s.
    return historyIdx != 0 && ctlGame->mgrLap->time() >= next().actionTime - 0.05f * Game.deltaTime();
}

bool CarGhost::ForceNextAction() {
    if (!IsDue()) return false;
    // Several records may fall into one frame; they are performed in their order, as later ones
    // build on the state that earlier ones leave.
    do {
        const GhostHistory& record = next();
        // Before the first turn the ghost is still sliding over from its own starting place, and a
        // jump there must not throw it into the driver's lane. Turn sets the position itself.
        if (isPassedFirstAction) object().SetPosition(record.actionPos);
        Perform(record);
        // After the last record the cursor wraps to 0, for which IsDue is false, so the loop ends
        // and nothing is performed twice.
        historyIdx = (historyIdx + 1) % historys.size();
    } while (IsDue());
    return true;
}

void CarGhost::Perform(const GhostHistory& record) {
    using enum TYPE_GHOST_ACTION;
    ParamControl& param = *ctlParam;
    switch (record.actionType) {
        case gameEnd:
            isFinish = true;
            isReady = false;
            lapTime = ctlGame->mgrLap->time();
            // The cast is unchecked: a ghost's userInfo has to be a DUserGhost.
            static_cast<DUserGhost&>(*userInfo).SetFinish(lapTime);
            return bodyAnim->Play(TYPE_CAR_BODY_BASE_ANIM::Pause);
        case actJump1:
            // The driver stood on the ground, even when the ghost has yet to notice that it does.
            if (param.jump->active()) param.jump->Reset();
            param.ProcJump(false);
            return;
        case actJumpX: param.ProcJump(true); return;
        case actJumpC: return param.ProcJumpCustom(record.jumpParamC->downSpeed, record.jumpParamC->forwardSpeed);
        case actJumpP:
            param.move->Sync(*record.moveParam);
            param.jump->Sync(*record.jumpParamP);
            // The count is 1 just for the call, then goes back to 0 for the jumps that follow.
            param.jump->count = 1;
            param.ProcJump(true);
            param.jump->count = 0;
            return;
        case actTurn: return Turn(record);
        case actPause:
            // Reading fills moveParam only for the end of a pause, so the start of one leaves the
            // motion as it is.
            if (record.moveParam) param.move->Sync(*record.moveParam);
            return param.ProcPause(record.pauseParam->pause);
        case actTeleport:
            param.move->Sync(*record.moveParam);
            return param.ProcTeleport(object(), record.teleportParam->to, record.teleportParam->toRot);
        case actRevive: return Revive(*record.reviveParam);
        case actAlign: {
            const GhostHistory::AlignParam& align = *record.alignParam;
            return param.ProcAlign(align.car, align.sign, align.to, align.signHalf);
        }
        case paramSpeedEnergy: param.move->speed = record.speedEnergyParam->speed; return;
        case timeParamFever: return ToggleFever(record.timeFeverParam->isActiveFever);
        case timeParamGiant: return ToggleGiant(record.timeGiantParam->on);
        case timeParamSpeedMax: param.setting->speedMax = record.timeSpeedMax->speedMax; return;
        case timeParamAcc: param.setting->acc = record.timeAccParam->acc; return;
        case timeParamGravity: param.setting->gravityBase = record.timeGravityParam->gravityBase; return;
        case timeParamJump: param.setting->jumpCountMax = record.timeJumpParam->jumpCountMax; return;
        // Just the flag: OnFrame goes on performing records for a dead ghost, so that the revive
        // among them can clear it.
        case hitObsDeath: isDead = true; return;
        case hitObsEnvOnceEnter: param.move->speed = record.hitObsEnvOnceEnter->speed; return;
        case hitObsEnvStayEnter:
            // The push holds from this record until the matching exit sets both offsets back to
            // zero.
            param.effect->pushClampOffset = record.hitObsEnvStayEnter->pushClampOffset;
            param.effect->pushOffset = record.hitObsEnvStayEnter->pushOffset;
            return;
        case hitObsEnvStayExit: param.effect->pushClampOffset = param.effect->pushOffset = Vec3(0); return;
        case gameInit:
        case gameStart:
        case hitObsEnvOnceExit: return;
    }
}

void CarGhost::Turn(const GhostHistory& record) {
    const GhostHistory::TurnParam& turn = *record.turnParam;
    MoveParam& move = *ctlParam->move;
    object().SetPosition(record.actionPos);
    ctlParam->align->Reset();
    // Speed and heading come before InitAction, which is given the speed's share and the new dirY.
    move.speed = turn.speed;
    move.SetDirIdx(turn.dirIdx, PlaceAfter(record), *bodyBounds);
    ctlParam->turn->InitAction(object().euler(), move.dirY, move.speedPercent(), turn.amount);
    ctlParam->combo->count = turn.comboCount;
    // exchange returns the old value, so only the first turn gets past this line, and only if it
    // carries a jump. A turn that has one also has moveParam, as that is the field before it.
    if (std::exchange(isPassedFirstAction, true) || !record.jumpParamP) return;
    move.Sync(*record.moveParam);
    ctlParam->jump->Sync(*record.jumpParamP);
}

/// A car that turns early or late is pulled into the lane of its sign. That is not always the lane nearest to where it
/// turned, but it is the one where it did the next thing.
Vec3 CarGhost::PlaceAfter(const GhostHistory& record) const {
    // The cursor still points at the turn itself, so the search skips it and whatever shares its
    // time. With a turn and a speed change at 12 s and a jump at 12.6 s, the jump's place is
    // taken. If nothing comes later, the turn's own place serves.
    for (const GhostHistory& later : std::span(historys).subspan(historyIdx)) {
        if (later.actionTime > record.actionTime) return later.actionPos;
    }
    return record.actionPos;
}

void CarGhost::Revive(const GhostHistory::ReviveParam& place) {
    modelTransform->SetLocalRotation(Quat());
    // Only the height is reset; the model's local x and z stay.
    modelTransform->SetLocalPosition(engine::WithY(modelTransform->localPosition(), 0));
    isDead = false;
    // Reviving would post the end of a running Fever, and the player's car would take it for its own.
    ctlParam->fever->Toggle(false);
    ctlParam->Revive(object(), TYPE_REVIVE::none, place.pos, place.rot, place.pathIdx);
    G.DispatchEvent(EventCreator::ReviveGhostEvent(place.pos));
}

void CarGhost::ToggleFever(bool on) {
    ctlParam->fever->Toggle(on);
    if (on) {
        AddGfxTrail_FeverGhost(ctlParam->fever->duration);
        bodyAnim->PlaySkill();
    } else {
        RemoveGfxTrail_FeverGhost();
        bodyAnim->StopSkill();
    }
}

void CarGhost::ToggleGiant(bool on) {
    // Flag, body and shadow have to change together, or the car's size and its looks disagree.
    ctlParam->isGiantMode = on;
    on ? size_->Grow() : size_->Shrink();
    on ? SetShadowSize_Giant() : SetShadowSize_Origin();
}

// Looks

void CarGhost::Show() {
    if (!historys.empty()) CarControl::Show();
}

void CarGhost::Destroy() {
    object().Destroy();
    if (ctlPet) ctlPet->object().Destroy();
}

void CarGhost::OnDestroyed() {
    MaterialColorManager::RevertMaterial(modelTransform);
}

void CarGhost::SetAlpha(float alpha) {
    currentAlpha = alpha;
    MaterialColorManager::SetAlpha(*modelTransform, alpha);
    // Anything short of opaque loses its shadow altogether.
    SetShadowActive(alpha >= 1);
    if (ctlPet) ctlPet->SetAlpha(alpha);
}

void CarGhost::OnChangeGameQuality(const EUIEvent& event) {
    CarControl::OnChangeGameQuality(event);
    // At the lowest quality UpdateTransparent does nothing, so a ghost that was faded at the
    // switch would stay so unless made opaque here.
    SetAlpha(isOfLowestQuality() ? 1 : currentAlpha);
}

Routine CarGhost::CheckTransparency() {
    for (;; co_await engine::Seconds(CheckInterval)) {
        const CarActor& player = *ctlGame->ctlCar;
        // A finished ghost is still checked, although it no longer drives, because the player may
        // yet pass through it.
        if (!player.cancelUpdate() && (isFinish || !cancelUpdate())) UpdateTransparent(player);
    }
}

void CarGhost::UpdateTransparent(const CarControl& player) {
    constexpr float ClearDistance = 1.3f;
    constexpr float AlphaBefore = 0.5f;  // it jumps from here to opaque
    if (isOfLowestQuality()) return;
    const float distance = glm::distance(player.pos(), pos());
    // At half the clear distance, 0.65, the alpha is 0.25. It nears 0.5 just below 1.3 and is 1
    // from there on.
    const float alpha = distance >= ClearDistance ? 1 : distance / ClearDistance * AlphaBefore;
    if (alpha != currentAlpha) SetAlpha(alpha);
}
