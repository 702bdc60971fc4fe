#include "engine/render/BlobShadow.h"

#include "engine/object/Object.h"
#include "engine/physics/Physics.h"
#include "engine/render/Stamps.h"

namespace engine {
namespace {

constexpr float Headroom = 0.1f;  // an object may stand exactly on the ground, or a little in it
constexpr float Lift = 0.012f;    // clear of the ground and of what is painted on it

}  // namespace

void BlobShadow::Paint(const Camera&, Canvas& canvas) {
    auto hit = Physics::Raycast({object().position() + Up * Headroom, -Up}, reach + Headroom, ground);
    if (!hit) return;

    float nearness = Clamp01(1 - (hit->distance - Headroom) / reach);
    float radius = size * Lerp(0.5f, 1.f, nearness);
    Mat4 pose = glm::mat4_cast(LookRotation(-hit->normal, Forward));
    pose[3] = Vec4(hit->point + hit->normal * Lift, 1);
    canvas.Add({TextureOf(Stamp::soft)},
               MakeQuad(pose, Rect::Between(Vec2(-radius), Vec2(radius)), color.WithAlpha(color.a * nearness)));
}

}  // namespace engine
