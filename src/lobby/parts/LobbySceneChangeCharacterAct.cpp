#include "lobby/parts/LobbySceneChangeCharacterAct.h"

#include "engine/animation/Tweens.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"

void LobbySceneChangeCharacterAct::Init() {
    using enum PlimboEventType;
    const auto listen = [this](PlimboEventType type, auto listener) {
        G.ED->AddEventListener<EUIEvent>(type, {this, listener});
    };
    listen(CREATE_LOBBY_PLIMBO, [this](const EUIEvent& event) { OnCreateModel(event, &Data::plimbo); });
    listen(CREATE_LOBBY_PET, [this](const EUIEvent& event) { OnCreateModel(event, &Data::pet); });
    listen(CHANGE_LOBBY_SCENE, &LobbySceneChangeCharacterAct::OnChangeLobbyScene);
}

void LobbySceneChangeCharacterAct::OnCreateModel(const EUIEvent& event, Figure Data::*figure) {
    Data& data = dataList_[event.lobbySceneType];
    data.*figure = {.model = event.objTF};
    if (event.lobbySceneType != curLobbySceneType_) data.SetActive(false);
}

void LobbySceneChangeCharacterAct::OnChangeLobbyScene(const EUIEvent& event) {
    const LobbySceneType part = event.lobbySceneType;
    if (part == curLobbySceneType_ || !dataList_.contains(part)) return;
    for (auto& [each, data] : dataList_) {
        data.plimbo.Land();
        data.pet.Land();
        data.SetActive(each == part);
    }
    if (std::exchange(curLobbySceneType_, part) == LobbySceneType::None) return;  // the lobby opens at rest
    dataList_[part].plimbo.Fall();
    dataList_[part].pet.Fall();
}

void LobbySceneChangeCharacterAct::Figure::Fall() {
    if (!model) return;
    restingHeight = model->position().y;  // on a map it changes from block to block
    model->SetPosition(model->position() + engine::Up * FALL_HEIGHT);
    fall = engine::Tweens::MoveAxis(*model, 1, restingHeight, FALL_DURATION).SetEase(engine::Ease::outBounce);
}

void LobbySceneChangeCharacterAct::Figure::Land() {
    if (!model || !fall.isPlaying()) return;
    fall.Kill();
    model->SetPosition(engine::WithY(model->position(), restingHeight));
}

void LobbySceneChangeCharacterAct::Data::SetActive(bool active) const {
    if (plimbo.model) plimbo.model->SetActive(active);
    if (pet.model) pet.model->SetActive(active);
}
