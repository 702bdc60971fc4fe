// The arrays and composite values of EncryptedPrefs.h.
#include "storage/EncryptedPrefs.h"
#include "storage/PrefsArrayText.h"

#include <bit>

namespace Zelkin::EncryptedPrefs {
namespace {

// Turns arrays and composite values into single texts and back, and leaves storing and digests to
// SetString and GetString. The element type picks the layout at compile time: numbers, vectors,
// rotations and colours become 32-bit words, times become printed texts, and strings and flags go
// to PrefsArrayText as they are. A single vector, rotation or colour is stored as a float array, a
// single time as a plain string. Type bytes and component order are part of the stored format, so
// changing either makes existing data unreadable or wrong.
constexpr std::string_view LogPrefix = "[ZELKIN::EncryptedPrefs]";

// The index of T in the list: float gives 0, int 1, bool 2. A type that is not listed gives the
// length of the list.
template <class T, class... Elements>
constexpr std::uint8_t PlaceAmong() {
    constexpr std::array matches{std::same_as<T, Elements>...};
    return std::ranges::find(matches, true) - matches.begin();
}

/// The elements stand in the order of `ArrayType`.
template <class T>
constexpr auto TypeByte = PlaceAmong<T, float, int, bool, std::string, Vec2, Vec3, Quat, Color, DateTime, TimeSpan>();

// Numbers, vectors, rotations and colours are stored as words: their components, in this order.

std::array<int*, 1> Components(int& number) {
    // The pointers lead into the argument, so the same function serves for reading and for filling
    // an element, and the element must outlive them.
    return {&number};
}
std::array<float*, 1> Components(float& number) {
    return {&number};
}
std::array<float*, 2> Components(Vec2& vector) {
    return {&vector.x, &vector.y};
}
std::array<float*, 3> Components(Vec3& vector) {
    return {&vector.x, &vector.y, &vector.z};
}
std::array<float*, 4> Components(Quat& rotation) {
    return {&rotation.x, &rotation.y, &rotation.z, &rotation.w};
}
std::array<float*, 4> Components(Color& color) {
    return {&color.r, &color.g, &color.b, &color.a};
}

// A bool or a string cannot bind to the references that Components takes, which keeps both out of
// the word layout.
template <class T>
concept InWords = requires(T element) {
    Components(element);
};

template <class T>
concept Temporal = std::same_as<T, DateTime> || std::same_as<T, TimeSpan>;

template <Temporal T>
std::optional<T> ParseTime(std::string_view text) {
    if constexpr (std::same_as<T, DateTime>) {
        return TimeText::ParseDateTime(text);
    } else {
        return TimeText::ParseTimeSpan(text);
    }
}

template <class T>
std::string Encode(const std::vector<T>& array) {
    if constexpr (InWords<T>) {
        PrefsArrayText::Words stored{TypeByte<T>};
        // Copied, because Components needs an element that can be changed. The bits are stored
        // untouched: Vec2 {1, 2} becomes the words 0x3F800000 and 0x40000000.
        for (T element : array) {
            for (auto* component : Components(element))
                stored.words.push_back(std::bit_cast<std::uint32_t>(*component));
        }
        return PrefsArrayText::Encode(stored);
    } else if constexpr (Temporal<T>) {
        std::vector<std::string> texts;
        for (T element : array) texts.push_back(TimeText::Print(element));
        return PrefsArrayText::Encode(TypeByte<T>, texts);
    } else {
        return PrefsArrayText::Encode(TypeByte<T>, array);
    }
}

template <InWords T>
std::vector<T> DecodeWords(std::string_view key, std::string_view text) {
    T element{};
    // The blank element serves twice: here for the number of words per element, below as the
    // buffer that is filled again and again.
    auto [type, words] = PrefsArrayText::DecodeWords(text, Components(element).size());
    // Quaternion and Color both take four words, so only the type byte can tell their arrays
    // apart.
    if (type != TypeByte<T>) {
        Log::Error("{} GetArray<T>:: {} is not a {} array", LogPrefix, key, engine::EnumName(ArrayType(TypeByte<T>)));
        return {};
    }
    std::vector<T> array;
    // The element is pushed in the loop's step, after the inner loop has filled it: words a b c d
    // give the Vec2 values {a, b} and {c, d}. The number of words must be a multiple of the
    // components, or the inner loop would read past the end.
    for (auto word = words.begin(); word != words.end(); array.push_back(element)) {
        for (auto* component : Components(element))
            *component = std::bit_cast<std::decay_t<decltype(*component)>>(*word++);
    }
    return array;
}

template <class T>
std::vector<T> Decode(std::string_view key, std::string_view text) {
    if constexpr (InWords<T>) {
        return DecodeWords<T>(key, text);
    } else if constexpr (Temporal<T>) {
        std::vector<T> array;
        for (const std::string& each : PrefsArrayText::DecodeTexts(text)) {
            std::optional<T> element = ParseTime<T>(each);
            // Arrays::Get catches this, so one unreadable time makes the whole array read as
            // empty.
            if (!element) throw engine::FormatError("not a stored time");
            array.push_back(*element);
        }
        return array;
    } else if constexpr (std::same_as<T, bool>) {
        return PrefsArrayText::DecodeFlags(text);
    } else {
        return PrefsArrayText::DecodeTexts(text);
    }
}

// A Vec3 ends up as a float array of three, which GetFloatArray can read under the same key. The
// parameter is a copy because Components needs something it can point into.
template <class T>
T SetComposite(std::string_view key, T value) {
    if constexpr (Temporal<T>) {
        SetString(key, TimeText::Print(value));
    } else {
        std::vector<float> numbers;
        for (float* component : Components(value)) numbers.push_back(*component);
        SetFloatArray(key, numbers);
    }
    return value;
}

template <class T>
T GetComposite(std::string_view key, T defaultValue) {
    if (!HasKey(key)) return SetComposite(key, defaultValue);
    if constexpr (Temporal<T>) {
        // A text that does not parse as a time gives the default; the stored text is left alone.
        return ParseTime<T>(GetString(key)).value_or(defaultValue);
    } else {
        std::vector<float> numbers = GetFloatArray(key);
        T value{};
        // A damaged array has been read as empty, so it ends here with the default, as two numbers
        // would for a Vec3. Surplus numbers are ignored.
        if (numbers.size() < Components(value).size()) return defaultValue;
        auto number = numbers.begin();
        for (float* component : Components(value)) *component = *number++;
        return value;
    }
}

}  // namespace

Vec2 GetVector2(std::string_view key, Vec2 defaultValue) {
    return GetComposite(key, defaultValue);
}

Vec3 GetVector3(std::string_view key, Vec3 defaultValue) {
    return GetComposite(key, defaultValue);
}

Quat GetQuaternion(std::string_view key, Quat defaultValue) {
    return GetComposite(key, defaultValue);
}

Color GetColor(std::string_view key, Color defaultValue) {
    return GetComposite(key, defaultValue);
}

DateTime GetDateTime(std::string_view key, DateTime defaultValue) {
    return GetComposite(key, defaultValue);
}

TimeSpan GetTimeSpan(std::string_view key, TimeSpan defaultValue) {
    return GetComposite(key, defaultValue);
}

Vec2 SetVector2(std::string_view key, Vec2 value) {
    return SetComposite(key, value);
}

Vec3 SetVector3(std::string_view key, Vec3 value) {
    return SetComposite(key, value);
}

Quat SetQuaternion(std::string_view key, Quat value) {
    return SetComposite(key, value);
}

Color SetColor(std::string_view key, Color value) {
    return SetComposite(key, value);
}

DateTime SetDateTime(std::string_view key, DateTime value) {
    return SetComposite(key, value);
}

TimeSpan SetTimeSpan(std::string_view key, TimeSpan value) {
    return SetComposite(key, value);
}

template <class Element>
auto Arrays<Element>::Get(std::string_view key, const Array& defaultValue) -> Array {
    // Goes through Set, so a default that is too long throws here, in a read.
    if (!HasKey(key)) return Set(key, defaultValue);
    try {
        return Decode<Element>(key, GetString(key));
    } catch (const engine::FormatError&) {
        std::string reader = "Get" + engine::EnumName(ArrayType(TypeByte<Element>)) + "Array";
        Log::Error("{} {}:: Corrupt preference file for {}", LogPrefix, InWords<Element> ? "GetArray<T>" : reader, key);
        return {};
    }
}

template <class Element>
auto Arrays<Element>::Set(std::string_view key, const Array& value) -> Array {
    // Encode runs before SetString is entered, so when it throws, the old value and its digest
    // stay as they were.
    SetString(key, Encode(value));
    return value;
}

template <class Element>
auto Arrays<Element>::Add(std::string_view key, const Element& element, bool unique) -> Array {
    // For a missing key this already stores an empty array. The whole array is then encoded again
    // with the new element, so the length limit applies to the total.
    Array array = Get(key);
    // Compares with ==, so a float NaN is never found and is added each time.
    if (unique && std::ranges::count(array, element) > 0) return array;
    array.push_back(element);
    return Set(key, array);
}

// The template bodies are in this source file, so other sources can link only against the element
// types instantiated here. A new type needs a line here, a place in the TypeByte list and one in
// ArrayType.
template struct Arrays<std::string>;
template struct Arrays<int>;
template struct Arrays<float>;
template struct Arrays<bool>;
template struct Arrays<Vec2>;
template struct Arrays<Vec3>;
template struct Arrays<Quat>;
template struct Arrays<Color>;
template struct Arrays<DateTime>;
template struct Arrays<TimeSpan>;

}  // namespace Zelkin::EncryptedPrefs
