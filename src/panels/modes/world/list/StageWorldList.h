// The row of chapter cards on `PanelStageWorld`. A tap brings a card to the middle; one on the card in the middle
// chooses it, if it is open.
#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/ui/Button.h"
#include "lobby/stagemap/ChapterDragSoundPlayer.h"
#include "panels/modes/world/list/FocusStageNavigation.h"
#include "ui/widgets/ScrollViewBase.h"

class ItemStageWorld;
class PanelStageWorld;
struct EUIEvent;

class StageWorldList : public ScrollViewBase {
public:
    /// Every chapter and then the card that promises more, centred on the chapter that the lobby shows.
    void Init(Ref<PanelStageWorld> panel);
    /// On the card of that same chapter.
    void PlayUnlockAct(Action onEnd);

    void OnClick_Prev() { Step(-1); }
    void OnClick_Next() { Step(1); }

    void OnCreated() override;
    void OnDestroyed() override;

    static void Describe(auto& d) {
        ScrollViewBase::Describe(d);
        d.Field("itemSelectSfx", &StageWorldList::itemSelectSfx);
        d.Field("unlockSfx", &StageWorldList::unlockSfx);
        d.Field("dragSoundPlayer", &StageWorldList::dragSoundPlayer);
        d.Field("btnPrev", &StageWorldList::btnPrev);
        d.Field("btnNext", &StageWorldList::btnNext);
        d.Field("dragPanel", &StageWorldList::dragPanel);
        d.Field("focusNavi", &StageWorldList::focusNavi);
    }

    Ref<engine::AudioSource> itemSelectSfx, unlockSfx;
    Ref<ChapterDragSoundPlayer> dragSoundPlayer;
    Ref<engine::Button> btnPrev, btnNext;
    Ref<Object> dragPanel;  // takes the drags that begin beside the cards
    Ref<FocusStageNavigation> focusNavi;

    int curFocusDataID = -1;  // a record's id is its index
    int curFocusChapterID = -1;

private:
    void OnFocusItem(ScrollViewItemBase& item);
    void StartDragSounds(Object& focused);
    void OnOpenCardTapped(const EUIEvent& event);
    void OnLockedCardTapped(const EUIEvent& event);
    void Step(int by);
    /// None while that chapter is out of sight.
    Ref<ItemStageWorld> CardOf(int chapterID) const;

    Ref<PanelStageWorld> panelStageWorld_;
    engine::RoutineHandle dragPause_;
};
