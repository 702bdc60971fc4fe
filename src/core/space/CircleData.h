// A circle in the plane: what anything round can show of itself, and the plain record of one.
#pragma once

namespace Zelkin {

class ICircleData {
public:
    virtual ~ICircleData() = default;

    virtual float x() const = 0;
    virtual void SetX(float x) = 0;
    virtual float y() const = 0;
    virtual void SetY(float y) = 0;
    virtual float radius() const = 0;
    virtual void SetRadius(float radius) = 0;
};

class CircleData : public ICircleData {
public:
    float x() const override { return x_; }
    void SetX(float x) override { x_ = x; }
    float y() const override { return y_; }
    void SetY(float y) override { y_ = y; }
    float radius() const override { return radius_; }
    void SetRadius(float radius) override { radius_ = radius; }

private:
    float x_ = 0, y_ = 0, radius_ = 0;
};

}  // namespace Zelkin
