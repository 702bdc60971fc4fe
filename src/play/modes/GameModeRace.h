// The mode of a race, against four ghosts in the league or one in the tournament. The player's place is one more than
// the number of ghosts that are in before; who does not arrive comes last.
#pragma once

#include "play/modes/GameModeScored.h"

class GhostManager;
enum class TYPE_ERROR_MSG;

class GameModeRace : public GameModeScored {
public:
    void OnCreated() override;
    void InitScene() override;
    std::vector<std::string> GetUnitBundles() const override;

private:
    void InitControls() override;
    void InitHud() override;
    void InitControls_OpenLoading();
    bool StartGame() override;

    void OnClear() override;
    void ReportFailure() override;
    void FillResult(float seconds) override;
    /// The car cheers or cries, and the result goes to the server.
    void EndRace();
    void SendResult();
    void OpenResult(const Dict& reply);
    void OnError_RequestClearInfo(TYPE_ERROR_MSG errorType);
    bool IsResultPanel(TYPE_POPUP type) const override;
    void DestroyPlay() override;

    Ref<GhostManager> mgrGhost;
};
