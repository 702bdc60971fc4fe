// Questions about the device and the installed game.
#pragma once

#include <string>
#include <string_view>

namespace Zelkin::DeviceUtil {

/// The plain preference that holds the unique identifier.
inline constexpr std::string_view UniqueIdentifierKey = "_ZQ_";

/// 32 lower-case hexadecimal digits that stand for this installation, made and stored at first use.
std::string GetUniqueIdentifier();

/// In upper case: "KR".
std::string GetCountryCode(bool recheck = false);

}  // namespace Zelkin::DeviceUtil
