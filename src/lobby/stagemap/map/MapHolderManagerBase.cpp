/*
 * Creates the holders of a map and offers the switches with which a kind of map dresses them.
 * CreateHolders asks the kind whether a stage is enabled and whether it is the current one, and
 * passes the answers to its SetHolderActive, which can use the helpers here to show or hide named
 * children of the holder. These call back into the kind for the number, the stars and the effects.
 */
#include "lobby/stagemap/map/MapHolderManagerBase.h"

#include "constants/TemplateUtil.h"
#include "engine/render/Text3D.h"
#include "storage/ResourceAssetProvider.h"

void MapHolders::CreateHolders(const StageBlocks& stageBlockList) {
    for (const Ref<LobbyStageMapBlock>& block : stageBlockList) {
        const Ref<Object> holder = CreateHolder(*block);
        // The holder is not in holderInfoList yet, so SetHolderActive must work with what it is
        // given. What needs the neighbours as well belongs in SetGuide, which sees the full list.
        SetHolderActive(*holder, *block, IsEnabled(*block), IsLastStage(*block));
        holderInfoList.push_back({holder, block});
    }
    SetGuide(holderInfoList);
}

int MapHolders::GetHolderIndex(int stageID) const {
    const auto found = std::ranges::find_if(holderInfoList, [&](const auto& info) { return info.IsSame(stageID); });
    return found == holderInfoList.end() ? -1 : static_cast<int>(found - holderInfoList.begin());
}

void MapHolders::SetStageActive(Object& holder, bool enabled) {
    holder.FindChild("StageBase_On")->SetActive(enabled);
    holder.FindChild("StageBase_Off")->SetActive(!enabled);
}

void MapHolders::SetStarActive(Object& holder, Block block, bool enabled) {
    holder.FindChild("StageMark")->SetActive(enabled);
    // The stars are left untouched while their mark is hidden.
    if (enabled) SetHolderStars(holder, block);
}

void MapHolders::SetGuideActive(Object& holder, bool enabled) {
    holder.FindChild("Connector")->SetActive(enabled);
}

void MapHolders::SetStageNumberActive(Object& holder, Block block, bool enabled) {
    // The two looks each have their own text, and only the one for this state is written. The flag
    // should therefore match the one given to SetStageActive.
    const char* number = enabled ? "StageBase_On/3dText_StageNum" : "StageBase_Off/3dText_StageNum_Off";
    holder.FindChild(number)->Get<engine::Text3D>()->text = GetStageNumber(block);
}

void MapHolders::SetEffectActive(Object& holder, Block, bool enabled, bool isLastActive) {
    const Ref<Object> lastStage = holder.FindChild("StageBase_Last");
    const Ref<Object> newStageOpen = holder.FindChild("StageBase_NewOpen");
    // Both go off first, so that a holder marked anew does not keep the effect it had as the
    // current stage. A disabled one stays without.
    lastStage->SetActive(false);
    newStageOpen->SetActive(false);
    if (enabled) SetHolderEffect(isLastActive, lastStage, newStageOpen);
}

Ref<Object> MapHolders::CreateHolder(Block block) {
    const std::string path = TemplateUtil::GetStageTemplatePath(GetHolderTemplateName());
    const Ref<Object> holder = Zelkin::ResourceAssetProvider::CreateSceneObject(&object(), path);
    // Taken from the block once; a holder does not follow a marker that moves later.
    holder->SetPosition(block.object().position());
    return holder;
}
