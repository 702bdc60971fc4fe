// The library's publish and subscribe bus. An event reaches those who subscribed to its type, as named at the call,
// under its tag. (The game's own events go through the scene's dispatcher instead.)
//
//     EventBus::Subscribe<Hit>({this, &Horn::OnHit});                // OnHit(const Hit&)
//     EventBus::Subscribe<Hit, Value>("boss", {this, &Hud::OnHit});  // OnHit(const Hit&, const Value& param)
//     EventBus::Dispatch("boss", Hit{}, 3);
#pragma once

#include "core/text/Format.h"
#include "enginekit/objects/SingletonMB.h"

#include <any>
#include <vector>

namespace Zelkin::EventBusSystem {

inline constexpr const char* DefaultTag = "default";

/// `Param` is nothing, or `Value` for a subscriber who wants the dispatch's parameter.
template <class T, class... Param>
using Callback = std::type_identity_t<Delegate<void(const T&, const Param&...)>>;

class EventBusInternal : public SingletonMB<EventBusInternal> {
public:
    /// An equal callback is subscribed only once.
    template <class T, std::same_as<Value>... Param>
    void Subscribe(const Value& tag, const Callback<T, Param...>& callback) {
        using Observers = std::vector<Callback<T, Param...>>;
        if (!Find<Observers>(tag)) channels_.push_back({tag, Observers()});
        Observers& observers = *Find<Observers>(tag);
        std::erase_if(observers, std::logical_not());
        if (std::ranges::count(observers, callback) == 0) observers.push_back(callback);
    }

    template <class T, std::same_as<Value>... Param>
    void Unsubscribe(const Value& tag, const Callback<T, Param...>& callback) {
        if (auto* observers = Find<std::vector<Callback<T, Param...>>>(tag)) std::erase(*observers, callback);
    }

    /// Plain subscribers first; the others only when there is a parameter. Warns when nobody has ever subscribed.
    template <class T>
    void Dispatch(const Value& tag, const T& action, const Value& param) {
        bool known = Notify(tag, action);
        if (!param.isNull()) known |= Notify(tag, action, param);
        if (known) return;
        if constexpr (std::convertible_to<T, FormatArgument>) {
            WarnUnheard(tag, ToText(action), param);
        } else {
            WarnUnheard(tag, engine::ClassName(typeid(T)), param);
        }
    }

    void Clear() { channels_.clear(); }

private:
    struct Channel {
        Value tag;
        std::any observers;  // a vector of one kind of callback, in the order of subscription
    };

    template <class Observers>
    Observers* Find(const Value& tag) {
        for (Channel& channel : channels_) {
            auto* observers = std::any_cast<Observers>(&channel.observers);
            if (observers && channel.tag == tag) return observers;
        }
        return nullptr;
    }

    /// Calls those who were subscribed when it began.
    template <class T, class... Param>
    bool Notify(const Value& tag, const T& action, const Param&... param) {
        auto* observers = Find<std::vector<Callback<T, Param...>>>(tag);
        if (!observers) return false;
        for (const auto& callback : std::vector(*observers)) callback(action, param...);
        return true;
    }

    static void WarnUnheard(const Value& tag, const std::string& action, const Value& param);

    std::vector<Channel> channels_;
};

namespace EventBus {

template <class T, class... Param>
void Subscribe(const Value& tag, const Callback<T, Param...>& callback) {
    EventBusInternal::instance().Subscribe<T, Param...>(tag, callback);
}

template <class T, class... Param>
void Subscribe(const Callback<T, Param...>& callback) {
    Subscribe<T, Param...>(DefaultTag, callback);
}

template <class T, class... Param>
void Unsubscribe(const Value& tag, const Callback<T, Param...>& callback) {
    EventBusInternal::instance().Unsubscribe<T, Param...>(tag, callback);
}

template <class T, class... Param>
void Unsubscribe(const Callback<T, Param...>& callback) {
    Unsubscribe<T, Param...>(DefaultTag, callback);
}

template <class T>
void Dispatch(const Value& tag, const T& action, const Value& param) {
    EventBusInternal::instance().Dispatch(tag, action, param);
}

template <class T>
void Dispatch(const T& action, const Value& param = {}) {
    Dispatch(DefaultTag, action, param);
}

/// Never makes the bus.
void Clear();

}  // namespace EventBus
}  // namespace Zelkin::EventBusSystem
