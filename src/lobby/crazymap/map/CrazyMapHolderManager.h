// The holders of a crazy chapter's island: the stage's number within its chapter, and a glow on the one to play next.
// While a completed chapter waits for its ceremony, all of them are lit.
#pragma once

#include "lobby/stagemap/map/MapHolderManagerBase.h"

class CrazyMapHolderManager : public MapHolderManagerBase<CrazyMapHolderManager> {
public:
    /// An id that the island lacks puts every holder out.
    void SetHolder(int lastStageID) override;

private:
    std::string GetHolderTemplateName() const override { return "P_SM_CrazyMapBaseModel"; }
    std::string GetStageNumber(Block block) const override { return std::to_string(block.StageID % 10); }
    bool IsLastStage(Block block) const override;
    bool IsEnabled(Block block) const override;
    void SetHolderActive(Object& holder, Block block, bool enabled, bool isLastStage) override;
    void SetHolderEffect(bool isLastStage, Ref<Object> lastStage, Ref<Object> newStageOpen) override;
};
