// The keys of a ready panel: how many there are, or how long until the next, or how long a pass still runs. Only races
// cost keys, so it hides for the other kinds. Its layout is templates/Scene/Widgets/LobbyBattery.yaml.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "model/enums/Economy.h"

#include <map>

struct EUIEvent;

class LobbyBattery : public Component {
public:
    void OnCreated() override;
    /// Optional: from now on the kind follows the lobby's part.
    void Init();

    void SetBatteryType(TYPE_BATTERY type);
    void Show(TYPE_BATTERY type);
    void Hide();
    Vec3 GetIconWorldPos() const;

    void OnFrame() override;
    /// Opens the key panel of the lobby's current part.
    void OnClick_Battery();

private:
    void OnChangeLobbyScene(const EUIEvent& change);
    void SetBatteryIcon(TYPE_BATTERY type);
    void UpdateBattery(TYPE_BATTERY type);
    void ShowRemainTime(int seconds);
    void ProcCheckBattery();

    struct Icons {
        Ref<Object> key, pass;
    };
    std::map<TYPE_BATTERY, Icons> icons_;
    Ref<Object> root_, infinityAllIcon_;
    Ref<engine::Label> textBatteryNum_, textRemainTime_;
    Ref<engine::Button> btnPurchase_;

    TYPE_BATTERY shown_ = TYPE_BATTERY::none;
    bool isReady_ = false;  // the keys have been read once
    bool isKeyRequesting_ = false;
};
