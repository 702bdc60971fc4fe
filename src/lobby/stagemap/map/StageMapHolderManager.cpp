#include "lobby/stagemap/map/StageMapHolderManager.h"

#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DUserMe.h"

namespace {

/// The connector swings round the holder as if all of it had turned to look at the point.
void AimConnector(Object& holder, Vec3 point) {
    Object& connector = *holder.FindChild("Connector");
    const Quat rest = holder.localRotation();
    holder.LookAt(point);
    const Vec3 position = connector.position();
    const Quat rotation = connector.rotation();
    holder.SetLocalRotation(rest);
    connector.SetPosition(position);
    connector.SetRotation(rotation);
}

}  // namespace

bool StageMapHolderManager::IsLastStage(Block block) const {
    return block.StageID == G.ME->lastUnlockStageID();
}

void StageMapHolderManager::SetHolderActive(Object& holder, Block block, bool enabled, bool isLastStage) {
    SetStageActive(holder, enabled);
    SetStarActive(holder, block, enabled);
    SetStageNumberActive(holder, block, enabled);
    SetEffectActive(holder, block, enabled, isLastStage);
    SetMissionActive(holder, block.StageID);
}

void StageMapHolderManager::SetHolderStars(Object& holder, Block block) {
    const int earned = G.LOBBY_ADV->GetStageStar(block.StageID);
    for (int stars = 0; stars <= 3; ++stars) {
        holder.FindChild(fmt::format("StageMark/Star{:02}", stars))->SetActive(stars == earned);
    }
}

void StageMapHolderManager::SetHolderEffect(bool isLastStage, Ref<Object> lastStage, Ref<Object> newStageOpen) {
    if (!isLastStage) return;
    lastStageEffect = lastStage;
    newStageOpenEffect = newStageOpen;
    lastStageEffect->SetActive(true);
}

void StageMapHolderManager::SetGuide(const std::vector<HolderInfo>& holders) {
    for (size_t i = 0; i < holders.size(); ++i) {
        const Ref<Object> next = i + 1 < holders.size() ? holders[i + 1].holder : nullptr;
        if (next && next->FindChild("Connector")->activeSelf()) {
            AimConnector(*holders[i].holder, next->position());
        } else {
            SetGuideActive(*holders[i].holder, false);
        }
    }
}

void StageMapHolderManager::SetMissionActive(Object& holder, int stageID) {
    const bool cleared = G.LOBBY_ADV->IsMissionCleared(stageID);
    holder.FindChild("StageMark/Mission00")->SetActive(!cleared);
    holder.FindChild("StageMark/Mission01")->SetActive(cleared);
}
