// The finale of a boss stage: slow motion while the last attack flies, then the boss darkens, shakes and bursts in a
// white flash. It stands beside the stage's mode, which waits for its END_BOSS_CLEAR_ACT.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

namespace engine {
class AudioSource;
}
class BossControl;
class GameCamera;
class PanelGameUiBase;
class PumpkinInBoss;
class ScreenColorChanger;
struct EGameEvent;

class BossClearActor : public Component {
public:
    void Init(Ref<BossControl> stageBoss, Ref<GameCamera> camera, Ref<PanelGameUiBase> hud);
    static bool IsFirstClear();

    static void Describe(auto& d) {
        d.Field("screenColorChanger", &BossClearActor::screenColorChanger);
        d.Field("sfxShake", &BossClearActor::sfxShake);
        d.Field("sfxExplosion", &BossClearActor::sfxExplosion);
        d.Field("sfxPlimstone", &BossClearActor::sfxPlimstone);
    }

    Ref<ScreenColorChanger> screenColorChanger;
    Ref<engine::AudioSource> sfxShake, sfxExplosion, sfxPlimstone;

    Ref<GameCamera> gameCam;
    Ref<PumpkinInBoss> pumpkin;  // only for a first clear
    Ref<BossControl> boss;
    Ref<PanelGameUiBase> panelUI;
    std::vector<void (BossClearActor::*)()> actScheduler;
    int curScheduleIndex = -1;  // −1 before the first step and after the last

private:
    void OnStartFinishAttackToBoss(const EGameEvent& event);
    Routine WatchDistance(Ref<Object> attacker);
    void PlaySlowMode();
    void StopSlowMode();

    void OnCrashFinishAttackToBoss(const EGameEvent&);
    void NextStep();
    void Darken();
    void HoldBreath();
    void Burst();
    void GiveStone();
    void FadeBack();
    void End();

    bool isSlow_ = false;
};
