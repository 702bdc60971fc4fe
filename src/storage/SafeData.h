// How the value holders (SafeValues.h) mirror a value into `EncryptedPrefs`. What cannot be read back is the default.
#pragma once

#include "core/numbers/BigInteger.h"

#include <string>

namespace Zelkin::SafeData {

enum class SyncMode {
    None,    // in memory only
    Normal,  // stored as it is
    Encrypt  // its text is enciphered first
};

int Get(const std::string& key, int defaultValue, SyncMode mode);
bool Get(const std::string& key, bool defaultValue, SyncMode mode);
float Get(const std::string& key, float defaultValue, SyncMode mode);
double Get(const std::string& key, double defaultValue, SyncMode mode);
std::string Get(const std::string& key, const std::string& defaultValue, SyncMode mode);
BigInteger Get(const std::string& key, const BigInteger& defaultValue, SyncMode mode);

void Set(const std::string& key, int value, SyncMode mode);
void Set(const std::string& key, bool value, SyncMode mode);
void Set(const std::string& key, float value, SyncMode mode);
/// With three decimals.
void Set(const std::string& key, double value, SyncMode mode);
void Set(const std::string& key, const std::string& value, SyncMode mode);
void Set(const std::string& key, const BigInteger& value, SyncMode mode);

// A literal would rather become a flag than a text.
inline std::string Get(const std::string& key, const char* defaultValue, SyncMode mode) {
    return Get(key, std::string(defaultValue), mode);
}
inline void Set(const std::string& key, const char* value, SyncMode mode) {
    Set(key, std::string(value), mode);
}

/// The stored text of a three-decimal number.
std::string ThreeDecimals(double number);

}  // namespace Zelkin::SafeData
