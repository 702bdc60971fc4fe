/*
 * Opens parts of the chapter list that need more than a tap: its last card, two popups and a
 * ranking filled with made-up friends. The card and the ranking work on the popup that is on top,
 * so a suitable page must be open first.
 */
#include "Opener.h"
#include "engine/assets/Templates.h"
#include "model/G.h"
#include "model/records/DFriend.h"
#include "panels/modes/world/list/PanelStageWorld.h"
#include "panels/modes/world/list/StageWorldList.h"
#include "panels/modes/world/notices/ChapterNotices.h"
#include "panels/modes/world/notices/PanelUpdateSoon.h"
#include "panels/modes/world/ranking/AdvStageRank.h"
#include "ui/PopupControl.h"

namespace ChapterOpeners {

using namespace PopupControl;
using Words = const std::string&;

const Opener lastCard("lastChapterCard", [](Words) {
    const Ref<StageWorldList> list = GetTopPopup().As<PanelStageWorld>()->stageWorldList;
    // The list centres by data id, not by position, and must not be empty, since back() is read.
    list->CenterOnDirectly(list->itemDataList.back()->dataID);
});

const Opener updateSoon("updateSoon", [](Words) { OpenPopup<PanelUpdateSoon>(TYPE_POPUP::UpdateSoon)->Init(); });

const Opener advOpen("advOpen", [](Words) {
    const auto panel = CreatePopup(TYPE_POPUP::none, "Scene/Panels/Lobby/PanelAdvOpen", true).As<PanelAdvOpen>();
    panel->Init(2, {panel.get(), &PanelAdvOpen::CloseOnly});
});

/// Borrows the page that is open, in place of its body.
const Opener stageRank("stageRank", [](Words) {
    List ranks;
    for (int rank = 0; const char* name : {"Turbo Turnip", "부릉부릉"}) {
        // The friend's uid is set to the same name as the row's uid below, so the two can be
        // matched.
        G.FRIENDS->AddByPlatform(name, name, "", 0, 0, 0, true)->uid = name;
        // Braces evaluate from left to right, so rank is already raised when it divides: the
        // scores are 184200 for rank 1 and 92100 for rank 2.
        ranks.Add(Dict{{"uid", name}, {"nick", name}, {"adv_rank", ++rank}, {"adv_score", 184'200 / rank}});
    }
    const Ref<Object> body = GetTopPopup()->object().FindBelow("Body");
    body->SetActive(false);
    // The widget becomes a sibling of the body; as its child it would be hidden along with it.
    const Ref<Object> widget = engine::Templates::Load("Scene/Widgets/AdvStageRank")->Instantiate(body->parent());
    widget->Get<AdvStageRank>()->Init(ranks, Dict{{"adv_rank", 9}, {"adv_score", 41'300}});
});

}  // namespace ChapterOpeners
