// The two packets of the Network Time Protocol (RFC 5905) that a simple client knows.
#pragma once

#include "core/time/DateText.h"

#include <optional>
#include <string>
#include <string_view>

namespace Zelkin::NTPPacket {

std::string Question();

/// When the answer left the server, to the millisecond. None for what is no server's answer, and for a server that
/// does not know the time.
std::optional<DateTime> ReadTime(std::string_view answer);

}  // namespace Zelkin::NTPPacket
