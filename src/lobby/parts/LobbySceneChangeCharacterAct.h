// Each part of the lobby has its own copy of the player's car and pet. This shows only those of the current part, and
// lets them drop in when the player turns to it. It sits on the lobby object.
#pragma once

#include "engine/animation/Tween.h"
#include "engine/object/Object.h"
#include "model/events/Payloads.h"

#include <map>

class LobbySceneChangeCharacterAct : public Component {
public:
    static constexpr float FALL_DURATION = 0.35f;  // seconds
    static constexpr float FALL_HEIGHT = 3;

    /// Before any part makes its models.
    void Init();

private:
    struct Figure {
        void Fall();
        /// Cuts a fall short.
        void Land();

        Ref<Object> model;
        engine::Tween fall{};
        float restingHeight = 0;  // where that ends
    };
    struct Data {
        void SetActive(bool active) const;

        Figure plimbo;
        Figure pet;
    };

    void OnCreateModel(const EUIEvent& event, Figure Data::*figure);
    void OnChangeLobbyScene(const EUIEvent& event);

    std::map<LobbySceneType, Data> dataList_;
    LobbySceneType curLobbySceneType_ = LobbySceneType::None;
};
