// The base of the settings' sections. Unlike a panel, a section gets no plain widget for one that its layout lacks.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"

class SettingSection : public Component {
protected:
    /// Makes the method all that the button does. Nothing for a button that the layout lacks.
    template <class Section>
    void AddClick(const Ref<engine::Button>& button, void (Section::*method)()) {
        if (button) button->onClick.Set({static_cast<Section*>(this), method});
    }
};
