// What the cards of both lists of chapters have in common: the chapter's island with its name, in or out of focus, or
// the promise of more. A kind of card says which event a tap on it sends.
#pragma once

#include "engine/physics/Collider.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Tweeners.h"
#include "ui/widgets/ScrollViewItemBase.h"

#include <string>

class ChapterCard : public ScrollViewItemBase {
public:
    struct Data : DataBase {
        using DataBase::DataBase;

        int chapterID = 0;
        std::string chapterName;
        bool notReady = false;  // the last card, which is no chapter
    };

    /// The card is out of focus afterwards.
    void SetData(ScrollViewItemBase::Data record) override;
    void SetFocus(bool focus);
    bool hasFocus() const { return focusInfo().activeSelf(); }

    int GetChapterID() const { return dataAs<Data>().chapterID; }
    bool IsSame(int chapterID) const { return GetChapterID() == chapterID; }
    /// The one that the lobby shows.
    virtual bool IsCurChapter() const = 0;

    Object& GetScaleTarget() override { return *(data && dataAs<Data>().notReady ? pivotNotReady : pivot); }
    void MoveVisual(float moveX) override;
    void PlayAct_Select(Action onEnd);

    void OnCreated() override;

    static void Describe(auto& d) {
        ScrollViewItemBase::Describe(d);
        d.Field("ready", &ChapterCard::ready);
        d.Field("pivot", &ChapterCard::pivot);
        d.Field("textureMap", &ChapterCard::textureMap);
        d.Field("lockObj", &ChapterCard::lockObj);
        d.Field("condition", &ChapterCard::condition);
        d.Field("nameLabel", &ChapterCard::nameLabel);
        d.Field("curChapterMarkWhenFocus", &ChapterCard::curChapterMarkWhenFocus);
        d.Field("curChapterMarkWhenFocusOut", &ChapterCard::curChapterMarkWhenFocusOut);
        d.Field("notReady", &ChapterCard::notReady);
        d.Field("pivotNotReady", &ChapterCard::pivotNotReady);
        d.Field("chapterNotReady", &ChapterCard::chapterNotReady);
        d.Field("coll", &ChapterCard::coll);
        d.Field("tweenScaleForFocus", &ChapterCard::tweenScaleForFocus);
        d.Field("tweenAlphaForFocus", &ChapterCard::tweenAlphaForFocus);
        d.Field("tweenScaleClick", &ChapterCard::tweenScaleClick);
        d.Field("vfxSelect", &ChapterCard::vfxSelect);
    }

    // A chapter.
    Ref<Object> ready, pivot;
    Ref<engine::Picture> textureMap;
    Ref<Object> lockObj, condition;
    Ref<engine::Label> nameLabel;
    Ref<Object> curChapterMarkWhenFocus, curChapterMarkWhenFocusOut;

    // The last card.
    Ref<Object> notReady, pivotNotReady, chapterNotReady;

    Ref<engine::BoxCollider> coll;
    Ref<engine::TweenScale> tweenScaleForFocus, tweenScaleClick;
    Ref<engine::TweenAlpha> tweenAlphaForFocus;
    Ref<Object> vfxSelect;

protected:
    /// What shows in focus only.
    virtual Object& focusInfo() const = 0;
    /// Fills the rest of a chapter's card.
    virtual void ShowChapter() = 0;
    /// A locked chapter's is a silhouette.
    void ShowPicture(const std::string& name, const std::string& folder, bool isOpen);

private:
    Vec3 colliderOriginCenter_;
};
