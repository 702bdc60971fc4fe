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

    static constexpr std::string_view FileName = "analytics.log";
    static constexpr size_t MostLines = 1000;

    Analytics();
    static Analytics& Get();

    /// Main thread only.
    void Start(Delegate<void(bool isAvailable)> onAnswer) const;

    void LogEvent(const std::string& name, const Parameters& parameters = {});
    void LogError(const std::string& id, const std::string& message, const std::string& errorClass,
                  const Parameters& parameters = {});
    void LogPayment(const std::string& productId, int quantity, double price, const std::string& currency);
    void LogForCrashReport(const std::string& text);
    void SetUserId(const std::string& id);
    void SetProperty(const std::string& name, const std::string& value);

    /// Oldest first: `event BUY cid="COIN" amount="120"`.
    std::vector<std::string> lines() const;

    Responder starting;

private:
    void Add(std::string line, const Parameters& parameters);
    void WriteFile() const;

    mutable std::mutex mutex_;
    std::deque<std::string> lines_;
};

}  // namespace engine
