/*
 * Taps through the retry button, the popup that lets a failed crazy run go on, and the sharing of
 * a picture, then checks the global state they leave in G, Game and DCrazyLobby. A tap is mostly
 * followed by a wait for a named event such as "opened gameShare", so that a check does not look
 * before the popup has come or gone. The crazy tests share a fixture that opens its popup over an
 * invented failure. The share tests work on one button template and, for posting, put a recorder
 * in place of the social service.
 */
#include "AtTheStart.h"
#include "engine/assets/Templates.h"
#include "engine/platform/Window.h"
#include "engine/platform/services/Phone.h"
#include "model/events/EventCreator.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DPrice.h"
#include "panels/modes/retry/RetryButton.h"
#include "panels/modes/share/Share.h"
#include "play/Game.h"
#include "services/social/SocialShare.h"

namespace {

// The instance hangs below the root of the popups, so a single template can be tried without the
// panel that normally holds it.
Ref<Object> PlaceOnScreen(const std::string& templateName) {
    return engine::Templates::Load(templateName)->Instantiate(PopupControl::FindRootUI());
}

struct CrazyContinue : testing::Test {
    void OpenAfterFailingAt(int step) {
        // The failed step, the lobby's stage and the flags are all set before the popup opens, so
        // that it finds them while it builds itself. The step is stored under 1, the id that the
        // lobby is given next.
        GSApi::local().Edit([&](PlayerData& player) { player.uCraStageData.GetResult(1).pstep = step; });
        G.LOBBY_CRA->id = 1;
        Game.gameMode = TYPE_GAME_MODE::crazy;
        DCrazyLobby::IsCrazyFailed = true;
        PopupControl::OpenPopup(TYPE_POPUP::crazyContinue);
        visit.Until("opened crazyContinue");
    }
    /// Stops before the lobby has taken up the flags.
    bool Continues() {
        // The wait has to come first: the other two flags are read only once Continue is up, and a
        // wait that runs out makes the whole answer false.
        return visit.WaitFor([] { return DCrazyLobby::Continue; }, 8) && !DCrazyLobby::IsCrazyFailed &&
               G.openCrazyReadyPopup;
    }
    static void Press(const std::string& button) {
        // Calls the handler itself instead of sending a touch, so that Continues() can start to
        // look right behind it, while the flags are still up.
        PopupControl::GetTopPopup()->object().FindBelow(button)->Get<engine::Button>()->OnClick();
    }

    AtTheStart visit{{.cleared = 25, .gems = 100}};
};

struct Posts : Zelkin::SocialShareImpl {
    void Share(const engine::Texture& image, const std::string& message, const std::string&) override {
        // Size and message go into one string, so that a test compares a whole post at once.
        all.push_back(fmt::format("{}x{} {}", image.width(), image.height(), message));
    }

    std::vector<std::string> all;
};

}  // namespace

TEST(Retry, TheButtonAsksFirstWhenItsLayoutSaysSo) {
    AtTheStart visit;
    PutContent("templates/Retry.yaml", R"(
components: {RetryButton: {openWarningPopup: true}, DrawPanel: {depth: 50}}
children: {btnRetry: {base: UI/Button}}
)");
    const Ref<RetryButton> button = PlaceOnScreen("Retry")->Get<RetryButton>();
    std::string calls;
    button->onBeforeRetry = [&] { calls += "before "; };
    button->onClick = [&] { calls += "retry"; };
    // "No" comes first and must run neither callback. The check before each answer covers this
    // too: in the second round it would find whatever the first "No" had set off.
    for (const char* answer : {"btnNo", "btnYes"}) {
        visit.Tap("btnRetry");
        visit.Until("opened gameExitConfirm");
        EXPECT_EQ(calls, "");
        visit.Tap(answer);
        visit.Until("closed gameExitConfirm");
    }
    EXPECT_EQ(calls, "before retry");
}

TEST(Retry, ThePanelRestartsTheStageWithoutLobbyOrBoosters) {
    AtTheStart visit({.cleared = 4, .coins = 1200});
    visit.OpenReady(5);
    visit.Tap("Booster1");
    visit.Start();
    visit.Until("go");
    PopupControl::OpenPopup(TYPE_POPUP::gameRetry);
    visit.Tap("PanelGameRetry/Card/Buttons/btnRetry");
    EXPECT_FALSE(visit.Heard("scene Lobby"));
    visit.Until("scene GameAdventure");
    visit.Until("go");
    EXPECT_EQ(Game.usedBoost, "000");
    // 1200 less the 500 of the one booster leaves 700. Paying again on the restart would leave
    // 200.
    EXPECT_EQ(G.MONEY->coin, 700);
}

TEST(Retry, AfterLosingToTheBossLeadsBackToHisReadyPanel) {
    // With 9 cleared the boss of stage 10 is still to be beaten, with 10 he is only replayed. Both
    // must lead to the same panel.
    for (const int cleared : {9, 10}) {
        SCOPED_TRACE(cleared);
        RestartSession();
        AtTheStart visit({.cleared = cleared});
        visit.OpenReady(10);
        visit.Tap("btnStart");
        visit.Until("go");
        G.DispatchEvent(EventCreator::ClickExitInGame());
        visit.Until("opened gameFailStage");
        visit.Tap("btnSkip");
        RunSeconds(0.5);
        visit.Tap("btnRetry");
        visit.Until("opened gameReadyStage");
        EXPECT_EQ(G.stageId, 10);
        EXPECT_EQ(Game.gameMode, TYPE_GAME_MODE::adventureBoss);
        EXPECT_THAT(visit.Complaints(), testing::IsEmpty());
    }
}

TEST_F(CrazyContinue, ForGems) {
    OpenAfterFailingAt(2);
    Press("noFreeRoot");
    EXPECT_TRUE(Continues());
    EXPECT_EQ(G.MONEY->cube, 100 - G.PRICE->retryCrazy.price);
}

TEST_F(CrazyContinue, ForAFreeRetryWithoutAnyGems) {
    visit.EditAccount([](UAccountData& account) {
        // Without gems only the item can pay, and one left of two shows that it was taken exactly
        // once.
        account.cube = 0;
        account.IncrItemCount(TYPE_REWARD::retryCrazy, 2);
    });
    OpenAfterFailingAt(2);
    Press("freeRoot");
    EXPECT_TRUE(Continues());
    EXPECT_EQ(G.ME->GetItemCount(TYPE_REWARD::retryCrazy), 1);
}

TEST_F(CrazyContinue, StaysWithoutGemsAndGoesOnForAVideo) {
    visit.EditAccount([](UAccountData& account) { account.cube = 0; });
    OpenAfterFailingAt(2);
    // Without gems the paying button only brings up needCube. The popup below must survive that,
    // because its video button is tapped next.
    visit.Tap("noFreeRoot");
    visit.Until("opened needCube");
    visit.Escape();
    visit.Until("closed needCube");
    visit.Tap("widAdValid");
    ASSERT_TRUE(visit.WaitFor([] { return !DCrazyLobby::IsCrazyFailed; }));
    EXPECT_EQ(G.lobbyBeginType, LobbySceneType::Crazy);
}

TEST_F(CrazyContinue, ARefusalClosesIt) {
    // At step 0 the button that pays in the first of these tests takes nothing: the failure stays
    // and all 100 gems remain.
    OpenAfterFailingAt(0);
    visit.Tap("noFreeRoot");
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_TRUE(DCrazyLobby::IsCrazyFailed);
    EXPECT_EQ(G.MONEY->cube, 100);
}

TEST(Share, ThePictureIsTheInterfaceAtTheFirstCaptureThatWasAskedFor) {
    AtTheStart visit;
    visit.OpenReady(4);
    const Ref<ShareImageControl> control = PlaceOnScreen("Scene/Widgets/ShareButton")->Get<ShareImageControl>();
    engine::Window::OpenOffScreen();
    G.DispatchEvent(EventCreator::TakeShareImage());
    const engine::Image first = control->GetPicture()->image();
    // The point lies on the start button. Green must lead red and blue by 0.2, which no blank or
    // grey picture can do.
    const Color startButton = first.Sample({0.9f, 0.075f});
    EXPECT_GT(startButton.g, startButton.r + 0.2f);
    EXPECT_GT(startButton.g, startButton.b + 0.2f);

    // Without the panel a new capture would look different, so an equal picture proves that the
    // second request kept the first one.
    visit.panel->Hide();
    G.DispatchEvent(EventCreator::TakeShareImage());
    EXPECT_TRUE(control->GetPicture()->image() == first);
}

TEST(Share, PostsThePictureWithThePlaceOnceItIsAllowed) {
    AtTheStart visit;
    Zelkin::SocialShare::impl() = std::make_unique<Posts>();
    // Refers into the recorder that impl() owns, so it sees later posts, but only as long as
    // nobody replaces impl().
    const auto& posts = static_cast<Posts&>(*Zelkin::SocialShare::impl()).all;
    const Ref<ShareButton> button = PlaceOnScreen("Scene/Widgets/ShareButton")->Get<ShareButton>();
    std::string calls;
    button->onBeforeSharePopupOpen = [&] { calls += "before "; };
    button->onCloseSharePopup = [&] { calls += "closed"; };
    button->Init("the Farm");
    button->btnShare->OnClick();
    visit.Until("opened gameShare");
    EXPECT_EQ(engine::Scene::FindComponent<PanelSnapShotView>()->texImage->size(), Vec2(562, 1000));

    engine::StoragePermission& phone = engine::StoragePermission::Get();
    phone.isGranted = false;
    phone.asking.outcome = engine::Outcome::refused;
    visit.Tap("btnShareImage");
    visit.Until("opened normalConfirm");  // what the permission is for
    visit.Escape();
    // Closing the explanation leads on to the phone's question, which is refused here. Both
    // dialogs have the same event name, so only the text tells the second from the first.
    visit.Until("opened normalConfirm");
    EXPECT_THAT(visit.TextOf("Message"), testing::HasSubstr("cannot be shared"));
    visit.Escape();
    EXPECT_THAT(posts, testing::IsEmpty());

    phone.isGranted = true;
    visit.Tap("btnShareImage");
    // One post in all, so the refused attempt has left nothing waiting. It is smaller than the
    // 562x1000 preview but has nearly the same shape.
    EXPECT_THAT(posts, testing::ElementsAre("270x480 Look how I drove in the Farm!"));
    visit.Escape();
    visit.Until("closed gameShare");
    EXPECT_EQ(calls, "before closed");
}
