// Reads the vectors, rotations and number lists of maps, ghost recordings and tables. A malformed text throws
// `FormatError`.
//
// A vector text is "x,y,z", where an empty part is 0, or a code: "" and "0" for zero, "1", "2" and "3" for so many
// quarter turns about y.
#pragma once

#include "engine/math/Color.h"
#include "engine/math/Math.h"

#include <string>
#include <string_view>
#include <vector>

namespace stringExtensions {

engine::Vec3 ToVector3(std::string_view text);
/// Parts that are empty or missing come from the default. There are no codes here: "2" is an x.
engine::Vec3 ToVector3(std::string_view text, engine::Vec3 default_);
/// From Euler angles.
engine::Quat ToQuaternion(std::string_view text);

std::vector<float> ToFloatArray(std::string_view text);
/// A text without a comma is read digit by digit: "407" gives 4, 0, 7.
std::vector<int> ToIntArray(std::string_view text);

}  // namespace stringExtensions

namespace Zelkin::StringExtension {

// These remember the last hundred texts of each kind, together with the defaults that they were first read with.
engine::Vec3 ToVector3(std::string_view text);
engine::Vec3 ToVector3(std::string_view text, engine::Vec3 default_);
engine::Vec2 ToVector2(std::string_view text);
engine::Vec2 ToVector2(std::string_view text, engine::Vec2 default_);
engine::Quat ToQuaternion(std::string_view text);

using stringExtensions::ToFloatArray, stringExtensions::ToIntArray;

/// "#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA" or a name such as "orange"; anything else is transparent black.
engine::Color ToColor(std::string_view text);

// So many characters, whatever the sign of `length`.
std::string Left(std::string_view str, int length);
std::string Right(std::string_view str, int length);

/// Takes the prefix off, once.
std::string EnsureNotStartWith(std::string_view str, std::string_view start);

}  // namespace Zelkin::StringExtension
