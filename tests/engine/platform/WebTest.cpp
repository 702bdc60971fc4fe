/*
 * Checks web forms and transfers from the encoded body down to what a real server hears. Most
 * requests go through one helper that builds a transfer, lets time run until it is done and hands
 * back its answer. Some tests leave the transport alone or replace it with a script, and the
 * others talk to a small server in the same process, which has to outlive the transfer.
 */
#include "engine/platform/WebTransfer.h"
#include "engine/time/Time.h"
#include "support/LocalServer.h"
#include "support/Testing.h"

using namespace engine;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;
using Reply = LocalServer::Reply;

namespace {

// A transfer may not be done as soon as it is built, even when its address is refused, so callers
// can rely on the answer coming later.
WebAnswer Fetch(const WebRequest& request) {
    WebTransfer transfer(request);
    EXPECT_FALSE(transfer.isDone());
    RunUntil([&] { return transfer.isDone(); });
    return transfer.answer();
}

}  // namespace

TEST(WebForm, EscapesFieldsAndGoesInPartsWithAFile) {
    WebForm form;
    // In a plain form a space becomes %20, not a plus, and é becomes its two UTF-8 bytes.
    form.AddField("a b", "x&y=é");
    form.AddField("n", -3);
    EXPECT_EQ(form.Encode().body, "a%20b=x%26y%3D%C3%A9&n=-3");

    form.fields.pop_back();
    // The contents hold the first boundary the encoder would try, so it has to move on to number
    // 1. The quote and line break in the file name are escaped because they would otherwise end
    // the header early.
    form.AddFile("data", "--form-boundary-0", "a\"\r\nb");
    form.AddField("a b", "again");
    EXPECT_EQ(form.Encode().contentType, "multipart/form-data; boundary=form-boundary-1");
    EXPECT_EQ(form.Encode().body,
              "--form-boundary-1\r\nContent-Disposition: form-data; name=\"a b\"\r\n\r\nx&y=é\r\n"
              "--form-boundary-1\r\nContent-Disposition: form-data; name=\"data\"; filename=\"a%22%0D%0Ab\"\r\n"
              "Content-Type: application/octet-stream\r\n\r\n--form-boundary-0\r\n"
              "--form-boundary-1\r\nContent-Disposition: form-data; name=\"a b\"\r\n\r\nagain\r\n"
              "--form-boundary-1--\r\n");
}

TEST(Web, FindsNoServerUnlessATransportIsChosen) {
    WebAnswer answer = Fetch({"https://plimbo.test/"});
    EXPECT_EQ(answer.status, 0);
    EXPECT_FALSE(answer.isGood());
}

TEST(Web, SendsNothingButPlainWebRequests) {
    // The script says 200 to whatever reaches it, so a bad answer below means the request was
    // turned down without it.
    WebTransport::Get().script = [](const WebRequest&) { return WebAnswer::FromServer(200); };
    EXPECT_TRUE(Fetch({"HTTPS://plimbo.example/"}).isGood());
    // The last address carries a line break, which would smuggle in a header of its own. The
    // header value further down tries the same.
    for (const char* url : {"file:///etc/passwd", "ftp://plimbo.example/", "plimbo.example", "http://a/\r\nHost: b"})
        EXPECT_FALSE(Fetch({url}).isGood()) << url;
    EXPECT_FALSE(Fetch({.url = "http://a/", .headers = {{"A", "1\r\nB: 2"}}}).isGood());
}

TEST(Web, PostsAndReceivesAnyBytes) {
    LocalServer server;
    // The zero bytes and the final 0xFF show that the body is handled by length and not as text.
    std::string bytes(1'200'000, '\0');  // so much that libcurl would like to ask first
    bytes.back() = '\xFF';
    WebForm form;
    form.AddFile("data", bytes, "ghost");
    WebAnswer answer = Fetch({server.Serve("/up", {{200, bytes}}), form, {{"X-Key", "7"}}, 20});

    EXPECT_EQ(answer.error, "");
    // Compared inside EXPECT_TRUE so that a failure does not print over a million bytes.
    EXPECT_TRUE(answer.body == bytes);
    LocalServer::Heard heard = server.heard().at(0);
    EXPECT_THAT(heard.head, AllOf(StartsWith("POST /up "), HasSubstr("X-Key: 7"), Not(HasSubstr("Expect")),
                                  HasSubstr(form.Encode().contentType)));
    EXPECT_TRUE(heard.body == form.Encode().body);
}

TEST(Web, TellsGoodAnswersFromBadOnes) {
    LocalServer server;
    server.Serve("/there", {{200, "found"}});
    struct Case {
        Reply reply;
        int status;
        std::string body;
        testing::Matcher<std::string> error;
    };
    // Status 0 goes with an empty body, even if part of one had arrived, while a 503 keeps both
    // its status and its body. A followed redirect leaves no trace of the 302, and one that points
    // to itself ends in an error.
    const Case cases[] = {
        {{204}, 204, "", ""},
        {{503, "later"}, 503, "later", StartsWith("503 ")},
        {{200, "only half", Reply::cutOff}, 0, "", Not("")},
        {{200, std::string(101, 'x')}, 0, "", "the answer is too large"},
        {{.status = 302, .header = "Location: /there"}, 200, "found", ""},
        {{.status = 302, .header = "Location: /here"}, 0, "", HasSubstr("redirects")},
        {{.status = 302, .header = "Location: file:///etc/hostname"}, 0, "", HasSubstr("protocol")},
    };
    for (const Case& each : cases) {
        // With a limit of 100 bytes, the answer of 101 is the smallest that is too large.
        WebAnswer answer = Fetch({.url = server.Serve("/here", {each.reply}), .largestAnswer = 100});
        EXPECT_EQ(answer.status, each.status) << answer.error;
        EXPECT_EQ(answer.body, each.body);
        EXPECT_THAT(answer.error, each.error);
    }
}

TEST(Web, AVirtualClockGivesTheServerItsFullTime) {
    LocalServer server;
    // Measured on the real clock, because virtual seconds can pass in far less real time and would
    // cut the server short. The bound of 300 ms leaves some slack below the 0.4 s allowed.
    auto start = std::chrono::steady_clock::now();
    WebAnswer answer = Fetch({.url = server.Serve("/slow", {{200, "half", Reply::stalled}}), .timeOut = 0.4});
    EXPECT_THAT(answer.error, StartsWith("408"));
    EXPECT_GE(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(300));
}

TEST(Web, ReportsProgressAndHangsUpWhenDropped) {
    LocalServer server;
    // Held in an optional so that it can be destroyed halfway while the server lives on to count
    // the broken connection.
    std::optional<WebTransfer> transfer(WebRequest{server.Serve("/slow", {{200, "half", Reply::stalled}})});
    RunUntil([&] { return transfer->progress() == 0.5f; });
    transfer.reset();
    RunUntil([&] { return server.hangUps() == 1; });
}
