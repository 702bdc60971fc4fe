/*
 * Draws a card of the adventure and plays its unlocking. The record's open flag decides between
 * name and stars on one side and lock and condition on the other. A tap only dispatches an event,
 * which the list answers. The fireworks stay switched off until PlayUnlockAct wakes them.
 */
#include "panels/modes/world/list/ItemStageWorld.h"

#include "constants/TemplateUtil.h"
#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "model/G.h"
#include "model/events/EventCreator.h"

namespace {

constexpr float FireworksDelay = 0.5f;  // seconds

}  // namespace

void StageWorldUnlockActor::Play(float delay, Action onEnd) {
    After(engine::Seconds(delay), [this, onEnd] {
        for (const Ref<engine::ParticleSystem>& particles : particleList) particles->Play();
        // Started after the particles, because it is their end that it reports through onEnd.
        endChecker->Check(onEnd);
    });
}

void StageWorldUnlockActor::OnCreated() {
    for (const Ref<engine::ParticleSystem>& particles : particleList) particles->Stop();
}

bool ItemStageWorld::IsCurChapter() const {
    return IsSame(G.chapterId);
}

void ItemStageWorld::PlayUnlockAct(Action onEnd) {
    // OnCreated switched this object off, so it has to be woken before its particles can show.
    unlockActor->object().SetActive(true);
    unlockActor->Play(FireworksDelay, std::move(onEnd));
}

void ItemStageWorld::OnClick_Card() {
    // Sends the record's id, not the chapter's number: chapter 5 has id 4.
    G.DispatchEvent(dataAs<Data>().open ? EventCreator::ClickStageWorldItem(GetDataID())
                                        : EventCreator::ClickStageWorldItemLock(GetDataID()));
}

void ItemStageWorld::OnCreated() {
    ChapterCard::OnCreated();
    unlockActor->object().SetActive(false);
}

void ItemStageWorld::ShowChapter() {
    const Data& chapter = dataAs<Data>();
    ShowPicture(TemplateUtil::GetAdventureWorldImg(chapter.chapterID), "lobbykit/adventure", chapter.open);
    lockObj->SetActive(!chapter.open);
    starObj->SetActive(chapter.open);
    nameLabel->SetText(Format(Localization2::Get("@AD_0404"), chapter.chapterID));
    lblChapterName->object().SetActive(chapter.open);
    lblChapterName->SetText(chapter.chapterName);
    starNumLabel->SetText(fmt::format("{} / {}", chapter.starNum, MAX_STAR));
    condition->SetActive(!chapter.open);
    // Names the chapter before this one, so locked chapter 5 shows 4. The colour markup wraps the
    // number alone.
    conditionText->SetText(Format(Localization2::Get("@AD_0159"), fmt::format("[F3E52C]{}[-]", chapter.chapterID - 1)));
}
