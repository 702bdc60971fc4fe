// A run with short ways to what the tests of items and abilities look at.
#pragma once

#include "model/events/EventWatch.h"
#include "model/events/Payloads.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"
#include "play/score/ScoreManager.h"
#include "support/run/StageRun.h"
#include "track/items/abilities/AbilityManager.h"

class ItemRun : public StageRun {
public:
    explicit ItemRun(const SmallMap& map, const StageEntry& entry = With({})) : StageRun(map, entry) {
        EventWatch::Get().onEvent.Add({this, &ItemRun::OnEvent});
        Until([&] { return car().controlable; });
    }

    /// The first car and pet, with these skills in place of their own. "feverRT" and "feverRP" may be among them.
    static StageEntry With(const Dict& carInfo) {
        const auto edit = [carInfo] {
            Game.carInfo->Remove("sab1");
            Game.petInfo->Remove("sab1");
            for (const auto& [key, value] : carInfo) Game.carInfo->Set(key, value);
        };
        return {.onReply = edit};
    }

    static SmallMap Straight(int blocks) { return SmallMap().Road(blocks).Finish(); }

    ParamControl& param() const { return *car().ctlParam; }
    CarSetting& setting() const { return *param().setting; }
    ScoreManager& score() const { return *mode().mgrScore; }
    AbilityBase& feverSkill() const { return *car().mgrAbility->activeAbility(); }

    /// What the car has been handed since the last call.
    std::vector<TYPE_ITEM> TakeItems() { return std::exchange(items_, {}); }

private:
    void OnEvent(const EventBase& event) {
        const auto* hit = dynamic_cast<const EHitItemEvent*>(&event);
        if (hit && event.type != PlimboEventType::PICKABLE) items_.push_back(hit->itemType);
    }

    std::vector<TYPE_ITEM> items_;
};
