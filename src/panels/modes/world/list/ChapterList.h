// What both rows of chapter cards have in common. A tap brings a card to the middle; one on the card in the middle
// chooses it, if it is open.
#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/ui/Button.h"
#include "lobby/stagemap/ChapterDragSoundPlayer.h"
#include "model/events/PlimboEventType.h"
#include "panels/modes/world/list/ChapterCard.h"
#include "panels/modes/world/list/FocusStageNavigation.h"
#include "ui/widgets/ScrollViewBase.h"

struct EUIEvent;

class ChapterList : public ScrollViewBase {
public:
    void OnClick_Prev() { Step(-1); }
    void OnClick_Next() { Step(1); }

    void OnCreated() override;
    void OnDestroyed() override;

    static void Describe(auto& d) {
        ScrollViewBase::Describe(d);
        d.Field("itemSelectSfx", &ChapterList::itemSelectSfx);
        d.Field("dragSoundPlayer", &ChapterList::dragSoundPlayer);
        d.Field("btnPrev", &ChapterList::btnPrev);
        d.Field("btnNext", &ChapterList::btnNext);
        d.Field("dragPanel", &ChapterList::dragPanel);
        d.Field("focusNavi", &ChapterList::focusNavi);
    }

    Ref<engine::AudioSource> itemSelectSfx;
    Ref<ChapterDragSoundPlayer> dragSoundPlayer;
    Ref<engine::Button> btnPrev, btnNext;
    Ref<Object> dragPanel;  // takes the drags that begin beside the cards
    Ref<FocusStageNavigation> focusNavi;

    int curFocusDataID = -1;  // a record's id is its index
    int curFocusChapterID = -1;

protected:
    /// Centred on the chapter, if it is listed.
    void Show(const std::string& cardTemplate, DataList records, int chapterID);
    /// None while that chapter is out of sight.
    Ref<ChapterCard> CardOf(int chapterID) const;

    /// What an open card and a locked one send when they are tapped.
    struct TapEvents {
        PlimboEventType open, locked;
    };
    virtual TapEvents tapEvents() const = 0;
    virtual void GoToChapter(int chapterID) = 0;

private:
    void OnFocusItem(ScrollViewItemBase& item);
    void StartDragSounds(Object& focused);
    void OnOpenCardTapped(const EUIEvent& event);
    void OnLockedCardTapped(const EUIEvent& event);
    void Step(int by);

    engine::RoutineHandle dragPause_;
};
