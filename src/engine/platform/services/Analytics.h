// Analytics and the crash log. Nothing leaves the machine: the latest reports are kept as lines, and written to the
// writable folder when the session ends. After the first `Get`, any thread may report.
#pragma once

#include "engine/platform/services/Responder.h"

#include <deque>
#include <mutex>
#include <string>
#include <vector>

namespace engine {

class Analytics : public Tracked {
public:
    using Parameters = std::vector<std::pair<std::string, std::string>>;

    struct Setup {
        std::string apiKey;
        bool reportsCrashes = false;
        bool logsErrors = false;  // error reports show in the log too
        bool reportsLocation = false;
    };

    static constexpr std::string_view FileName = "analytics.log";
    static constexpr size_t MostLines = 1000;
    static constexpr size_t LongestValue = 1000;  // bytes

    Analytics();
    static Analytics& Get();

    /// Main thread only.
    void Start(Delegate<void(bool isAvailable)> onAnswer) const;

    void LogEvent(std::string_view name, const Parameters& parameters = {});
    void LogError(std::string_view id, std::string_view message, std::string_view errorClass,
                  const Parameters& parameters = {});
    void LogPayment(std::string_view productId, int quantity, double price, std::string_view currency);
    void LogForCrashReport(std::string_view text);
    void SetUserId(std::string_view id);
    void SetCrashReportUserId(std::string_view id);
    void SetScreen(std::string_view name, std::string_view screenClass);
    void SetProperty(std::string_view name, std::string_view value);

    /// Oldest first: `event BUY cid="COIN" amount="120"`.
    std::vector<std::string> lines() const;

    Setup setup;
    Responder starting;

private:
    void Add(std::string_view kind, std::string_view name, const Parameters& parameters);
    void WriteFile() const;

    mutable std::mutex mutex_;
    std::deque<std::string> lines_;
};

}  // namespace engine
