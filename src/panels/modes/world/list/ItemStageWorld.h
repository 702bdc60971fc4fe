// A card of `StageWorldList`: a chapter's island with its name and its stars or its lock, or the promise of more.
#pragma once

#include "engine/physics/Collider.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Tweeners.h"
#include "scenes/effects/ParticleEndChecker.h"
#include "ui/widgets/ScrollViewItemBase.h"

#include <string>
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

class ItemStageWorld : public ScrollViewItemBase {
public:
    static constexpr int MAX_STAR = 30;

    struct Data : DataBase {
        using DataBase::DataBase;

        int chapterID = 0;
        std::string chapterName;
        int starNum = 0;
        bool open = false;
        bool notReady = false;  // the last card, which is no chapter
    };

    /// The card is out of focus afterwards.
    void SetData(ScrollViewItemBase::Data record) override;
    void SetFocus(bool focus);
    bool hasFocus() const { return objItemInfo->activeSelf(); }

    int GetChapterID() const { return realData().chapterID; }
    bool IsSame(int chapterID) const { return GetChapterID() == chapterID; }
    /// The one that the lobby shows.
    bool IsCurChapter() const;

    Object& GetScaleTarget() override { return *(data && realData().notReady ? pivotNotReady : pivot); }
    void MoveVisual(float moveX) override;

    void PlayUnlockAct(Action onEnd);
    void PlayAct_Select(Action onEnd);
    void OnClick_Card();

    void OnCreated() override;

    static void Describe(auto& d) {
        ScrollViewItemBase::Describe(d);
        d.Field("ready", &ItemStageWorld::ready);
        d.Field("pivot", &ItemStageWorld::pivot);
        d.Field("textureMap", &ItemStageWorld::textureMap);
        d.Field("lockObj", &ItemStageWorld::lockObj);
        d.Field("curChapterMarkWhenFocus", &ItemStageWorld::curChapterMarkWhenFocus);
        d.Field("curChapterMarkWhenFocusOut", &ItemStageWorld::curChapterMarkWhenFocusOut);
        d.Field("objItemInfo", &ItemStageWorld::objItemInfo);
        d.Field("nameLabel", &ItemStageWorld::nameLabel);
        d.Field("lblChapterName", &ItemStageWorld::lblChapterName);
        d.Field("starObj", &ItemStageWorld::starObj);
        d.Field("starNumLabel", &ItemStageWorld::starNumLabel);
        d.Field("condition", &ItemStageWorld::condition);
        d.Field("conditionText", &ItemStageWorld::conditionText);
        d.Field("notReady", &ItemStageWorld::notReady);
        d.Field("pivotNotReady", &ItemStageWorld::pivotNotReady);
        d.Field("chapterNotReady", &ItemStageWorld::chapterNotReady);
        d.Field("coll", &ItemStageWorld::coll);
        d.Field("tweenScaleForFocus", &ItemStageWorld::tweenScaleForFocus);
        d.Field("tweenAlphaForFocus", &ItemStageWorld::tweenAlphaForFocus);
        d.Field("tweenScaleClick", &ItemStageWorld::tweenScaleClick);
        d.Field("vfxSelect", &ItemStageWorld::vfxSelect);
        d.Field("unlockActor", &ItemStageWorld::unlockActor);
        d.Operation("OnClick_Card", &ItemStageWorld::OnClick_Card);
    }

    // A chapter.
    Ref<Object> ready, pivot;
    Ref<engine::Picture> textureMap;
    Ref<Object> lockObj, curChapterMarkWhenFocus, curChapterMarkWhenFocusOut;
    Ref<Object> objItemInfo;  // shown in focus
    Ref<engine::Label> nameLabel, lblChapterName, starNumLabel, conditionText;
    Ref<Object> starObj, condition;

    // The last card.
    Ref<Object> notReady, pivotNotReady, chapterNotReady;

    Ref<engine::BoxCollider> coll;
    Ref<engine::TweenScale> tweenScaleForFocus, tweenScaleClick;
    Ref<engine::TweenAlpha> tweenAlphaForFocus;
    Ref<Object> vfxSelect;
    Ref<StageWorldUnlockActor> unlockActor;

private:
    const Data& realData() const { return dataAs<Data>(); }
    void ShowChapter(const Data& chapter);

    Vec3 colliderOriginCenter_;
};
