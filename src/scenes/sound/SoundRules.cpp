/*
 * Binds game events to sounds. Tables hold the plain pairs of cause and sound, and the ListenTo
 * methods register one listener for each row, or one that searches a table by a value in the
 * event. Rules that need a condition, a loop or a flag of the manager are written out as lambdas.
 * Once Register has returned, only the listeners remain, and they act on the manager directly.
 */
#include "scenes/sound/SoundRules.h"

#include "model/events/Payloads.h"
#include "scenes/sound/GimmickSfxRepository.h"
#include "scenes/sound/InterfaceSounds.h"
#include "scenes/sound/ObstacleSfxRepository.h"
#include "scenes/sound/SoundManager.h"

#include <functional>

namespace Cues {
namespace {

using Event = PlimboEventType;
using enum SoundType;

// The first is what happens, an event or a value that it carries; the second is the sound for it.
template <class Cause>
using Cue = std::pair<Cause, SoundType>;

// These are looked up among the scene's interface sounds, so a row whose sound is not loaded there
// logs an error each time its event comes.
constexpr Cue<Event> Interface[] = {
    {Event::ITEM_INFO_OPEN, ItemInfoOpen},
    {Event::ITEM_INFO_CLOSE, ItemInfoClose},
    {Event::CLICK_LOBBY_ADV_STAGE, LobbyAdvStageSelection},
    {Event::HIT_SPIN_ARROW, HitSpinArrow},
    {Event::CLICK_OBJECT_BUTTON, ObjectButton},
    {Event::CHANGE_CHAPTER_FOCUS, ChangeChapterFocus},
    {Event::CLICK_ANDROID_BACK_BUTTON, AndroidBackButton},
    {Event::CLICK_TUTORIAL, TutorialClick},
};

// These go to the run's bank and the car's bank, where a missing type is silent and not logged.
constexpr Cue<Event> Run[] = {
    {Event::CHECK_POINT, CheckPoint},
    {Event::CHECK_POINT_LEFT_ON, CheckPointLeftOn},
    {Event::CHECK_POINT_RIGHT_ON, CheckPointRightOn},
    {Event::ENERGY_EMPTY, OutOfGas},
    {Event::ENERGY_ONE_REMAIN, EnergyOneRemain},
    {Event::BATTERY_REVIVE_SHOW, CheckPointApper},
    {Event::CHANGE_STAGE, ScenePortal},
    {Event::PLAY_FOOT_STEP_SOUND, FootStep},
    {Event::FIRE_SIGN_RESULT, SignResult},
    {Event::FIRE_SIGN_RESULT_FANFARE, SignResultFanfare},
    {Event::START_FLYING_BY_OBSTACLE, StartFlyingByObstacle},
    {Event::IGNORE_OBSTACLE, IgnoreObstacle},
    {Event::END_CHANGING_OBSTACLE_INTO_ITEM, ObstacleToItem},
    {Event::SCORE, GettingScoreItem},
    {Event::BIG_SCORE, GettingBigScoreItem},
    {Event::COIN, GettingCoin},
    {Event::BIG_COIN, GettingBigCoin},
    {Event::BATTERY, GettingHeart},
};

// Chosen by the turn's result on TURN; TURN_NOT_FIRST uses the table below with the same results.
constexpr Cue<ACTION_RESULT> FirstTurn[] = {
    {ACTION_RESULT::bad, SignBad},
    {ACTION_RESULT::good, SignNormal},
    {ACTION_RESULT::great, SignBest},
};

constexpr Cue<ACTION_RESULT> LaterTurn[] = {
    {ACTION_RESULT::bad, SignBadNotFirst},
    {ACTION_RESULT::good, SignNormalNotFirst},
    {ACTION_RESULT::great, SignBestNotFirst},
};

// Two causes may share a sound: a wrong road and a wall both give StageFailCrash.
constexpr Cue<TYPE_GAMEOVER> GameOver[] = {
    {TYPE_GAMEOVER::wrongRoad, StageFailCrash},
    {TYPE_GAMEOVER::hitWall, StageFailCrash},
    {TYPE_GAMEOVER::falling, StageFailFall},
    {TYPE_GAMEOVER::emptyEnergy, StageFailOilEmpty},
};

constexpr Cue<ANI_SOUND_TYPE> Clip[] = {
    {ANI_SOUND_TYPE::FootStep, FootStep},
    {ANI_SOUND_TYPE::FootStep_L, FootStep_L},
    {ANI_SOUND_TYPE::FootStep_R, FootStep_R},
};

// Heard on top of the common pickup sound. An item without a row here has the common one only.
constexpr Cue<TYPE_ITEM> Pickup[] = {
    {TYPE_ITEM::shield, GettingShield},
    {TYPE_ITEM::score2x, GettingScore2X},
    {TYPE_ITEM::magnet, GettingMagnet},
    {TYPE_ITEM::giant, GettingGiant},
};

// The loop starts with the first event and is stopped by the second.
struct TimedItem {
    Event start, end;
    SoundType loop;
};

// The loops share the manager's single item slot, so the start of one replaces the loop of
// another.
constexpr TimedItem TimedItems[] = {
    {Event::START_SHIELD, Event::END_SHIELD, UsingShield},    {Event::START_GIANT, Event::END_GIANT, UsingGiant},
    {Event::START_SCORE2x, Event::END_SCORE2x, UsingScore2x}, {Event::START_MAGNET, Event::END_MAGNET, UsingMagnet},
    {Event::FEVER_START, Event::FEVER_END, UsingFever},
};

/// Nothing for a cause without a row.
template <class Cause, size_t count>
void Play(SoundManager& sound, const Cue<Cause> (&cues)[count], Cause cause) {
    // There is no break, so a cause with two rows would play both sounds.
    for (const auto& [when, type] : cues) {
        if (when == cause) sound.PlaySound_SFX_Plimbo(type);
    }
}

}  // namespace
}  // namespace Cues

template <class Payload>
void SoundRules::On(PlimboEventType type, auto rule) {
    // Captures the manager's address and a copy of the rule, not this object, which is gone when
    // Register returns.
    auto listener = [manager = &manager_, rule](const Payload& event) {
        // A rule that can be called with the manager alone is called without the event. This lets
        // member functions such as StopAllLoopingSound be passed as they are, which is why
        // std::invoke is used.
        if constexpr (std::invocable<decltype(rule), SoundManager&>) {
            std::invoke(rule, *manager);
        } else {
            rule(*manager, event);
        }
    };
    events_.AddEventListener<Payload>(type, {&manager_, listener});
}

void SoundRules::Register(SoundManager& manager, EventDispatcher& events) {
    SoundRules rules(manager, events);
    rules.ListenToScenes();
    rules.ListenToInterface();
    rules.ListenToDriving();
    rules.ListenToItems();
    rules.ListenToObstacles();
}

void SoundRules::ListenToScenes() {
    using enum PlimboEventType;
    // The type in the event decides between silence and music, but the name of the music comes
    // from the type that Init stored.
    On<ESceneEvent>(SCENE_CHANGE, [](SoundManager& sound, const auto& e) { sound.OnChangeScene(e.sceneType); });
    On(COMPLETE_INGAME_STAGE_LOAD, &SoundManager::OnCompleteInGameStageLoad);
    On<EGameEvent>(CAR_INIT, [](SoundManager& sound, const auto& e) { sound.OnPlimboInit(e.carActor); });
    On(GAME_START, &SoundManager::OnGameStart);
    // A cleared or failed run ends only the loops, and its single effects may ring out. Leaving by
    // the exit button removes all effects.
    On(INGAME_CLEAR, &SoundManager::StopAllLoopingSound);
    On(INGAME_FAIL, &SoundManager::StopAllLoopingSound);
    On(CLICK_EXIT_INGAME, &SoundManager::RemoveAllSfx);
    // Either event reads both volumes again from the user's settings, so the new value has to be
    // stored before the event is posted.
    On(CHANGE_BGM_VOLUME, &SoundManager::ReadVolumes);
    On(CHANGE_SFX_VOLUME, &SoundManager::ReadVolumes);
}

void SoundRules::ListenToInterface() {
    using enum PlimboEventType;
    using namespace InterfaceSounds;
    for (const auto& cue : Cues::Interface) {
        // The row is captured by value, as the loop variable does not outlive its turn.
        On(cue.first, [cue](SoundManager& sound) { sound.PlaySound_SFX_UI(cue.second); });
    }
    On<EUIEvent>(PLAY_SFX_UI, [](SoundManager& sound, const auto& e) { sound.PlaySound_SFX_UI(e.soundType); });
    On<EUIEvent>(START_POPUP_OPENING_TWEEN, [](SoundManager& sound, const auto& e) {
        // The popup's type decides whether it sounds at all and which opening sound it has;
        // closing has one sound for all that do.
        if (CanPlayingSfxPopupOpenClose(e.popupType)) sound.PlaySound_SFX_UI(GetPopupOpenSfx(e.popupType));
    });
    On<EUIEvent>(START_POPUP_CLOSING_TWEEN, [](SoundManager& sound, const auto& e) {
        if (CanPlayingSfxPopupOpenClose(e.popupType)) sound.PlaySound_SFX_UI(SoundType::PopupClose);
    });
}

void SoundRules::ListenToDriving() {
    using enum PlimboEventType;
    for (const auto& cue : Cues::Run) {
        On(cue.first, [cue](SoundManager& sound) { sound.PlaySound_SFX_Plimbo(cue.second); });
    }
    On<EActionEvent>(TURN, [](SoundManager& sound, const auto& e) { Cues::Play(sound, Cues::FirstTurn, e.result); });
    On<EActionEvent>(TURN_NOT_FIRST,
                     [](SoundManager& sound, const auto& e) { Cues::Play(sound, Cues::LaterTurn, e.result); });
    On<EActionEvent>(COMBO, [](SoundManager& sound, const auto& e) { sound.PlaySound_SFX_Combo(e.combo); });
    // One event serves both jumps, and its isMulti flag picks the sound.
    On<EJumpEvent>(JUMP, [](SoundManager& sound, const auto& e) {
        sound.PlaySound_SFX_Plimbo(e.isMulti ? SoundType::DoubleJump : SoundType::Jump);
    });
    On<EGameEvent>(GAME_OVER_FX,
                   [](SoundManager& sound, const auto& e) { Cues::Play(sound, Cues::GameOver, e.gameoverType); });

    // The sign is played once, while the loop lasts until PAUSE_END, which stops the loop alone.
    On(PAUSE_START, [](SoundManager& sound) {
        sound.PlaySound_SFX_Plimbo(SoundType::SignPause);
        sound.PlayLoopingSound(SoundType::Pause);
    });
    On(PAUSE_END, [](SoundManager& sound) { sound.StopLoopingSound(SoundType::Pause); });
    // The sources just started are handed to the effect player, so that EndTeleport needs no list
    // of its own. With no teleport sound in either bank the list is empty.
    On(TELEPORT_START,
       [](SoundManager& sound) { sound.effects_.StartTeleport(sound.PlaySound_SFX_Plimbo(SoundType::Teleport)); });
    On(TELEPORT_END, [](SoundManager& sound) { sound.effects_.EndTeleport(); });

    On<EGameEvent>(PLAY_ANI_SOUND,
                   [](SoundManager& sound, const auto& e) { Cues::Play(sound, Cues::Clip, e.aniSoundType); });
    On(PLAY_FOOT_STEP_LEFT_SOUND, [](SoundManager& sound) {
        // The giant step depends on the flag that START_GIANT and END_GIANT set below, and that a
        // new car clears.
        sound.PlaySound_SFX_Plimbo(sound.isGiant_ ? SoundType::FootStep_L_Giant : SoundType::FootStep_L);
    });
    On(PLAY_FOOT_STEP_RIGHT_SOUND, [](SoundManager& sound) {
        sound.PlaySound_SFX_Plimbo(sound.isGiant_ ? SoundType::FootStep_R_Giant : SoundType::FootStep_R);
    });
}

void SoundRules::ListenToItems() {
    using enum PlimboEventType;
    On<EHitItemEvent>(FIELD_ITEM, [](SoundManager& sound, const auto& e) {
        // A shield, for example, plays GettingFieldItem and then GettingShield.
        sound.PlaySound_SFX_Plimbo(SoundType::GettingFieldItem);
        Cues::Play(sound, Cues::Pickup, e.itemType);
    });
    // FEVER_START has a second listener from the table below, which starts the UsingFever loop
    // beside this single sound.
    On(FEVER_START, [](SoundManager& sound) { sound.PlaySound_SFX_Plimbo(SoundType::FeverStart); });
    for (const Cues::TimedItem& item : Cues::TimedItems) {
        On(item.start, [item](SoundManager& sound) { sound.PlayItemUsingSound(item.loop); });
        On(item.end, &SoundManager::StopItemUsingSound);
    }
    // Separate from the loop of the same event: this flag only changes which footsteps are played.
    On(START_GIANT, [](SoundManager& sound) { sound.isGiant_ = true; });
    On(END_GIANT, [](SoundManager& sound) { sound.isGiant_ = false; });
}

void SoundRules::ListenToObstacles() {
    using enum PlimboEventType;
    for (PlimboEventType type : {INIT_OBSTACLE, INIT_OBSTACLE_CONTROL}) {
        // An obstacle's sounds must be in the bank before it plays them, so they are added when it
        // announces itself. Gimmicks do the same with their own bank.
        On<EGameEvent>(type,
                       [](SoundManager&, const auto& e) { ObstacleSfxRepository::instance().AddSfx(e.soundTypeList); });
    }
    On<EGameEvent>(INIT_GIMMICK,
                   [](SoundManager&, const auto& e) { GimmickSfxRepository::instance().AddSfx(e.soundTypeList); });
    // Passes the event's trans on as the pivot; a pressed obstacle passes none.
    On<EGameEvent>(PLAY_ANI_SOUND_OBSTACLE,
                   [](SoundManager& sound, const auto& e) { sound.PlaySound_SFX_Obstacle(e.soundType, e.trans); });
    On<EHitObstacleEvent>(PRESS_OBSTACLE,
                          [](SoundManager& sound, const auto& e) { sound.PlaySound_SFX_Obstacle(e.soundType); });
    On<EHitObstacleEvent>(HIT_OBSTACLE, [](SoundManager& sound, const auto& e) {
        // An obstacle whose gfx is none makes no hit sound.
        if (e.gfx != TYPE_OBSTACLE_GFX::none) sound.PlaySound_SFX_Plimbo(SoundType::ObstacleHit);
    });
    On<EHitObstacleEvent>(CRASH_OBSTACLE, [](SoundManager& sound, const auto& e) {
        // Crashing through an obstacle sounds here only during fever.
        if (e.fever) sound.PlaySound_SFX_Plimbo(SoundType::FeverHit);
    });
}
