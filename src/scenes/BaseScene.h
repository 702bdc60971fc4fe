// The base of the one component through which a scene starts and ends. A scene sets `sceneType` in its `OnCreated` and
// goes on to `InitScene`, directly or by way of `CheckDB`. In a scene's file it comes last, so that the rest stands.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"
#include "model/enums/Screens.h"

#include <string>

class BaseScene : public Component {
public:
    /// Opens the game database unless it is open, then calls back; without a callback it goes on to `InitScene`.
    void CheckDB(Action callback = {});
    /// Runs `nextAction`, or else `InitScene`, once the scene's content is there.
    virtual void CheckAssetBundle(Action nextAction = {}) { CheckAssetBundle_OnComplete(std::move(nextAction)); }
    /// Makes the scene's event dispatcher, and starts all that listens to it. An override calls this first.
    virtual void InitScene();
    /// The scene calls this when its start-up is over.
    void OnInitEnd() { OpenNotice(); }

    /// What the back key does in place of the exit panel, when the scene `hasCustomExit`.
    virtual void ExitApp() {}
    /// Runs `go` a moment later, under a black screen.
    void GotoScene(Action go);
    void GotoTitleByResume();

    void OnProc_ApplicationPause(bool paused) { paused ? ProcApplicationPause() : ProcApplicationResume(); }

    void OnEnabled() final;
    void OnDestroyed() final;

    /// The key of a text that is shown once, by the next scene to finish its start-up.
    static inline std::string notice;

    TYPE_SCENE sceneType = TYPE_SCENE::None;
    bool hasCustomExit = false;
    bool applicationPaused = false;
    float pausedTime = -1;  // the real time at which the program last went to the background

protected:
    // Before and after the event dispatcher goes.
    virtual void OnDestroyBefore() {}
    virtual void OnDestroyAfter() {}

    virtual void ProcApplicationPause();
    virtual void ProcApplicationResume();
    virtual void ProcCheckServiceStatus();
    virtual void ProcCheckServiceStatus_Complete() {}

    void CheckAssetBundle_OnComplete(Action nextAction = {}) { nextAction ? nextAction() : InitScene(); }
    void DoAfterDelay(float delay, Action action) { After(engine::Seconds(delay), std::move(action)); }

private:
    void OnLoadDB();
    void OnApplicationPause(bool paused);
    static void OpenNotice();
};
