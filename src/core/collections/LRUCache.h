// A map of bounded size that forgets the key which has gone unread for longest.
#pragma once

#include "core/collections/DictionaryExtensions.h"

#include <list>
#include <stdexcept>
#include <unordered_map>

namespace Zelkin {

template <class TKey, class TValue>
class LRUCache {
public:
    explicit LRUCache(int capacity) : capacity_(capacity) {
        if (capacity < 1) throw std::invalid_argument("a cache needs room for one entry at least");
    }
    LRUCache(LRUCache&&) = default;  // a copy would point into this one's queue
    LRUCache& operator=(LRUCache&&) = default;

    /// Does not count as a use.
    bool Has(const TKey& key) const { return Peek(key); }

    /// A default value when the key is not held.
    TValue Get(const TKey& key) {
        auto found = dict_.find(key);
        if (found == dict_.end()) return TValue();
        queue_.splice(queue_.end(), queue_, found->second);
        return found->second->second;
    }
    /// Constant, so that `cache[key] = value`, which would store nothing, does not compile: that is `Add`.
    const TValue operator[](const TKey& key) { return Get(key); }

    /// Replacing a value does not count as a use.
    TValue Add(const TKey& key, TValue value) {
        if (auto found = dict_.find(key); found != dict_.end()) return found->second->second = std::move(value);
        if (dict_.size() == capacity_) Remove(queue_.front().first);
        dict_.emplace(key, queue_.emplace(queue_.end(), key, std::move(value)));
        return queue_.back().second;
    }

    void Remove(const TKey& key) {
        if (auto entry = dict_.extract(key)) queue_.erase(entry.mapped());
    }

protected:
    const TValue* Peek(const TKey& key) const {
        auto found = dict_.find(key);
        return found == dict_.end() ? nullptr : &found->second->second;
    }

private:
    using Queue = std::list<std::pair<TKey, TValue>>;  // the least recently used first

    Queue queue_;
    std::unordered_map<TKey, typename Queue::iterator> dict_;
    size_t capacity_;
};

}  // namespace Zelkin

/// For the game's twin, a key whose value is null or the empty text is missing.
template <class TKey, class TValue>
class LRUCache : public Zelkin::LRUCache<TKey, TValue> {
public:
    using Zelkin::LRUCache<TKey, TValue>::LRUCache;

    bool Has(const TKey& key) const {
        const TValue* value = this->Peek(key);
        return value && DictionaryExtensions::IsPresent(*value);
    }
};
