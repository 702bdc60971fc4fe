#include "panels/modes/result/sequence/ResultHost.h"

#include "scenes/looks/LightControl.h"

void ResultHost::Close() {
    if (!isActEnd_ || !btnClose->object().activeSelf()) return resultAct->OnClick_Skip();
    Leave({this, &ResultHost::GoToLobby});
}

void ResultHost::InitPanel() {
    autoStartTween = false;
    AddClick(btnClose, &ResultHost::Close);
    BasePanel::InitPanel();
}

// In the very call that lifts the block screen, so that no tap can start the first phase before its host does.
void ResultHost::LazyStart() {
    BasePanel::LazyStart();
    resultAct->Play();
}

void ResultHost::InitAct() {
    resultAct->Init();
    resultAct->onEndAllAct = {this, &ResultHost::OnEndAllAct};
}

void ResultHost::SetMood() {
    bgmPlayer->Play();
    LightControl::SetDefaultLightByTween();
}

void ResultHost::AfterInterstitial(Action goOn) {
    const bool isFirstTime = !std::exchange(isOpenedAdInterstitial_, true);
    AdInterstitialUtil::ShowIf(isFirstTime && canShowInterstitial(), adLocation_, std::move(goOn));
}

void ResultHost::Leave(Action way) {
    if (!std::exchange(isLeaving_, true)) AfterInterstitial(std::move(way));
}
