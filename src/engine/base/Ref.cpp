#include "engine/base/Ref.h"

#include "engine/base/Errors.h"

#include <deque>
#include <vector>

namespace engine {
namespace {

struct Slots {
    std::deque<Id> all;
    std::vector<Id*> free;
    Id lastId = 0;
};

// Never freed: a reference may be tested at any time, even from another session.
Slots& TheSlots() {
    static Slots* slots = new Slots;
    return *slots;
}

}  // namespace

Tracked::Tracked() {
    Slots& slots = TheSlots();
    if (slots.free.empty()) slots.free.push_back(&slots.all.emplace_back());
    slot_ = slots.free.back();
    slots.free.pop_back();
    *slot_ = id_ = ++slots.lastId;
}

Tracked::~Tracked() {
    Expire();
    TheSlots().free.push_back(slot_);
}

void internal::ThrowMissingObject(bool wasDestroyed) {
    throw MissingObject(wasDestroyed ? "a destroyed object was used" : "an empty reference was used");
}

}  // namespace engine
