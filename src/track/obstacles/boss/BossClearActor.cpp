/*
 * Runs the finale of a boss stage from two events. The start of the finishing attack slows the
 * game and starts WatchDistance, which restores the speed once the attacker has come near. The
 * crash ends the slow motion, blocks input popups and takes the first step of the act. Each step
 * then hands over to NextStep through a callback or a delay, until End resets the index and
 * announces that the act is over. Init has to run first, as it stores the boss, camera and HUD and
 * builds the list of steps.
 */
#include "track/obstacles/boss/BossClearActor.h"

#include "engine/animation/Tweens.h"
#include "engine/audio/AudioSource.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"
#include "scenes/camera/GameCamera.h"
#include "scenes/looks/ScreenColorChanger.h"
#include "scenes/sound/SoundManager.h"
#include "storage/ResourceAssetProvider.h"
#include "track/obstacles/boss/BossControl.h"
#include "track/obstacles/boss/PumpkinInBoss.h"
#include "ui/PopupControl.h"
#include "ui/ingame/hud/PanelGameUiBase.h"

namespace {

constexpr char SlowModeTween[] = "BossClearActor_PlaySlowMode";

}  // namespace

void BossClearActor::Init(Ref<BossControl> stageBoss, Ref<GameCamera> camera, Ref<PanelGameUiBase> hud) {
    using Self = BossClearActor;
    boss = stageBoss;
    gameCam = camera;
    panelUI = hud;
    G.ED->AddEventListener(PlimboEventType::START_FINISH_ATTACK_TO_BOSS, this, &Self::OnStartFinishAttackToBoss);
    G.ED->AddEventListener(PlimboEventType::CRASH_FINISH_ATTACK_TO_BOSS, this, &Self::OnCrashFinishAttackToBoss);

    // The order here is the order of the act. The fourth step is chosen now, by the same test that
    // loads the pumpkin below, so GiveStone is in the list only when there is a pumpkin for it to
    // show.
    actScheduler = {&Self::Darken, &Self::HoldBreath, &Self::Burst,
                    IsFirstClear() ? &Self::GiveStone : &Self::FadeBack};
    if (IsFirstClear()) {
        pumpkin = Zelkin::ResourceAssetProvider::Load("Game/AdventureBoss/PumpkinInBoss")
                      ->Instantiate()
                      ->Get<PumpkinInBoss>();
        pumpkin->Init(boss->GetPosForFinalClearAct());
    }
    screenColorChanger->Init();
}

bool BossClearActor::IsFirstClear() {
    return G.stageId == G.ME->lastUnlockStageID();
}

// Slow motion

void BossClearActor::OnStartFinishAttackToBoss(const EGameEvent& event) {
    // The slow mode has to be on before the routine starts, because the routine's loop runs only
    // while isSlow_ is set.
    PlaySlowMode();
    StartRoutine(WatchDistance(event.trans));
}

// Ends the slow motion when 30% of the first distance is left: an attack begun 20 units away gets
// its speed back at 6. Height is left out, so an attacker high above the boss counts as near. If
// the crash comes first, isSlow_ is already false and the loop ends.
Routine BossClearActor::WatchDistance(Ref<Object> attacker) {
    auto distance = [&] { return glm::length(engine::WithY(attacker->position() - boss->object().position(), 0)); };
    const float goal = distance() * 0.3f;
    while (isSlow_ && distance() > goal) co_await engine::NextFrame();
    StopSlowMode();
}

void BossClearActor::PlaySlowMode() {
    isSlow_ = true;
    SoundManager::instance().FadeOutBgm();
    engine::Tween::Stop(this, SlowModeTween);
    engine::Tweens::FromTo(this, 1.f, 0.2f, 1.5f, [](float scale) { Game.SetTimeScale(scale); })
        .SetEase(engine::Ease::outQuint)
        .SetName(SlowModeTween);
}

void BossClearActor::StopSlowMode() {
    // Both the watch and the crash call this, in either order. The exchange lets only the first
    // call through, so the music fades in once for each slow mode.
    if (!std::exchange(isSlow_, false)) return;
    SoundManager::instance().FadeInBgm();
    // The crash may come within the tween's 1.5 seconds. Left running, the tween would overwrite
    // the scale of 1 set below.
    engine::Tween::Stop(this, SlowModeTween);
    Game.SetTimeScale(1);
}

// The act

void BossClearActor::OnCrashFinishAttackToBoss(const EGameEvent&) {
    StopSlowMode();  // after a missile the car comes no nearer
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    NextStep();
}

void BossClearActor::NextStep() {
    (this->*actScheduler.at(++curScheduleIndex))();
}

void BossClearActor::Darken() {
    panelUI->Hide();
    gameCam->SetFollowTarget(nullptr, TYPE_CAMERA_TARGET::actor);
    boss->RotateTo(gameCam->object().position());  // all that can be seen of him soon are his eyes
    boss->SetBrightness(1, 0.1f, 2, engine::Ease::linear);
    // The shake and its sound have no end of their own here; Burst stops both.
    gameCam->PlayShakingUnaffectedly();
    sfxShake->Play();
    gameCam->FocusTo(boss->GetPosForFinalClearAct(), -0.5f, 2, engine::Ease::inOutSine,
                     {this, &BossClearActor::NextStep});
}

void BossClearActor::HoldBreath() {
    After(engine::Seconds(0.8), {this, &BossClearActor::NextStep});
}

void BossClearActor::Burst() {
    gameCam->StopShakingUnaffectedly();
    sfxShake->Stop();
    boss->SetWhite();
    gameCam->FocusTo(boss->GetPosForFinalClearAct(), 20, 0.25f, engine::Ease::outBack);
    sfxExplosion->Play();
    // Runs when the screen has turned fully white, so the boss disappears behind the flash and not
    // in plain sight.
    auto vanish = [this] {
        boss->Hide();
        After(engine::Seconds(1), {this, &BossClearActor::NextStep});
    };
    screenColorChanger->SetWhite(0, 1, 0.1f, engine::Ease::outCubic, {this, vanish});
}

// The flash dips from 1 to 0.5 and returns to 1, 0.15 seconds each way, while the scale tween runs
// beside it. Only the scale tween's end leads on, to the pumpkin's clip and then to End.
void BossClearActor::GiveStone() {
    pumpkin->Show();
    auto brighten = [this] { screenColorChanger->TweenAlpha(0.5f, 1, 0.15f, engine::Ease::linear); };
    screenColorChanger->TweenAlpha(1, 0.5f, 0.15f, engine::Ease::linear, {this, brighten});
    sfxPlimstone->Play();
    screenColorChanger->TweenScale(0.3f, {this, [this] {
                                              pumpkin->PlayPlimboStoneGetAct({this, &BossClearActor::End});
                                          }});
}

void BossClearActor::FadeBack() {
    screenColorChanger->TweenAlpha(1, 0, 0.15f, engine::Ease::linear, {this, &BossClearActor::End});
}

void BossClearActor::End() {
    // Back to −1 before the event goes out, so a listener already finds the act finished. The
    // popup opened at the crash closes last.
    curScheduleIndex = -1;
    G.DispatchEvent(EventCreator::EndBossClearAct());
    PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
}
