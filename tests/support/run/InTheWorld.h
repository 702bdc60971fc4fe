// For tests that look at the lobby's world and tap on what stands there.
#pragma once

#include "engine/render/Camera.h"
#include "model/G.h"
#include "model/events/EventWatch.h"
#include "model/events/Payloads.h"
#include "support/run/Visit.h"

MATCHER_P(IsAt, point, "") {
    *result_listener << fmt::format("it is at ({}, {}, {})", arg.x, arg.y, arg.z);
    return glm::distance(arg, Vec3(point)) < 0.02f;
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
