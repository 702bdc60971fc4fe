// A ribbon along the way that its object has just come. It thins and fades towards its end, and begins afresh whenever
// the object is shown.
#pragma once

#include "engine/render/Painter.h"
#include "engine/time/Time.h"

#include <deque>

namespace engine {

class Trail : public Painter {
public:
    /// For an object that has been moved at a stroke.
    void Clear() { marks_.clear(); }

    void OnEnabled() override;
    void OnLateFrame() override;
    void Paint(const Camera& camera, Canvas& canvas) override;

    static void Describe(auto& d) {
        Painter::Describe(d);
        d.Field("seconds", &Trail::seconds);
        d.Field("clock", &Trail::clock);
        d.Field("width", &Trail::width);
        d.Field("color", &Trail::color);
        d.Field("additive", &Trail::additive);
    }

    float seconds = 0.4f;  // for which a piece of the way stays
    Clock clock = Clock::engine;
    float width = 0.2f;  // world units
    Color color;
    bool additive = false;

private:
    struct Mark {
        Vec3 position;
        double time;
    };

    std::deque<Mark> marks_;  // oldest first
};

}  // namespace engine
