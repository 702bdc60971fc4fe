#include "core/events/EventBus.h"

namespace Zelkin::EventBusSystem {

void EventBusInternal::WarnUnheard(const Value& tag, const std::string& action, const Value& param) {
    Log::Warn("[ZELKIN::EventBusInternal] {0}:: EventBus.Dispatch failed to send: (tag:{1}, action:{2}, param:{3})",
              "OnValueChanged", tag.AsText(), action, param.AsText());
}

void EventBus::Clear() {
    if (EventBusInternal::IsExistInstance()) EventBusInternal::instance().Clear();
}

}  // namespace Zelkin::EventBusSystem
