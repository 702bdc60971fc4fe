// The player's car on the adventure's map. Its model hangs in the map, and is made anew when the player picks another.
#pragma once

#include "engine/render/ParticleSystem.h"
#include "lobby/stagemap/actors/Leaps.h"
#include "lobby/stagemap/actors/StageMapCharacterMover.h"

struct EUIEvent;

class CharacterOnStageMap : public Component {
public:
    /// Replaces the one before. `curPathOrder` counts the path's points from 1.
    static Ref<CharacterOnStageMap> Create(Ref<Object> stageMap, int curPathOrder,
                                           const std::vector<Vec3>& allPathPosList);

    void Move(std::vector<int> targetPathOrderList, std::vector<Vec3> targetPathPosList, bool immediately,
              float duration, StageMapCharacterMover::OnArrive onArriveAtPath, Action onMoveEnd);
    void Fall(Vec3 from, Vec3 to, float duration, Action onEnd) { fall_->Fall(from, to, duration, std::move(onEnd)); }
    void Show() { character_->SetActive(true); }
    void Hide() { character_->SetActive(false); }

    Ref<Object> GetCharacter() const { return character_; }
    /// A point behind the car, for the pet to follow.
    Ref<Object> GetTail() const { return tail_; }

private:
    void Init(Ref<Object> stageMap, int curPathOrder, const std::vector<Vec3>& allPathPosList);
    void CreateCharacter(Ref<Object> parent);
    void SetDriving(bool isDriving);
    void OnChangeCar(const EUIEvent&);
    void Announce() const;

    Ref<Object> character_;
    Ref<Object> tail_;
    Ref<engine::ParticleSystem> dust_;
    Ref<StageMapCharacterMover> mover_;
    Ref<CharacterFall> fall_;
};
