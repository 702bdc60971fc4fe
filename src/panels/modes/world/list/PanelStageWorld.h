// The page on which the player picks a chapter. The lobby builds the chosen one's map, and the page closes once that
// stands. A new chapter's act borrows it to show the unlocking.
#pragma once

#include "engine/ui/Tweeners.h"
#include "ui/BasePanel.h"

class StageWorldList;
struct EUIEvent;

class PanelStageWorld : public BasePanel {
public:
    /// Both post COMPLETE_STAGE_WORLD_INIT once the list is set up.
    void Init() { Open(false); }
    /// Switches itself off just before that, for the caller to show.
    void InitWithHide() { Open(true); }
    void HideCloseButton();
    void PlayFocusedChapterUnlockAct(Action onEnd);

    void GoToChapter(int chapterID);
    void Close() override { DestroyWithTween(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("stageWorldList", &PanelStageWorld::stageWorldList);
        d.Field("btnClose", &PanelStageWorld::btnClose);
        d.Field("focusTween", &PanelStageWorld::focusTween);
    }

    Ref<StageWorldList> stageWorldList;
    Ref<engine::Button> btnClose;
    Ref<engine::TweenScale> focusTween;  // replayed whenever another card passes the middle

protected:
    void InitPanel() override;

private:
    void Open(bool hidden);
    void OnMapBuilt(const EUIEvent&);
    void OnChapterPassed(const EUIEvent&);
};
