// Walks the player through the steps of an action sign's lesson, one a tap, while the play stands still. A scene has
// one, which the coach shows and hides; it never joins the depth stack.
#pragma once

#include "ui/BasePanel.h"
#include "ui/ingame/coach/TutorialEntries.h"

class GameModeBase;
class TutorialArrow;
namespace Zelkin {
class SoundPlayBase;
}

/// The action makes no sound of its own, so the tap that leads to it clicks.
constexpr bool IsSilent(TYPE_GAME_TUTORIAL_ACTION action) {
    return action == TYPE_GAME_TUTORIAL_ACTION::none || action == TYPE_GAME_TUTORIAL_ACTION::resetJump;
}

class PanelTutorialInGameAction : public BasePanel {
public:
    void Init(Ref<GameModeBase> gameMode);
    /// Begins a lesson. One without steps is over at once.
    void Set(const TutorialLesson& sign, Ref<TutorialArrow> arrow);
    /// Ends the step, once its wait is over.
    void OnClick_Close() override;
    /// Also ends the pause.
    void Hide() override;

    // For the arrow's clip.
    void ShowPointerEffect();
    void ShowFocusEffect();
    void ShowFocusEffect2();
    void HideFocusEffect();

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelTutorialInGameAction::btnClose);
        d.Field("sfxTap", &PanelTutorialInGameAction::sfxTap);
        d.Field("widFocus", &PanelTutorialInGameAction::widFocus);
        d.Field("widText", &PanelTutorialInGameAction::widText);
        d.Field("widPointer", &PanelTutorialInGameAction::widPointer);
        d.Field("focuses", &PanelTutorialInGameAction::focuses);
        d.Field("labels", &PanelTutorialInGameAction::labels);
        d.Field("pointers", &PanelTutorialInGameAction::pointers);
    }

    Ref<engine::Button> btnClose;
    Ref<Zelkin::SoundPlayBase> sfxTap;
    Ref<Object> widFocus, widText, widPointer;
    std::vector<GameTutorialFocusInfo> focuses;
    std::vector<GameTutorialTextInfo> labels;
    std::vector<GameTutorialPointerInfo> pointers;

    Ref<TutorialArrow> arrow;  // of the lesson; may be none
    bool skipable = false;     // a tap would end the step

protected:
    void InitPanel() override;

private:
    void SetInfo(const GameTutorialInfo& step);
    Routine BlockTouch(float duration);
    void ShowTap(const Ref<Object> GameTutorialFocusInfo::*hand);

    Ref<GameModeBase> ctlGame_;
    std::vector<GameTutorialInfo> infos_;
    size_t msgIdx_ = 0;
    const GameTutorialFocusInfo* currentFocus_ = nullptr;
    Ref<Object> currentSkip_, currentPointer_;
};
