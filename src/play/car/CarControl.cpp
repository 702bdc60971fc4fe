/*
 * Holds what cars have in common: set-up, movement, items, trails, shadow and the end of a run.
 * `OnCreated` builds the parts that need only the object, `Init` those that need the mode, and
 * `StartRace` releases the car to drive. Each frame a subclass calls `UpdateParams`,
 * `UpdateFlight` and `UpdateMovement` in that order, while a slower routine checks the car's
 * status and looks for moving floors. `ctlParam` keeps the driving state, and the collisions of
 * one frame's move feed the velocity of the next. Ghost records and vibrations go through helpers
 * here that do nothing for cars they don't apply to.
 */
#include "play/car/CarControl.h"

#include "constants/Constants.h"
#include "constants/TemplateUtil.h"
#include "core/numbers/MathUtil.h"
#include "core/space/Vector3Extensions.h"
#include "core/text/Format.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "model/settings/UserStorage.h"
#include "play/Game.h"
#include "play/car/looks/AnimationManager.h"
#include "play/car/looks/CarAnimationEventListener.h"
#include "play/car/looks/CarBodyAnimation.h"
#include "play/car/looks/CarBounds.h"
#include "play/car/params/ParamControl.h"
#include "play/car/records/CarHelper.h"
#include "play/car/records/RoadPathChecker.h"
#include "play/ghosts/GhostRecorder.h"
#include "play/modes/GameModeBase.h"
#include "play/pet/PetControl.h"
#include "play/stage/EffectEnvironment.h"
#include "scenes/animation/CTSAnimation.h"
#include "scenes/effects/GameFX.h"
#include "scenes/looks/shadows/ShadowProjector.h"
#include "scenes/sound/PlimboSfxRepository.h"
#include "storage/ResourceAssetProvider.h"
#include "track/items/ItemActionManager.h"
#include "track/items/abilities/AbilityManager.h"

namespace {

// Looks straight down from `from` for at most `reach`, at the floor layer only. Empty when nothing
// is hit.
std::optional<engine::RayHit> FloorBelow(Vec3 from, float reach) {
    return engine::Physics::Raycast({from, -engine::Up}, reach, Constants::LAYER_FLOOR());
}

/// Of the items that are only counted; null for one that has an effect.
EventBase* CountedItemEvent(TYPE_ITEM type, Vec3 pos) {
    using enum TYPE_ITEM;
    if (type == score || type == scoreBig) return &EventCreator::HitScoreEvent(pos, type);
    if (type == battery || type == batteryBig) return &EventCreator::HitBatteryEvent(pos, type);
    if (type == coin || type == coinBig) return &EventCreator::HitCoinEvent(pos, type);
    return nullptr;
}

}  // namespace

void CarControl::OnCreated() {
    compTransform = &object();
    coll = object().Get<engine::Collider>();
    ctlCharacter = object().Get<engine::CharacterController>();
    helper = MakeChecked<CarHelper>();
    ctlParam = MakeChecked<ParamControl>(this);
    mgrAbility = MakeChecked<AbilityManager>(*this);

    // The object must have a child "model" with a "body" below it, because both are used without a
    // check.
    modelTransform = object().FindChild("model");
    modelAnim = modelTransform->Get<CTSAnimation>();
    bodyTransform = modelTransform->FindChild("body");
    bodyAnim = object().Add<CarBodyAnimation>();
    bodyAnim->Init(*bodyTransform);
    // Needs the model, and the trail base on the next line needs these bounds in turn.
    bodyBounds = MakeChecked<CarBounds>(object(), *modelTransform);
    trailBase = CarHelper::CreateTrailBase(object(), *bodyBounds);

    sfxRepository_ = object().Get<PlimboSfxRepository>();
    object().GetBelow<CarAnimationEventListener>()->Init(*this);
    G.ED->AddEventListener(PlimboEventType::HIT_OBSTACLE, this, &CarControl::OnEvent_HitObstacle);
    G.ED->AddEventListener(PlimboEventType::CHANGE_GAME_QUALITY, this, &CarControl::OnChangeGameQuality);

    const Ref<Object> blob = Zelkin::ResourceAssetProvider::CreateSceneObject(&object(), "Game/PlimboShadowProjector");
    blob->SetLocalPosition(Vec3(0));
    blob->SetLocalScale(Vec3(1));
    shadow = blob->Get<ShadowProjector>();
    // Kept so that `SetShadowSize_Origin` can undo the giant's larger shadow.
    shadowSizeOrigin = shadow->orthographicSize;

    // Starts with the object but does nothing until `startStatusChecker` is set.
    StartRoutine(CheckStatus());
}

void CarControl::Init(Ref<GameModeBase> mode, Ref<Object> start, CheckedPtr<DUser> info) {
    ctlGame = mode;
    mgrAction = MakeChecked<ItemActionManager>(*mode, *this);
    mgrAnimation = MakeChecked<AnimationManager>(*mode, *this);

    startTransform = start;
    object().SetRotation(start->rotation());
    object().SetPosition(start->position());

    userInfo = std::move(info);
    // Must be read before the shadow is asked for, because `SetShadowActive` tests this value.
    _gameQuality = UserStorage::Setting::gameQuality();
    SetShadowActive(true);

    vfxSmoke =
        Zelkin::ResourceAssetProvider::CreateSceneObject(&object(), TemplateUtil::GetCarVfx(TYPE_CAR_VFX::smoke));
    vfxSmoke->name = "VFX_SMOKE";
    vfxSmoke->SetLocalPosition({0, 0.0509f, 0.2373f});
    vfxSmoke->SetLocalEuler({0, 90, 90});
    // Stays off until `StartRace`, so a waiting car gives no smoke.
    vfxSmoke->SetActive(false);
}

void CarControl::CreateRoadPathManager(const std::string& roadPath) {
    // `UpdateMovement` uses the checker without a test, so this has to be called before the car
    // drives.
    roadPathChecker = MakeChecked<RoadPathChecker>(this, roadPath);
}

void CarControl::StartRace(const std::string&, TYPE_GAME_MODE) {
    // These two flags are what `cancelUpdate` tests, so from here on only a pause holds the car.
    isDead = false;
    isReady = true;
    hitStatus.Reset();
    bodyAnim->Play(TYPE_CAR_BODY_BASE_ANIM::Run);
    vfxSmoke->SetActive(true);
}

bool CarControl::cancelUpdate() const {
    return Game.isPaused() || !isReady || isDead;
}

void CarControl::UpdateParams() {
    ctlParam->UpdateStatus();
    if (bodyAnim) bodyAnim->SetSpeed(ctlParam->move->speed * bodyAnimationSpeed);
}

// False while a teleport flight is under way, and the caller then skips the normal movement. The
// first call after the flight cuts the speed to 70 percent, for example from 10 to 7. The exchange
// clears the flag, so this happens once per flight.
bool CarControl::UpdateFlight() {
    TeleportParam& flight = *ctlParam->teleport;
    if (flight.active && !flight.finished) return false;
    if (std::exchange(flight.finished, false)) ctlParam->move->speed *= 0.7f;
    return true;
}

void CarControl::UpdateMovement() {
    // Speed comes first because the move uses it, and the path check last because it needs the new
    // position.
    ctlParam->UpdateSpeed();
    if (ctlParam->move->active) ProcMove();
    roadPathChecker->Update(pos());
}

void CarControl::ProcMove() {
    ParamControl& param = *ctlParam;
    // Noted before the rotation is worked out, which may end the turn. The last frame of a turn is
    // thereby still held in the lane.
    const bool wasTurning = param.turn->active;

    Vec3 velocity(0);
    if (!param.status->isStun()) {
        // Uses the contacts that the previous frame's move left in `hitStatus`.
        velocity = param.CalcVelocity(hitStatus.forwardHit, hitStatus.groundHit);
        param.CalcRotation(object(), *modelTransform, param.effect->hasTween);
        param.CalcAlign(object());
    }
    // A stunned car makes this move too, with zero velocity, so its contacts stay up to date. At
    // speed 10 a frame of 0.02 seconds moves the car by 0.2.
    const engine::Collisions hit = ctlCharacter->Move(velocity * Game.deltaTime());
    hitStatus.forwardHit = hit.sides;
    hitStatus.groundHit = hit.below;

    // This is what pulls a car that has turned early or late onto the new road.
    if (wasTurning || param.effect->pushClampOffset != Vec3(0)) KeepInLane();
}

// Clamps only the coordinate across the driving direction and leaves the one along the road alone.
// With limits of -0.3 and 0.3, a car at 0.5 is set to 0.3.
void CarControl::KeepInLane() {
    const MoveParam& move = *ctlParam->move;
    const auto [lowest, highest] = move.useX ? move.positionLimitX : move.positionLimitZ;
    Vec3 position = pos();
    position[move.sideAxis()] = glm::clamp(position[move.sideAxis()], lowest, highest);
    object().SetPosition(position);
}

Routine CarControl::CheckStatus() {
    for (;; co_await engine::Seconds(CheckInterval)) {
        if (!startStatusChecker || !CanUpdatingMove()) continue;
        // A car that neither moves nor jumps has no status to check.
        if (!ctlParam->move->active && !ctlParam->jump->active()) continue;
        const bool grounded = isGrounded();
        ctlParam->CheckStatus(object(), grounded);
        if (!ctlParam->move->active) continue;  // the stop that holds the car says what carries it
        helper->FindMovingFloor(*ctlGame->mgrTrack, object(), pos(), ctlParam->move->useX, grounded,
                                bodyBounds->halfWidth);
    }
}

// The lane has to shift by the same amount as the car, or `KeepInLane` would clamp the car back to
// where the lane was.
void CarControl::Carry(Vec3 by) {
    object().SetPosition(pos() + by);
    ctlParam->move->ShiftLane(by);
}

bool CarControl::isGrounded() const {
    return ctlCharacter->isGrounded();
}

bool CarControl::jumpAvailable() const {
    const ParamControl& param = *ctlParam;
    // An empty battery forbids jumping, even while the car still rolls. `controlable` blocks it
    // before the start and inside the end sign.
    return controlable && !param.status->isAbnormal() && !param.effect->hasTween && param.energy->remains > 0 &&
           param.jump->available();
}

bool CarControl::feverAvailable() const {
    // Unlike a jump, fever asks neither for energy nor for `controlable`, but the car has to stand
    // on the ground and be out of any flight.
    const ParamControl& param = *ctlParam;
    return !param.status->isAbnormal() && !param.effect->hasTween && !param.teleport->active && !param.jump->active() &&
           param.fever->available() && isGrounded();
}

bool CarControl::OnGrounded() const {
    if (isGrounded()) return true;
    // A second look slightly behind the car, so that it still counts as grounded just after its
    // centre has passed an edge. If the constants are what they are named, the ray starts 0.6 up
    // and reaches 0.64, which leaves 0.04 below the car.
    const Vec3 behind = pos() - ctlParam->move->dir * 0.22f;
    return FloorBelow(behind + Constants::VEC_UP_0d5 + Constants::VEC_UP_0d1, 0.64f).has_value();
}

float CarControl::CalcJumpHeight() const {
    if (isGrounded()) return 0;
    const auto floor = FloorBelow(pos() + Constants::VEC_UP_0d2, 4.6f);
    // Measured to the position of the floor's object, not to the point that was hit. A car at
    // height 2.5 over a floor placed at 1 gives 1.5. Without a floor in reach the answer is 0, the
    // same as on the ground.
    return floor ? pos().y - floor->object().position().y : 0;
}

bool CarControl::canRecordGhost() const {
    // All three are needed: the player's car, a recorder, and a recorder that is available. The
    // helpers below test this themselves, so callers check it only to spare themselves building
    // the text.
    return isActor && ghostRec && ghostRec->isAvailable;
}

void CarControl::RecordGhost(TYPE_GHOST_ACTION action) const {
    if (canRecordGhost()) ghostRec->AddAction(action, pos());
}

void CarControl::RecordGhost(TYPE_GHOST_ACTION action, std::string extra) const {
    if (canRecordGhost()) ghostRec->AddAction(action, pos(), std::move(extra));
}

void CarControl::RecordAlign(Vec3 target, int to) const {
    if (!canRecordGhost()) return;
    // Writes the target, the side and the half width, the same values that `ProcAlign` is given.
    RecordGhost(TYPE_GHOST_ACTION::actAlign,
                Format("{0}|{1}|{2}", Vector3Extensions::ToStringCode(target), to, bodyBounds->halfWidth));
}

void CarControl::Vibrate(Zelkin::VibrationStyle style) const {
    if (isActor) Zelkin::VibrationControl::Vibrate(style);
}

void CarControl::JumpSingle() {
    // The event follows only if `ProcJump` accepts the jump. `JumpPress` below sends its event
    // without such a test.
    if (!isDead && ctlParam->ProcJump(false)) G.DispatchEvent(EventCreator::JumpEvent(pos(), false));
}

void CarControl::JumpMulti() {
    if (!isDead && ctlParam->ProcJump(true)) G.DispatchEvent(EventCreator::JumpEvent(pos(), true));
}

void CarControl::JumpPress() {
    if (isDead) return;
    ctlParam->ProcJumpPress();
    G.DispatchEvent(EventCreator::JumpEvent(pos(), true));
}

void CarControl::JumpCustom(float downSpeed, float forwardSpeed) {
    // Recorded before the jump is applied, so the position is that of the take-off.
    if (canRecordGhost()) RecordGhost(TYPE_GHOST_ACTION::actJumpC, Format("{0}|{1}", downSpeed, forwardSpeed));
    ctlParam->ProcJumpCustom(downSpeed, forwardSpeed);
}

// Returns how long the effect lasts in seconds. It is 0 for counted items, which only send their
// event, and for a shield, which has no time limit.
float CarControl::UseItem(TYPE_ITEM type, float duration, float param) {
    if (EventBase* counted = CountedItemEvent(type, pos())) {
        G.DispatchEvent(*counted);
        return 0;
    }
    const float seconds = StartItemEffect(type, duration, param);
    G.DispatchEvent(EventCreator::HitItemEvent(pos(), type, seconds));
    return seconds;
}

float CarControl::StartItemEffect(TYPE_ITEM type, float duration, float param) {
    using enum TYPE_ITEM;
    if (type == fever) {
        const CarSetting& setting = *ctlParam->setting;
        // A positive duration brings its own speed limit in `param`. Otherwise both come from the
        // car's setting, and `param` is ignored.
        return duration > 0 ? ctlParam->fever->Use(duration, param)
                            : ctlParam->fever->Use(setting.itemTime.at(fever), setting.feverSpeedMax);
    }
    // Types without an effect here return 0, but `UseItem` still sends their hit event.
    if (type != shield && type != score2x && type != magnet && type != giant) return 0;

    // Any of these uses a shield up, even another shield.
    if (gfxTrailType == shield) DestroyShield();
    if (type == shield) {
        // An old shield with its trail was used up just above, so a second pickup replaces the
        // first one and does not add to it.
        ctlParam->shield->Incr();
        AddGfxTrail(shield, 0);
        G.DispatchEvent(EventCreator::StartShield());
        return 0;
    }

    // The action manager decides the real length. The trail and the caller get its answer, not the
    // duration asked for, so that look and effect end together.
    const float seconds = mgrAction->Create(type, duration);
    if (type == giant) {
        // The giant's trail leaves `gfxTrailType` alone, unlike the trails set through
        // `AddGfxTrail`.
        AddGfxTrail_Giant(seconds);
        G.DispatchEvent(EventCreator::StartGiant());
    } else {
        AddGfxTrail(type, seconds);
        G.DispatchEvent(type == magnet ? EventCreator::StartMagnet() : EventCreator::StartScore2x());
    }
    return seconds;
}

void CarControl::UseRandomItem() {
    UseItem(ctlParam->setting->DrawRandomItem());
}

void CarControl::DestroyShield() {
    // Also sets `gfxTrailType` back to none. That type is the mark for a held shield, so a later
    // item or death doesn't destroy it a second time.
    RemoveGfxTrail(TYPE_ITEM::shield);
    ctlParam->shield->Use();
    G.DispatchEvent(EventCreator::CarParamChangeEvent("shield", false));
    G.DispatchEvent(EventCreator::EndShield());
    // Covers the moment after the loss, so that the hit that broke the shield doesn't count again
    // at once.
    ctlParam->status->SetMomentaryShield(1);
}

void CarControl::DoAction_Fall() {
    ctlParam->jump->Fall();
}

void CarControl::DoAction_Center() {
    Vec3 target = pos();
    // Aims at the centre of the floor piece below. With no floor in reach, the coordinate across
    // the road is rounded to a whole number, so 2.3 becomes 2.
    if (const auto floor = FloorBelow(target + Constants::VEC_UP_0d5, 5)) {
        target = floor->object().position();
    } else {
        float& side = target[ctlParam->move->sideAxis()];
        side = static_cast<float>(engine::RoundToInt(side));
    }
    ctlParam->ProcAlign(pos(), target, 0, bodyBounds->halfWidth, 0.15f);
    // Recorded with side 0, the middle, in the same form as an align sign.
    RecordAlign(target, 0);
}

void CarControl::Show() {
    modelTransform->SetActive(true);
    if (ctlPet) ctlPet->Show();
}

void CarControl::Hide() {
    modelTransform->SetActive(false);
    if (ctlPet) ctlPet->Hide();
}

void CarControl::ShowBalloon() {
    // Only a car that was given a balloon has one, so for any other car these calls do nothing.
    if (!gfxBalloon) return;
    gfxBalloon->SetActive(true);
    isHideBalloon = false;
}

void CarControl::HideBalloon() {
    if (!gfxBalloon) return;
    gfxBalloon->SetActive(false);
    isHideBalloon = true;
}

void CarControl::CheckHideBalloon() {
    // Hides the balloon as soon as nothing touches the front any more. The flag saves the work on
    // frames where it is hidden already.
    if (!isHideBalloon && !hitStatus.forwardHit) HideBalloon();
}

void CarControl::SetShadowActive(bool active) {
    // The lowest quality overrules every request for a shadow.
    shadow->object().SetActive(active && !isOfLowestQuality());
}

bool CarControl::isOfLowestQuality() const {
    // Quality is a float, so it is compared with a tolerance of 0.01 and not for equality.
    return Zelkin::MathUtil::IsSame(_gameQuality, UserStorage::QUALITY_VERY_LOW, 0.01f);
}

void CarControl::SetShadowSize_Giant() {
    shadow->orthographicSize = SHADOW_SIZE_GIANT;
}

void CarControl::SetShadowSize_Origin() {
    shadow->orthographicSize = shadowSizeOrigin;
}

void CarControl::AddGfxTrail_Fever(float timeLimit) {
    ctlGame->fx()->AddTrail_Fever(trailBase, timeLimit);
}

void CarControl::AddGfxTrail_FeverGhost(float timeLimit) {
    ctlGame->fx()->AddTrail_FeverGhost(trailBase, timeLimit);
}

void CarControl::RemoveGfxTrail_FeverGhost() {
    ctlGame->fx()->RemoveTrail_FeverGhost(trailBase);
}

void CarControl::AddGfxTrail_Giant(float timeLimit) {
    ctlGame->fx()->AddTrail_Giant(trailBase, timeLimit);
}

void CarControl::AddGfxTrail(TYPE_ITEM type, float timeLimit) {
    // One trail at a time: the old one goes before the new type is noted, because the removal
    // resets that note.
    RemoveGfxTrail(gfxTrailType);
    gfxTrailType = type;
    ctlGame->fx()->AddTrail(type, trailBase, timeLimit);
}

void CarControl::RemoveGfxTrail(TYPE_ITEM type) {
    ctlGame->fx()->RemoveTrail(type, trailBase);
    gfxTrailType = TYPE_ITEM::none;
}

void CarControl::OnChangeGameQuality(const EUIEvent& event) {
    _gameQuality = event.quality;
    // Asks again with the new quality, which drops the shadow at the lowest level and brings it
    // back at a higher one.
    SetShadowActive(true);
}

void CarControl::OnEvent_HitObstacle(const EHitObstacleEvent& event) {
    if (event.gfx == TYPE_OBSTACLE_GFX::none) return;
    // With energy left a hit is a short crash animation. At 0 the code below replaces whatever is
    // playing.
    if (ctlParam->energy->remains > 0) return bodyAnim->Play(TYPE_CAR_BODY_EXTRA_ANIM::Crash);

    // It cries until energy comes back.
    bodyAnim->StopSkill();
    bodyAnim->Stop();
    bodyAnim->Play(TYPE_CAR_BODY_EXTRA_ANIM::Cry);
    // Set after `Play`, so that the lock comes down on the crying animation.
    bodyAnim->locked = true;
}

// On the clock of the fling that it follows: a pause in mid-air must not kill the car behind the pause panel.
void CarControl::ProcTimedDead(TYPE_GAMEOVER type, float duration) {
    // A newer fling replaces the older timer, so one death at most is pending. `CarActor` also
    // stops it when the car dies another way.
    timedDeath_.Stop();
    // `ProcDead` is virtual, so for the player's car this death can still be caught by a revive.
    timedDeath_ = After(CTSWaitForSeconds(duration), [this, type] { ProcDead(type); });
}

void CarControl::ProcDead(TYPE_GAMEOVER) {
    RestBody();
    OnGameOver(false);
}

void CarControl::OnGameOver(bool isClear) {
    // Repeated from `ProcDead`, because a cleared run gets here without it.
    RestBody();
    isReady = false;
    // A car that has cleared the run stops without being dead: `isReady` alone holds it in
    // `cancelUpdate`.
    isDead = !isClear;
}

void CarControl::RestBody() {
    bodyAnim->StopSkill();
    bodyAnim->Play(TYPE_CAR_BODY_BASE_ANIM::Pause);
}
