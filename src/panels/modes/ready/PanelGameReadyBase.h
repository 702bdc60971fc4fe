// The last screen before a run: the car and the pet, the boosters, a video's bonus and the start button. It asks the
// server to prepare the run as it opens, and to start it at the button; a mode's panel says what those requests are.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tweeners.h"
#include "lobby/buttons/LobbyBattery.h"
#include "model/enums/Screens.h"
#include "model/records/DReward.h"
#include "panels/modes/ready/MyUnitViews.h"
#include "panels/modes/ready/boosters/BoosterBase.h"
#include "panels/rewards/pots/SkillIconControl.h"
#include "ui/BasePanel.h"

struct EUIEvent;

class PanelGameReadyBase : public BasePanel {
public:
    void SetOnClose(Delegate<void(bool byPlayer)> callback) { onClose = std::move(callback); }

    virtual void OnClick_Start() { PrepareStartGame(); }
    void OnClick_Ad();
    void OnClick_NoAds();
    /// Refused once the start has been asked for: the boosters are paid by then.
    void Close() override;

    static void Describe(auto& d) {
        using Self = PanelGameReadyBase;
        BasePanel::Describe(d);
        d.Field("btnClose", &Self::btnClose);
        d.Field("btnStart", &Self::btnStart);
        d.Field("aniBatteryUse", &Self::aniBatteryUse);
        d.Field("readyActEndPos", &Self::readyActEndPos);
        d.Field("readyActEndScale", &Self::readyActEndScale);
        d.Field("plimboView", &Self::plimboView);
        d.Field("petView", &Self::petView);
        d.Field("myUnitName", &Self::myUnitName);
        d.Field("skillIconControlList", &Self::skillIconControlList);
        d.Field("booster", &Self::booster);
        d.Field("battery", &Self::battery);
        d.Field("btnAd", &Self::btnAd);
        d.Field("tweenAd", &Self::tweenAd);
        d.Field("listAdTexture", &Self::listAdTexture);
        d.Field("sprAdRewardIcon", &Self::sprAdRewardIcon);
        d.Field("lblAdRewardAmount", &Self::lblAdRewardAmount);
        d.Field("widNoAds", &Self::widNoAds);
        d.Field("btnNoAds", &Self::btnNoAds);
    }
    /// What a layout leaves out is not there.
    static Ref<Object> MakeMissingLink(Object&, std::string_view, const std::type_info&) { return {}; }

    Ref<engine::Button> btnClose, btnStart;
    Ref<MyCharacter3DView> plimboView;
    Ref<MyPet3DView> petView;
    Ref<MyUnitName> myUnitName;
    std::vector<Ref<SkillIconControl>> skillIconControlList;
    Ref<BoosterBase> booster;  // optional

    // A panel with keys has all four: one flies from the widget into the start button before the scene changes.
    Ref<LobbyBattery> battery;
    Ref<Object> aniBatteryUse;
    Ref<engine::TweenPosition> readyActEndPos;
    Ref<engine::TweenScale> readyActEndScale;

    Ref<engine::Button> btnAd;
    Ref<engine::TweenPosition> tweenAd;
    std::vector<Ref<Object>> listAdTexture;  // one of them shows; with none, `btnAd` is left alone
    Ref<engine::Sprite> sprAdRewardIcon;
    Ref<engine::Label> lblAdRewardAmount;

    Ref<Object> widNoAds;
    Ref<engine::Button> btnNoAds;

protected:
    using OnReply = Delegate<void(const Dict&)>;
    using OnError = Delegate<void(TYPE_ERROR_MSG)>;

    void InitPanel() override;
    void LazyStart() override;

    // What a mode's panel fills in, in the order of one visit. The overlay is up while either request runs.
    virtual void InitGameMode() {}
    virtual TYPE_BATTERY GetBatteryType() const { return TYPE_BATTERY::normal; }
    virtual void RequestGameReady(OnReply onReply, OnError onError) = 0;
    virtual void OnShow() {}
    /// Once the opening is over. An override calls this first.
    virtual void HandleRequestGameReady(const Dict& reply);
    virtual void PrepareStartGame();
    virtual void RequestGameStart(OnReply onReply, OnError onError) = 0;
    /// Changes the scene. `reply` is that of the start request, and the key has flown.
    virtual void StartGame(const Dict& reply) = 0;

    void InitBooster();
    /// The "boost" of a start request. Those that must be bought are reported to the analytics under `place`.
    std::string OrderBoosters(std::string_view place) const;
    /// Ends the visit: nothing starts any more, and what the boosters have reserved is given back.
    void Clear();

    bool isAwaitingChoice() const { return phase_ == Phase::choosing; }
    bool isStarting() const { return phase_ == Phase::starting; }

    Delegate<void(bool byPlayer)> onClose;

private:
    enum class Phase { closed, preparing, choosing, starting };

    void ShowUnits();
    void InitBattery();
    void InitAdButton();
    void ShowAdButton(bool on);
    void CheckNoAds();
    void OnPrepared(const Dict& reply);
    void OnRequestFailed(TYPE_ERROR_MSG);
    void OnAdGranted(const Dict& reply);

    bool CheckBattery() const;
    void ActGameReady();
    void OnStarted(const Dict& reply);
    void OnStartStepDone();

    void OnCoachClose(const EUIEvent&) { OnClick_Close(); }
    void OnCoachStart(const EUIEvent&) { OnClick_Start(); }

    Phase phase_ = Phase::closed;
    int startStepsLeft_ = 0;            // of the reply and the key's two tweens
    std::optional<Dict> pendingReply_;  // the latest, while the panel opens
    Dict startReply_;
    DReward adReward_;
};
