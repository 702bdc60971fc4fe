// What the tests of the adventure's map look at and do in the real lobby.
#pragma once

#include "lobby/stagemap/actors/CharacterOnStageMap.h"
#include "lobby/stagemap/map/LobbyStageMapBlock.h"
#include "model/G.h"
#include "support/run/InTheWorld.h"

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
