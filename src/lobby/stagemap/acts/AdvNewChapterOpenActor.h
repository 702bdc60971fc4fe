// Plays a new chapter's opening, once: the list of chapters shows its unlocking, the pumpkin runs the new map's path
// and throws its stone to the boss, and the car drops in. The input is blocked throughout.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

class PanelStageWorld;
class ReactionObjOnStageMapMgr;
struct EUIEvent;

class AdvNewChapterOpenActor : public Component {
public:
    /// Begins behind the scene's loading overlay, and closes that.
    void Play(Ref<ReactionObjOnStageMapMgr> reactionObj, Action onEnd);

private:
    // In their order.
    void OpenStageWorld();
    void OnCompleteStageWorldInit(const EUIEvent&);
    void OnHidePumpkinAfterSendPlimboStone(const EUIEvent&);
    void End();

    Ref<ReactionObjOnStageMapMgr> reactionObj_;
    Ref<PanelStageWorld> panelStageWorld_;
    Action onEnd_;
    std::shared_ptr<void> blockScreen_;
};
