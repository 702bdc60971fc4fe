// The game server on the device. It answers inside the call (only a race start may wait for a download), and refuses
// with `badRequest`, having changed nothing.
// This class is only the frame round a request: rules/ decides, state/ stores, `ClientRecords` tells the client.
//
// What belongs to the server but is no member of this class:
//     balance/     `Balance::` constants and tables (`PROD_CUBE_SID`); `GameTables` with `LoadFB`
//     rules/       `AddReward`, `SetLuckyRewards`, `CheckKeys`, `CheckBoost`, `GetCarInfo`, `IncrQuestScore`...
//     Ghosts.h     the race database, `CheckRaceData` and `UploadGhost`
//     state/       `UAccountData` and its three companions; their `Load`, `Save` and `Clear` are in `PlayerFiles`
//     Records.h    `CReward` and the other plain records
#pragma once

#include "model/CheckedPtr.h"
#include "server/GSApiImpl.h"
#include "server/rules/ServerRequest.h"
#include "server/state/PlayerFiles.h"

#include <array>
#include <functional>
#include <source_location>

struct DReward;

class GSApiLocal : public GSApiImpl, public engine::Tracked {
public:
    /// Reads the game table, once a run, and the state files. Throws when that fails; requests are then refused.
    void Init();
    /// The part of `Init` after the game table. Records that are newer than their files, as after a full disk, stay.
    void InitData();
    /// For when somebody else has replaced the state files. What was not saved is dropped.
    void ReloadData();
    /// Deletes the state files. The records stay until they are read again, and a save before that brings them back.
    void ClearUserData() override;
    /// For whoever copies the state files: see `PlayerFiles::Unsaved`.
    std::map<std::string, std::string> UnsavedFiles() const { return files_.Unsaved(); }

    // Account and profile. Signing in is `CheckAccounts`, then `InitAccount`.
    void GetResources(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void CheckAccounts(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void InitAccount(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void ExitApp() override;
    void ChangeAlarmStatus(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void ChangeCharacter(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void ChangeNickname(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;

    // An account on the device cannot be closed, does not fall asleep and gets no mail.
    void Unregist(OnSuccess, OnError onError) override { Refuse(onError); }
    void UnregistCancel(const DRequestParam&, OnSuccess, OnError onError) override { Refuse(onError); }
    void SleepCancel(const DRequestParam&, OnSuccess, OnError onError) override { Refuse(onError); }
    void GetMailList(OnSuccess, OnError onError) override { Refuse(onError); }
    void ReadMail(const DRequestParam&, OnSuccess, OnError onError) override { Refuse(onError); }

    // Lobbies.
    void GetGameLobby(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void GetCrazyLobby(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;

    // Keys.
    void GetKeyStatus(OnSuccess onSuccess, OnError onError) override;
    void BuyKey(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;

    // Adventure.
    void PrepareAdventureMode(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void StartAdventureMode(bool isTutorial, const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void ReportAdventureModeResult(bool isClear, const DRequestParam& rp, OnSuccess onSuccess,
                                   OnError onError) override;

    // Crazy mode.
    void PrepareCrazyMode(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void StartCrazyMode(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void ReportCrazyModeResult(bool isClear, const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;

    // Races. A start is refused while another is still waiting for the race data. Past races are not kept.
    void PrepareRace2Mode(OnSuccess onSuccess, OnError onError) override;
    void StartRace2Mode(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void ReportRace2ModeResult(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void PrepareRace5Mode(OnSuccess onSuccess, OnError onError) override;
    void StartRace5Mode(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void ReportRace5ModeResult(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void GetRaceRanks(OnSuccess onSuccess, OnError onError) override;
    void GetRaceReplay(const DRequestParam&, OnSuccess, OnError onError) override { Refuse(onError); }
    void GetRaceRecords(OnSuccess, OnError onError) override { Refuse(onError); }
    /// Closes a league week that has ended, as the lobby would.
    void GetRaceRewards(OnSuccess onSuccess, OnError onError);

    // Shops.
    void GetCubeShopProducts(OnSuccess onSuccess, OnError onError) override;
    void GetCoinShopProducts(OnSuccess onSuccess, OnError onError) override;
    void GetEventShopProducts(OnSuccess onSuccess, OnError onError) override;
    void GetGatchaShopProducts(OnSuccess onSuccess, OnError onError) override;
    void BuyGatcha(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void BuyEvent(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void BuyCoin(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void BuyCoinAmount(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void BuyRevive(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void BuyRetryCrazyMode(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;

    // Things to claim.
    void ClaimEventRewards(OnSuccess onSuccess, OnError onError) override;
    void ClaimSpinRewards(OnSuccess onSuccess, OnError onError) override;
    void ClaimPotRewards(OnSuccess onSuccess, OnError onError) override;
    void ClaimCollectionRewards(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void ReportWatchAd(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void VerifyCoupon(const DRequestParam& rp, OnSuccess onSuccess, OnErrorCode onError) override;

    // Quests.
    void GetQuestProgress(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void ClaimQuestRewards(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;

    // Plain calls.
    /// See `AccountRules::GetAccountInfo`.
    static std::array<int, 7> GetAccountInfo(std::string_view data);
    /// 0 while no account is loaded.
    int GetLastClearedStage() const { return player_ ? player_->uAccountData.stage : 0; }
    /// Grants the reward of the event's step, and gives it as the ladder lists it. None when there is none to claim.
    CheckedPtr<DReward> ClaimEventRewards_Direct();
    /// Grants the pack of cubes ("pcode") that the store has sold.
    void BuyCube(const DRequestParam& rp);
    /// Grants any product of the store, for a payment that went through when no shop was waiting for it.
    void GrantPurchase(const std::string& sid);
    /// Notes a one-time pack that the store has restored.
    void ForcePurchase(const std::string& sid);
    Dict GetProdPackNoAds() const;

    // For the panels of the races.
    static constexpr int Current = -1;  // as a league or a step: the player's
    std::optional<CReward> GetLeagueRankReward(int rank, int league = Current) const;
    std::string GetLeagueTitle(int league = Current) const;
    std::string GetLeagueIcon(int league = Current) const;
    /// From the player's league: 1 is up, -1 down.
    int GetLeagueMove(int finalRank) const;
    bool CanLeagueUp(int league = Current) const;
    bool CanLeagueDown(int league = Current) const;
    std::string GetTournamentTitle(int step = Current) const;

    // Behind the test buttons.
    void Test_IncrMoney();
    void Test_IncrItem();
    void Test_UnlockCars();
    void Test_UnlockPets();
    void Test_UnlockStages(int stage);
    void Test_UnlockCar(int pid);
    void Test_UnlockPet(int pid);
    /// A change that nobody waits for an answer to.
    void Edit(const std::function<void(PlayerData&)>& change);

private:
    /// An error, as for a parameter that is no number, refuses the request.
    using Rule = std::function<Reply(ServerRequest&)>;

    enum class Shape {
        full,      // saves, then answers through `ClientRecords::FlushRequest`
        readOnly,  // the same without saving
        direct,    // saves, then only calls back
        quiet,     // only calls back
    };

    void Serve(Shape shape, const OnSuccess& onSuccess, const OnError& onError, const Rule& rule,
               std::source_location caller = std::source_location::current());
    /// Serves once the race data is up to date, which may be in a later frame: the rule has to own what it reads.
    void ServeWithRaceData(const OnSuccess& onSuccess, const OnError& onError, Rule rule);
    int LeagueOrOwn(int league) const;
    void Refuse(const OnError& onError);
    /// With the keys brought up to date. None as long as `Init` has not succeeded.
    /// Each request has its own list of cleared quests, so there is no `ResetClearedQuest` to call.
    std::optional<ServerRequest> PrepareRequest();
    /// Saves the state files and shows the client the account. A full disk is reported and stops nobody from playing:
    /// the next save that succeeds makes up for it.
    void UpdateAccountData();
    /// For when the program may never come back: makes up for a save that failed, and renews the spare files.
    void SecureFiles();
    void OnBackground(bool leaves);

    bool isLoadedFB_ = false;  // the game table has been tried
    std::optional<GameTables> tables_;
    CAccountData cAccountData_;
    std::optional<PlayerData> player_;
    PlayerFiles files_;
    bool hasToldOfFailedSave_ = false;
    OfferCache offers_;
    bool isRaceStartPending_ = false;
};
