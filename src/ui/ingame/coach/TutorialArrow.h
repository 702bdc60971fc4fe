// The arrow that acts a lesson out on the road, again and again, perhaps in turn with a little guide car. The events of
// its clip move the hand on the coach's panel in time with it. It runs on the engine's clock, so also in the pause.
#pragma once

#include "Common.h"
#include "scenes/animation/AniEventListenerBase.h"
#include "track/signs/tutorial/GameTutorialInfo.h"

class PanelTutorialInGameAction;
namespace engine {
class ClipPlayer;
}

NAMED_ENUM(STATE_TUTORIAL_ARROW, arrow = 1, guide);

/// The guide car's clips.
NAMED_ENUM(TYPE_TUTORIAL_CAR_ANIM, Pause = 1, Run, Skill, Jump, Jump2, Fly, Crash, Clear, Cry);

/// The moments of an arrow's clip. `end` leads to its next run.
NAMED_ENUM(TYPE_TUTORIAL_ARROW_PROGRESS, touch = 1, end, touchShow, endShow, touch2);

class TutorialArrow : public Component {
public:
    /// It is hidden until a step shows it.
    void Init(Ref<PanelTutorialInGameAction> panel);
    void SetTransform(Vec3 position, Vec3 rotation);
    /// It keeps to this step after the lesson too, until another one comes.
    void SetInfo(const GameTutorialInfo& step);

    void OnChangeCarAnimation(TYPE_TUTORIAL_CAR_ANIM type);
    void OnProgress(TYPE_TUTORIAL_ARROW_PROGRESS type);

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("arrowModel", &TutorialArrow::arrowModel);
        d.Field("guideModel", &TutorialArrow::guideModel);
    }

    Ref<Object> arrowModel;
    Ref<Object> guideModel;  // the guide car's parent; may be none

private:
    void CreateGuide();
    void Play();
    void ShowArrow();
    void ShowGuide();
    void ToggleGuideState();
    void Repeat();

    Ref<PanelTutorialInGameAction> panel_;
    Ref<engine::ClipPlayer> arrowAnim_, guideAnim_;
    GameTutorialInfo step_;
    STATE_TUTORIAL_ARROW guideState_ = STATE_TUTORIAL_ARROW::arrow;
    engine::RoutineHandle resting_;  // between two runs
};

/// Beside the arrow's clip player. The events bring the members' numbers.
class TutorialArrowAniEventListener : public AniEventListenerBase {
public:
    void SetArrow(Ref<TutorialArrow> arrow) { this->arrow = arrow; }
    void OnChangeCarAnimation(int type) { arrow->OnChangeCarAnimation(TYPE_TUTORIAL_CAR_ANIM(type)); }
    void OnProgress(int type) { arrow->OnProgress(TYPE_TUTORIAL_ARROW_PROGRESS(type)); }

    static void Describe(auto& d) {
        AniEventListenerBase::Describe(d);
        d.Operation("OnChangeCarAnimation", &TutorialArrowAniEventListener::OnChangeCarAnimation);
        d.Operation("OnProgress", &TutorialArrowAniEventListener::OnProgress);
    }

    Ref<TutorialArrow> arrow;
};
