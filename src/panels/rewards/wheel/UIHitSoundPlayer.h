// Makes a sound whenever another of its items comes to a marker: the wheel's pegs, the cards of a list.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

class UIHitSoundPlayer : public Component {
public:
    /// `hitItem` is the one that stands at the marker already.
    void Init(std::vector<Ref<Object>> itemList, Ref<Object> hitItem);
    /// It never stops by itself.
    void Play() { play_ = true; }

    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("hitTarget", &UIHitSoundPlayer::hitTarget);
        d.Field("checkX", &UIHitSoundPlayer::checkX);
        d.Field("checkY", &UIHitSoundPlayer::checkY);
    }

    Ref<Object> hitTarget;
    bool checkX = false, checkY = false;  // along which axes an item has to be near

protected:
    virtual void DispatchSoundEvent() = 0;

private:
    bool IsAtMarker(const Object& item) const;

    std::vector<Ref<Object>> itemList_;
    Ref<Object> hitItem_;
    bool play_ = false;
};
