#include "engine/base/Text.h"
#include "enginekit/device/DeviceUtil.h"

#include <fmt/core.h>
#include <regex.h>

namespace Zelkin::DeviceUtil {
namespace {

constexpr std::string_view NoFileMarker = "<filename unknown>";

/// The system's matcher, because `std::regex` recurses for every character and a trace can have long lines.
class FramePattern {
public:
    explicit FramePattern(bool withFile) : withFile_(withFile) {
        std::string pattern = R"(([^[:space:]]+)\.([^[:space:].]+)[[:space:]]?\(.*\))";
        if (withFile) pattern += R"( .*[/|\](.+):([0-9]+))";
        regcomp(&compiled_, pattern.c_str(), REG_EXTENDED);
    }
    FramePattern(const FramePattern&) = delete;
    ~FramePattern() { regfree(&compiled_); }

    std::optional<StackFrame> Match(const std::string& line) const {
        regmatch_t groups[5];
        if (regexec(&compiled_, line.c_str(), std::size(groups), groups, 0) != 0) return std::nullopt;
        auto group = [&](int i) { return line.substr(groups[i].rm_so, groups[i].rm_eo - groups[i].rm_so); };
        bool hasFile = withFile_ && group(3) != NoFileMarker;
        return StackFrame{{"class", group(1)},
                          {"method", group(2)},
                          {"file", group(hasFile ? 3 : 1)},
                          {"line", hasFile ? group(4) : "0"}};
    }

private:
    regex_t compiled_;
    bool withFile_;
};

}  // namespace

std::vector<StackFrame> ParseStackTrace(const std::string& stackTrace) {
    std::vector<std::string> lines = engine::Split(stackTrace, "\n");
    std::vector<StackFrame> frames;
    for (bool withFile : {true, false}) {
        FramePattern pattern(withFile);
        if (!pattern.Match(lines.front())) continue;
        for (const std::string& line : lines) {
            if (std::optional<StackFrame> frame = pattern.Match(line)) frames.push_back(*frame);
        }
        break;
    }
    return frames;
}

std::string ParseStackTraceToString(const std::string& stackTrace) {
    std::string text;
    for (StackFrame& frame : ParseStackTrace(stackTrace))
        text += fmt::format("<{}, L{}> {}:: {}\n", frame["file"], frame["line"], frame["class"], frame["method"]);
    return text;
}

}  // namespace Zelkin::DeviceUtil
