// A racer on the loading panel of a race: who it is, and a way to the profile.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

class DUser;

class WidPvpReadyUserTag : public Component {
public:
    static constexpr Color COLOR_ME{1, 1, 59 / 255.f}, COLOR_OTHER{1, 1, 1};

    void Init(const DUser& user);

    static void Describe(auto& d) {
        d.Field("imgFrame", &WidPvpReadyUserTag::imgFrame);
        d.Field("lblRank", &WidPvpReadyUserTag::lblRank);
        d.Field("lblName", &WidPvpReadyUserTag::lblName);
        d.Field("btnDetail", &WidPvpReadyUserTag::btnDetail);
    }

    Ref<engine::Widget> imgFrame;
    Ref<engine::Label> lblRank, lblName;
    Ref<engine::Button> btnDetail;
};
