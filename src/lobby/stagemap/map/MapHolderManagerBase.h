// Stands a holder, the pedestal with a stage's number, on every stage of a lobby map. A kind of map derives from
// `MapHolderManagerBase<Itself>` and says which parts of its holders show.
#pragma once

#include "engine/base/Session.h"
#include "lobby/stagemap/map/LobbyStageMapBlock.h"

#include <string>

/// What the kinds have in common.
class MapHolders : public Component {
public:
    struct HolderInfo {
        bool IsSame(int stageID) const { return mapBlockInfo->StageID == stageID; }

        Ref<Object> holder;
        Ref<LobbyStageMapBlock> mapBlockInfo;
    };

    /// Marks the holders anew, for another current stage.
    virtual void SetHolder(int /*lastStageID*/) {}

protected:
    using Block = const LobbyStageMapBlock&;

    virtual std::string GetHolderTemplateName() const = 0;
    virtual std::string GetStageNumber(Block block) const = 0;
    /// The current stage, whose holder has the effects.
    virtual bool IsLastStage(Block block) const = 0;
    /// Puts a holder into its look, with the helpers below.
    virtual void SetHolderActive(Object& /*holder*/, Block, bool /*enabled*/, bool /*isLastStage*/) {}
    virtual bool IsEnabled(Block block) const { return block.Usable; }
    virtual void SetHolderStars(Object& /*holder*/, Block) {}
    /// Asked for every enabled holder, with its two effects switched off.
    virtual void SetHolderEffect(bool /*isLastStage*/, Ref<Object> /*lastStage*/, Ref<Object> /*newStageOpen*/) {}
    /// Once all holders stand.
    virtual void SetGuide(const std::vector<HolderInfo>&) {}

    void CreateHolders(const StageBlocks& stageBlockList);
    /// -1 when the map lacks the stage.
    int GetHolderIndex(int stageID) const;

    static void SetStageActive(Object& holder, bool enabled);
    void SetStarActive(Object& holder, Block block, bool enabled);
    static void SetGuideActive(Object& holder, bool enabled);
    void SetStageNumberActive(Object& holder, Block block, bool enabled);
    void SetEffectActive(Object& holder, Block block, bool enabled, bool isLastActive);

    std::vector<HolderInfo> holderInfoList;
    Ref<Object> lastStageEffect, newStageOpenEffect;  // none until `SetHolderEffect` keeps a pair

private:
    Ref<Object> CreateHolder(Block block);
};

/// The static operations mean the kind's latest map, and do nothing without one.
template <class Kind>
class MapHolderManagerBase : public MapHolders {
public:
    static Ref<Kind> Init(Ref<Object> map, const StageBlocks& stageBlockList) {
        const Ref<Kind> manager = Object::Create(engine::ClassOf<Kind>().name, map)->template Add<Kind>();
        engine::PerSession<Latest>().manager = manager;
        manager->CreateHolders(stageBlockList);
        return manager;
    }
    static Ref<Kind> instance() { return engine::PerSession<Latest>().manager; }

    /// In the order of the stages.
    static std::vector<Ref<Object>> GetHolderList() {
        std::vector<Ref<Object>> holders;
        if (!instance()) return holders;
        for (const HolderInfo& info : instance()->holderInfoList) holders.push_back(info.holder);
        return holders;
    }

    static void SetLastStageEffectActive(bool enabled) {
        if (instance() && instance()->lastStageEffect) instance()->lastStageEffect->SetActive(enabled);
    }
    static void SetNewStageOpenEffectActive(bool enabled) {
        if (instance() && instance()->newStageOpenEffect) instance()->newStageOpenEffect->SetActive(enabled);
    }
    static void SetEffectsActive(bool enabled) {
        SetLastStageEffectActive(enabled);
        SetNewStageOpenEffectActive(enabled);
    }

private:
    struct Latest {
        Ref<Kind> manager;
    };
};
