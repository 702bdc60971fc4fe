/*
 * Registers the lobby's object as the receiver of leftover touches and passes them on. Presses go
 * to the scene changer and the current part, clicks to the part alone, drags to the scene changer
 * alone.
 */
#include "lobby/scene/LobbyTouches.h"

#include "engine/ui/Touches.h"
#include "lobby/parts/LobbyCrazyMgr.h"
#include "lobby/parts/LobbyHomeMgr.h"
#include "lobby/parts/LobbyRaceMgr.h"
#include "lobby/parts/LobbySceneChanger.h"
#include "lobby/scene/SceneLobby.h"
#include "lobby/stagemap/LobbyStageMgr.h"

void LobbyTouches::OnCreated() {
    lobby_ = object().Get<SceneLobby>();
    engine::Touches::SetFallThrough(&object());
}

void LobbyTouches::OnPress(bool isDown) {
    // Empty until the start-up has reached its `SceneChanger` step.
    if (!lobby_->sceneChanger) return;
    lobby_->sceneChanger->OnPress(isDown);
    if (const auto part = currentPart()) part->OnPress(engine::Touches::position(), isDown);
}

void LobbyTouches::OnClick() {
    if (const auto part = currentPart()) part->OnClick(engine::Touches::position());
}

void LobbyTouches::OnDrag(Vec2 pixels) {
    if (lobby_->sceneChanger) lobby_->sceneChanger->OnDrag(pixels);
}

// Empty when no part is current or its manager has not been created yet, so callers test the
// result.
Ref<LobbySceneMgrBase> LobbyTouches::currentPart() const {
    switch (lobby_->curSceneType) {
        case LobbySceneType::Home: return lobby_->HomeMgr;
        case LobbySceneType::Stage: return lobby_->StageMgr;
        case LobbySceneType::Crazy: return lobby_->CrazyMgr;
        case LobbySceneType::Race: return lobby_->RaceMgr;
        default: return {};
    }
}
