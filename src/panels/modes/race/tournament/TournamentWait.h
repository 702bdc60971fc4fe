// The view between two tournaments: how long until the next, and a video that skips the wait.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

class TournamentWait : public Component {
public:
    /// `onStart` is to ask for the next tournament.
    void Init(const Dict& tournament, Action onStart);
    void Hide();
    void UpdateButtonState(bool isUnlocked);

    void OnClick_Start() { onStart_(); }
    void OnClick_Ad();

    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("widStart", &TournamentWait::widStart);
        d.Field("btnStart", &TournamentWait::btnStart);
        d.Field("btnAd", &TournamentWait::btnAd);
        d.Field("widWait", &TournamentWait::widWait);
        d.Field("lblTime", &TournamentWait::lblTime);
    }

    Ref<Object> widStart, widWait;
    Ref<engine::Button> btnStart, btnAd;
    Ref<engine::Label> lblTime;

private:
    void ShowRemain(int seconds);
    void OnSkipped(const Dict& reply);

    Action onStart_;
    int unlockTime_ = 0;  // UTC seconds since 1970
    bool isCounting_ = false;
};
