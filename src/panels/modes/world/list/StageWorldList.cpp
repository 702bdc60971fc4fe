#include "panels/modes/world/list/StageWorldList.h"

#include "model/records/DAdventureLobby.h"
#include "panels/modes/world/list/ItemStageWorld.h"
#include "panels/modes/world/list/PanelStageWorld.h"
#include "storage/tables/Tables.h"
#include "ui/PopupControl.h"

namespace {

constexpr float UnlockSoundDelay = 1.1f;  // seconds
constexpr float DragPause = 0.3f;         // after a step, so that a touch does not catch the glide

ScrollViewBase::DataList ChapterRecords(const DAdventureLobby& adventure) {
    ScrollViewBase::DataList records;
    for (int chapter = 1; chapter <= adventure.chapterLimit; ++chapter) {
        const auto record = std::make_shared<ItemStageWorld::Data>(chapter - 1);
        record->chapterID = chapter;
        record->chapterName = TableStage::instance().GetChapterInfo(chapter).chapterName;
        record->starNum = adventure.GetChapterStar(chapter);
        record->open = chapter <= adventure.openedChapterId;
        records.push_back(record);
    }
    const auto more = std::make_shared<ItemStageWorld::Data>(adventure.chapterLimit);
    more->notReady = true;
    records.push_back(more);
    return records;
}

}  // namespace

void StageWorldList::Init(Ref<PanelStageWorld> panel) {
    panelStageWorld_ = panel;
    DataList records = ChapterRecords(*G.LOBBY_ADV);
    focusNavi->Init(std::ssize(records));
    onFocusItem = {this, &StageWorldList::OnFocusItem};
    const bool isListed = G.chapterId >= 1 && G.chapterId <= G.LOBBY_ADV->chapterLimit;
    ScrollViewBase::Init("Scene/PanelItems/ItemStageWorld", std::move(records), isListed ? G.chapterId - 1 : -1, true);
}

void StageWorldList::PlayUnlockAct(Action onEnd) {
    const Ref<ItemStageWorld> card = CardOf(G.chapterId);
    if (!card) return onEnd();
    After(engine::Seconds(UnlockSoundDelay), [this] { unlockSfx->Play(); });
    card->PlayUnlockAct(std::move(onEnd));
}

void StageWorldList::OnCreated() {
    btnPrev->onClick.Set({this, &StageWorldList::OnClick_Prev});
    btnNext->onClick.Set({this, &StageWorldList::OnClick_Next});
    if (!G.ED) return;
    G.ED->AddEventListener(PlimboEventType::CLICK_STAGE_WORLD_ITEM, this, &StageWorldList::OnOpenCardTapped);
    G.ED->AddEventListener(PlimboEventType::CLICK_STAGE_WORLD_ITEM_LOCK, this, &StageWorldList::OnLockedCardTapped);
}

void StageWorldList::OnDestroyed() {
    if (!G.ED) return;
    G.ED->RemoveEventListener(PlimboEventType::CLICK_STAGE_WORLD_ITEM, this, &StageWorldList::OnOpenCardTapped);
    G.ED->RemoveEventListener(PlimboEventType::CLICK_STAGE_WORLD_ITEM_LOCK, this, &StageWorldList::OnLockedCardTapped);
}

void StageWorldList::OnFocusItem(ScrollViewItemBase& item) {
    // The card is asked, not the id: one that was dragged out of sight and back has been filled anew.
    ItemStageWorld& card = dynamic_cast<ItemStageWorld&>(item);
    if (card.hasFocus()) return;
    if (curFocusDataID == -1) StartDragSounds(card.object());
    curFocusDataID = card.GetDataID();
    curFocusChapterID = card.GetChapterID();
    for (const Ref<ScrollViewItemBase>& each : itemList) each.As<ItemStageWorld>()->SetFocus(each == &item);

    btnPrev->object().SetActive(curFocusDataID > 0);
    btnNext->object().SetActive(curFocusDataID < recordCount() - 1);
    focusNavi->SetFocus(curFocusDataID);
}

void StageWorldList::StartDragSounds(Object& focused) {
    std::vector<Ref<Object>> cards;
    for (const Ref<ScrollViewItemBase>& each : itemList) cards.emplace_back(&each->object());
    dragSoundPlayer->Init(std::move(cards), &focused);
    dragSoundPlayer->Play();
}

void StageWorldList::OnOpenCardTapped(const EUIEvent& event) {
    if (event.id != curFocusDataID) return CenterOn(event.id);
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    itemSelectSfx->Play();
    CardOf(curFocusChapterID)->PlayAct_Select([panel = panelStageWorld_, chapter = curFocusChapterID] {
        panel->GoToChapter(chapter);
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    });
}

void StageWorldList::OnLockedCardTapped(const EUIEvent& event) {
    if (event.id != curFocusDataID) CenterOn(event.id);
}

void StageWorldList::Step(int by) {
    dragPanel->SetActive(false);
    dragPause_.Stop();
    dragPause_ = After(engine::Seconds(DragPause), [this] { dragPanel->SetActive(true); });
    CenterOn(curFocusDataID + by);
}

Ref<ItemStageWorld> StageWorldList::CardOf(int chapterID) const {
    for (const Ref<ScrollViewItemBase>& each : itemList) {
        if (const Ref<ItemStageWorld> card = each.As<ItemStageWorld>(); card->IsSame(chapterID)) return card;
    }
    return nullptr;
}
