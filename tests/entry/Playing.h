// Plays the game's first scenes inside the test's own process, where their state can be looked at.
#pragma once

#include "Boot.h"
#include "engine/base/EventLog.h"
#include "engine/object/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "support/Testing.h"

#include <deque>

struct Playing : testing::Test, engine::Tracked {
    /// Again after `RestartSession`.
    void Start(const std::string& scene) {
        events.clear();
        engine::EventLog::Get().onEvent.Add({this, [this](const std::string& event) { events.push_back(event); }});
        Launch(scene);
    }

    /// Whether the event is among those not yet waited for, which are forgotten up to it.
    bool Heard(const std::string& event) {
        const auto found = std::ranges::find(events, event);
        if (found == events.end()) return false;
        events.erase(events.begin(), found + 1);
        return true;
    }

    void Until(const std::string& event, double seconds = 10) {
        const double end = engine::Time::Now(engine::Clock::real) + seconds;
        while (!Heard(event)) {
            if (engine::Time::Now(engine::Clock::real) > end) {
                throw std::runtime_error("no '" + event + "' in " + testing::PrintToString(events));
            }
            RunFrames();
        }
    }

    static void Click(const std::string& button) { engine::Scene::Find(button)->Get<engine::Button>()->OnClick(); }
    static std::string TextOf(const std::string& label) {
        return engine::Scene::Find(label)->Get<engine::Label>()->text();
    }

    void PressStart() {
        Until("opened login");
        Click("btnStart");
    }

    std::deque<std::string> events;
};
