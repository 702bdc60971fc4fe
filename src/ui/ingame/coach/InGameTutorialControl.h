// The coach of a play scene. The tutorial signs open their panels through it, and the HUD, the mode and the camera ask
// it whether a lesson is on.
#pragma once

#include "Common.h"
#include "enginekit/objects/SingletonMB.h"
#include "model/enums/Kits.h"
#include "model/enums/Play.h"

#include <map>

class GameModeBase;
class PanelTutorialInGameAction;
class PanelTutorialInGameMessage;
class SignTutorial2;
class SignTutorialMessage;
class TutorialArrow;
struct EGameEvent;
struct EUIEvent;

class InGameTutorialControl : public SingletonMB2<InGameTutorialControl> {
public:
    void Init(Ref<GameModeBase> gameMode);
    void ResetId() { id_ = 0; }
    int GetNextId() { return ++id_; }
    /// An action sign's lesson is on.
    bool IsOpen() const { return isOpened_; }

    /// The screens with that number; none when there is no such template.
    Ref<Object> OpenTutorial(int number) { return OpenTutorial(number, FindRootUI()); }
    Ref<Object> OpenTutorial(int number, Ref<Object> uiRoot);
    static Ref<Object> FindRootUI();

    Ref<PanelTutorialInGameMessage> OpenMessagePopup(Ref<SignTutorialMessage> sign);

    /// `onClose` runs once the play goes on again.
    Ref<PanelTutorialInGameAction> OpenActionPopup(Ref<SignTutorial2> sign, Action onClose = {});
    /// Does what a tap on the open lesson does.
    void GoOn();
    void CloseActionPopup();

private:
    /// Makes the panel and the sign's arrow, unless they are there.
    void Prepare(const SignTutorial2& sign);
    Ref<TutorialArrow> CreateArrow(TYPE_TUTORIAL_ARROW arrowType) const;
    void OnCreateActionPopup(const EGameEvent& event);
    void OnClosePopup(const EUIEvent&) { isOpened_ = false; }

    Ref<GameModeBase> gameModeBase_;
    Ref<PanelTutorialInGameAction> actionPanel_;
    std::map<TYPE_TUTORIAL_ARROW, Ref<TutorialArrow>> arrows_;
    bool isOpened_ = false;
    TYPE_GAME_TUTORIAL_ACTION tutorialEndAction_{};
    Action onClosePanel_;
    int id_ = 0;
};
