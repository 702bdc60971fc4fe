#include "Stage.h"
#include "constants/Constants.h"
#include "engine/base/EventLog.h"
#include "engine/math/Random.h"
#include "engine/platform/App.h"
#include "engine/ui/DrawPanel.h"
#include "engine/ui/Localization.h"
#include "model/events/EventCreator.h"
#include "scenes/BaseScene.h"
#include "scenes/DontDestroy.h"
#include "ui/BackButtonControl.h"
#include "ui/BlockScreen.h"
#include "ui/InGamePanelControl.h"
#include "ui/UIRootManager.h"
#include "ui/common/CommonErrorPanel.h"
#include "ui/common/CommonLoadingPanel.h"
#include "ui/common/CommonNotification.h"
#include "ui/common/PanelConfirm2Base.h"
#include "ui/common/PanelConfirmBase.h"
#include "ui/common/PanelExitApp.h"

#include <set>

using namespace PopupControl;
using enum TYPE_POPUP;
using testing::ElementsAre;

namespace {

struct Diary : std::vector<std::string> {
    static void Write(const std::string& what) {
        engine::PerSession<Diary>().push_back(fmt::format("{} {}", engine::Time::Frame(), what));
    }
};

Routine Endless() {
    while (true) co_await engine::NextFrame();
}

}  // namespace

class Spy : public PlainPanel {
public:
    void Refresh() override { ++refreshes; }
    void OnClickPause() { Diary::Write("pause"); }
    void Open() {
        StartTweenDelay([] { Diary::Write("filled"); });
    }
    static void Describe(auto& d) {
        d.Field("byItself", &Spy::autoStartTween);
        d.Field("fails", &Spy::fails);
        d.Operation("OnClickPause", &Spy::OnClickPause);
    }

    int refreshes = 0, heard = 0;
    bool fails = false;

private:
    void InitPanel() override {
        Listen(PlimboEventType::ITEM_INFO_OPEN, &Spy::Hear);
        if (fails) throw std::runtime_error("no data");
        BasePanel::InitPanel();
    }
    void BeforeLazyStart() override { Diary::Write("before"); }
    void LazyStart() override {
        BasePanel::LazyStart();
        Diary::Write("opened");
    }
    void Hear(const EUIEvent&) { ++heard; }
};

namespace {

// The card's tween is the shorter one, but with its delay it ends last: after 12 frames, and backwards after 6.
const std::string Tweened = R"(
components: {DrawPanel: , Spy: {byItself: BY_ITSELF}, TweenAlpha: {from: 0, to: 1, duration: 0.15}}
children:
  Card:
    components: {Widget: {color: FFFFFF80}, TweenScale: {from: 0, to: 1, delay: 0.1, duration: 0.1}}
    children: {List: {components: {DrawPanel: {depth: 7}, TweenScale: {style: loop, duration: 9}}}}
)";
const std::string Still = "components: {DrawPanel: , Spy: {byItself: BY_ITSELF}}\nchildren: {Card: }";

class Panels : public Stage {
protected:
    Panels() {
        engine::RegisterComponents<Spy, PanelConfirmBase, PanelConfirm2Base>();
        using enum PlimboEventType;
        for (auto [type, word] : {std::pair(OPEN_POPUP, "made"),
                                  {START_POPUP_OPENING_TWEEN, "tween in"},
                                  {END_POPUP_OPENING_TWEEN, "tween ended"},
                                  {END_OPENING_WHOLE_POPUP, "covered"},
                                  {START_CLOSING_WHOLE_POPUP, "uncovered"},
                                  {START_POPUP_CLOSING_TWEEN, "tween out"},
                                  {CLOSE_POPUP, "closed"},
                                  {CLICK_ANDROID_BACK_BUTTON, "back"}}) {
            G.ED->AddEventListener<EUIEvent>(type, [word](const EUIEvent&) { Diary::Write(word); });
        }
    }

    static void Lay(TYPE_POPUP type, std::string yaml, bool byItself = true) {
        if (size_t at = yaml.find("BY_ITSELF"); at != yaml.npos) yaml.replace(at, 9, byItself ? "true" : "false");
        PutContent("templates/" + GetPanelResourcePath(type) + ".yaml", yaml);
    }
    static Ref<Spy> Begin(TYPE_POPUP type, const std::string& yaml = Tweened, bool byItself = true) {
        Lay(type, yaml, byItself);
        const Ref<Spy> panel = OpenPopup<Spy>(type);
        panel->OnClosePanel = [] { Diary::Write("told"); };
        return panel;
    }
    static Ref<Spy> Opened(TYPE_POPUP type) {
        const Ref<Spy> panel = Begin(type);
        RunFrames(20);
        return panel;
    }
    static void Closed(Ref<BasePanel> panel) {
        panel->Close();
        RunFrames(20);
    }
    static bool IsShown(Ref<BasePanel> panel) { return panel->object().activeSelf(); }

    static Lines Read() { return std::exchange(engine::PerSession<Diary>(), {}); }
    /// Without the frames.
    static Lines Happened() {
        Lines lines = Read();
        for (std::string& line : lines) line.erase(0, line.find(' ') + 1);
        return lines;
    }

    Ref<BaseScene> BackKeyOf(TYPE_SCENE type) {
        // Without `OnCreated`, which would set a whole scene up.
        const Ref<Object> holder = Object::Create("Scene");
        holder->SetActive(false);
        const Ref<BaseScene> scene = holder->Add<BaseScene>();
        root->Add<BackButtonControl>()->Init(scene, type);
        return scene;
    }
    static void PressBack() {
        engine::Input::Post({engine::InputEvent::Kind::keyDown, engine::Key::escape});
        engine::Input::Post({engine::InputEvent::Kind::keyUp, engine::Key::escape});
        RunFrames(30);
    }
};

TEST_F(Panels, OpenAndCloseFrameForFrame) {
    const struct {
        TYPE_POPUP type;
        std::string yaml;
        bool byItself;
        Lines diary;  // in frames from the opening; it is asked to close in frame 30
    } cases[] = {
        {needCoin,
         Tweened,
         true,
         {"0 made", "3 tween in", "14 tween ended", "14 opened", "33 tween out", "38 told", "38 closed"}},
        {needCube,
         Tweened,
         false,
         {"0 made", "3 before", "3 filled", "3 tween in", "14 tween ended", "14 opened", "33 tween out", "38 told",
          "38 closed"}},
        {coinShop,
         Still,
         true,
         {"0 made", "3 before", "3 covered", "3 opened", "33 uncovered", "33 told", "33 closed"}},
        {coupon, Still, false, {"0 made", "2 before", "2 filled", "3 opened", "33 told", "33 closed"}},
    };
    for (const auto& each : cases) {
        const auto start = engine::Time::Frame();
        const Ref<Spy> panel = Begin(each.type, each.yaml, each.byItself);
        if (!each.byItself) panel->Open();
        RunFrames();
        EXPECT_TRUE(IsBlockOpened() && Empty() && !panel->object().FindChild("Card")->activeSelf());
        RunFrames(29);
        EXPECT_TRUE(!IsBlockOpened() && GetTopPopup() == panel && panel->object().FindChild("Card")->activeSelf());
        EXPECT_EQ(bool(panel->object().FindChild("SprBackdropGray")), each.type != coinShop);
        panel->Close();
        EXPECT_TRUE(IsBlockOpened());
        RunFrames(30);
        EXPECT_TRUE(!panel && !IsBlockOpened() && Empty());

        Lines diary = Read();
        for (std::string& line : diary) line = std::to_string(std::stoi(line) - start) + line.substr(line.find(' '));
        EXPECT_EQ(diary, each.diary);
    }
}

TEST_F(Panels, OpenedAndClosedAreHeardOnceWheneverAndHoweverOftenItIsClosed) {
    for (int frames = 0; frames < 16; ++frames) {
        for (auto close : {&BasePanel::DestroyWithTween, &BasePanel::DestroyWithoutTween}) {
            const Ref<Spy> panel = Begin(needCoin);
            RunFrames(frames);
            for (int again = 0; again < 12 && panel; ++again, RunFrames()) ((*panel).*close)();
            RunFrames(20);
            const Lines happened = Happened();
            for (auto word : {"opened", "tween ended", "told", "closed"}) {
                EXPECT_EQ(std::ranges::count(happened, word), 1) << word << " after " << frames;
            }
            EXPECT_TRUE(!panel && !IsBlockOpened() && Empty()) << frames;
        }
    }
}

TEST_F(Panels, OneThatIsHiddenWhileItClosesStillEnds) {
    const Ref<Spy> dialog = Opened(needCoin);
    dialog->Close();
    Opened(coinShop);
    EXPECT_FALSE(dialog);
    EXPECT_THAT(Happened(), testing::Contains("told"));
}

TEST_F(Panels, WhatWaitsForTheOpeningStopsWithThePanel) {
    const Ref<Spy> opens = Begin(needCoin), never = Begin(needCube, Tweened, false);
    const auto held = std::make_shared<int>();
    opens->DoAfterTweenCompleted([] { Diary::Write("waited"); });
    never->DoAfterTweenCompleted([held] { ADD_FAILURE(); });
    RunFrames(20);
    EXPECT_EQ(Read().back(), "18 waited");
    Closed(never);
    EXPECT_EQ(held.use_count(), 1);
}

TEST_F(Panels, OneThatNeverOpensIsNamedAndGivesTheGameBack) {
    const Ref<Spy> forgotten = Begin(needCube, Tweened, false);
    Lay(needCoin, "components: {DrawPanel: , Spy: {fails: true}}");
    EXPECT_THROW(OpenPopup(needCoin), std::runtime_error);
    RunFrames(80);
    EXPECT_TRUE(!forgotten && !IsBlockOpened() && engine::Scene::FindComponents<Spy>().empty());
    EXPECT_THAT(TakeComplaints(), ElementsAre(testing::HasSubstr("'needCoin'"), testing::HasSubstr("'needCube'")));
}

TEST_F(Panels, ATypeIsOpenOnceButForThePlainConfirmation) {
    const Ref<Spy> first = Opened(needCoin), second = Opened(needCoin);
    EXPECT_TRUE(!first && second);
    for (int between = 0; between < 5; ++between) {
        const Ref<Spy> hasty = Begin(needCube);
        RunFrames(between);
        const Ref<Spy> last = Opened(needCube);
        EXPECT_TRUE(!hasty && last) << between;
        Closed(last);
    }
    const Ref<Spy> lower = Opened(normalConfirm), upper = Opened(normalConfirm);
    EXPECT_TRUE(lower && upper);

    const Ref<Spy> coins = Opened(coinShop);
    Lay(cubeShop, Tweened);
    const Ref<BasePanel> cubes = OpenPopup_Shop(cubeShop);
    RunFrames(20);
    EXPECT_TRUE(!coins && !IsShown(upper));
    Closed(cubes);
    EXPECT_TRUE(IsShown(upper) && IsShown(second));

    EXPECT_FALSE(OpenPopup(none));
    EXPECT_THAT(TakeComplaints(), ElementsAre("PopupControl:: not found []"));
}

TEST_F(Panels, EachLiesInFrontOfTheOneBefore) {
    const auto place = [](Ref<Spy> panel) {
        Object& object = panel->object();
        return std::tuple(object.Get<engine::DrawPanel>()->depth,
                          object.FindBelow("List")->Get<engine::DrawPanel>()->depth, object.localPosition().z);
    };
    const Ref<Spy> a = Opened(needCoin), b = Opened(needCube), c = Opened(coupon);
    EXPECT_EQ(place(c), std::tuple(300, 301, -3000));
    Closed(b);
    EXPECT_EQ(place(a), std::tuple(100, 101, 0));
    EXPECT_EQ(place(c), std::tuple(200, 201, -1500));
    EXPECT_NEAR(a->object().FindChild("Card")->Get<engine::Widget>()->alpha(), 0.5, 0.01);
}

TEST_F(Panels, AWholeScreenHidesThoseBelowDownToTheNextOne) {
    const Ref<Spy> a = Opened(needCoin), w1 = Opened(gatcha), b = Opened(needCube), w2 = Opened(coinShop);
    EXPECT_FALSE(IsShown(a) || IsShown(w1) || IsShown(b));
    Closed(w2);
    EXPECT_TRUE(!IsShown(a) && IsShown(w1) && IsShown(b) && b->refreshes == 1);
    Closed(b);
    Closed(w1);
    EXPECT_TRUE(IsShown(a));
    const Lines happened = Happened();
    EXPECT_EQ(std::ranges::count(happened, "covered"), 1);
    EXPECT_EQ(std::ranges::count(happened, "uncovered"), 1);
}

TEST_F(Panels, WhatAShopHidComesBackWhenTheNoticeOverItHasLeft) {
    const Ref<Spy> ready = Opened(gameReadyStage), shop = Opened(coinShop);
    ShowGameNotification("Saved", 2);
    RunSeconds(0.5);
    Closed(shop);
    EXPECT_FALSE(IsShown(ready));
    RunSeconds(2.5);
    EXPECT_TRUE(IsShown(ready) && GetTopPopup() == ready && ready->refreshes == 1);
}

TEST_F(Panels, ThoseOfAPlaySceneOpenAgainAndListenOnlyWhileOpen) {
    Lay(gamePauseStage, Tweened);
    Make(
        "components: {InGamePanelControl: {panelInfos: [{type: gamePauseStage, panel: Pause}]}}\n"
        "children: {Pause: {base: " +
        GetPanelResourcePath(gamePauseStage) + "}}");
    EXPECT_FALSE(InGamePanelControl::OpenPanel(gameClearStage));
    for (int round = 1; round <= 3; ++round) {
        const Ref<Spy> pause = InGamePanelControl::OpenPanel(gamePauseStage).As<Spy>();
        RunFrames(13);
        EXPECT_FALSE(pause->isTweenCompleted());
        RunFrames();
        EXPECT_TRUE(pause->isTweenCompleted());
        G.DispatchEvent(EventCreator::ItemInfoOpen());
        round == 1 ? pause->DestroyWithoutTween() : pause->DestroyWithTween();
        RunFrames(20);
        G.DispatchEvent(EventCreator::ItemInfoOpen());
        EXPECT_TRUE(pause && !IsShown(pause) && Empty());
        EXPECT_EQ(pause->heard, round);
    }
}

TEST_F(Panels, OneOfAPlaySceneThatIsOpenedWhileItMovesEndsOpen) {
    Lay(gamePauseStage, Tweened);
    Make(
        "components: {InGamePanelControl: {panelInfos: [{type: gamePauseStage, panel: Pause}]}}\n"
        "children: {Pause: {base: " +
        GetPanelResourcePath(gamePauseStage) + "}}");
    for (int frames = 0; frames < 30; ++frames) {
        const Ref<BasePanel> pause = InGamePanelControl::OpenPanel(gamePauseStage);
        RunFrames(std::min(frames, 16));
        if (frames >= 16) pause->Close();
        RunFrames(std::max(frames - 16, 0));
        Read();

        InGamePanelControl::OpenPanel(gamePauseStage);
        RunFrames(30);
        EXPECT_THAT(Happened(), ElementsAre("made", "tween in", "tween ended", "opened")) << frames;
        EXPECT_TRUE(IsShown(pause) && GetTopPopup() == pause && !IsBlockOpened()) << frames;
        Closed(pause);
        EXPECT_TRUE(!IsShown(pause) && Empty() && !IsBlockOpened()) << frames;
    }
}

TEST_F(Panels, BlockScreensAreNotCountedAndComeBackWithANewRoot) {
    Make("name: Start\nbase: UI/Button");
    const auto isFree = [] { return engine::Touches::AreaAt({270, 480})->object().name == "Start"; };
    OpenBlockPopup(TYPE_BLOCK_SCREEN::tutorial);
    EXPECT_FALSE(IsBlockOpened() || isFree());
    CloseBlockPopup(TYPE_BLOCK_SCREEN::tutorial);
    OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    EXPECT_TRUE(isFree());

    std::shared_ptr<void> act = HoldBlockPopup(), another = HoldBlockPopup();
    OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    act.reset();
    EXPECT_FALSE(isFree());
    another.reset();
    EXPECT_TRUE(isFree());

    UIRootManager::instance().Init();
    ToggleMiniLoadingPopup(true);
    const Ref<Object> kept = Make("position: [0, 40, -20000]\ncomponents: {DontDestroy: }");
    const Ref<Object> next = engine::Templates::Load("UI/Root")->Instantiate();
    UIRootManager::instance().Init();
    EXPECT_TRUE(!root && !IsLoading() && kept->parent() == next && kept->localPosition() == Vec3(0, 40, -20000));
    OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    EXPECT_TRUE(IsBlockOpened() && next->FindChild("blockScreen_normal"));
}

TEST_F(Panels, TheBackKeyOnTheTitleClosesDownToTheLoginAndThenOffersTheExit) {
    BackKeyOf(TYPE_SCENE::Title);
    Opened(login);
    const Ref<Spy> dialog = Begin(needCoin);
    RunFrames(5);
    PressBack();  // it is still opening
    ToggleMiniLoadingPopup(true);
    PressBack();
    ToggleMiniLoadingPopup(false);
    OpenErrorPopup();
    PressBack();
    CloseErrorPopups();
    RunFrames(3);
    EXPECT_TRUE(dialog);

    Read();
    PressBack();
    EXPECT_THAT(Happened(), ElementsAre("back", "tween out", "told", "closed"));
    PressBack();
    EXPECT_EQ(GetTopPopup()->popupType, exitApp);
    Tap("btnQuit");
    EXPECT_TRUE(engine::App::Get().isQuitting);
}

TEST_F(Panels, TheBackKeyInTheLobbyWaitsForItsStartAndSparesWhatMustBeAnswered) {
    BackKeyOf(TYPE_SCENE::Lobby);
    PressBack();
    EXPECT_TRUE(Empty());
    G.DispatchEvent(EventCreator::CompleteLobbyInitAll());
    const Ref<Spy> receipt = Opened(buyComplete);
    PressBack();
    EXPECT_EQ(GetTopPopup(), receipt);
    Closed(receipt);
    PressBack();
    EXPECT_EQ(GetTopPopup()->popupType, exitApp);
}

TEST_F(Panels, TheBackKeyPausesARunAndEndsThePause) {
    BackKeyOf(TYPE_SCENE::GameCrazy);
    const Ref<Spy> hud = Opened(gameUiCrazy);
    Read();
    PressBack();
    EXPECT_THAT(Happened(), ElementsAre("pause"));
    Opened(gamePauseCrazy);
    PressBack();
    EXPECT_EQ(GetTopPopup(), hud);
}

TEST_F(Panels, AnErrorHoldsItsButtonsBackAndAnswersOnce) {
    std::vector<bool> answers;
    ToggleMiniLoadingPopup(true);  // it lies in front even of that
    const Ref<CommonErrorPanel> panel = OpenErrorPopup();
    panel->SetType(TYPE_ERROR_MSG::abusing)
        .SetConfirmCallback([&](bool yes) { answers.push_back(yes); }, false)
        .Init(3);
    EXPECT_EQ(panel->lblMessage->text(), engine::Localization::Get("@AD_0257"));
    RunSeconds(3.2);
    Tap("btnNo");
    EXPECT_TRUE(answers.empty() && HasRetryConfirmPopup());
    RunSeconds(0.2);
    Tap("btnNo");
    panel->OnClick_Yes();
    RunFrames(3);
    EXPECT_THAT(answers, ElementsAre(false));
    EXPECT_FALSE(panel || GetTopErrorPopup() || IsBlockOpened());

    OpenErrorPopup()->SetType(TYPE_ERROR_MSG::maintenance).SetOkCallback([](TYPE_ERROR_MSG) { ADD_FAILURE(); }).Init(0);
    RunSeconds(0.5);
    Tap("btnOk");
    EXPECT_TRUE(engine::App::Get().isQuitting && GetTopErrorPopup());
}

TEST_F(Panels, AnErrorLeadsToWhereItsKindIsPutRight) {
    Lines events;
    engine::EventLog::Get().onEvent.Add([&](const std::string& event) { events.push_back(event); });
    Constants::APP_URL = "https://plimbo.example/get";
    const auto confirm = [](TYPE_ERROR_MSG type) {
        const Ref<CommonErrorPanel> panel = OpenErrorPopup();
        panel->SetType(type).SetOkCallback([](TYPE_ERROR_MSG) { Diary::Write("called back"); }).Init(0);
        panel->OnClick_OK();
        return panel;
    };
    EXPECT_TRUE(confirm(TYPE_ERROR_MSG::store));
    EXPECT_THAT(events, testing::Contains("open https://plimbo.example/get"));
    RunFrames(5);
    EXPECT_THAT(Happened(), testing::Not(testing::Contains("called back")));
    const Ref<CommonErrorPanel> plain = confirm(TYPE_ERROR_MSG::server);
    RunFrames(5);
    EXPECT_FALSE(plain);
    EXPECT_THAT(Happened(), testing::Contains("called back"));

    using enum TYPE_ERROR_MSG;
    for (const auto& [type, scene] : {std::pair(unauthorized, "Splash"), {restart, "Splash"}, {badRequest, "Title"}}) {
        PutContent(fmt::format("templates/Scenes/{}.yaml", scene), "children: {UI: {base: UI/Root}}");
        confirm(type);
        RunFrames(3);
        EXPECT_EQ(engine::Scene::Name(), scene);
        UIRootManager::instance().Init();
    }
}

TEST_F(Panels, TheNextWaitStopsWhatTheLastOneWasToCancel) {
    const Task task(Endless());
    ToggleMiniLoadingPopup(true);
    AddMiniLoadingCancelTask(task);
    RunFrames(2);
    EXPECT_TRUE(task.Running());
    ToggleMiniLoadingPopup(false);
    RunFrames(2);
    EXPECT_FALSE(task.Running());
}

TEST_F(Panels, TheStoreGetsTwentySixSecondsInTheForeground) {
    ToggleStoreLoadingPopup(true);
    RunSeconds(20);
    engine::App::Get().onBackground.Notify(true);
    RunSeconds(30);
    engine::App::Get().onBackground.Notify(false);
    RunSeconds(25.9);
    ToggleStoreLoadingPopup(false);
    ToggleStoreLoadingPopup(true);
    RunSeconds(25.9);
    EXPECT_FALSE(GetTopErrorPopup());
    RunSeconds(0.2);
    EXPECT_EQ(GetTopErrorPopup()->currErrorType, TYPE_ERROR_MSG::purchase);
}

TEST_F(Panels, TipsSuitTheStageAndLeaveTheGamesChanceAlone) {
    for (std::string tip : {"Combo", "CheckPoint", "Monster1", "RandomBox", "DoubleJump", "BossAttack", "SuperJump",
                            "Pause", "Chaser", "SafeArea"}) {
        PutContent("templates/Loading/" + tip + ".yaml", "components: {LoadingTutorial: {_tipID: " + tip + "}}");
    }
    const auto tipsOf = [](int stage) {
        G.curPlayingAdvStage = stage;
        std::set<std::string> tips;
        for (int i = 0; i < 80; ++i) tips.insert(OpenLoadingPopup()->lblMessage->text());
        return tips;
    };
    engine::Random before = engine::Random::Global();
    for (int stage : {0, 1, 2}) EXPECT_THAT(tipsOf(stage), ElementsAre("Combo"));
    EXPECT_THAT(tipsOf(5), ElementsAre("CheckPoint", "Combo", "Monster1"));
    EXPECT_THAT(tipsOf(17), ElementsAre("SafeArea"));
    for (auto [stage, count] : {std::pair(9, 5u), {12, 7u}, {14, 8u}, {16, 9u}, {18, 10u}}) {
        EXPECT_EQ(tipsOf(stage).size(), count);
    }
    EXPECT_EQ(engine::Random::Global().Bits(), before.Bits());

    const Ref<CommonLoadingPanel> loading = OpenLoadingPopup();
    CloseLoadingPopup();
    RunFrames();
    EXPECT_EQ(loading->pivot->childCount(), 0);
}

TEST_F(Panels, ANoticeReplacesTheLastAndLeavesByItselfEvenAfterItWasHidden) {
    const Ref<BasePanel> first = ShowGameNotification("One", 2);
    RunSeconds(1);
    const Ref<BasePanel> second = ShowGameNotification("Two", 2);
    RunSeconds(1);
    EXPECT_TRUE(!first && second);
    Closed(Opened(coinShop));
    RunSeconds(3);
    EXPECT_TRUE(!second && Empty());
}

TEST_F(Panels, NewsOfFriendsNamesUpToThreeAndLeavesOtherNewsAlone) {
    PutContent("l10n", "KEY\ten\n@UI_DYN_NOTI_7\t{0} beat {1}\n");
    engine::Localization::MarkNotLoaded();
    EXPECT_EQ(GetSocialNotificationMessage(7, {"Ann", "Bo", "Cy", "Di"}), "{0} beat {1}");
    const auto first = ShowSocialNotification(7, {"Ann", "Bo"}, 1), second = ShowSocialNotification(7, 1);
    EXPECT_EQ(first->lblMessage->text() + second->lblMessage->text(), "Ann beat Bo{0} beat {1}");
    RunSeconds(0.8);
    EXPECT_TRUE(first && second);
    RunSeconds(2);
    EXPECT_FALSE(first || second);
}

TEST_F(Panels, ConfirmationsKeepTheTextsThatTheyAreNotGiven) {
    const std::string frame = "base: UI/Frames/Dialog\nwith: {title: '@KIT_Ok'}\ncomponents:\n  ";
    Lay(normalConfirm, frame + "PanelConfirmBase: {lbTitle: Title, lbDesc: Message}");
    const auto plain = OpenPopup<PanelConfirmBase>(normalConfirm);
    RunFrames(30);
    EXPECT_TRUE(Empty() && IsBlockOpened());
    plain->InitWithDesc("Mind the gap");
    RunFrames(30);
    EXPECT_EQ(plain->lbTitle->text() + plain->lbDesc->text(), "OKMind the gap");
    plain->SetTitle("Careful");
    EXPECT_EQ(plain->lbTitle->text(), "Careful");
    Closed(plain);
    EXPECT_FALSE(plain);

    Lay(coupon, frame + "PanelConfirm2Base: {lbTitle: Title, lbDesc: Message}\n" +
                    "children: {Buttons/btnConfirm: {base: UI/Button}}");
    std::vector<bool> answers;
    for (auto button : {"btnConfirm", "btnClose"}) {
        const auto question = OpenPopup<PanelConfirm2Base>(coupon);
        question->Init([&](bool yes) { answers.push_back(yes); }, "", "Sure?");
        RunFrames(30);
        EXPECT_EQ(question->lbTitle->text() + question->lbDesc->text(), "OKSure?");
        Tap(question->object().FindBelow(button)->path());
        RunFrames(30);
        EXPECT_FALSE(question);
    }
    EXPECT_THAT(answers, ElementsAre(true, false));
}

TEST_F(Panels, TheExitMayShowAPromotionThatLeadsToItsPages) {
    Lines events;
    engine::EventLog::Get().onEvent.Add([&](const std::string& event) { events.push_back(event); });
    Lay(exitApp, R"(
components: {DrawPanel: , PanelExitApp: }
children: {btnCancel: {base: UI/Button}, btnQuit: {base: UI/Button}, btnImage: {base: UI/Button}, btnPage: {base: UI/Button}})");
    PanelExitApp::urlLink = "https://plimbo.example/news";
    const Ref<Object> panel = &OpenPopup(exitApp)->object();
    RunFrames(5);
    for (auto button : {"btnImage", "btnPage", "btnCancel"}) panel->FindChild(button)->Get<engine::Button>()->OnClick();
    for (const std::string& page : {PanelExitApp::urlLink, engine::Localization::Get("@LINK_FB")}) {
        EXPECT_THAT(events, testing::Contains("open " + page));
    }
    RunFrames(5);
    EXPECT_TRUE(!panel && !engine::App::Get().isQuitting);
}

TEST_F(Panels, TheCreditsGiveTimeBackWhenTheyCloseUnderTheFinger) {
    const Ref<BasePanel> credits = OpenPopup(credit);
    RunFrames(30);
    engine::Input::Post(
        {.kind = engine::InputEvent::Kind::pointerDown, .position = *engine::Touches::Locate("btnSkip")});
    RunFrames();
    EXPECT_EQ(engine::Time::Scale(), 5);
    Closed(credits);
    EXPECT_EQ(engine::Time::Scale(), 1);
}

}  // namespace
