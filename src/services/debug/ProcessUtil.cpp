#include "services/debug/ProcessUtil.h"

#include "Common.h"
#include "engine/base/Text.h"
#include "engine/platform/system/Process.h"

namespace Zelkin::ProcessUtil {
namespace {

std::vector<std::string> SplitArguments(std::string_view line) {
    std::vector<std::string> words;
    bool isInWord = false, isQuoted = false;
    for (size_t at = 0; at < line.size(); ++at) {
        if (!isQuoted && (line[at] == ' ' || line[at] == '\t')) {
            isInWord = false;
            continue;
        }
        if (!std::exchange(isInWord, true)) words.emplace_back();
        if (line[at] == '"') {
            isQuoted = !isQuoted;
        } else {
            if (line.substr(at).starts_with("\\\"")) ++at;
            words.back() += line[at];
        }
    }
    return words;
}

}  // namespace

void CallExternalProgram(const std::string& program, const std::string& arguments) {
    Log::Warn("[CALL External Program] {} {}", program, arguments);
    try {
        const engine::Process::Output output = engine::Process::Run(program, SplitArguments(arguments));
        const std::string_view error = engine::Trim(output.error), result = engine::Trim(output.out);
        if (!error.empty()) Log::Error("{}\n\n", error);
        result == "1" ? Log::Warn("SUCCESS") : Log::Warn("FAIL\n\n{}\n\n", result);
    } catch (const std::exception& error) {
        Log::Error("{}", error.what());
    }
}

}  // namespace Zelkin::ProcessUtil
