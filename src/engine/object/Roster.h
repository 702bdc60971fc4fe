// The running components of one class. They join when they are enabled and leave when they are disabled.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Session.h"

#include <algorithm>
#include <vector>

namespace engine {

template <class T>
class Roster {
public:
    static void Join(T& member) { PerSession<Roster>().Insert(member); }
    static void Leave(T& member) { PerSession<Roster>().Erase(member); }

    /// Oldest first. The list changes when a member is switched on or off.
    static const std::vector<T*>& All() { return PerSession<Roster>().Tidied(); }

private:
    // Both only take a note, so that thousands can come and go in one frame.
    void Insert(T& member) {
        entries_.push_back(&member);
        isStale_ = true;
        if (entries_.size() > 2 * members_.size() + 64) Tidied();
    }
    void Erase(T&) { isStale_ = true; }

    const std::vector<T*>& Tidied() {
        if (!isStale_) return members_;
        std::erase_if(entries_, [](const Ref<T>& each) { return !each || !each->isRunning(); });
        std::ranges::sort(entries_, {}, &Ref<T>::id);
        entries_.erase(std::unique(entries_.begin(), entries_.end()), entries_.end());
        members_.clear();
        for (const Ref<T>& each : entries_) members_.push_back(each.get());
        isStale_ = false;
        return members_;
    }

    std::vector<Ref<T>> entries_;
    std::vector<T*> members_;
    bool isStale_ = false;
};

}  // namespace engine
