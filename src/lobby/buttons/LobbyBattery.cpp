/*
 * Shows the state of one kind of key and refreshes it on each frame. `Show` stores the kind in
 * `shown_`, `OnFrame` hands it to `UpdateBattery`, and `Hide` sets it to none, which ends the
 * refresh. After `Init`, changes of the lobby's part choose the kind.
 */
#include "lobby/buttons/LobbyBattery.h"

#include "core/time/TimeUtil.h"
#include "engine/ui/Tweeners.h"
#include "model/G.h"
#include "model/events/Payloads.h"
#include "model/records/DBattery.h"
#include "panels/modes/ready/keys/KeyPanels.h"

void LobbyBattery::Init() {
    G.ED->AddEventListener(PlimboEventType::CHANGE_LOBBY_SCENE, this, &LobbyBattery::OnChangeLobbyScene);
}

void LobbyBattery::SetBatteryType(TYPE_BATTERY type) {
    // The filter is here only: a direct `Show` displays whichever kind it is given.
    type == TYPE_BATTERY::race ? Show(type) : Hide();
}

void LobbyBattery::Show(TYPE_BATTERY type) {
    shown_ = type;
    root->SetActive(true);
    SetBatteryIcon(type);
    if (const auto slide = object().Get<engine::TweenPosition>()) {
        slide->ResetToBeginning();
        slide->PlayForward();
    }
}

void LobbyBattery::Hide() {
    shown_ = TYPE_BATTERY::none;
    root->SetActive(false);
}

Vec3 LobbyBattery::GetIconWorldPos() const {
    return batteryBtnIcons.front()->position();
}

void LobbyBattery::OnFrame() {
    // Once true it stays true, so the display goes on even if `ready` drops later.
    isReady_ = isReady_ || (G.BATTERY && G.BATTERY->ready);
    if (isReady_ && shown_ != TYPE_BATTERY::none) UpdateBattery(shown_);
}

void LobbyBattery::OnClick_Battery() {
    PanelKeyBase::Open(G.batteryType);
}

void LobbyBattery::OnChangeLobbyScene(const EUIEvent& change) {
    // `Common` leaves the widget as it was, shown or hidden.
    if (change.lobbySceneType == LobbySceneType::Common) return;
    SetBatteryType(change.lobbySceneType == LobbySceneType::Race ? TYPE_BATTERY::race : TYPE_BATTERY::none);
}

void LobbyBattery::SetBatteryIcon(TYPE_BATTERY type) {
    const bool hasPassForAll = G.BATTERY->HasFT(TYPE_BATTERY::all);
    infinityAllIcon->SetActive(hasPassForAll);
    for (TYPE_BATTERY kind : {TYPE_BATTERY::normal, TYPE_BATTERY::crazy, TYPE_BATTERY::race}) {
        // Subtracting one turns the kind's number into its index in the two lists, ordered
        // adventure, crazy, race.
        const int place = DBattery::ConvertToInt(kind) - 1;
        // A pass for all hides every icon in both lists, leaving only its own. Otherwise the kind
        // shows either its key or its pass icon.
        const bool isShown = kind == type && !hasPassForAll;
        batteryBtnIcons.at(place)->SetActive(isShown && !G.BATTERY->HasFT(kind));
        infinityIconList.at(place)->SetActive(isShown && G.BATTERY->HasFT(kind));
    }
}

void LobbyBattery::UpdateBattery(TYPE_BATTERY type) {
    const DBattery& keys = *G.BATTERY;
    // The pass for all wins over the kind's own, so the time shown is that of the pass for all.
    const TYPE_BATTERY pass = keys.HasFT(TYPE_BATTERY::all) ? TYPE_BATTERY::all : type;
    const bool hasPass = keys.HasFT(pass);
    // A pass shows its remaining time, 3 of 5 keys show "3/5", and no keys show the wait for the
    // next one.
    const bool showsCount = !hasPass && keys.GetCount(type) > 0;

    SetBatteryIcon(type);
    btnPurchase->object().SetActive(!hasPass);
    textBatteryNum->object().SetActive(showsCount);
    textRemainTime->object().SetActive(!showsCount);
    if (showsCount) return textBatteryNum->SetText(fmt::format("{}/{}", keys.GetCount(type), keys.GetMax(type)));
    ShowRemainTime(hasPass ? keys.GetRemainFreeTime(pass) : keys.GetRemainTime(type));
}

void LobbyBattery::ShowRemainTime(int seconds) {
    textRemainTime->SetText(TimeUtil::ConvertTime(std::max(seconds, 0)));
    // This is reached from `OnFrame`, so the call repeats on each frame while the time stays at 0
    // or below.
    if (seconds <= 0) PanelKeyBase::FetchNewKey();
}
