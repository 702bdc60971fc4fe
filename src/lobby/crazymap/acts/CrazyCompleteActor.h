// Plays the end of a crazy chapter, once: the car hops on to the chest, a panel shows what was in it, the island is
// built for the chapter to play next, and the list of chapters opens on the first that is still to be completed.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

class CharacterOnCrazyMap;
class PanelCrazyRewardView;
struct EUIEvent;

class CrazyCompleteActor : public Component {
public:
    /// It ends when the list of chapters stands.
    void Play(Ref<CharacterOnCrazyMap> character, float delay, Action onEnd);

private:
    // In their order.
    void HopToChest();
    void OnEnd_PlayCompleteEffectAct();
    void OnClickClose_RewardView();
    void OnCreateCrazyMap(const EUIEvent&);
    void OnOpenCrazyWorld();

    Ref<CharacterOnCrazyMap> character_;
    Ref<PanelCrazyRewardView> rewardView_;
    Action onEnd_;
    std::shared_ptr<void> blockScreen_;
};
