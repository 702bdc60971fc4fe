#include "engine/platform/services/Analytics.h"

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/platform/App.h"
#include "engine/platform/Files.h"

namespace engine {

Analytics::Analytics() {
    App::Get().onQuit.Add({this, &Analytics::WriteFile});
}

Analytics& Analytics::Get() {
    return PerSession<Analytics>();
}

void Analytics::Start(Delegate<void(bool)> onAnswer) const {
    starting.Answer([onAnswer](Outcome outcome) { onAnswer(outcome == Outcome::done); });
}

void Analytics::LogEvent(const std::string& name, const Parameters& parameters) {
    Add("event " + name, parameters);
}

void Analytics::LogError(const std::string& id, const std::string& message, const std::string& errorClass,
                         const Parameters& parameters) {
    Parameters all{{"message", message}, {"class", errorClass}};
    all.insert(all.end(), parameters.begin(), parameters.end());
    Add("error " + id, all);
}

void Analytics::LogPayment(const std::string& productId, int quantity, double price, const std::string& currency) {
    Add("payment " + productId,
        {{"quantity", std::to_string(quantity)}, {"price", NumberText(price)}, {"currency", currency}});
}

void Analytics::LogForCrashReport(const std::string& text) {
    Add("crash-log", {{"text", text}});
}

void Analytics::SetUserId(const std::string& id) {
    Add("user", {{"id", id}});
}

void Analytics::SetProperty(const std::string& name, const std::string& value) {
    Add("property", {{name, value}});
}

std::vector<std::string> Analytics::lines() const {
    std::lock_guard lock(mutex_);
    return {lines_.begin(), lines_.end()};
}

void Analytics::Add(std::string line, const Parameters& parameters) {
    for (const auto& [name, value] : parameters) {
        line += ' ' + name + '=';
        AppendJsonText(line, value);
    }
    std::lock_guard lock(mutex_);
    if (lines_.size() == MostLines) lines_.pop_front();
    lines_.push_back(std::move(line));
}

void Analytics::WriteFile() const {
    std::string text;
    for (const std::string& line : lines()) text += line + '\n';
    if (!text.empty()) Files::Write(FileName, text);
}

}  // namespace engine
