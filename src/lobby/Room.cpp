/*
 * Registers the lobby's component types with the engine, grouped as scene, openers, badge checkers
 * and buttons. `BadgeChecker` and `NoticeObjectButton` are abstract, so the lists name concrete
 * subclasses instead.
 */
#include "Rooms.h"
#include "lobby/badges/BadgeCheckers.h"
#include "lobby/buttons/GatchaObjButton.h"
#include "lobby/buttons/LobbyBattery.h"
#include "lobby/buttons/LobbyBtnAnimation.h"
#include "lobby/buttons/NoticeObjectButton.h"
#include "lobby/openers/DailyOpeners.h"
#include "lobby/openers/LeagueOpeners.h"
#include "lobby/openers/PanelReviewInduction.h"
#include "lobby/scene/LobbyStartUp.h"
#include "lobby/scene/LobbyTouches.h"
#include "lobby/scene/SceneLobby.h"

void Rooms::Lobby() {
    engine::RegisterComponents<SceneLobby, LobbyStartUp, LobbyTouches>();
    engine::RegisterComponents<LobbyAttendOpener, LobbyEventRewardChecker, LobbyNoticeOpener, LobbyLeagueRewardOpener,
                               LobbyLeagueRestartOpener, PanelReviewInduction>();
    engine::RegisterComponents<NewAchievementChecker, NewCompletedCollectionChecker, NewLuckySpinChecker,
                               RaceChallengeChecker, NewFreeEventShopItemChecker>();
    engine::RegisterComponents<ObjectButton, GatchaObjButton, LobbyBtnAnimation, LobbyBattery>();
    // These differ from one another only in the event they listen to, which their template
    // argument fixes. Each must still be named here, since registering `ObjectButton` names that
    // type alone.
    engine::RegisterComponents<AchievementObjButton, InvenPlimboObjButton, InvenPetObjButton, LuckySpinObjButton,
                               EventShopObjButton>();
}
