// The tweeners for an object's position, scale and rotation and for a widget's alpha and colour.
// Here are TweenPosition, TweenScale, TweenRotation, TweenAlpha and TweenColor.
#pragma once

#include "engine/ui/Tweener.h"

namespace engine {

template <class Value>
class TweenerOf : public Tweener {
public:
    static void Describe(auto& d) {
        Tweener::Describe(d);
        d.Field("from", &TweenerOf::from);
        d.Field("to", &TweenerOf::to);
    }

    Value from, to;

protected:
    TweenerOf(Value from, Value to) : from(from), to(to) {}

    virtual void Show(Value value) = 0;
    void Apply(float share) override { Show(Mix(from, to, share)); }
};

/// A local move without any z leaves the object's alone, so that a sliding panel keeps its place among the others.
class TweenPosition : public TweenerOf<Vec3> {
public:
    TweenPosition() : TweenerOf(Vec3(0), Vec3(0)) {}

    static void Describe(auto& d) {
        TweenerOf::Describe(d);
        d.Field("worldSpace", &TweenPosition::worldSpace);
    }

    bool worldSpace = false;

protected:
    void Show(Vec3 position) override;
};

class TweenScale : public TweenerOf<Vec3> {
public:
    TweenScale() : TweenerOf(Vec3(1), Vec3(1)) {}

protected:
    void Show(Vec3 scale) override;
};

/// Euler angles, which may go round more than once.
class TweenRotation : public TweenerOf<Vec3> {
public:
    TweenRotation() : TweenerOf(Vec3(0), Vec3(0)) {}

protected:
    void Show(Vec3 degrees) override;
};

/// Of the object's widget or draw panel. A plain group gets an invisible widget to fade by.
class TweenAlpha : public TweenerOf<float> {
public:
    TweenAlpha() : TweenerOf(1, 1) {}

protected:
    void Show(float alpha) override;
};

class TweenColor : public TweenerOf<Color> {
public:
    TweenColor() : TweenerOf(White, White) {}

protected:
    void Show(Color color) override;
};

}  // namespace engine
