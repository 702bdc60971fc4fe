/*
 * Lists and dictionaries are handles on shared vectors, and a value reads as a number or flag by
 * way of its text. Those readings call `AsText` first and then parse what it gives; a text that
 * does not fit ends in `Refuse`, which throws. `AsList` and `AsDict` convert nothing and hand out
 * only what is held. Lookups by key, and with them `Set` and `Remove`, go through
 * `Entries::PlaceOf`, whose index must stay in step with the vector.
 */
#include "engine/base/Value.h"

#include "engine/base/Errors.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"

#include <fmt/format.h>

#include <algorithm>
#include <unordered_map>

namespace engine {
namespace {

// The value is quoted as JSON, cut to 60 characters so that a large tree does not fill the
// message.
[[noreturn]] void Refuse(const Value& value, std::string_view wanted) {
    throw FormatError(fmt::format("{:.60} is not {}", ToJson(value), wanted));
}

template <class Number>
Number Parsed(const Value& value, std::optional<Number> (*parse)(std::string_view), std::string_view wanted) {
    if (auto number = parse(value.AsText())) return *number;
    Refuse(value, wanted);
}

/// What a dictionary's pointer leads to. Large ones find their keys by an index, which catches up at each search.
struct Entries : std::vector<Dict::Entry> {
    // Returns `size()` for a missing key. Below 64 entries it compares them one by one; from 64 on
    // it first indexes those appended since the last search. After a search among 64 entries, one
    // more append leaves only place 64 to index.
    size_t PlaceOf(std::string_view key) {
        constexpr size_t Many = 64;
        if (size() < Many) return std::ranges::find(*this, key, &Dict::Entry::first) - begin();
        for (; indexed < size(); ++indexed) index.emplace((*this)[indexed].first, indexed);
        const auto found = index.find(std::string(key));
        return found == index.end() ? size() : found->second;
    }
    // Entries behind the erased one move down a place, so their places in the index would be
    // wrong. The next search that needs the index builds it anew from 0.
    void Remove(size_t place) {
        erase(begin() + std::ptrdiff_t(place));
        index.clear();
        indexed = 0;
    }

    std::unordered_map<std::string, size_t> index;
    size_t indexed = 0;
};

struct TextForm {
    std::string operator()(std::monostate) const { return ""; }
    std::string operator()(bool flag) const { return flag ? "True" : "False"; }
    std::string operator()(std::int64_t number) const { return std::to_string(number); }
    std::string operator()(float number) const { return NumberText(number); }
    std::string operator()(double number) const { return NumberText(number); }
    std::string operator()(const std::string& text) const { return text; }
    std::string operator()(const List& list) const { return ToJson(list); }
    std::string operator()(const Dict& dict) const { return ToJson(dict); }
};

}  // namespace

List::List() : items_(std::make_shared<std::vector<Value>>()) {}

List::List(std::initializer_list<Value> items) : items_(std::make_shared<std::vector<Value>>(items)) {}

void List::Add(Value item) {
    items_->push_back(std::move(item));
}

size_t List::size() const {
    return items_->size();
}

Value& List::operator[](size_t index) const {
    return items_->at(index);
}

Value* List::begin() const {
    return items_->data();
}

Value* List::end() const {
    return begin() + size();
}

bool List::operator==(const List& other) const {
    return *items_ == *other.items_;
}

Dict::Dict() : entries_(std::make_shared<Entries>()) {}

Dict::Dict(std::initializer_list<Entry> entries) : Dict() {
    entries_->reserve(entries.size());
    // By way of `Set`, so a key given twice keeps its first place and takes its last value.
    for (const auto& [key, value] : entries) Set(key, value);
}

void Dict::Set(std::string_view key, Value value) {
    if (Value* found = Find(key)) {
        *found = std::move(value);
    } else {
        entries_->emplace_back(key, std::move(value));
    }
}

bool Dict::Remove(std::string_view key) {
    // The cast holds because the constructors make nothing but `Entries`; `Find` relies on this
    // too.
    auto& entries = static_cast<Entries&>(*entries_);
    const size_t place = entries.PlaceOf(key);
    if (place == entries.size()) return false;
    entries.Remove(place);
    return true;
}

// The pointer leads into the vector: it holds only until an append or a removal, through this
// dictionary or a copy of it, moves the entries.
Value* Dict::Find(std::string_view key) const {
    const size_t place = static_cast<Entries&>(*entries_).PlaceOf(key);
    return place == entries_->size() ? nullptr : &(*entries_)[place].second;
}

Value& Dict::operator[](std::string_view key) const {
    if (Value* found = Find(key)) return *found;
    throw std::out_of_range(fmt::format("no key \"{}\" in the dictionary", key));
}

bool Dict::Has(std::string_view key) const {
    const Value* value = Find(key);
    if (!value || value->isNull()) return false;
    const auto* text = std::get_if<std::string>(&value->data());
    return !text || !text->empty();
}

size_t Dict::size() const {
    return entries_->size();
}

Dict::Entry* Dict::begin() const {
    return entries_->data();
}

Dict::Entry* Dict::end() const {
    return begin() + size();
}

// Order counts: the same pairs set in another order make an unequal dictionary. The index takes no
// part.
bool Dict::operator==(const Dict& other) const {
    return *entries_ == *other.entries_;
}

std::string Value::AsText() const {
    return std::visit(TextForm{}, data_);
}

int Value::AsInt() const {
    return Parsed(*this, ParseInt, "a whole number of 32 bits");
}

std::int64_t Value::AsInt64() const {
    return Parsed(*this, ParseInt64, "a whole number");
}

// By way of its text, a float comes back with seven digits: 1 / 3.f as 0.3333333f.
float Value::AsFloat() const {
    return Parsed(*this, ParseFloat, "a number");
}

double Value::AsDouble() const {
    return Parsed(*this, ParseDouble, "a number");
}

bool Value::AsFlag() const {
    // A double 1.0 reads "1" and so is true, while 2 and null, which reads "", match neither line
    // and are refused.
    std::string text = AsText();
    if (text == "True" || text == "true" || text == "1") return true;
    if (text == "False" || text == "false" || text == "0") return false;
    Refuse(*this, "true or false");
}

const List& Value::AsList() const {
    if (const auto* list = std::get_if<List>(&data_)) return *list;
    Refuse(*this, "a list");
}

const Dict& Value::AsDict() const {
    if (const auto* dict = std::get_if<Dict>(&data_)) return *dict;
    Refuse(*this, "a dictionary");
}

}  // namespace engine
