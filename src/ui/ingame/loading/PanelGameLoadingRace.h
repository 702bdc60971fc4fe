// The loading panels of a race and of its replay: the cars that are about to start drive up, each beside its driver's
// tag. They stay until the player taps.
#pragma once

#include "engine/ui/Tweeners.h"
#include "model/CheckedPtr.h"
#include "ui/ingame/loading/PanelBgmPlayer.h"
#include "ui/ingame/loading/PanelGameLoadingBase.h"
#include "ui/ingame/racers/WidPvpReadyUserTag.h"

class DUser;

/// What the two share. Slot by slot, a holder and a tag belong to one racer.
class PanelGameLoadingRacers : public PanelGameLoadingBase {
public:
    void Close() override { DestroyWithTween(); }
    void OnClick_Screen() { Close(); }

    static void Describe(auto& d) {
        PanelGameLoadingBase::Describe(d);
        d.Field("bgmPlayer", &PanelGameLoadingRacers::bgmPlayer);
        d.Field("widUser", &PanelGameLoadingRacers::widUser);
        d.Field("objCarHolder", &PanelGameLoadingRacers::objCarHolder);
        d.Field("sceneAnimation", &PanelGameLoadingRacers::sceneAnimation);
        d.Operation("OnClick_Screen", &PanelGameLoadingRacers::OnClick_Screen);
    }

    Ref<PanelBgmPlayer> bgmPlayer;
    std::vector<Ref<WidPvpReadyUserTag>> widUser;
    std::vector<Ref<engine::TweenPosition>> objCarHolder;  // each drives its car up
    Ref<Object> sceneAnimation;

protected:
    void InitPanel() override;
    void BeforeLazyStart() override { sceneAnimation->SetActive(true); }
    /// The player's place is the first.
    virtual std::vector<CheckedPtr<DUser>> ListRacers() const = 0;
    virtual void StartCarAct();

private:
    void FillSlots();
};

class PanelGameLoadingRace : public PanelGameLoadingRacers {
public:
    static void Describe(auto& d) {
        PanelGameLoadingRacers::Describe(d);
        d.Field("msgChallenge", &PanelGameLoadingRace::msgChallenge);
    }

    Ref<Object> msgChallenge;  // in place of a rival who has yet to drive; none in the league

protected:
    void InitPanel() override;
    std::vector<CheckedPtr<DUser>> ListRacers() const override;
    void StartCarAct() override;
};

class PanelGameLoadingRaceReplay : public PanelGameLoadingRacers {
protected:
    std::vector<CheckedPtr<DUser>> ListRacers() const override;
};
