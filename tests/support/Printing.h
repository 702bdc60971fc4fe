// How a failure shows the engine's values: "(1, 0.5, 0)" and "outSine" in place of their bytes.
#pragma once

#include "engine/base/Enum.h"
#include "engine/math/Color.h"
#include "engine/math/Math.h"

#include <ostream>

namespace glm {

template <length_t length, class Number, qualifier precision>
void PrintTo(const vec<length, Number, precision>& vector, std::ostream* out) {
    for (length_t i = 0; i < length; ++i) *out << (i == 0 ? "(" : ", ") << vector[i];
    *out << ")";
}

}  // namespace glm

template <engine::NamedEnum Enum>
void PrintTo(const Enum& member, std::ostream* out) {
    *out << engine::EnumName(member);
}

inline void PrintTo(const engine::Color& color, std::ostream* out) {
    PrintTo(engine::Vec4(color.r, color.g, color.b, color.a), out);
}

// The test library looks for them beside the type.
namespace engine {
using ::PrintTo;
}
namespace Zelkin {
using ::PrintTo;
}
