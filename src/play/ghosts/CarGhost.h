// A car that drives again what another player's car once did. It performs each record of that drive when the lap's
// clock comes to it, and drives by itself in between. The player passes through it, and it fades when it is in the way.
#pragma once

#include "play/car/CarControl.h"
#include "play/ghosts/GhostHistory.h"

#include <memory>

class GiantSize;
class ShadowRotationFix;
class VisibleCheckControl;

class CarGhost : public CarControl {
public:
    CarGhost();
    ~CarGhost() override;

    // Set-up, in this order.
    void Init(Ref<GameModeBase> ctlGame, Ref<Object> start, CheckedPtr<DUser> info) override;
    /// From the record of the start on; none of them may be damaged (`GhostHistory::ReadAll`). Without any the ghost is
    /// never seen.
    void SetHistory(const std::vector<std::string>& records);
    void OnParamInit() override;

    void OnFrame() override;
    void OnDestroyed() override;
    bool CanUpdatingMove() const override;

    void Show() override;
    /// The car's object, and the pet's.
    void Destroy();
    Ref<PetControl> GetPet() const { return ctlPet; }
    void SetAlpha(float alpha);
    void OnChangeGameQuality(const EUIEvent& event) override;

    int ghostIdx = 0;  // from 1
    std::vector<GhostHistory> historys;
    size_t historyIdx = 0;             // of the next record to perform; 0 when none is left
    bool isPassedFirstAction = false;  // it has made its first turn
    float currentAlpha = 1;

private:
    const GhostHistory& next() const { return historys[historyIdx]; }
    bool IsDue() const;
    void StartReplay();
    void CreatePet();

    void UpdateMove();
    /// Performs all that is due. False when nothing was.
    bool ForceNextAction();
    void Perform(const GhostHistory& record);
    void Turn(const GhostHistory& record);
    void Revive(const GhostHistory::ReviveParam& place);
    void ToggleFever(bool on);
    void ToggleGiant(bool on);

    void SlideToFirstTurn();
    void KeepPace();
    Vec3 PlaceAfter(const GhostHistory& record) const;

    Routine CheckTransparency();
    void UpdateTransparent(const CarControl& player);

    Vec3 startPos_{0};
    const GhostHistory* firstTurn_ = nullptr;  // none when the driver never turned
    std::unique_ptr<GiantSize> size_;
    Ref<ShadowRotationFix> shadowRotationFix_;
    std::unique_ptr<VisibleCheckControl> visibleCheck_;
};
