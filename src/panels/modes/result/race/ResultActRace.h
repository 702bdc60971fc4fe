// The ceremonies after a race. A win has pages, each a group that grows and shrinks, and a tap leads from one to the
// next.
#pragma once

#include "enginekit/animation/AnimationEndListener.h"
#include "panels/modes/result/race/LeagueWidgets.h"
#include "panels/modes/result/race/RaceRank.h"
#include "panels/modes/result/sequence/ResultActFailBase.h"
#include "panels/modes/result/widgets/ResultRewardAd.h"

class ResultActRaceClear : public ResultActBase {
public:
    static void Describe(auto& d) {
        ResultActBase::Describe(d);
        d.Field("phaseList", &ResultActRaceClear::phaseList);
        d.Field("tweenCoin", &ResultActRaceClear::tweenCoin);
        d.Field("coin", &ResultActRaceClear::coin);
        d.Field("resultReward", &ResultActRaceClear::resultReward);
        d.Field("rewardAd", &ResultActRaceClear::rewardAd);
        d.Field("tweenListButton", &ResultActRaceClear::tweenListButton);
    }

    /// How the race went, what that means, and the prizes. The first shrinks, and the others grow, as their tweens
    /// play.
    Steps::TweenList phaseList;
    Tween tweenCoin;
    Ref<ResultCoin> coin;
    Ref<ResultRewardBase> resultReward;
    Ref<ResultRewardAdBase> rewardAd;  // may be none
    Steps::TweenList tweenListButton;

protected:
    enum Page { race, meaning, prizes };

    Steps::Step PageIn(Page page) { return Steps::PageIn(phaseList.at(page)); }
    Steps::Step PageOut(Page page);
    /// The last phase, after that page.
    void AddPrizes(Page pageBefore);
};

/// The rival leaves, and the player moves up in the tournament.
class ResultActRace2Clear : public ResultActRaceClear {
public:
    void Init() override;

    static void Describe(auto& d) {
        ResultActRaceClear::Describe(d);
        d.Field("tweenListCharacter", &ResultActRace2Clear::tweenListCharacter);
        d.Field("widAssetPhase1", &ResultActRace2Clear::widAssetPhase1);
        d.Field("result", &ResultActRace2Clear::result);
        d.Field("tweenListProfile", &ResultActRace2Clear::tweenListProfile);
        d.Field("animTree", &ResultActRace2Clear::animTree);
    }

    Steps::TweenList tweenListCharacter;      // they go with the first page,
    std::vector<Ref<Object>> widAssetPhase1;  // and so do these
    Ref<ResultMyRank> result;
    Steps::TweenList tweenListProfile;
    Anim animTree;
};

/// The podium fills from the third place up. The league's table has a page only when the player has risen in it.
class ResultActRace5Clear : public ResultActRaceClear {
public:
    void Init() override;

    static void Describe(auto& d) {
        ResultActRaceClear::Describe(d);
        d.Field("tweenPosListCharacter", &ResultActRace5Clear::tweenPosListCharacter);
        d.Field("shadowList", &ResultActRace5Clear::shadowList);
        d.Field("myRank", &ResultActRace5Clear::myRank);
        d.Field("rank", &ResultActRace5Clear::rank);
        d.Field("rankPoint", &ResultActRace5Clear::rankPoint);
        d.Field("resultGlobalRank", &ResultActRace5Clear::resultGlobalRank);
    }

    // The third place first.
    Steps::TweenList tweenPosListCharacter;
    std::vector<Ref<Object>> shadowList;
    Ref<ResultMyRank> myRank;
    Ref<RaceRankBase> rank;
    Ref<ResultRankPoint> rankPoint;
    Ref<ResultGlobalRank> resultGlobalRank;

private:
    Steps::Step Character(size_t index);
};

/// The rival drives in, and the player's cloud follows.
class ResultActRace2Fail : public ResultActBase {
public:
    void Init() override;
    void SetCharacterActive(bool enabled) { resultLight->SetActive(enabled); }

    static void Describe(auto& d) {
        ResultActBase::Describe(d);
        d.Field("resultLight", &ResultActRace2Fail::resultLight);
        d.Field("tweenListEnemy", &ResultActRace2Fail::tweenListEnemy);
        d.Field("tweenListProfile", &ResultActRace2Fail::tweenListProfile);
        d.Field("result", &ResultActRace2Fail::result);
        d.Field("coin", &ResultActRace2Fail::coin);
        d.Field("tweenCoin", &ResultActRace2Fail::tweenCoin);
        d.Field("rewardAd", &ResultActRace2Fail::rewardAd);
        d.Field("tweenListButton", &ResultActRace2Fail::tweenListButton);
    }

    Ref<ResultLight> resultLight;
    Steps::TweenList tweenListEnemy, tweenListProfile;
    Ref<ResultMyRank> result;
    Ref<ResultCoin> coin;
    Tween tweenCoin;
    Ref<ResultRewardAdBase> rewardAd;
    Steps::TweenList tweenListButton;
};

class ResultActRace5Fail : public ResultActFailBase {
public:
    void Init() override;

    static void Describe(auto& d) {
        ResultActFailBase::Describe(d);
        d.Field("myRank", &ResultActRace5Fail::myRank);
        d.Field("rank", &ResultActRace5Fail::rank);
        d.Field("rankPoint", &ResultActRace5Fail::rankPoint);
        d.Field("rewardAd", &ResultActRace5Fail::rewardAd);
    }

    Ref<ResultMyRank> myRank;
    Ref<RaceRankBase> rank;
    Ref<ResultRankPoint> rankPoint;
    Ref<ResultRewardAdBase> rewardAd;
};
