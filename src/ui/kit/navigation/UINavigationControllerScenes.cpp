// A change of scene. In the old one the transition covers the screen, the loading overlay opens and the next scene is
// loaded; the new one begins under its own overlay, uncovers the screen, and closes the overlay when it is set up.
#include "engine/object/Scene.h"
#include "services/social/SocialControl.h"
#include "ui/kit/navigation/UINavigationController.h"

namespace Zelkin {

void UINavigationController::ChangeScene(const std::string& type, const std::string& panelType, bool) {
    SocialControl::ClearLoginHandle();
    ClearToastMessages();
    memory().autoPushPanel = panelType == PanelTemplates::UNKNOWN ? std::nullopt : std::optional(panelType);
    const SceneInfo* next = SceneInfos::instance()[type];
    if (!next) return;
    if (!transtionPanel) return LeaveFor(*next);
    transtionPanel->Exit({this, [this, next] { LeaveFor(*next); }});
}

void UINavigationController::ReloadScene(bool async) {
    if (scene()) ChangeScene(scene()->name, async);
}

void UINavigationController::LeaveFor(const SceneInfo& next) {
    memory().prevSceneInfo = std::exchange(memory().currSceneInfo, &next);
    SocialControl::SetNavigationScene(next.name);
    WithLoading(LoadingState::Opening, {this, [this, &next] { LoadScene(next.sceneName); }});
    memory().navigationHistory.Add("SCN:" + next.name);
    memory().sceneHistory.Add(next.name);
}

void UINavigationController::LoadScene(const std::string& sceneName) {
    std::exchange(onBeforeChangeScene, {}).Notify();
    engine::Scene::Load(sceneName);
}

void UINavigationController::OnChangeScene() {
    if (transtionPanel) transtionPanel->ToggleVisible(false);
    if (scene()) WithLoading(LoadingState::Opened, {this, &UINavigationController::Uncover});
}

void UINavigationController::Uncover() {
    if (transtionPanel) transtionPanel->Enter({this, [this] { transtionPanel->ToggleVisible(false); }});
}

void UINavigationController::OnInitializedScene(Action callback) {
    if (!scene()) return callback();
    const auto finish = [this, callback] {
        ToggleLoadingPanel(false);
        callback();
    };
    WithLoading(LoadingState::Closing, {this, finish});
}

void UINavigationController::WithLoading(LoadingState state, Action then) {
    scene()->useLoading ? OpenLoadingPanel(state, std::move(then)) : then();
}

}  // namespace Zelkin
