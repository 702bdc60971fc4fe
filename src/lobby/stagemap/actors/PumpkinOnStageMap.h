// The cast of a new chapter's act: the pumpkin who runs the whole path, the stone that it throws at the end, and the
// boss whom that hits.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/audio/AudioSource.h"
#include "engine/physics/TriggerListener.h"
#include "lobby/stagemap/actors/Leaps.h"
#include "lobby/stagemap/actors/StageMapCharacterMover.h"

struct EUIEvent;

/// The stone in flight, a twin of the one that is carried. It leaves the pumpkin when it is created, so as not to be
/// hidden with it.
class PlimboStoneOfPumpkin : public Component, public engine::TriggerListener {
public:
    /// One hop, in which it grows and spins. It vanishes when it touches the boss.
    void Move(Ref<Object> target, float duration);

    void OnCreated() override;
    void OnFrame() override;
    void OnTriggerEnter(engine::Collider& other) override;

    static void Describe(auto& d) {
        d.Field("original", &PlimboStoneOfPumpkin::original);
        d.Field("jumpActor", &PlimboStoneOfPumpkin::jumpActor);
        d.Field("sfxHit", &PlimboStoneOfPumpkin::sfxHit);
    }

    Ref<Object> original;  // the carried one
    Ref<JumpActor> jumpActor;
    Ref<engine::AudioSource> sfxHit;  // on an object that stays active

private:
    void ChangePlimboStone();
};

class PumpkinOnStageMap : public Component {
public:
    /// On that point of the path, counted from 1, and unseen until it falls.
    void Init(int curPathOrder, const std::vector<Vec3>& allPathPosList);

    void Fall(Action onEnd);
    void Move(std::vector<int> targetPathOrderList, std::vector<Vec3> targetPathPosList, float duration,
              Action onMoveEnd);
    /// Ends, hit or miss, with HIDE_PUMPKIN_AFTER_SEND_PLIMBO_STONE.
    void SendPlimboStoneToBoss(Ref<Object> boss);

    void OnDestroyed() override;

    static void Describe(auto& d) {
        d.Field("plimboStone", &PumpkinOnStageMap::plimboStone);
        d.Field("anim", &PumpkinOnStageMap::anim);
        d.Field("sfxMove", &PumpkinOnStageMap::sfxMove);
    }

    Ref<PlimboStoneOfPumpkin> plimboStone;
    Ref<engine::ClipPlayer> anim;
    Ref<engine::AudioSource> sfxMove;

private:
    void PlayThen(const char* clip, Action onEnd);
    void Leave();

    Ref<StageMapCharacterMover> mover_;
};

/// On a decoration of the map that has a box collider.
class BossOnStageMap : public Component {
public:
    /// Makes it a target for the stone.
    void Init();

private:
    void OnCompletePlimboStoneSendToBoss(const EUIEvent&);
};
