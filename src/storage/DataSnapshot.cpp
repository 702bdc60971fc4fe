/*
 * Holds saved values as item texts, one per key, and carries them between the device and a single
 * Base64 text. Setters build an item through Put and Store, getters parse it back through Get, and
 * setters called without a value fetch it from the device first. ToString joins the items with '|'
 * and Parse splits them again. Preferences on the device are not written here until Apply hands
 * the items to SnapshotRestore.
 */
#include "storage/DataSnapshot.h"

#include "core/ciphers/ConvertUtil.h"
#include "engine/platform/Preferences.h"
#include "storage/EncryptedPrefs.h"
#include "storage/PersistentAssetProvider.h"
#include "storage/SnapshotItem.h"
#include "storage/SnapshotRestore.h"

namespace Preferences = engine::Preferences;

namespace Zelkin {
namespace {

// The device's values: `guarded` asks the store that has digests, otherwise the plain one.

bool IsOnDevice(const std::string& key, bool guarded) {
    return guarded ? EncryptedPrefs::HasKey(key) : Preferences::Has(key);
}

std::string DeviceString(const std::string& key, bool guarded) {
    return guarded ? EncryptedPrefs::GetString(key) : Preferences::GetString(key);
}

int DeviceInt(const std::string& key, bool guarded) {
    return guarded ? EncryptedPrefs::GetInt(key) : Preferences::GetInt(key);
}

float DeviceFloat(const std::string& key, bool guarded) {
    return guarded ? EncryptedPrefs::GetFloat(key) : Preferences::GetFloat(key);
}

// Booleans are read as integers, and only 1 counts as true: a stored 2 gives false.
bool DeviceBool(const std::string& key, bool guarded) {
    return DeviceInt(key, guarded) == 1;
}

// An item text begins with its key, which ends at the first colon. A text without a colon is its
// own key.
std::string_view KeyOf(std::string_view itemText) {
    return itemText.substr(0, itemText.find(':'));
}

}  // namespace

// Searches from the front and compares keys only. The pointer leads into storage_, so do not keep
// it across a Store or Parse, which may move or remove the text.
const std::string* DataSnapshot::Find(Key key) const {
    auto found = std::ranges::find(storage_, key, KeyOf);
    return found == storage_.end() ? nullptr : &*found;
}

// Replaces the item with the same key where it stands, or appends a new one. This keeps keys
// unique, which Find relies on, as it stops at the first match.
void DataSnapshot::Store(const std::string& itemText) {
    auto found = std::ranges::find(storage_, KeyOf(itemText), KeyOf);
    (found == storage_.end() ? storage_.emplace_back() : *found) = itemText;
}

// Any earlier item under the key is replaced, even one of another type. The result is always true,
// so that setters which read the device can return it after their own check.
template <class T>
bool DataSnapshot::Put(Key key, ValueType type, const T& value, bool isEncrypted) {
    Store(SnapshotItem::Of(key, type, isEncrypted, value).Text());
    return true;
}

// A missing key gives the empty value of the type: 0, false, an empty text or an empty list. A
// stored 0 looks the same; HasKey tells them apart.
template <class T>
T DataSnapshot::Get(Key key) const {
    return HasKey(key) ? SnapshotItem::Parse(GetValue(key)).As<T>() : T();
}

bool DataSnapshot::SetString(Key key, bool isEncrypted) {
    return IsOnDevice(key, !isEncrypted) && SetString(key, DeviceString(key, !isEncrypted), isEncrypted);
}

bool DataSnapshot::SetInt(Key key, bool isEncrypted) {
    return IsOnDevice(key, !isEncrypted) && SetInt(key, DeviceInt(key, !isEncrypted), isEncrypted);
}

bool DataSnapshot::SetFloat(Key key, bool isEncrypted) {
    return IsOnDevice(key, !isEncrypted) && SetFloat(key, DeviceFloat(key, !isEncrypted), isEncrypted);
}

bool DataSnapshot::SetBool(Key key, bool isEncrypted) {
    return IsOnDevice(key, !isEncrypted) && SetBool(key, DeviceBool(key, !isEncrypted), isEncrypted);
}

// Arrays on the device are read from the guarded store alone, hence no flag here. If the key is
// absent, the && stops before anything is stored, and an earlier item under that key stays.
bool DataSnapshot::SetStringArray(Key key) {
    return EncryptedPrefs::HasKey(key) && SetStringArray(key, EncryptedPrefs::GetStringArray(key));
}

bool DataSnapshot::SetIntArray(Key key) {
    return EncryptedPrefs::HasKey(key) && SetIntArray(key, EncryptedPrefs::GetIntArray(key));
}

bool DataSnapshot::SetFloatArray(Key key) {
    return EncryptedPrefs::HasKey(key) && SetFloatArray(key, EncryptedPrefs::GetFloatArray(key));
}

bool DataSnapshot::SetBoolArray(Key key) {
    return EncryptedPrefs::HasKey(key) && SetBoolArray(key, EncryptedPrefs::GetBoolArray(key));
}

bool DataSnapshot::SetFileContents(Key key, bool isEncrypted) {
    // Tested first because LoadFileContents turns a file it cannot read into an empty text, and a
    // missing file would then be kept as an empty one.
    if (!PersistentAssetProvider::impl().IsExists(key)) return false;
    return SetFileContents(key, LoadFileContents(key, isEncrypted), isEncrypted);
}

bool DataSnapshot::SetString(Key key, const std::string& value, bool isEncrypted) {
    return Put(key, ValueType::String, value, isEncrypted);
}

bool DataSnapshot::SetInt(Key key, int value, bool isEncrypted) {
    return Put(key, ValueType::Int, value, isEncrypted);
}

bool DataSnapshot::SetFloat(Key key, float value, bool isEncrypted) {
    return Put(key, ValueType::Float, value, isEncrypted);
}

bool DataSnapshot::SetBool(Key key, bool value, bool isEncrypted) {
    return Put(key, ValueType::Bool, value, isEncrypted);
}

bool DataSnapshot::SetStringArray(Key key, const std::vector<std::string>& value) {
    // Arrays are always marked as encrypted, in keeping with the guarded store they are read from.
    return Put(key, ValueType::StringArray, value, true);
}

bool DataSnapshot::SetIntArray(Key key, const std::vector<int>& value) {
    return Put(key, ValueType::IntArray, value, true);
}

bool DataSnapshot::SetFloatArray(Key key, const std::vector<float>& value) {
    return Put(key, ValueType::FloatArray, value, true);
}

bool DataSnapshot::SetBoolArray(Key key, const std::vector<bool>& value) {
    return Put(key, ValueType::BoolArray, value, true);
}

bool DataSnapshot::SetFileContents(Key key, const std::string& value, bool isEncrypted) {
    return Put(key, ValueType::File, value, isEncrypted);
}

// Gives the whole item text, key included, rather than the bare value; Get passes it on to be
// parsed.
std::string DataSnapshot::GetValue(Key key) const {
    return HasKey(key) ? *Find(key) : "";
}

std::string DataSnapshot::GetString(Key key) const {
    return Get<std::string>(key);
}

int DataSnapshot::GetInt(Key key) const {
    return Get<int>(key);
}

float DataSnapshot::GetFloat(Key key) const {
    return Get<float>(key);
}

bool DataSnapshot::GetBool(Key key) const {
    return Get<bool>(key);
}

std::vector<std::string> DataSnapshot::GetStringArray(Key key) const {
    return Get<std::vector<std::string>>(key);
}

std::vector<int> DataSnapshot::GetIntArray(Key key) const {
    return Get<std::vector<int>>(key);
}

std::vector<float> DataSnapshot::GetFloatArray(Key key) const {
    return Get<std::vector<float>>(key);
}

std::vector<bool> DataSnapshot::GetBoolArray(Key key) const {
    return Get<std::vector<bool>>(key);
}

std::vector<std::string> DataSnapshot::FileNames() const {
    std::vector<std::string> names;
    for (const std::string& text : storage_) {
        // The type is part of the item text, so each one has to be parsed to tell files from
        // preferences. The key of a file item is its path.
        if (const auto item = SnapshotItem::Parse(text); item.type == ValueType::File) names.push_back(item.key);
    }
    return names;
}

std::string DataSnapshot::ToString() const {
    // An empty snapshot gives an empty text, which Parse answers with false.
    if (isEmpty()) return "";
    // The next number is only written out; the member keeps its value, so two calls in a row write
    // the same one. The sum is unsigned because adding 1 to 2147483647 as an int would be
    // undefined; here it wraps to -2147483648.
    int nextRevision = static_cast<int>(unsigned(revision) + 1);
    std::string body = SnapshotItem::Of(PF_KEY_REVISION, ValueType::Int, true, nextRevision).Text() + '|' +
                       SnapshotItem::Of(PF_KEY_TIMESTAMP, ValueType::Int, true, timestamp).Text();
    for (const std::string& item : storage_) body += '|' + item;
    return ConvertUtil::StringToBase64(body);
}

bool DataSnapshot::Parse(std::string_view data) {
    // Cleared before anything is checked, so the former items are gone even when the result is
    // false.
    storage_.clear();
    if (data.empty()) return false;
    try {
        // Items go in as raw texts, and of two with one key the later holds. Only the revision and
        // the time stamp are parsed now, and each becomes 0 if its item is missing.
        for (const std::string& item : engine::Split(ConvertUtil::Base64ToString(data), "|")) Store(item);
        revision = GetInt(PF_KEY_REVISION);
        timestamp = GetInt(PF_KEY_TIMESTAMP);
        return true;
    } catch (const engine::FormatError& error) {
        Log::Error("the cloud save is damaged: {}", error.what());
        return false;
    }
}

// Looks only at the keys it is given; other items in the snapshot go unmentioned.
std::vector<std::string> DataSnapshot::CheckChangedValues(const std::vector<Item>& keys) const {
    std::vector<std::string> changed;
    for (const Item& item : keys) {
        bool onDevice = IsOnDevice(item.key, item.isEncrypted);
        // A key held by one side alone counts as changed, and one held by neither does not. Values
        // are compared only when both have it: 5 on the device against 7 here is a change.
        if (onDevice != HasKey(item.key) || (onDevice && Differs(item))) changed.push_back(item.key);
    }
    return changed;
}

// Expects the key on both sides, since a missing value would read as 0 or empty and could pass for
// equal. The type comes from the given item, not from the stored text.
bool DataSnapshot::Differs(const Item& item) const {
    const auto& [key, type, isEncrypted] = item;
    switch (type) {
        case ValueType::String: return DeviceString(key, isEncrypted) != GetString(key);
        case ValueType::Int: return DeviceInt(key, isEncrypted) != GetInt(key);
        // Compared exactly, without tolerance, so the smallest difference counts.
        case ValueType::Float: return DeviceFloat(key, isEncrypted) != GetFloat(key);
        case ValueType::Bool: return DeviceBool(key, isEncrypted) != GetBool(key);
        case ValueType::StringArray: return EncryptedPrefs::GetStringArray(key) != GetStringArray(key);
        case ValueType::IntArray: return EncryptedPrefs::GetIntArray(key) != GetIntArray(key);
        case ValueType::FloatArray: return EncryptedPrefs::GetFloatArray(key) != GetFloatArray(key);
        case ValueType::BoolArray: return EncryptedPrefs::GetBoolArray(key) != GetBoolArray(key);
        case ValueType::File: return LoadFileContents(key, isEncrypted) != GetFileContents(key);
        default: return false;
    }
}

// Every item is parsed and added before CarryOut is called, so an exception on the way ends the
// method before that step.
bool DataSnapshot::Apply() const {
    SnapshotRestore restore;
    for (const std::string& item : storage_) restore.Add(SnapshotItem::Parse(item));
    return restore.CarryOut();
}

// A file that cannot be read gives an empty text, not an error, so callers that must know the
// difference check that it exists.
std::string DataSnapshot::LoadFileContents(const std::string& filepath, bool isEncrypted) {
    std::string text = PersistentAssetProvider::impl().ReadText(filepath).value_or("");
    return isEncrypted ? ConvertUtil::DecryptIntact(text) : text;
}

// The counterpart of LoadFileContents: a file has to be read with the flag it was written with.
void DataSnapshot::SaveFileContents(const std::string& filepath, const std::string& data, bool isEncrypted) {
    PersistentAssetProvider::impl().WriteText(filepath, isEncrypted ? ConvertUtil::EncryptData(data) : data);
}

}  // namespace Zelkin
