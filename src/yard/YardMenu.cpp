#include "yard/YardMenu.h"

#include "engine/input/Input.h"
#include "engine/object/Scene.h"
#include "engine/platform/App.h"
#include "scenes/SceneChanger.h"

using namespace engine;

void YardMenu::OnFirstFrame() {
    pause_->onClosed.Add([] { Time::HoldPlay(false); });
    App::Get().onBackground.Add({this, [this](bool isAway) {
                                     if (isAway) OnClick_Pause();
                                 }});
}

void YardMenu::OnFrame() {
    if (!Input::WentDown(Key::escape)) return;
    stack_.empty() ? OnClick_Pause() : Close(stack_.back()->object().name);
}

void YardMenu::OnDestroyed() {
    Time::HoldPlay(false);
}

void YardMenu::OnClick_Settings() {
    if (!stack_.empty()) Open(settings_);  // not from a pause panel that is closing
}

void YardMenu::OnClick_Restart() {
    Scene::Load(Scene::Name());
}

void YardMenu::OnClick_Title() {
    SceneChanger::ChangeToTitle();
}

void YardMenu::Open(Ref<YardPanel> panel) {
    if (std::ranges::count(stack_, panel) > 0) return;
    stack_.push_back(panel);
    Time::HoldPlay(true);
    panel->Open();
}

void YardMenu::Close(const std::string& name) {
    if (stack_.empty() || stack_.back()->object().name != name) return;
    stack_.back()->Close();
    stack_.pop_back();
}
