// The base under a mode that spends keys, and whose server takes its time or refuses.
#include "AtTheStart.h"
#include "engine/assets/Templates.h"
#include "model/events/EventCreator.h"

namespace {

// A ready page whose preparation is answered at once, while the callbacks of the start are kept in
// accept and refuse. A test can so let the server reply whenever it likes, and count the requests
// and the starts.
class SlowReady : public PanelGameReadyBase {
public:
    bool refusesToPrepare = false;
    OnReply accept;
    OnError refuse;
    int requests = 0, starts = 0;

protected:
    TYPE_BATTERY GetBatteryType() const override { return TYPE_BATTERY::race; }
    void RequestGameReady(OnReply onReply, OnError onError) override {
        refusesToPrepare ? onError(TYPE_ERROR_MSG::badRequest) : onReply(Dict());
    }
    void HandleRequestGameReady(const Dict& reply) override {
        PanelGameReadyBase::HandleRequestGameReady(reply);
        InitBooster();
    }
    void RequestGameStart(OnReply onReply, OnError onError) override {
        ++requests;
        accept = onReply;
        refuse = onError;
    }
    void StartGame(const Dict&) override { ++starts; }
};

// The key's flight to the start button lasts 1 s, and the waits in the tests are measured against
// that.
constexpr char SlowReadyLayout[] = R"(
base: Scene/Panels/Lobby/ReadyPage
active: false
components:
  SlowReady:
    plimboView: CarStand
    petView: PetStand
    myUnitName: Page
    booster: Boosters
    btnAd: btnVideo
    readyActEndPos: aniBatteryUse
    readyActEndScale: aniBatteryUse
children:
  Page/Boosters: {components: {RaceBooster: {boostItems: [Booster1, Booster2, Booster3]}}}
  Body/battery: {base: Scene/Widgets/LobbyBattery}
  Body/aniBatteryUse:
    components:
      TweenPosition: {duration: 1}
      TweenScale: {to: 2, duration: 0.2}
)";

struct ReadyBase : testing::Test {
    ReadyBase() {
        // The component is registered before the template that names it is loaded. The page then
        // takes the place of the race's own, so that OpenRace5 opens it.
        engine::RegisterComponents<SlowReady>();
        PutContent("templates/SlowReady.yaml", SlowReadyLayout);
        panel = engine::Templates::Load("SlowReady")->Instantiate(PopupControl::FindRootUI())->Get<SlowReady>();
        // The page must outlive its closing, since a test opens the same one twice.
        panel->destroy = false;
        panel->popupType = TYPE_POPUP::gameReadyRace5B;
        PanelGameReadyControl::instance()->race5 = panel;
    }

    void OpenAndStart() {
        PanelGameReadyControl::OpenRace5();
        RunSeconds(1);
        // A choice stored by an earlier opening may already be reserved, and then the coins are
        // below 700. Another tap would give it back.
        if (G.MONEY->coin == 700) visit.Tap("Booster1");
        visit.Tap("btnStart");
    }

    AtTheStart visit{{.cleared = 4, .coins = 700}};
    Ref<SlowReady> panel;
};

}  // namespace

TEST_F(ReadyBase, AQuickReplyWaitsForTheKeyToLand) {
    OpenAndStart();
    panel->accept(Dict());
    // With the start under way, the close button must not get the player out. The reply is there
    // at once, but the start waits for the flight: none after 0.6 s, one after 1.2 s.
    G.DispatchEvent(EventCreator::ClickGameReadyBtnClose());
    RunSeconds(0.6);
    EXPECT_EQ(panel->starts, 0);
    EXPECT_TRUE(PopupControl::IsBlockOpened());
    RunSeconds(0.6);
    EXPECT_EQ(panel->starts, 1);
    EXPECT_FALSE(PopupControl::IsBlockOpened());
    EXPECT_LT(glm::distance(panel->aniBatteryUse->position(), panel->btnStart->object().position()), 0.001f);
}

TEST_F(ReadyBase, TheKeyWaitsForASlowReply) {
    OpenAndStart();
    RunSeconds(3);
    EXPECT_EQ(panel->starts, 0);
    panel->accept(Dict());
    // The flight ended long ago, so the late reply starts the game without another second of
    // waiting.
    RunSeconds(0.3);
    EXPECT_EQ(panel->starts, 1);
}

TEST_F(ReadyBase, ARefusedStartLeavesNothingBehind) {
    OpenAndStart();
    RunSeconds(2);
    panel->refuse(TYPE_ERROR_MSG::server);
    // The refusal gives back what the booster had reserved. The two clicks that follow, during the
    // closing and after it, must send no further request.
    EXPECT_EQ(G.MONEY->coin, 700);
    G.DispatchEvent(EventCreator::ClickGameStartBtn());
    EXPECT_TRUE(visit.ComesToRest());
    G.DispatchEvent(EventCreator::ClickGameStartBtn());
    EXPECT_EQ(panel->requests, 1);

    OpenAndStart();
    panel->accept(Dict());
    // A landing remembered from the first attempt would start the game at once. None at 0.6 s and
    // one at 1.2 s show that the second key flies its full second.
    RunSeconds(0.6);
    EXPECT_EQ(panel->starts, 0) << "the first key's flight has counted";
    RunSeconds(0.6);
    EXPECT_EQ(panel->starts, 1);
}

TEST_F(ReadyBase, ARefusedPreparationNeverShows) {
    panel->refusesToPrepare = true;
    PanelGameReadyControl::OpenRace5();
    RunSeconds(1);
    // The page was never opened, so a start click must find nobody to answer it.
    G.DispatchEvent(EventCreator::ClickGameStartBtn());
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_FALSE(visit.Heard("opened gameReadyRace5B") || panel->object().activeSelf());
    EXPECT_EQ(panel->requests, 0);
}
