// A player who may race, on the race island.
#pragma once

#include "core/time/TimeUtil.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/records/DBattery.h"
#include "model/records/DRaceLobby.h"
#include "play/Game.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "support/run/Visit.h"
#include "ui/PopupControl.h"

struct RaceVisit : Visit {
    explicit RaceVisit(const Account& account = {.cleared = 15}) : Visit(account) { GoRacing(); }
    RaceVisit(const Account& account, StopAt stop) : Visit(account, stop) {}

    void GoRacing() {
        Tap("SceneNav/BtnRace");
        Until("part Race");
        RunSeconds(1);
    }
    void OpenLeague() {
        Tap("Center/BtnPvp5");
        Until("opened gameRaceRank");
    }
    void OpenTournament() {
        Tap("Center/BtnPvp2");
        Until("opened gameReadyRace2");
        RunSeconds(0.3);
    }

    /// The tap has led to a race with so many rivals.
    bool Races(size_t rivals) {
        Game.gameMode = {};
        Tap("btnStart");
        return WaitFor([] { return Game.gameMode == TYPE_GAME_MODE::race; }, 5) &&
               G.LOBBY_RAC->stage->ghostUsers.size() == rivals;
    }

    static void ReportDuel(int rank) {
        DRequestParam rp;
        rp.Add("rank", rank);
        GSApi::impl().ReportRace2ModeResult(rp, {}, {});
    }
    static void EditAccount(const std::function<void(UAccountData&)>& change) {
        GSApi::local().Edit([&](PlayerData& player) { change(player.uAccountData); });
    }
    static bool Shows(const std::string& path) {
        return std::ranges::any_of(engine::Scene::FindComponents<engine::UiRect>(),
                                   [&](const auto& widget) { return widget->object().path().ends_with("/" + path); });
    }
};
