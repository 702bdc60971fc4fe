/*
 * Builds the 48-byte question and reads the sending time from an answer, refusing one that is too
 * short, not from a server or marked as unsynchronised.
 */
#include "services/time/NTPPacket.h"

#include <cstdint>

namespace Zelkin::NTPPacket {
namespace {

constexpr size_t Length = 48, TransmitTimeAt = 40;  // bytes

// The first byte is two bits of leap warning, three of version and three of mode.
constexpr int Unsynchronised = 3, Version = 3, ClientMode = 3, ServerMode = 4;

std::int64_t BigEndian32(std::string_view packet, size_t at) {
    std::int64_t number = 0;
    // Unsigned bytes keep values from 128 up from being sign-extended.
    for (unsigned char byte : packet.substr(at, 4)) number = number << 8 | byte;
    return number;
}

}  // namespace

std::string Question() {
    std::string packet(Length, '\0');
    packet[0] = Version << 3 | ClientMode;
    return packet;
}

std::optional<DateTime> ReadTime(std::string_view answer) {
    using namespace std::chrono;
    if (answer.size() < Length) return {};
    const unsigned char head = answer[0];
    if ((head & 7) != ServerMode || head >> 6 == Unsynchronised) return {};

    const seconds whole(BigEndian32(answer, TransmitTimeAt));
    // The fraction counts units of 2^-32 seconds: 2147483648 * 1000 >> 32 gives 500 ms.
    const milliseconds fraction(BigEndian32(answer, TransmitTimeAt + 4) * 1000 >> 32);
    const DateTime time = sys_days(1900y / 1 / 1) + whole + fraction;
    // An unset, all-zero time would read as the start of 1900.
    if (time < sys_days(1901y / 1 / 1)) return {};
    return time;
}

}  // namespace Zelkin::NTPPacket
