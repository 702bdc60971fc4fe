/*
 * Sends one datagram and waits for one in reply, without ever blocking the caller. Creating a
 * `UdpExchange` starts the search for the host, and repeated calls of `Poll` do the rest: they
 * wait for the address, send the question, then look for the answer. `Use` sets the transport that
 * `Get` returns for the session. Until then it is the base class, which opens no socket.
 */
#include "engine/platform/system/DatagramTransport.h"

#include "engine/base/Session.h"
#include "engine/platform/system/Descriptor.h"

#include <arpa/inet.h>
#include <netdb.h>
#include <sys/socket.h>

#include <future>
#include <optional>
#include <thread>

namespace engine {
namespace {

struct ChosenDatagrams {
    std::unique_ptr<DatagramTransport> transport = std::make_unique<DatagramTransport>();
};

using HostAddress = std::optional<in_addr>;

HostAddress LookUpHost(const std::string& host) {
    // Only IPv4 addresses are asked for, which is what makes the cast to `sockaddr_in` below
    // valid.
    const addrinfo wish{.ai_family = AF_INET, .ai_socktype = SOCK_DGRAM};
    addrinfo* found = nullptr;
    if (getaddrinfo(host.c_str(), nullptr, &wish, &found) != 0) return {};
    // The address is copied out before the list that holds it is freed.
    const in_addr address = reinterpret_cast<const sockaddr_in*>(found->ai_addr)->sin_addr;
    freeaddrinfo(found);
    return address;
}

// A look-up may take many seconds and cannot be called off. Its thread shares nothing but the promise, so nobody needs
// to wait for it.
std::future<HostAddress> FindHost(const std::string& host) {
    std::promise<HostAddress> promise;
    std::future<HostAddress> address = promise.get_future();
    if (in_addr written; inet_pton(AF_INET, host.c_str(), &written) == 1) {
        promise.set_value(written);
    } else {
        // The host is copied because the thread may outlive the caller's string. A future that
        // comes from a promise, unlike one from `std::async`, does not wait when it is destroyed,
        // so an exchange can be dropped during a look-up.
        std::thread([host, promise = std::move(promise)]() mutable { promise.set_value(LookUpHost(host)); }).detach();
    }
    return address;
}

class UdpExchange : public DatagramTransport::Exchange {
public:
    UdpExchange(const std::string& host, std::uint16_t port, std::string question)
        : address_(FindHost(host)), port_(port), question_(std::move(question)) {}

    State Poll() override {
        // The future doubles as the record of progress: `get` below leaves it invalid, so the
        // polls after that one go straight to receiving.
        if (!address_.valid()) return Receive();
        // A wait of zero only asks whether the address is there.
        if (address_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return State::waiting;
        const HostAddress address = address_.get();
        return address && SendTo(*address) ? State::waiting : State::failed;
    }

private:
    // A connected socket hears nobody else.
    bool SendTo(in_addr address) {
        const sockaddr_in peer{.sin_family = AF_INET, .sin_port = htons(port_), .sin_addr = address};
        // Non-blocking, so that `recv` returns at once when nothing has arrived.
        socket_ = Descriptor(socket(AF_INET, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
        // Connecting a datagram socket sends nothing; it fixes the peer. An empty question counts
        // as sent too, since `send` then returns 0.
        return connect(socket_.number(), reinterpret_cast<const sockaddr*>(&peer), sizeof peer) == 0 &&
               send(socket_.number(), question_.data(), question_.size(), 0) >= 0;
    }

    State Receive() {
        char bytes[64 << 10];  // no datagram is longer
        const ssize_t count = recv(socket_.number(), bytes, sizeof bytes, 0);
        // EAGAIN means that nothing has come yet. Other errors end the exchange, such as a refusal
        // that the system reports when the peer's port is closed.
        if (count < 0) return errno == EAGAIN ? State::waiting : State::failed;
        // A count of 0 is an empty datagram and so a valid, empty answer, not the end of a stream.
        answer.assign(bytes, count);
        return State::answered;
    }

    std::future<HostAddress> address_;  // until the question is sent
    std::uint16_t port_;
    std::string question_;
    Descriptor socket_;
};

class UdpTransport : public DatagramTransport {
    std::unique_ptr<Exchange> Send(const std::string& host, std::uint16_t port, std::string bytes) override {
        return std::make_unique<UdpExchange>(host, port, std::move(bytes));
    }
};

}  // namespace

DatagramTransport& DatagramTransport::Get() {
    return *PerSession<ChosenDatagrams>().transport;
}

void DatagramTransport::Use(std::unique_ptr<DatagramTransport> transport) {
    // This destroys the former transport, so a reference from `Get` must not be kept across the
    // call.
    PerSession<ChosenDatagrams>().transport = std::move(transport);
}

// The base version ignores its arguments and returns a plain `Exchange`.
std::unique_ptr<DatagramTransport::Exchange> DatagramTransport::Send(const std::string&, std::uint16_t, std::string) {
    return std::make_unique<Exchange>();
}

std::unique_ptr<DatagramTransport> MakeUdpTransport() {
    return std::make_unique<UdpTransport>();
}

}  // namespace engine
