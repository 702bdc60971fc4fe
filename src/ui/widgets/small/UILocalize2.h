// Puts the text of a key on its label, or takes it for the name of its sprite.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

#include <string>

class UILocalize2 : public Component {
public:
    void OnLocalize();
    const std::string& value() const { return curValue_; }
    /// Nothing for an empty one.
    void SetValue(const std::string& value);
    bool IsSet(const std::string& value) const { return curValue_ == value; }

    void OnFirstFrame() override { OnLocalize(); }

    static void Describe(auto& d) { d.Field("key", &UILocalize2::key); }

    std::string key;  // with or without its "@"

private:
    std::string curValue_;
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
