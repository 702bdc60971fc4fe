#include "lobby/crazymap/map/CrazyMapHolderManager.h"

#include "model/G.h"
#include "model/records/DCrazyLobby.h"

void CrazyMapHolderManager::SetHolder(int lastStageID) {
    const int last = GetHolderIndex(lastStageID);
    for (int i = 0; i < std::ssize(holderInfoList); ++i) {
        const auto& [holder, block] = holderInfoList[i];
        SetHolderActive(*holder, *block, i <= last, i == last);
    }
}

bool CrazyMapHolderManager::IsLastStage(Block block) const {
    return block.StageID == G.LOBBY_CRA->stage->id;
}

bool CrazyMapHolderManager::IsEnabled(Block block) const {
    return DCrazyLobby::IsCrazyComplete() || block.Usable;
}

void CrazyMapHolderManager::SetHolderActive(Object& holder, Block block, bool enabled, bool isLastStage) {
    SetStageActive(holder, enabled);
    SetStageNumberActive(holder, block, enabled);
    SetEffectActive(holder, block, enabled, isLastStage);
}

void CrazyMapHolderManager::SetHolderEffect(bool isLastStage, Ref<Object> lastStage, Ref<Object> newStageOpen) {
    if (!isLastStage || DCrazyLobby::IsCrazyComplete()) return;
    lastStageEffect = lastStage;
    newStageOpenEffect = newStageOpen;
    lastStageEffect->SetActive(true);
}
