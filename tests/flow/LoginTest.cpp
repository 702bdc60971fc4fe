// The login and the service status, against the server on the device.
#include "constants/Constants.h"
#include "core/BuildSettings.h"
#include "engine/base/Json.h"
#include "engine/object/Scene.h"
#include "engine/platform/Device.h"
#include "engine/platform/WebTransport.h"
#include "flow/Started.h"
#include "flow/login/GSLoginLocal.h"
#include "flow/login/GSStatus.h"
#include "model/DRequestParam.h"
#include "model/records/DFriend.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "model/settings/VQSettings.h"
#include "ui/PopupControl.h"

using engine::WebAnswer;
using GSLogin::LoginStatus;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

namespace {

struct Login : testing::Test {
    Login() {
        StartGame();
        SignIn();
    }

    void LogInAs(const std::string& status) {
        DAccount account;
        account.uid = 7;
        account.status = status;
        login.ClearLoginStatus();
        answers.clear();
        login.Login(MakeChecked<DAccount>(account),
                    [this](LoginStatus end, bool ok) { answers.emplace_back(end, ok); });
    }

    GSLoginImpl& login = GSLogin::impl();
    std::vector<std::pair<LoginStatus, bool>> answers;
};

TEST_F(Login, MakesThePlayersRecordInsideTheCall) {
    EXPECT_TRUE(login.isLoggedIn());
    const CheckedPtr<DUserMe> before = G.ME;
    ASSERT_TRUE(before);
    EXPECT_EQ(before->uid, UserStorage::User::userId());

    LogInAs("N");
    EXPECT_THAT(answers, ElementsAre(Pair(LoginStatus::Login, true)));
    EXPECT_TRUE(login.isLoggedIn() && G.ME != before && !PopupControl::IsMiniLoadingOpened());
    EXPECT_THAT(TakeComplaints(), IsEmpty());
}

TEST_F(Login, AnAccountInAnotherStateGetsItsPanelAndStaysOut) {
    const std::tuple<const char*, TYPE_POPUP, LoginStatus> states[] = {
        {"U", TYPE_POPUP::loginUnregist, LoginStatus::UnregistCancel},
        {"S", TYPE_POPUP::loginSleep, LoginStatus::SleepCancel},
        {"B", TYPE_POPUP::loginBan, LoginStatus::BanEnd},
        {"P", TYPE_POPUP::loginSanctionP, LoginStatus::SanctionEnd},
        {"E", TYPE_POPUP::loginSanctionE, LoginStatus::SanctionEnd}};
    const CheckedPtr<DUserMe> before = G.ME;
    for (const auto& [status, type, end] : states) {
        LogInAs(status);
        EXPECT_THAT(answers, IsEmpty());
        RunSeconds(0.1);
        const Ref<BasePanel> panel = PopupControl::GetTopPopup();
        EXPECT_EQ(panel->popupType, type);
        panel->Close();
        RunSeconds(1);
        EXPECT_THAT(answers, ElementsAre(Pair(end, false)));
    }
    LogInAs("?");
    EXPECT_THAT(answers, ElementsAre(Pair(LoginStatus::Login, false)));
    EXPECT_TRUE(!login.isLoggedIn() && G.ME == before);
}

TEST_F(Login, DeletingTheAccountIsRefusedAndClearsThePreferencesAllTheSame) {
    UserStorage::SetKey_Tutorial("U:F1");
    std::vector<bool> ends;
    login.Logout([&](bool ok) { ends.push_back(ok); });
    EXPECT_THAT(ends, ElementsAre(false));
    EXPECT_THAT(TakeComplaints(), ElementsAre("[GSLoginLocal] Logout_Error:: badRequest"));
    EXPECT_FALSE(UserStorage::HasKey_Tutorial("U:F1") || PopupControl::IsMiniLoadingOpened());
    EXPECT_TRUE(login.isLoggedIn() && G.ME);
}

// What the server on the device never does: several accounts, friends, pictures, and a deletion that succeeds.
struct LoginElsewhere : testing::Test, GSApiImpl {
    LoginElsewhere() {
        StartGame();
        G.MakeSharedRecords();
    }

    void CheckAccounts(const DRequestParam&, OnSuccess onSuccess, OnError) override { onSuccess(reply); }
    void InitAccount(const DRequestParam& rp, OnSuccess onSuccess, OnError) override {
        request = rp;
        G.ME = std::make_shared<DUserMe>("7");
        G.ME->SetFaceUrl(face);
        onSuccess(reply);
    }
    void Unregist(OnSuccess onSuccess, OnError) override { onSuccess(reply); }

    void LogIn() {
        login.Login(nullptr, [this](LoginStatus, bool ok) { ends.push_back(ok); });
    }

    GSLoginLocal login{*this};
    Dict reply;
    std::string face;
    DRequestParam request;
    std::vector<bool> ends;
};

TEST_F(LoginElsewhere, TheFirstAccountIsChosenWhoeverPlayedLast) {
    std::vector<int> chosen;
    const auto note = [&](bool ok, const auto& account) { chosen.push_back(!ok ? -2 : account ? account->uid : -1); };
    reply = {{"accounts", List()}};
    login.CheckAccounts(note);

    const auto account = [](int uid) { return Dict{{"uid", uid}, {"status", "N"}}; };
    UserStorage::User::userId.Set("8");
    reply = {{"accounts", List{account(7), account(8)}}};
    login.CheckAccounts(note);
    EXPECT_THAT(chosen, ElementsAre(-1, 7));
}

TEST_F(LoginElsewhere, ANewPlayerBringsTheTutorialCarAndGetsTheirFriends) {
    UserStorage::User::faceUrl.Set("a b");
    reply = engine::ParseJson(R"({"friends": [{"uid": 17, "pt": "4", "pid": "99", "name": "Bun"}]})").AsDict();
    LogIn();
    EXPECT_THAT(request.ToString(),
                testing::HasSubstr("aid=-1 , name= , face=a%20b , sms=0 , push=3 , public=0 , car=1"));
    EXPECT_TRUE(G.FRIENDS->GetUser("17", true));
    EXPECT_THAT(ends, ElementsAre(true));
}

TEST_F(LoginElsewhere, ThePictureIsFetchedOnceAndNeverStandsInTheWay) {
    face = "https://faces.test/7.png";
    LogIn();  // offline
    RunSeconds(40);
    EXPECT_THAT(ends, ElementsAre(true));

    engine::WebTransport::Get().script = [](const engine::WebRequest&) { return WebAnswer::FromServer(200, "smile"); };
    LogIn();
    EXPECT_TRUE(PopupControl::IsMiniLoadingOpened());
    RunSeconds(1);
    EXPECT_EQ(engine::Files::Read(G.ME->faceCachePath), "smile");
    LogIn();
    EXPECT_THAT(ends, ElementsAre(true, true, true));
}

TEST_F(LoginElsewhere, ADeletionIsAnsweredWhenItsPanelCloses) {
    PutContent("templates/" + *Constants::PANELS().at(TYPE_POPUP::unregistDone) + ".yaml",
               "components: {PlainPanel: }");
    LogIn();
    login.Logout([this](bool ok) { ends.push_back(ok); });
    EXPECT_FALSE(G.ME || login.isLoggedIn());
    EXPECT_EQ(ends.size(), 1u);
    engine::Scene::FindComponent<BasePanel>()->Close();
    RunFrames(3);
    EXPECT_THAT(ends, ElementsAre(true, true));
}

TEST(ServiceStatus, KnowsWhereDataAndHelpAreToBeHad) {
    engine::Device::Get().model = "Desk 1";
    StartGame();
    const std::string& host = BuildSettings::Get().apiHost;
    EXPECT_EQ(G.API_HOST, host + "/api/");
    EXPECT_EQ(Constants::DB_URL, host + "/cdn/ldb/1578896286.png");
    EXPECT_EQ(Constants::L10N_ZIP_URL, host + "/cdn/loc/1575439131.zip");

    GSStatusImpl& status = GSStatus::impl();
    VQSettings::instance().version = "1.2";
    EXPECT_THAT(status.GetFaqUrl("7", "Pip & Co"),
                testing::EndsWith("?uid=7&name=Pip%20%26%20Co&device=Desk%201&version=1.2&os=Linux&market=12"));
    UserStorage::Setting::curLanguage.Set("ko");
    EXPECT_THAT(status.GetExternalUrl(GSStatus::ExternalUrlType::Refund), testing::EndsWith("/ko/refunds"));
    for (int unknown : {-1, 6}) EXPECT_EQ(status.GetExternalUrl(GSStatus::ExternalUrlType(unknown)), "");
}

}  // namespace
