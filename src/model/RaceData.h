// The database of race ghosts: the packaged one, or what the host has that is newer (`GameSettings::FetchRaceData`).
// What comes from the network is not trusted: the older data stays until a sound download has taken its place.
#pragma once

#include "model/settings/Preference.h"

#include <string>
#include <string_view>

namespace RaceData {

inline constexpr char FileName[] = "race";
inline constexpr size_t MaxBytes = 64 << 20;  // packed or unpacked

/// Of the data that the host has last announced.
inline constexpr Preference::Text remoteName{"_ZQ_RACE_R_FILENAME"};
/// Notes it. Where the package has that very data, it takes the place of an earlier download.
void Announce(const std::string& name);
/// Of the data that is in place.
std::string localName();
std::string Read();

/// Fit to become part of an address: letters, digits, "_", "-" and, but not first, ".".
bool IsPlainName(std::string_view name);
/// The last file of a zip archive, if that is a sound database with ghosts in it; else empty, after a line in the log.
std::string Unpack(std::string_view archive);
/// Writes the download, and only then notes that it is the announced one. False when it could not be written.
bool Install(std::string_view database);
/// Gives up a download that has turned out damaged. The packaged data serves until the next one.
void Discard();

}  // namespace RaceData
