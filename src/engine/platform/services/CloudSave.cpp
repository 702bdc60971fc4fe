/*
 * Moves the whole set of variables to and from a single JSON file in the cloud, each time after
 * the matching responder has answered. Success needs both a good outcome and a file operation that
 * worked.
 */
#include "engine/platform/services/CloudSave.h"

#include "engine/base/Json.h"
#include "engine/base/Session.h"
#include "engine/platform/services/Cloud.h"

namespace engine {
namespace {

constexpr const char* FileName = "save.json";

}  // namespace

CloudSave& CloudSave::Get() {
    return PerSession<CloudSave>();
}

void CloudSave::Load() {
    loading.Answer([this](Outcome outcome) {
        onLoadComplete.Notify(outcome == Outcome::done && Guarded(&CloudSave::TakeFromCloud, this));
    });
}

void CloudSave::Save() {
    Dict all;
    for (const auto& [name, text] : variables) all.Set(name, text);
    // The text is made now and travels with the callback, so changes to `variables` during the
    // wait stay out of this save.
    saving.Answer([this, json = ToJson(all)](Outcome outcome) {
        onSaveComplete.Notify(outcome == Outcome::done && Guarded(Cloud::Write, FileName, json));
    });
}

void CloudSave::TakeFromCloud() {
    std::string json = Cloud::Read(FileName);
    Value all = ParseJson(json.empty() ? "{}" : json);
    std::map<std::string, std::string> loaded;
    std::vector<std::string> changed;
    for (const auto& [name, text] : all.AsDict()) {
        loaded[name] = text.AsText();
        // A name not held before compares as "", so a new name with an empty text is not reported.
        // Names that the cloud lacks disappear without a report.
        if (loaded[name] != variables[name]) changed.push_back(name);
    }
    // The new values are in place before listeners hear of them, so a listener can read them from
    // `variables`.
    variables = std::move(loaded);
    if (!changed.empty()) onNewValues.Notify(changed);
}

}  // namespace engine
