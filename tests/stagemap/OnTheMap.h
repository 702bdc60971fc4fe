// What the tests of the adventure's map look at and do in the real lobby.
#pragma once

#include "engine/render/Camera.h"
#include "lobby/stagemap/actors/CharacterOnStageMap.h"
#include "lobby/stagemap/map/LobbyStageMapBlock.h"
#include "model/G.h"
#include "model/events/EventWatch.h"
#include "model/events/Payloads.h"
#include "support/run/Visit.h"

MATCHER_P(IsAt, point, "") {
    *result_listener << fmt::format("it is at ({}, {}, {})", arg.x, arg.y, arg.z);
    return glm::distance(arg, Vec3(point)) < 0.02f;
}

/// The way that a model looks.
inline Vec3 Nose(const Object& model) {
    return -model.forward();
}

inline Object& StageMap() {
    return *engine::Scene::Find("StageMap");
}

inline Object& Car() {
    return *engine::Scene::FindComponent<CharacterOnStageMap>()->GetCharacter();
}

inline Object& Stage(int id) {
    for (const auto& block : StageMap().GetAllBelow<LobbyStageMapBlock>()) {
        if (block->StageID == id) return block->object();
    }
    throw std::runtime_error(fmt::format("the map has no stage {}", id));
}

inline Vec2 OnScreen(Vec3 point) {
    return engine::Camera::Main()->WorldToScreen(point);
}

inline void TapAt(Visit& visit, Vec3 point) {
    const Vec2 onScreen = OnScreen(point);
    visit.Take(fmt::format("touch {} {}", onScreen.x, onScreen.y));
}

/// The game's events from now on, in every scene.
struct Heard : engine::Tracked {
    Heard() {
        EventWatch::Get().onEvent.Add({this, [this](const EventBase& event) { types.push_back(event.type); }});
    }
    int Count(PlimboEventType type) const { return static_cast<int>(std::ranges::count(types, type)); }

    std::vector<PlimboEventType> types;
};
