// A reward in small: its picture, and where the layout has them, its name and count.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "model/records/DReward.h"

class WidReward : public Component {
public:
    void Init(const DReward& reward, bool amountInName = false);

    static void Describe(auto& d) {
        d.Field("sprIcon", &WidReward::sprIcon);
        d.Field("texIconCar", &WidReward::texIconCar);
        d.Field("texIconPet", &WidReward::texIconPet);
        d.Field("lblName", &WidReward::lblName);
        d.Field("lblCount", &WidReward::lblCount);
    }

    Ref<engine::Sprite> sprIcon;
    Ref<engine::Picture> texIconCar, texIconPet;  // without them a unit shows the icon of its kind
    Ref<engine::Label> lblName, lblCount;
    DReward info;
};
