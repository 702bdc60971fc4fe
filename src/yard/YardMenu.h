// The stack of open panels. The play stands still while one is to be seen; Escape closes the top one, or else pauses.
#pragma once

#include "yard/YardPanel.h"

class YardMenu : public Component {
public:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroyed() override;

    static void Describe(auto& d) {
        d.Field("pause", &YardMenu::pause_);
        d.Field("settings", &YardMenu::settings_);
        d.Operation("OnClick_Pause", &YardMenu::OnClick_Pause);
        d.Operation("OnClick_Settings", &YardMenu::OnClick_Settings);
        d.Operation("OnClick_Restart", &YardMenu::OnClick_Restart);
        d.Operation("OnClick_Title", &YardMenu::OnClick_Title);
        d.Operation("Close", &YardMenu::Close);
    }

private:
    void OnClick_Pause() { Open(pause_); }
    void OnClick_Settings();
    void OnClick_Restart();
    void OnClick_Title();

    void Open(Ref<YardPanel> panel);
    /// Nothing unless it is the top one: a second click on a closing panel must not close the one below.
    void Close(const std::string& name);

    Ref<YardPanel> pause_, settings_;
    std::vector<Ref<YardPanel>> stack_;
};
