// The race island: the podium of the player's league, the player's car and pet, and the toys that open the tournament
// and the league.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "lobby/parts/LobbyIslandMgr.h"
#include "lobby/stagemap/friends/StageMapFriendInfo.h"

#include <map>

/// The portraits of those on the podium. It sits on the island's layer of the interface.
class RaceTopRankInfoManager : public Component {
public:
    /// One for each user, over the point of the same index.
    void Init(const std::vector<CheckedPtr<DUser>>& users, const std::vector<Ref<Object>>& points,
              Ref<engine::Camera> targetCam);

    static void Describe(auto& d) { d.Field("userInfoList", &RaceTopRankInfoManager::userInfoList); }

    std::vector<Ref<StageMapFriendInfo>> userInfoList;  // switched off until they have somebody to show
};

/// Keeps facing its target.
class LobbyRacePumpkinLookat : public Component {
public:
    void OnFrame() override { object().LookAt(target->position()); }

    static void Describe(auto& d) { d.Field("target", &LobbyRacePumpkinLookat::target); }

    Ref<Object> target;
};

class LobbyRaceMgr final : public LobbyIslandMgr {
public:
    static constexpr int TOP_RANK_COUNT = 3;

    void Init(Ref<Object> uiRoot, Ref<engine::Camera> camera);
    /// The cars on the podium begin anew whenever the player turns to the island.
    void SetActive(bool enabled) override;

    void OnClick_Vs();
    void OnClick_Race();
    /// The podium's, which is the league's too.
    void OnClick_Rank() { OnClick_Race(); }

private:
    void InitTopRankPlimbos(const Object& raceRoot);
    void AddTopRanker(Ref<Object> place, int carMid);

    struct Performance {
        Ref<engine::ClipPlayer> car;
        const char* clip;
    };
    std::vector<Performance> topRankerAniInfos_;
    std::map<int, int> topRankerCars_;  // how many there are of a model
};
