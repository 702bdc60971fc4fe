// A piece of a content file (YAML) that remembers where it was written, so that every mistake has a file and a line.
#pragma once

#include "engine/base/Value.h"

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Its text begins with "file:line: ".
struct ContentError : std::runtime_error {
    using runtime_error::runtime_error;
};

struct Node {
    enum class Kind { empty, text, list, map };

    /// Throws `ContentError`. Anchors and aliases work.
    static Node Parse(std::string_view yaml, std::string file);

    bool isEmpty() const { return kind == Kind::empty; }
    bool isText() const { return kind == Kind::text; }
    bool isList() const { return kind == Kind::list; }
    bool isMap() const { return kind == Kind::map; }

    /// The entry of a map; null when there is none.
    const Node* Find(std::string_view entryKey) const;
    Node* Find(std::string_view entryKey);

    // These throw `ContentError` when the node is something else. An empty node is an empty text, list or map.
    const std::string& AsText() const;
    std::int64_t AsInteger() const;
    double AsNumber() const;
    bool AsFlag() const;
    const std::vector<Node>& AsList() const;
    const std::vector<Node>& AsMap() const;
    /// Every text stays a text.
    Value AsValue() const;

    [[noreturn]] void Fail(std::string_view reason) const;
    /// Logs the mistake and returns.
    void Report(std::string_view reason) const;

    Kind kind = Kind::empty;
    std::string key;  // when the node is an entry of a map
    std::string text;
    std::vector<Node> items;  // of a list or a map, in the written order
    std::shared_ptr<const std::string> file;
    int line = 0;
};

namespace internal {
void ReportMistake(const ContentError& mistake);
}

/// Runs `read`; a `ContentError` is logged as one line and goes no further. True when there was none.
template <class Read>
bool ReportingMistakes(Read&& read) {
    try {
        read();
        return true;
    } catch (const ContentError& mistake) {
        internal::ReportMistake(mistake);
        return false;
    }
}

}  // namespace engine
