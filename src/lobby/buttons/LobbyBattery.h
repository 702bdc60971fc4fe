// The keys of a ready panel: how many there are, or how long until the next, or how long a pass still runs. Only races
// cost keys, so it hides for the other kinds. Its layout is templates/Scene/Widgets/LobbyBattery.yaml.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "model/enums/Economy.h"

#include <vector>

struct EUIEvent;

class LobbyBattery : public Component {
public:
    /// Optional: from now on the kind follows the lobby's part.
    void Init();

    void SetBatteryType(TYPE_BATTERY type);
    void Show(TYPE_BATTERY type);
    void Hide();
    Vec3 GetIconWorldPos() const;

    void OnFrame() override;
    /// Opens the key panel of the lobby's current part.
    void OnClick_Battery();

    static void Describe(auto& d) {
        d.Field("root", &LobbyBattery::root);
        d.Field("textBatteryNum", &LobbyBattery::textBatteryNum);
        d.Field("textRemainTime", &LobbyBattery::textRemainTime);
        d.Field("btnPurchase", &LobbyBattery::btnPurchase);
        d.Field("batteryBtnIcons", &LobbyBattery::batteryBtnIcons);
        d.Field("infinityIconList", &LobbyBattery::infinityIconList);
        d.Field("infinityAllIcon", &LobbyBattery::infinityAllIcon);
        d.Operation("OnClick_Battery", &LobbyBattery::OnClick_Battery);
    }

    Ref<Object> root;
    Ref<engine::Label> textBatteryNum, textRemainTime;
    Ref<engine::Button> btnPurchase;
    std::vector<Ref<Object>> batteryBtnIcons, infinityIconList;  // keys and passes: adventure, crazy, race
    Ref<Object> infinityAllIcon;

private:
    void OnChangeLobbyScene(const EUIEvent& change);
    void SetBatteryIcon(TYPE_BATTERY type);
    void UpdateBattery(TYPE_BATTERY type);
    void ShowRemainTime(int seconds);

    TYPE_BATTERY shown_ = TYPE_BATTERY::none;
    bool isReady_ = false;  // the keys have been read once
};
