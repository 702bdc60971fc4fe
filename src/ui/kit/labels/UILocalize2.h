// Localises its widget when it is created, with one argument that may change later.
#pragma once

#include "core/text/Localization2.h"
#include "ui/kit/labels/LocalizedWidget.h"

namespace Zelkin {

class UILocalize2 : public LocalizedWidget {
public:
    void OnLocalize() { ShowKey(Localization2::Get, keyValue); }

    /// Reads the key, but writes its argument: whoever sets a label's text fills the key's gap instead.
    const std::string& text() const { return key; }
    void SetText(const std::string& argument) {
        if (key.empty()) return;
        keyValue = argument;
        SetValue(Localization2::Get(key + "|" + argument));
    }

    void OnCreated() override { OnLocalize(); }

    static void Describe(auto& d) {
        LocalizedWidget::Describe(d);
        d.Field("keyValue", &UILocalize2::keyValue);
    }

    std::string keyValue;
};

}  // namespace Zelkin
