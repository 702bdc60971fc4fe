// The kinds of panel. A panel is opened by its kind; `Constants::PANELS` says where its template lies.
#pragma once

#include "engine/base/Enum.h"

// clang-format off
NAMED_ENUM(TYPE_POPUP,
    none, commonBlockTransparent, commonBlockBlack, commonError, commonLoading, commonLoadingMini, commonLoadingStore,
    commonLoadingAd, commonNoticeMessage, commonSocialMessage, agreement, agreementPush, agreementOk, login, loginBan,
    loginBanCancelDone, loginUnregist, loginUnregistCancelDone, loginSanctionP, loginSanctionE, loginSleep,
    loginSleepCancelDone, unregist, unregistDone, selectAccount, update, exitApp, webview, LanguageSelection, credit,
    nickname, coupon, SocialLoginConfirm, ReviewInduction, GameCenterInduction, normalConfirm,
    openExternalBrowserConfirm, setting, notice, events, eventsRewardConfirm, monthlyReward, promotion, promotionReward,
    achievement, achievementReward, skillRewardItem, ItemInfo, friends, friendInfo, message, messageReward,
    invitationConfirm, keyAsk, keyRequestConfirm, keySendConfirm, adRewardConfirm, adError, WarnGuestPay, purchaseError,
    needCoin, needCube, needBlackCube, buyConfirm, coinShop, cubeShop, buyComplete, eventShop, packagePurchaseConfirm,
    overlapPurchaseConfirm, packagePurchaseResult, buyCompleteEventShop, randomBoxPurchaseResult, batteryNormal,
    batteryCrazy, batteryRace, keyPurchaseConfirm, rewardSpin, spinRewardConfirm, gatcha, gatchaOverlapResult,
    carCardpackResult, petCardpackResult, invenPlimbo, invenPet, invenReward, advClearReward, advChapterClearReward,
    crazyRewardPreview, crazyRewardView, newLeagueOpen, leagueRestart, leagueReward, gameRaceRank, stageWorld,
    crazyWorld, lobbyTutorial, gameReadyStage, gameReadyCrazy, gameReadyRace5, gameReadyRace5B, gameReadyRace2,
    gameReadyRace2B, gameTutorial, inGameTutorialMessage, inGameTutorialAction, gameExitConfirm, gameRetry,
    gameRollbackConfirm, gameClearShow, gameShare, gameLoadingTutorial, gameUiTutorial, gameLoadingStage,
    gamePauseStage, gameUiStage, gameClearStage, gameFailStage, gameLoadingStage10, gameUiStage10, UpdateSoon,
    gameLoadingCrazy, gamePauseCrazy, gameUiCrazy, gameClearCrazy, gameFailCrazy, crazyContinue, gameLoadingRace5,
    gamePauseRace, gameUiRace, gameClearRace5, gameFailRace5, clearRewardRace5, gameLoadingRace2, gameClearRace2,
    gameFailRace2, SendRace2Msg, gameLoadingRaceReplay, gameUiRaceReplay, selectAccountConfirm, clearRewardRace2,
    leagueRewardB);
// clang-format on
