// Plays the sound of each member of the enumeration T that comes over the library's event bus.
#pragma once

#include "core/events/EventBusExtension.h"
#include "enginekit/sound/SoundPlayMultiBase.h"

namespace Zelkin {

template <engine::NamedEnum T>
class SoundPlayEvent : public SoundPlayMultiBase<T> {
public:
    virtual void OnEvent(const T& e) { this->Play(e); }

protected:
    void OnAwake() override {
        EventBusSystem::EventBusExtension::BindUntilDestroy<T>(this->object(), {this, &SoundPlayEvent::OnEvent});
    }
};

}  // namespace Zelkin
