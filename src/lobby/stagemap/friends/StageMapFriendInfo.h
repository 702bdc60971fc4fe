// The portraits that float over the stages which the player's friends have cleared last.
#pragma once

#include "engine/render/Camera.h"
#include "engine/ui/Button.h"
#include "lobby/stagemap/map/LobbyStageMapBlock.h"
#include "model/CheckedPtr.h"

class DUser;

/// One portrait. It belongs to the interface, and follows a point of the world.
class StageMapFriendInfo : public Component {
public:
    /// Without a `parent` it stays where it hangs.
    void Init(Ref<Object> parent, CheckedPtr<DUser> friendInfo, Ref<Object> target, Ref<engine::Camera> targetCam);
    void OnClick_Btn();

    void OnCreated() override;
    void OnLateFrame() override;

    static void Describe(auto& d) { d.Field("btn", &StageMapFriendInfo::btn); }

    Ref<engine::Button> btn;

private:
    CheckedPtr<DUser> friendInfo_;
    Ref<Object> target_;
    Ref<engine::Camera> targetCam_;
};

/// Lives in the map, and takes its portraits along when that goes.
class StageMapFriendInfoManager : public Component {
public:
    static constexpr int FRIEND_INFO_MAX_NUM = 5;

    /// One portrait a stage, from the first stage on.
    static Ref<StageMapFriendInfoManager> Init(Ref<Object> stageMap, const StageBlocks& stageBlockList,
                                               Ref<engine::Camera> targetCam, Ref<Object> itemParent);
    void SetActive(bool enabled);

    void OnDestroyed() override;

private:
    void CreateStageMapFriendInfos(const StageBlocks& stageBlockList, Ref<engine::Camera> targetCam,
                                   Ref<Object> parent);

    std::vector<Ref<Object>> friendInfoList_;
};
