// A visit to the capsule machines.
#pragma once

#include "panels/collection/draw/PanelGatcha.h"
#include "panels/collection/draw/PanelResultCardpack.h"
#include "shop/Shopping.h"

inline constexpr char CarButton[] = "Cars/Price/btnDraw", PetButton[] = "Pets/Price/btnDraw";

class Drawing : public Shopping {
public:
    explicit Drawing(const Account& account) : Shopping(account) { GoHome(); }

    Ref<PanelGatcha> OpenMachines() {
        Tap("BtnGacha");
        Arrive("gatcha");
        return OnTop<PanelGatcha>();
    }
    /// Of a draw that has been made, or is about to be.
    Ref<PanelResultCardpackBase> SkipToTheCard() {
        EXPECT_TRUE(WaitFor([] { return bool(OnTop<PanelResultCardpackBase>()); }));
        const auto result = OnTop<PanelResultCardpackBase>();
        if (result->btnSkip->object().activeSelf()) Escape();
        EXPECT_TRUE(WaitFor([&] { return result->btnClose->object().activeSelf(); }, 1));
        return result;
    }
    void LeaveTheCard() {
        SkipToTheCard();
        Tap("btnGatcha/btnClose");
        EXPECT_TRUE(ComesToRest());
    }
};
