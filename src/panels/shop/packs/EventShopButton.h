// The lobby's way to the package shop. It wears a mark while a free box is waiting.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"

struct EUIEvent;

class EventShopButton : public Component {
public:
    void Init();

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("btn", &EventShopButton::btn);
        d.Field("newMark", &EventShopButton::newMark);
    }

    Ref<engine::Button> btn;
    Ref<Object> newMark;

private:
    void OnChangeFreeBoxes(const EUIEvent& event);
};
