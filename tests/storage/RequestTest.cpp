/*
 * Tests attempts, time-outs, forms, kept bundles and latencies in two layers,
 * Zelkin::RequestManager and the game's RequestManager. The typed tests run once for each manager
 * through BothRequests; the last ones use Requests directly, for what belongs to one layer or
 * differs between them. The callbacks write into said, and Outcome waits for one entry, checks
 * that no second follows and takes it out. Without a LocalServer the script replies with what
 * answer holds, and sent keeps the requests.
 */
#include "Boot.h"
#include "core/ciphers/ConvertUtil.h"
#include "engine/base/Json.h"
#include "engine/platform/Device.h"
#include "model/G.h"
#include "storage/transfer/RequestManager.h"
#include "support/LocalServer.h"
#include "support/Testing.h"

using engine::WebAnswer;
using engine::WebRequest;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::MatchesRegex;
using Reply = LocalServer::Reply;
using enum RequestBase::HttpMethod;

namespace {

const std::string Url = "https://plimbo.example/api/go";

/// Notes what a request says, and plays the server when no real one is there.
class Requests : public testing::Test {
protected:
    Requests() {
        Boot();
        // Reads answer anew for each request, so a test can change the reply between requests. An
        // empty answer leaves the request without any reply.
        engine::WebTransport::Get().script = [this](const WebRequest& request) {
            sent.push_back(request);
            return answer;
        };
    }

    std::string Outcome() {
        RunUntil([&] { return !said.empty(); });
        // A few frames more, so that a wrongly repeated callback is caught. Emptying said lets the
        // next call wait for its own outcome.
        RunFrames(3);
        EXPECT_EQ(said.size(), 1u);
        return std::exchange(said, {}).at(0);
    }
    std::string SentForm(size_t attempt) const { return sent.at(attempt).form.value().Encode().body; }

    std::optional<WebAnswer> answer = WebAnswer::FromServer(200, "{}");
    std::vector<WebRequest> sent;
    std::vector<std::string> said;

    RequestBase::OnText onText = [this](const std::string& text) { said.push_back(text); };
    RequestBase::OnJson onJson = [this](const Dict& json) { said.push_back(engine::ToJson(json)); };
    RequestBase::OnFailure onFailure = [this](auto error) { said.push_back(engine::EnumName(error)); };
};

template <class Manager>
class BothRequests : public Requests {
protected:
    void GetText(const std::string& url, int limit, typename Manager::OnRetryConfirm ask = {}) {
        Manager::GetText(Get, url, {}, limit, onText, onFailure, ask);
    }
    auto Running() { return Manager::instance().object().template Get<RequestBase>(); }
};

using Managers = testing::Types<Zelkin::RequestManager, RequestManager>;
TYPED_TEST_SUITE(BothRequests, Managers);

}  // namespace

TYPED_TEST(BothRequests, RetryUpToTheLimit) {
    struct Case {
        std::deque<Reply> replies;
        int limit;
        size_t attempts;
        std::string outcome;
    };
    // The limit counts attempts, the first included: 3 means three, 0 still means one, and -1
    // carries on here through four failures. A LocalServer given one reply repeats it. 401 and 403
    // end at once whatever remains, an empty text counts as a failure, and surrounding white space
    // is trimmed.
    const Case cases[] = {
        {{{200, " hello\n"}}, 3, 1, "hello"},
        {{{503}}, 3, 3, "ServiceUnavailable"},
        {{{503}}, 0, 1, "ServiceUnavailable"},
        {{{503}, {500}, {408}, {404}, {200, "at last"}}, -1, 5, "at last"},
        {{{404}}, 0, 1, "InternalServerError"},
        {{{401}}, 3, 1, "Unauthorized"},
        {{{403}}, 3, 1, "Forbidden"},
        {{{200, ""}}, 2, 2, "Unknown"},
        {{{200, "only half", Reply::cutOff}}, 2, 2, "InternalServerError"},
    };
    for (const Case& each : cases) {
        LocalServer server;
        this->GetText(server.Serve("/text", each.replies), each.limit);
        EXPECT_EQ(this->Outcome(), each.outcome);
        EXPECT_EQ(server.heard().size(), each.attempts) << each.outcome;
        EXPECT_FALSE(this->Running());
    }
}

TYPED_TEST(BothRequests, TimeOutAfter37SecondsWhateverTheTimeScale) {
    // Scaled time stands still at 0, so the limit has to run in unscaled time. 36.9 seconds pass
    // in silence, and 37.1 are past the limit.
    engine::Time::SetScale(0);
    this->answer.reset();
    this->GetText(Url, 0);
    RunSeconds(36.9);
    EXPECT_THAT(this->said, IsEmpty());
    RunSeconds(0.2);
    EXPECT_THAT(this->said, ElementsAre("RequestTimeout"));
}

TYPED_TEST(BothRequests, RefusedStartsMeetTheLimitToo) {
    // The address is refused before anything is sent, yet each refusal uses up an attempt, so the
    // limit ends it although the callback keeps saying yes.
    this->GetText("short", 3, [](auto& request) { request.Retry(true); });
    EXPECT_EQ(this->Outcome(), "Unknown");
    EXPECT_EQ(TakeComplaints().size(), 3u);

    engine::Device::Get().isOnline = false;
    // Nobody is asked here, so being offline uses up attempts as well; with a question it does
    // not, as the next test shows.
    this->GetText(Url, 3);
    EXPECT_EQ(this->Outcome(), "Offline");
    EXPECT_EQ(TakeComplaints().size(), 3u);
    EXPECT_THAT(this->sent, IsEmpty());
}

TYPED_TEST(BothRequests, OfflineIsAskedAboutWithoutLimitAndUsesUpNoAttempt) {
    engine::Device::Get().isOnline = false;
    this->answer = WebAnswer::FromServer(503);
    int questions = 0;
    this->GetText(Url, 2, [&](auto& request) {
        // The first nine answers leave the device offline and the tenth brings it back. Attempt
        // one then gets 503, question 11 allows attempt two, and its 503 meets the limit of 2
        // without another question.
        engine::Device::Get().isOnline = ++questions >= 10;
        request.Retry(true);
    });
    EXPECT_EQ(this->Outcome(), "ServiceUnavailable");
    EXPECT_EQ(questions, 11);
    EXPECT_EQ(this->sent.size(), 2u);
}

TYPED_TEST(BothRequests, AMissingServerIsNotBeingOffline) {
    engine::WebTransport::Get().script = {};
    this->GetText(Url, 3, [](auto& request) { request.Retry(true); });
    EXPECT_EQ(this->Outcome(), "InternalServerError");
}

TYPED_TEST(BothRequests, AQuestionWaitsForOneAnswer) {
    this->answer = WebAnswer::FromServer(503);
    this->GetText(Url, 3, [](auto&) {});
    // Longer than the 37 seconds of the time-out, which must not end the request while the
    // question is open.
    RunSeconds(60);
    Ref<RequestBase> request = this->Running();
    EXPECT_EQ(request->errorDescription, "503 from the server");
    request->Retry(false);
    request->Retry(true);
    EXPECT_EQ(this->Outcome(), "ServiceUnavailable");
    EXPECT_EQ(this->sent.size(), 1u);
}

TYPED_TEST(BothRequests, KillHangsUpSilently) {
    LocalServer server;
    this->GetText(server.Serve("/slow", {{200, "half", Reply::stalled}}), 3);
    RunUntil([&] { return !server.heard().empty(); });
    this->Running()->Kill();
    RunUntil([&] { return server.hangUps() == 1; });
    RunSeconds(40);
    EXPECT_THAT(this->said, IsEmpty());
}

TYPED_TEST(BothRequests, JsonEndsInOneCallback) {
    // An empty error counts as success, 1 is Unauthorized and the text x a server error. Valid
    // JSON is not enough, since a list is refused, and a _tm that is no number does no harm.
    const std::pair<std::string, std::string> cases[] = {
        {R"( {"a":1,"_tm":"soon"} )", R"({"a":1,"_tm":"soon"})"},
        {R"({"error":""})", R"({"error":""})"},
        {R"({"error":1})", "Unauthorized"},
        {R"({"error":"x"})", "InternalServerError"},
        {R"({"a":)", "InternalServerError"},
        {"[1]", "InternalServerError"},
        {"<html>", "InternalServerError"},
    };
    for (const auto& [body, outcome] : cases) {
        this->answer = WebAnswer::FromServer(200, body);
        TypeParam::GetJson(Url, this->onJson, this->onFailure, {});
        EXPECT_EQ(this->Outcome(), outcome) << body;
        EXPECT_FALSE(this->sent.back().form);
    }
    TypeParam::GetJson(Url, {}, true, this->onJson, this->onFailure, {});
    EXPECT_EQ(this->Outcome(), "InternalServerError") << "what is no cipher text";
}

TYPED_TEST(BothRequests, OnlyTheFirstTimeOutMarksTheForm) {
    this->answer = WebAnswer::FromServer(408);
    TypeParam::GetJson(Url, {}, this->onJson, this->onFailure,
                       [](auto& request) { request.Retry(request.retryCount < 3); });
    EXPECT_EQ(this->Outcome(), "RequestTimeout");
    EXPECT_EQ(this->SentForm(0), "_now=01%2F01%2F2026%2012%3A00%3A00&ZRI=1");
    // The first 408 adds the FZE fields: FZERT is one frame, 1/60 second, and FZEUT is the Unix
    // time of the moment in _now. The second 408 adds nothing, so the third form equals the
    // second.
    EXPECT_EQ(this->SentForm(1), this->SentForm(0) + "&FZE=1&FZERT=0.01666667&FZEUT=1767268800");
    EXPECT_EQ(this->SentForm(2), this->SentForm(1));
}

TYPED_TEST(BothRequests, ABundleIsDownloadedOncePerVersion) {
    // The second round gets "one" although the script would now say "changed", because version 1
    // is already kept; version 2 is fetched anew.
    for (auto [version, served] : {std::pair{1, "one"}, {1, "changed"}, {2, "two"}}) {
        this->answer = WebAnswer::FromServer(200, served);
        TypeParam::GetAssetBundle(Url, version, [&](const auto& bundle) { this->onText(bundle->bytes); }, {}, {});
        RunFrames(3);
    }
    EXPECT_THAT(this->said, ElementsAre("one", "one", "two"));
    EXPECT_EQ(this->sent.at(1).timeOut, 87);
}

TYPED_TEST(BothRequests, EndEvenWhenTheCallbackFails) {
    TypeParam::GetText(Url, [](const std::string&) { throw std::runtime_error("careless"); }, this->onFailure, {});
    // Asks for text but sets a callback for JSON, which ends in the second complaint. No call
    // starts the request; it begins in the frames that follow.
    TypeParam::CreateRequest()
        ->SetUrl(Url)
        .SetResponseType(RequestBase::ResponseType::Text)
        .SetSuccessCallback(this->onJson);
    RunFrames(3);
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("careless"), HasSubstr("does not take")));
    EXPECT_THAT(this->said, IsEmpty());
    EXPECT_FALSE(this->Running());
}

TYPED_TEST(BothRequests, TheLastCallbackSetIsTheOneCalledAndAnEmptyOneIsNone) {
    // Set first and then replaced, so a call to it means that an old callback survived. Success
    // gets a JSON callback first, to check that one for text displaces it.
    const auto never = [](const auto&) { ADD_FAILURE(); };
    const auto start = [&](RequestBase::OnText onSuccess, RequestBase::OnFailure onFailure) {
        auto& request = TypeParam::CreateRequest()->SetUrl(Url).SetResponseType(RequestBase::ResponseType::Text);
        request.SetRetryConfirmCallback(never).SetFailureCallback(never).SetSuccessCallback(RequestBase::OnJson(never));
        EXPECT_EQ(&request.SetRetryConfirmCallback({}).SetFailureCallback(onFailure).SetSuccessCallback(onSuccess),
                  &request);
        RunUntil([&] { return !this->Running(); });
    };
    start(this->onText, this->onFailure);
    start({}, {});
    EXPECT_THAT(TakeComplaints(), IsEmpty());
    this->answer = WebAnswer::FromServer(403, "");
    start(this->onText, this->onFailure);
    start({}, {});
    EXPECT_THAT(this->said, ElementsAre("{}", "Forbidden"));
}

TEST_F(Requests, IdsWrapAfterAThousandAndEachLayerCountsItsOwn) {
    // Ids run from 1 to 1000, then 0, then 1 again, so index 999 holds 1000 and index 1000 holds
    // 0. The test relies on both layers' counters starting at 0.
    std::vector<Ref<Zelkin::Request>> requests(1002);
    for (auto& request : requests) request = &Zelkin::RequestManager::CreateRequest()->SetUrl(Url);
    RunFrames();
    EXPECT_EQ(requests[999]->reqId, 1000);
    EXPECT_EQ(requests[1000]->reqId, 0);
    EXPECT_EQ(Zelkin::Request::getLastRequestID(), 1);
    EXPECT_EQ(Request::getLastRequestID(), 0);
}

TEST_F(Requests, SecureFormsAndAnswersAreEnciphered) {
    engine::WebForm form;
    form.AddField("pid", "no ads");
    answer = WebAnswer::FromServer(200, ConvertUtil::EncryptData(R"({"a":1})", {}, false));
    Zelkin::RequestManager::GetJson(Url, form, {{"X-Key", "7"}}, true, onJson, onFailure, {});
    EXPECT_EQ(Outcome(), R"({"a":1})");
    // The Zelkin layer packs the whole form, enciphered, into _P, the third field, hence fields[2]
    // below. The game's layer further down sends the same form in plain and deciphers just the
    // answer.
    EXPECT_THAT(SentForm(0), MatchesRegex("_E=1&_H=application%2Fx-www-form-urlencoded&_P=[^&]+"));
    EXPECT_EQ(ConvertUtil::DecryptData(sent[0].form->fields[2].value, {}, false), "pid=no%20ads&ZRI=1");
    EXPECT_EQ(sent[0].headers["X-Key"], "7");

    answer = WebAnswer::FromServer(200, ConvertUtil::Encode(R"({"b":2})"));
    RequestManager::GetJson(Url, form, true, onJson, onFailure, {});
    EXPECT_EQ(Outcome(), R"({"b":2})");
    EXPECT_EQ(SentForm(1), "pid=no%20ads&ZRI=1");
}

TEST_F(Requests, TheGameLogsLatenciesWithoutItsHost) {
    G.API_HOST = "https://plimbo.example/api/";
    answer = WebAnswer::FromServer(200, R"({"_tm":55})");
    RequestManager::GetJson(Url, onJson, onFailure, {});
    Outcome();
    RequestManager::useRecordRTT = true;
    RequestManager::GetJson(Url, onJson, onFailure, {});
    Outcome();
    RequestManager::AddLatency("http://b/", 7, 0.0259f, 0);
    // Entries are parted by @ and hold a Unix time, the server's time, milliseconds and the
    // address. The first has lost the API host and took two frames, 33 ms. The second drops the
    // fraction of 25.9 and, having another host, stays whole and escaped.
    EXPECT_EQ(RequestManager::GetLatency(), "1767268800,55,33,go@7,0,25,http%3A%2F%2Fb%2F");
    EXPECT_EQ(RequestManager::GetLatency(), "");
}

TEST_F(Requests, AFontReportsItsProgressAndFailsAtOnceWhenTheNetworkGoes) {
    LocalServer server;
    std::string url = server.Serve("/font/ko", {{200, "half", Reply::stalled}});
    RequestManager::GetAssetBundle(url, 1, {}, onFailure, [](Request&) { ADD_FAILURE() << "asked"; });
    // Half the file has arrived and the rest stalls, so the download is surely under way when the
    // network goes. The failure then comes without the question.
    RunUntil([] { return G.FONT_LOAD_PROGRESS == 0.5f; });
    engine::Device::Get().isOnline = false;
    EXPECT_EQ(Outcome(), "Offline");
}
