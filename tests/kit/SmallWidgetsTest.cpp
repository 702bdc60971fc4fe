/*
 * Checks small interface components one at a time: buttons with several looks, toggles, a grid,
 * scroll helpers, localized text and label styles. Each test builds its objects from short
 * component strings or by hand, changes state through the component and reads the result from
 * child activity, positions or text. Where no frames are run in between, the change has to take
 * effect at once; where they are, the component does its work in its update.
 */
#include "PartsStage.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Tweeners.h"
#include "ui/kit/buttons/UIButton2.h"
#include "ui/kit/buttons/UIButtonToggleTarget.h"
#include "ui/kit/buttons/UIButtonWidget.h"
#include "ui/kit/buttons/UIToggledComponents2.h"
#include "ui/kit/labels/UILocalize2.h"
#include "ui/kit/labels/UIStylizedLabel.h"
#include "ui/kit/layout/UIGridReposition.h"
#include "ui/kit/layout/UIScrollViewSFX.h"
#include "ui/kit/layout/UIWrapContentExtend.h"

namespace {

using State = engine::Button::State;

struct SmallWidgets : PartsStage {
    /// The first letters of the active children.
    static std::string Looks(const auto& component) {
        // Children are read in their order and told apart by one letter, so those within one test
        // need different initials.
        std::string letters;
        for (const Ref<Object>& child : component->object().children()) {
            if (child->activeSelf()) letters += child->name[0];
        }
        return letters;
    }
};

TEST_F(SmallWidgets, AButtonOfTwoLooksStaysDisabledWhileHidden) {
    const std::string looks = "children: {normalWidget: , disabledWidget: {active: false}}";
    // A button created disabled shows the right look straight away, before a frame has run.
    EXPECT_EQ(Looks(With<engine::Button>("Zelkin.UIButton2: {enabled: false}", looks)), "d");

    const auto button = With<engine::Button>("Widget: , Zelkin.UIButton2: , TweenColor: {to: FF0000}", looks);
    button->SetEnabled(false);
    EXPECT_EQ(Looks(button), "d");
    button->SetEnabled(true);
    EXPECT_EQ(Looks(button), "n");

    // Hides the button with its press tween under way. Hiding has to reset state, colour and tween
    // at once, or the button would come back half red.
    button->SetState(State::pressed);
    RunSeconds(0.2);
    button->object().SetActive(false);
    EXPECT_EQ(button->state(), State::normal);
    EXPECT_EQ(button->object().Get<engine::Widget>()->color, engine::White);
    EXPECT_FALSE(button->object().Get<engine::TweenColor>()->enabled());

    button->object().SetActive(true);
    // Unlike the pressed state, the disabled one outlives hiding, so the look stays d.
    button->SetState(State::disabled);
    button->object().SetActive(false);
    EXPECT_EQ(Looks(button), "d");
}

TEST_F(SmallWidgets, TheNormalLookStandsInForAMissingOne) {
    const auto button =
        With<engine::Button>("Zelkin.UIButtonWidget: ", "children: {normalWidget: , hoverWidget: , disabledWidget: }");
    // The three children all start active; the component itself leaves only the normal one on.
    EXPECT_EQ(Looks(button), "n");
    button->OnHover(true);
    EXPECT_EQ(Looks(button), "h");
    // There is no child for the pressed look, so n replaces h instead of leaving the button empty.
    button->OnPress(true);
    EXPECT_EQ(Looks(button), "n");
    button->SetEnabled(false);
    EXPECT_EQ(Looks(button), "d");
}

TEST_F(SmallWidgets, AButtonThatWasSwitchedWhileHiddenComesBackInTheRightLook) {
    for (const std::string kind : {"Zelkin.UIButton2: ", "Zelkin.UIButtonWidget: "}) {
        const auto button = With<engine::Button>(kind, "children: {normalWidget: , disabledWidget: {active: false}}");
        for (const bool isOn : {false, true}) {
            // The order matters: the switch happens while the object is inactive, and the look is
            // read only after it is active again. The second round starts from a disabled button
            // and goes the other way.
            button->object().SetActive(false);
            button->SetEnabled(isOn);
            button->object().SetActive(true);
            EXPECT_EQ(Looks(button), isOn ? "n" : "d") << kind;
        }
    }
}

TEST_F(SmallWidgets, TapsSwitchTheirObjects) {
    const auto toggled = With<Zelkin::UIToggledComponents2>(
        "Widget: , Toggle: , Zelkin.UIButtonToggleTarget: {target: flip}, "
        "Zelkin.UIToggledComponents2: {activate: [yes], deactivate: [no]}",
        "name: Switch\nchildren: {yes: , no: , flip: }");
    RunFrames();
    // The toggle starts off, so yes is hidden and no is shown; flip has not been touched.
    EXPECT_EQ(Looks(toggled), "nf");
    // One tap serves two components: the toggle swaps yes and no, and the toggle target turns flip
    // off. With the first disabled, the next tap changes only flip.
    Tap("Switch");
    EXPECT_EQ(Looks(toggled), "y");
    toggled->SetEnabled(false);
    Tap("Switch");
    EXPECT_EQ(Looks(toggled), "yf");
}

TEST_F(SmallWidgets, AGridAlsoLinesUpWhatComesLaterInTheFrame) {
    const auto grid =
        With<Zelkin::UIGridReposition>("Grid: {pivot: left}, Zelkin.UIGridReposition: ", "children: {A: , B: }");
    RunFrames();
    // The component switches itself off once it has lined up the children, and Reposition sets it
    // to work again.
    EXPECT_FALSE(grid->enabled());

    grid->object().child(0).SetActive(false);
    grid->Reposition();
    // Reposition acts at once and skips inactive children, so B moves to the first place. C is
    // added after that call in the same frame and still gets the next place, at 200.
    EXPECT_EQ(grid->object().child(1).localPosition().x, 0);
    const Ref<Object> late = Object::Create("C", &grid->object());
    RunFrames();
    EXPECT_EQ(late->localPosition().x, 200);
}

TEST_F(SmallWidgets, AListTicksForEachNewItemButNotForTheLastTwo) {
    // Counts the sounds instead of playing them.
    struct Ticker : Zelkin::UIScrollViewSFX {
        void Play() override { ++ticks; }
        int ticks = 0;
    };
    const Ref<Object> list = Object::Create("List");
    for (int i = 0; i < 4; ++i) Object::Create("Item", list)->SetLocalPosition({i, 5, 0});
    list->child(3).SetActive(false);
    const Ref<Ticker> ticker = Object::Create("Pivot")->Add<Ticker>();
    ticker->pivot = &ticker->object();
    EXPECT_FALSE(ticker->IsInTarget(list->child(0)));
    // With rangeV at 0 the items count although they lie 5 above the pivot.
    ticker->rangeV = 0;
    ticker->Init(list->children(), &list->child(0));

    std::string ticks;
    // The tick count after each step: items 0 and 1 tick, 0 again does not as it is one of the
    // last two, 2 ticks, and 3 is inactive. Then 0 ticks once more, since 1 and 2 have followed
    // it; the silent return did not renew its place.
    for (int item : {0, 1, 0, 2, 3, 0}) {
        // Item n lies at x = n, so moving the list by -n brings it to the pivot at 0.
        list->SetPosition({-item, 0, 0});
        RunFrames();
        ticks += std::to_string(ticker->ticks);
    }
    EXPECT_EQ(ticks, "122334");
    // With both ranges at 0 nothing is in the target, not even an item at the pivot's x.
    ticker->rangeH = 0;
    EXPECT_FALSE(ticker->IsInTarget(list->child(0)));
}

TEST_F(SmallWidgets, WrappingContentKnowsItsFirstTime) {
    const auto view = With<engine::ScrollView>("DrawPanel: {size: 200}, ScrollView: ", R"(
children:
  Rows:
    components: {Zelkin.UIWrapContentExtend: {minIndex: -9}}
    children: {Row: {row: {count: 4, step: 0}}})");
    const auto rows = view->object().GetBelow<Zelkin::UIWrapContentExtend>();
    EXPECT_TRUE(rows->firstTime());
    RunFrames();
    EXPECT_FALSE(rows->firstTime());

    // Moved up by 850, the first row has left the view of 200. WrapContent sets it down to -800
    // without waiting for a frame.
    rows->object().SetLocalPosition({0, 850, 0});
    rows->WrapContent();
    EXPECT_EQ(rows->object().child(0).localPosition().y, -800);
}

TEST_F(SmallWidgets, AKeyIsResolvedAtCreationAndTakesAnArgument) {
    const auto stage =
        With<Zelkin::UILocalize2>("Zelkin.UIStylizedLabel: , Zelkin.UILocalize2: {key: UI_DYN_STAGE, keyValue: '3'}");
    // The label shows the resolved text while text() still returns the key, so a new argument can
    // be put into the same key later.
    EXPECT_EQ(TextOf(stage), "Stage 3");
    EXPECT_EQ(stage->text(), "@UI_DYN_STAGE");
    stage->SetText("4");
    EXPECT_TRUE(stage->IsSet("Stage 4"));

    const auto icon = With<Zelkin::UILocalize2>("Sprite: {size: 5}, Zelkin.UILocalize2: ");
    // A sprite has no use for a text argument, so the value stays empty; SetValue is what picks
    // the picture.
    icon->SetText("4");
    EXPECT_EQ(icon->value(), "");
    icon->SetValue("Icon_Gem");
    EXPECT_EQ(SpriteOf(icon), "Icon_Gem");
}

TEST_F(SmallWidgets, ALabelStyleIsReadOverItsDefaults) {
    const auto style =
        engine::ReadAs<Zelkin::UILabelStyle>(engine::Node::Parse("{font: Header, modifier: toUppercase}", ""));
    EXPECT_EQ(style.font->name(), "Header");
    EXPECT_EQ(style.modifier, Zelkin::UILabelStyle::Modifier::toUppercase);
    // The font size is not given above, so the default of 16 has to survive the reading.
    EXPECT_EQ(style.fontSize, 16);
}

}  // namespace
