// Notes what the services answer, and what they tell the event log.
#pragma once

#include "Common.h"
#include "engine/base/EventLog.h"
#include "support/Testing.h"

#include <utility>

class ServiceTest : public testing::Test, public engine::Tracked {
protected:
    using Texts = std::vector<std::string>;

    ServiceTest() {
        engine::EventLog::Get().onEvent.Add({this, [this](const std::string& event) { events_.push_back(event); }});
    }

    /// A callback that notes "yes" or "no", after its name if it has one.
    Delegate<void(bool)> Ear(const std::string& name = "") {
        return [this, name](bool success) { Note((name.empty() ? "" : name + " ") + (success ? "yes" : "no")); };
    }
    void Note(const std::string& answer) { heard_ += (heard_.empty() ? "" : ", ") + answer; }
    /// Since the last call.
    std::string Heard() { return std::exchange(heard_, ""); }
    /// How many since the last call began with these words.
    int CountEvents(const std::string& beginning) {
        return int(
            std::ranges::count_if(std::exchange(events_, {}), [&](auto& each) { return each.starts_with(beginning); }));
    }

private:
    std::string heard_;
    Texts events_;
};
