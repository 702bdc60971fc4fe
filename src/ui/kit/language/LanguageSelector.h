// The button of one language in a list to choose from.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace Zelkin {

class LanguageSelector : public Component {
public:
    using OnChosen = Delegate<void(const std::string& language)>;

    /// What the button did before, it still does, and first.
    void Init(OnChosen onClick) {
        onClick_ = std::move(onClick);
        btn->onClick.Add({this, &LanguageSelector::OnClick_Language});
    }
    const std::string& GetLanguage() const { return language; }
    void OnClick_Language() { onClick_(language); }

    static void Describe(auto& d) {
        d.Field("btn", &LanguageSelector::btn);
        d.Field("lbl", &LanguageSelector::lbl);
        d.Field("language", &LanguageSelector::language);
    }

    Ref<engine::Button> btn;
    Ref<engine::Label> lbl;
    std::string language;

private:
    OnChosen onClick_;
};

}  // namespace Zelkin
