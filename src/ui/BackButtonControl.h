// What the back key does in a scene: it closes the top panel, pauses a run, or offers to leave the game. Every scene
// adds one to itself.
#pragma once

#include "Common.h"
#include "constants/PopupType.h"
#include "engine/object/Component.h"
#include "model/enums/Screens.h"

class BaseScene;
struct EUIEvent;

class BackButtonControl : public Component {
public:
    /// The key does nothing outside the title, the lobby and the runs.
    void Init(Ref<BaseScene> scene, TYPE_SCENE sceneType);

    /// An error panel, a block screen, a loading overlay or a service's card is up.
    static bool IsScreenBlocked();
    static bool CanClose(TYPE_POPUP popupType);
    /// Unless it is still moving, or insists on an answer.
    static void CloseTopPopup();

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    void HandleBackBtn_Title() { CanExitFromTitle() ? OfferExit() : CloseTopPopup(); }
    void HandleBackBtn_Lobby() { CanExitFromLobby() ? OfferExit() : CloseTopPopup(); }
    void HandleBackBtn_InGame();
    static bool CanExitFromTitle();
    bool CanExitFromLobby() const;
    static bool CanExitFromInGame();
    void OfferExit();
    void OnCompleteLobbyInitAll(const EUIEvent&) { lobbyInitEnd_ = true; }

    Ref<BaseScene> scene_;
    Action backBtnHandler_;
    bool lobbyInitEnd_ = false;
};
