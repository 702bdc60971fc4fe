// The ready panels of a duel, which is a race of the tournament, and of a league race. Both cost a race key.
// Here are PanelGameReadyRace, PanelGameReadyPvp2B and PanelGameReadyPvp5B.
#pragma once

#include "model/enums/Play.h"
#include "panels/modes/ready/PanelGameReadyBase.h"

class PanelGameReadyRace : public PanelGameReadyBase {
public:
    static void Describe(auto& d) {
        PanelGameReadyBase::Describe(d);
        d.Field("lblTitle", &PanelGameReadyRace::lblTitle);
        d.Field("lblStageGoal", &PanelGameReadyRace::lblStageGoal);
    }

    Ref<engine::Label> lblTitle;
    Ref<engine::Label> lblStageGoal;  // the player's points in the league

protected:
    void InitPanel() override;
    TYPE_BATTERY GetBatteryType() const override { return TYPE_BATTERY::race; }
    void OnShow() override;
    void HandleRequestGameReady(const Dict& reply) override;
    void StartGame(const Dict& reply) override;
};

class PanelGameReadyPvp2B : public PanelGameReadyRace {
public:
    /// Right after the opening. `rtid` names the opponent to the server; empty in the tournament.
    void Init(TYPE_PVP pvpType, std::string rtid);

    static void Describe(auto& d) {
        PanelGameReadyRace::Describe(d);
        d.Field("tweenVS", &PanelGameReadyPvp2B::tweenVS);
    }

    Ref<engine::TweenScale> tweenVS;

protected:
    void InitPanel() override;
    void RequestGameReady(OnReply onReply, OnError onError) override;
    void RequestGameStart(OnReply onReply, OnError onError) override;

private:
    TYPE_PVP pvpType_{};
    std::string rtid_;
};

/// It tells its opener once whether the player has left it (true) or started.
class PanelGameReadyPvp5B : public PanelGameReadyRace {
public:
    /// Optional, right after the opening. What shows is always the player's current league.
    void SetLeague(int leagueId);

    void Close() override;
    void OnClick_Start() override;

    static void Describe(auto& d) {
        PanelGameReadyRace::Describe(d);
        d.Field("imgTrophy", &PanelGameReadyPvp5B::imgTrophy);
        d.Field("tweenTrophy", &PanelGameReadyPvp5B::tweenTrophy);
    }

    Ref<engine::Sprite> imgTrophy;
    Ref<engine::TweenScale> tweenTrophy;

protected:
    void InitPanel() override;
    void RequestGameReady(OnReply onReply, OnError onError) override;
    void HandleRequestGameReady(const Dict& reply) override;
    void RequestGameStart(OnReply onReply, OnError onError) override;

private:
    int leagueId_ = 1;
};
