#include "engine/platform/Preferences.h"

#include "engine/base/Log.h"
#include "engine/base/Session.h"
#include "engine/platform/Files.h"
#include "engine/platform/PreferenceFile.h"
#include "engine/time/Time.h"

namespace engine::Preferences {
namespace {

using PreferenceFile::Entry;

constexpr double RestAfterFailure = 5;  // seconds

enum class OldFile {
    unread,
    sound,       // or missing
    damaged,     // to be kept aside before it is replaced
    unreadable,  // never to be replaced: it may be whole
};

struct Store {
    PreferenceFile::Entries entries;
    OldFile oldFile = OldFile::unread;
    bool changed = false;
    std::optional<double> failedAt;  // real time; none after a save that succeeded
};

void Load(Store& store) {
    try {
        std::optional<std::string> text = Files::Read(FileName);
        store.oldFile = OldFile::sound;
        if (!text || PreferenceFile::Parse(*text, store.entries)) return;
        store.oldFile = OldFile::damaged;
        store.changed = true;
        Log::Error("'{}' is damaged: going on with what could be read ({} of its lines), and keeping it aside",
                   Files::FullPath(FileName), store.entries.size());
    } catch (const FileError& error) {
        store.oldFile = OldFile::unreadable;
        Log::Error("this run goes without saved preferences: {}", error.what());
    }
}

Store& Loaded() {
    Store& store = PerSession<Store>();
    if (store.oldFile == OldFile::unread) Load(store);
    return store;
}

template <class Kind>
const Kind* Find(std::string_view key) {
    const auto& entries = Loaded().entries;
    auto found = entries.find(key);
    return found == entries.end() ? nullptr : std::get_if<Kind>(&found->second);
}

void Set(std::string_view key, Entry entry) {
    Store& store = Loaded();
    auto [place, isNew] = store.entries.try_emplace(std::string(key));
    store.changed |= isNew || place->second != entry;
    place->second = std::move(entry);
}

}  // namespace

bool Has(std::string_view key) {
    return Loaded().entries.contains(key);
}

int GetInt(std::string_view key, int otherwise) {
    const int* value = Find<int>(key);
    return value ? *value : otherwise;
}

float GetFloat(std::string_view key, float otherwise) {
    const float* value = Find<float>(key);
    return value ? *value : otherwise;
}

std::string GetString(std::string_view key, std::string_view otherwise) {
    const std::string* value = Find<std::string>(key);
    return value ? *value : std::string(otherwise);
}

void SetInt(std::string_view key, int value) {
    Set(key, value);
}

void SetFloat(std::string_view key, float value) {
    Set(key, value);
}

void SetString(std::string_view key, std::string_view value) {
    Set(key, std::string(value));
}

void Delete(std::string_view key) {
    Store& store = Loaded();
    store.changed |= store.entries.erase(std::string(key)) > 0;
}

void DeleteAll() {
    Store& store = Loaded();
    store.changed |= !store.entries.empty();
    store.entries.clear();
}

void Save() {
    Store& store = PerSession<Store>();
    if (!store.changed || store.oldFile == OldFile::unreadable) return;
    try {
        if (store.oldFile == OldFile::damaged && Files::Exists(FileName)) Files::KeepAside(FileName);
        store.oldFile = OldFile::sound;
        Files::Write(FileName, PreferenceFile::Print(store.entries));
        store.changed = false;
        store.failedAt.reset();
    } catch (const FileError& error) {
        if (!store.failedAt) Log::Error("preferences are not being saved: {}", error.what());
        store.failedAt = Time::Now(Clock::real);
    }
}

void SaveWhenDue() {
    const std::optional<double>& failedAt = PerSession<Store>().failedAt;
    if (!failedAt || Time::Now(Clock::real) >= *failedAt + RestAfterFailure) Save();
}

}  // namespace engine::Preferences
