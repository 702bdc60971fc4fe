// Flags in the plain preference store, kept as the integers 1 and 0.
#pragma once

#include "engine/platform/Preferences.h"

namespace PrefsExtensions {

inline void SetBool(std::string_view key, bool value) {
    engine::Preferences::SetInt(key, value ? 1 : 0);
}

inline bool GetBool(std::string_view key, bool defaultValue = false) {
    return engine::Preferences::Has(key) ? engine::Preferences::GetInt(key) == 1 : defaultValue;
}

}  // namespace PrefsExtensions

namespace Zelkin {
namespace PrefsExtension = ::PrefsExtensions;
}
