/*
 * Runs RequestUtil::Api from the call to its end against a LocalServer, and checks what reaches
 * the records, the log, the error panels and the caller. The fixture points G.API_HOST at that
 * server, and Send notes each callback in said, so that the order and number of answers can be
 * compared. Exchange serves a reply and waits until no Request is left in the scene. Tests that
 * click through a panel call Send and then NextPanel instead.
 */
#include "Boot.h"
#include "core/ciphers/ConvertUtil.h"
#include "engine/assets/Templates.h"
#include "engine/object/Scene.h"
#include "engine/platform/Device.h"
#include "flow/remote/RemoteApi.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/EventWatch.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DBadge.h"
#include "model/records/DBattery.h"
#include "model/records/DMoney.h"
#include "model/records/DServerTime.h"
#include "model/records/DUserMe.h"
#include "model/settings/TargetInfo.h"
#include "model/settings/UserStorage.h"
#include "storage/transfer/RequestManager.h"
#include "support/Forms.h"
#include "support/HastyTransport.h"
#include "support/Testing.h"
#include "ui/common/CommonErrorPanel.h"

using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

class RemoteApi : public testing::Test {
protected:
    RemoteApi() {
        Boot();
        G.MakeSharedRecords();
        G.ED = MakeChecked<EventDispatcher>();
        // Serve returns the address, which becomes the prefix of the API calls. The 404 stands for
        // scripts that a test does not serve itself.
        G.API_HOST = server.Serve("/api/", {{404}});
        engine::Templates::Load("UI/Root")->Instantiate();
    }

    // Replies have to be enciphered JSON; plain JSON counts as a server error, as
    // RubbishIsAServerError shows.
    static LocalServer::Reply Secure(const std::string& json) { return {200, ConvertUtil::Encode(json)}; }

    void Send(const std::string& key) {
        RequestUtil::Api(
            key, [this](const Dict&) { said.push_back("success"); },
            [this](TYPE_ERROR_MSG type) { said.push_back(engine::EnumName(type)); });
    }
    /// To the end of the request.
    void Exchange(const std::string& key, const std::string& file, const std::string& json) {
        // The reply must be in place before the request leaves. An error panel may still be open
        // when the exchange is over.
        server.Serve("/api/" + file, {Secure(json)});
        Send(key);
        RunUntil(IsIdle);
    }
    static bool IsIdle() { return engine::Scene::FindComponents<Request>().empty(); }

    /// Waits for the next error panel.
    static Ref<CommonErrorPanel> NextPanel() {
        RunFrames(3);  // the last one closes
        RunUntil([] { return !engine::Scene::FindComponents<CommonErrorPanel>().empty(); });
        // Returns the first panel found, so a test has to close or destroy one panel before it
        // waits for the next.
        return engine::Scene::FindComponents<CommonErrorPanel>().at(0);
    }
    Dict LastForm() const { return FieldsOf(server.heard().back()); }

    LocalServer server;
    std::vector<std::string> said;
};

}  // namespace

TEST_F(RemoteApi, AReplyReachesTheRecordsBeforeTheSceneAndTheCallerHearOfIt) {
    // The line noted here holds the coins as they stand when the event arrives, so "250 coins"
    // ahead of "success" proves both steps: records before event, event before callback.
    EventWatch::Get().onEvent.Add([this](const EventBase& event) {
        if (event.type == PlimboEventType::COMPLETE_NETWORK_REQUEST)
            said.push_back(fmt::format("{} coins", G.MONEY->coin));
    });
    Exchange("INIT", "init.php", R"({"success":"0","status":{"code":0},"uid":77,"new":1,"lastChapter":4,"spc":12,
        "FFPP":1,"_tm":1700000000,"badge":{"gift":2},"kmx":[10,3,5],
        "account":{"coin":250,"sms":1,"push":3,"key3":{"cnt":2,"rem":0}}})");

    EXPECT_THAT(said, ElementsAre("250 coins", "success"));
    EXPECT_EQ(G.ME->uid, "77");
    EXPECT_TRUE(G.isFirstAccessRegist && G.forceFinishPendingPurchases);
    EXPECT_EQ(DAdventureLobby::CHAPTER_LIMIT, 4);
    EXPECT_EQ(DAdventureLobby::STAGE_PER_CHAPTER, 12);
    EXPECT_EQ(G.SERVER_TIME->time, 1700000000);
    EXPECT_EQ(G.BADGE->gift, 2);
    EXPECT_EQ(G.BATTERY->GetCount(TYPE_BATTERY::race), 2);
    EXPECT_EQ(G.BATTERY->GetMax(TYPE_BATTERY::race), 5);
    EXPECT_EQ(UserStorage::Setting::smsStatus(), 1);
}

TEST_F(RemoteApi, TheTokenGoesIntoTheNextRequestAndNotIntoTheLog) {
    const auto log = std::make_shared<std::vector<std::string>>();
    // The hook owns a share of the list, so a line logged after the test body ends still has
    // somewhere to go.
    Log::AddHook([log](Log::Level, const std::string& line) { log->push_back(line); }, Log::Threads::main);
    Exchange("PING", "ping.php", R"({"tk":"hush-hush|41","_cui":{"device":"toaster"},"n":1})");
    Exchange("PING", "ping.php", "{}");

    // The bar in the reply's tk parts the token from its number; the next request carries both,
    // parted by @, in the enciphered _p field.
    EXPECT_THAT(ConvertUtil::Decode(LastForm()["_p"].AsText()),
                AllOf(HasSubstr("@toaster@"), HasSubstr("@hush-hush@41")));
    EXPECT_THAT(*log, Each(Not(HasSubstr("hush"))));
    EXPECT_THAT(*log,
                Contains(R"([PLIMBO::RequestUtil] Api:: PING, RESP = {"tk":"***","_cui":{"device":"toaster"},"n":1})"));
}

TEST_F(RemoteApi, NorDoesTheTokenOfAReplyThatFailsOrIsMalformed) {
    const auto log = std::make_shared<std::vector<std::string>>();
    Log::AddHook([log](Log::Level, const std::string& line) { log->push_back(line); }, Log::Threads::main);
    // In turn: no bar, no number after the bar, a list instead of text, a well-formed token in a
    // refused reply, and JSON that breaks off. None may store or log the token, and none reaches
    // either callback.
    for (const char* reply : {R"({"tk":"hush"})", R"({"tk":"hush|x"})", R"({"tk":["hush"]})",
                              R"({"tk":"hush|1","error":"1"})", R"({"tk":"hush|1",)"})
        Exchange("PING", "ping.php", reply);

    EXPECT_THAT(*log, Each(Not(HasSubstr("hush"))));
    EXPECT_THAT(DRequestDefaultParam::TOKEN, Not(HasSubstr("hush")));
    EXPECT_THAT(said, IsEmpty());
    EXPECT_THAT(TakeComplaints(), Not(IsEmpty()));
}

TEST_F(RemoteApi, OnlyAnotherPlayerOrANewOneCostsTheSettings) {
    // Each round starts with player 5 and stage 9. The same uid keeps the settings, and so does
    // new without a uid, which draws the one complaint; new together with a uid, or a different
    // uid, clears them.
    const std::pair<const char*, bool> cases[] = {{R"({"uid":"5"})", true},
                                                  {R"({"new":"1"})", true},
                                                  {R"({"uid":"5","new":"1"})", false},
                                                  {R"({"uid":"6"})", false}};
    for (const auto& [reply, keeps] : cases) {
        UserStorage::User::userId.Set("5");
        UserStorage::Game::lastPlayedStageId.Set(9);
        Exchange("INIT", "init.php", reply);
        EXPECT_EQ(UserStorage::Game::lastPlayedStageId() == 9, keeps) << reply;
    }
    EXPECT_EQ(UserStorage::User::userId(), "6");
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("uid")));
}

TEST_F(RemoteApi, EveryRefusalHasItsPanelAndNoSuccess) {
    using enum TYPE_ERROR_MSG;
    // The first reply has both a maintenance code and kick, and maintenance wins. The first three
    // refusals leave the records untouched, so gift stays 0, while the last one still updates
    // them. It has to come last, because its gift of 1 would remain for the cases after it.
    const std::tuple<const char*, TYPE_ERROR_MSG, int> cases[] = {
        {R"({"status":{"code":7,"msg":"Back at noon"},"kick":1,"badge":{"gift":1}})", maintenance, 0},
        {R"({"kick":1,"badge":{"gift":1}})", restart, 0},
        {R"({"error":"1","badge":{"gift":1}})", unauthorized, 0},
        {R"({"success":"1","badge":{"gift":1}})", badRequest, 1}};
    for (const auto& [reply, type, gifts] : cases) {
        Exchange("SPIN_GET", "spin.php", reply);
        const Ref<CommonErrorPanel> panel = NextPanel();
        EXPECT_EQ(panel->currErrorType, type) << reply;
        EXPECT_TRUE(panel->btnOk->object().activeSelf());
        EXPECT_EQ(G.BADGE->gift, gifts) << reply;
        // The panel goes without an answer, so the failure callback stays silent too and said
        // remains empty.
        panel->object().DestroyNow();
    }
    EXPECT_THAT(said, IsEmpty());
    EXPECT_THAT(TakeComplaints(), Contains("[PLIMBO::RequestUtil] Api:: json.status.msg = Back at noon"));
}

TEST_F(RemoteApi, TheServerIsToldTheLastSevenOperationsAndTheLatenciesOfTheWayIn) {
    Exchange("CHECK", "check.php", "{}");
    Exchange("INIT", "init.php", R"({"uid":1})");
    EXPECT_THAT(LastForm()["rtt"].AsText(), testing::EndsWith(",check.php"));
    for (int count = 0; count < 6; ++count) Exchange("PING", "ping.php", "{}");
    // Eight operations were sent, this last ping included, so CHECK has dropped out and INIT heads
    // the list.
    EXPECT_EQ(LastForm()["ZRF"].AsText(), "1:INIT,2:PING,3:PING,4:PING,5:PING,6:PING,7:PING");
    EXPECT_EQ(RequestManager::GetLatency(), "");
}

TEST_F(RemoteApi, AnUnknownKeyIsItsOwnAddressAndWithoutAHostNothingIsSent) {
    Exchange(G.API_HOST + "other", "other", "{}");
    G.API_HOST = "";
    Send("PING");
    RequestUtil::ApiDebug("lost");
    EXPECT_TRUE(IsIdle());
    EXPECT_THAT(said, ElementsAre("success"));
    EXPECT_THAT(TakeComplaints(), ElementsAre("[PLIMBO::RequestUtil] Api:: G.API_HOST = NULL , api = PING"));
}

TEST_F(RemoteApi, ThePlayerMayTryAsOftenAsTheyLikeButWaitsLongerEachTime) {
    server.Serve("/api/spin.php", {{503}, {503}, {503}, {503}, Secure("{}")});
    Send("SPIN_GET");
    // The panel stays blocked for 1.1 seconds per earlier failure: 0, 1.1, 2.2 and 3.3 seconds.
    // The fifth attempt gets the proper reply.
    for (int earlier = 0; earlier < 4; ++earlier) {
        const Ref<CommonErrorPanel> panel = NextPanel();
        const double opened = engine::Time::Now();
        RunUntil([&] { return !panel->widBlock->object().activeSelf(); });
        EXPECT_NEAR(engine::Time::Now() - opened, 1.1 * earlier, 0.2);
        panel->OnClick_Yes();
    }
    RunUntil(IsIdle);
    EXPECT_THAT(said, ElementsAre("success"));
}

TEST_F(RemoteApi, SilenceAsksAndANoEndsTheRequestUnanswered) {
    server.Serve("/api/spin.php", {{200, "half of this", LocalServer::Reply::stalled}});
    engine::WebTransport::Use(std::make_unique<HastyTransport>());
    Send("SPIN_GET");
    // The server must have the request before the time limit is sat out, or the wait would not
    // test a reply that stalls halfway.
    RunUntil([&] { return !server.heard().empty(); });
    HastyTransport::SitOut(Request::TIME_OUT);
    const Ref<CommonErrorPanel> panel = NextPanel();
    EXPECT_EQ(panel->currErrorType, TYPE_ERROR_MSG::reqTimeout);
    panel->OnClick_No();
    EXPECT_TRUE(IsIdle());
    EXPECT_THAT(said, IsEmpty());
}

TEST_F(RemoteApi, RubbishIsAServerError) {
    for (const char* rubbish : {"<html>", R"({"not":"enciphered"})"}) {
        server.Serve("/api/spin.php", {{200, rubbish}});
        Send("SPIN_GET");
        NextPanel()->OnClick_OK();
    }
    EXPECT_THAT(said, ElementsAre("server", "server"));
}

TEST_F(RemoteApi, ASystemKeyGivesUpAfterOneAttemptAlsoWhileOffline) {
    server.Serve("/api/ping.php", {{503}});
    // Online, the 503 ends PING without a retry; offline, the server hears nothing, which is why
    // it counts one request for two rounds. The panel asks no question and just takes an OK.
    for (bool isOnline : {true, false}) {
        engine::Device::Get().isOnline = isOnline;
        Send("PING");
        const Ref<CommonErrorPanel> panel = NextPanel();
        EXPECT_FALSE(panel->isConfirmPopup);
        panel->OnClick_OK();
        RunFrames();
        EXPECT_TRUE(IsIdle());
    }
    EXPECT_EQ(server.heard().size(), 1u);
    EXPECT_THAT(TakeComplaints(), Contains("503: RequestUtil.Api: internal onFailure"));
}

TEST_F(RemoteApi, ADebugLineGoesToTheServersLogAndItsFailureTroublesNobody) {
    UserStorage::User::userId.Set("5");
    RequestUtil::ApiDebug("stuck");
    RunUntil(IsIdle);
    EXPECT_THAT(server.heard().at(0).head, testing::StartsWith("POST /api/z_log.php "));
    EXPECT_EQ(NamesOf(LastForm()), "device-type uid dd ZRI");
    EXPECT_THAT(LastForm()["dd"].AsText(), testing::MatchesRegex("stuck :: [0-9]+"));
    // z_log.php is not served by name here, so the line meets a failure, and no panel may open for
    // it.
    EXPECT_THAT(engine::Scene::FindComponents<CommonErrorPanel>(), IsEmpty());
}

TEST(ServerInfo, BeginsWithPlaceholders) {
    // Unset addresses still print, as three bare prefixes parted by two ~~ marks.
    EXPECT_EQ(ServerInfo().ToString(), "-name-http://~~http://~~http://~~");
}
