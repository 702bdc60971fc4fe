// Ties subscriptions on the event bus to the life of an object.
#pragma once

#include "core/events/EventBus.h"

namespace Zelkin::EventBusSystem {

class EventBusSubscriberBase : public Component {
public:
    /// Subscribes at once.
    template <class T, class... Param>
    void SetSubscribeCaller(const Value& tag, const Callback<T, Param...>& callback) {
        callers_.push_back([tag, callback](bool subscribed) {
            if (subscribed) {
                EventBus::Subscribe<T, Param...>(tag, callback);
            } else if (EventBusInternal::IsExistInstance()) {
                EventBus::Unsubscribe<T, Param...>(tag, callback);
            }
        });
        callers_.back()(true);
    }

protected:
    void Switch(bool subscribed) const {
        for (const auto& caller : callers_) caller(subscribed);
    }

private:
    std::vector<std::function<void(bool)>> callers_;
};

class EventBusDestroySubscriber : public EventBusSubscriberBase {
public:
    void OnCreated() override { Switch(true); }
    void OnDestroyed() override { Switch(false); }
};

class EventBusDisableSubscriber : public EventBusSubscriberBase {
public:
    void OnEnabled() override { Switch(true); }
    void OnDisabled() override { Switch(false); }
};

namespace EventBusExtension {

template <class T, class... Param>
void BindUntilDestroy(Object& go, const Value& tag, const Callback<T, Param...>& callback) {
    go.GetOrAdd<EventBusDestroySubscriber>()->SetSubscribeCaller<T, Param...>(tag, callback);
}

template <class T, class... Param>
void BindUntilDestroy(Object& go, const Callback<T, Param...>& callback) {
    BindUntilDestroy<T, Param...>(go, DefaultTag, callback);
}

/// The subscription comes back whenever the object is active again.
template <class T, class... Param>
void BindUntilDisable(Object& go, const Value& tag, const Callback<T, Param...>& callback) {
    go.GetOrAdd<EventBusDisableSubscriber>()->SetSubscribeCaller<T, Param...>(tag, callback);
}

template <class T, class... Param>
void BindUntilDisable(Object& go, const Callback<T, Param...>& callback) {
    BindUntilDisable<T, Param...>(go, DefaultTag, callback);
}

}  // namespace EventBusExtension
}  // namespace Zelkin::EventBusSystem
