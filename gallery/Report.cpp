#include "Report.h"

#include "engine/base/Log.h"
#include "server/rules/RewardNote.h"

#include <algorithm>
#include <fstream>
#include <set>

namespace {

// A report that is lost must not pass for an empty one.
void Require(const std::ios& stream, const std::filesystem::path& file) {
    if (!stream) throw std::runtime_error(fmt::format("cannot keep the report in {}", file.string()));
}

}  // namespace

Report::Report(std::filesystem::path file) : file_(std::move(file)) {
    std::ofstream emptied(file_);
}

void Report::WatchLog() {
    engine::Log::AddHook([this](engine::Log::Level level, const std::string& line) {
        if (IsRewardNote(line)) return;
        if (level != engine::Log::Level::info) log_.push_back(line);
    });
}

// One write to a file that is open for appending: the lines of two processes never mix.
void Report::Add(const std::string& line) const {
    std::string whole = subject + ": " + line;
    std::ranges::replace(whole, '\n', ' ');
    Require(std::ofstream(file_, std::ios::app) << whole + '\n' << std::flush, file_);
}

void Report::AddLog() {
    for (const std::string& line : TakeLog()) Add("in the log: " + line);
}

std::vector<std::string> Report::Finish() const {
    std::set<std::string> lines;
    std::ifstream written(file_);
    Require(written, file_);
    for (std::string line; std::getline(written, line);) lines.insert(line);
    std::ofstream sorted(file_);
    for (const std::string& line : lines) sorted << line << '\n';
    return {lines.begin(), lines.end()};
}
