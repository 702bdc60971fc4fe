/*
 * Tests reminders scheduled for the time in the background, the storage permission dialogue and
 * shake detection. Reminders are driven by notifying App's onBackground and read from the engine's
 * scheduled map, permissions by setting what the simulated system would answer, and shakes by
 * writing the acceleration directly. Two classes named LocalNotificationControl take part, a
 * global one for race keys and one in Zelkin for dated entries.
 */
#include "Boot.h"
#include "core/text/Localization2.h"
#include "core/time/TimeUtil.h"
#include "engine/assets/Templates.h"
#include "engine/input/Accelerometer.h"
#include "engine/platform/App.h"
#include "engine/platform/services/Phone.h"
#include "model/G.h"
#include "model/records/DBattery.h"
#include "model/settings/UserStorage.h"
#include "scenes/SceneChanger.h"
#include "services/ServiceTesting.h"
#include "services/device/ShakeDetector.h"
#include "services/notifications/LibraryNotifications.h"
#include "services/notifications/LocalNotificationControl.h"
#include "services/permission/PermissionServiceAosListener.h"
#include "services/permission/PermissionServiceHelper.h"
#include "support/LocalServer.h"
#include "ui/common/PanelConfirmBase.h"

namespace {

struct Reminding : testing::Test {
    /// Of five.
    static void HoldRaceKeys(int count, int nextIn) {
        G.BATTERY->infoList[TYPE_BATTERY::race] = {
            .remain = nextIn, .updated = Countdown::Stamp(), .count = count, .max = 5};
    }
    /// The seconds after which the phone would remind.
    std::vector<int> GoTo(bool background) {
        // Scheduling and cancelling happen within this call, so the map can be read right after
        // it; its delays are in milliseconds.
        engine::App::Get().onBackground.Notify(background);
        std::vector<int> delays;
        for (const auto& [id, notification] : scheduled) delays.push_back(int(notification.delay / 1000));
        return delays;
    }

    static constexpr bool Background = true, Foreground = false;
    const std::map<int, engine::Notification>& scheduled = engine::Notifications::Get().scheduled;
};

struct Permitting : ServiceTest {
    Permitting() {
        Boot();
        G.InitEngineSetting();
        engine::Templates::Load("UI/Root")->Instantiate();
    }

    /// Gives the explanation, when one has opened.
    Ref<PanelConfirmBase> AskToShare() {
        PermissionServiceHelper::RequestPermissionForPhotoShare({}, Ear());
        // Gives the panel time to open; if none does, the result is null, which a test may expect.
        RunSeconds(1);
        const auto panels = engine::Scene::FindComponents<PanelConfirmBase>();
        return panels.empty() ? nullptr : panels.front();
    }

    static constexpr auto Storage = PermissionService::PermissionType::Storage;
    engine::StoragePermission& phone = engine::StoragePermission::Get();
};

}  // namespace

TEST_F(Reminding, OfRaceKeysThatTakeLongerThanOne) {
    Boot();
    G.InitEngineSetting();
    LocalNotificationControl::instance().Init();
    EXPECT_THAT(GoTo(Background), testing::IsEmpty()) << "no keys are known";

    G.MakeSharedRecords();
    // At 1200 s a key, no keys and 1 s to the next make 1 + 4 x 1200 = 4801 s, and three keys make
    // 300 + 1200 = 1500 s. With one key or none missing, nothing is scheduled.
    const std::tuple<int, int, std::vector<int>> cases[] = {{5, 0, {}},    {7, 5000, {}},  {4, 900, {}},
                                                            {4, 1200, {}}, {0, 1, {4801}}, {3, 300, {1500}}};
    for (const auto& [count, nextIn, delays] : cases) {
        HoldRaceKeys(count, nextIn);
        EXPECT_EQ(GoTo(Background), delays) << count << " keys";
    }
    EXPECT_EQ(scheduled.at(0).title, "Plimbo");
    EXPECT_THAT(scheduled.at(0).message, testing::HasSubstr("race keys"));

    UserStorage::Setting::push.Set(false);
    EXPECT_EQ(GoTo(Foreground).size(), 1u) << "with notices off, nothing is touched";
    UserStorage::Setting::push.Set(true);
    EXPECT_THAT(GoTo(Foreground), testing::IsEmpty());
}

TEST_F(Reminding, TheLatestSpeaksForThoseOfTheMinuteBeforeIt) {
    std::string kept;
    // Only the distance to the latest, b, counts: a is 59 before it and dropped, c is 60 before it
    // and stays. d stays too, although it is only 10 before c.
    for (const auto& each : LocalNotificationControl::ThinOut({{"a", 1941}, {"b", 2000}, {"c", 1940}, {"d", 1930}}))
        kept += each.msg;
    EXPECT_EQ(kept, "dcb");
}

TEST_F(Reminding, BeginsWithTheTitleButNotOnItAndFollowsTheScenes) {
    Launch("Title");
    RunUntil([] { return LocalNotificationControl::IsExistInstance() && G.BATTERY; });
    // The same values gave a reminder after 1500 s in the cases above, so the empty list is due to
    // the title scene.
    HoldRaceKeys(3, 300);
    EXPECT_THAT(GoTo(Background), testing::IsEmpty());
    GoTo(Foreground);

    SceneChanger::ChangeToSplash();  // which has a dispatcher of its own
    RunFrames(3);
    EXPECT_EQ(LocalNotificationControl::instance().curSceneType, TYPE_SCENE::Splash);
}

TEST_F(Reminding, TheLibrarysAreSortedAndForgottenWhenPast) {
    auto& control = Zelkin::LocalNotificationControl::instance();
    // Out of order and with one already past: the schedule must come out sorted and without the
    // -5.
    for (int seconds : {60, -5, 2})
        control.AddNotificationData({"Tea", "is ready", "pot", TimeUtil::UtcNow() + std::chrono::seconds(seconds)});
    EXPECT_THAT(GoTo(Background), testing::IsEmpty());

    control.Init();
    EXPECT_THAT(GoTo(Background), testing::ElementsAre(2, 60));
    const engine::Notification& tea = scheduled.at(1);
    EXPECT_EQ(fmt::format("{} {} {} {:X}", tea.title, tea.ticker, tea.smallIcon, tea.color), "Tea is ready pot FF4444");
    EXPECT_THAT(GoTo(Foreground), testing::IsEmpty());
    RunSeconds(2);
    // The entry of 2 s is over by now and gone from dataList, and 60 - 2 leaves 58.
    EXPECT_THAT(GoTo(Background), testing::ElementsAre(58));
    EXPECT_EQ(control.dataList.size(), 1u);
}

TEST_F(Permitting, ExplainsUntilThePlayerHasMadeUpTheirMind) {
    phone.isGranted = false;
    phone.asking.outcome = engine::Outcome::refused;
    for (const char* when : {"the first time", "the system would explain too"}) {
        const Ref<PanelConfirmBase> panel = AskToShare();
        ASSERT_TRUE(panel) << when;
        EXPECT_THAT(panel->lbDesc->text(), testing::HasSubstr("storage"));
        // There is no answer while the panel is open; closing it is what leads on to the system's
        // refusal.
        EXPECT_EQ(Heard(), "");
        panel->Close();
        RunSeconds(1);
        EXPECT_EQ(Heard(), "no");
    }

    // When the system would no longer explain after a refusal, the panel is left out and the
    // system is asked directly.
    phone.wouldExplain = false;
    phone.asking.outcome = engine::Outcome::done;
    EXPECT_FALSE(AskToShare());
    EXPECT_EQ(Heard(), "yes");

    PermissionServiceHelper::RequestPermissionForPhotoShare({}, Ear("held"));
    EXPECT_EQ(Heard(), "held yes");
}

TEST_F(Permitting, OnlyTheLatestRequestIsAnsweredAndOnlyOnce) {
    PermissionService::impl().RequestPermission(Storage, Ear("first"));
    PermissionService::impl().RequestPermission(Storage, Ear("second"));
    RunFrames(3);
    EXPECT_EQ(Heard(), "second yes");
}

TEST_F(Permitting, WithNobodyToAskTheAnswerIsNo) {
    // With no listener object and canBeAsked off, the call itself answers no, and the request is
    // not marked as having been made.
    PermissionServiceAosListener::instance->object().DestroyNow();
    phone.canBeAsked = false;
    PermissionService::impl().RequestPermission(Storage, Ear());
    EXPECT_EQ(Heard(), "no");
    EXPECT_FALSE(PermissionService::impl().HavePermission(Storage));
    EXPECT_FALSE(UserStorage::User::didStoragePermissionRequest());
    EXPECT_THAT(TakeComplaints(), testing::ElementsAre(testing::StartsWith("PermissionControl - ")));
}

TEST(Shaking, AJoltCountsOnceAndATiltNotAtAll) {
    int shakes = 0;
    Zelkin::ShakeDetector::instance().onShakeDetected.Add([&] { ++shakes; });
    Vec3& felt = engine::Accelerometer::Get().acceleration;
    const auto jolt = [&](float g) {
        felt.x = g;
        RunFrames();
        felt.x = 0;
        RunSeconds(0.5);
        return shakes;
    };
    RunFrames();
    EXPECT_EQ(jolt(1.9f), 0);
    // The jolts come about 0.5 s apart. After the first counts, the next two are ignored, and the
    // fourth, some 1.5 s after the first, counts again.
    for (int expected : {1, 1, 1, 2}) EXPECT_EQ(jolt(2.2f), expected);
    // The delta is the jolt less the smoothed value: 2.2 - 0.1 = 2.1.
    EXPECT_EQ(Zelkin::ShakeDetector::instance().ToString(),
              "[ShakeDetector]\n  lowPassValue=(0.1, -1.0, 0.0)\n  deltaAcceleration=(2.1, 0.0, 0.0)");

    // z climbs to 5 in steps of 0.02, slowly enough for the smoothed value to follow, so no shake
    // is counted.
    for (; felt.z < 5; felt.z += 0.02f) RunFrames();
    EXPECT_EQ(shakes, 2);

    // The listener refers to the local `shakes`, so the detector must go before the test returns;
    // asking again gives a new one without listeners.
    Zelkin::ShakeDetector::instance().object().DestroyNow();
    EXPECT_TRUE(Zelkin::ShakeDetector::instance().onShakeDetected.empty());
}
