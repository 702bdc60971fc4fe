// The lucky wheel: one free spin a day, and more for videos. The server draws; the wheel only turns to its answer.
#pragma once

#include "panels/rewards/wheel/WheelParts.h"
#include "ui/common/PlainPanel.h"

class PanelRewardSpin : public PlainPanel {
public:
    void OnClick_Spin();
    void OnClick_Ad();
    void OnClick_OpenInfo();
    void OnClick_CloseInfo() { ShowOdds(false); }
    /// The odds first, while they show.
    void Close() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("fairground", &PanelRewardSpin::fairground);
        d.Field("wheel", &PanelRewardSpin::wheel);
        d.Field("items", &PanelRewardSpin::items);
        d.Field("spinSoundPlayer", &PanelRewardSpin::spinSoundPlayer);
        d.Field("soundTriggers", &PanelRewardSpin::soundTriggers);
        d.Field("vfxPaper", &PanelRewardSpin::vfxPaper);
        d.Field("widShining", &PanelRewardSpin::widShining);
        d.Field("btnClose", &PanelRewardSpin::btnClose);
        d.Field("btnSpin", &PanelRewardSpin::btnSpin);
        d.Field("btnSpinAd", &PanelRewardSpin::btnSpinAd);
        d.Field("btnOpenInfo", &PanelRewardSpin::btnOpenInfo);
        d.Field("btnCloseInfo", &PanelRewardSpin::btnCloseInfo);
        d.Field("guide", &PanelRewardSpin::guide);
        d.Field("widAdRatioInfo", &PanelRewardSpin::widAdRatioInfo);
        d.Field("lblPrizes", &PanelRewardSpin::lblPrizes);
        d.Field("lblOdds", &PanelRewardSpin::lblOdds);
        d.Field("adWait", &PanelRewardSpin::adWait);
        d.Field("lblRemainTime", &PanelRewardSpin::lblRemainTime);
        d.Field("lblAdCount", &PanelRewardSpin::lblAdCount);
        d.Field("spinCount", &PanelRewardSpin::spinCount);
        d.Field("spinDuration", &PanelRewardSpin::spinDuration);
        d.Field("ease", &PanelRewardSpin::ease);
    }

    Ref<Object> fairground;  // the wheel and its buttons, which make room for the odds
    Ref<Object> wheel;
    /// Counter-clockwise. Before the first turn the arrow stands between the first two.
    std::vector<Ref<ItemSpinWheel>> items;
    Ref<UIHitSoundPlayer> spinSoundPlayer;
    Ref<Object> soundTriggers;  // its children are the pegs, from the one under the arrow on
    Ref<Object> vfxPaper, widShining;
    Ref<engine::Button> btnClose, btnSpin, btnSpinAd, btnOpenInfo, btnCloseInfo;
    Ref<Object> guide;  // says that there is a spin to be had
    Ref<Object> widAdRatioInfo;
    Ref<engine::Label> lblPrizes, lblOdds;  // its two columns
    Ref<Object> adWait;                     // with the remaining time
    Ref<engine::Label> lblRemainTime, lblAdCount;

    int spinCount = 5;  // whole turns
    float spinDuration = 8.2f;
    engine::Ease ease = engine::Ease::outElastic;

protected:
    void InitPanel() override;

private:
    enum class Offer { nothing, freeSpin, video, waiting };

    static Offer CurrentOffer();
    void SetSpinState() { ShowOffer(CurrentOffer()); }
    void ShowOffer(Offer offer);
    Routine CheckRemainTime();
    void RequestKeyStatus();

    void ShowOdds(bool shown);
    void FillSlices();
    void OnSpinDrawn(const Dict& reply);
    void AnimSpin(int result);
    void OnEndSpin();
    void Celebrate(bool on);

    std::vector<int> rewardIds_;  // for each slice, its place in `G.SPIN->items`
    CheckedPtr<DReward> spinReward_;
    engine::RoutineHandle remainTimeCheck_;
};
