// The results of a race: against one rival, for a place in the tournament, or against four in the league. Like the
// other results they show what the server has granted already; but no ad comes between two races.
#pragma once

#include "panels/modes/result/race/LeagueWidgets.h"
#include "panels/modes/result/race/RaceRank.h"
#include "panels/modes/result/sequence/ResultHost.h"
#include "panels/modes/share/Share.h"
#include "scenes/looks/Base3DView.h"

class PanelGameResultRace : public ResultHost {
public:
    /// With the reply to the report. `isClear`: the player has reached the finish with energy left.
    void Init(const Dict& json, bool isClear);

    /// To where the next race starts. At once, also during the ceremony.
    virtual void OnClick_Retry() = 0;
    void ShowModels() { SetModelsActive(true); }
    void HideModels() { SetModelsActive(false); }

    static void Describe(auto& d) {
        ResultHost::Describe(d);
        d.Field("btnRetry", &PanelGameResultRace::btnRetry);
        d.Field("btnShare", &PanelGameResultRace::btnShare);
        d.Field("rank", &PanelGameResultRace::rank);
        d.Field("resultCoin", &PanelGameResultRace::resultCoin);
        d.Field("rankPoint", &PanelGameResultRace::rankPoint);
    }

    Ref<engine::Button> btnRetry;
    Ref<RaceRankBase> rank;
    Ref<ResultCoin> resultCoin;
    Ref<ShareButton> btnShare;       // may be none
    Ref<ResultRankPoint> rankPoint;  // may be none

protected:
    PanelGameResultRace() : ResultHost(AdLocation::clear) {}

    void InitPanel() override;
    void GoToLobby() override;
    bool canShowInterstitial() const override { return false; }
    void LeaveForReady(bool& note);

    /// The name of the place, for a shared picture.
    virtual std::string placeName() const { return "--"; }
    virtual std::vector<Ref<Base3DView>> models() const = 0;
    virtual void InitModels() = 0;
    /// What only one of the results shows.
    virtual void InitResult(const Dict&) {}

private:
    void Fill(const Dict& json, bool isClear);
    void InitRankPoint(const Dict& json);
    void SetModelsActive(bool active);
};

class PanelGameResultRace2 : public PanelGameResultRace {
public:
    void OnClick_Retry() override;

    static void Describe(auto& d) {
        PanelGameResultRace::Describe(d);
        d.Field("plimboList", &PanelGameResultRace2::plimboList);
        d.Field("petList", &PanelGameResultRace2::petList);
        d.Field("result", &PanelGameResultRace2::result);
    }

    // The player's come first.
    std::vector<Ref<Character3DView>> plimboList;
    std::vector<Ref<Pet3DView>> petList;
    Ref<ResultMyRank> result;

protected:
    PanelGameResultRace2(std::string myClip, std::string rivalsClip) : myClip_(myClip), rivalsClip_(rivalsClip) {}

    std::vector<Ref<Base3DView>> models() const override;
    void InitModels() override;
    void InitResult(const Dict&) override;

private:
    void InitPlimbos(const std::vector<const DUser*>& racers);
    void InitPets(const std::vector<const DUser*>& racers);

    std::string myClip_, rivalsClip_;
};

class PanelGameResultRace5 : public PanelGameResultRace {
public:
    void OnClick_Retry() override;

    static void Describe(auto& d) {
        PanelGameResultRace::Describe(d);
        d.Field("myRank", &PanelGameResultRace5::myRank);
        d.Field("podiumLightList", &PanelGameResultRace5::podiumLightList);
        d.Field("characterViewList", &PanelGameResultRace5::characterViewList);
    }

    Ref<ResultMyRank> myRank;
    std::vector<Ref<Object>> podiumLightList;  // the first place first
    std::vector<Ref<Character3DView>> characterViewList;

protected:
    std::string placeName() const override;
    std::vector<Ref<Base3DView>> models() const override;
    void InitModels() override;
    void InitResult(const Dict&) override;

    virtual std::vector<int> GetModelIdListByRankOrder() const = 0;
    virtual void SetCharacterAni() = 0;
};
