/*
 * Converts between JSON text and `Value` trees. Reading is event driven: the library calls
 * `Builder` for each token, and a stack of open containers tells where the next value belongs.
 * Writing goes the other way, with `Writer` visiting a tree recursively and appending to one
 * string. Failures while reading leave as `FormatError`, thrown from inside the library's
 * callbacks.
 */
#include "engine/base/Json.h"

#include "engine/base/Errors.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

using Json = nlohmann::ordered_json;

constexpr size_t MaxDepth = 200;  // outside text must not exhaust the stack

/// Makes the values while the library reads. Its own ordered objects search all their keys at each new one.
class Builder {
public:
    bool null() { return Put(nullptr); }
    bool boolean(bool flag) { return Put(flag); }
    bool number_integer(std::int64_t number) { return Put(number); }
    // The library reports whole numbers without a minus sign here. Those past the signed range
    // become doubles and may lose low digits: 9223372036854775808 is one too large for an int64.
    bool number_unsigned(std::uint64_t number) {
        return number > INT64_MAX ? Put(static_cast<double>(number)) : Put(static_cast<std::int64_t>(number));
    }
    bool number_float(double number, const std::string&) { return Put(number); }
    bool string(std::string& text) { return Put(std::move(text)); }
    bool binary(Json::binary_t&) { return false; }

    bool start_object(size_t) { return Open(Dict()); }
    bool key(std::string& key) {
        open_.back().key = std::move(key);
        return true;
    }
    bool end_object() { return Close(); }
    bool start_array(size_t) { return Open(List()); }
    bool end_array() { return Close(); }

    // Also reached for a number that no double can hold, such as 1e999. Throwing replaces the
    // library's own error return.
    bool parse_error(size_t, const std::string&, const Json::exception& error) {
        throw FormatError(fmt::format("not JSON: {}", error.what()));
    }

    Value result;

private:
    struct Container {
        Value value;  // shares its items with the one that has been put into its parent
        std::string key;
    };

    // Stores a finished scalar or a new container in the innermost open container, or as the
    // result when none is open. The `List` or `Dict` made here is a temporary handle on shared
    // items, so adding through it changes the tree itself.
    bool Put(Value value) {
        if (open_.empty()) {
            result = std::move(value);
        } else if (open_.back().value.Is<List>()) {
            List(open_.back().value.AsList()).Add(std::move(value));
        } else {
            Dict(open_.back().value.AsDict()).Set(open_.back().key, std::move(value));
        }
        return true;
    }
    bool Open(Value container) {
        // The stack holds only containers not yet closed, so siblings don't count: 200 nested
        // arrays pass and the 201st throws.
        if (open_.size() == MaxDepth) throw FormatError("not JSON: nested too deeply");
        // Must come before the push, or the container would be put into itself instead of its
        // parent. It is attached while still empty and filled later through the shared items.
        Put(container);
        open_.push_back({std::move(container)});
        return true;
    }
    bool Close() {
        open_.pop_back();
        return true;
    }

    std::vector<Container> open_;
};

struct Writer {
    std::string& json;

    void operator()(std::monostate) const { json += "null"; }
    void operator()(bool flag) const { json += flag ? "true" : "false"; }
    void operator()(std::int64_t number) const { json += fmt::format_int(number).c_str(); }
    // A template, so that a float is not widened first: 0.1f gives 0.1, while as a double it would
    // give 0.10000000149011612. JSON has no NaN or infinity, hence null.
    void operator()(std::floating_point auto number) const {
        json += std::isfinite(number) ? fmt::format("{}", number) : "null";
    }
    void operator()(const std::string& text) const { AppendJsonText(json, text); }
    void operator()(const List& list) const {
        json += '[';
        for (const Value& item : list) {
            if (&item != list.begin()) json += ',';
            std::visit(*this, item.data());
        }
        json += ']';
    }
    void operator()(const Dict& dict) const {
        json += '{';
        for (const Dict::Entry& entry : dict) {
            if (&entry != dict.begin()) json += ',';
            AppendJsonText(json, entry.first);
            json += ':';
            std::visit(*this, entry.second.data());
        }
        json += '}';
    }
};

}  // namespace

Value ParseJson(std::string_view text) {
    Builder builder;
    // The returned flag can be ignored, since a syntax error arrives as an exception.
    Json::sax_parse(text, &builder);
    return builder.result;
}

std::string ToJson(const Value& value) {
    std::string json;
    std::visit(Writer{json}, value.data());
    return json;
}

void AppendJsonText(std::string& json, std::string_view text) {
    // Bytes above 0x7F fail one of the two bounds whether `char` is signed or not, so everything
    // beyond plain ASCII takes the library's slower path, which escapes and checks it.
    auto isPlain = [](char c) { return c >= ' ' && c <= '~' && c != '"' && c != '\\'; };
    if (std::ranges::all_of(text, isPlain)) {
        json.append(1, '"').append(text).append(1, '"');
    } else {
        json += Json(text).dump(-1, ' ', false, Json::error_handler_t::replace);
    }
}

}  // namespace engine
