// Carries the events of one scene from whoever posts them to whoever listens, at once and in the order of listening.
//
//     G.ED->AddEventListener(PlimboEventType::JUMP, this, &Pet::OnJump);  // void Pet::OnJump(const EJumpEvent&)
#pragma once

#include "engine/base/Delegate.h"
#include "model/CheckedPtr.h"
#include "model/events/EventBase.h"

#include <memory>
#include <unordered_map>
#include <vector>

class EventDispatcher {
public:
    /// `G.ED`, for headers: whoever includes `G.h` is compiled anew at each of its changes.
    static const CheckedPtr<EventDispatcher>& OfScene();

    template <class Payload>
    using Listener = engine::Delegate<void(const Payload&)>;

    /// Appends the listener unless an equal one is there already. One whose owner has gone is no longer called.
    template <class Payload>
    void AddEventListener(PlimboEventType type, Listener<Payload> listener) {
        AddEventListener_Internal(type, std::make_shared<EntryOf<Payload>>(std::move(listener)));
    }
    template <class Owner, class Class, class Payload>
    void AddEventListener(PlimboEventType type, Owner* owner, void (Class::*method)(const Payload&)) {
        AddEventListener<Payload>(type, {owner, method});
    }

    template <class Payload>
    void RemoveEventListener(PlimboEventType type, Listener<Payload> listener) {
        RemoveEventListener_Internal(type, EntryOf<Payload>(std::move(listener)));
    }
    template <class Owner, class Class, class Payload>
    void RemoveEventListener(PlimboEventType type, Owner* owner, void (Class::*method)(const Payload&)) {
        RemoveEventListener<Payload>(type, {owner, method});
    }

    void RemoveAllListeners(PlimboEventType type);
    bool HasEventListener(PlimboEventType type) const { return listeners_.contains(type); }

    /// Calls the listeners, then clears the payload. The list is walked in place: a listener added meanwhile hears
    /// this event too, and the one after a listener that removes itself misses it. A listener's error ends the
    /// dispatch and goes to the caller.
    void DispatchEvent(EventBase& payload);

    /// Forgets all listeners. A dispatch under way still reaches its own.
    void Dispose() { listeners_.clear(); }

private:
    /// A listener without its payload class.
    struct Entry {
        virtual ~Entry() = default;
        virtual void Call(const EventBase& payload) const = 0;
        virtual bool Equals(const Entry& other) const = 0;
    };

    template <class Payload>
    struct EntryOf final : Entry {
        explicit EntryOf(Listener<Payload> listener) : listener(std::move(listener)) {}
        void Call(const EventBase& payload) const override { listener(dynamic_cast<const Payload&>(payload)); }
        bool Equals(const Entry& other) const override {
            const auto* alike = dynamic_cast<const EntryOf*>(&other);
            return alike && alike->listener == listener;
        }

        Listener<Payload> listener;
    };

    using Entries = std::vector<std::shared_ptr<const Entry>>;

    void AddEventListener_Internal(PlimboEventType type, std::shared_ptr<const Entry> entry);
    void RemoveEventListener_Internal(PlimboEventType type, const Entry& entry);

    std::unordered_map<PlimboEventType, std::shared_ptr<Entries>> listeners_;  // no list is empty
};
