// The panels that show the keys of one kind with the time to the next, and sell more for gems or a video.
// Here are PanelKeyBase, PanelKeyAdventure, PanelKeyCrazy, PanelKeyRace, PanelKeyPurchaseConfirm, PanelKeyAsk,
// PanelKeyRequestConfirm and PanelKeySendConfirm.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "model/enums/Economy.h"
#include "model/enums/Screens.h"
#include "ui/common/PanelConfirmBase.h"
#include "ui/common/PlainPanel.h"

#include <optional>

struct DPrice;

class PanelKeyBase : public BasePanel {
public:
    /// Opens the panel of that kind of key, and calls its `Init`. Nothing for a kind that has none.
    static void Open(TYPE_BATTERY kind, Action onFinishPurchasingKey = {});
    /// For whoever shows a countdown that has ended. Any reply makes the record ready again; until one has, the server
    /// is not asked a second time.
    static void FetchNewKey();

    /// Nothing shows before this. The action runs when the player has got keys and closed their confirmation.
    void Init(Action onFinishPurchasingKey = {});

    void OnClick_Buy();
    void OnClick_AD();
    void Close() override { DestroyWithTween(); }

    void OnFrame() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelKeyBase::btnClose);
        d.Field("btnBuy", &PanelKeyBase::btnBuy);
        d.Field("btnAD", &PanelKeyBase::btnAD);
        d.Field("btnInvailidAd", &PanelKeyBase::btnInvailidAd);
        d.Field("modeZero", &PanelKeyBase::modeZero);
        d.Field("modeLessThanMax", &PanelKeyBase::modeLessThanMax);
        d.Field("modeFull", &PanelKeyBase::modeFull);
        d.Field("lblPrice", &PanelKeyBase::lblPrice);
        d.Field("lblCountList", &PanelKeyBase::lblCountList);
        d.Field("lblRemainList", &PanelKeyBase::lblRemainList);
        d.Field("moneyIcon", &PanelKeyBase::moneyIcon);
    }

    Ref<engine::Button> btnClose, btnBuy, btnAD;
    Ref<Object> btnInvailidAd;  // in place of `btnAD` while there are no videos
    Ref<Object> modeZero, modeLessThanMax, modeFull;
    Ref<engine::Label> lblPrice;
    std::vector<Ref<engine::Label>> lblCountList;  // without a key they tell how many a purchase gives
    std::vector<Ref<engine::Label>> lblRemainList;
    Ref<engine::Sprite> moneyIcon;

protected:
    virtual TYPE_BATTERY GetKeyType() const = 0;
    void InitPanel() override;

    int GetKeyAmount() const;
    void SetMode();

    std::optional<int> shownAmount_;  // none until the panel shows

private:
    int GetMaxKeyAmount() const;
    const DPrice& price() const;
    std::string analyticsItem() const;

    void ReportMissingWidgets() const;
    void SetKeyPrice();
    void SetRemainTime();
    void Purchase();
    void OnPurchased(const Dict& reply);
    void OnPurchaseFailed(TYPE_ERROR_MSG);
    void OnWatched(const Dict& reply);
    void OpenPanel_Purchase(int count);

    Action onFinishPurchasingKey_;
};

/// The only one that shows a key which comes while it is open.
class PanelKeyAdventure : public PanelKeyBase {
public:
    void OnClick_Ask();

    void OnFrame() override;

    static void Describe(auto& d) {
        PanelKeyBase::Describe(d);
        d.Operation("OnClick_Ask", &PanelKeyAdventure::OnClick_Ask);
    }

protected:
    TYPE_BATTERY GetKeyType() const override { return TYPE_BATTERY::normal; }
    void LazyStart() override;
};

class PanelKeyCrazy : public PanelKeyBase {
protected:
    TYPE_BATTERY GetKeyType() const override { return TYPE_BATTERY::crazy; }
};

class PanelKeyRace : public PanelKeyBase {
protected:
    TYPE_BATTERY GetKeyType() const override { return TYPE_BATTERY::race; }
};

class PanelKeyPurchaseConfirm : public PanelConfirmBase {
public:
    void Init(TYPE_BATTERY kind, int count, Action onClose);

    static void Describe(auto& d) {
        PanelConfirmBase::Describe(d);
        d.Field("keyIcon", &PanelKeyPurchaseConfirm::keyIcon);
        d.Field("keyCount", &PanelKeyPurchaseConfirm::keyCount);
    }

    Ref<engine::Sprite> keyIcon;
    Ref<engine::Label> keyCount;
};

// Would trade keys with friends, whom the server on the device does not know.
class PanelKeyAsk : public PlainPanel {};
class PanelKeyRequestConfirm : public PanelConfirmBase {};
class PanelKeySendConfirm : public PanelConfirmBase {};
