#include "engine/assets/Templates.h"
#include "lobby/buttons/LobbyBattery.h"
#include "lobby/buttons/NoticeObjectButton.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DBadge.h"
#include "model/records/DBattery.h"
#include "model/records/DSpin.h"
#include "model/records/DUserMe.h"
#include "support/run/Visit.h"
#include "ui/PopupControl.h"

namespace {

template <class Button>
bool ShowsItsMark() {
    return engine::Scene::FindComponents<Button>().at(0)->object().FindChild("Show_New")->activeSelf();
}

TEST(ObjectButtons, MarksFollowEveryReplyOnceThePlayerHasASecondCar) {
    Visit visit({.hasAllUnits = true});
    visit.GoHome();
    const auto reply = [] { G.DispatchEvent(EventCreator::CompleteNetworkRequest()); };
    *G.BADGE = {.quest = 2, .petCollection = 1};
    G.SPIN->info.count = 1;
    G.SPIN->moneyType = TYPE_MONEY::ad;
    reply();
    EXPECT_TRUE(ShowsItsMark<AchievementObjButton>());
    EXPECT_TRUE(ShowsItsMark<InvenPetObjButton>());
    EXPECT_FALSE(ShowsItsMark<InvenPlimboObjButton>());
    EXPECT_FALSE(ShowsItsMark<LuckySpinObjButton>());

    G.SPIN->moneyType = TYPE_MONEY::free;
    reply();
    EXPECT_TRUE(ShowsItsMark<LuckySpinObjButton>());

    G.ME->carCount = 1;
    reply();
    EXPECT_FALSE(ShowsItsMark<AchievementObjButton>());
}

TEST(ObjectButtons, ATapBlocksTheInputUntilItsActionEvenWhenTheThingIsHiddenMeanwhile) {
    Visit visit;
    const Ref<ObjectButton> button = Object::Create("Toy")->Add<ObjectButton>();
    int actions = 0;
    button->Init(nullptr, engine::Camera::Main(), [&] { actions += !PopupControl::IsBlockOpened(); });
    button->OnClick();
    button->object().SetActive(false);
    RunSeconds(0.1);
    EXPECT_TRUE(PopupControl::IsBlockOpened());
    EXPECT_EQ(actions, 0);
    RunSeconds(0.2);
    EXPECT_EQ(actions, 1);
}

struct KeyWidget : testing::Test {
    KeyWidget() {
        widget = engine::Templates::Load("Scene/Widgets/LobbyBattery")
                     ->Instantiate(PopupControl::FindRootUI())
                     ->Get<LobbyBattery>();
        widget->SetBatteryType(TYPE_BATTERY::race);
    }

    /// The icon, the text and the button that show.
    std::string Look() {
        RunFrames(2);
        std::string look;
        widget->object().Search(engine::Among::active, [&](Object& part) {
            if (part.name.starts_with("Battery") || part.name == "Btn") look += part.name + " ";
            if (const auto label = part.Get<engine::Label>()) look += label->text() + " ";
            return false;
        });
        return look;
    }

    static DBatteryInfo Counter(int count, int seconds) {
        return {.remain = seconds, .updated = Countdown::Stamp(), .count = count, .max = 5};
    }

    Visit visit;
    Ref<LobbyBattery> widget;
};

TEST_F(KeyWidget, ShowsKeysOrTheWaitOrAPass) {
    DBattery& keys = *G.BATTERY;
    keys.infoList[TYPE_BATTERY::race] = Counter(2, 100);
    EXPECT_EQ(Look(), "Battery_race 2/5 Btn ");
    keys.ftInfoList[TYPE_BATTERY::race] = Counter(1, 3600);
    EXPECT_EQ(Look(), "BatteryInfinity_race 01:00:00 ");
    keys.ftInfoList[TYPE_BATTERY::all] = Counter(1, 2);
    EXPECT_EQ(Look(), "BatteryInfinity_All 00:02 ");

    keys.ftInfoList[TYPE_BATTERY::race] = {};
    RunSeconds(2);
    EXPECT_EQ(Look(), "Battery_race 2/5 Btn ");  // the count is back, though it has not changed
    keys.infoList[TYPE_BATTERY::race] = Counter(0, 299);
    EXPECT_EQ(Look(), "Battery_race 04:59 Btn ");

    widget->SetBatteryType(TYPE_BATTERY::normal);
    EXPECT_EQ(Look(), "");
}

TEST_F(KeyWidget, AsksTheServerOnceWhenTheWaitIsOver) {
    int replies = 0;
    G.ED->AddEventListener<EUIEvent>(PlimboEventType::COMPLETE_NETWORK_REQUEST, [&](const EUIEvent&) { ++replies; });
    G.BATTERY->infoList[TYPE_BATTERY::race] = Counter(0, 2);
    RunSeconds(1);
    EXPECT_EQ(replies, 0);
    RunSeconds(2);
    EXPECT_EQ(replies, 1);
    EXPECT_THAT(Look(), testing::HasSubstr("/"));
    G.ED->RemoveAllListeners(PlimboEventType::COMPLETE_NETWORK_REQUEST);
}

}  // namespace
