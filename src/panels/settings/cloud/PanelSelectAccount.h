// Shows this device's game beside the cloud's before one replaces the other, and asks twice. Neither panel writes
// anything, and the back key closes neither.
#pragma once

#include "engine/ui/Label.h"
#include "storage/DataSnapshot.h"
#include "ui/BasePanel.h"

#include <optional>

class PanelSelectAccount : public BasePanel {
public:
    /// With a yes comes the snapshot to write: the local one when saving, the cloud's when loading.
    using OnConfirm = Delegate<void(bool confirm, const std::optional<Zelkin::DataSnapshot>&)>;

    void Init(const Zelkin::DataSnapshot& localSnapshot, const Zelkin::DataSnapshot& cloudSnapshot, bool isSave,
              OnConfirm onConfirm);
    void OnClick_No();
    void OnClick_Yes();

    static void Describe(auto& d) {
        using Self = PanelSelectAccount;
        BasePanel::Describe(d);
        d.Field("widSave", &Self::widSave);
        d.Field("widLoad", &Self::widLoad);
        d.Field("lblLocal", &Self::lblLocal);
        d.Field("lblCloud", &Self::lblCloud);
        d.Field("lblCloudTime", &Self::lblCloudTime);
        d.Field("btnNo", &Self::btnNo);
        d.Field("btnYesSave", &Self::btnYesSave);
        d.Field("btnYesLoad", &Self::btnYesLoad);
    }

    Ref<Object> widSave, widLoad;                        // the two wordings, each with its yes button
    std::vector<Ref<engine::Label>> lblLocal, lblCloud;  // cars, pets, cubes, coins, bubes, stars, stage
    Ref<engine::Label> lblCloudTime;
    Ref<engine::Button> btnNo, btnYesSave, btnYesLoad;

private:
    void InitPanel() override;

    bool isSave_ = false;
    Zelkin::DataSnapshot chosen_;
    OnConfirm onConfirm_;
};

class PanelSelectAccountConfirm : public BasePanel {
public:
    void Init(bool isSave, Delegate<void(bool)> onConfirm);
    void OnClick_No() { Answer(false); }
    void OnClick_Yes() { Answer(true); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelSelectAccountConfirm::btnClose);
        d.Field("btnYes", &PanelSelectAccountConfirm::btnYes);
        d.Field("widSave", &PanelSelectAccountConfirm::widSave);
        d.Field("widLoad", &PanelSelectAccountConfirm::widLoad);
    }

    Ref<engine::Button> btnClose, btnYes;
    Ref<Object> widSave, widLoad;

private:
    void InitPanel() override;
    void Answer(bool yes);

    Delegate<void(bool)> onConfirm_;
};
