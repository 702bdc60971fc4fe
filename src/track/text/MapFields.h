// The pieces of one record of a map text, or of a list inside it. Maps may be downloaded, so every reading is checked:
// a piece that is missing, or is not what was asked for, throws `FormatError`.
#pragma once

#include "Common.h"

#include <string>
#include <string_view>
#include <vector>

class MapFields {
public:
    explicit MapFields(std::string_view text, std::string_view separator = "|");
    explicit MapFields(std::vector<std::string> pieces) : pieces_(std::move(pieces)) {}

    size_t size() const { return pieces_.size(); }

    const std::string& Text(size_t index) const;
    /// Only "1" is true.
    bool Flag(size_t index) const { return Text(index) == "1"; }
    int Integer(size_t index) const;
    float Number(size_t index) const;
    Vec3 Vector(size_t index) const;
    /// Three pieces in a row.
    Vec3 Triple(size_t first) const;
    /// What commas divide.
    std::vector<std::string> Items(size_t index) const;

    /// By its number, or by its name, which may begin with a capital.
    template <engine::NamedEnum E>
    E Member(size_t index) const {
        for (const auto& [name, value] : engine::EnumMembers<E>()) {
            if (Spells(index, name) || Text(index) == std::to_string(value)) return E{value};
        }
        Refuse(index, "none of the known kinds");
    }

    /// "'x' is `what`".
    [[noreturn]] void Refuse(size_t index, std::string_view what) const;

private:
    bool Spells(size_t index, std::string name) const;

    std::vector<std::string> pieces_;
};
