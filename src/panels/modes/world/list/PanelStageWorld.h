// The page of the adventure's chapters. A new chapter's act borrows it to show the unlocking.
#pragma once

#include "panels/modes/world/list/ChapterPage.h"

class StageWorldList;

class PanelStageWorld : public ChapterPage {
public:
    /// Both post COMPLETE_STAGE_WORLD_INIT once the list is set up.
    void Init() { Open(false); }
    /// Switches itself off just before that, for the caller to show.
    void InitWithHide() { Open(true); }
    void HideCloseButton();
    void PlayFocusedChapterUnlockAct(Action onEnd);

    void GoToChapter(int chapterID);

    static void Describe(auto& d) {
        ChapterPage::Describe(d);
        d.Field("stageWorldList", &PanelStageWorld::stageWorldList);
    }

    Ref<StageWorldList> stageWorldList;

private:
    void Open(bool hidden);
};
