#include "storage/SafeData.h"

#include "core/ciphers/ConvertUtil.h"
#include "core/text/Format.h"
#include "engine/base/Text.h"
#include "storage/EncryptedPrefs.h"

namespace Zelkin::SafeData {

int Get(const std::string& key, int defaultValue, SyncMode mode) {
    if (mode == SyncMode::Normal) return EncryptedPrefs::GetInt(key, defaultValue);
    return engine::ParseInt(Get(key, "", mode)).value_or(defaultValue);
}

bool Get(const std::string& key, bool defaultValue, SyncMode mode) {
    return Get(key, int(defaultValue), mode) == 1;
}

float Get(const std::string& key, float defaultValue, SyncMode mode) {
    if (mode == SyncMode::Normal) return EncryptedPrefs::GetFloat(key, defaultValue);
    return engine::ParseFloat(Get(key, "", mode)).value_or(defaultValue);
}

double Get(const std::string& key, double defaultValue, SyncMode mode) {
    std::string defaultText = mode == SyncMode::Normal ? ThreeDecimals(defaultValue) : "";
    return engine::ParseDouble(Get(key, defaultText, mode)).value_or(defaultValue);
}

std::string Get(const std::string& key, const std::string& defaultValue, SyncMode mode) {
    if (mode == SyncMode::None) return defaultValue;
    if (mode == SyncMode::Normal) return EncryptedPrefs::GetString(key, defaultValue);
    std::string stored = EncryptedPrefs::GetString(key);
    try {
        return stored.empty() ? defaultValue : ConvertUtil::DecryptData(stored, ConvertUtil::ZELKIN_AES_IV(), false);
    } catch (const engine::FormatError&) {
        return defaultValue;
    }
}

BigInteger Get(const std::string& key, const BigInteger& defaultValue, SyncMode mode) {
    try {
        return BigInteger::Parse(Get(key, defaultValue.ToString(), mode));
    } catch (const engine::FormatError&) {
        return defaultValue;
    }
}

void Set(const std::string& key, int value, SyncMode mode) {
    if (mode == SyncMode::Normal) EncryptedPrefs::SetInt(key, value);
    if (mode == SyncMode::Encrypt) Set(key, std::to_string(value), mode);
}

void Set(const std::string& key, bool value, SyncMode mode) {
    Set(key, int(value), mode);
}

void Set(const std::string& key, float value, SyncMode mode) {
    if (mode == SyncMode::Normal) EncryptedPrefs::SetFloat(key, value);
    if (mode == SyncMode::Encrypt) Set(key, engine::NumberText(value), mode);
}

void Set(const std::string& key, double value, SyncMode mode) {
    if (mode != SyncMode::None) Set(key, ThreeDecimals(value), mode);
}

void Set(const std::string& key, const std::string& value, SyncMode mode) {
    if (mode == SyncMode::Normal) EncryptedPrefs::SetString(key, value);
    if (mode == SyncMode::Encrypt) {
        EncryptedPrefs::SetString(key, ConvertUtil::EncryptData(value, ConvertUtil::ZELKIN_AES_IV(), false));
    }
}

void Set(const std::string& key, const BigInteger& value, SyncMode mode) {
    Set(key, value.ToString(), mode);
}

std::string ThreeDecimals(double number) {
    return ToText(number, "0.000");
}

}  // namespace Zelkin::SafeData
