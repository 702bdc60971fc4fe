// A root to put widgets under, and a finger to touch them with. Points are in canvas units.
#pragma once

#include "engine/assets/Templates.h"
#include "engine/input/Input.h"
#include "support/Testing.h"

class UiTest : public testing::Test {
protected:
    using Kind = engine::InputEvent::Kind;

    void SetUp() override { root = engine::Templates::Load("UI/Root")->Instantiate(); }
    void TearDown() override { EXPECT_THAT(TakeComplaints(), testing::IsEmpty()); }

    /// A copy of that template, under the root.
    engine::Ref<engine::Object> Show(std::string_view yaml) {
        const std::string path = "Shown" + std::to_string(++shown_);
        PutContent("templates/" + path + ".yaml", yaml);
        return engine::Templates::Load(path)->Instantiate(root);
    }

    template <class T>
    engine::Ref<T> The(std::string_view name) {
        return root->FindBelow(name)->Get<T>();
    }

    static engine::Vec2 OnScreen(engine::Vec2 point) { return point / 2.f + engine::Vec2(270, 480); }
    static void Touch(Kind kind, engine::Vec2 point) {
        engine::Input::Post({.kind = kind, .position = OnScreen(point)});
        RunFrames();
    }
    static void Tap(engine::Vec2 point = {}) {
        Touch(Kind::pointerDown, point);
        Touch(Kind::pointerUp, point);
    }
    /// In ten frames. A finger that rests before it lifts gives no flick.
    static void Drag(engine::Vec2 from, engine::Vec2 to, int restingFrames = 30) {
        Touch(Kind::pointerDown, from);
        for (int i = 1; i <= 10; ++i) Touch(Kind::pointerMove, engine::Lerp(from, to, i / 10.f));
        RunFrames(restingFrames);
        Touch(Kind::pointerUp, to);
    }

    engine::Ref<engine::Object> root;

private:
    int shown_ = 0;
};

MATCHER_P2(IsAt, x, y, "") {
    *result_listener << "which is (" << arg.x << ", " << arg.y << ")";
    return std::abs(arg.x - x) < 0.05 && std::abs(arg.y - y) < 0.05;
}
