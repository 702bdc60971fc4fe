// A run of the first crazy chapter, on a map of the test's own, after so many cleared stages of it.
#pragma once

#include "engine/ui/Label.h"
#include "model/records/DCrazyLobby.h"
#include "panels/modes/result/crazy/PanelGameClearCrazy.h"
#include "panels/modes/result/crazy/PanelGameFailCrazy.h"
#include "play/Runs.h"

struct CrazyRun : StageRun {
    explicit CrazyRun(const SmallMap& map, int cleared = 0, const std::string& boost = "000",
                      PlimboEventType first = GAME_START)
        : StageRun(map, {.stage = 20011 + cleared, .boost = boost}, first) {}

    /// The result's panel, once its ceremony waits for nothing more than a way out.
    template <class Panel>
    Ref<Panel> WatchTheResult() {
        Ref<Panel> panel;
        const auto isOver = [&] {
            panel = engine::Scene::FindComponent<Panel>();
            if (panel && panel->isTweenCompleted() && !panel->resultAct->IsActing()) panel->resultAct->OnClick_Skip();
            return panel && panel->isActEnd();
        };
        EXPECT_TRUE(Until(isOver));
        return panel;
    }
};
