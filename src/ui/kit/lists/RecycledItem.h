// What the items of the library's and of the game's lists have in common: the two ways in which a list animates them.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

#include <vector>

namespace Zelkin {

class RecycledItem : public Component {
public:
    virtual void SetScale(float scale) { GetScaleTarget().SetLocalScale(Vec3(scale)); }
    virtual Object& GetScaleTarget() { return object(); }
    /// Shifts the children sideways from where they were made.
    virtual void MoveVisual(float distance);
    void MoveVisualToLeft(float rate) { MoveVisual(-moveLimit_ * rate); }
    void MoveVisualToRight(float rate) { MoveVisual(moveLimit_ * rate); }

    static void Describe(auto& d) { d.Field("moveLimitMark", &RecycledItem::moveLimitMark); }

    Ref<Object> moveLimitMark;  // its x is how far the children are spread; without it they stay

protected:
    void RecordChildren();

private:
    struct Child {
        Ref<Object> object;
        float originX;
    };
    std::vector<Child> children_;
    float moveLimit_ = 0;
    float curMoveX_ = 0;
};

}  // namespace Zelkin
