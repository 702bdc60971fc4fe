#include "engine/base/Json.h"

#include "engine/base/Errors.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

using Json = nlohmann::ordered_json;

constexpr int MaxDepth = 200;  // outside text must not exhaust the stack

Value FromLibrary(const Json& json) {
    if (json.is_boolean()) return json.get<bool>();
    if (json.is_string()) return json.get<std::string>();
    if (json.is_number_unsigned() && json.get<std::uint64_t>() > INT64_MAX) return json.get<double>();
    if (json.is_number_integer()) return json.get<std::int64_t>();
    if (json.is_number()) return json.get<double>();
    if (json.is_array()) {
        List list;
        for (const Json& item : json) list.Add(FromLibrary(item));
        return list;
    }
    if (json.is_object()) {
        Dict dict;
        for (const auto& entry : json.items()) dict.Set(entry.key(), FromLibrary(entry.value()));
        return dict;
    }
    return nullptr;
}

struct Writer {
    std::string& json;

    void operator()(std::monostate) const { json += "null"; }
    void operator()(bool flag) const { json += flag ? "true" : "false"; }
    void operator()(std::int64_t number) const { json += fmt::format_int(number).c_str(); }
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
    auto limitDepth = [](int depth, Json::parse_event_t, Json&) {
        if (depth > MaxDepth) throw FormatError("not JSON: nested too deeply");
        return true;
    };
    try {
        return FromLibrary(Json::parse(text, limitDepth));
    } catch (const Json::exception& error) {
        throw FormatError(fmt::format("not JSON: {}", error.what()));
    }
}

std::string ToJson(const Value& value) {
    std::string json;
    std::visit(Writer{json}, value.data());
    return json;
}

void AppendJsonText(std::string& json, std::string_view text) {
    auto isPlain = [](char c) { return c >= ' ' && c <= '~' && c != '"' && c != '\\'; };
    if (std::ranges::all_of(text, isPlain)) {
        json.append(1, '"').append(text).append(1, '"');
    } else {
        json += Json(text).dump(-1, ' ', false, Json::error_handler_t::replace);
    }
}

}  // namespace engine
