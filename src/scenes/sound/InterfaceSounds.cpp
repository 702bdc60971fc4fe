/*
 * Describes each interface sound by one row of a table, from which Load takes the templates and
 * pools of a scene and IsClick its answer. The choice of a panel's sound is separate and rests on
 * two lists of panel types. One names the panels that stay silent, the other those that open with
 * the reward sound.
 */
#include "scenes/sound/InterfaceSounds.h"

#include "enginekit/objects/ObjectPool.h"
#include "flow/tutorial/TG.h"
#include "scenes/sound/SoundManager.h"
#include "storage/ResourceAssetProvider.h"

#include <algorithm>

namespace InterfaceSounds {
namespace {

using enum SoundType;
using enum TYPE_POPUP;

// The scenes in which a sound is loaded; IsNeeded turns the value into a yes or no.
enum class Where { everywhere, lobby, tutorialStage };

struct InterfaceSound {
    SoundType type;
    const char* path;
    int copies;
    Where where = Where::everywhere;
    bool isClick = false;
};

// One row for each type: in Load, a second row would overwrite the first one's template in the
// map.
constexpr InterfaceSound All[] = {
    {LobbyRotation, "Sound/SFX/SFX_Lobby_Rotation", 6, Where::lobby},
    {ObjectButton, "Sound/SFX/SFX_ObjectButton", 1, Where::lobby, true},
    {LobbyAdvStageSelection, "Sound/SFX/SFX_LobbyAdvStageSelection", 1, Where::lobby, true},
    {HitSpinArrow, "Sound/SFX/SFX_HitSpinArrow", 7, Where::lobby},
    {ChangeChapterFocus, "Sound/SFX/SFX_ChangeChapterFocus", 6, Where::lobby},
    {TutorialClick, "Sound/SFX/SFX_TutorialClick", 1, Where::tutorialStage, true},
    {PopupOpen, "Sound/SFX/SFX_PopupOpen", 2},
    {GetKey, "Sound/SFX/SFX_GetKey", 2},
    {PopupDrop, "Sound/SFX/SFX_PopupDrop", 2},
    {PopupReward, "Sound/SFX/SFX_PopupReward", 2},
    {PopupClose, "Sound/SFX/SFX_PopupClose", 2},
    {Move, "Sound/SFX/SFX_Move", 1},
    {GetPlimstal, "Sound/SFX/SFX_GetPlimstal", 1},
    {ItemInfoOpen, "Sound/SFX/SFX_ItemInfoOpen", 3},
    {ItemInfoClose, "Sound/SFX/SFX_ItemInfoClose", 3},
    {AndroidBackButton, "Sound/SFX/SFX_AndroidBackButton", 1, Where::everywhere, true},
};

// clang-format off
constexpr TYPE_POPUP SilentPanels[] = {
    // the way in
    agreement, login, loginBan, loginBanCancelDone, loginUnregistCancelDone, loginSanctionP, loginSanctionE, loginSleep,
    loginSleepCancelDone, unregistDone, update, webview, credit,
    // the lobby
    coinShop, cubeShop, buyComplete, eventShop, packagePurchaseResult, buyCompleteEventShop, rewardSpin, gatcha,
    carCardpackResult, petCardpackResult, newLeagueOpen, stageWorld, crazyWorld,
    // a run
    gameClearShow, gameShare, gameLoadingTutorial, gameUiTutorial, gameLoadingStage, gameUiStage, gameClearStage,
    gameFailStage, gameLoadingStage10, gameUiStage10, gameLoadingCrazy, gameUiCrazy, gameFailCrazy, gameLoadingRace5,
    gameUiRace, gameClearRace5, gameFailRace5, gameLoadingRace2, gameClearRace2, gameFailRace2, gameLoadingRaceReplay,
    gameUiRaceReplay,
};

constexpr TYPE_POPUP RewardPanels[] = {
    eventsRewardConfirm, monthlyReward, achievementReward, messageReward, adRewardConfirm, randomBoxPurchaseResult,
    keyPurchaseConfirm, spinRewardConfirm, gatchaOverlapResult, advClearReward, advChapterClearReward, crazyRewardView,
    clearRewardRace5,
};
// clang-format on

bool IsNeeded(Where where, TYPE_SCENE sceneType) {
    // A lobby sound is settled here. What passes on is wanted everywhere or in the tutorial, and
    // the tutorial needs both a game scene and a running game tutorial, so TutorialClick is not
    // loaded in the lobby.
    if (where == Where::lobby) return sceneType == TYPE_SCENE::Lobby;
    return where == Where::everywhere || (SoundManager::IsGameScene(sceneType) && TG::IsInGameTutorial());
}

}  // namespace

std::map<SoundType, Ref<Object>> Load(TYPE_SCENE sceneType) {
    std::map<SoundType, Ref<Object>> templates;
    for (const InterfaceSound& sound : All) {
        // A type that is skipped gets no key, so the returned map tells what the scene has.
        if (!IsNeeded(sound.where, sceneType)) continue;
        templates[sound.type] = Zelkin::ResourceAssetProvider::Load(sound.path);
        ObjectPoolExtensions::CreatePool(templates[sound.type], sound.copies);
    }
    return templates;
}

// Looks at the whole table, whatever scene is loaded.
bool IsClick(SoundType soundType) {
    return std::ranges::any_of(All, [&](const auto& sound) { return sound.type == soundType && sound.isClick; });
}

// Silence has to be listed: a panel type added without an entry in SilentPanels will sound.
bool CanPlayingSfxPopupOpenClose(TYPE_POPUP type) {
    return std::ranges::count(SilentPanels, type) == 0;
}

// The single panels are tested first, then the reward list, and PopupOpen is left for the rest.
// Silent panels are not filtered out: coinShop gives PopupOpen here, so the caller has to ask
// CanPlayingSfxPopupOpenClose as well.
SoundType GetPopupOpenSfx(TYPE_POPUP type) {
    if (type == normalConfirm) return PopupDrop;
    if (type == adError || type == purchaseError) return Move;
    if (type == gameRetry) return GetPlimstal;
    return std::ranges::count(RewardPanels, type) > 0 ? PopupReward : PopupOpen;
}

}  // namespace InterfaceSounds
