/*
 * Turns each report into one line of text and keeps it for the end of the session. The public
 * reporting methods differ in the kind, name and parameters they hand to `Add`, which builds the
 * line and queues it. The queue is the state that threads share, so `Add` and `lines` lock it.
 * `WriteFile` runs when the app quits and saves whatever the queue still holds.
 */
#include "engine/platform/services/Analytics.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/platform/App.h"
#include "engine/platform/Files.h"

namespace engine {
namespace {

std::pair<std::string, std::string> Named(std::string_view name, std::string_view value) {
    return {std::string(name), std::string(value)};
}

}  // namespace

Analytics::Analytics() {
    App::Get().onQuit.Add({this, &Analytics::WriteFile});
}

Analytics& Analytics::Get() {
    return PerSession<Analytics>();
}

void Analytics::Start(Delegate<void(bool)> onAnswer) const {
    // A refusal and a failure look the same to the caller: both arrive as false.
    starting.Answer([onAnswer](Outcome outcome) { onAnswer(outcome == Outcome::done); });
}

void Analytics::LogEvent(std::string_view name, const Parameters& parameters) {
    Add("event", name, parameters);
}

void Analytics::LogError(std::string_view id, std::string_view message, std::string_view errorClass,
                         const Parameters& parameters) {
    // The caller's parameters follow these two in a list, so one that is also named "message"
    // appears a second time and replaces nothing.
    Parameters all{Named("message", message), Named("class", errorClass)};
    all.insert(all.end(), parameters.begin(), parameters.end());
    Add("error", id, all);
    if (setup.logsErrors) Log::Error("{}", errorClass);
}

void Analytics::LogPayment(std::string_view productId, int quantity, double price, std::string_view currency) {
    Add("payment", productId,
        {{"quantity", std::to_string(quantity)}, {"price", NumberText(price)}, Named("currency", currency)});
}

void Analytics::LogForCrashReport(std::string_view text) {
    Add("crash-log", "", {Named("text", text)});
}

void Analytics::SetUserId(std::string_view id) {
    Add("user", "", {Named("id", id)});
}

void Analytics::SetCrashReportUserId(std::string_view id) {
    Add("crash-user", "", {Named("id", id)});
}

void Analytics::SetScreen(std::string_view name, std::string_view screenClass) {
    Add("screen", name, {Named("class", screenClass)});
}

void Analytics::SetProperty(std::string_view name, std::string_view value) {
    Add("property", "", {Named(name, value)});
}

std::vector<std::string> Analytics::lines() const {
    std::lock_guard lock(mutex_);
    return {lines_.begin(), lines_.end()};
}

void Analytics::Add(std::string_view kind, std::string_view name, const Parameters& parameters) {
    std::string line(kind);
    // Without a name the kind is followed directly by the parameters: `SetUserId("7")` gives `user
    // id="7"`.
    if (!name.empty()) line.append(" ").append(name);
    for (const auto& [key, value] : parameters) {
        line += ' ' + key + '=';
        // The value is cut before it is quoted, so the quotes and escapes come on top of the
        // limit. Names and keys are not cut.
        AppendJsonText(line, value.substr(0, LongestValue));
    }
    // The line is already complete here, so other threads wait only while the queue changes.
    std::lock_guard lock(mutex_);
    // Report 1001 pushes out the first, which keeps the queue at `MostLines` or below.
    if (lines_.size() == MostLines) lines_.pop_front();
    lines_.push_back(std::move(line));
}

void Analytics::WriteFile() const {
    std::string text;
    // `lines` takes the lock and returns a copy. Locking here as well would hang, because the
    // mutex is not recursive.
    for (const std::string& line : lines()) text += line + '\n';
    if (!text.empty()) Files::Write(FileName, text);
}

}  // namespace engine
