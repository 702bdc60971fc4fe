// The adventure's chapters on `PanelStageWorld`.
#pragma once

#include "panels/modes/world/list/ChapterList.h"

class PanelStageWorld;

class StageWorldList : public ChapterList {
public:
    /// Every chapter and then the card that promises more, centred on the chapter that the lobby shows.
    void Init(Ref<PanelStageWorld> panel);
    /// On the card of that same chapter.
    void PlayUnlockAct(Action onEnd);

    static void Describe(auto& d) {
        ChapterList::Describe(d);
        d.Field("unlockSfx", &StageWorldList::unlockSfx);
    }

    Ref<engine::AudioSource> unlockSfx;

private:
    TapEvents tapEvents() const override;
    void GoToChapter(int chapterID) override;

    Ref<PanelStageWorld> panelStageWorld_;
};
