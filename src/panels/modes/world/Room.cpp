/*
 * Registers the components of the chapter screens with the engine, grouped as the stage list, the
 * crazy list, the ranking and the notices. Only concrete classes are named: ItemCrazyWorld is
 * here, but its abstract base ChapterCard is not. A new component of these screens belongs in the
 * matching group.
 */
#include "Rooms.h"
#include "panels/modes/world/crazy/CrazyWorldList.h"
#include "panels/modes/world/crazy/ItemCrazyWorld.h"
#include "panels/modes/world/crazy/PanelCrazyWorld.h"
#include "panels/modes/world/list/ItemStageWorld.h"
#include "panels/modes/world/list/PanelStageWorld.h"
#include "panels/modes/world/list/StageWorldList.h"
#include "panels/modes/world/notices/ChapterNotices.h"
#include "panels/modes/world/notices/PanelUpdateSoon.h"
#include "panels/modes/world/ranking/AdvStageRank.h"

void Rooms::WorldLists() {
    engine::RegisterComponents<PanelStageWorld, StageWorldList, ItemStageWorld, StageWorldUnlockActor,
                               FocusStageNavigation>();
    engine::RegisterComponents<PanelCrazyWorld, CrazyWorldList, ItemCrazyWorld>();
    engine::RegisterComponents<AdvStageRank, ItemAdvStageRank, ItemStageRank>();
    engine::RegisterComponents<PanelUpdateSoon, PanelAdvOpen, PanelOpenChapterAll, PanelSendRace2Msg>();
}
