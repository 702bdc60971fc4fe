/*
 * Plays a step's clip over and over and passes the clip's moments on to the coach's panel. SetInfo
 * stores the step and starts the first run through Play; the clip's own `end` event then comes
 * back through OnProgress to Repeat, which picks the next turn and calls Play again, at once or
 * after a rest. Init has to come first, since it connects the listener that brings those events.
 */
#include "ui/ingame/coach/TutorialArrow.h"

#include "engine/animation/ClipPlayer.h"
#include "scenes/animation/AnimationExtensions.h"
#include "storage/ResourceAssetProvider.h"
#include "ui/ingame/coach/PanelTutorialInGameAction.h"

void TutorialArrow::Init(Ref<PanelTutorialInGameAction> panel) {
    panel_ = panel;
    if (guideModel) CreateGuide();
    // The listener forwards events to its arrow without a check, so it needs one before a clip
    // runs.
    object().GetBelow<TutorialArrowAniEventListener>()->SetArrow(this);
    object().SetActive(false);
}

void TutorialArrow::SetTransform(Vec3 position, Vec3 rotation) {
    object().SetPosition(position);
    object().SetEuler(rotation);
}

void TutorialArrow::SetInfo(const GameTutorialInfo& step) {
    // A rest left from the step before would otherwise call Play later and restart the new step's
    // clip midway.
    resting_.Stop();
    step_ = step;
    // The guide begins only when it acts alone. With both in use the arrow takes the first run and
    // the guide the second.
    guideState_ = step.useGuideAnim && !step.useArrowAnim ? STATE_TUTORIAL_ARROW::guide : STATE_TUTORIAL_ARROW::arrow;
    const bool isShown = step.animName != TYPE_TUTORIAL_ARROW_ANIM::None && (step.useArrowAnim || step.useGuideAnim);
    object().SetActive(isShown);
    if (!isShown) return;
    AnimationExtensions::SetSpeed(arrowAnim_, step.animSpeed);
    Play();
}

void TutorialArrow::OnChangeCarAnimation(TYPE_TUTORIAL_CAR_ANIM type) {
    const bool isGuiding = guideModel && guideModel->activeSelf();
    if (isGuiding) guideAnim_->CrossFade(engine::EnumName(type));
}

void TutorialArrow::OnProgress(TYPE_TUTORIAL_ARROW_PROGRESS type) {
    using enum TYPE_TUTORIAL_ARROW_PROGRESS;
    // The arrow of an earlier lesson plays on, but the hand is no longer its own.
    if (panel_ && panel_->arrow == Ref(this)) {
        // A `touch` moves pointer and hand together, `touch2` does so for the second tap, and
        // `touchShow` moves the hand alone. `endShow` takes the hand back as `end` does, but
        // starts no new run.
        if (type == touch || type == touch2) panel_->ShowPointerEffect();
        if (type == touch || type == touchShow) panel_->ShowFocusEffect();
        if (type == touch2) panel_->ShowFocusEffect2();
        if (type == end || type == endShow) panel_->HideFocusEffect();
    }
    if (type == end) Repeat();
}

void TutorialArrow::OnCreated() {
    arrowAnim_ = object().GetBelow<engine::ClipPlayer>(engine::Among::all);
}

void TutorialArrow::CreateGuide() {
    const Ref<Object> guide =
        Zelkin::ResourceAssetProvider::CreateSceneObject(guideModel, "GameKit/Tutorial/P_TCar_016");
    guide->SetLocalPosition(Vec3(0));
    guide->SetLocalEuler({0, 90, 90});
    guideAnim_ = guide->FindChild("model/body")->Get<engine::ClipPlayer>();
    AnimationExtensions::SetSpeed(guideAnim_, 0.4f);
}

void TutorialArrow::Play() {
    arrowAnim_->object().SetActive(true);
    // The state decides only when the step uses both. A step with one of them stays with it,
    // although Repeat toggles the state after each run.
    const bool isGuidesTurn = step_.useGuideAnim && (!step_.useArrowAnim || guideState_ == STATE_TUTORIAL_ARROW::guide);
    isGuidesTurn ? ShowGuide() : ShowArrow();
    // Stopping rewinds the clip, and sampling applies its first pose now, so the last pose of the
    // run before does not show.
    arrowAnim_->Stop();
    arrowAnim_->Play(engine::EnumName(step_.animName));
    arrowAnim_->Sample();
}

void TutorialArrow::ShowArrow() {
    arrowModel->SetActive(true);
    if (guideModel) guideModel->SetActive(false);
}

void TutorialArrow::ShowGuide() {
    arrowModel->SetActive(false);
    // Without a guide car the arrow's clip still runs in Play, so its events keep coming.
    if (!guideModel) return;
    guideModel->SetActive(true);
    guideAnim_->Play("Run");
}

void TutorialArrow::ToggleGuideState() {
    using enum STATE_TUTORIAL_ARROW;
    guideState_ = guideState_ == arrow ? guide : arrow;
}

void TutorialArrow::Repeat() {
    ToggleGuideState();
    // Play turns the clip's object on again, so a delay of 2 hides it for two seconds. The turn is
    // already chosen by then.
    if (step_.repeatDelay <= 0) return Play();
    arrowAnim_->object().SetActive(false);
    resting_ = engine::Routines::After(engine::Seconds(step_.repeatDelay), {this, &TutorialArrow::Play});
}
