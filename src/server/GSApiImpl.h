// The game server as the client sees it: one operation for each request. `GSApi::impl()` is the one in use.
// This base answers four of them with an empty reply, and the others not at all.
#pragma once

#include "Common.h"
#include "model/enums/Screens.h"

#include <string>

// Lists what a client can ask of a server as virtual functions with default bodies, so that a
// server overrides just the operations it serves. A request usually takes its parameters in a
// `DRequestParam`, and is answered through one of two callbacks instead of a return value. The few
// operations without callbacks are plain notices.
class DRequestParam;

// Callbacks come by value and parameters by reference. A server that answers after the call has
// returned can keep the former, but must copy what it still needs of the latter.
class GSApiImpl {
public:
    /// A request that has nothing to tell gets an empty dictionary.
    using OnSuccess = Delegate<void(const Dict& reply)>;
    using OnError = Delegate<void(TYPE_ERROR_MSG)>;
    using OnErrorCode = Delegate<void(int code)>;

    // Virtual because `GSApi::Use` owns a server as a `std::unique_ptr<GSApiImpl>` and destroys it
    // through this base.
    virtual ~GSApiImpl() = default;

    // Reports.
    virtual void UnlockAllStage(OnSuccess onSuccess, OnError) { onSuccess(Dict()); }
    virtual void Ping(const DRequestParam&) {}
    // This default answers before the call returns, so whatever `onSuccess` relies on must be
    // ready when the request is made.
    virtual void ReportLog(const DRequestParam&, OnSuccess onSuccess, OnError) { onSuccess(Dict()); }
    virtual void ReportRedisLog(const std::string& /*uid*/, const std::string& /*cate*/, const Dict& /*data*/) {}
    // `GSApiLocal` overrides this one, and leaves the other three default answers as they are.
    virtual void ReportWatchAd(const DRequestParam&, OnSuccess onSuccess, OnError) { onSuccess(Dict()); }
    virtual void ReportPromotion(const DRequestParam&, OnSuccess onSuccess, OnError) { onSuccess(Dict()); }

    // Account and profile.
    virtual void GetResources(const DRequestParam&, OnSuccess, OnError) {}
    // The first step of a sign-in: on the device it loads the records that later requests work on.
    virtual void CheckAccounts(const DRequestParam&, OnSuccess, OnError) {}
    // The second step, which makes the player's record in the client.
    virtual void InitAccount(const DRequestParam&, OnSuccess, OnError) {}
    virtual void ExitApp() {}
    virtual void Unregist(OnSuccess, OnError) {}
    virtual void UnregistCancel(const DRequestParam&, OnSuccess, OnError) {}
    virtual void SleepCancel(const DRequestParam&, OnSuccess, OnError) {}
    // On the device "sms", "push" and "public" are each optional, and a flag left out keeps its
    // value.
    virtual void ChangeAlarmStatus(const DRequestParam&, OnSuccess, OnError) {}
    virtual void ChangeCharacter(const DRequestParam&, OnSuccess, OnError) {}
    virtual void ChangeNickname(const DRequestParam&, OnSuccess, OnError) {}

    // Friends.
    virtual void GetFriends(const DRequestParam&, OnSuccess, OnError) {}
    // `GSApiLocal` overrides none of the friend operations, so with that server neither callback
    // is called.
    virtual void InvateFriends(const DRequestParam&, OnSuccess, OnError) {}
    virtual void SendKey(const DRequestParam&, OnSuccess, OnError) {}
    virtual void AskKey(const DRequestParam&, OnSuccess, OnError) {}

    // Lobbies.
    virtual void GetGameLobby(const DRequestParam&, OnSuccess, OnError) {}
    virtual void GetCrazyLobby(const DRequestParam&, OnSuccess, OnError) {}
    // On the device the dictionary of the answer is empty: the keys have reached the client's
    // records by the time `onSuccess` runs.
    virtual void GetKeyStatus(OnSuccess, OnError) {}

    // Shops.
    virtual void GetCubeShopProducts(OnSuccess, OnError) {}
    virtual void GetCoinShopProducts(OnSuccess, OnError) {}
    virtual void GetEventShopProducts(OnSuccess, OnError) {}
    virtual void GetGatchaShopProducts(OnSuccess, OnError) {}
    virtual void BuyKey(const DRequestParam&, OnSuccess, OnError) {}
    virtual void BuyGatcha(const DRequestParam&, OnSuccess, OnError) {}
    virtual void BuyEvent(const DRequestParam&, OnSuccess, OnError) {}
    virtual void BuyCoin(const DRequestParam&, OnSuccess, OnError) {}
    virtual void BuyCoinAmount(const DRequestParam&, OnSuccess, OnError) {}
    virtual void BuyRevive(const DRequestParam&, OnSuccess, OnError) {}
    virtual void BuyRetryCrazyMode(const DRequestParam&, OnSuccess, OnError) {}
    // Reports failure as a number and not as a `TYPE_ERROR_MSG`, so an override has to take
    // `OnErrorCode`.
    virtual void VerifyCoupon(const DRequestParam&, OnSuccess, OnErrorCode) {}

    // Adventure and crazy mode.
    virtual void PrepareAdventureMode(const DRequestParam&, OnSuccess, OnError) {}
    // `GSApiLocal` ignores the flag and serves a tutorial like any other start.
    virtual void StartAdventureMode(bool /*isTutorial*/, const DRequestParam&, OnSuccess, OnError) {}
    // `isClear` decides which parameters are read. On the device a clear needs "stage", "score",
    // "time", "coin", "star" and "mission", a failure just "stage" and "coin".
    virtual void ReportAdventureModeResult(bool /*isClear*/, const DRequestParam&, OnSuccess, OnError) {}
    virtual void PrepareCrazyMode(const DRequestParam&, OnSuccess, OnError) {}
    virtual void StartCrazyMode(const DRequestParam&, OnSuccess, OnError) {}
    virtual void ReportCrazyModeResult(bool /*isClear*/, const DRequestParam&, OnSuccess, OnError) {}

    // Races: two cars in the tournament, five in the league.
    virtual void PrepareRace2Mode(OnSuccess, OnError) {}
    // The answer may come in a later frame, when race data has to be downloaded first. The same
    // goes for `StartRace5Mode`.
    virtual void StartRace2Mode(const DRequestParam&, OnSuccess, OnError) {}
    virtual void ReportRace2ModeResult(const DRequestParam&, OnSuccess, OnError) {}
    virtual void PrepareRace5Mode(OnSuccess, OnError) {}
    virtual void StartRace5Mode(const DRequestParam&, OnSuccess, OnError) {}
    virtual void ReportRace5ModeResult(const DRequestParam&, OnSuccess, OnError) {}
    virtual void GetRaceReplay(const DRequestParam&, OnSuccess, OnError) {}
    virtual void GetRaceRecords(OnSuccess, OnError) {}
    virtual void GetRaceRanks(OnSuccess, OnError) {}

    // Things to claim.
    virtual void ClaimEventRewards(OnSuccess, OnError) {}
    virtual void ClaimSpinRewards(OnSuccess, OnError) {}
    virtual void ClaimPotRewards(OnSuccess, OnError) {}
    virtual void ClaimCollectionRewards(const DRequestParam&, OnSuccess, OnError) {}
    virtual void GetQuestProgress(const DRequestParam&, OnSuccess, OnError) {}
    virtual void ClaimQuestRewards(const DRequestParam&, OnSuccess, OnError) {}
    virtual void GetMailList(OnSuccess, OnError) {}
    virtual void ReadMail(const DRequestParam&, OnSuccess, OnError) {}

    // Has no callbacks. On the device it deletes the files, while the records in memory stay.
    virtual void ClearUserData() {}
};
