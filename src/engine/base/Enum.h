// Enumerations whose member names travel as text: one list defines the members and yields their names.
//
//     NAMED_ENUM(Wrap, once, loop, pingPong = 4);
//     EnumName(Wrap::loop) == "loop";  ParseEnum<Wrap>("pingPong") == Wrap::pingPong
//
// Values are decimal literals. A trailing underscore (`default_`) is not part of the name.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#define NAMED_ENUM(Name, ...)                                      \
    enum class Name;                                               \
    [[maybe_unused]] constexpr std::string_view MemberList(Name) { \
        return #__VA_ARGS__;                                       \
    }                                                              \
    enum class Name { __VA_ARGS__ }

/// The same inside a class.
#define NESTED_NAMED_ENUM(Name, ...)                     \
    enum class Name;                                     \
    friend constexpr std::string_view MemberList(Name) { \
        return #__VA_ARGS__;                             \
    }                                                    \
    enum class Name { __VA_ARGS__ }

namespace engine {

template <class T>
concept NamedEnum = requires(T member) {
    MemberList(member);
};

struct EnumMember {
    std::string name;
    int value;
};

namespace internal {
std::vector<EnumMember> ParseMemberList(std::string_view list);
}

/// In the order of the declaration.
template <NamedEnum E>
const std::vector<EnumMember>& EnumMembers() {
    static const auto members = internal::ParseMemberList(MemberList(E{}));
    return members;
}

/// The member's name, or the number when no member has it.
template <NamedEnum E>
std::string EnumName(E member) {
    for (const auto& [name, value] : EnumMembers<E>()) {
        if (value == static_cast<int>(member)) return name;
    }
    return std::to_string(static_cast<int>(member));
}

template <NamedEnum E>
std::optional<E> ParseEnum(std::string_view text) {
    for (const auto& [name, value] : EnumMembers<E>()) {
        if (name == text) return static_cast<E>(value);
    }
    return std::nullopt;
}

}  // namespace engine
