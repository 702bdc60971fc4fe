/*
 * Switches a card between a chapter and the closing promise, and handles its focus, movement and
 * selection. SetData resets the common parts before ShowChapter fills in the rest, and it ends by
 * taking the focus away.
 */
#include "panels/modes/world/list/ChapterCard.h"

#include "storage/ResourceAssetProvider.h"

namespace {

constexpr Color Silhouette{0.06f, 0.1f, 0.4f, 0.8f};  // pure black would be a hole in the sky

void Replay(engine::Tweener& tween) {
    // Without the reset, a tween that had reached its end would have nothing left to play.
    tween.ResetToBeginning();
    tween.PlayForward();
}

}  // namespace

void ChapterCard::SetData(ScrollViewItemBase::Data record) {
    ScrollViewItemBase::SetData(std::move(record));
    const bool isChapter = !dataAs<Data>().notReady;
    ready->SetActive(isChapter);
    notReady->SetActive(!isChapter);
    chapterNotReady->SetActive(!isChapter);
    // ShowChapter doesn't run for the closing card, so the lock is cleared here.
    lockObj->SetActive(false);
    curChapterMarkWhenFocus->SetActive(isChapter && IsCurChapter());
    if (isChapter) ShowChapter();
    SetFocus(false);
}

void ChapterCard::SetFocus(bool focus) {
    focusInfo().SetActive(focus);
    curChapterMarkWhenFocusOut->SetActive(!focus && IsCurChapter());
    if (!focus) return;
    Replay(*tweenScaleForFocus);
    Replay(*tweenAlphaForFocus);
}

void ChapterCard::MoveVisual(float moveX) {
    ScrollViewItemBase::MoveVisual(moveX);
    // Measured from the stored centre, so moves don't add up: 30 and then 10 leaves the collider
    // at 10.
    coll->SetCenter(colliderOriginCenter_ + Vec3(moveX, 0, 0));
}

void ChapterCard::PlayAct_Select(Action onEnd) {
    tweenScaleClick->onFinished.Set(std::move(onEnd));
    Replay(*tweenScaleClick);
    vfxSelect->SetActive(true);
}

void ChapterCard::OnCreated() {
    tweenScaleClick->SetEnabled(false);
    colliderOriginCenter_ = coll->center();
}

void ChapterCard::ShowPicture(const std::string& name, const std::string& folder, bool isOpen) {
    Zelkin::ResourceAssetProvider::SetTexture(textureMap, name, folder);
    textureMap->color = isOpen ? engine::White : Silhouette;
}
