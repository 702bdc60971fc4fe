// Where the run begins, and where the door brings the car. Once the car has left, it gives way to the end sign.
#pragma once

#include "track/signs/SignBase.h"

class GameModeBase;
class PlimDoor;

class SignStart : public SignBase {
public:
    /// Whether the car has left.
    bool isReady() const { return isReady_; }

    void OnCreated() override;
    void OnFrame() override;
    void OnSignAction(CarActor& car) override;
    void OnSignActionEnd(CarActor& car) override;

    static void Describe(auto& d) {
        SignBase::Describe(d);
        d.Field("holder", &SignStart::holder);
        d.Field("otherPosList", &SignStart::otherPosList);
    }

    Ref<Object> holder;                     // where the door stands
    std::vector<Ref<Object>> otherPosList;  // where ghosts start
    Ref<PlimDoor> door;
    Ref<GameModeBase> ctlGame;

private:
    bool isReady_ = false;
};
