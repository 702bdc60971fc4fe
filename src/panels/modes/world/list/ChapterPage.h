// What both pages have in common on which the player picks a chapter. The lobby builds the chosen one's map, and the
// page closes once that stands.
#pragma once

#include "engine/ui/Tweeners.h"
#include "ui/BasePanel.h"

struct EUIEvent;

class ChapterPage : public BasePanel {
public:
    void Close() override { DestroyWithTween(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &ChapterPage::btnClose);
        d.Field("focusTween", &ChapterPage::focusTween);
    }

    Ref<engine::Button> btnClose;
    Ref<engine::TweenScale> focusTween;  // replayed whenever another card passes the middle

protected:
    void InitPanel() override;
    /// `mapBuilt` is what the lobby sends when the map stands. `onOpen` runs once the page has slid in.
    void Open(PlimboEventType mapBuilt, Action onOpen);

private:
    void OnMapBuilt(const EUIEvent&);
    void OnChapterPassed(const EUIEvent&);
};
