// Takes the touches that no widget has taken, for the turning of the camera and for the part on show. Until the camera
// can turn they go nowhere.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

class LobbySceneMgrBase;
class SceneLobby;

class LobbyTouches : public Component {
public:
    void OnCreated() override;

    static void Describe(auto& d) {
        d.Operation("OnPress", &LobbyTouches::OnPress);
        d.Operation("OnClick", &LobbyTouches::OnClick);
        d.Operation("OnDrag", &LobbyTouches::OnDrag);
    }

private:
    void OnPress(bool isDown);
    void OnClick();
    void OnDrag(Vec2 pixels);
    Ref<LobbySceneMgrBase> currentPart() const;

    Ref<SceneLobby> lobby_;
};
