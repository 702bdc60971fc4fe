// The crazy chapters on `PanelCrazyWorld`.
#pragma once

#include "panels/modes/world/list/ChapterList.h"

class PanelCrazyWorld;

class CrazyWorldList : public ChapterList {
public:
    /// Every chapter and then the card that promises more.
    void Init(Ref<PanelCrazyWorld> panel, int chapterID);

private:
    TapEvents tapEvents() const override;
    void GoToChapter(int chapterID) override;

    Ref<PanelCrazyWorld> panelCrazyWorld_;
};
