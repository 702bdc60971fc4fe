// The page of the crazy chapters, which adventure stars unlock.
#pragma once

#include "engine/ui/Label.h"
#include "model/records/DCrazyLobby.h"
#include "panels/modes/world/list/ChapterPage.h"

class CrazyWorldList;

class PanelCrazyWorld : public ChapterPage {
public:
    void Init();
    /// `onOpen` runs once the list is set up.
    void Init(int focusChapterID, Action onOpen);

    void GoToChapter(int chapterID);
    /// Tells the lobby which chapter it is on now.
    void Close() override;

    static void Describe(auto& d) {
        ChapterPage::Describe(d);
        d.Field("crazyWorldList", &PanelCrazyWorld::crazyWorldList);
        d.Field("lblAmtStar", &PanelCrazyWorld::lblAmtStar);
    }

    Ref<CrazyWorldList> crazyWorldList;
    Ref<engine::Label> lblAmtStar;  // the player's, in all
};
