/*
 * Turns the member list that the enum macros keep as text into names with their values, counting
 * as the compiler does: "once, loop, pingPong = 4" yields 0, 1 and 4.
 */
#include "engine/base/Enum.h"

#include "engine/base/Text.h"

namespace engine {

std::vector<EnumMember> internal::ParseMemberList(std::string_view list) {
    std::vector<EnumMember> members;
    int next = 0;
    for (const std::string& entry : Split(list, ",")) {
        std::vector<std::string> sides = Split(entry, "=");
        std::string_view name = Trim(sides[0]);
        if (name.empty()) continue;  // after a trailing comma
        if (name.ends_with('_')) name.remove_suffix(1);
        if (sides.size() > 1) next = ParseInt(sides[1]).value();
        // The step past this value happens here, so an entry without "=" gets its predecessor's
        // value plus one.
        members.push_back({std::string(name), next++});
    }
    return members;
}

}  // namespace engine
