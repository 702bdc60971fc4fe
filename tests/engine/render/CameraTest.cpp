/*
 * Checks that a camera's conversions between world, viewport and screen agree with each other,
 * with its rays, its matrices and its frustum, and that running cameras can be looked up. The
 * expected pixels follow from a screen of 540 by 960, whose middle is 270, 480.
 */
#include "engine/assets/Templates.h"
#include "engine/render/Camera.h"
#include "support/Testing.h"

using namespace engine;

namespace {

MATCHER_P(IsNear, point, "") {
    return glm::distance(arg, point) < 2e-3f;
}

Ref<Camera> MakeCamera() {
    return Object::Create("Camera")->Add<Camera>();
}

TEST(Camera, SeesRightOnTheRightAndUpAbove) {
    Ref<Camera> camera = MakeCamera();
    // At 90 degrees and depth 4 the view reaches 4 units up, so 480 pixels cover 4 units. The
    // point 1, 2 then lies 120 pixels right of the middle and 240 above it.
    camera->fieldOfView = 90;
    EXPECT_THAT(camera->WorldToScreen({0, 0, 4}), IsNear(Vec3(270, 480, 4)));
    EXPECT_THAT(camera->WorldToScreen({1, 2, 4}), IsNear(Vec3(390, 720, 4)));

    camera->orthographic = true;
    // The upper half of the screen has its middle at 270, 720. One unit fills its half height of
    // 240 pixels, so 0.5, -1 lands at 390, 480.
    camera->viewport = {0, 0.5f, 1, 0.5f};
    EXPECT_THAT(camera->WorldToScreen({0.5f, -1, 7}), IsNear(Vec3(390, 480, 7)));
}

TEST(Camera, ConversionsRaysAndMatricesAgree) {
    for (bool orthographic : {false, true}) {
        Ref<Camera> camera = MakeCamera();
        camera->orthographic = orthographic;
        camera->viewport = {0.1f, 0.2f, 0.8f, 0.5f};
        camera->object().SetPosition({3, 5, -2});
        camera->object().SetEuler({40, 130, 10});
        // The scale of its object must not shrink what a camera sees.
        camera->object().SetLocalScale(Vec3(0.01f));

        Vec3 point = camera->ScreenToWorld({100, 300, 6});
        EXPECT_THAT(camera->WorldToScreen(point), IsNear(Vec3(100, 300, 6)));
        Ray ray = camera->RayThrough({100, 300});
        EXPECT_THAT(ray.PointAt(glm::distance(ray.origin, point)), IsNear(point));
        // Dividing by w gives −1 to 1, and halving and shifting turns that into the viewport's 0
        // to 1.
        Vec4 clip = camera->Projection(camera->aspect()) * camera->WorldToView() * Vec4(point, 1);
        EXPECT_THAT(Vec2(clip) / clip.w / 2.f + 0.5f, IsNear(Vec2(camera->WorldToViewport(point))));

        EXPECT_TRUE(camera->frustum().Touches({point, Vec3(0)}));
        // One point each beyond the right edge, below the bottom, behind the camera and past the
        // far plane. A tiny box there misses the view, but one reaching 3 units each way extends
        // into it.
        for (Vec3 outside : {Vec3(1.2f, 0.5f, 6), Vec3(0.5f, -0.2f, 6), Vec3(0.5f, 0.5f, -1), Vec3(0.5f, 0.5f, 201)}) {
            EXPECT_FALSE(camera->frustum().Touches({camera->ViewportToWorld(outside), Vec3(0.01f)}));
            EXPECT_TRUE(camera->frustum().Touches({camera->ViewportToWorld(outside), Vec3(3)}));
        }
    }
}

TEST(Camera, IsFoundByTagLayerAndDepthWhileItRuns) {
    PutContent("templates/Rig.yaml", R"(
children:
  Flat: {components: {Camera: {depth: 1, layers: [UI]}}}
  World: {tag: MainCamera, components: {Camera: {layers: {except: [UI]}}}}
)");
    auto cameras = Templates::Load("Rig")->Instantiate()->GetAllBelow<Camera>();
    Ref<Camera> flat = cameras[0], world = cameras[1];
    // Sorted by depth, not by creation: World has the default depth and comes before Flat with 1.
    EXPECT_EQ(Camera::All(), std::vector({world, flat}));
    EXPECT_EQ(Camera::Main(), world);
    EXPECT_EQ(Camera::OfLayer(Layers::UI), flat);
    EXPECT_EQ(Camera::OfLayer(0), world);

    // Switching off and on again must not list the camera twice.
    flat->SetEnabled(false);
    flat->SetEnabled(true);
    world->object().DestroyNow();
    EXPECT_EQ(Camera::All(), std::vector({flat}));
    EXPECT_FALSE(Camera::Main());
}

}  // namespace
