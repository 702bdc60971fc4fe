// Puts the text of a key on its label, or takes it for the name of its sprite.
#pragma once

#include "core/text/Localization2.h"
#include "ui/kit/labels/LocalizedWidget.h"

class UILocalize2 : public Zelkin::LocalizedWidget {
public:
    void OnLocalize() { ShowKey(Localization2::Get); }

    void OnFirstFrame() override { OnLocalize(); }
};

/// Gives its label one text on Apple's phones and TVs, and another everywhere else.
class UiPlatformLocalize : public Component {
public:
    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("labelIOS", &UiPlatformLocalize::labelIOS);
        d.Field("labelAOS", &UiPlatformLocalize::labelAOS);
    }

    std::string labelIOS, labelAOS;
};
