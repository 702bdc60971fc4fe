/*
 * Supplies the chapter row with the adventure's records, its two tap events and the way to a
 * chosen chapter, which leads through the panel. Init has to come first, as it stores that panel
 * and fills the row.
 */
#include "panels/modes/world/list/StageWorldList.h"

#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "panels/modes/world/list/ItemStageWorld.h"
#include "panels/modes/world/list/PanelStageWorld.h"
#include "storage/tables/Tables.h"

namespace {

constexpr float UnlockSoundDelay = 1.1f;  // seconds

ScrollViewBase::DataList ChapterRecords(const DAdventureLobby& adventure) {
    ScrollViewBase::DataList records;
    for (int chapter = 1; chapter <= adventure.chapterLimit; ++chapter) {
        // The id is the index in the list, one less than the chapter's number.
        const auto record = std::make_shared<ItemStageWorld::Data>(chapter - 1);
        record->chapterID = chapter;
        record->chapterName = TableStage::instance().GetChapterInfo(chapter).chapterName;
        record->starNum = adventure.GetChapterStar(chapter);
        record->open = chapter <= adventure.openedChapterId;
        records.push_back(record);
    }
    // Takes the next free id: with a limit of 20 the chapters have ids 0 to 19 and this card has
    // 20.
    const auto more = std::make_shared<ItemStageWorld::Data>(adventure.chapterLimit);
    more->notReady = true;
    records.push_back(more);
    return records;
}

}  // namespace

void StageWorldList::Init(Ref<PanelStageWorld> panel) {
    panelStageWorld_ = panel;
    Show("Scene/PanelItems/ItemStageWorld", ChapterRecords(*G.LOBBY_ADV), G.chapterId);
}

void StageWorldList::PlayUnlockAct(Action onEnd) {
    const Ref<ItemStageWorld> card = CardOf(G.chapterId).As<ItemStageWorld>();
    // Without a card in sight there is nothing to play, so the caller is released at once.
    if (!card) return onEnd();
    // Runs beside the card's own delay of 0.5 seconds, so the sound comes 0.6 seconds after the
    // fireworks start.
    After(engine::Seconds(UnlockSoundDelay), [this] { unlockSfx->Play(); });
    card->PlayUnlockAct(std::move(onEnd));
}

ChapterList::TapEvents StageWorldList::tapEvents() const {
    return {PlimboEventType::CLICK_STAGE_WORLD_ITEM, PlimboEventType::CLICK_STAGE_WORLD_ITEM_LOCK};
}

void StageWorldList::GoToChapter(int chapterID) {
    panelStageWorld_->GoToChapter(chapterID);
}
