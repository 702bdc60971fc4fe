/*
 * Shows friends as portraits over the map's stages. The manager walks the stages in order, picks
 * one friend for each stage where somebody stands, and creates a portrait that follows the stage's
 * block on the screen. The manager hangs below the map while the portraits hang in the interface,
 * so it keeps a list of them to switch them and to remove them with the map.
 */
#include "lobby/stagemap/friends/StageMapFriendInfo.h"

#include "engine/ui/Touches.h"
#include "model/G.h"
#include "model/records/DFriend.h"
#include "panels/social/friends/PanelFriendInfo.h"
#include "storage/ResourceAssetProvider.h"
#include "ui/ingame/coach/FocusMarks.h"
#include "ui/widgets/ProfilePictureSetter.h"

void StageMapFriendInfo::Init(Ref<Object> parent, CheckedPtr<DUser> friendInfo, Ref<Object> target,
                              Ref<engine::Camera> targetCam) {
    friendInfo_ = friendInfo;
    target_ = target;
    targetCam_ = targetCam;
    if (parent) object().SetParent(parent, engine::Keep::localPose);
    object().Get<ProfilePictureSetter>()->Set(*friendInfo_);
}

void StageMapFriendInfo::OnClick_Btn() {
    PanelFriendInfo::Open(*friendInfo_);
}

void StageMapFriendInfo::OnCreated() {
    // Without its button a portrait still shows and follows its stage, but cannot be tapped.
    if (!btn) return Log::Error("btn is null");
    btn->onClick.Set({this, &StageMapFriendInfo::OnClick_Btn});
    btn->forwardTo = engine::Touches::fallThrough();  // a drag that begins here still turns the lobby
}

// Late, so that the camera has turned.
void StageMapFriendInfo::OnLateFrame() {
    // Placed anew each frame, because the point on the screen changes with the camera even while
    // the stage stands still.
    if (target_) FocusMarks::SetPos(object(), *targetCam_, *target_);
}

Ref<StageMapFriendInfoManager> StageMapFriendInfoManager::Init(Ref<Object> stageMap, const StageBlocks& stageBlockList,
                                                               Ref<engine::Camera> targetCam, Ref<Object> itemParent) {
    // As a child of the map, the manager is destroyed with it, and that is what sets off
    // OnDestroyed.
    const auto manager = Object::Create("StageMapFriendInfos", stageMap)->Add<StageMapFriendInfoManager>();
    manager->CreateStageMapFriendInfos(stageBlockList, targetCam, itemParent);
    return manager;
}

void StageMapFriendInfoManager::SetActive(bool enabled) {
    for (const Ref<Object>& portrait : friendInfoList_) portrait->SetActive(enabled);
}

void StageMapFriendInfoManager::OnDestroyed() {
    for (const Ref<Object>& portrait : friendInfoList_) {
        // The portraits hang under another parent than the map and would outlive it. One that is
        // already gone is skipped.
        if (portrait) portrait->Destroy();
    }
}

void StageMapFriendInfoManager::CreateStageMapFriendInfos(const StageBlocks& stageBlockList,
                                                          Ref<engine::Camera> targetCam, Ref<Object> parent) {
    const std::vector<DFriend::User> friends = G.FRIENDS->GetGameUsers();
    for (const Ref<LobbyStageMapBlock>& block : stageBlockList) {
        // Takes the first friend in the list whose last cleared stage is this one. With friends on
        // stages 7, 7 and 9, stage 7 shows the first of the two and stage 9 the third.
        const auto there =
            std::ranges::find(friends, block->StageID, [](const auto& each) { return each->finalClearedStageId; });
        if (there == friends.end()) continue;

        const Ref<Object> portrait = Zelkin::ResourceAssetProvider::CreateSceneObject("LobbyKit/UI/StageMapFriendInfo");
        portrait->Get<StageMapFriendInfo>()->Init(parent, *there, &block->object(), targetCam);
        friendInfoList_.push_back(portrait);
        // The stages come in ascending order, so when there are too many, those furthest along the
        // path go without a portrait.
        if (std::ssize(friendInfoList_) == FRIEND_INFO_MAX_NUM) return;
    }
}
