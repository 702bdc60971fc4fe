// One line that the player types after tapping it. It shows in the label "label"; the object "hint" shows while the
// line is empty and not being typed. Enter and Escape give up the caret; until then the keys reach nothing else.
#pragma once

#include "engine/input/Input.h"
#include "engine/object/CallList.h"
#include "engine/ui/Label.h"
#include "engine/ui/TouchArea.h"

namespace engine {

class TextInput : public TouchArea {
public:
    const std::string& value() const { return value_; }
    /// Drops line breaks and the like, and what goes beyond the limit.
    void SetValue(std::string_view value);

    void OnSelect(bool isSelected);
    void OnInput(const std::string& typed);
    /// A syllable in the making shows behind the value, and is part of it once it is typed or the caret leaves.
    void OnCompose(const std::string& unfinished);
    void OnKey(Key key);
    void OnCreated() override;
    void OnDisabled() override;

    static void Describe(auto& d) {
        TouchArea::Describe(d);
        d.Field("value", &TextInput::value_);
        d.Field("characterLimit", &TextInput::characterLimit);
        d.Field("onChange", &TextInput::onChange);
        d.Field("onSubmit", &TextInput::onSubmit);
        d.Field("label", &TextInput::label);
        d.Field("hint", &TextInput::hint);
        d.Operation("OnSelect", &TextInput::OnSelect);
        d.Operation("OnInput", &TextInput::OnInput);
        d.Operation("OnCompose", &TextInput::OnCompose);
        d.Operation("OnKey", &TextInput::OnKey);
    }

    int characterLimit = 0;  // 0 is none
    CallList onChange;
    CallList onSubmit;  // the enter key
    Ref<Label> label;
    Ref<Object> hint;

private:
    std::string Allowed(std::string_view text) const;
    Rect PlaceOnScreen() const;
    void Show();

    std::string value_;
    std::string unfinished_;
    bool isSelected_ = false;
};

}  // namespace engine
