// Small values that outlive the run: one integer, float or text for each key. They are read from the writable folder
// at first use and written back whole, so values that are set in one frame reach the disk together or not at all.
#pragma once

#include <string>
#include <string_view>

namespace engine::Preferences {

inline constexpr std::string_view FileName = "preferences.txt";

bool Has(std::string_view key);

// A key that is missing, or that holds another kind, reads as `otherwise`.
int GetInt(std::string_view key, int otherwise = 0);
float GetFloat(std::string_view key, float otherwise = 0);
std::string GetString(std::string_view key, std::string_view otherwise = "");

// These replace a value of any kind.
void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void SetString(std::string_view key, std::string_view value);

void Delete(std::string_view key);
void DeleteAll();

/// Writes what has changed, now. A failure is logged, and not again until a save has succeeded.
void Save();
/// The loop's call at the end of a frame: `Save`, but with a few seconds' rest after a failure.
void SaveWhenDue();

}  // namespace engine::Preferences
