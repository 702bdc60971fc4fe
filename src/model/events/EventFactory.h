// What the rows of EventCreator.h are made of: callable constants that take a payload from its pool and fill it.
#pragma once

#include "engine/base/Session.h"
#include "model/events/PlimboEventType.h"

#include <algorithm>
#include <list>
#include <utility>

namespace EventCreator {

/// A list, so that a payload stays where it is when the pool grows during its dispatch.
template <class Payload>
std::list<Payload>& Pool() {
    return engine::PerSession<std::list<Payload>>();
}

/// The first payload of the class that is not being dispatched, with its type set.
template <class Payload>
Payload& GetEvent(PlimboEventType type) {
    auto& pool = Pool<Payload>();
    auto free = std::ranges::find(pool, false, &Payload::isUsing);
    Payload& payload = free == pool.end() ? pool.emplace_back() : *free;
    payload.type = type;
    return payload;
}

/// A factory without arguments.
template <class Payload>
struct Plain {
    Payload& operator()() const { return GetEvent<Payload>(type); }

    PlimboEventType type;
};

template <class MemberPointer>
struct FieldOf;

template <class Class, class Field>
struct FieldOf<Field Class::*> {
    using Payload = Class;
    using Type = Field;
};

/// A factory with one argument for each of the fields.
template <auto... Fields>
struct With {
    using Payload = std::common_type_t<typename FieldOf<decltype(Fields)>::Payload...>;

    Payload& operator()(typename FieldOf<decltype(Fields)>::Type... values) const {
        Payload& payload = GetEvent<Payload>(type);
        ((payload.*Fields = std::move(values)), ...);
        return payload;
    }

    PlimboEventType type;
};

}  // namespace EventCreator
