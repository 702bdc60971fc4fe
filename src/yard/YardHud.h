// Shows what the race counts, and calls out the start, each lap and each mishap.
#pragma once

#include "engine/ui/Label.h"
#include "yard/YardRace.h"

class YardHud : public Component {
public:
    void OnFirstFrame() override;
    void OnLateFrame() override;

    static void Describe(auto& d) {
        d.Field("race", &YardHud::race_);
        d.Field("car", &YardHud::car_);
        d.Field("lblCoins", &YardHud::lblCoins_);
        d.Field("lblTime", &YardHud::lblTime_);
        d.Field("lblLap", &YardHud::lblLap_);
        d.Field("lblShout", &YardHud::lblShout_);
        d.Field("lblDetail", &YardHud::lblDetail_);
        d.Field("purse", &YardHud::purse_);
        d.Field("shout", &YardHud::shout_);
        d.Field("invitation", &YardHud::invitation_);
    }

private:
    void ShowLap();
    void OnCoin();
    void OnLap(float seconds, bool isBest);
    void OnMishap(YardCar::Mishap mishap);
    void Shout(const std::string& key, std::string detail = "");

    Ref<YardRace> race_;
    Ref<YardCar> car_;
    Ref<engine::Label> lblCoins_, lblTime_, lblLap_, lblShout_, lblDetail_;
    Ref<engine::ClipPlayer> purse_, shout_;
    Ref<Object> invitation_;  // says that the car is driving itself
};
