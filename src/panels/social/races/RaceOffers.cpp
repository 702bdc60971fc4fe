/*
 * Turns a choice in a race list into a change of screen. A duel passes its type and id to the
 * ready panel, while a replay first asks the server, then fills the shared lobby and game state
 * and starts the loading scene.
 */
#include "panels/social/races/RaceOffers.h"

#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "panels/modes/race/ready/RaceReadyPanels.h"
#include "panels/modes/ready/PanelGameReadyControl.h"
#include "play/Game.h"
#include "scenes/FuncUtil.h"
#include "scenes/SceneChanger.h"
#include "server/GSApi.h"
#include "ui/PopupControl.h"

void Duel::Open() const {
    // The callback keeps its own copy of the duel, so it does not depend on the row that made it.
    FuncUtil::CallIfConnectedInternet([duel = *this] {
        const auto panel = PanelGameReadyControl::OpenRace2().As<PanelGameReadyPvp2B>();
        if (panel) panel->Init(duel.type, duel.rtid);
    });
}

void WatchReplay(ReplayType type, Value rtid, Ref<BasePanel> host) {
    const auto onReply = [type](const Dict& reply) {
        PopupControl::ToggleMiniLoadingPopup(false);
        G.LOBBY_RAC->UpdateByJson(reply["rac"].AsDict());
        // This reads the map and the heart from the stage in `G.LOBBY_RAC`, so the lobby has to be
        // updated from the reply first.
        Game.InitData(G.LOBBY_RAC->stage->map, G.LOBBY_RAC->stage->heart, reply);
        if (type == ReplayType::record) G.ctsParticleType = CTSType::Simulation;
        Game.gameMode = TYPE_GAME_MODE::raceReplay;
        SceneChanger::ChangeToGameLoading();
    };
    const auto onError = [host](TYPE_ERROR_MSG) {
        PopupControl::ToggleMiniLoadingPopup(false);
        if (host) host->Close();
    };
    DRequestParam rp;
    rp.Add("replayType", int(type));
    rp.Add("rtid", std::move(rtid));
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl().GetRaceReplay(rp, onReply, onError);
}
