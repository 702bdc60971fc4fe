// The interface that lies over all four parts of the lobby: the navigation bar with its badges, the counters, and the
// buttons in the corners.
#pragma once

#include "lobby/parts/LobbyCounters.h"
#include "lobby/parts/LobbySceneMgrBase.h"

#include <array>
#include <map>

class LobbyCommonMgr final : public LobbySceneMgrBase {
public:
    void Init(Ref<Object> uiRoot);
    void SetActive(bool enabled) override { commonRoot_->SetActive(enabled); }
    void ShowModel(bool /*isDummy*/) override {}

    bool IsNewHomeNotice() const;
    bool IsNewRaceNotice() const { return newRaceChallengeNum_ > 0; }

    void OnClick_Home() { Navigate(LobbySceneType::Home); }
    void OnClick_Stage() { Navigate(LobbySceneType::Stage); }
    void OnClick_Crazy() { Navigate(LobbySceneType::Crazy); }
    void OnClick_Race() { Navigate(LobbySceneType::Race); }
    void OnClick_PrevScene();
    void OnClick_NextScene();
    void OnClick_Setting();
    // No button calls these: the `EventButton` answers its own, and there are neither friends nor notices to show.
    void OnClick_Friends();
    void OnClick_Event();
    void OnClick_Notice();

private:
    /// One part's place on the navigation bar.
    struct Tab {
        Ref<Object> button;
        Ref<Object> marker;  // in the button's place while the part is current
        Ref<Object> badge;
    };

    void InitNavigation();
    void InitBadges();
    void InitCorners();
    void Navigate(LobbySceneType part);
    void UpdateCheckMark(LobbySceneType part);
    void UpdateBadges();

    Ref<Object> commonRoot_;
    Ref<Object> checkMark_;
    std::array<Tab, 4> tabs_;                     // by `LobbySceneType`
    std::map<PlimboEventType, int> newHomeNums_;  // the last count of each kind of news at home
    int newRaceChallengeNum_ = 0;
};
