/*
 * Turns the calls written in a template into listeners. ReadFrom only stores them in written_,
 * CopyFrom adds a listener for each to the copy, and SendFrom looks for the receiver when one
 * fires.
 */
#include "engine/object/CallList.h"

#include "engine/base/Log.h"

namespace engine {

void CallList::ReadFrom(const Node& node, const Reading& reading) {
    written_.clear();
    for (const Node& item : node.isList() ? node.items : std::vector{node}) {
        Call& call = written_.emplace_back();
        if (item.isMap()) {
            ReadRecord(call, item, reading);
        } else {
            call.call = item.AsText();
        }
    }
}

void CallList::CopyFrom(const CallList& other, const Copying& copying) {
    CopyField(written_, other.written_, copying);
    Object* owner = &copying.owner;
    // Each listener holds its own copy of the call, so it does not depend on written_ staying as
    // it is.
    for (const Call& call : written_) Add({owner, [owner, call] { call.SendFrom(*owner); }});
}

void CallList::Call::SendFrom(Object& owner) const {
    // A target that was set but is gone still has its id, so the call ends in the warning and does
    // not go up the tree.
    if (target.id() != 0) {
        if (target && target->Send(call, argument)) return;
    } else {
        for (Ref<Object> receiver = &owner; receiver; receiver = receiver->parent()) {
            if (receiver->Send(call, argument)) return;
        }
    }
    Log::Warn("'{}' calls '{}', but nobody has that operation", owner.path(), call);
}

}  // namespace engine
