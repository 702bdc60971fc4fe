#include "yard/YardSettings.h"

#include "engine/base/EventLog.h"
#include "enginekit/sound/SoundUtil.h"
#include "flow/cloud/GameData.h"
#include "model/settings/LanguageSettings.h"
#include "model/settings/UserStorage.h"

using namespace engine;

namespace {

void Bind(Ref<Toggle> toggle, const char* category, bool isOn, void (GameData::*flip)()) {
    toggle->SetValue(isOn);
    toggle->onClick.Add([=] {
        (GameData::instance().*flip)();
        EventLog::Note(fmt::format("{} {}", category, toggle->value() ? "on" : "off"));
    });
}

}  // namespace

void YardSettings::OnFirstFrame() {
    Bind(tglSound_, "SFX", Zelkin::SoundUtil::useSFX, &GameData::ToggleSFX);
    Bind(tglMusic_, "BGM", Zelkin::SoundUtil::useBGM, &GameData::ToggleBGM);
}

void YardSettings::OnClick_Language() {
    using UserStorage::Setting::curLanguage;
    const std::vector<std::string> offered = LanguageSettings::GetAvailableLanguageCodes();
    const size_t present = std::ranges::find(offered, curLanguage()) - offered.begin();
    curLanguage.Set(offered.at(present + 1 < offered.size() ? present + 1 : 0));
    EventLog::Note("language " + curLanguage());
}
