// What the tests of this folder share: the player's hands, and a look at the HUD of a run.
#pragma once

#include "engine/input/Input.h"
#include "engine/object/Scene.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touches.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"
#include "support/Testing.h"
#include "support/run/StageRun.h"
#include "ui/PopupControl.h"
#include "ui/ingame/hud/PanelGameUiBase.h"

using engine::Key;
using enum PlimboEventType;
using testing::ElementsAre;

// Each of these runs the frame in which the game hears of it.

inline void KeyDown(Key key) {
    engine::Input::Post({engine::InputEvent::Kind::keyDown, key});
    RunFrames();
}

inline void KeyUp(Key key) {
    engine::Input::Post({engine::InputEvent::Kind::keyUp, key});
    RunFrames();
}

inline void Strike(Key key) {
    engine::Input::Post({engine::InputEvent::Kind::keyDown, key});
    KeyUp(key);
}

/// With the mouse, on whatever lies in front at the middle of that object.
inline void Click(const std::string& name) {
    const Vec2 point = engine::Touches::Locate(name).value();
    engine::Input::Post({.kind = engine::InputEvent::Kind::pointerDown, .position = point});
    engine::Input::Post({.kind = engine::InputEvent::Kind::pointerUp, .position = point});
    RunFrames();
}

template <class T>
Ref<T> Shown() {
    return engine::Scene::FindComponent<T>();
}

inline PanelGameUiBase& Hud() {
    return *Shown<PanelGameUiBase>();
}

/// Runs frames until there is one that has finished opening.
template <class Panel>
Panel& Opened(StageRun& run) {
    if (!run.Until([] { return Shown<Panel>() && Shown<Panel>()->isTweenCompleted(); }, 10)) {
        throw std::runtime_error("the panel does not open");
    }
    return *Shown<Panel>();
}

inline SmallMap Straight(int blocks = 30) {
    SmallMap map;
    return map.Road(blocks).Finish();
}

/// As stage 2, which has no long entrance.
inline StageRun OnAStraight(int blocks = 30) {
    return StageRun(Straight(blocks), {.stage = 2});
}
