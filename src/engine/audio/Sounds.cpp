#include "engine/audio/Sounds.h"

#include "engine/assets/Settings.h"
#include "engine/audio/Voice.h"
#include "engine/base/Log.h"

namespace engine::Sounds {
namespace {

/// A map of the file whose order is kept, each entry under its key as `name`.
template <class T>
struct Named : std::vector<T> {
    void ReadFrom(const Node& node, const Reading&) {
        for (const Node& entry : node.AsMap()) {
            ReportingMistakes([&] { ReadRecord(this->emplace_back(T{entry.key}), entry); });
        }
    }
    T* Find(const std::string& name) {
        auto found = std::ranges::find(*this, name, &T::name);
        return found == this->end() ? nullptr : &*found;
    }
    std::vector<std::string> names() const {
        std::vector<std::string> list;
        for (const T& each : *this) list.push_back(each.name);
        return list;
    }
};

struct Item {
    std::string name;
    std::string clip;  // the item's name unless given; loaded when first played
    float volume = 1;
    bool loop = false;
    std::vector<Ref<Voice>> voices;

    static void Describe(auto& d) {
        d.Field("clip", &Item::clip);
        d.Field("volume", &Item::volume);
        d.Field("loop", &Item::loop);
    }
};

struct Category {
    std::string name;
    float volume = 1;
    Named<Item> items;

    static void Describe(auto& d) {
        d.Field("volume", &Category::volume);
        d.Field("items", &Category::items);
    }
};

struct Library {
    Library() { ReadSettings("Sounds", categories); }

    Named<Category> categories;
    Ref<Voice> music;
    std::string musicId;
};

Library& TheLibrary() {
    return PerSession<Library>();
}

Category* FindCategory(const std::string& name) {
    Category* category = TheLibrary().categories.Find(name);
    if (!category) Log::Warn("content/settings/Sounds.yaml has no category '{}'", name);
    return category;
}

std::pair<Category*, Item*> FindItem(const std::string& id) {
    for (Category& category : TheLibrary().categories) {
        if (Item* item = category.items.Find(id)) return {&category, item};
    }
    Log::Warn("content/settings/Sounds.yaml has no item '{}'", id);
    return {};
}

Ref<Voice> Start(const std::string& id, float volume, float delay, float startTime, bool isMusic) {
    auto [category, item] = FindItem(id);
    if (!item) return {};
    auto settings = [category = category, item = item, volume, isMusic] {
        const float listener = isMusic ? 1 : Audio::ListenerVolume();
        return Voice::Settings{volume * item->volume * category->volume * listener, item->loop};
    };
    std::erase(item->voices, nullptr);
    auto clip = SoundClip::Load(item->clip.empty() ? id : item->clip);
    return item->voices.emplace_back(Voice::Start(clip, settings, startTime, delay));
}

}  // namespace

void Play(const std::string& id, float volume, float delay, float startTime) {
    Start(id, volume, delay, startTime, false);
}

void Stop(const std::string& id, float fadeOut) {
    Item* item = FindItem(id).second;
    if (!item) return;
    if (id == CurrentMusic()) StopMusic(fadeOut);
    for (const Ref<Voice>& voice : item->voices) {
        if (voice) voice->Stop(fadeOut);
    }
}

bool IsPlaying(const std::string& id) {
    Item* item = FindItem(id).second;
    return item && std::ranges::any_of(item->voices, &Ref<Voice>::operator bool);
}

void PlayMusic(const std::string& id, float volume, float delay, float startTime) {
    StopMusic();
    TheLibrary().music = Start(id, volume, delay, startTime, true);
    TheLibrary().musicId = id;
}

void StopMusic(float fadeOut) {
    if (Ref<Voice> music = std::exchange(TheLibrary().music, {})) music->Stop(fadeOut);
}

std::string CurrentMusic() {
    return TheLibrary().music ? TheLibrary().musicId : "";
}

float CategoryVolume(const std::string& category) {
    Category* found = FindCategory(category);
    return found ? found->volume : 0;
}

void SetCategoryVolume(const std::string& category, float volume) {
    if (Category* found = FindCategory(category)) found->volume = Clamp01(volume);
}

std::vector<std::string> Categories() {
    return TheLibrary().categories.names();
}

std::vector<std::string> ItemsOf(const std::string& category) {
    Category* found = TheLibrary().categories.Find(category);
    return found ? found->items.names() : std::vector<std::string>();
}

}  // namespace engine::Sounds
