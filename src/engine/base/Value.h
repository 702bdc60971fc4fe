// A tree of plain data: server replies, JSON, arguments of operations called by name.
#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

class Value;

/// Copies of a list share its items.
class List {
public:
    List();
    List(std::initializer_list<Value> items);

    void Add(Value item);
    size_t size() const;
    bool empty() const { return size() == 0; }
    /// Throws when the index is outside.
    Value& operator[](size_t index) const;

    std::vector<Value>& items() const { return *items_; }
    Value* begin() const;
    Value* end() const;

    bool operator==(const List& other) const;

private:
    std::shared_ptr<std::vector<Value>> items_;
};

/// Keeps its keys in the order in which they came. Copies of a dictionary share its entries.
class Dict {
public:
    using Entry = std::pair<std::string, Value>;

    Dict();
    Dict(std::initializer_list<Entry> entries);

    /// Replaces the key's value, or appends the key.
    void Set(std::string_view key, Value value);
    bool Remove(std::string_view key);

    /// Null when the key is missing.
    Value* Find(std::string_view key) const;
    /// Throws `std::out_of_range` when the key is missing.
    Value& operator[](std::string_view key) const;
    /// The key is there and its value's text is not empty: 0, false and an empty list count, "" and null do not.
    bool Has(std::string_view key) const;

    size_t size() const;
    bool empty() const { return size() == 0; }
    Entry* begin() const;
    Entry* end() const;

    bool operator==(const Dict& other) const;

private:
    std::shared_ptr<std::vector<Entry>> entries_;
};

class Value {
public:
    /// Floats and doubles stay apart because their texts differ in length.
    using Data = std::variant<std::monostate, bool, std::int64_t, float, double, std::string, List, Dict>;

    Value() = default;
    Value(std::nullptr_t) {}
    Value(std::same_as<bool> auto flag) : data_(flag) {}
    template <std::integral Integer>
    requires(!std::same_as<Integer, bool>) Value(Integer number) : data_(static_cast<std::int64_t>(number)) {}
    Value(std::floating_point auto number) : data_(number) {}
    Value(const char* text) : data_(std::string(text)) {}
    Value(std::string_view text) : data_(std::string(text)) {}
    Value(std::string text) : data_(std::move(text)) {}
    Value(List list) : data_(std::move(list)) {}
    Value(Dict dict) : data_(std::move(dict)) {}

    bool isNull() const { return Is<std::monostate>(); }
    template <class T>
    bool Is() const {
        return std::holds_alternative<T>(data_);
    }
    const Data& data() const { return data_; }

    /// Null reads "", 3.0 reads "3", a flag "True" or "False", a list or dictionary as JSON.
    std::string AsText() const;

    // Numbers and flags are read from the text form, so "3" and 3.0 are integers while 2.5 and null are not.
    // All of these throw `FormatError`.
    int AsInt() const;
    std::int64_t AsInt64() const;
    float AsFloat() const;
    double AsDouble() const;
    bool AsFlag() const;  // true, "True", "true", 1 and their opposites
    const List& AsList() const;
    const Dict& AsDict() const;

    /// Equal in kind and, deeply, in content.
    bool operator==(const Value& other) const = default;

private:
    Data data_;
};

}  // namespace engine
