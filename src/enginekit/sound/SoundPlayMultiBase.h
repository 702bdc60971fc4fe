// Components that hold a table of sounds and play them by key. A template writes the keys as texts; T is what the
// code asks with: a text, a number, or an enumeration whose member names are the keys.
#pragma once

#include "Common.h"
#include "core/values/ReflectionUtil.h"
#include "engine/object/Object.h"
#include "enginekit/sound/SoundUtil.h"

#include <map>

namespace Zelkin {

struct SoundItemEntry {
    std::string key;
    std::optional<SoundItemInfo> value;

    /// Throws when the key is no T.
    template <class T>
    T KeyAs() const {
        if constexpr (engine::NamedEnum<T>) {
            if (std::optional<T> member = engine::ParseEnum<T>(key)) return *member;
            throw engine::FormatError(fmt::format("'{}' is no {}", key, engine::ClassName(typeid(T))));
        } else {
            return ReflectionUtil::GetValue<T>(key);
        }
    }

    static void Describe(auto& d) {
        d.Field("key", &SoundItemEntry::key);
        d.Field("value", &SoundItemEntry::value);
    }
};

template <class T = void>
class SoundPlayMultiBase;

/// The rows alone.
template <>
class SoundPlayMultiBase<void> : public Component {
public:
    void OnCreated() override {
        PrepareTable();
        OnAwake();
    }

    static void Describe(auto& d) { d.Field("items", &SoundPlayMultiBase::items); }

    std::vector<SoundItemEntry> items;

protected:
    virtual void PrepareTable() {}
    virtual void OnAwake() {}
};

/// A key that the table lacks does nothing.
template <class T>
class SoundPlayMultiBase : public SoundPlayMultiBase<> {
public:
    virtual std::optional<SoundItemInfo> GetInfo(const T& key) const {
        auto row = table_.find(key);
        return row == table_.end() ? std::nullopt : row->second;
    }
    virtual void UpdateInfo(const T& key, std::optional<SoundItemInfo> info) {
        if (table_.contains(key)) table_[key] = std::move(info);
    }

    virtual void Play(const T& key) {
        if (auto info = GetInfo(key)) SoundUtil::Play(*info);
    }
    virtual void Stop(const T& key, float fadeOut = 0) {
        if (auto info = GetInfo(key)) SoundUtil::Stop(*info, fadeOut);
    }

protected:
    void PrepareTable() override {
        table_.clear();
        for (const SoundItemEntry& row : items) {
            if (table_.emplace(row.KeyAs<T>(), row.value).second) continue;
            throw engine::FormatError(fmt::format("'{}' has two sounds for '{}'", object().path(), row.key));
        }
    }

private:
    std::map<T, std::optional<SoundItemInfo>> table_;
};

}  // namespace Zelkin
