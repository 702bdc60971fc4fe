// Choosing a language: the settings' button, the panel that it opens, and that panel's list. A new language starts the
// game again from the title, which loads its texts.
// Here are LanguageButton, ItemLanguageList, LanguageList and PanelLanguageSelection.
#pragma once

#include "engine/ui/Label.h"
#include "ui/common/PlainPanel.h"
#include "ui/widgets/ScrollViewBase.h"

class LanguageButton : public Component {
public:
    void Init();
    void UpdateLanguage(const std::string& code);
    void OnClick_Language();

    static void Describe(auto& d) {
        d.Field("languageName", &LanguageButton::languageName);
        d.Field("btnLanguage", &LanguageButton::btnLanguage);
    }

    Ref<engine::Label> languageName;
    Ref<engine::Button> btnLanguage;
};

class ItemLanguageList : public ScrollViewItemBase {
public:
    struct Data : DataBase {
        Data(int dataID, std::string languageName) : DataBase(dataID), languageName(std::move(languageName)) {}

        std::string languageName;  // its code
    };

    void SetData(ScrollViewItemBase::Data record) override;
    void OnClick() { scrollView->OnClick_Item(WrapIndex, data); }

    static void Describe(auto& d) {
        d.Field("languageName", &ItemLanguageList::languageName);
        d.Field("objInUse", &ItemLanguageList::objInUse);
        d.Operation("OnClick_Row", &ItemLanguageList::OnClick);
    }

    Ref<engine::Label> languageName;
    Ref<Object> objInUse;
};

class LanguageList : public ScrollViewBase {
public:
    void Init(Action onSelectSameLanguage);
    void OnClick_Item(int itemRealIndex, Data record) override;

private:
    Action onSelectSameLanguage_;
};

class PanelLanguageSelection : public PlainPanel {
public:
    void Init(bool useClose) { useClose_ = useClose; }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("languageList", &PanelLanguageSelection::languageList);
        d.Field("btnClose", &PanelLanguageSelection::btnClose);
    }

    Ref<LanguageList> languageList;
    Ref<engine::Button> btnClose;

private:
    void InitPanel() override;

    bool useClose_ = false;
};
