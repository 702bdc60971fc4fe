#include "model/events/EventDispatcher.h"

#include "model/G.h"
#include "model/events/EventWatch.h"

#include <algorithm>

const CheckedPtr<EventDispatcher>& EventDispatcher::OfScene() {
    return G.ED;
}

void EventDispatcher::RemoveAllListeners(PlimboEventType type) {
    // Emptied as well as dropped, which ends a dispatch that is walking it.
    if (auto dropped = listeners_.extract(type)) dropped.mapped()->clear();
}

void EventDispatcher::DispatchEvent(EventBase& payload) {
    payload.isUsing = true;
    EventWatch::Get().onEvent.Notify(payload);
    if (auto found = listeners_.find(payload.type); found != listeners_.end()) {
        // A listener may drop itself, the list or this whole dispatcher: hold on to the first two, and leave the third.
        std::shared_ptr entries = found->second;
        for (size_t i = 0; i < entries->size(); ++i) {
            std::shared_ptr entry = (*entries)[i];
            entry->Call(payload);
        }
    }
    payload.Clear();
}

void EventDispatcher::AddEventListener_Internal(PlimboEventType type, std::shared_ptr<const Entry> entry) {
    auto& entries = listeners_[type];
    if (!entries) entries = std::make_shared<Entries>();
    if (std::ranges::any_of(*entries, [&](const auto& each) { return each->Equals(*entry); })) return;
    entries->push_back(std::move(entry));
}

void EventDispatcher::RemoveEventListener_Internal(PlimboEventType type, const Entry& entry) {
    auto found = listeners_.find(type);
    if (found == listeners_.end()) return;
    std::erase_if(*found->second, [&](const auto& each) { return each->Equals(entry); });
    if (found->second->empty()) listeners_.erase(found);
}
