// A scene with an interface root and an event dispatcher.
#pragma once

#include "Boot.h"
#include "engine/assets/Templates.h"
#include "engine/input/Input.h"
#include "engine/ui/Touches.h"
#include "model/G.h"
#include "model/events/Payloads.h"
#include "support/Testing.h"
#include "ui/PopupControl.h"
#include "ui/common/PlainPanel.h"

// The constructor's order matters: Boot runs before the root is instantiated, and the new
// dispatcher is put into G.ED before a derived fixture's own constructor body runs.
class Stage : public testing::Test {
protected:
    using Lines = std::vector<std::string>;

    Stage() {
        Boot();
        root = engine::Templates::Load("UI/Root")->Instantiate();
        G.ED = MakeChecked<EventDispatcher>();
    }

    /// An object of that description under the root.
    Ref<Object> Make(const std::string& yaml) {
        // The counter gives each description a template name of its own, Made0, then Made1, so two
        // objects made in one test do not share a template.
        const std::string name = fmt::format("Made{}", made_++);
        PutContent("templates/" + name + ".yaml", yaml);
        return engine::Templates::Load(name)->Instantiate(root);
    }

    // The point is found once, before the press, so the release lands on the same spot even if the
    // press moves the object.
    static void Tap(const std::string& name) {
        const Vec2 point = engine::Touches::Locate(name).value();
        for (auto kind : {engine::InputEvent::Kind::pointerDown, engine::InputEvent::Kind::pointerUp}) {
            engine::Input::Post({.kind = kind, .position = point});
            RunFrames();
        }
    }

    Ref<Object> root;

private:
    int made_ = 0;
};
