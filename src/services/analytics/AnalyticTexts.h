// The parameters of an analytics event as texts, in the order in which they were set. Like a `Dict`, which holds
// parameters of any kind, copies share their entries.
#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Zelkin {

class AnalyticTexts {
public:
    using Entry = std::pair<std::string, std::string>;

    AnalyticTexts(std::initializer_list<std::pair<std::string_view, std::string_view>> entries = {}) {
        for (const auto& [key, text] : entries) Set(key, text);
    }

    /// Replaces the key's text, or appends the key.
    AnalyticTexts& Set(std::string_view key, std::string_view text) {
        auto found = std::ranges::find(*entries_, key, &Entry::first);
        (found != entries_->end() ? *found : entries_->emplace_back(key, "")).second = text;
        return *this;
    }
    /// Leaves an empty text out.
    AnalyticTexts& SetIfAny(std::string_view key, std::string_view text) {
        return text.empty() ? *this : Set(key, text);
    }

    const std::vector<Entry>& entries() const { return *entries_; }

private:
    std::shared_ptr<std::vector<Entry>> entries_ = std::make_shared<std::vector<Entry>>();
};

}  // namespace Zelkin
