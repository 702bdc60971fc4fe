/*
 * Builds tweens from a getter, a setter and an end, or from a show function of their own where a
 * path or a rotation needs more than mixing. The start is read at the first step and kept, so a
 * tween in a sequence begins where the one before it left the object, and a Restart replays the
 * same way.
 */
#include "engine/animation/Tweens.h"

namespace engine::Tweens {
namespace {

// Plain pointers will do in all of these: a tween shows nothing once its owner has gone.

struct Place {
    Object* object;
    Space space;

    Vec3 operator()() const { return space == Space::world ? object->position() : object->localPosition(); }
    void operator()(Vec3 position) const {
        space == Space::world ? object->SetPosition(position) : object->SetLocalPosition(position);
    }
};

}  // namespace

Tween Sequence(const Tracked* owner) {
    Tween sequence = Interval(owner, 0);
    // Paused at once, or its length of 0 would complete it in the next update if nothing had been
    // inserted by then.
    sequence.Pause();
    return sequence;
}

Tween Interval(const Tracked* owner, float seconds) {
    return {owner, seconds, nullptr};
}

Tween Move(Object& object, Vec3 position, float seconds, Space space) {
    Place place{&object, space};
    return To(&object, place, place, position, seconds);
}

Tween MoveAxis(Object& object, int axis, float coordinate, float seconds, Space space) {
    Place place{&object, space};
    auto get = [=] { return place()[axis]; };
    auto set = [=](float value) {
        Vec3 position = place();
        position[axis] = value;
        place(position);
    };
    return To(&object, get, set, coordinate, seconds);
}

Tween MoveAlong(Object& object, Path::Kind kind, std::vector<Vec3> points, float seconds, Space space) {
    auto show = [place = Place{&object, space}, kind, points, path = std::optional<Path>()](float share,
                                                                                            int laps) mutable {
        if (!path) {
            // The object's own place becomes the first point, so a cubicBezier needs its points in
            // threes here. A wrong count throws at the first step, not in the call that makes the
            // tween.
            points.insert(points.begin(), place());
            path.emplace(kind, points);
        }
        // From x = 1 to x = 4 a lap adds 3, so the third incremental lap, with laps at 2, is
        // shifted by 6.
        place(path->PointAt(share) + (points.back() - points.front()) * static_cast<float>(laps));
    };
    return {&object, seconds, show};
}

Tween Turn(Object& object, Quat rotation, float seconds, Space space) {
    auto show = [self = &object, rotation, space, start = std::optional<Quat>()](float share, int laps) mutable {
        if (!start) start = space == Space::world ? self->rotation() : self->localRotation();
        share += static_cast<float>(laps);
        // Above 1, in later incremental laps, slerp carries the turn on past the goal. At exactly
        // 1 the goal itself is taken, without rounding.
        Quat now = share == 1 ? rotation : glm::normalize(glm::slerp(*start, rotation, share));
        space == Space::world ? self->SetRotation(now) : self->SetLocalRotation(now);
    };
    return {&object, seconds, show};
}

Tween Spin(Object& object, Vec3 degrees, float seconds) {
    // Angles are mixed as plain numbers: from 0 to 720, a quarter of the way is 180.
    return To(&object, std::bind_front(&Object::localEuler, &object), std::bind_front(&Object::SetLocalEuler, &object),
              degrees, seconds);
}

Tween Scale(Object& object, Vec3 localScale, float seconds) {
    return To(&object, std::bind_front(&Object::localScale, &object), std::bind_front(&Object::SetLocalScale, &object),
              localScale, seconds);
}

}  // namespace engine::Tweens
