// The player's pet, which trots after the car on the adventure's map and leans with the ground.
#pragma once

#include "lobby/stagemap/actors/Leaps.h"

struct EUIEvent;

class PetOnStageMap : public Component {
public:
    /// Replaces the one before. It has no model while the player has no pet.
    static Ref<PetOnStageMap> Create(Ref<Object> stageMap, Ref<Object> character, Ref<Object> characterTail);

    /// The model of the pet in use, in place of the old one.
    void CreatePet();
    void Show() { SetShown(true); }
    void Hide() { SetShown(false); }
    /// Straight behind the car, looking the same way.
    void Reset();
    /// Onto the point that it follows, between two heights of the world.
    void Fall(float fromY, float toY, float duration, Action onEnd);
    void StopTrack() { track_ = false; }
    void StartTrack() { track_ = true; }

    /// The point that it follows: behind the car, and at its height.
    Vec3 CalcTargetPosition() const;

    void OnFrame() override;

private:
    void SetShown(bool shown);
    void OnChangeCar(const EUIEvent& change);
    void OnChangePet(const EUIEvent&) { CreatePet(); }
    void MovePet(Vec3 target);

    Ref<Object> parent_;
    Ref<Object> pet_;
    Ref<Object> carBody_, carTail_;
    Ref<CharacterFall> fall_;
    bool track_ = true;
    bool isMoving_ = false;
};
