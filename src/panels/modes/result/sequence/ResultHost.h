// What the clear and fail panels of all modes share. The panel's `Init` fills its widgets through `StartTweenDelay`;
// the ceremony begins when it has opened, and until that is over the back key only moves it on. Every way out passes
// the chance of an ad.
#pragma once

#include "panels/modes/result/sequence/ResultActBase.h"
#include "panels/modes/result/widgets/ResultRewardAd.h"
#include "services/ads/AdInterstitialUtil.h"
#include "ui/BasePanel.h"
#include "ui/ingame/GameResultBgmPlayer.h"

class ResultHost : public BasePanel {
public:
    /// Leaves only where `btnClose` is on offer.
    void Close() override;
    bool isActEnd() const { return isActEnd_; }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &ResultHost::btnClose);
        d.Field("resultAct", &ResultHost::resultAct);
        d.Field("bgmPlayer", &ResultHost::bgmPlayer);
        d.Field("rewardAd", &ResultHost::rewardAd);
    }

    Ref<engine::Button> btnClose;
    Ref<ResultActBase> resultAct;
    Ref<GameResultBgmPlayer> bgmPlayer;
    Ref<ResultRewardAdBase> rewardAd;  // may be none

protected:
    using AdLocation = AdInterstitialUtil::AdInterstitialLocation;

    explicit ResultHost(AdLocation adLocation) : adLocation_(adLocation) {}

    void InitPanel() override;
    void LazyStart() override;
    /// Where `btnClose` and the back key lead.
    virtual void GoToLobby() = 0;

    void InitAct();
    /// The ceremony is over. An override calls this last.
    virtual void OnEndAllAct() { isActEnd_ = true; }
    /// The result's music and plain daylight take over from the stage's.
    void SetMood();

    /// At most one ad a panel.
    void AfterInterstitial(Action goOn);
    /// None for who has watched the panel's video.
    virtual bool canShowInterstitial() const { return rewardAd && !rewardAd->isWatchedAd(); }
    /// The same for a way that ends the scene: only the first that is taken counts.
    void Leave(Action way);

private:
    AdLocation adLocation_;
    bool isActEnd_ = false;
    bool isOpenedAdInterstitial_ = false;
    bool isLeaving_ = false;
};
