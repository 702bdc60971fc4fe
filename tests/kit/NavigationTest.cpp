/*
 * Drives a navigation controller through whole scenes written as YAML and checks its panel stack,
 * hooks, touch blocking, overlays, scene changes and toasts. The fixture writes templates and
 * scenes first; a test then enters a scene, which provides the static Navigation::instance that
 * nav() and Push rely on. Time moves as a test runs frames or seconds, and the waits are chosen to
 * fall just before or after the end of a tween. Refs turn false once their object is gone, and
 * many checks rest on that. Local strings and counters gather what callbacks report, to show both
 * their order and their number.
 */
#include "KitTesting.h"
#include "engine/object/Scene.h"
#include "engine/platform/App.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Touches.h"
#include "services/social/SocialControl.h"
#include "ui/kit/navigation/UINavigationController.h"

/// Writes down its hooks.
struct NotingPanel : Zelkin::UIPanelController {
    void OnBeforeOpenning() override { hooks += "opening "; }
    void OnStart() override { hooks += "start "; }
    void OnBeforeClosing() override { hooks += "closing "; }
    void OnClose() override { hooks += "close "; }
    void OnBecameTopPanel() override { hooks += "top "; }
    // A call with changed false leaves no word, so the string tells real changes from repeated
    // calls.
    void OnShow(bool changed) override { hooks += changed ? "shown " : ""; }
    void OnHide(bool changed) override { hooks += changed ? "hidden " : ""; }
    bool CanGoBack() override { return !holdsOn; }
    bool started() const override { return !holdsOn; }

    std::string hooks;
    // Makes both CanGoBack and started answer no: the panel refuses to go back and counts as not
    // yet started until a test clears this.
    bool holdsOn = false;
};

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using Navigation = Zelkin::UINavigationController;
using Zelkin::LoadingState;
using Zelkin::PanelBackdropType;

// The scene "Bare" has no overlay, "Full" has all three.
class Navigating : public KitTest {
protected:
    // NotingPanel has to be registered before a scene loads a template that names it. Each
    // PutPanel adds a row to table_, so the panel table is written after the last of them; a panel
    // put later would have a template but no row.
    void SetUp() override {
        engine::RegisterComponents<NotingPanel>();
        PutPanel("Plain", "");
        PutPanel("Whole", "config: {hidePreviousPanels: true}");
        // Model starts active and Off inactive, which shows whether hiding and showing again
        // restores the former state.
        PutPanel("Stubborn", "config: {alwaysShow: true}, autoHideTargets: [Model, Off]",
                 "Model: , Off: {active: false}");
        PutPanel("Late", "config: {manuallyStart: true, deactivateOnStart: true}", Cards);
        PutPanel("Card", "config: {backdropType: Gray, fixChildPanelDepth: true}", Cards);
        PutContent("settings/PanelTemplates.yaml", "templates:\n" + table_);
        // title is listed twice, with Bare and later with Full. The test that goes to the title
        // ends in Bare, so the first entry counts.
        PutContent("settings/SceneInfos.yaml", R"(
titleSceneType: title
scenes:
  - {name: title, sceneName: Bare}
  - {name: shop, sceneName: Bare, canGoBack: true, backScene: title}
  - {name: play, sceneName: Full, useLoading: true}
  - {name: title, sceneName: Full}
)");
        PutContent("templates/Scenes/Bare.yaml", R"(
children:
  UI: {base: UI/Root, components: {Zelkin.UINavigationController: }, children: {Home: {base: Plain}}}
)");
        PutContent("templates/Scenes/Full.yaml",
                   "children: {UI: {base: Navigation/Root, children: {Home: {base: Plain}}}}");
    }

    // root has to follow the new controller after each load, or lookups below it would search the
    // scene that was left. A change made through nav() does not set it, so tests that change
    // scenes that way go on with nav().
    void Enter(const std::string& scene) {
        engine::Scene::Load(scene);
        RunFrames(3);
        root = &nav().object();
    }
    static Navigation& nav() { return *Navigation::instance; }
    static Ref<NotingPanel> Push(const std::string& type) { return nav().PushPanel(type).As<NotingPanel>(); }
    static std::string PlaceOf(Navigation::Panel panel) {
        return fmt::format("{} {}", panel->uiPanel->depth, panel->object().localPosition().z);
    }
    // Names the object that would get a touch at the point, or gives an empty string if none
    // would. This is how the tests see which blocker, backdrop or overlay lies on top.
    static std::string Reached(Vec2 point = {}) {
        const Ref<engine::TouchArea> area = engine::Touches::AreaAt(OnScreen(point));
        return area ? area->object().name : "";
    }

private:
    // Quick stands first, and its 0.2 seconds are what opening and closing wait for; the 1 second
    // of Slow must not hold a panel back. The DrawPanel in Slow serves the check of child depths.
    static constexpr char Cards[] =
        "Quick: {components: {Widget: , TweenScale: {from: 0.5, duration: 0.2}}}, "
        "Slow: {components: {DrawPanel: {depth: 2}, TweenAlpha: {from: 0, duration: 1}}}";

    // The fields land inside NotingPanel's braces and the children inside theirs, so both are
    // passed without outer braces. In the table row, doubled braces print as single ones and {0}
    // is used twice: Card gives {name: Card, template: 'template:Card'}.
    void PutPanel(const std::string& name, const std::string& fields, const std::string& children = "") {
        PutContent("templates/" + name + ".yaml", "components: {DrawPanel: , NotingPanel: {uiPanel: ., " + fields +
                                                      "}}\nchildren: {" + children + "}");
        table_ += fmt::format("  - {{name: {0}, template: 'template:{0}'}}\n", name);
    }

    std::string table_;
};

TEST_F(Navigating, PanelsComeForwardAsTheStackGrows) {
    Enter("Bare");
    const auto first = Push("Plain"), second = Push("Card");
    // The first pushed panel lies 100 above the root's depth and the next 5 above that, while each
    // step brings z forward by 600. In Card, fixChildPanelDepth adds the panel's depth to the
    // child's: 160 + 2 = 162.
    EXPECT_THAT((Lines{PlaceOf(nav().rootPanel()), PlaceOf(first), PlaceOf(second)}),
                ElementsAre("55 -600", "155 -1200", "160 -1800"));
    EXPECT_EQ(The<engine::DrawPanel>("Slow")->depth, 162);
    EXPECT_EQ(nav().PopPanel(), second);
    const auto third = Push("Plain"), fourth = Push("Whole");
    EXPECT_EQ(PlaceOf(third), "160 -1800");
    // Of two panels of one type the upper is found by default and the lower with true. The root is
    // built from Plain as well, but its type is STATIC, so it is not found.
    EXPECT_TRUE(nav().GetPanel("Plain") == third && nav().GetPanel("Plain", true) == first && !nav().GetPanel("Card"));

    // first lies in the middle of the stack. It can be popped by reference once; a second try
    // gives null.
    EXPECT_EQ(nav().PopPanel(first), first);
    EXPECT_FALSE(nav().PopPanel(first));
    EXPECT_TRUE(nav().IsTopPanel(fourth));
    // The search starts at the top and stops at third, so only fourth is popped.
    EXPECT_THAT(nav().PopToPanel("Plain"), ElementsAre(fourth));
    EXPECT_EQ(nav().topPanelType(), "Plain");
    const auto fifth = Push("Plain");
    EXPECT_THAT(nav().PopToRootPanel(), ElementsAre(fifth, third));
    // An unknown type throws without changing the stack: the root stays on top, and the next push
    // gets the place that first once had.
    EXPECT_THROW(Push("Unheard"), std::invalid_argument);
    EXPECT_EQ(nav().topPanelType(), "STATIC");
    EXPECT_EQ(PlaceOf(Push("Plain")), "155 -1200");
    RunFrames();
    EXPECT_FALSE(first || second || third || fourth || fifth);
    EXPECT_THAT(Navigation::GetPanelHistoryLog(),
                testing::StartsWith("+$Home, +Plain, +Card, -Card, +Plain, +Whole, -Plain"));

    // Twenty rounds write 40 entries to a panel log that already holds some, yet its count is 20,
    // so older entries drop out.
    for (int i = 0; i < 20; ++i) nav().PopPanel(Push("Plain"));
    EXPECT_EQ(Navigation::GetNavigationHistoryCount(), 40);
    EXPECT_EQ(Navigation::GetPanelHistoryCount(), 20);
}

TEST_F(Navigating, ARootIsFoundOrPushed) {
    // Names the scene after the length of its fields, S0 and S40 here. Two field lists of equal
    // length would overwrite each other.
    const auto make = [](const std::string& fields) {
        PutContent("templates/Scenes/S" + std::to_string(fields.size()) + ".yaml",
                   "children: {UI: {base: UI/Root, components: {Zelkin.UINavigationController: {" + fields + "}}}}");
        return "S" + std::to_string(fields.size());
    };
    Enter(make(""));
    // Loading without a root only logs a complaint; the exception comes with the first call that
    // needs one.
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("No root panel found.")));
    EXPECT_THROW(nav().PopPanel(), engine::MissingObject);

    Enter(make("isDynamicRoot: true, rootPanelType: Card"));
    // A dynamic root gets the depth of a first pushed panel, 155, but the root's z of -600, and it
    // counts as an opened panel.
    EXPECT_EQ(PlaceOf(nav().rootPanel()), "155 -600");
    EXPECT_TRUE(nav().hasOpenedPanel());
}

TEST_F(Navigating, APanelOpensAndClosesWithItsFirstTweener) {
    Enter("Full");
    const auto card = Push("Card");
    // Refers to the string inside the panel, which goes when the panel does; hence the copy that
    // onClosed takes while it still exists.
    std::string& hooks = card->hooks;
    card->onStart.Add([&] { hooks += "onStart "; });
    std::string atTheEnd;
    card->onClosed.Add([&] { atTheEnd = hooks + "onClosed"; });
    card->onClose.Add([&] { hooks += "onClose "; });
    // After 0.15 seconds Quick is still running, so the blocker catches touches and GoBack is
    // ignored. After 0.3 the panel is open and its own backdrop gets the touch.
    RunSeconds(0.15);
    nav().GoBack();
    EXPECT_EQ(Reached(), "blockerPanel");
    RunSeconds(0.15);
    EXPECT_EQ(Reached(), "BackdropGray");
    EXPECT_FALSE(nav().IsTopPanel(card)) << "never beside a loading overlay";

    // The first call starts the closing tween and the second does not cut it short: after 0.1
    // seconds the panel is still closing, after 0.25 it is gone, and each closing hook has run
    // once.
    card->Close(false);
    card->Close(true);
    RunSeconds(0.1);
    EXPECT_TRUE(card->willDispose() && !card->isClosed());
    RunSeconds(0.15);
    EXPECT_FALSE(card);
    EXPECT_EQ(atTheEnd, "top opening start onStart closing close onClose onClosed");
}

TEST_F(Navigating, APanelThatStartsLateIsUnseenUntilThen) {
    Enter("Bare");
    const auto late = Push("Late");
    RunFrames(5);
    // Until Open is called the panel is transparent and its first tweening child is switched off.
    // The 0.3 seconds after it outlast the 0.2 of Quick.
    EXPECT_TRUE(late->uiPanel->alpha() == 0 && !root->FindBelow("Quick")->activeSelf());
    late->Open();
    RunSeconds(0.3);
    EXPECT_TRUE(late->uiPanel->alpha() == 1 && late->isOpened());
}

TEST_F(Navigating, APanelThatGoesEarlyOrFromBelowLeavesNothingBehind) {
    Enter("Full");
    // Closes a panel in the frame of its push, a few frames into its opening, and while it still
    // waits for its manual start. The first pair spells out its type, which the bare braces after
    // it then take on.
    for (auto [type, frames] : {std::pair("Card", 0), {"Card", 5}, {"Late", 5}}) {
        const auto panel = Push(type);
        RunFrames(frames);
        panel->Close(false);
        RunSeconds(0.3);
        EXPECT_FALSE(panel || nav().isOpenedBlocker()) << type << frames;
    }
    const auto below = Push("Card"), above = Push("Whole");
    RunFrames(2);
    below->Close(false);
    RunFrames();
    EXPECT_TRUE(!below && nav().topPanel() == above);
}

TEST_F(Navigating, APanelThatWasHiddenBeforeItOpenedKeepsNoBlockerUp) {
    Enter("Full");
    Push("Plain");
    Push("Whole");
    RunFrames(3);
    // Closed in the frame of its push, Card has not opened yet. If the blocker raised for it
    // stayed up, Reached would answer blockerPanel instead of an empty string.
    Push("Card")->Close(true);
    RunFrames(3);
    EXPECT_EQ(Reached(), "");
}

TEST_F(Navigating, TheTopPanelHidesThoseBelowItThatAllowIt) {
    Enter("Bare");
    const auto home = nav().rootPanel().As<NotingPanel>(), stubborn = Push("Stubborn");
    home->hooks = "";
    Push("Whole");
    Push("Plain");
    // alwaysShow keeps the panel itself active below Whole, but its autoHideTargets are still
    // hidden.
    EXPECT_TRUE(stubborn->object().activeSelf() && !root->FindBelow("Model")->activeSelf());
    nav().PopToPanel("Stubborn");
    // Coming back restores what was active before: Model returns, while Off, inactive from the
    // start, stays off.
    EXPECT_TRUE(root->FindBelow("Model")->activeSelf() && !root->FindBelow("Off")->activeSelf());
    nav().PopPanel();
    EXPECT_EQ(home->hooks, "hidden shown top ");
}

TEST_F(Navigating, ABackdropCoversThePanelAndCatchesTouches) {
    Enter("Bare");
    const auto panel = nav().PushPanel("Plain", PanelBackdropType::Black);
    const auto sprite = The<engine::Sprite>("BackdropBlack");
    EXPECT_THAT(sprite->size(), IsAt(1100, 1940));
    EXPECT_TRUE(sprite->depth == -1 && sprite->object().localPosition().z == 100);

    std::string heard;
    // The flag picks the moment, true for the click and false for the press, each with its own
    // handler. The first tap gives press, then click. The empty handler then takes the place of
    // the press one, so the second tap adds only click.
    panel->CatchFallThroughTouchEvent([&] { heard += "click "; }, true);
    panel->CatchFallThroughTouchEvent([&] { heard += "press "; }, false);
    Tap();
    panel->CatchFallThroughTouchEvent({}, false);
    Tap();
    EXPECT_EQ(heard, "press click click ");

    // An explicit None wins over the Gray in Card's config, and a handler may be set even then.
    nav().PushPanel("Card", PanelBackdropType::None)->CatchFallThroughTouchEvent([] {}, true);
    EXPECT_FALSE(root->FindBelow("BackdropGray"));
}

TEST_F(Navigating, ABackdropMayTakeItsCollidersSizeAndOrderModels) {
    PutContent("templates/Boxed.yaml", "components: {Sprite: , BoxCollider: {size: [300, 200, 0]}}");
    Zelkin::PanelBackdropTemplates::instance().items = {{"Gray", engine::Templates::Load("Boxed")}};
    Enter("Bare");
    const auto panel = Push("Plain");
    const auto modifier = panel->object().Add<Zelkin::RenderQueueModifier>();
    panel->config.fixBackdropSize = true;
    // The empty first entry draws one complaint and is skipped. The second must still get its
    // target, the Gray sprite that replaced the Black one and has its collider's size.
    panel->renderQueueModifiers = {{}, modifier};
    panel->SetBackdrop(PanelBackdropType::Black);
    panel->SetBackdrop(PanelBackdropType::Gray);
    RunFrames(2);
    EXPECT_THAT(modifier->target->size(), IsAt(300, 200));
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("renderQueueModifiers[0] is NULL")));

    // A list with Gray twice and one with Gray and Grey must both be refused when the table is
    // built.
    for (auto key : {"Gray", "Grey"}) {
        Zelkin::PanelBackdropTemplates::instance().items = {{"Gray"}, {key}};
        EXPECT_THROW(Zelkin::PanelBackdropTemplates::instance().PrepareTable(), engine::FormatError);
    }
}

TEST_F(Navigating, TheBackKeyAsksItsTarget) {
    Enter("Bare");
    const auto panel = Push("Plain");
    root->Add<Zelkin::BackButtonController>()->Init(panel);
    panel->holdsOn = true;
    PressKey(engine::Key::escape);
    nav().GoBack();
    EXPECT_EQ(nav().topPanel(), panel);
    panel->holdsOn = false;
    PressKey(engine::Key::escape);
    EXPECT_FALSE(panel);
    // The controller's target is gone by now. Nothing is compared; the key press just must not
    // throw or crash.
    PressKey(engine::Key::escape);
}

TEST_F(Navigating, GoingBackPopsThenLeavesTheSceneThenQuits) {
    Enter("Bare");
    // The scene was loaded directly, so there is no current entry: going back and reloading have
    // nothing to act on, and an unlisted name leads nowhere.
    nav().GoBack();
    nav().ChangeScene("nowhere", false);
    nav().ReloadScene(false);
    EXPECT_EQ(Navigation::scene(), nullptr);

    nav().ChangeScene("shop", true);
    RunFrames(3);
    Push("Plain");
    // The first GoBack only pops Plain and stays in shop. The second finds no panel to pop and
    // follows backScene to title.
    nav().GoBack();
    EXPECT_EQ(Navigation::scene()->ToString(),
              "name=shop, sceneName=Bare, canGoBack=True, backScene=title, useLoading=False");
    nav().GoBack();
    RunFrames(3);
    nav().ReloadScene(false);
    RunFrames(3);
    nav().ChangeSceneToTitle(false);
    RunFrames(3);
    EXPECT_EQ(Navigation::GetSceneHistoryLog(), "shop, title, title, title");
    EXPECT_EQ(engine::Scene::Name(), "Bare");
    EXPECT_FALSE(engine::App::Get().isQuitting);
    nav().GoBack();
    EXPECT_TRUE(engine::App::Get().isQuitting);
}

TEST_F(Navigating, ASignInIsOnlyReportedToTheSceneThatAskedForIt) {
    Enter("Full");
    int begun = 0;
    const auto listen = [&] { Zelkin::SocialControl::RegistLoginHandle([&] { ++begun; }, {}); };
    const auto signIn = [] {
        Zelkin::SocialControl::Login({});
        RunSeconds(1);
        Zelkin::SocialControl::Logout({});
    };
    listen();
    signIn();
    EXPECT_EQ(begun, 1);
    // From here on the count must stay at 1, both after this attempt to leave and for the
    // registration made while the old scene is going away.
    nav().ChangeScene("nowhere", false);
    signIn();
    nav().ChangeScene("shop", false);
    listen();  // still in the old scene, while the transition runs
    RunSeconds(0.4);
    signIn();
    EXPECT_EQ(begun, 1);
}

TEST_F(Navigating, ASceneChangesBehindBothOverlays) {
    Enter("Full");
    const Ref<Navigation> old = Navigation::instance;
    int leavings = 0;
    old->onBeforeChangeScene.Add([&] { ++leavings; });
    old->ChangeScene("play", false);
    // The stages of leaving: at 0.25 seconds the curtain is nearly opaque and no scene entry is
    // set yet, at 0.35 the loading overlay is opening too, and at 0.55 the old controller is gone.
    RunSeconds(0.25);
    EXPECT_EQ(Navigation::scene(), nullptr);
    EXPECT_GT(old->transtionPanel.As<Zelkin::TranstionController>()->sprite->alpha(), 0.7f);
    RunSeconds(0.1);
    EXPECT_EQ(old->loadingPanel->state(), LoadingState::Opening);
    RunSeconds(0.2);
    EXPECT_TRUE(!old && leavings == 1);

    // nav() now answers for the new scene, which takes over with the loading overlay already open.
    // OnInitializedScene lets it close; once ready is counted only the curtain catches touches,
    // and that goes last.
    nav().OnChangeScene();
    EXPECT_EQ(nav().loadingPanel->state(), LoadingState::Opened);
    EXPECT_EQ(Reached(), "loadingPanel");
    int ready = 0;
    nav().OnInitializedScene([&] { ++ready; });
    RunSeconds(0.3);
    EXPECT_EQ(ready, 1);
    EXPECT_EQ(Reached(), "transtionPanel");
    RunSeconds(0.8);
    EXPECT_EQ(Reached(), "");
    EXPECT_THAT(Navigation::GetNavigationHistoryLog(), HasSubstr("PNL:+CommonLoading, SCN:play, PNL:+$Home"));
}

TEST_F(Navigating, TheNextScenePushesThePanelThatWasAskedForAndCanGoBackFromIt) {
    Enter("Bare");
    nav().ChangeScene("play", "Card", false);
    RunFrames();
    EXPECT_EQ(Reached(), "blockerPanel");
    EXPECT_EQ(nav().loadingPanel->state(), LoadingState::Opening);
    RunSeconds(0.4);
    EXPECT_EQ(nav().topPanelType(), "Card");
    nav().GoBack();
    EXPECT_EQ(nav().topPanelType(), "STATIC");

    // The request is used up by one scene, so loading Full again pushes nothing.
    Enter("Full");
    EXPECT_FALSE(nav().hasOpenedPanel());
}

TEST_F(Navigating, ThePanelThatWasAskedForDoesNotCutTheScenesOwnLoadingShort) {
    Enter("Bare");
    nav().ChangeScene("play", "Card", false);
    RunFrames();
    int ready = 0;
    // Here the scene also runs its own loading while Card is being pushed. The callback must still
    // come once, and in the end Card's backdrop, not an overlay, gets the touch.
    nav().OnChangeScene();
    nav().OnInitializedScene([&] { ++ready; });
    RunSeconds(1.2);
    EXPECT_EQ(ready, 1);
    EXPECT_EQ(Reached(), "BackdropGray");
}

TEST_F(Navigating, APushWithLoadingWaitsUntilThePanelHasStarted) {
    Enter("Full");
    std::string heard;
    const auto pushed = nav().PushPanel(
        "Plain", [&] { heard += nav().topPanel()->GetPanelType(); }, [&] { heard += " closed"; });
    while (!nav().hasOpenedPanel()) RunFrames();
    const auto panel = nav().topPanel().As<NotingPanel>();
    // With started answering no, the push cannot finish, and the loading overlay stays up for as
    // long as this holds.
    panel->holdsOn = true;
    RunSeconds(0.5);
    EXPECT_EQ(Reached(), "loadingPanel");
    panel->holdsOn = false;
    nav().GoBack();
    RunSeconds(0.3);
    EXPECT_EQ(pushed.result(), panel);
    // STATIC shows that the first callback ran while the root was still on top. Reached adds
    // nothing, as no overlay is left.
    EXPECT_EQ(heard + Reached(), "STATIC closed");
}

TEST_F(Navigating, APushWithLoadingThatCannotEndFails) {
    Enter("Full");
    // The error does not come out of PushPanel but is kept and thrown by result, and the overlay
    // is cleared all the same.
    const auto unknown = nav().PushPanel("Unheard", {}, {});
    RunSeconds(0.3);
    EXPECT_THROW(unknown.result(), std::invalid_argument);
    EXPECT_EQ(Reached(), "");

    // Leaving the scene while the push is pending ends it with MissingObject. In Bare, which has
    // no loading overlay, such a push fails before a frame has run.
    const auto cutShort = nav().PushPanel("Plain", {}, {});
    Enter("Bare");
    EXPECT_THROW(cutShort.result(), engine::MissingObject);
    EXPECT_THROW(nav().PushPanel("Plain", {}, {}).result(), engine::MissingObject);
}

TEST_F(Navigating, AnOverlayReportsOnceAndOnlyToItsLastCaller) {
    Enter("Full");
    std::string heard;
    const auto note = [&](std::string word) -> Action { return [&, word] { heard += word + " "; }; };
    // A new request replaces the callback of a running one, so dropped is not heard. Closed takes
    // effect at once.
    nav().OpenLoadingPanel(LoadingState::Opening, note("dropped"));
    nav().OpenLoadingPanel(LoadingState::Closed, note("closed"));
    EXPECT_EQ(The<engine::DrawPanel>("loadingPanel")->alpha(), 0);
    nav().OpenLoadingPanel(LoadingState::Closing, note("closing"));
    RunSeconds(0.3);
    // Finishing a second time must not report again. The base class, next, reports without a frame
    // being run.
    nav().loadingPanel.As<Zelkin::LoadingController>()->OnFinished();
    root->Add<Zelkin::LoadingControllerBase>()->Init(LoadingState::Opening, note("plain"));
    EXPECT_EQ(std::exchange(heard, ""), "closed closing plain ");

    const auto transition = Object::Create("Curtain")->Add<Zelkin::TranstionControllerBase>();
    transition->Exit(note("dropped"));
    transition->Enter(note("entered"));
    // The base transition takes about one second: still silent at 0.9, reported by 1.1.
    RunSeconds(0.9);
    EXPECT_EQ(heard, "");
    RunSeconds(0.2);
    EXPECT_EQ(heard, "entered ");
}

TEST_F(Navigating, ToastsPushOneAnotherDownInFrontOfEverything) {
    PutContent("templates/Note.yaml",
               "position: [0, -10, 0]\ncomponents: {Label: {text: own}, Zelkin.ToastMessage: {lblMessage: .}}");
    Enter("Full");
    Push("Card");
    nav().ToggleLoadingPanel(true);
    // A template alone keeps its own text, a key is translated, plain text is shown as it is, and
    // a null object is ignored, which leaves three toasts.
    nav().ShowToastMessage("Note");
    nav().ShowToastMessage("@KIT_Claim", "Note");
    nav().ShowToastMessage("plain", engine::Templates::Load("Note"));
    nav().ShowToastMessage(Ref<Object>());
    Lines shown;
    for (const auto& toast : root->GetAllBelow<Zelkin::ToastMessage>()) {
        shown.push_back(fmt::format("{} {}", toast->lblMessage->text(), PointIn(*root, toast->object()).y));
    }
    // Each new toast pushes the older ones down by 100, so the first has moved twice, from 900 to
    // 700.
    EXPECT_THAT(shown, ElementsAre("own 700", engine::Localization::Get("@KIT_Claim") + " 800", "plain 900"));
    EXPECT_EQ(engine::DrawPanel::All().back()->object().name, "_PanelToastMessage");
    EXPECT_EQ(engine::DrawPanel::All().back()->depth, 1010);
}

TEST_F(Navigating, ToastsLieAboveAnOverlayHoweverHighThatIs) {
    PutContent("templates/Scenes/High.yaml", R"(
children:
  UI:
    base: Navigation/Root
    children: {Home: {base: Plain}, loadingPanel: {position: [0, 0, -30000], components: {DrawPanel: {depth: 1200}}}}
)");
    Enter("High");
    nav().ToggleLoadingPanel(true);
    // The toast panel goes 10 above the overlay's depth: 1200 + 10.
    EXPECT_EQ(engine::DrawPanel::All().back()->depth, 1210);
}

TEST_F(Navigating, AToastEndsWithItsClipUnlessTheSceneIsBeingLeft) {
    Enter("Bare");
    const auto count = [&] { return root->GetAllBelow<Zelkin::ToastMessage>().size(); };
    nav().ShowToastMessage("first", "Navigation/Toast");
    RunSeconds(1);
    nav().ShowToastMessage("second", "Navigation/Toast");
    // A toast lasts about 3 seconds: 2.9 seconds after the first both are there, at 3.1 only the
    // second.
    RunSeconds(1.9);
    EXPECT_EQ(count(), 2u);
    RunSeconds(0.2);
    EXPECT_EQ(count(), 1u);
    // Even an unlisted name marks the scene as being left. The second toast would end about 4
    // seconds in, but is still there at 4.6.
    nav().ChangeScene("nowhere", false);
    RunSeconds(1.5);
    EXPECT_EQ(count(), 1u);
}

}  // namespace
