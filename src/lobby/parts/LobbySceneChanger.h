// Turns the lobby's camera from part to part, by a drag or by the navigation bar, and says which part is current.
// The parts stand in a ring; the camera goes round it on the outside and looks inwards.
#pragma once

#include "lobby/parts/LobbySceneMgrBase.h"
#include "model/events/Payloads.h"

#include <array>

class SceneLobby;

class LobbySceneChanger : public Component {
public:
    static constexpr float ROTATION_STRENGTH = 20;

    /// Once all five managers exist.
    void Init(Ref<SceneLobby> lobbyScene, LobbySceneType lobbySceneType);

    /// Only the camera: `ChangeScene` makes the part current.
    void RotateToScene(LobbySceneType sceneType, bool immediately);
    void ChangeScene(LobbySceneType sceneType);
    LobbySceneType curSceneType() const { return curSceneType_; }

    // Touches that no widget takes.
    void OnPress(bool isDown);
    void OnDrag(Vec2 delta);

    void OnFrame() override;

private:
    static constexpr int PartCount = 4;

    void OnClick_LobbyNav(const EUIEvent& event);
    void OnClick_PrevLobbyScene(const EUIEvent&);
    void OnClick_NextLobbyScene(const EUIEvent&);
    void OnEndOpeningWholePopup(const EUIEvent&);
    void OnStartClosingWholePopup(const EUIEvent&);

    void Grab();
    void Release();
    void RotateToSceneByNav(int targetSceneIdx, bool toRight);
    void SetActive(LobbySceneType sceneType);

    int GetNextSceneIndex() const { return (curSceneIndex_ + 1) % PartCount; }
    int GetPrevSceneIndex() const { return (curSceneIndex_ + PartCount - 1) % PartCount; }
    /// Unsigned degrees from where the camera looks now.
    float AngleTo(int sceneIdx) const;
    bool IsCamRightOfScene(int sceneIdx) const;
    /// The yaw that faces the part after the shortest turn.
    float GetAngleForLookingAtScene(int sceneIdx) const;

    void Rotate(float targetAngle, bool immediately);
    Routine RotateCam();
    void SetAngle(float angle);

    std::array<Ref<LobbySceneMgrBase>, PartCount + 1> lobbySceneMgrList_;  // by `LobbySceneType`
    std::array<Ref<Object>, PartCount> sceneCenterList_;
    Ref<Object> camPivot_;
    Ref<Object> camTF_;

    float targetAngle_ = 0;  // degrees of yaw, never wrapped
    float curAngle_ = 0;
    engine::RoutineHandle turn_;

    int curSceneIndex_ = 0;  // the current part, or the one that a press has found the camera at
    LobbySceneType curSceneType_ = LobbySceneType::None;
    double pressDownTime_ = 0;
};
