// The tweeners that move an object along one axis and leave the others to somebody else. An anchored widget takes its
// anchors along.
#pragma once

#include "Common.h"
#include "engine/ui/Tweeners.h"

namespace Zelkin {

/// By itself it only moves a number.
class TweenPositionProp : public engine::TweenerOf<float> {
public:
    TweenPositionProp() : TweenerOf(0, 0) {}

    virtual float value() const { return value_; }
    virtual void SetValue(float value) { value_ = value; }

    void SetStartToCurrentValue() { from = value(); }
    void SetEndToCurrentValue() { to = value(); }
    void SetCurrentValueToStart() { SetValue(from); }
    void SetCurrentValueToEnd() { SetValue(to); }

    static void Describe(auto& d) {
        TweenerOf::Describe(d);
        d.Field("worldSpace", &TweenPositionProp::worldSpace);
    }

    bool worldSpace = false;

protected:
    void Show(float value) override { SetValue(value); }

    Vec3 position() const { return worldSpace ? object().position() : object().localPosition(); }
    void MoveAlong(int axis, float coordinate);

private:
    float value_ = 0;
};

template <class Self, int axis>
class TweenPositionAlong : public TweenPositionProp {
public:
    /// From where the object stands. Without a duration, it is there at once.
    static Ref<Self> Begin(Object& object, float duration, float pos) {
        const Ref<Self> tween = Tweener::Begin<Self>(object, duration);
        tween->SetStartToCurrentValue();
        tween->to = pos;
        if (duration <= 0) tween->StopAt(1);
        return tween;
    }
    static Ref<Self> Begin(Object& object, float duration, float pos, bool worldSpace) {
        object.GetOrAdd<Self>()->worldSpace = worldSpace;
        return Begin(object, duration, pos);
    }

    float value() const override { return position()[axis]; }
    void SetValue(float value) override { MoveAlong(axis, value); }
};

class TweenPositionX : public TweenPositionAlong<TweenPositionX, 0> {};
class TweenPositionY : public TweenPositionAlong<TweenPositionY, 1> {};

}  // namespace Zelkin
