// What carries one datagram to a host, and one back. This class itself reaches no network and finds no host; the
// program chooses the real one when a person plays.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace engine {

class DatagramTransport {
public:
    /// One question on its way. It never blocks and never gives up: destroying it ends the wait.
    struct Exchange {
        enum class State { waiting, answered, failed };

        virtual ~Exchange() = default;
        /// Moves it on. Ask until it no longer waits.
        virtual State Poll() { return State::failed; }

        std::string answer;
    };

    virtual ~DatagramTransport() = default;

    static DatagramTransport& Get();
    static void Use(std::unique_ptr<DatagramTransport> transport);

    virtual std::unique_ptr<Exchange> Send(const std::string& host, std::uint16_t port, std::string bytes);
};

/// UDP, to the host's first IPv4 address. Only that address and port can answer.
std::unique_ptr<DatagramTransport> MakeUdpTransport();

}  // namespace engine
