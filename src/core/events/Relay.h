// A multicast callback that only its owner can fire: the owner keeps the `Relay` and hands out its `link()`.
// Listeners are called last added first. An error in one ends the dispatch and reaches the owner.
#pragma once

#include "engine/base/Delegate.h"

#include <optional>
#include <stdexcept>
#include <vector>

namespace Zelkin::Relays {

template <class... Args>
class RelayBinding;

/// The subscribers' side of a relay. Adding gives false for a duplicate, removing for a listener that is not there.
template <class... Args>
class RelayLink : public engine::Tracked {
public:
    using Listener = engine::Delegate<void(Args...)>;

    size_t listenerCount() const { return listeners_.size(); }
    size_t oneTimeListenersCount() const { return listenersOnce_.size(); }
    /// One-time listeners are not searched.
    bool Contains(const Listener& listener) const { return std::ranges::count(listeners_, listener) > 0; }

    bool AddListener(const Listener& listener, bool allowDuplicates = false) {
        return Add(listeners_, listener, allowDuplicates);
    }
    /// For the next dispatch only.
    bool AddOnce(const Listener& listener, bool allowDuplicates = false) {
        return Add(listenersOnce_, listener, allowDuplicates);
    }
    /// Adds the listener and gives a switch for it.
    std::optional<RelayBinding<Args...>> BindListener(const Listener& listener, bool allowDuplicates = false) {
        RelayBinding<Args...> binding(*this, listener, allowDuplicates);
        return binding.Enable(true) ? std::optional(binding) : std::nullopt;
    }

    bool RemoveListener(const Listener& listener) { return RemoveFirst(listeners_, listener); }
    bool RemoveOnce(const Listener& listener) { return RemoveFirst(listenersOnce_, listener); }
    void RemoveAll(bool removePersistentListeners = true, bool removeOneTimeListeners = true) {
        if (removePersistentListeners) listeners_.clear();
        if (removeOneTimeListeners) listenersOnce_.clear();
    }

protected:
    RelayLink() = default;

    std::vector<Listener> listeners_, listenersOnce_;

private:
    static bool Add(std::vector<Listener>& list, const Listener& listener, bool allowDuplicates) {
        if (!allowDuplicates && std::ranges::count(list, listener) > 0) return false;
        list.push_back(listener);
        return true;
    }

    static bool RemoveFirst(std::vector<Listener>& list, const Listener& listener) {
        auto found = std::ranges::find(list, listener);
        if (found == list.end()) return false;
        list.erase(found);
        return true;
    }
};

template <class... Args>
using IRelayLink = RelayLink<Args...>;

template <class... Args>
class Relay : public RelayLink<Args...> {
public:
    RelayLink<Args...>& link() { return *this; }

    /// Goes by position. A listener may add others, remove itself and those already called, or destroy the relay;
    /// when it removes so many that the next position is gone, this throws `std::out_of_range`.
    void Dispatch(Args... args) {
        const engine::Ref<Relay> self = this;
        auto& persistent = this->listeners_;
        for (size_t i = persistent.size(); self && i-- > 0;) {
            if (i >= persistent.size()) throw std::out_of_range(FewerListeners);
            if (persistent[i]) {
                persistent[i](args...);
            } else {
                persistent.erase(persistent.begin() + i);  // its owner has gone
            }
        }
        auto& once = this->listenersOnce_;
        for (size_t i = self ? once.size() : 0; self && i-- > 0;) {
            auto listener = once.at(i);
            once.erase(once.begin() + i);
            listener(args...);
        }
    }

private:
    static constexpr const char* FewerListeners =
        "Fewer listeners than expected. See guidelines in Relay on using RemoveListener and RemoveAll within Relay "
        "listeners.";
};

/// Switches one listener of a relay on and off.
template <class... Args>
class RelayBinding {
public:
    using Link = RelayLink<Args...>;

    RelayBinding(Link& relay, typename Link::Listener listener, bool allowDuplicates)
        : allowDuplicates(allowDuplicates), relay_(&relay), listener_(std::move(listener)) {}

    bool enabled() const { return enabled_; }
    size_t listenerCount() const { return relay_->listenerCount(); }

    /// True when something has changed.
    bool Enable(bool enable) {
        if (enable == enabled_ || !relay_) return false;
        bool changed = enable ? relay_->AddListener(listener_, allowDuplicates) : relay_->RemoveListener(listener_);
        if (changed) enabled_ = enable;
        return changed;
    }

    bool allowDuplicates;

private:
    engine::Ref<Link> relay_;
    typename Link::Listener listener_;
    bool enabled_ = false;
};

}  // namespace Zelkin::Relays
