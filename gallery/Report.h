// What is wrong, one line each, from all the processes of a run.
#pragma once

#include <filesystem>
#include <string>
#include <utility>
#include <vector>

class Report {
public:
    /// Begins the file anew.
    explicit Report(std::filesystem::path file);

    /// From now on the log's warnings and errors are kept, until `TakeLog`.
    void WatchLog();
    std::vector<std::string> TakeLog() { return std::exchange(log_, {}); }

    void Add(const std::string& line) const;
    void AddLog();

    /// Sorts the file, drops what is said twice, and gives its lines.
    std::vector<std::string> Finish() const;

    std::string subject;  // begins every line: "exitApp (new, ko)"

private:
    std::filesystem::path file_;
    std::vector<std::string> log_;
};
