/*
 * Carries out what signs, items and damage do to a car. A sign handler lets `ctlParam` change the
 * car, writes a ghost record where the run is being recorded, and dispatches an event through `G`
 * for listeners elsewhere. Where a record holds the movement state of a stop or a teleport, it is
 * written before that state changes, so these steps can't be swapped freely. Turns work the other
 * way round: their record comes last and holds the outcome.
 */
#include "play/car/CarActionRecevier.h"

#include "constants/TemplateUtil.h"
#include "core/numbers/MathUtil.h"
#include "core/space/Vector3Extensions.h"
#include "core/text/Format.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "play/car/looks/CarBounds.h"
#include "play/car/params/ParamControl.h"
#include "play/ghosts/GhostRecorder.h"
#include "play/modes/GameModeBase.h"
#include "play/score/ActionLogger.h"
#include "play/score/ComboParam.h"
#include "storage/ResourceAssetProvider.h"
#include "track/build/TrackManager.h"
#include "track/obstacles/boss/BossControl.h"
#include "track/obstacles/projectiles/MissileControl.h"
#include "track/signs/SignAttack.h"
#include "track/signs/SignAttack2.h"
#include "track/signs/SignTeleport.h"
#include "track/signs/SignTurn.h"

namespace {

// Draws points from the cube of side 2 until one lies inside the sphere of radius 1, which keeps
// the spread even. About half of the draws pass, so the loop ends after two tries on average. A
// draw of (0.9, 0.9, 0) has length 1.27 and is thrown away.
Vec3 RandomInUnitSphere() {
    for (;;) {
        const auto draw = [] { return Zelkin::MathUtil::RandomRangeFloat(-1, 1); };
        const Vec3 point{draw(), draw(), draw()};
        if (glm::length(point) <= 1) return point;
    }
}

}  // namespace

void CarActionRecevier::OnSign_Turn(SignTurn& sign, ACTION_RESULT result, int score, bool isPerfectAction) {
    if (isDead) return;

    // The count already includes this touch, so 1 means the first. Later touches of the same sign
    // still turn the car, but give no combo event and mark no sign on the track.
    const bool isFirstTouch = sign.touchCount == 1;
    if (isFirstTouch && result == ACTION_RESULT::great && Game.gameRule->trackGreatSign) {
        ctlGame->mgrTrack->AddGreatSign(&sign);
    } else if (isFirstTouch && result == ACTION_RESULT::bad && Game.gameRule->activeTutorialSign) {
        ctlGame->mgrTrack->SetActiveTutorialSign();
    }
    ctlLogger->AddActionTurn(pos(), result);
    // The result goes in as its enum number less one, so the order of the values in
    // `ACTION_RESULT` matters here.
    ctlParam->ProcTurn(object(), sign.object(), sign.turn, static_cast<int>(result) - 1, isFirstTouch);

    if (isFirstTouch) {
        G.DispatchEvent(EventCreator::ActionTurnEvent(pos(), result, score, isPerfectAction));
        // Read after `ProcTurn`, so this is the combo with the present turn taken into account. A
        // count of 0 sends no event.
        const int combo = ctlParam->combo->count;
        if (combo > 0) G.DispatchEvent(EventCreator::ActionComboEvent(pos(), combo));
    } else {
        G.DispatchEvent(EventCreator::ActionTurnNotFirst(result));
    }
    RecordTurn(sign.turn);
}

void CarActionRecevier::RecordTurn(int amount) {
    // Leaves before `isFirstTurn` is cleared, so the full state still goes out with the first turn
    // that is really recorded.
    if (!canRecordGhost()) return;
    const MoveParam& move = *ctlParam->move;
    std::string text = Format("{0}|{1}|{2}|{3}", move.speed, move.dirIdx, amount, ctlParam->combo->count);
    // A ghost only slides as far as its first turn, and needs the whole state to drive on from there.
    if (std::exchange(isFirstTurn, false)) text += "|" + ctlParam->ToSyncParam();
    RecordGhost(TYPE_GHOST_ACTION::actTurn, text);
}

void CarActionRecevier::OnSign_Pause(bool b) {
    if (isDead) return;
    if (canRecordGhost()) {
        const float waited = ghostRec->GetElapsedTime(TYPE_GHOST_ACTION::actPause);
        // A stop is written as "1". A release is "0", the time waited and the movement state,
        // which has to be read before `ProcPause` touches it.
        RecordGhost(TYPE_GHOST_ACTION::actPause, b ? "1" : Format("0|{0}|{1}", waited, ctlParam->move->ToSyncParam()));
    }
    Vibrate(Zelkin::VibrationStyle::MEDIUM);
    ctlParam->ProcPause(b);
    G.DispatchEvent(b ? EventCreator::ActionPauseStartEvent(pos()) : EventCreator::ActionPauseEndEvent());
}

void CarActionRecevier::OnSign_Teleport(SignTeleport& sign) {
    if (isDead) return;
    const Object& exit = *sign.exit;
    // Recorded before `ProcTeleport`, so that the last part is the movement state with which the
    // car entered the sign.
    if (canRecordGhost()) {
        const auto code = [](Vec3 vector) { return Vector3Extensions::ToStringCode(vector, 5); };
        RecordGhost(TYPE_GHOST_ACTION::actTeleport, Format("{0}|{1}|{2}|{3}", code(sign.pos()), code(exit.position()),
                                                           code(exit.euler()), ctlParam->move->ToSyncParam()));
    }
    ctlParam->ProcTeleport(object(), exit.position(), exit.euler());
    G.DispatchEvent(EventCreator::ActionTeleportStartEvent(pos()));
}

void CarActionRecevier::OnSign_Align(float x, float y, float z, int to) {
    if (isDead) return;
    ctlParam->ProcAlign(pos(), {x, y, z}, to, bodyBounds->halfWidth);
    RecordAlign({x, y, z}, to);
}

void CarActionRecevier::OnSign_Attack2(SignAttack2& sign) {
    if (isDead) return;
    // Fever doubles the blow.
    const int power = ctlParam->fever->active ? 2 : 1;
    // A sign without an exit serves as the exit itself. The boss is dereferenced unchecked, so the
    // track must have one.
    ctlParam->ProcAttack(object(), sign.exit ? *sign.exit : sign.object(), *ctlGame->mgrTrack->boss(), power);
    G.DispatchEvent(EventCreator::ActionTeleportStartEvent(pos()));
}

void CarActionRecevier::OnSign_Fever(float duration) {
    ctlParam->fever->Use(duration, ctlParam->setting->feverSpeedMax);
}

void CarActionRecevier::OnSign_EnergyCharge(int inc) {
    // The event carries what `Incr` returns and not what was asked for. If that isn't positive,
    // nothing is sent.
    const int gained = ctlParam->energy->Incr(inc);
    if (gained > 0) G.DispatchEvent(EventCreator::BatteryChargeEvent(gained));
}

void CarActionRecevier::OnSign_Attack(SignAttack& sign) {
    const Vec3 launch = sign.pivot ? sign.pivot->position() : sign.pos();
    Object& boss = ctlGame->mgrTrack->boss()->object();
    // A combo of 5 fires five missiles, and a combo of 0 still fires one.
    for (int left = std::max(ctlParam->combo->count, 1); left > 0; --left) {
        const Ref<Object> missile = Zelkin::ResourceAssetProvider::CreateSceneObject(TemplateUtil::GetMissile(1));
        // Scatters the missiles by up to 0.6 around the launch point. The vertical part is zeroed,
        // so that they all start at the launch height, which `Init` is given as well.
        missile->SetPosition(launch + engine::WithY(RandomInUnitSphere() * 0.6f, 0));
        missile->SetRotation(Quat());
        const Ref<MissileControl> control = missile->Get<MissileControl>();
        control->SetTarget(&boss);
        control->Init(launch.y, 2.8f);
    }
}

void CarActionRecevier::OnEffect_Damage(int damage) {
    Vibrate(Zelkin::VibrationStyle::FAILURE);
    // A hit without damage is still felt as a vibration, but costs no energy and sends no event.
    if (damage <= 0) return;
    ctlGame->mgrTrack->SetActiveTutorialSign();
    ctlParam->energy->Incr(-damage);
    // `CarActor` listens for battery damage and resets the combo unless the event has `isAB` set.
    G.DispatchEvent(EventCreator::BatteryDamageEvent(damage, false));
}

void CarActionRecevier::OnHit_FieldItem(int, TYPE_ITEM type) {
    Vibrate(Zelkin::VibrationStyle::LIGHT);
    UseItem(type);
}

void CarActionRecevier::OnHit_Pickable(int tid, float x, float y, float z) {
    Vibrate(Zelkin::VibrationStyle::LIGHT);
    G.DispatchEvent(EventCreator::HitPickableEvent(Vec3(x, y, z), tid));
}
