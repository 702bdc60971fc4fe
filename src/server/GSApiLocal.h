// The game server on the device. It answers inside the call, and refuses with `badRequest`, having changed nothing.
// This class is only the frame round a request: rules/ decides, state/ stores, `ClientRecords` tells the client.
//
// What belongs to the server but is no member of this class:
//     balance/     `Balance::` constants and tables (`PROD_CUBE_SID`); `GameTables` with `LoadFB`
//     rules/       `AddReward`, `SetLuckyRewards`, `CheckKeys`, `CheckBoost`, `GetCarInfo`, `IncrQuestScore`...
//     state/       `UAccountData` and its three companions; their `Load`, `Save` and `Clear` are in `PlayerFiles`
//     Records.h    `CReward` and the other plain records
#pragma once

#include "StandIn.h"
#include "server/GSApiImpl.h"
#include "server/rules/ServerRequest.h"
#include "server/state/PlayerFiles.h"

#include <array>
#include <functional>

class GSApiLocal : public GSApiImpl {
public:
    /// Reads the game table, once a run, and the state files. Throws when that fails; requests are then refused.
    void Init();
    /// The part of `Init` after the game table.
    void InitData();
    /// For when somebody else has replaced the state files. What was not saved is dropped.
    void ReloadData();
    /// Deletes the state files. The records stay until they are read again, and a save before that brings them back.
    void ClearUserData() override;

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

    // Keys.
    void GetKeyStatus(OnSuccess onSuccess, OnError onError) override;
    void BuyKey(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;

    // Adventure.
    void PrepareAdventureMode(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void StartAdventureMode(bool isTutorial, const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void ReportAdventureModeResult(bool isClear, const DRequestParam& rp, OnSuccess onSuccess,
                                   OnError onError) override;

    // Quests.
    void GetQuestProgress(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;
    void ClaimQuestRewards(const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override;

    // Plain calls.
    /// See `AccountRules::GetAccountInfo`.
    static std::array<int, 7> GetAccountInfo(std::string_view data);
    /// 0 while no account is loaded.
    int GetLastClearedStage() const { return player_ ? player_->uAccountData.stage : 0; }
    /// Notes a one-time pack that the store has restored. So far there is no shop whose packs it could note.
    void ForcePurchase(const std::string& /*sid*/) { StandIn("GSApiLocal.ForcePurchase"); }

    // Behind the test buttons.
    void Test_IncrMoney();
    void Test_IncrItem();
    void Test_UnlockCars();
    void Test_UnlockPets();
    void Test_UnlockStages(int stage);
    void Test_UnlockCar(int pid);
    void Test_UnlockPet(int pid);

private:
    /// May throw `FormatError`, as for a parameter that is no number: that refuses the request.
    using Rule = std::function<Reply(ServerRequest&)>;

    enum class Shape {
        full,      // saves, then answers through `ClientRecords::FlushRequest`
        readOnly,  // the same without saving
        direct,    // saves, then only calls back
        quiet,     // only calls back
    };

    void Serve(Shape shape, const OnSuccess& onSuccess, const OnError& onError, const Rule& rule);
    void Refuse(const OnError& onError);
    /// A change that nobody waits for an answer to.
    void Edit(const std::function<void(PlayerData&)>& change);
    /// With the keys brought up to date. None as long as `Init` has not succeeded.
    /// Each request has its own list of cleared quests, so there is no `ResetClearedQuest` to call.
    std::optional<ServerRequest> PrepareRequest();
    /// Shows the client the account and saves the state files. A full disk is reported and stops nobody from playing:
    /// the next save that succeeds makes up for it.
    void UpdateAccountData();

    bool isLoadedFB_ = false;  // the game table has been tried
    std::optional<GameTables> tables_;
    CAccountData cAccountData_;
    std::optional<PlayerData> player_;
    PlayerFiles files_;
};
