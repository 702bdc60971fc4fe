// A racer's face that floats over the car, for a layout that wants one. The HUD's list of places does without.
#pragma once

#include "engine/ui/Picture.h"

class DUser;

class ItemGhostUserTag : public Component {
public:
    /// The face, its frame and the arrow lie in this order in front of what has that depth.
    void Init(Ref<Object> owner, const DUser& info, int depth);
    void SetAlpha(float alpha);

    void OnLateFrame() override;

    static void Describe(auto& d) {
        d.Field("sprFace", &ItemGhostUserTag::sprFace);
        d.Field("sprFrame", &ItemGhostUserTag::sprFrame);
        d.Field("sprArrow", &ItemGhostUserTag::sprArrow);
    }

    Ref<engine::Picture> sprFace;
    Ref<engine::Widget> sprFrame, sprArrow;

private:
    Ref<Object> owner_;
};
