// A card of `StageWorldList`: a chapter's island with its name and its stars or its lock, or the promise of more.
#pragma once

#include "panels/modes/world/list/ChapterCard.h"
#include "scenes/effects/ParticleEndChecker.h"

#include <vector>

/// The fireworks of a chapter that has just opened.
class StageWorldUnlockActor : public Component {
public:
    /// Calls back when they have burnt out.
    void Play(float delay, Action onEnd);

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("endChecker", &StageWorldUnlockActor::endChecker);
        d.Field("particleList", &StageWorldUnlockActor::particleList);
    }

    Ref<ParticleEndChecker> endChecker;
    std::vector<Ref<engine::ParticleSystem>> particleList;
};

class ItemStageWorld : public ChapterCard {
public:
    static constexpr int MAX_STAR = 30;

    struct Data : ChapterCard::Data {
        using ChapterCard::Data::Data;

        int starNum = 0;
        bool open = false;
    };

    bool IsCurChapter() const override;

    void PlayUnlockAct(Action onEnd);
    void OnClick_Card();

    void OnCreated() override;

    static void Describe(auto& d) {
        ChapterCard::Describe(d);
        d.Field("objItemInfo", &ItemStageWorld::objItemInfo);
        d.Field("lblChapterName", &ItemStageWorld::lblChapterName);
        d.Field("starObj", &ItemStageWorld::starObj);
        d.Field("starNumLabel", &ItemStageWorld::starNumLabel);
        d.Field("conditionText", &ItemStageWorld::conditionText);
        d.Field("unlockActor", &ItemStageWorld::unlockActor);
        d.Operation("OnClick_Card", &ItemStageWorld::OnClick_Card);
    }

    Ref<Object> objItemInfo;  // shown in focus
    Ref<engine::Label> lblChapterName, starNumLabel, conditionText;
    Ref<Object> starObj;
    Ref<StageWorldUnlockActor> unlockActor;

private:
    Object& focusInfo() const override { return *objItemInfo; }
    void ShowChapter() override;
};
