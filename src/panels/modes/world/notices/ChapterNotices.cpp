/*
 * Fills a panel that announces a chapter, and sends the request of another that unlocks all
 * stages. The first leaves closing to its owner's action, which Init stores. The second shows the
 * loading popup until the server answers, and closes only on success.
 */
#include "panels/modes/world/notices/ChapterNotices.h"

#include "constants/TemplateUtil.h"
#include "core/space/SceneObjectExtensions.h"
#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "server/GSApi.h"
#include "storage/ResourceAssetProvider.h"
#include "storage/tables/Tables.h"
#include "ui/PopupControl.h"

void PanelAdvOpen::Init(int chapterID, Action onClickClose) {
    onClickClose_ = std::move(onClickClose);
    StartTweenDelay([this, chapterID] { ShowChapter(chapterID); });
}

void PanelAdvOpen::InitPanel() {
    autoStartTween = false;
    AddClick(btnClose, &PanelAdvOpen::Close);
    BasePanel::InitPanel();
}

void PanelAdvOpen::ShowChapter(int chapterID) {
    // The title takes the number of the chapter before: for chapter 5 it is 4.
    lblTitle->SetText(Format(Localization2::Get("@UI_DYN_REWARD_4"), chapterID - 1));
    lblChapterName->SetText(TableStage::instance().GetChapterInfo(chapterID).chapterName);
    const Ref<Object> island = Zelkin::ResourceAssetProvider::CreateSceneObject(
        modelPivot, TemplateUtil::GetAdventureWorldIcon(chapterID), "lobbykit/adventure");
    // The texts are already set, so without a model the panel still names the chapter.
    if (!island) return;
    island->SetLocalPosition({});
    // The identity rotation, with w first.
    island->SetLocalRotation({1, 0, 0, 0});
    island->SetLocalScale(Vec3(1));
    // Puts the island on its pivot's layer, so that the same cameras draw it.
    SceneObjectExtensions::SetLayer(*island, modelPivot->layer);
}

void PanelOpenChapterAll::OnClick_Open() {
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl().UnlockAllStage({this, &PanelOpenChapterAll::OnOpened},
                                 [](TYPE_ERROR_MSG) { PopupControl::ToggleMiniLoadingPopup(false); });
}

void PanelOpenChapterAll::OnOpened(const Dict&) {
    PopupControl::ToggleMiniLoadingPopup(false);
    Close();
}
