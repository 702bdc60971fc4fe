/*
 * Checks the NTP client against real UDP sockets on loopback addresses: a test runs frames until
 * the service's question arrives, answers it by hand and runs more frames for the answer to be
 * read. Both servers share one port number, since the settings hold a single port for all hosts.
 * From 100 at first, a good answer raises a host's score by 11 and a failure lowers it by 7, and
 * the scores are kept as text in the preferences.
 */
#include "core/time/TimeUtil.h"
#include "engine/platform/Device.h"
#include "engine/platform/system/DatagramTransport.h"
#include "engine/platform/system/Descriptor.h"
#include "services/time/NTPServers.h"
#include "services/time/NTPService.h"
#include "storage/EncryptedPrefs.h"
#include "support/LocalServer.h"
#include "support/Testing.h"

#include <arpa/inet.h>
#include <poll.h>

namespace {

using namespace std::chrono_literals;

/// A UDP socket on an address of the loopback network, which the test itself serves between frames.
class TimeServer {
public:
    /// Port 0 is any that is free.
    TimeServer(const char* host, int wishedPort) : socket_(socket(AF_INET, SOCK_DGRAM, 0)) {
        sockaddr_in own{.sin_family = AF_INET, .sin_port = htons(wishedPort), .sin_addr = {inet_addr(host)}};
        socklen_t size = sizeof own;
        EXPECT_EQ(bind(socket_.number(), reinterpret_cast<sockaddr*>(&own), size), 0);
        // Reads back the port that the system chose when 0 was asked for.
        getsockname(socket_.number(), reinterpret_cast<sockaddr*>(&own), &size);
        port = ntohs(own.sin_port);
    }

    bool isAsked() const {
        pollfd wait{socket_.number(), POLLIN, 0};
        // A timeout of 0 only looks, and leaves the question in the socket for Hear().
        return poll(&wait, 1, 0) > 0;
    }
    /// Runs frames until a question has come.
    std::string Hear() {
        RunUntil([this] { return isAsked(); });
        char bytes[100];
        socklen_t size = sizeof client;
        // Also records the sender in `client`, where Say() sends its reply, so Say() needs a
        // Hear() before it or a `client` set by hand.
        const ssize_t count =
            recvfrom(socket_.number(), bytes, sizeof bytes, MSG_DONTWAIT, reinterpret_cast<sockaddr*>(&client), &size);
        return std::string(bytes, std::max<ssize_t>(count, 0));
    }
    void Say(const std::string& bytes) const {
        sendto(socket_.number(), bytes.data(), bytes.size(), 0, reinterpret_cast<const sockaddr*>(&client),
               sizeof client);
    }
    void Answer(const std::string& bytes) {
        Hear();
        Say(bytes);
        RunFrames(2);
    }

    int port = 0;
    sockaddr_in client{};

private:
    engine::Descriptor socket_;
};

struct NetworkTime : testing::Test {
    NetworkTime() {
        engine::DatagramTransport::Use(engine::MakeUdpTransport());
        settings.globalServers = {"127.0.0.1", "127.0.0.2"};
        settings.chinaServers = {"127.0.0.3"};
        settings.port = first.port;
    }

    /// A server's answer that tells `Noon`.
    static std::string Good(char head = 0x1c) { return std::string(1, head).append(39, '\1') + Stamp; }

    void Fetch(bool force = false) {
        service.Fetch([this](DateTime time) { told.push_back(time); }, force);
    }
    static std::string StoredScores() { return Zelkin::EncryptedPrefs::GetString("_NTP_SERVER_SCORE"); }

    static constexpr DateTime Noon = std::chrono::sys_days(2000y / 1 / 1) + 12h + 250ms;
    // The length is given because the text contains zero bytes, at which it would otherwise end.
    // Good() thus comes to 1 + 39 + 8 = 48 bytes.
    static inline const std::string Stamp{"\xBC\x18\x6A\xC0\x40\0\0\0", 8};

    // `first` must stay ahead of `second`: members are initialised in this order, and `second`
    // takes over its port.
    TimeServer first{"127.0.0.1", 0}, second{"127.0.0.2", first.port};
    Zelkin::NTPServers& settings = Zelkin::NTPServers::instance();
    Zelkin::NTPService& service = Zelkin::NTPService::instance();
    std::vector<DateTime> told;
};

}  // namespace

TEST_F(NetworkTime, RunsOnFromTheServersAnswer) {
    service.Init();
    RunSeconds(4);
    EXPECT_FALSE(first.isAsked());
    EXPECT_EQ(service.now(), TimeUtil::UtcNow());

    Fetch();
    EXPECT_EQ(first.Hear(), "\x1b" + std::string(47, '\0'));
    first.Say(Good());
    RunUntil([&] { return service.isFetched(); });
    EXPECT_EQ(service.now(), Noon);
    EXPECT_EQ(StoredScores(), "|127.0.0.1:111|127.0.0.2:100");

    engine::Time::SetScale(0);
    // Game time stands still at scale 0, yet the service's time must move on by these 5 s.
    RunSeconds(5);
    EXPECT_EQ(told.size(), 1u);
    Fetch();
    ASSERT_EQ(told.size(), 2u);
    EXPECT_NEAR(std::chrono::duration<double>(told[1] - Noon).count(), 5, 0.02);
    EXPECT_FALSE(first.isAsked() || second.isAsked());
}

TEST_F(NetworkTime, RubbishCostsPointsAndIsNeverTakenForTheTime) {
    // With a single server on the list, each retry comes back to it, giving scores of 93, 86, 79,
    // 72 and 65.
    settings.globalServers.pop_back();
    const std::string rubbish[] = {"", Good().substr(0, 44), std::string(48, 'z'), Good('\xdc'),  // unsynchronised
                                   Good().substr(0, 40) + std::string(8, '\0')};
    Fetch();
    for (int score = 100; const std::string& answer : rubbish) {
        first.Answer(answer);
        EXPECT_FALSE(service.isFetched());
        EXPECT_EQ(service.scores["127.0.0.1"], score -= 7);
    }
}

TEST_F(NetworkTime, SilenceAClosedPortAndANameOfNobodyLeadToTheNextServer) {
    settings.globalServers = {"127.0.0.1", "127.0.0.3", "", "127.0.0.2"};
    Fetch();
    first.Hear();
    // Lets `second` speak unasked. Had that answer been taken, `first` would not end with 7 points
    // lost.
    second.client = first.client;
    second.Say(Good());  // nobody has asked it
    second.Answer(Good());
    EXPECT_EQ(StoredScores(), "|:93|127.0.0.1:93|127.0.0.2:111|127.0.0.3:93");
}

TEST_F(NetworkTime, TheBestOfEarlierRunsIsAskedFirstAndScoresHaveEnds) {
    // 9995 + 11 stops at 9999 and -9995 - 7 at -9999. The entry without a score is dropped, while
    // the one for an unlisted host is kept.
    Zelkin::EncryptedPrefs::SetString("_NTP_SERVER_SCORE", "|127.0.0.1:-9995|junk|127.0.0.2:9995|gone:5");
    Fetch();
    second.Answer(Good());
    // A forced fetch forgets the time at once and goes on to the other server, not back to the
    // best one.
    Fetch(true);
    EXPECT_FALSE(service.isFetched());
    first.Answer("no");
    EXPECT_EQ(StoredScores(), "|127.0.0.1:-9999|127.0.0.2:9999|gone:5");
}

TEST_F(NetworkTime, WaitsForANetworkStopsWhenClearedAndBeginsAgain) {
    engine::Device::Get().isOnline = false;
    Fetch();
    RunSeconds(4);
    EXPECT_FALSE(first.isAsked());
    engine::Device::Get().isOnline = true;
    first.Hear();

    service.Clear();
    first.Say(Good());
    RunSeconds(7);
    EXPECT_FALSE(service.isFetched() || second.isAsked());
    Fetch();
    second.Answer(Good());
    EXPECT_TRUE(service.isFetched());
}

TEST_F(NetworkTime, WhoeverIsToldTheTimeMayAskAgainAtOnce) {
    // Starts another fetch while the first answer is still being delivered; the inner callback
    // must be called exactly once.
    service.Fetch([this](DateTime) { Fetch(true); });
    first.Answer(Good());
    second.Answer(Good());
    RunSeconds(4);
    EXPECT_EQ(told.size(), 1u);
}

TEST_F(NetworkTime, ChinaHasItsOwnListAndANameIsLookedUp) {
    engine::Device::Get().country = "CN";
    settings.globalServers.clear();
    settings.chinaServers = {"localhost"};
    service.timeout = 1 << 30;  // the look-up takes time on the wall
    Fetch();
    first.Answer(Good());
    // The score goes under the name in the list, not under the address it leads to.
    EXPECT_EQ(StoredScores(), "|localhost:111");
}

TEST(NetworkTimeOfATest, FindsNoneOfThePackagedServers) {
    Zelkin::NTPService& service = Zelkin::NTPService::instance();
    service.Fetch({});
    EXPECT_EQ(service.scores.size(), 9u);
    // The failure is counted within Fetch(), as no frame has run: 100 - 7 = 93.
    EXPECT_EQ(service.scores[service.host], 93);
}
