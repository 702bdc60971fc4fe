// The server logs every reward that it grants as a warning. Whoever takes warnings for faults passes over these.
#pragma once

#include <string_view>

inline constexpr std::string_view RewardNoteMark = "ADD_REWARD::";

inline bool IsRewardNote(std::string_view logLine) {
    return logLine.starts_with(RewardNoteMark);
}
