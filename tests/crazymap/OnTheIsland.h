// What the tests of the crazy island look at in the real lobby.
#pragma once

#include "driver/shortcut/CrazyReturn.h"
#include "engine/render/Text3D.h"
#include "lobby/crazymap/map/CrazyMapHolderManager.h"
#include "lobby/parts/LobbyCrazyMgr.h"
#include "model/records/DCrazyLobby.h"
#include "support/run/InTheWorld.h"
#include "track/build/ItemStageMapBlock.h"
#include "ui/PopupControl.h"

/// The crazy mode opens after stage 25.
inline const Account CrazyPlayer{.cleared = 40};

inline Object& Car() {
    return *LobbyCrazyMgr::GetCharacter();
}

/// The marker of a stage by its number in the chapter; the chest's is 5.
inline Vec3 Spot(int place) {
    return LobbyCrazyMgr::GetPathList().at(place - 1)->object().position();
}

/// A letter for each holder: "x" for one that is out, "o" for one that is lit, "O" for the one to play next.
inline std::string Holders() {
    std::string looks;
    for (const Ref<Object>& holder : CrazyMapHolderManager::GetHolderList()) {
        const bool isLit = holder->FindChild("StageBase_On")->activeSelf();
        looks += !isLit ? 'x' : holder->FindChild("StageBase_Last")->activeSelf() ? 'O' : 'o';
    }
    return looks;
}

inline void GoToCrazyIsland(Visit& visit) {
    visit.Tap("SceneNav/BtnCrazy");
    visit.Until("part Crazy");
    RunSeconds(1);
}

/// Whatever the island has opened is left with Escape.
inline bool ComesToRest(Visit& visit) {
    RunSeconds(1);
    while (!PopupControl::Empty()) {
        visit.Escape();
        RunSeconds(1);
    }
    return visit.ComesToRest();
}
