#include "Opener.h"
#include "core/time/TimeUtil.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "panels/modes/race/league/LeagueNewsPanels.h"
#include "panels/modes/ready/PanelGameReadyControl.h"
#include "scenes/SceneChanger.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "ui/PopupControl.h"

#include <sstream>

namespace RaceLobbyOpeners {

/// Reports so many won duels, and then perhaps a lost one: `do duels 2` or `do duels 1 lost`.
const Opener duels("duels", [](const std::string& words) {
    const auto report = [](int rank) {
        DRequestParam rp;
        rp.Add("rank", rank);
        GSApi::impl().ReportRace2ModeResult(rp, {}, {});
    };
    GSApi::impl().PrepareRace2Mode({}, {});
    for (int won = 0; won < std::stoi(words); ++won) report(1);
    if (words.ends_with("lost")) report(2);
});

/// The league's time runs out, with so many points in that league: `do leagueEnds 1000 3`.
const Opener leagueEnds("leagueEnds", [](const std::string& words) {
    std::istringstream numbers(words);
    int score = 0, league = 0;
    numbers >> score >> league;
    const int now = TimeUtil::GetTimeStamp();
    GSApi::local().Edit([=](PlayerData& player) {
        player.uAccountData.score = score;
        player.uAccountData.league = league;
    });
    GSApi::impl().GetRaceRanks({}, {});  // which works out the place
    GSApi::local().Edit([=](PlayerData& player) { player.uAccountData.raceEndTime = now; });
    G.LOBBY_RAC->reset = now;
});

const Opener leagueChoice("leagueChoice", [](const std::string&) { PanelGameReadyControl::OpenRace5Select(); });

const Opener newLeague("newLeague", [](const std::string& league) {
    PopupControl::OpenPopup<PanelOpenNewLeague>(TYPE_POPUP::newLeagueOpen)->Init(std::stoi(league));
});

/// The lobby again, with these cars on the podium.
const Opener podium("podium", [](const std::string& cars) {
    std::istringstream words(cars);
    for (int car = 0; words >> car;) {
        const auto racer = MakeChecked<DUserPvp>();
        racer->UpdateByJson(Dict{{"uid", "7"}, {"nick", "Momo"}, {"car", car}, {"pet", 1}});
        G.LOBBY_RAC->ranks.push_back(racer);
    }
    SceneChanger::ChangeIntoLobby(LobbySceneType::Race);
});

}  // namespace RaceLobbyOpeners
