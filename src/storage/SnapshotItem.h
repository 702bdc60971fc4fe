// One item of a `DataSnapshot` and its text, "key:kind:flag:field". The field is the value's text in web-safe Base64;
// an array's elements are encoded one by one and joined by ";". What does not fit throws `FormatError`.
#pragma once

#include "engine/base/Errors.h"
#include "engine/base/Text.h"
#include "storage/DataSnapshot.h"

#include <fmt/format.h>

namespace Zelkin {

struct SnapshotItem : DataSnapshot::Item {
    template <class T>
    static SnapshotItem Of(const std::string& key, DataSnapshot::ValueType type, bool isEncrypted, const T& value) {
        return {{key, type, isEncrypted}, Encode(value)};
    }
    static SnapshotItem Parse(std::string_view text);

    std::string Text() const;

    /// Whatever the item's own kind says.
    template <class T>
    T As() const {
        T value{};
        Decode(field, value);
        return value;
    }

    std::string field;

private:
    static std::string Encode(const std::string& text);
    static std::string Encode(int number);  // flags too
    static std::string Encode(float number);
    template <class T>
    static std::string Encode(const std::vector<T>& array) {
        std::vector<std::string> fields;
        for (const T& element : array) fields.push_back(Encode(element));
        return fmt::format("{}", fmt::join(fields, ";"));
    }

    static void Decode(std::string_view field, std::string& text);
    static void Decode(std::string_view field, int& number);
    static void Decode(std::string_view field, float& number);
    static void Decode(std::string_view field, bool& flag);
    template <class T>
    static void Decode(std::string_view field, std::vector<T>& array) {
        if (field.empty()) return;
        for (const std::string& each : engine::Split(field, ";")) {
            T element{};
            Decode(each, element);
            array.push_back(element);
        }
    }
};

}  // namespace Zelkin
