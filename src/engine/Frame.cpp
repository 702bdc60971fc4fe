/*
 * Fixes the order of the engine's work within a frame and at the end of a session. A frame takes
 * in time and input first, then runs the game's steps, then moves what is animated, then draws,
 * and destroys and frees objects after that.
 */
#include "engine/Frame.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Tween.h"
#include "engine/audio/Audio.h"
#include "engine/base/Session.h"
#include "engine/input/Input.h"
#include "engine/object/Scene.h"
#include "engine/object/World.h"
#include "engine/physics/Triggers.h"
#include "engine/platform/App.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/WebTransfer.h"
#include "engine/render/Display.h"
#include "engine/render/MeshRenderer.h"
#include "engine/time/Routines.h"
#include "engine/time/Time.h"
#include "engine/ui/Touches.h"
#include "engine/ui/Tweener.h"
#include "engine/ui/UiRect.h"

namespace engine {

void RunFrame() {
    World& world = World::Get();

    Time::BeginFrame();
    WebTransfer::PollAll();
    Display::Get().PollEvents();
    Input::BeginFrame();
    Touches::Route();

    Triggers::Get().RunPass();

    world.RunFirstFrameSteps();
    world.RunFrameSteps();
    Routines::ResumeDue();

    Tweener::StepAll();
    Tween::AdvanceAll();
    // Follows the steps and routines above, so a clip that they start already moves in this frame,
    // and precedes the late steps, which find its new pose.
    ClipPlayer::AdvanceAll();

    world.RunLateSteps();
    Audio::Advance();
    UiRect::FollowAnchors();

    MeshRenderer::ReportVisibility();
    Display::Get().ShowFrame();

    Routines::ResumeAtEndOfFrame();
    world.RunDestructions();
    Scene::CarryOutChange();
    world.FreeTheDead();

    Preferences::SaveWhenDue();
}

void EndSession() {
    App::Get().onQuit.Notify();
    World::Get().DestroyAll();
    Routines::StopAll();
    World::Get().FreeTheDead();
    // Comes after the quit listeners and the destruction of the objects, so preferences changed
    // there are saved too.
    Preferences::Save();
    // Stays last, since any later call into the engine would begin a new session.
    internal::DropSessionState();
}

}  // namespace engine
