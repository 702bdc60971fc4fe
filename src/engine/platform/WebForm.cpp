#include "engine/platform/WebForm.h"

#include <fmt/core.h>

namespace engine {

std::string EscapeUrl(std::string_view text) {
    constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
    std::string escaped;
    for (char each : text) {
        if (plain.find(each) != plain.npos) {
            escaped += each;
        } else {
            escaped += fmt::format("%{:02X}", static_cast<unsigned char>(each));
        }
    }
    return escaped;
}

}  // namespace engine
