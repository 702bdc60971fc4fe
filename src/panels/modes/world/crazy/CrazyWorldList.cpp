/*
 * Builds one record for each crazy chapter of the lobby and gives them to the shared list, along
 * with the chapter to start at. The base class asks this one for its tap events and for the way to
 * a chapter, which leads back to the panel.
 */
#include "panels/modes/world/crazy/CrazyWorldList.h"

#include "model/G.h"
#include "panels/modes/world/crazy/ItemCrazyWorld.h"
#include "panels/modes/world/crazy/PanelCrazyWorld.h"
#include "storage/tables/Tables.h"

namespace {

ScrollViewBase::DataList CrazyChapterRecords(const DCrazyLobby& crazy) {
    ScrollViewBase::DataList records;
    for (const int chapter : crazy.crazyList) {
        // The number is the position in the list: three chapters get 0, 1 and 2, and the closing
        // card gets 3.
        const auto record = std::make_shared<ItemCrazyWorld::Data>(std::ssize(records));
        record->chapterID = chapter;
        record->chapterName = TableCrazy::instance().GetChapterInfo(chapter)->name();
        record->state = crazy.GetState(chapter);
        records.push_back(record);
    }
    const auto more = std::make_shared<ItemCrazyWorld::Data>(std::ssize(records));
    more->notReady = true;
    records.push_back(more);
    return records;
}

}  // namespace

void CrazyWorldList::Init(Ref<PanelCrazyWorld> panel, int chapterID) {
    panelCrazyWorld_ = panel;
    Show("Scene/PanelItems/ItemCrazyWorld", CrazyChapterRecords(*G.LOBBY_CRA), chapterID);
}

ChapterList::TapEvents CrazyWorldList::tapEvents() const {
    return {PlimboEventType::CLICK_CRAZY_WORLD_ITEM, PlimboEventType::CLICK_CRAZY_WORLD_ITEM_LOCK};
}

void CrazyWorldList::GoToChapter(int chapterID) {
    panelCrazyWorld_->GoToChapter(chapterID);
}
