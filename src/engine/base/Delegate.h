// Callbacks that can be compared and that know their owner, and lists of them. What a dead owner left is skipped.
#pragma once

#include "engine/base/Errors.h"
#include "engine/base/Ref.h"
#include "engine/base/Scratch.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

namespace engine {

template <class Signature>
class Delegate;

/// `{this, &Panel::OnClick_Close}` equals every other delegate of that owner and method. A lambda equals only copies
/// of its own delegate; `{this, lambda}` gives it an owner. Only what is `Tracked` can be one: nothing else would
/// tell the delegate that it has gone.
template <class Result, class... Args>
class Delegate<Result(Args...)> {
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    template <class Function>
    requires(!std::same_as<Function, Delegate> && std::is_invocable_r_v<Result, Function&, Args...>)
        Delegate(Function function) {
        if constexpr (std::is_pointer_v<Function>) Identify(nullptr, function);
        Callable callable(std::move(function));
        if (callable) callable_ = std::make_shared<Callable>(std::move(callable));
    }

    template <std::derived_from<Tracked> Owner, class Method>
    requires std::is_member_function_pointer_v<Method> Delegate(Owner* owner, Method method)
        : Delegate([owner, method](Args... args) -> Result { return (owner->*method)(std::forward<Args>(args)...); }) {
        Identify(owner, method);
        owner_ = owner;
    }

    template <class Function>
    requires(!std::is_member_function_pointer_v<Function>) Delegate(const Tracked* owner, Function function)
        : Delegate(std::move(function)) {
        owner_ = owner;
    }

    /// False when empty or when the owner has gone.
    explicit operator bool() const { return callable_ && (owner_ || owner_.id() == 0); }

    /// Does nothing, and gives a default result, when the delegate tests false.
    Result operator()(Args... args) const {
        if (!*this) return Result();
        auto callable = callable_;  // the call may overwrite this delegate
        return (*callable)(std::forward<Args>(args)...);
    }

    bool operator==(const Delegate& other) const {
        if (method_ == MethodBits{}) return callable_ == other.callable_;
        return method_ == other.method_ && target_ == other.target_ && owner_.id() == other.owner_.id();
    }

private:
    using Callable = std::function<Result(Args...)>;
    using MethodBits = std::array<std::byte, 2 * sizeof(void*)>;

    template <class Method>
    void Identify(const void* target, Method method) {
        static_assert(sizeof method <= sizeof method_);
        target_ = target;
        std::memcpy(method_.data(), &method, sizeof method);
    }

    std::shared_ptr<Callable> callable_;
    Ref<const Tracked> owner_;
    const void* target_ = nullptr;
    MethodBits method_{};
};

using Action = Delegate<void()>;

/// An ordered list of callbacks that may be changed, or destroyed, while it is being called.
template <class... Args>
class Listeners {
public:
    using Listener = Delegate<void(Args...)>;

    /// Appends the listener unless an equal one is there already.
    void Add(Listener listener) {
        std::erase_if(list_, [](const Listener& each) { return !each; });
        if (listener && !Contains(listener)) list_.push_back(std::move(listener));
    }
    /// Replaces the whole list.
    void Set(Listener listener) {
        Clear();
        Add(std::move(listener));
    }
    void Remove(const Listener& listener) { std::erase(list_, listener); }
    void Clear() { list_.clear(); }

    bool Contains(const Listener& listener) const { return std::ranges::find(list_, listener) != list_.end(); }
    bool empty() const { return std::ranges::none_of(list_, &Listener::operator bool); }

    /// Calls those that were listed when the call began. An error in one is logged and the others still hear.
    void Notify(Args... args) const {
        for (const Listener& listener : Scratch<Listener>(list_)) Guarded(listener, args...);
    }

private:
    std::vector<Listener> list_;
};

}  // namespace engine
