// What tells the player of the league's change of week, from the values that `ReadLeagueNews` has put into `G`. Each
// notes, once it stands, that it has been seen this week.
// Here are PanelLeagueReward, PanelLeagueRestartInfo and PanelOpenNewLeague.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/common/PlainPanel.h"

/// The last week's points and place, and the reward, which the server has granted already.
class PanelLeagueReward : public BasePanel {
public:
    /// `onClose` runs once, when the player is done with the reward too.
    void Init(Action onClose);
    void Close() override;
    void OnClick_Close() override;

    static void Describe(auto& d) {
        using Self = PanelLeagueReward;
        BasePanel::Describe(d);
        d.Field("imgTrophy", &Self::imgTrophy);
        d.Field("widReward", &Self::widReward);
        d.Field("sprReward", &Self::sprReward);
        d.Field("lblAmount", &Self::lblAmount);
        d.Field("widNoReward", &Self::widNoReward);
        d.Field("lblPoint", &Self::lblPoint);
        d.Field("lblRank", &Self::lblRank);
    }

    Ref<engine::Sprite> imgTrophy, sprReward;
    Ref<Object> widReward, widNoReward;
    Ref<engine::Label> lblAmount, lblPoint, lblRank;

protected:
    void InitPanel() override;

private:
    Action onClose_;
};

/// The new week's league, and whether that is up or down.
class PanelLeagueRestartInfo : public BasePanel {
public:
    /// One of the two runs, once the panel begins to close. The back key closes it like the cross.
    void Init(Action onClick_PlayRace, Action onClick_Close);
    void Close() override { Leave(onClick_Close_); }
    void OnClick_GoToPlayRace() { Leave(onClick_PlayRace_); }

    static void Describe(auto& d) {
        using Self = PanelLeagueRestartInfo;
        BasePanel::Describe(d);
        d.Field("btnGoToPlayRaceNoReward", &Self::btnGoToPlayRaceNoReward);
        d.Field("widLeagueUp", &Self::widLeagueUp);
        d.Field("widLeagueHold", &Self::widLeagueHold);
        d.Field("widLeagueDown", &Self::widLeagueDown);
        d.Field("lblHold", &Self::lblHold);
        d.Field("imgTrophyOld", &Self::imgTrophyOld);
        d.Field("imgTrophyNew", &Self::imgTrophyNew);
    }

    Ref<engine::Button> btnGoToPlayRaceNoReward;
    Ref<Object> widLeagueUp, widLeagueHold, widLeagueDown;
    Ref<engine::Label> lblHold;
    std::vector<Ref<engine::Sprite>> imgTrophyOld, imgTrophyNew;

protected:
    void InitPanel() override;

private:
    void Leave(const Action& next);

    Action onClick_PlayRace_, onClick_Close_;
};

/// One league's name and trophy. Nothing opens it yet.
class PanelOpenNewLeague : public PlainPanel {
public:
    void Init(int leagueID);

    static void Describe(auto& d) {
        PlainPanel::Describe(d);
        d.Field("lblLeagueName", &PanelOpenNewLeague::lblLeagueName);
        d.Field("trophyList", &PanelOpenNewLeague::trophyList);
    }

    Ref<engine::Label> lblLeagueName;
    std::vector<Ref<Object>> trophyList;  // from the lowest league up

protected:
    void InitPanel() override;
};
