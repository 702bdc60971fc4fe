#include "Opener.h"
#include "Player.h"
#include "driver/shortcut/Account.h"
#include "engine/object/Scene.h"
#include "flow/tutorial/TG.h"
#include "lobby/openers/PanelReviewInduction.h"
#include "lobby/stagemap/LobbyStageMgr.h"
#include "model/settings/UserStorage.h"
#include "ui/PopupControl.h"

namespace LobbyOpeners {

const Opener review("review", [](const std::string&) {
    PopupControl::OpenPopup<PanelReviewInduction>(TYPE_POPUP::ReviewInduction)->Init({});
});

// The ready panel of the newest stage, for an account that has cleared so many and has not seen the panel's lessons.
const Opener readyLesson("readyLesson", [](const std::string& cleared) {
    Shortcut::Establish({.cleared = std::stoi(cleared), .hasItems = true});
    UserStorage::Game::lastEnteredChapterId.Set(-1);
    Player::Take("tap btnStart");
    Shortcut::AwaitLobby();
    UserStorage::Game::tutorial.Set({});
    engine::Scene::FindComponents<LobbyStageMgr>().at(0)->OpenPanel_GameReady();
});

// The lesson about the races would come first.
const Opener crazyLesson("crazyLesson", [](const std::string&) {
    Shortcut::Establish({.cleared = TG::openCrazy, .isCoached = true});
    TG::SetTutorialFlag_Stage(3);
    Player::Take("tap btnStart");
    Shortcut::AwaitLobby();
});

}  // namespace LobbyOpeners
