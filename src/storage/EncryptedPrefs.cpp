/*
 * Keeps a value and an MD5 digest side by side in the engine's preferences and believes the value
 * only while the two agree. Setters write the value, then have SaveEncryption write the digest
 * under a suffixed key; getters read the value and have CheckEncryption build the digest again
 * from the same text. Flags travel as ints. The digests depend on one Installation per session, so
 * the identifier has to outlive a wipe of the store.
 */
#include "storage/EncryptedPrefs.h"

#include "core/BuildSettings.h"
#include "core/ciphers/Base64.h"
#include "core/ciphers/ConvertUtil.h"
#include "engine/base/Session.h"
#include "engine/base/Text.h"
#include "engine/platform/Preferences.h"
#include "enginekit/device/DeviceUtil.h"

namespace Preferences = engine::Preferences;

namespace Zelkin::EncryptedPrefs {
namespace {

/// As it was at the session's first use, whatever becomes of the stored identifier.
struct Installation {
    std::string identifier = DeviceUtil::GetUniqueIdentifier();
    // Built from `identifier`, which must stay declared above it: members are initialised in the
    // order of their declaration.
    std::string PRIVATE_KEY = BuildSettings::Get().preferenceKey + identifier;
};

// The digest of "gold" lies under "gold_dbl_zq". DecryptKey cuts at the first place where that
// ending is found, so a key must not contain it itself.
std::string DigestKey(std::string_view key) {
    return std::string(key).append(ENC_KEY_SUFFIX_SPLIT);
}

// An int 5 under "gold" is hashed as "gold_int_", the private key and "_5". Changing this layout
// makes the digests already stored unfit, and their values then read as defaults.
std::string Digest(std::string_view key, std::string_view type, std::string_view value) {
    const std::string& privateKey = engine::PerSession<Installation>().PRIVATE_KEY;
    return ConvertUtil::MD5Sum(fmt::format("{}_{}_{}_{}", key, type, privateKey, value));
}

/// A digest may have been made where the decimal mark is a comma.
bool CheckFloat(std::string_view key, std::string text) {
    if (CheckEncryption(key, "float", text)) return true;
    // The text "1.5" has failed by now, so "1,5" gets its turn.
    std::ranges::replace(text, '.', ',');
    return CheckEncryption(key, "float", text);
}

std::optional<ValueType> TypeOfArray(std::string_view value) {
    using enum ValueType;
    // Indexed by the stored byte, so the order must stay that of ArrayType: byte 0 is Float, byte
    // 3 is String.
    constexpr ValueType ByFirstByte[] = {FloatArray,   IntArray,        BoolArray,  StringArray,   Vector2Array,
                                         Vector3Array, QuaternionArray, ColorArray, DateTimeArray, TimeSpanArray};
    try {
        std::string bytes = Base64::Decode(value.substr(0, value.find('|')));
        if (bytes.empty() || std::uint8_t(bytes[0]) >= std::size(ByFirstByte)) return std::nullopt;
        return ByFirstByte[std::uint8_t(bytes[0])];
    } catch (const engine::FormatError&) {
        // Ordinary strings come here too; one that is not Base64 is simply no array.
        return std::nullopt;
    }
}

}  // namespace

bool HasKey(std::string_view key) {
    // A value without a digest counts as missing, so the getters store their default over it.
    return Preferences::Has(key) && Preferences::Has(DigestKey(key));
}

void DeleteKey(std::string_view key) {
    Preferences::Delete(key);
    Preferences::Delete(DigestKey(key));
}

void DeleteAll() {
    // Fetched before the wipe: if this is the session's first use, the identifier is still read
    // from an intact store.
    const std::string& identifier = engine::PerSession<Installation>().identifier;
    Preferences::DeleteAll();
    Preferences::SetString(DeviceUtil::UniqueIdentifierKey, identifier);
}

std::string GetString(std::string_view key, std::string_view defaultValue) {
    if (!HasKey(key)) return SetString(key, defaultValue);
    std::string value = Preferences::GetString(key);
    return CheckEncryption(key, "string", value) ? value : std::string(defaultValue);
}

int GetInt(std::string_view key, int defaultValue) {
    if (!HasKey(key)) return SetInt(key, defaultValue);
    int value = Preferences::GetInt(key);
    return CheckEncryption(key, "int", std::to_string(value)) ? value : defaultValue;
}

float GetFloat(std::string_view key, float defaultValue) {
    if (!HasKey(key)) return SetFloat(key, defaultValue);
    float value = Preferences::GetFloat(key);
    return CheckFloat(key, engine::NumberText(value)) ? value : defaultValue;
}

bool GetBool(std::string_view key, bool defaultValue) {
    // A stored number other than 1 reads as false.
    return GetInt(key, defaultValue) == 1;
}

std::string SetString(std::string_view key, std::string_view value) {
    Preferences::SetString(key, value);
    SaveEncryption(key, "string", value);
    return std::string(value);
}

int SetInt(std::string_view key, int value) {
    Preferences::SetInt(key, value);
    SaveEncryption(key, "int", std::to_string(value));
    return value;
}

float SetFloat(std::string_view key, float value) {
    Preferences::SetFloat(key, value);
    // The digest covers the text, not the float's bits, so GetFloat must print the number in the
    // same way.
    SaveEncryption(key, "float", engine::NumberText(value));
    return value;
}

bool SetBool(std::string_view key, bool value) {
    return SetInt(key, value) == 1;
}

bool CheckEncryption(std::string_view key, std::string_view type, std::string_view value) {
    return Preferences::GetString(DigestKey(key)) == Digest(key, type, value);
}

void SaveEncryption(std::string_view key, std::string_view type, std::string_view value) {
    Preferences::SetString(DigestKey(key), Digest(key, type, value));
}

bool IsEncryptedKey(std::string_view key) {
    return key.ends_with(ENC_KEY_SUFFIX);
}

std::string DecryptKey(std::string_view key) {
    return std::string(key.substr(0, key.find(ENC_KEY_SUFFIX_SPLIT)));
}

ValueType GetValueType(std::string_view key, std::string_view value) {
    if (!Preferences::Has(DigestKey(key))) return ValueType::Unknown;
    if (CheckFloat(key, std::string(value))) return ValueType::Float;
    if (CheckEncryption(key, "int", value)) return ValueType::Int;
    // Arrays are stored through SetString and carry a "string" digest, so this test must come
    // before the one for strings.
    if (std::optional<ValueType> array = TypeOfArray(value)) return *array;
    return CheckEncryption(key, "string", value) ? ValueType::String : ValueType::Unknown;
}

}  // namespace Zelkin::EncryptedPrefs
