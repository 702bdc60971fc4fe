/*
 * Runs a scrolling row of chapter cards with one of them in focus. Show fills the row, and the
 * focus callback then records the card in the middle, which the arrows, the dots and the tap
 * handlers go by. Taps come back as events that carry a record's id: a card off the middle is
 * scrolled to, while an open one already there plays its act before the subclass is told to go to
 * the chapter.
 */
#include "panels/modes/world/list/ChapterList.h"

#include "model/G.h"
#include "model/events/Payloads.h"
#include "ui/PopupControl.h"

namespace {

constexpr float DragPause = 0.3f;  // seconds after a step, so that a touch does not catch the glide

// Gives -1 when no record has the chapter. The cast is to a reference, so a record of another type
// throws instead of being skipped.
int IndexOfChapter(const ScrollViewBase::DataList& records, int chapterID) {
    const auto found = std::ranges::find(records, chapterID, [](const ScrollViewBase::Data& record) {
        return dynamic_cast<const ChapterCard::Data&>(*record).chapterID;
    });
    return found == records.end() ? -1 : static_cast<int>(found - records.begin());
}

}  // namespace

void ChapterList::OnCreated() {
    btnPrev->onClick.Set({this, &ChapterList::OnClick_Prev});
    btnNext->onClick.Set({this, &ChapterList::OnClick_Next});
    if (!G.ED) return;
    G.ED->AddEventListener(tapEvents().open, this, &ChapterList::OnOpenCardTapped);
    G.ED->AddEventListener(tapEvents().locked, this, &ChapterList::OnLockedCardTapped);
}

void ChapterList::OnDestroyed() {
    // Undoes OnCreated pair by pair, so tapEvents must give the same two events both times.
    if (!G.ED) return;
    G.ED->RemoveEventListener(tapEvents().open, this, &ChapterList::OnOpenCardTapped);
    G.ED->RemoveEventListener(tapEvents().locked, this, &ChapterList::OnLockedCardTapped);
}

void ChapterList::Show(const std::string& cardTemplate, DataList records, int chapterID) {
    // The count and the callback are set before Init, so that a focus reported during it finds
    // both ready.
    focusNavi->Init(std::ssize(records));
    onFocusItem = {this, &ChapterList::OnFocusItem};
    // Looked up before the records are moved away in the next call.
    const int index = IndexOfChapter(records, chapterID);
    ScrollViewBase::Init(cardTemplate, std::move(records), index, true);
}

Ref<ChapterCard> ChapterList::CardOf(int chapterID) const {
    for (const Ref<ScrollViewItemBase>& each : itemList) {
        if (const Ref<ChapterCard> card = each.As<ChapterCard>(); card->IsSame(chapterID)) return card;
    }
    return nullptr;
}

void ChapterList::OnFocusItem(ScrollViewItemBase& item) {
    // The card is asked, not the id: one that was dragged out of sight and back has been filled anew.
    ChapterCard& card = dynamic_cast<ChapterCard&>(item);
    if (card.hasFocus()) return;
    // Still -1 until the first focus, so the sounds are set up once, with the cards that exist by
    // then.
    if (curFocusDataID == -1) StartDragSounds(card.object());
    curFocusDataID = card.GetDataID();
    curFocusChapterID = card.GetChapterID();
    for (const Ref<ScrollViewItemBase>& each : itemList) each.As<ChapterCard>()->SetFocus(each == &item);

    // With 5 records, id 0 hides the back arrow and id 4 the forward one. Step checks no range
    // itself and relies on this.
    btnPrev->object().SetActive(curFocusDataID > 0);
    btnNext->object().SetActive(curFocusDataID < recordCount() - 1);
    focusNavi->SetFocus(curFocusDataID);
}

void ChapterList::StartDragSounds(Object& focused) {
    std::vector<Ref<Object>> cards;
    for (const Ref<ScrollViewItemBase>& each : itemList) cards.emplace_back(&each->object());
    dragSoundPlayer->Init(std::move(cards), &focused);
    dragSoundPlayer->Play();
}

void ChapterList::OnOpenCardTapped(const EUIEvent& event) {
    if (event.id != curFocusDataID) return CenterOn(event.id);
    // Blocks input while the act plays; the callback below must lift it again.
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    itemSelectSfx->Play();
    // The chapter is copied into the callback, so a later change of focus cannot alter the choice.
    // The block is lifted only after GoToChapter has run.
    CardOf(curFocusChapterID)->PlayAct_Select({this, [this, chapter = curFocusChapterID] {
                                                   GoToChapter(chapter);
                                                   PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
                                               }});
}

void ChapterList::OnLockedCardTapped(const EUIEvent& event) {
    if (event.id != curFocusDataID) CenterOn(event.id);
}

void ChapterList::Step(int by) {
    dragPanel->SetActive(false);
    // An earlier step's timer would switch dragging back on too soon. With steps at 0 and 0.2
    // seconds, it returns at 0.5, not at 0.3.
    dragPause_.Stop();
    dragPause_ = After(engine::Seconds(DragPause), [this] { dragPanel->SetActive(true); });
    CenterOn(curFocusDataID + by);
}
