// The named fields that a web request posts, in the order in which they were added. A name may come twice.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct WebForm {
    struct Field {
        std::string name;
        std::string value;
        std::optional<std::string> fileName;  // makes the value a file's bytes
    };
    struct Encoded {
        std::string contentType;
        std::string body;
    };

    void AddField(std::string name, std::string value);
    void AddField(std::string name, std::int64_t value);
    void AddFile(std::string name, std::string bytes, std::string fileName);

    /// As "a=1&b=2"; in parts when there is a file.
    Encoded Encode() const;

    std::vector<Field> fields;
};

/// Percent-encodes every byte but letters, digits and "-._~".
std::string EscapeUrl(std::string_view text);

}  // namespace engine
