/*
 * Builds the records that make up a car's state and lets them act on each other. `InitActor` and
 * `InitGhost` both pass through `BeginInit`, which makes the world and the setting, and `EndInit`,
 * which makes the records from them. While driving, `UpdateSpeed` leaves a speed in `move`,
 * `CalcVelocity` turns it into a velocity, and `CheckStatus` takes in whether the car touches the
 * ground. The `Proc` methods begin actions, and some first end what would clash with them.
 * `Revive` puts the car at a given place and resets its records.
 */
#include "play/car/params/ParamControl.h"

#include "core/ciphers/ConvertUtil.h"
#include "core/numbers/MathUtil.h"
#include "core/space/QuaternionExtensions.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "play/car/CarControl.h"
#include "play/car/looks/CarBodyAnimation.h"
#include "play/car/records/RoadPathChecker.h"
#include "play/ghosts/GhostHistory.h"
#include "play/modes/GameModeBase.h"
#include "play/score/ComboParam.h"
#include "play/stage/EffectEnvironment.h"
#include "play/stage/WorldEnvironment.h"
#include "track/build/TrackManager.h"
#include "track/items/abilities/AbilityManager.h"
#include "track/obstacles/boss/BossControl.h"

namespace {

// What each combo adds to the top speed, as the speed meter shows it.
constexpr int ComboSpeeds[] = {3,  6,  8,  11, 13, 15, 17, 18, 20, 23, 24, 25, 26, 27, 28, 29, 30,
                               31, 31, 34, 35, 36, 36, 37, 37, 38, 38, 38, 38, 41, 42, 42, 42, 42,
                               43, 43, 43, 43, 43, 46, 46, 47, 47, 47, 47, 47, 47, 47, 47, 48};

constexpr int AbilitySlots = 5;

/// A list of another length than the car's own could not be indexed, and leaves it as it is.
void TakeList(std::vector<float>& own, const std::vector<float>& recorded) {
    if (recorded.size() == own.size()) own = recorded;
}

std::vector<float> FloatsOf(const Value& list) {
    std::vector<float> numbers;
    for (const Value& item : list.AsList()) numbers.push_back(item.AsFloat());
    return numbers;
}

}  // namespace

// The car's data replaces the defaults before `EndInit`. Written later, it would miss what the
// records copy when they are made, such as the starting energy.
void ParamControl::InitActor() {
    BeginInit(true);
    const Dict& car = *Game.carInfo;
    setting->energyMax = Game.heart;
    setting->speedMax = ConvertUtil::ConvertSpeedH2M(car["spd"].AsFloat());
    setting->acc = ConvertUtil::ConvertSpeedH2M(car["acc"].AsFloat());
    setting->gearAccList = FloatsOf(car["gear"]);
    setting->actionPenaltySpeed = FloatsOf(car["penalty"]);
    setting->feverSpeedMax = car["feverSpd"].AsFloat();
    setting->feverAcc = car["feverAcc"].AsFloat();
    setting->feverDuration = car["feverDur"].AsFloat();
    CreateAbilities();
    EndInit();
}

// With empty `params` the ghost keeps the defaults; any other text must hold a start record.
void ParamControl::InitGhost(const std::string& params) {
    BeginInit(false);
    if (!params.empty()) {
        const GhostHistory::StartParam start = GhostHistory::Read(params).value().startParam.value();
        world->gravity = start.gravity;
        world->groundFriction = start.groundFriction;
        setting->energyMax = start.energyMax;
        setting->speedMax = start.speedMax;
        setting->acc = start.acc;
        TakeList(setting->gearAccList, start.gearAccList);
        setting->feverSpeedMax = start.feverSpeedMax;
        setting->feverAcc = start.feverAcc;
        TakeList(setting->actionPenaltySpeed, start.actionPenaltySpeed);
        setting->gravityBase = start.gravityBase;
        setting->jumpCountMax = start.jumpCountMax;
        TakeList(setting->slopeDecList, start.slopeDecList);
    }
    EndInit();
}

void ParamControl::BeginInit(bool forActor) {
    isActor = forActor;
    world = MakeChecked<WorldEnvironment>();
    setting = MakeChecked<CarSetting>(forActor);
    // The third combo adds 8 on the meter, converted like the car's top speed. Appending relies on
    // `setting` having just been made.
    for (int shown : ComboSpeeds) setting->comboSpeedList.push_back(ConvertUtil::ConvertSpeedH2M(float(shown)));
}

void ParamControl::CreateAbilities() {
    AbilityManager& abilities = *ctlCar->mgrAbility;
    abilities.Init((*Game.carInfo)["feverRT"].AsInt(), (*Game.carInfo)["feverRP"].AsFloat());
    // Car and pet both give their `ab` abilities before either gives a `sab`. A missing pet or an
    // absent key is passed over.
    for (const std::string kind : {"ab", "sab"}) {
        for (const CheckedPtr<Dict>& unit : {Game.carInfo, Game.petInfo}) {
            for (int slot = 1; unit && slot <= AbilitySlots; ++slot) {
                const std::string key = kind + std::to_string(slot);
                if (unit->Has(key)) abilities.Create((*unit)[key]);
            }
        }
    }
    if (Game.useBooster2) abilities.SetFullCharge();
}

// The records read the setting as they are made.
void ParamControl::EndInit() {
    energy = MakeChecked<EnergyParam>(*this);
    fever = MakeChecked<FeverParam>(*this);
    shield = MakeChecked<ShieldParam>(*this);
    // Its constructor reads the car's position and body bounds, so both must be ready by now.
    move = MakeChecked<MoveParam>(*this);
    slope = MakeChecked<SlopeParam>(*this);
    turn = MakeChecked<TurnParam>(*this);
    jump = MakeChecked<JumpParam>(*this);
    teleport = MakeChecked<TeleportParam>(*this);
    align = MakeChecked<AlignParam>(*this);
    combo = MakeChecked<ComboParam>(*this);
    revive = MakeChecked<ReviveParam>(*this);
    status = MakeChecked<StatusParam>(*this);
    effect = MakeChecked<EffectEnvironment>(*this, ctlCar->ctlGame->mgrTrack->weather());

    isLoaded = true;
    ctlCar->OnParamInit();
}

std::string ParamControl::ToString() const {
    return world->ToString() + "|" + setting->ToString();
}

// Seven values of `move`, a bar, then three of `jump`. Each `Sync` takes only its own part, so a
// reader must split at the bar first.
std::string ParamControl::ToSyncParam() const {
    return move->ToSyncParam() + "|" + jump->ToSyncParam();
}

void ParamControl::UpdateStatus() {
    fever->Update();
    status->Update();
}

void ParamControl::UpdateSpeed() {
    move->UpdateSpeedWith(jump->active(), turn->active);
}

Vec3 ParamControl::CalcVelocity(bool forwardHit, bool groundHit) {
    constexpr float Creep = 0.01f;  // just enough to go on feeling the wall, or the ground

    // Changes `speedFinal` in place. `UpdateSpeed` must set it anew before the next call, or the
    // slope would act on its own result.
    if (!forwardHit && !jump->active()) move->speedFinal = slope->CalcSpeed(move->speedFinal);
    Vec3 velocity = move->dir * (forwardHit ? Creep : jump->active() ? jump->forwardSpeed : move->speedFinal);
    if (!turn->active) velocity += effect->pushClampOffset;
    if (status->isReverse()) velocity = -velocity;
    // Stops only the level motion: y is set below, so a car without energy can still fall.
    if (energy->remains < 1) velocity = Vec3(0);

    // The car keeps falling while it rolls: that is what holds it to a descent.
    const float drop = world->gravity * setting->gravity() * Game.deltaTime();
    jump->downSpeed -= drop;
    // The mean over the frame, with which a jump is as high and as long at every frame rate.
    velocity.y = groundHit && !jump->active() ? -Creep : jump->downSpeed + drop / 2;
    return velocity;
}

void ParamControl::CalcRotation(Object& car, Object& carBody, bool slipped) {
    // Goes first, as a jump outside a turn reads the yaw back from the car.
    turn->ApplyRotation(car);
    jump->active() ? jump->ApplyRotation(car) : slope->ApplyRotation(car);
    if (slipped) return;
    carBody.SetLocalRotation(Quat());
    carBody.SetLocalPosition(Vec3(0));
}

void ParamControl::CalcAlign(Object& car) {
    align->CheckAlign(car);
}

void ParamControl::CheckStatus(Object& car, bool isGrounded) {
    // The phase goes first, so the slope is already checked in the frame of the landing.
    jump->CheckPhase(isGrounded);
    if (!jump->active()) slope->CheckGround(car, move->dirIdx);
}

void ParamControl::ProcPause(bool b) {
    ctlCar->bodyAnim->Play(b ? TYPE_CAR_BODY_BASE_ANIM::Pause : TYPE_CAR_BODY_BASE_ANIM::Run);
    b ? move->Pause() : move->Resume();
}

void ParamControl::ProcTurn(Object& car, const Object& sign, int amount, int resultIdx, bool isFirstTouch) {
    ctlCar->HideBalloon();
    // Taken before the turn begins, so `turn` is given the reduced speed. A penalty of 0.1 at
    // speed 10 takes off 1, and is due even if the heading stays the same.
    move->IncrSpeedPercent(-setting->actionPenaltySpeed.at(resultIdx));

    int heading = Zelkin::MathUtil::AddDirectionIndex(move->dirIdx, amount);
    if (amount == 0) {
        heading = QuaternionExtensions::ToDirIndex(sign.rotation());
        const int apart = std::abs(heading - move->dirIdx);
        // Headings run in a circle: 0 and 3 are one quarter turn apart, not three. Equal headings
        // leave 0, and no turn begins.
        amount = apart == 3 ? 1 : apart;
    }
    if (amount != 0) {
        align->Reset();  // its goal lies across the old lane
        // Goes before `turn->InitAction`, which needs the new `dirY`. The new lane runs through
        // the sign, not through the car.
        move->SetDirIdx(heading, sign.position(), *ctlCar->bodyBounds);
        ctlCar->Vibrate(Zelkin::VibrationStyle::MEDIUM);
        turn->InitAction(car.euler(), move->dirY, move->speedPercent(), std::abs(amount));
    }
    combo->CalcCombo(resultIdx, isFirstTouch);
}

bool ParamControl::ProcJump(bool isMulti) {
    // A plain jump needs the last one to be over, a multiple one only a jump left: with
    // `jumpCountMax` 2 a second is allowed and a third refused.
    if (isMulti ? !jump->available() : jump->active()) return false;
    ctlCar->HideBalloon();
    ctlCar->RecordGhost(isMulti ? TYPE_GHOST_ACTION::actJumpX : TYPE_GHOST_ACTION::actJump1);
    ctlCar->Vibrate(isMulti ? Zelkin::VibrationStyle::MEDIUM : Zelkin::VibrationStyle::LIGHT);
    isMulti ? jump->InitAction_Multi() : jump->InitAction_Single(true);
    return true;
}

void ParamControl::ProcJumpPress() {
    BeginAction();
    // Recorded before the jump changes the speeds, so these are the ones it started from.
    if (ctlCar->canRecordGhost()) ctlCar->RecordGhost(TYPE_GHOST_ACTION::actJumpP, ToSyncParam());
    // Plays no clip; it makes the jump active, so that `InitAction_Multi` adds a second jump to
    // it.
    jump->InitAction_Single(false);
    jump->InitAction_Multi();
    jump->count = 1;  // it looks like a second jump, but leaves the player one
}

void ParamControl::ProcJumpCustom(float downSpeed, float forwardSpeed) {
    BeginAction();
    // Both numbers are multiples, despite their names: 1 leaves a plain jump's speed unchanged.
    jump->InitAction_Custom(downSpeed, forwardSpeed);
}

void ParamControl::ProcTeleport(Object& car, Vec3 toPos, Vec3 toRot) {
    BeginFlight(car);
    teleport->InitAction(car, toPos, toRot);
}

void ParamControl::ProcAttack(Object& car, const Object& to, BossControl& target, int damage) {
    BeginFlight(car);
    teleport->InitAction(car, to, target, damage);
    if (IsFinishAttack(target, damage)) G.DispatchEvent(EventCreator::StartFinishAttackToBoss(Ref(&car)));
}

void ParamControl::ProcAlign(Vec3 car, Vec3 sign, int to, float sizeHalf) {
    // The time for one block at the present speed: 0.25 seconds at 4 blocks a second.
    ProcAlign(car, sign, to, sizeHalf, 1 / move->speed);
}

void ParamControl::ProcAlign(Vec3 car, Vec3 sign, int to, float sizeHalf, float duration) {
    BeginAction();
    align->InitAction(car, sign, to, sizeHalf, duration);
}

void ParamControl::ProcHold(bool b) {
    ctlCar->HideBalloon();
    isHold = b;
}

void ParamControl::BeginAction() {
    ctlCar->HideBalloon();
    ctlCar->Vibrate(Zelkin::VibrationStyle::MEDIUM);
}

void ParamControl::BeginFlight(Object& car) {
    BeginAction();
    // A glide left running would go on setting the sideways position during the flight.
    align->Reset();
    if (!jump->active()) return;
    // Must come before `ApplyRotation`: it zeroes `downSpeedMax`, which leaves the slope's angle
    // without a tilt.
    jump->Reset();
    jump->ApplyRotation(car);  // levels the nose
}

// Equal is enough: 30 damage finishes a boss with 30 health.
bool ParamControl::IsFinishAttack(const BossControl& boss, int damage) {
    return damage >= boss.health();
}

void ParamControl::SetReviveData(Vec3 position, Quat rotation, int pathIdx) {
    revive->lastPosition = position;
    revive->lastRotation = rotation;
    revive->lastSpeed = move->speed;
    revive->pathIdx = pathIdx;
}

void ParamControl::Revive(Object& car, TYPE_REVIVE reviveType) {
    Revive(car, reviveType, revive->lastPosition, revive->lastRotation, revive->pathIdx);
}

void ParamControl::Revive(Object& car, TYPE_REVIVE reviveType, Vec3 pos, Quat rot, int pathIdx) {
    ctlCar->bodyAnim->StopSkill();
    ctlCar->bodyAnim->ForcePlay(TYPE_CAR_BODY_BASE_ANIM::Run, true);
    // The car is placed before `move->Reset`, which takes the lane from its position.
    car.SetPosition(pos);
    car.SetRotation(rot);

    if (isActor && reviveType != TYPE_REVIVE::none && reviveType != TYPE_REVIVE::battery) {
        // With `reviveEnergy` 6 and an increase of 2, a lucky roll gives 8. `Reset` does not hold
        // this to `energyMax`.
        const bool lucky = setting->reviveEnergyIncr > 0 && Zelkin::MathUtil::RandomBool(setting->reviveEnergyProb);
        energy->Reset(setting->reviveEnergy + (lucky ? setting->reviveEnergyIncr : 0));
    }
    fever->Reset();
    shield->Reset();
    move->Reset(QuaternionExtensions::ToDirIndex(rot), setting->speedMax * 0.8f);
    slope->Reset();
    turn->Reset();
    jump->Reset();
    teleport->Reset();
    align->Reset();
    status->Reset();
    effect->Reset();
    ctlCar->roadPathChecker->Reset(pathIdx);

    if (!isActor) return;
    Game.triggeredSign = nullptr;
    // Some revive types keep the old energy. Copying it here brings the run up to date without the
    // events of `UpdatePercent`.
    Game.carEnergy = energy->remains;
    Game.carEnergyPercent = energy->percent();
}

FinalGameScore ParamControl::CalcFinalScore(int inGameScore, int timeScore, int greatSignCount) const {
    const auto scaled = [](int points, float scale) { return engine::RoundToInt(scale * static_cast<float>(points)); };
    const int hearts = GetRemainHeartNum();
    // Two hearts at 100 each, with a scale of 1.5 and an increase of 20, give 300 + 40 = 340.
    FinalGameScore result{
        .gameScore = inGameScore,
        .bonusScore = timeScore + greatSignCount * Game.ScoreOf(TYPE_SCORE::turnFinal),
        .heartScore = scaled(hearts * Game.ScoreOf(TYPE_SCORE::heart), setting->energyScoreScale()) +
                      hearts * setting->energyScoreIncr,
    };
    // Adds only the gain: a score of 1500 with a scale of 1.1 puts 150 more into the bonus.
    result.bonusScore += scaled(result.score(), setting->finalScoreScale()) - result.score();
    return result;
}

int ParamControl::GetRemainHeartNum() const {
    // Half a heart is dropped, and hearts beyond three do not count: 5 points give 2, 18 give 3.
    return std::min(3, energy->remains / EnergyParam::HEART_ONE);
}
