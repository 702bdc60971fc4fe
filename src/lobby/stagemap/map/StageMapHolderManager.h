// The holders of the adventure's map: number, stars, mission mark, and an arrow to the next stage. They show the
// records as those were when the map was built.
#pragma once

#include "lobby/stagemap/map/MapHolderManagerBase.h"

class StageMapHolderManager : public MapHolderManagerBase<StageMapHolderManager> {
    std::string GetHolderTemplateName() const override { return "P_SM_StageMapBaseModel"; }
    std::string GetStageNumber(Block block) const override { return std::to_string(block.StageID); }
    bool IsLastStage(Block block) const override;
    void SetHolderActive(Object& holder, Block block, bool enabled, bool isLastStage) override;
    void SetHolderStars(Object& holder, Block block) override;
    void SetHolderEffect(bool isLastStage, Ref<Object> lastStage, Ref<Object> newStageOpen) override;
    void SetGuide(const std::vector<HolderInfo>& holders) override;

    static void SetMissionActive(Object& holder, int stageID);
};
