#include "panels/modes/world/list/ItemStageWorld.h"

#include "constants/TemplateUtil.h"
#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "storage/ResourceAssetProvider.h"

namespace {

constexpr float FireworksDelay = 0.5f;                // seconds
constexpr Color Silhouette{0.06f, 0.1f, 0.4f, 0.8f};  // pure black would be a hole in the sky

void Replay(engine::Tweener& tween) {
    tween.ResetToBeginning();
    tween.PlayForward();
}

}  // namespace

void StageWorldUnlockActor::Play(float delay, Action onEnd) {
    After(engine::Seconds(delay), [this, onEnd] {
        for (const Ref<engine::ParticleSystem>& particles : particleList) particles->Play();
        endChecker->Check(onEnd);
    });
}

void StageWorldUnlockActor::OnCreated() {
    for (const Ref<engine::ParticleSystem>& particles : particleList) particles->Stop();
}

void ItemStageWorld::SetData(ScrollViewItemBase::Data record) {
    ScrollViewItemBase::SetData(std::move(record));
    const bool isChapter = !realData().notReady;
    ready->SetActive(isChapter);
    notReady->SetActive(!isChapter);
    chapterNotReady->SetActive(!isChapter);
    lockObj->SetActive(isChapter && !realData().open);
    starObj->SetActive(realData().open);
    if (isChapter) ShowChapter(realData());
    SetFocus(false);
}

void ItemStageWorld::SetFocus(bool focus) {
    objItemInfo->SetActive(focus);
    curChapterMarkWhenFocusOut->SetActive(!focus && IsCurChapter());
    if (!focus) return;
    Replay(*tweenScaleForFocus);
    Replay(*tweenAlphaForFocus);
}

bool ItemStageWorld::IsCurChapter() const {
    return IsSame(G.chapterId);
}

void ItemStageWorld::MoveVisual(float moveX) {
    ScrollViewItemBase::MoveVisual(moveX);
    coll->SetCenter(colliderOriginCenter_ + Vec3(moveX, 0, 0));
}

void ItemStageWorld::PlayUnlockAct(Action onEnd) {
    unlockActor->object().SetActive(true);
    unlockActor->Play(FireworksDelay, std::move(onEnd));
}

void ItemStageWorld::PlayAct_Select(Action onEnd) {
    tweenScaleClick->onFinished.Set(std::move(onEnd));
    Replay(*tweenScaleClick);
    vfxSelect->SetActive(true);
}

void ItemStageWorld::OnClick_Card() {
    G.DispatchEvent(realData().open ? EventCreator::ClickStageWorldItem(GetDataID())
                                    : EventCreator::ClickStageWorldItemLock(GetDataID()));
}

void ItemStageWorld::OnCreated() {
    unlockActor->object().SetActive(false);
    tweenScaleClick->SetEnabled(false);
    colliderOriginCenter_ = coll->center();
}

void ItemStageWorld::ShowChapter(const Data& chapter) {
    Zelkin::ResourceAssetProvider::SetTexture(textureMap, TemplateUtil::GetAdventureWorldImg(chapter.chapterID),
                                              "lobbykit/adventure");
    textureMap->color = chapter.open ? engine::White : Silhouette;
    curChapterMarkWhenFocus->SetActive(IsCurChapter());

    nameLabel->SetText(Format(Localization2::Get("@AD_0404"), chapter.chapterID));
    lblChapterName->object().SetActive(chapter.open);
    lblChapterName->SetText(chapter.chapterName);
    starNumLabel->SetText(fmt::format("{} / {}", chapter.starNum, MAX_STAR));
    condition->SetActive(!chapter.open);
    conditionText->SetText(Format(Localization2::Get("@AD_0159"), fmt::format("[F3E52C]{}[-]", chapter.chapterID - 1)));
}
