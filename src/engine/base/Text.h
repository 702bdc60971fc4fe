// Numbers as text and back, whatever the machine's locale, and the few text helpers that everything needs.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace engine {

/// Seven significant digits for a float, fifteen for a double: "3", "0.1", "1E+07", "NaN", "-Infinity". Never "-0".
std::string NumberText(float number);
std::string NumberText(double number);

/// The whole text must be the number; white space around it and a leading "+" are allowed.
std::optional<std::int64_t> ParseInt64(std::string_view text);
std::optional<int> ParseInt(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);

std::string_view Trim(std::string_view text);

/// Empty pieces are kept: "a,,b" gives three, "" gives one.
std::vector<std::string> Split(std::string_view text, std::string_view separator);

/// A class's name as content files spell it: "Zelkin.TaskManager". The engine's own classes go without a prefix.
std::string ClassName(const std::type_info& type);

}  // namespace engine
