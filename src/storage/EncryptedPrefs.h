// The game's preferences: typed values in the engine's store, each beside a digest that binds it to its key, its kind
// and this installation. Nothing is enciphered.
//
// Reading a missing key stores the default and gives it. A value that does not fit its digest reads as the default
// and stays as it is. Writes give back the value.
#pragma once

#include "Common.h"
#include "storage/TimeText.h"

#include <string>
#include <string_view>
#include <vector>

namespace Zelkin::EncryptedPrefs {

inline constexpr std::string_view ENC_KEY_SUFFIX = "dbl_zq";
inline constexpr std::string_view ENC_KEY_SUFFIX_SPLIT = "_dbl_zq";

/// The value and its digest are both there.
bool HasKey(std::string_view key);
void DeleteKey(std::string_view key);
/// The plain preferences too, but for the installation's identifier: what is stored next depends on it.
void DeleteAll();

std::string GetString(std::string_view key, std::string_view defaultValue = "");
int GetInt(std::string_view key, int defaultValue = 0);
float GetFloat(std::string_view key, float defaultValue = 0);
bool GetBool(std::string_view key, bool defaultValue = false);

std::string SetString(std::string_view key, std::string_view value);
int SetInt(std::string_view key, int value);
float SetFloat(std::string_view key, float value);
bool SetBool(std::string_view key, bool value);

// Composite values, each stored as one text.

Vec2 GetVector2(std::string_view key, Vec2 defaultValue = {});
Vec3 GetVector3(std::string_view key, Vec3 defaultValue = {});
Quat GetQuaternion(std::string_view key, Quat defaultValue = {});
Color GetColor(std::string_view key, Color defaultValue = engine::Transparent);
DateTime GetDateTime(std::string_view key, DateTime defaultValue = std::chrono::sys_days(std::chrono::year(1) / 1 / 1));
TimeSpan GetTimeSpan(std::string_view key, TimeSpan defaultValue = {});

Vec2 SetVector2(std::string_view key, Vec2 value);
Vec3 SetVector3(std::string_view key, Vec3 value);
Quat SetQuaternion(std::string_view key, Quat value);
Color SetColor(std::string_view key, Color value);
DateTime SetDateTime(std::string_view key, DateTime value);
TimeSpan SetTimeSpan(std::string_view key, TimeSpan value);

// Arrays. All kinds of element have the same operations, under the names below.

template <class Element>
struct Arrays {
    using Array = std::vector<Element>;

    /// A damaged array is logged and reads as empty, not as the default.
    static Array Get(std::string_view key, const Array& defaultValue = {});
    /// Throws `std::length_error`, and stores nothing, for a text of more than 255 UTF-16 units.
    static Array Set(std::string_view key, const Array& value);
    /// With `unique`, an element that is there already is not added again.
    static Array Add(std::string_view key, const Element& element, bool unique);
};

template <class Element>
struct ArrayGetter {
    auto operator()(std::string_view key, const std::vector<Element>& defaultValue = {}) const {
        return Arrays<Element>::Get(key, defaultValue);
    }
    auto operator()(std::string_view key, const Element& defaultValue, size_t size) const {
        return Arrays<Element>::Get(key, std::vector<Element>(size, defaultValue));
    }
};

inline constexpr ArrayGetter<std::string> GetStringArray;
inline constexpr ArrayGetter<int> GetIntArray;
inline constexpr ArrayGetter<float> GetFloatArray;
inline constexpr ArrayGetter<bool> GetBoolArray;
inline constexpr ArrayGetter<Vec2> GetVector2Array;
inline constexpr ArrayGetter<Vec3> GetVector3Array;
inline constexpr ArrayGetter<Quat> GetQuaternionArray;
inline constexpr ArrayGetter<Color> GetColorArray;
inline constexpr ArrayGetter<DateTime> GetDateTimeArray;
inline constexpr ArrayGetter<TimeSpan> GetTimeSpanArray;

inline constexpr auto SetStringArray = Arrays<std::string>::Set;
inline constexpr auto SetIntArray = Arrays<int>::Set;
inline constexpr auto SetFloatArray = Arrays<float>::Set;
inline constexpr auto SetBoolArray = Arrays<bool>::Set;
inline constexpr auto SetVector2Array = Arrays<Vec2>::Set;
inline constexpr auto SetVector3Array = Arrays<Vec3>::Set;
inline constexpr auto SetQuaternionArray = Arrays<Quat>::Set;
inline constexpr auto SetColorArray = Arrays<Color>::Set;
inline constexpr auto SetDateTimeArray = Arrays<DateTime>::Set;
inline constexpr auto SetTimeSpanArray = Arrays<TimeSpan>::Set;

inline constexpr auto AddStringArray = Arrays<std::string>::Add;
inline constexpr auto AddIntArray = Arrays<int>::Add;
inline constexpr auto AddFloatArray = Arrays<float>::Add;
inline constexpr auto AddVector2Array = Arrays<Vec2>::Add;
inline constexpr auto AddVector3Array = Arrays<Vec3>::Add;
inline constexpr auto AddQuaternionArray = Arrays<Quat>::Add;
inline constexpr auto AddColorArray = Arrays<Color>::Add;
inline constexpr auto AddDateTimeArray = Arrays<DateTime>::Add;
inline constexpr auto AddTimeSpanArray = Arrays<TimeSpan>::Add;

// Digests, and what tools need to list the store.

/// The first byte of a stored array.
NAMED_ENUM(ArrayType, Float, Int32, Bool, String, Vector2, Vector3, Quaternion, Color, DateTime, TimeSpan);

NAMED_ENUM(ValueType, Unknown, Float, Int, Bool, String, FloatArray, IntArray, BoolArray, StringArray, Vector2, Vector3,
           Quaternion, Color, DateTime, TimeSpan, Vector2Array, Vector3Array, QuaternionArray, ColorArray,
           DateTimeArray, TimeSpanArray);

/// `type` is "string", "int" or "float"; `value` is the value's text.
bool CheckEncryption(std::string_view key, std::string_view type, std::string_view value);
void SaveEncryption(std::string_view key, std::string_view type, std::string_view value);

/// Whether it is the key of a digest.
bool IsEncryptedKey(std::string_view key);
/// The key of the value that a digest belongs to.
std::string DecryptKey(std::string_view key);

/// Judged from the digest and from the stored value's text. Flags show as `Int`, composite values as what they are
/// stored as.
ValueType GetValueType(std::string_view key, std::string_view value);

}  // namespace Zelkin::EncryptedPrefs
