// The lobby's coin and gem counters. They follow the wallet, except while the piggy bank's rewards fly into them:
// then they count each piece as it arrives. Here are LobbyCoin and LobbyPlimstal.
#pragma once

#include "constants/PopupType.h"
#include "engine/ui/Button.h"
#include "model/events/Payloads.h"
#include "ui/widgets/NumberPlusActor.h"

class LobbyCounter : public Component {
public:
    void Init();
    /// Where flying rewards land, in the world.
    Vec3 GetIconPos() const { return icon->position(); }

    void OnCreated() override;
    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("btnShop", &LobbyCounter::btnShop);
        d.Field("plusActor", &LobbyCounter::plusActor);
        d.Field("icon", &LobbyCounter::icon);
    }

    Ref<engine::Button> btnShop;
    Ref<NumberPlusActor> plusActor;  // it owns the label
    Ref<Object> icon;

protected:
    struct Currency {
        int (*balance)();
        TYPE_POPUP shop;
        PlimboEventType pieceArrived;
        PlimboEventType allArrived;
    };

    explicit LobbyCounter(Currency currency) : currency_(currency) {}
    void OpenShop();

private:
    void Show(int count);
    void OnAdd(const EUIEvent& event);
    void OnStartSkillRewardAct(const EUIEvent&);
    void OnEndSkillRewardAct(const EUIEvent&);
    void OnClosePopup(const EUIEvent& event);

    Currency currency_;
    int shown_ = 0;  // what the label shows, or is counting to
    bool update_ = true;
};

class LobbyCoin final : public LobbyCounter {
public:
    LobbyCoin();
    void OnClick_Coin() { OpenShop(); }
};

class LobbyPlimstal final : public LobbyCounter {
public:
    LobbyPlimstal();
    void OnClick_Plimstal() { OpenShop(); }
};
