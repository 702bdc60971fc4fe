// The tweens that can be made. All but a sequence play at once, evenly, on the engine's clock. Those that take only an
// end read their start at their first step; those that move an object are owned by it.
#pragma once

#include "engine/animation/Path.h"
#include "engine/animation/Tween.h"
#include "engine/object/Object.h"

#include <optional>

namespace engine {

enum class Space { world, local };

namespace Tweens {

/// Empty, to be filled with `Insert` and `Append`; it waits for `Play` or `Restart`.
Tween Sequence(const Tracked* owner);

/// Only takes time: a gap in a sequence or, with `OnComplete`, a delayed call.
Tween Interval(const Tracked* owner, float seconds);

/// Of a number, a vector or a colour, through `get()` and `set(value)`.
template <class T>
Tween To(const Tracked* owner, auto get, auto set, T end, float seconds) {
    return {owner, seconds, [get, set, end, start = std::optional<T>()](float share, int laps) mutable {
                if (!start) start = get();
                set(Mix(*start, end, share + static_cast<float>(laps)));
            }};
}

template <class T>
Tween FromTo(const Tracked* owner, T start, T end, float seconds, auto update) {
    auto get = [start] { return start; };
    return To(owner, get, std::move(update), end, seconds);
}

Tween Move(Object& object, Vec3 position, float seconds, Space space = Space::world);
/// Axis 0 is x. The other two stay free for other tweens.
Tween MoveAxis(Object& object, int axis, float coordinate, float seconds, Space space = Space::world);
/// From where it stands through the points.
Tween MoveAlong(Object& object, Path::Kind kind, std::vector<Vec3> points, float seconds, Space space = Space::world);
/// By the shorter arc.
Tween Turn(Object& object, Quat rotation, float seconds, Space space = Space::world);
/// To local angles as they are written, so 720 is two rounds.
Tween Spin(Object& object, Vec3 degrees, float seconds);
Tween Scale(Object& object, Vec3 localScale, float seconds);

}  // namespace Tweens
}  // namespace engine
