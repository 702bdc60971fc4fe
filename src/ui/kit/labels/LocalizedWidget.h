// The base of the components that put the text of a key on their label, or take it for the name of their sprite.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

#include <string>

namespace Zelkin {

class LocalizedWidget : public Component {
public:
    /// What it has last shown.
    const std::string& value() const { return curValue_; }
    /// Nothing for an empty one.
    void SetValue(const std::string& value);
    bool IsSet(const std::string& value) const { return curValue_ == value; }

    static void Describe(auto& d) { d.Field("key", &LocalizedWidget::key); }

    std::string key;  // with or without its "@"; an empty one leaves the widget alone

protected:
    /// Gives the key its "@" and shows the text, unless that stands already.
    void ShowKey(std::string (*resolve)(std::string_view), const std::string& argument = "");

private:
    std::string curValue_;
};

}  // namespace Zelkin
