#include "engine/platform/WebForm.h"

#include <fmt/core.h>

namespace engine {
namespace {

using Field = WebForm::Field;

/// A name stays inside its quotes and its line.
std::string Quoted(std::string_view name) {
    std::string quoted;
    for (char each : name)
        quoted += each == '"' || each == '\r' || each == '\n' ? EscapeUrl({&each, 1}) : std::string{each};
    return '"' + quoted + '"';
}

std::string UnusedBoundary(const std::vector<Field>& fields) {
    for (int number = 0;; ++number) {
        std::string boundary = fmt::format("form-boundary-{}", number);
        auto holdsIt = [&](const Field& field) { return field.value.find(boundary) != std::string::npos; };
        if (std::ranges::none_of(fields, holdsIt)) return boundary;
    }
}

WebForm::Encoded EncodeInParts(const std::vector<Field>& fields) {
    std::string boundary = UnusedBoundary(fields), body;
    for (const auto& [name, value, fileName] : fields) {
        body += fmt::format("--{}\r\nContent-Disposition: form-data; name={}", boundary, Quoted(name));
        if (fileName) {
            const char* type = value.starts_with("\x89PNG") ? "image/png" : "application/octet-stream";
            body += fmt::format("; filename={}\r\nContent-Type: {}", Quoted(*fileName), type);
        }
        body += "\r\n\r\n" + value + "\r\n";
    }
    return {"multipart/form-data; boundary=" + boundary, body + "--" + boundary + "--\r\n"};
}

}  // namespace

void WebForm::AddField(std::string name, std::string value) {
    fields.push_back({std::move(name), std::move(value)});
}

void WebForm::AddField(std::string name, std::int64_t value) {
    AddField(std::move(name), std::to_string(value));
}

void WebForm::AddFile(std::string name, std::string bytes, std::string fileName) {
    fields.push_back({std::move(name), std::move(bytes), std::move(fileName)});
}

WebForm::Encoded WebForm::Encode() const {
    if (std::ranges::any_of(fields, [](const Field& field) { return field.fileName.has_value(); }))
        return EncodeInParts(fields);
    std::string body;
    for (const Field& field : fields)
        body += fmt::format("{}{}={}", body.empty() ? "" : "&", EscapeUrl(field.name), EscapeUrl(field.value));
    return {"application/x-www-form-urlencoded", body};
}

std::string EscapeUrl(std::string_view text) {
    constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
    std::string escaped;
    for (char each : text) {
        if (plain.find(each) != plain.npos) {
            escaped += each;
        } else {
            escaped += fmt::format("%{:02X}", static_cast<unsigned char>(each));
        }
    }
    return escaped;
}

}  // namespace engine
