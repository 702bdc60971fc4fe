#include "UiTesting.h"
#include "engine/physics/Collider.h"
#include "engine/ui/DrawPanel.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Touches.h"

using namespace engine;
using testing::ElementsAre;

namespace {

struct Ear : Component {
    void OnPress(bool isDown) { heard += isDown ? "down " : "up "; }
    void OnClick() { heard += "click "; }
    void OnDrag(Vec2 pixels) { dragged += pixels; }
    std::string Take() { return std::exchange(heard, ""); }

    static void Describe(auto& d) {
        d.Operation("OnPress", &Ear::OnPress);
        d.Operation("OnClick", &Ear::OnClick);
        d.Operation("OnDrag", &Ear::OnDrag);
    }

    std::string heard;
    Vec2 dragged;
};

struct Touching : UiTest {
    Ref<Button> ShowButton() {
        const Ref<Button> button = Show("base: UI/Button")->Get<Button>();
        button->onClick.Add([this] { ++clicks; });
        return button;
    }
    Ref<Ear> Background() {
        const Ref<Object> object = Object::Create("Background");
        Touches::SetFallThrough(object);
        return object->Add<Ear>();
    }
    static std::string Reached(Vec2 point = {}) {
        const Ref<TouchArea> area = Touches::AreaAt(OnScreen(point));
        return area ? area->object().name : "";
    }
    static void Type(InputEvent event) {
        Input::Post(std::move(event));
        RunFrames();
    }

    int clicks = 0;
};

TEST_F(Touching, TheFrontmostAreaTakesATouch) {
    const Ref<Object> all = Show(R"(
children:
  Near: {position: [0, 0, -1500], components: {DrawPanel: {depth: -5}, TouchArea: }}
  Deep: {components: {DrawPanel: {depth: 1}, TouchArea: }}
  Raised: {components: {Widget: {depth: 1}, TouchArea: }}
  Early: {components: {Widget: , TouchArea: }}
  Late: {components: {Widget: , TouchArea: }}
  Decoration: {components: {Widget: {depth: 9}}}
)");
    EXPECT_EQ(Reached(), "Near");
    all->FindChild("Near")->SetActive(false);
    EXPECT_EQ(Reached(), "Deep");
    The<DrawPanel>("Deep")->SetAlpha(0);
    EXPECT_EQ(Reached(), "Raised");
    all->FindChild("Raised")->SetLocalScale(Vec3(0));
    EXPECT_EQ(Reached(), "Late");
    The<TouchArea>("Late")->SetEnabled(false);
    EXPECT_EQ(Reached(), "Early");
    EXPECT_EQ(Reached({60, 0}), "");
}

TEST_F(Touching, ClipRegionsAndCollidersShapeAnArea) {
    Show(R"(
components: {DrawPanel: {size: 200, clips: true}}
children:
  Card: {components: {TouchArea: , BoxCollider: {center: [100, 0, 0], size: [100, 100, 0]}}}
)");
    EXPECT_EQ(Reached({0, 0}), "");
    EXPECT_EQ(Reached({80, 0}), "Card");
    EXPECT_EQ(Reached({120, 0}), "");
    The<BoxCollider>("Card")->SetEnabled(false);
    EXPECT_EQ(Reached({80, 0}), "");
}

TEST_F(Touching, AButtonClicksWhenTheFingerLiftsOnIt) {
    const Ref<Button> button = ShowButton();
    Touch(Kind::pointerDown, {});
    RunFrames(10);
    EXPECT_EQ(button->state(), Button::State::pressed);
    EXPECT_EQ(button->drawnScale(), button->pressedScale);
    EXPECT_EQ(clicks, 0);
    Touch(Kind::pointerUp, {});
    EXPECT_EQ(clicks, 1);

    Drag({-100, 0}, {100, 0});
    EXPECT_EQ(clicks, 2);
    Drag({0, 0}, {0, 400});
    EXPECT_EQ(clicks, 2);
    EXPECT_EQ(button->state(), Button::State::normal);

    Input::Post({.kind = Kind::pointerDown, .position = OnScreen({})});  // both in one frame
    Touch(Kind::pointerUp, {});
    EXPECT_EQ(clicks, 3);
}

TEST_F(Touching, EachFingerHasAButtonOfItsOwn) {
    const auto finger = [](int finger, Kind kind, Vec2 point) {
        Input::Post({.kind = kind, .position = OnScreen(point), .finger = finger});
        RunFrames();
    };
    std::string heard;
    for (const char* name : {"a", "b"}) {
        const Ref<Button> button = ShowButton();
        button->object().SetLocalPosition({0, name[0] == 'a' ? 0 : 600, 0});
        button->onPress.Add([&heard, name](bool isDown) { heard += name + std::string(isDown ? "+" : "-"); });
    }
    Touch(Kind::pointerDown, {});
    finger(1, Kind::pointerDown, {0, 600});
    finger(1, Kind::pointerUp, {0, 600});
    EXPECT_EQ(std::exchange(heard, ""), "a+b+b-");
    EXPECT_EQ(clicks, 1);
    EXPECT_THAT(Touches::position(), IsAt(270, 480));

    finger(2, Kind::pointerDown, {});
    Touch(Kind::pointerUp, {});
    finger(2, Kind::pointerUp, {});
    EXPECT_EQ(heard, "a-a+a-") << "the last one to come has it";
    EXPECT_EQ(clicks, 2);
}

TEST_F(Touching, ADisabledButtonSwallowsTapsAndEndsThePressItBegan) {
    const Ref<Ear> background = Background();
    const Ref<Button> button = ShowButton();
    std::vector<bool> presses;
    button->onPress.Add([&](bool isDown) { presses.push_back(isDown); });

    Touch(Kind::pointerDown, {});
    button->SetEnabled(false);
    Touch(Kind::pointerUp, {});
    Tap();
    EXPECT_THAT(presses, ElementsAre(true, false));
    EXPECT_EQ(clicks, 0);
    EXPECT_EQ(button->state(), Button::State::disabled);
    EXPECT_EQ(background->Take(), "");
}

TEST_F(Touching, HandlersMayDestroyOrCoverTheirButton) {
    const Ref<Ear> background = Background();
    const Ref<Button> doomed = ShowButton();
    doomed->onPress.Add([&](bool) { doomed->object().DestroyNow(); });
    Tap();
    EXPECT_EQ(background->Take(), "");

    const Ref<Button> closing = ShowButton();
    closing->onClick.Set([&] { closing->object().DestroyNow(); });
    Tap();
    EXPECT_FALSE(closing);

    const Ref<Button> hiding = ShowButton();
    hiding->onPress.Add([&](bool isDown) { hiding->object().SetActive(isDown); });
    Tap();

    ShowButton()->onPress.Add([&](bool) { Show("components: {DrawPanel: {depth: 1}, TouchArea: }"); });
    Tap();
    EXPECT_EQ(clicks, 0);
}

TEST_F(Touching, WhatNothingTakesFallsThroughAndAButtonCanForwardItsDrags) {
    const Ref<Ear> background = Background();
    const Ref<Button> button = ShowButton();
    Tap({0, 500});
    EXPECT_EQ(background->Take(), "down up click ");
    EXPECT_THAT(Touches::position(), IsAt(270, 730));
    Drag({0, 500}, {100, 500});
    EXPECT_EQ(background->Take(), "down up ");
    EXPECT_THAT(background->dragged, IsAt(50, 0));

    button->forwardTo = &background->object();
    Drag({0, 0}, {100, 0});
    EXPECT_THAT(background->dragged, IsAt(100, 0));
    EXPECT_EQ(clicks, 0);
    Tap();
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(background->Take(), "down up down up ");
}

TEST_F(Touching, LocatePrefersTheNamesakeThatATapWouldReach) {
    for (const int i : {0, 2, 1}) {
        Show(
            fmt::format("components: {{DrawPanel: {{depth: {0}}}, TouchArea: }}\n"
                        "children: {{btnClose: {{base: UI/Button, position: [0, {0}00, 0]}}}}",
                        i));
    }
    EXPECT_THAT(*Touches::Locate("btnClose"), IsAt(270, 580));
    EXPECT_THAT(*Touches::Locate("Shown1/btnClose"), IsAt(270, 480));
    EXPECT_FALSE(Touches::Locate("Close"));
}

TEST_F(Touching, ASliderReportsOnceAtItsStartAndThenEveryChange) {
    const Ref<Slider> slider = Show("base: UI/Slider")->Get<Slider>();
    std::vector<float> heard;
    slider->onChange.Add([&] { heard.push_back(slider->value()); });
    slider->SetValue(0.2f);
    slider->SetValue(0.25f);
    RunFrames(2);
    slider->SetValue(0.25f);
    Touch(Kind::pointerDown, {});
    Touch(Kind::pointerMove, {900, 300});
    EXPECT_THAT(heard, ElementsAre(0.25f, testing::FloatNear(0.5f, 0.001f), 1));
    EXPECT_EQ(slider->fill->fillAmount, 1);
    EXPECT_THAT(slider->thumb->localPosition(), IsAt(slider->fill->width() / 2, 0));

    slider->SetValue(std::nanf(""));
    EXPECT_EQ(slider->value(), 0);
}

TEST_F(Touching, AToggleHasFlippedWhenItsClickListRuns) {
    const Ref<Toggle> toggle = Show("base: UI/Toggle")->Get<Toggle>();
    bool atClick = false;
    toggle->onClick.Add([&] { atClick = toggle->value(); });
    Tap();
    EXPECT_TRUE(atClick);
    EXPECT_TRUE(root->FindBelow("on")->activeSelf());
    EXPECT_FALSE(root->FindBelow("off")->activeSelf());
}

TEST_F(Touching, AnInputTakesKeysFromTheTapToTheEnterKey) {
    const Ref<TextInput> input = Show("base: UI/TextInput")->Get<TextInput>();
    input->characterLimit = 4;
    std::vector<std::string> heard;
    input->onChange.Add([&] { heard.push_back(input->value()); });
    input->onSubmit.Add([&] { heard.push_back("submit"); });

    Type({.kind = Kind::text, .text = "early"});
    Tap();
    Type({.kind = Kind::keyDown, .key = Key::backspace});
    Type({.kind = Kind::text, .text = "a\n플림보!"});
    Type({.kind = Kind::keyDown, .key = Key::backspace});
    Type({.kind = Kind::keyDown, .key = Key::enter});
    Type({.kind = Kind::text, .text = "late"});
    EXPECT_THAT(heard, ElementsAre("a플림보", "a플림", "submit"));
    EXPECT_EQ(input->label->text(), "a플림");
}

TEST_F(Touching, AnInputShowsASyllableInTheMakingAndKeepsItWhenTheCaretLeaves) {
    const Ref<TextInput> input = Show("base: UI/TextInput")->Get<TextInput>();
    Tap();
    Type({.kind = Kind::composing, .text = "프"});
    Type({.kind = Kind::composing, .text = "플"});
    EXPECT_EQ(input->label->text(), "플");
    EXPECT_EQ(input->value(), "");

    Type({.kind = Kind::text, .text = "플"});
    Type({.kind = Kind::composing, .text = "림"});
    Type({.kind = Kind::keyDown, .key = Key::backspace});
    Type({.kind = Kind::composing, .text = "리"});
    EXPECT_EQ(input->label->text(), "플리");
    Tap({0, 800});
    EXPECT_EQ(input->value(), "플리");
}

TEST_F(Touching, WhileAnInputHasTheCaretKeysReachNothingElse) {
    const Ref<Object> input = Show("base: UI/TextInput");
    const auto gameHears = [](Key key) {
        Type({.kind = Kind::keyDown, .key = key});
        return Input::WentDown(key) || Input::IsDown(key);
    };
    EXPECT_TRUE(gameHears(Key::x));
    Tap();
    EXPECT_TRUE(Input::TextField()->Contains(OnScreen({})));
    Type({.kind = Kind::keyUp, .key = Key::x});
    EXPECT_TRUE(Input::WentUp(Key::x)) << "a key that was held is let go";
    EXPECT_FALSE(gameHears(Key::space));
    EXPECT_FALSE(gameHears(Key::escape)) << "the first one only takes the caret away";
    EXPECT_TRUE(gameHears(Key::escape));

    Tap();
    input->Destroy();
    RunFrames();
    EXPECT_TRUE(gameHears(Key::space));
}

TEST_F(Touching, AButtonSwellsWhileItIsUnderThePointer) {
    Touch(Kind::pointerMove, {});
    const Ref<Button> button = ShowButton();
    RunSeconds(1);
    EXPECT_GT(button->drawnScale(), 1.03f);
    button->object().SetLocalPosition({0, 600, 0});
    RunSeconds(1);
    EXPECT_EQ(button->drawnScale(), 1);
}

TEST_F(Touching, AClickThatLeadsBackToItsOwnButtonIsNamedAndGoesNoFurther) {
    Show("components: {Widget: {size: 200}, Button: {onClick: OnClick}}");
    for (int tap = 0; tap < 2; ++tap) {
        Tap();
        EXPECT_THAT(TakeComplaints(), testing::ElementsAre(testing::HasSubstr("own 'OnClick'")));
    }
}

TEST_F(Touching, NothingIsPressedBesideTheScreen) {
    const Ref<Ear> background = Background();
    ShowButton()->object().SetLocalPosition({540, 0, 0});
    Tap({560, 0});
    Tap({-560, 0});
    EXPECT_EQ(background->Take(), "");
    EXPECT_EQ(clicks, 0);
    Tap({520, 0});
    EXPECT_EQ(clicks, 1);
}

}  // namespace
