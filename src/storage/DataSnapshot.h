// Chosen preferences and files, copied so that they can travel through a cloud save as one text. The caller names what
// belongs to a save. Keys must not contain ":" or "|".
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Zelkin {

class DataSnapshot {
public:
    using Key = const std::string&;

    static constexpr const char* PF_KEY_REVISION = "_CLOUDDATA_REVISION";
    static constexpr const char* PF_KEY_TIMESTAMP = "_CLOUDDATA_TIMESTAMP";

    enum class ValueType { Unknown, Float, Int, Bool, String, FloatArray, IntArray, BoolArray, StringArray, File };

    struct Item {
        std::string key;
        ValueType type;
        bool isEncrypted = true;
    };

    // Capturing from the device; false when the source is missing. `isEncrypted` says how the value is written back:
    // with a digest, or the file enciphered. It is read the other way round: true takes the raw value, false asks for
    // a digest, which keeps values without one, such as the installation's identifier, at home.

    bool SetString(Key key, bool isEncrypted);
    bool SetInt(Key key, bool isEncrypted);
    bool SetFloat(Key key, bool isEncrypted);
    bool SetBool(Key key, bool isEncrypted);
    bool SetStringArray(Key key);
    bool SetIntArray(Key key);
    bool SetFloatArray(Key key);
    bool SetBoolArray(Key key);
    bool SetFileContents(Key key, bool isEncrypted);

    // Putting in a given value; always true. Floats keep four decimals.

    bool SetString(Key key, const std::string& value, bool isEncrypted);
    bool SetInt(Key key, int value, bool isEncrypted);
    bool SetFloat(Key key, float value, bool isEncrypted);
    bool SetBool(Key key, bool value, bool isEncrypted);
    bool SetStringArray(Key key, const std::vector<std::string>& value);
    bool SetIntArray(Key key, const std::vector<int>& value);
    bool SetFloatArray(Key key, const std::vector<float>& value);
    bool SetBoolArray(Key key, const std::vector<bool>& value);
    bool SetFileContents(Key key, const std::string& value, bool isEncrypted);

    // Reading. A missing item is empty, 0 or false; a damaged one throws `FormatError`.

    bool isEmpty() const { return storage_.empty(); }
    bool HasKey(Key key) const { return Find(key) != nullptr; }
    /// The whole item: "key:kind:flag:value".
    std::string GetValue(Key key) const;
    std::string GetString(Key key) const;
    int GetInt(Key key) const;
    float GetFloat(Key key) const;
    bool GetBool(Key key) const;
    std::vector<std::string> GetStringArray(Key key) const;
    std::vector<int> GetIntArray(Key key) const;
    std::vector<float> GetFloatArray(Key key) const;
    std::vector<bool> GetBoolArray(Key key) const;
    std::string GetFileContents(Key key) const { return GetString(key); }
    /// The keys of the items that are files.
    std::vector<std::string> FileNames() const;

    /// The cloud text, which carries `revision` + 1. Empty for an empty snapshot.
    std::string ToString() const;
    /// Replaces all items. False for an empty text and, after a line in the log, for a damaged one.
    bool Parse(std::string_view data);

    /// The keys of those items that are not the same here and on the device.
    std::vector<std::string> CheckChangedValues(const std::vector<Item>& keys) const;
    /// Writes everything back to the device, or nothing: it throws for a damaged item, and gives false when the files
    /// cannot be written. Items that have no business on this device are passed over.
    bool Apply() const;

    /// Empty for a missing file.
    static std::string LoadFileContents(const std::string& filepath, bool isEncrypted);
    static void SaveFileContents(const std::string& filepath, const std::string& data, bool isEncrypted);

    int revision = 0;
    int timestamp = 0;  // UTC seconds

private:
    template <class T>
    bool Put(Key key, ValueType type, const T& value, bool isEncrypted);
    template <class T>
    T Get(Key key) const;
    bool Differs(const Item& item) const;
    const std::string* Find(Key key) const;
    void Store(const std::string& itemText);

    std::vector<std::string> storage_;  // item texts, in the order in which their keys came
};

}  // namespace Zelkin
