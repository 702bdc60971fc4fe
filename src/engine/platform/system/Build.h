// What tells one build of the program from another, for reports.
#pragma once

#include <string>

namespace engine::Build {

inline constexpr char EngineVersion[] = "1.0";

/// The linker's digest of the running program, in hexadecimal digits; empty when it has left none.
std::string Id();

}  // namespace engine::Build
