// The consent panels and the notices about an account.
#include "core/text/Format.h"
#include "core/time/TimeUtil.h"
#include "engine/platform/Device.h"
#include "entry/Playing.h"
#include "flow/cloud/GameData.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/records/Countdown.h"
#include "model/records/DServerTime.h"
#include "panels/system/account/PanelAccountState.h"
#include "panels/system/consent/PanelAgreement.h"
#include "panels/system/consent/PanelAgreementPush.h"
#include "server/GSApi.h"
#include "services/ads/AdControl.h"
#include "ui/PopupControl.h"

using namespace testing;

namespace {

using Consent = Playing;

// The tests here drive consent panels and account notices in running scenes: they press buttons by
// name and wait for events such as a popup opening or closing. A successful wait forgets the
// events up to the one it found, so successive waits also check their order. Answers are taken
// from the game's stored state or from the callback given to a panel. For the consent panel each
// case needs a new session, and only the refusal under DE leaves the consent at false; the one
// under KR still counts as consent.
TEST_F(Consent, CanBeRefusedOnlyUnderTheEuropeanRules) {
    const std::tuple<const char*, const char*, bool> cases[] = {
        {"DE", "btnGX_Y", true}, {"DE", "btnGX_N", false}, {"US", "btnXX_Y", true}, {"KR", "btnXX_N", true}};
    for (const auto& [country, button, consents] : cases) {
        RestartSession();
        engine::Device::Get().country = country;
        Start("Splash");
        Until("opened agreement");
        EXPECT_FALSE(GameData::instance().IsAgreementShow());
        const auto panel = engine::Scene::FindComponent<PanelAgreement>();
        panel->object().FindBelow(button)->Get<engine::Button>()->OnClick();  // one of them is not shown
        Until("scene Title");
        EXPECT_TRUE(GameData::instance().IsAgreementShow());
        EXPECT_EQ(Zelkin::AdControl::GetGDPRConsent(), consents) << button;
    }
}

TEST_F(Consent, ThePushNoticeIsDatedByTheServerOrElseTheDeviceAndClosesItself) {
    Start("Title");
    Until("opened login");
    // A server time of 0 stands for none, so the device's date is expected. The other number is
    // noon UTC on 5 March 2021.
    const std::pair<int, std::string> cases[] = {{0, ToText(TimeUtil::UtcNow(), "yyyy-MM-dd")},
                                                 {1'614'945'600, "2021-03-05"}};
    for (const auto& [serverTime, date] : cases) {
        G.SERVER_TIME->SetTime(serverTime);
        PopupControl::OpenPopup<PanelAgreementPush>(TYPE_POPUP::agreementPush)->Init(PushType::PushDeny);
        Until("opened agreementPush");
        EXPECT_THAT(TextOf("lblDate"), EndsWith(date));
        EXPECT_TRUE(engine::Scene::Find("PushDeny") && !engine::Scene::Find("Push"));
        RunSeconds(2.9);
        // An unsuccessful look leaves the events as they are, so the wait below can still find the
        // closing. Together they place it between 2.9 and about 3.9 seconds.
        EXPECT_FALSE(Heard("closed agreementPush"));
        Until("closed agreementPush", 1);
    }
}

struct AccountNotice : Playing {
    AccountNotice() {
        Start("Title");
        Until("opened login");
    }

    // The time left is counted from the stamp, which is therefore taken just before the panel
    // opens. Old answers are dropped, so a test can open several notices in turn.
    void Open(TYPE_POPUP type, int secondsLeft) {
        DAccount account;
        account.uid = 7;
        account.expire = secondsLeft;
        account.updated = Countdown::Stamp();
        // This is 2020-09-13 12:26:40 UTC, which the sleep notice shows to the minute.
        account.lastLogin = 1'600'000'000;
        answers.clear();
        PopupControl::OpenPopup<PanelAccountState>(type)->Init(account, [this](bool ok) { answers.push_back(ok); });
        Until("opened " + engine::EnumName(type));
    }

    std::vector<bool> answers;
};

TEST_F(AccountNotice, CountsDownAndAnswersOnceWhenTheTimeIsUp) {
    // One day, hour, minute and second: 86,400 + 3,600 + 60 + 1.
    Open(TYPE_POPUP::loginBan, 90'061);
    EXPECT_EQ(TextOf("lblDay") + " " + TextOf("lblTime"), "1 01:01:01");
    Click("btnClose");
    Until("closed loginBan");
    // Closing the notice by hand before the time is up answers no.
    EXPECT_THAT(answers, ElementsAre(false));

    using enum TYPE_POPUP;
    // The flag is the answer expected when the time runs out: yes for the ban and the sanction, no
    // for the unregistering.
    for (auto [type, ends] : {std::pair(loginBan, true), {loginSanctionP, true}, {loginUnregist, false}}) {
        Open(type, 2);
        RunSeconds(1);
        EXPECT_THAT(answers, IsEmpty());
        // The end of a ban is announced in a second popup, which has to close before the ban's own
        // notice does.
        if (type == loginBan) Until("closed loginBanCancelDone");
        Until("closed " + engine::EnumName(type));
        EXPECT_THAT(answers, ElementsAre(ends));
    }
}

TEST_F(AccountNotice, ARefusedWakingIsLoggedAndAnswersNo) {
    Open(TYPE_POPUP::loginSleep, 0);
    EXPECT_EQ(TextOf("lblTime"), "2020-09-13 12:26");
    Click("btnCancel");
    Until("closed loginSleep");
    EXPECT_THAT(answers, ElementsAre(false));
    EXPECT_THAT(TakeComplaints(), ElementsAre("[PLIMBO::PanelLoginSleep] ProcCancel_Error:: badRequest"));
    // The refusal also has to take the loading display away, or it would stay over the game.
    EXPECT_FALSE(PopupControl::IsLoading());
}

TEST_F(AccountNotice, APardonIsAnnouncedBeforeTheAnswer) {
    struct Pardoning : GSApiImpl {
        void SleepCancel(const DRequestParam& rp, OnSuccess onSuccess, OnError) override { Pardon(rp, onSuccess); }
        void UnregistCancel(const DRequestParam& rp, OnSuccess onSuccess, OnError) override { Pardon(rp, onSuccess); }
        void Pardon(const DRequestParam& rp, const OnSuccess& onSuccess) {
            EXPECT_EQ(rp.GetAsString("aid"), "7");
            // Succeeds inside the request itself, so the panel has to cope with an answer that
            // comes before its call returns.
            onSuccess({});
        }
    };
    GSApi::Use(std::make_unique<Pardoning>());
    using enum TYPE_POPUP;
    for (auto [type, done] : {std::pair(loginSleep, loginSleepCancelDone), {loginUnregist, loginUnregistCancelDone}}) {
        Open(type, 90);
        Click("btnCancel");
        Until("opened " + engine::EnumName(done));
        // The announcement is open but the answer is still held back; it is there once the notice
        // has closed.
        EXPECT_THAT(answers, IsEmpty());
        Until("closed " + engine::EnumName(type));
        EXPECT_THAT(answers, ElementsAre(true));
    }
    EXPECT_FALSE(PopupControl::IsLoading());
}

TEST_F(AccountNotice, ASanctionWithoutAnEndOffersHelpAndStays) {
    Open(TYPE_POPUP::loginSanctionE, 0);
    Click("btnFaq");
    RunFrames(2);
    // Looks through the events directly, because waiting needs the exact text and just a part of
    // it is known here.
    EXPECT_THAT(events, Contains(HasSubstr("uid=7")));
    // With no time to run out, the notice neither closes itself nor answers, unlike the sanction
    // that had two seconds left.
    RunSeconds(5);
    EXPECT_THAT(answers, IsEmpty());
}

}  // namespace
