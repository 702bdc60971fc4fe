#include "panels/settings/language/LanguageChoice.h"

#include "core/text/Localization2.h"
#include "model/settings/LanguageSettings.h"
#include "model/settings/UserStorage.h"
#include "scenes/SceneChanger.h"
#include "storage/EncryptedPrefs.h"
#include "ui/PopupControl.h"

namespace {

std::string NameOfLanguage(const std::string& code) {
    return Localization2::Get(fmt::format("@LN_{}", code));
}

}  // namespace

void LanguageButton::Init() {
    btnLanguage->onClick.Set({this, &LanguageButton::OnClick_Language});
    UpdateLanguage(UserStorage::Setting::curLanguage());
}

void LanguageButton::UpdateLanguage(const std::string& code) {
    languageName->SetText(NameOfLanguage(code));
}

void LanguageButton::OnClick_Language() {
    if (auto panel = PopupControl::OpenPopup<PanelLanguageSelection>(TYPE_POPUP::LanguageSelection)) panel->Init(true);
}

void ItemLanguageList::SetData(ScrollViewItemBase::Data record) {
    ScrollViewItemBase::SetData(std::move(record));
    const std::string& code = dataAs<Data>().languageName;
    languageName->SetText(NameOfLanguage(code));
    objInUse->SetActive(code == UserStorage::Setting::curLanguage());
}

void LanguageList::Init(Action onSelectSameLanguage) {
    onSelectSameLanguage_ = std::move(onSelectSameLanguage);
    DataList records;
    for (const std::string& code : LanguageSettings::GetAvailableLanguageCodes()) {
        records.push_back(std::make_shared<ItemLanguageList::Data>(std::ssize(records), code));
    }
    ScrollViewBase::Init("Scene/PanelItems/ItemLanguageList", std::move(records));
}

// A language that is in use only because it is the device's has not been chosen yet.
void LanguageList::OnClick_Item(int, Data record) {
    const std::string& code = dynamic_cast<ItemLanguageList::Data&>(*record).languageName;
    const bool hasChosen = !Zelkin::EncryptedPrefs::GetString(LanguageSettings::LanguageKey).empty();
    if (hasChosen && code == UserStorage::Setting::curLanguage()) return onSelectSameLanguage_();
    Zelkin::EncryptedPrefs::SetString(LanguageSettings::LanguageKey, code);
    SceneChanger::ChangeToTitle();
}

void PanelLanguageSelection::InitPanel() {
    autoStartTween = false;
    AddClick(btnClose, &PanelLanguageSelection::OnClick_Close);
    BasePanel::InitPanel();
    StartTweenDelay([this] {
        btnClose->object().SetActive(useClose_);
        languageList->Init({this, &PanelLanguageSelection::OnClick_Close});
    });
}
