// What the tests of the lobby's parts look at.
#pragma once

#include "lobby/parts/LobbySceneChanger.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "support/run/Visit.h"

namespace Lobby {

inline Ref<LobbySceneChanger> Changer() {
    return engine::Scene::FindComponents<LobbySceneChanger>().at(0);
}

inline LobbySceneType Part() {
    return Changer()->curSceneType();
}

/// Active or not, by a path below the lobby object.
inline Ref<Object> Model(const std::string& path) {
    return Changer()->object().FindChild("../" + path);
}

/// The same below the interface's root.
inline Ref<Object> Widget(const std::string& path) {
    return engine::Scene::Find("UI Root")->FindChild(path);
}

inline bool Shows(const std::string& widget) {
    return Widget(widget)->activeInHierarchy();
}

/// How far the part's centre lies from the middle of the screen, in widths of it, to the right.
inline float OffsetOf(LobbySceneType part) {
    const Vec3 centre = Model("Scenes/Pivot_" + engine::EnumName(part) + "/Center")->position();
    const Vec3 seen = engine::Camera::Main()->WorldToViewport(centre);
    return seen.z < 60 ? seen.x - 0.5f : 9;  // the part on the far side of the ring lies in the middle too
}

}  // namespace Lobby
