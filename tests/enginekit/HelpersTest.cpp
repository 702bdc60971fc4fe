// The helpers for vectors, objects, colliders, colours, materials and templates.
#include "KitTesting.h"
#include "engine/render/ParticleSystem.h"
#include "engine/ui/DrawPanel.h"
#include "enginekit/drawing/ColorExtension.h"
#include "enginekit/drawing/ColorUtil.h"
#include "enginekit/drawing/GizmosDrawer.h"
#include "enginekit/drawing/MaterialCacheManager.h"
#include "enginekit/drawing/MaterialSwaps.h"
#include "enginekit/drawing/TextureUtil.h"
#include "enginekit/objects/TemplateUtil.h"
#include "enginekit/objects/TransformExtension.h"
#include "enginekit/space/BoundsExtension.h"
#include "enginekit/space/ColliderEventProxy.h"
#include "enginekit/space/ColliderExtensions.h"
#include "enginekit/space/CollisionUtil.h"
#include "enginekit/space/QuaternionExtension.h"
#include "enginekit/space/Vector2Extension.h"

namespace {

using namespace Zelkin;
using engine::BoxCollider;
using engine::Collider;
using engine::MeshRenderer;
using testing::ElementsAre;

using KitHelpers = KitTest;

// The four differences form one vector, so the 1e-4 bounds the error of all channels together,
// alpha included.
MATCHER_P4(IsColor, r, g, b, a, "") {
    return length(engine::Vec4(arg.r - r, arg.g - g, arg.b - b, arg.a - a)) < 1e-4;
}

TEST(KitVectors, AYawRoundsToItsNearestDirection) {
    // The index counts quarter turns. The border lies halfway between two directions and belongs
    // to the upper one: 134.4 goes down to 90 and 135 up to 180. Yaws wrap at both ends, so 350 is
    // nearest to 0 again and -80, which is 280, is nearest to 270.
    for (auto [yaw, index] : {std::pair{134.4f, 1}, {135, 2}, {170, 2}, {350, 0}, {-80, 3}}) {
        EXPECT_EQ(Vector3Extension::ToDirIndex({0, yaw, 0}), index) << yaw;
        EXPECT_EQ(QuaternionExtension::To90Y(Vector3Extension::To90({0, yaw, 0})), index * 90) << yaw;
    }
    // With two points the direction runs from the second to the first: (5, 0, 3) less (5, 0, 7) is
    // (0, 0, -4), a yaw of 180 and so index 2.
    EXPECT_EQ(Vector3Extension::ToDirIndex({5, 0, 3}, {5, 0, 7}), 2);
}

TEST(KitVectors, TextsTakeASeparator) {
    EXPECT_EQ(Vector3Extension::ToStringCode({1.5f, 0, -2}, "|"), "1.5|0|-2");
    EXPECT_EQ(Vector3Extension::ToStringCode({1.26f, 0, -2}, 1, "|"), "1.3|0|-2");
    // Each axis is rounded first and its offset added afterwards. Halves go to the even number, so
    // 2.5 becomes 2 and then 3, while 3.5 becomes 4 and then 5. Adding first would give 4 for y's
    // neighbour x, as 3.5 rounds to 4.
    EXPECT_EQ(Vector3Extension::ToStringCodeRound({2.5f, 3.5f, 0}, 1, 1, 1, ";"), "3;5;1");
    EXPECT_EQ(Vector3Extension::ToStringCodeRound({2.5f, 3.5f, 0}, ";"), "2;4;0");
    // The compact form leaves a zero out but keeps its separators, so the position of a number
    // still tells its axis.
    EXPECT_EQ(Vector3Extension::ToStringCodeCompact({0, 5, 0}, "|"), "|5|");
    // The last argument turns the leaving out of zeros off.
    EXPECT_EQ(Vector2Extension::ToStringCodeCompact({0, 5}, "|", false), "0|5");
    EXPECT_EQ(Vector2Extension::ToStringCode({1.26f, 2}, 1), "1.3,2");
    EXPECT_EQ(Vector2Extension::ToStringCodeRound({1.6f, 2}), "2,2");
}

TEST(KitVectors, ZeroGoesByTheSquaredLengthAndEqualityByEachAxis) {
    // The squared length is 0.0008 here and 0.0013 in the next line, and the default limit lies
    // between the two.
    EXPECT_TRUE(Vector2Extension::IsZero({0.02f, 0.02f}));
    EXPECT_FALSE(Vector2Extension::IsZero({0.03f, 0.02f}));
    // The limit is compared with the squared length, 0.0025. The plain length of 0.05 would be
    // above 0.01 and fail.
    EXPECT_TRUE(Vector3Extension::IsZero({0.05f, 0, 0}, 0.01f));
    // Two axes are off by 0.0009 each, which together is a distance of about 0.0013. It passes
    // because each axis is held against the tolerance alone.
    EXPECT_TRUE(Vector3Extension::SafeEquals({1, 2, 3}, {1.0009f, 2.0009f, 3}));
    EXPECT_FALSE(Vector3Extension::SafeEquals({1, 2, 3}, {1, 2, 3.01f}));
}

TEST(KitVectors, TwoAxesAreAPictureOrTheGround) {
    EXPECT_EQ(Vector2Extension::XY({3, 4}, 1), Vec3(3, 4, 1));
    // On the ground the second number becomes z, and the extra argument is the height.
    EXPECT_EQ(Vector2Extension::XZ({3, 4}, 1), Vec3(3, 1, 4));
    EXPECT_EQ(Vector3Extension::XY({3, 1, 4}), Vec2(3, 1));
    EXPECT_EQ(Vector3Extension::XZ({3, 1, 4}), Vec2(3, 4));
    // As an angle, a Vec2 holds the pitch in x and the yaw in y. The yaw of -90 comes back as 270,
    // within a single positive turn.
    EXPECT_EQ(Vector2Extension::To90Y({0, -90}), 270);
    EXPECT_EQ(Vector2Extension::ToQuaternion({30, 90}), engine::FromEuler({30, 90, 0}));
    EXPECT_EQ(Vector2Extension::DistanceSquared({1, 1}, {4, 5}), 25);
}

TEST(KitVectors, PlanesFlattenVectorsAndStopRays) {
    // The normal has length 2 on purpose: the result must not depend on it. Using it as it stands
    // would take 8 from y instead of 2.
    EXPECT_EQ(Vector3Extension::Flattened({1, 2, 3}, {0, 2, 0}), Vec3(1, 0, 3));
    EXPECT_EQ(Vector3Extension::FlatX({1, 2, 3}), Vec3(0, 2, 3));
    EXPECT_EQ(Vector3Extension::FlatY({1, 2, 3}), Vec3(1, 0, 3));
    EXPECT_EQ(Vector3Extension::FlatZ({1, 2, 3}), Vec3(1, 2, 0));
    Vec3 point;
    // The ray starts 5 above the ground plane and points down, so it meets the plane straight
    // below its origin.
    EXPECT_TRUE(Vector3Extension::RayIntersectionPoint({}, {{2, 5, 0}, -engine::Up}, point));
    EXPECT_EQ(point, Vec3(2, 0, 0));
    EXPECT_FALSE(Vector3Extension::RayIntersectionPoint({}, {{2, 5, 0}, engine::Up}, point));
    // A miss overwrites the result with zero, so the point of the earlier hit does not survive the
    // failed call.
    EXPECT_EQ(point, Vec3(0));
}

// Hidden is active by its own flag and off only through its parent, which lets the tests tell the
// flag from the state in the hierarchy. The two colliders on the active side differ in isTrigger,
// so a predicate can pick one of them.
constexpr std::string_view Tree = R"(
children:
  Off: {active: false, components: {BoxCollider: }, children: {Hidden: }}
  On: {components: {BoxCollider: }, children: {Deep: {components: {SphereCollider: {isTrigger: true}}}}})";

TEST_F(KitHelpers, SearchesSkipWhatIsInactiveExceptTheObjectItself) {
    Ref<Object> root = Make(Tree), off = root->FindBelow("Off"), hidden = root->FindBelow("Hidden");
    Ref<Collider> on = root->FindBelow("On")->Get<Collider>(), deep = root->FindBelow("Deep")->Get<Collider>();
    auto isTrigger = [](Collider& each) { return each.isTrigger(); };

    // Off comes first among the children, but its collider is passed over because the object is
    // inactive.
    EXPECT_EQ(SceneObjectExtension::GetFirst<Collider>(root), on);
    // The search begins at the object itself. Its own box fails the predicate, so the search goes
    // on to the sphere below.
    EXPECT_EQ(BehaviourExtension::GetFirst<Collider>(on, isTrigger), deep);
    EXPECT_THAT(ComponentExtension::GetAll<Collider>(on), ElementsAre(on, deep));
    EXPECT_THAT(TransformExtension::GetAll<Collider>(root, isTrigger), ElementsAre(deep));
    // Off is inactive, yet its own collider is listed: the starting object is exempt from the rule
    // that inactive ones are skipped.
    EXPECT_THAT(SceneObjectExtension::GetAll<Collider>(off), ElementsAre(off->Get<Collider>()));
    // Hidden has no collider, so the answer can only be the one on Off. The flag says whether
    // inactive objects count.
    EXPECT_TRUE(SceneObjectExtension::GetComponentInParent<Collider>(hidden, true));
    EXPECT_FALSE(SceneObjectExtension::GetComponentInParent<Collider>(hidden, false));

    EXPECT_TRUE(SceneObjectExtension::FindSceneObject(*root, "Deep"));
    // A bare name is looked for at any depth, but among active objects only. The path in the next
    // check names each step and does reach inactive ones.
    EXPECT_FALSE(SceneObjectExtension::FindSceneObject(*root, "Hidden"));
    EXPECT_EQ(SceneObjectExtension::FindSceneObject(*root, "Off/Hidden"), hidden);
    EXPECT_EQ(SceneObjectExtension::GetFullName(*hidden), root->name + "/Off/Hidden");

    SceneObjectExtension::SetLayer(*root, 5);
    // The SceneObjectExtension form reaches Deep but stops at what is inactive, so Hidden keeps
    // layer 0. The TransformExtension form below goes through everything.
    EXPECT_THAT((std::array{deep->object().layer, hidden->layer}), ElementsAre(5, 0));
    TransformExtension::SetLayer(*root, 6);
    EXPECT_EQ(hidden->layer, 6);
}

TEST_F(KitHelpers, ObjectsSwitchByTheirOwnFlagAndTransformsByTheHierarchy) {
    Ref<Object> root = Make(Tree), hidden = root->FindBelow("Hidden");
    // The transform form looks at the hierarchy, where Hidden counts as off because of its parent.
    // It therefore switches the object on, and the own flag, true already, stays true.
    TransformExtension::ToggleActive(*hidden);
    EXPECT_TRUE(hidden->activeSelf());
    // This form reverses the own flag, whatever the parent's state.
    SceneObjectExtension::ToggleActive(hidden);
    EXPECT_FALSE(hidden->activeSelf());
    // Flush leaves the object switched on, even though it was off before the call.
    SceneObjectExtension::Flush(hidden);
    EXPECT_TRUE(hidden->activeSelf());
}

TEST_F(KitHelpers, ToggleItemsShowsARunOrOneItem) {
    std::vector<Ref<Object>> stars = Make("children: {A: , B: , C: , D: , E: }")->children();
    // Applies one setting to all five objects and reads the result back as the names of those that
    // are on. Each call sets every item, so the expected text does not depend on the call before
    // it.
    auto shown = [&](int index, bool onlyOne, bool reversed) {
        SceneObjectExtension::ToggleItems(stars, index, onlyOne, reversed);
        std::string names;
        for (const Ref<Object>& star : stars) names += star->activeSelf() ? star->name : "";
        return names;
    };
    // Without onlyOne the items from the first up to and including the index are on, so index 2
    // shows three.
    EXPECT_EQ(shown(2, false, false), "ABC");
    EXPECT_EQ(shown(2, true, false), "C");
    // Reversing swaps on and off for the whole list, in both modes.
    EXPECT_EQ(shown(2, true, true), "ABDE");
    EXPECT_EQ(shown(2, false, true), "DE");
    // An index of -1 lies before the first item, so nothing is shown.
    EXPECT_EQ(shown(-1, false, false), "");
    // A destroyed entry in the list is not skipped: the call throws.
    stars[1]->DestroyNow();
    EXPECT_THROW(TransformExtension::ToggleItems(stars, 0), engine::MissingObject);
}

TEST_F(KitHelpers, TransformsLookAtFarPointsAndScaleAboutPivots) {
    Ref<Object> box = Make("position: [1, 0, 0]");
    // The point is only 0.3 away, which is too near to give a direction, so the result is no
    // rotation. At a distance of 1 the object does turn, to a yaw of 90 for +x.
    EXPECT_EQ(TransformExtension::LookRotation(*box, {1.3f, 0, 0}), Quat());
    EXPECT_THAT(engine::ToEuler(TransformExtension::LookRotation(*box, {2, 0, 0})), IsNear(Vec3(0, 90, 0)));
    // The offset from the pivot is (1, -1, 0). It grows by one factor on all axes, the 2 by which
    // x is scaled, to (2, -2, 0), and the pivot added gives (2, -1, 0). The scale itself takes all
    // three numbers as given.
    TransformExtension::ScaleAround(*box, {0, 1, 0}, {2, 5, 5});
    EXPECT_EQ(box->localPosition(), Vec3(2, -1, 0));
    EXPECT_EQ(box->localScale(), Vec3(2, 5, 5));

    Ref<Object> lid = Make("scale: 2", box);
    // AddPosition moves in world units. The parent is scaled by 5 along z, so 5 units in the world
    // are 1 in local space.
    TransformExtension::AddPosition(*lid, {0, 0, 5});
    TransformExtension::AddLocalPosition(*lid, {1, 0, 0});
    // The scale is added to, not multiplied: 2 + 1, 2 + 2 and 2 + 3.
    TransformExtension::AddLocalScale(*lid, {1, 2, 3});
    EXPECT_EQ(lid->localPosition(), Vec3(1, 0, 1));
    EXPECT_EQ(lid->localScale(), Vec3(3, 4, 5));
}

TEST_F(KitHelpers, CentresMoveByAxisAndSetCenterKeepsZ) {
    BoxCollider& box = *Make("components: {BoxCollider: {center: [0, 0, 5]}}")->Get<BoxCollider>();
    // SetCenter takes x and y from its argument and leaves z at 5. After the following three steps
    // the centre is (7 + 1, 2 + 1 + 1, 5 + 1).
    ColliderExtensions::SetCenter(box, {1, 2, 3});
    ColliderExtensions::SetCenterX(box, 7);
    ColliderExtension::AddCenterY(box, 1);
    ColliderExtension::AddCenter(box, {1, 1, 1});
    EXPECT_EQ(box.center(), Vec3(8, 4, 6));
    ColliderExtensions::SetCenterY(box, 2);
    ColliderExtensions::SetCenterZ(box, 1);
    ColliderExtension::AddCenterX(box, 1);
    ColliderExtension::AddCenterZ(box, 2);
    EXPECT_EQ(box.center(), Vec3(9, 2, 3));
    // Top is the smaller number of the two, as on a screen where y runs downwards.
    EXPECT_LT(BoundsExtension::Top(box.bounds()), BoundsExtension::Bottom(box.bounds()));
}

TEST_F(KitHelpers, AProxyPassesOnEntriesAndExits) {
    auto proxy =
        Make("components: {BoxCollider: {isTrigger: true}, Zelkin.ColliderEventProxy: }")->Get<ColliderEventProxy>();
    std::string heard;
    proxy->onTriggerEnter.Add([&] { heard += "in "; });
    proxy->onTriggerExit.Add([&] { heard += "out "; });
    Ref<Object> ball = Make("components: {SphereCollider: }");
    // The ball is made on top of the trigger. It has to stay there for some frames, as the overlap
    // must be noticed before the ball leaves or there would be nothing to exit from.
    RunFrames(3);
    ball->SetPosition({9, 0, 0});
    RunFrames(3);
    EXPECT_EQ(heard, "in out ");
}

TEST(KitCollisions, QuadrantsBeginOnTheirAxisAndTouchingIsNoHit) {
    // A quadrant includes the axis it begins on and not the one it ends on, and the centre itself
    // counts as 1. The last point lies a hair below the x axis: its angle is so small that a full
    // turn less that angle rounds to the full turn in a float, and this must come out as 1, not as
    // a fifth quadrant.
    for (auto [x, y, quadrant] :
         {std::tuple{0.f, 0.f, 1}, {1, 0, 1}, {0, 1, 2}, {-1, 0, 3}, {0, -1, 4}, {1, -1, 4}, {1, -1e-9f, 1}}) {
        EXPECT_EQ(CollisionUtil::GetQuadrant(0, 0, x, y), quadrant) << x << ", " << y;
    }
    // The distance of 2 equals the sum of the radii, and only a smaller distance is a hit. With
    // 1.01 the sum is 2.01 and the circles overlap.
    EXPECT_FALSE(CollisionUtil::IsHitCircleCircle(0, 0, 1, 2, 0, 1));
    EXPECT_TRUE(CollisionUtil::IsHitCircleCircle(0, 0, 1, 2, 0, 1.01f));
    // The z axis is left out: 9 + 16 is 25, and the 100 plays no part.
    EXPECT_EQ(CollisionUtil::DistanceSqr({0, 0, 0}, {3, 4, 100}), 25);
}

TEST(KitColors, LevelsMixesAndShifts) {
    // The level runs from 0 to 255, so 51 is a fifth. The second argument is the alpha.
    EXPECT_THAT(ColorUtil::GetColor(51, 0.5f), IsColor(0.2, 0.2, 0.2, 0.5));
    // The weight is the share of the first colour: a quarter of black and three quarters of white.
    EXPECT_THAT(ColorUtil::MixColor(engine::Black, engine::White, 0.25f), IsColor(0.75, 0.75, 0.75, 1));
    // The weight is not limited but the channels are. Red would be 2 and is cut to 1, green would
    // be -1 and is cut to 0, and blue is 0.4 * 2 - 0.5 = 0.3.
    EXPECT_THAT(ColorUtil::MixColor({1, 0, 0.4f}, {0, 1, 0.5f}, 2), IsColor(1, 0, 0.3, 1));
    // Each channel moves by 0.2 and is kept within 0 and 1, while the alpha stays as it is.
    EXPECT_THAT(ColorExtension::Darken({0.1f, 0.5f, 0.9f, 0.3f}), IsColor(0, 0.3, 0.7, 0.3));
    EXPECT_THAT(ColorExtension::Lighten({0.1f, 0.5f, 0.9f, 0.3f}), IsColor(0.3, 0.7, 1, 0.3));
}

TEST(KitColors, EveryColourComesBackFromItsHue) {
    auto [h, s, l] = ColorUtil::RGBToHSL({1, 0, 0.5f});
    // Red is the largest channel and blue exceeds green by half the range, so the hue is half a
    // step of 60 degrees before red: -30, which is given as 330.
    EXPECT_THAT(Vec3(h, s, l), IsNear(Vec3(330, 1, 0.5f)));
    Vec3 parts;
    ColorUtil::RGBToHSL({1, 0, 0.5f}, parts.x, parts.y, parts.z);
    EXPECT_EQ(parts, Vec3(h, s, l));
    // The hue lies less than a millionth of a degree below 0. Adding 360 rounds to exactly 360 in
    // a float, which is outside the range and has to be avoided.
    EXPECT_LT(ColorUtil::RGBToHSL({1, 0, 1e-8f}).h, 360);
    // Counts in base 5 to visit all mixes of five levels per channel: i = 7 gives red 2/4, green
    // 1/4 and blue 0. The greys are among them, where no hue is defined.
    for (int i = 0; i < 125; ++i) {
        Color color{i % 5 / 4.f, i / 5 % 5 / 4.f, i / 25 / 4.f};
        EXPECT_THAT(ColorUtil::HSLToRGB(ColorUtil::RGBToHSL(color)), IsColor(color.r, color.g, color.b, 1));
    }
}

struct KitMaterials : KitTest {
    // Must be declared before the members below, which are initialised from it. The two renderers
    // start with different materials, so a test can see which one the wheel is given.
    Ref<Object> model = Make(R"(
components: {MeshRenderer: {material: {name: Body, color: FF0000}}}
children: {Wheel: {components: {MeshRenderer: {material: {name: Rubber}}}}})");
    MeshRenderer& wheel = *model->child(0).Get<MeshRenderer>();
    std::shared_ptr<engine::Material> body = model->Get<MeshRenderer>()->sharedMaterial();
    MaterialCacheManager& cache = MaterialCacheManager::instance();
};

TEST_F(KitMaterials, AnEffectReplacesTheOneBeforeAndRevertingGivesAllTheFirstMaterial) {
    cache.SetGray(*model);
    // Held weakly, so that the test itself does not keep the material alive when it later asks
    // whether it is gone.
    std::weak_ptr<engine::Material> gray = wheel.sharedMaterial();
    cache.SetGray(*model);
    // Setting the same effect again keeps the material that is there and makes no second copy.
    EXPECT_EQ(wheel.sharedMaterial(), gray.lock());

    cache.SetTint(*model, {0, 1, 0, 0.5f});
    EXPECT_TRUE(gray.expired());
    EXPECT_THAT(wheel.tint(), IsColor(0, 1, 0, 0.5));
    // Effects do not pile up: neither the green nor the half alpha of the tint before is left in
    // the result.
    cache.SetBrightness(*model, 0.25f);
    EXPECT_THAT(wheel.tint(), IsColor(0.25, 0.25, 0.25, 1));
    cache.SetWhite(*model, 0.5f);
    // The wheel began with Rubber but shows the red of Body, because the first material found on
    // the model is the one that is copied for all its renderers.
    EXPECT_THAT(wheel.tint(), IsColor(1, 0, 0, 0.5));
    EXPECT_EQ(wheel.sharedMaterial()->name, "Body_Clone");

    cache.RevertMaterial(model);
    // Reverting hands out that first material too, so the wheel does not get Rubber back.
    EXPECT_EQ(wheel.sharedMaterial(), body);
    EXPECT_THAT(body->color, IsColor(1, 0, 0, 1));
    // A model without a renderer is passed over quietly. TearDown would fail the test if either
    // call complained.
    cache.SetGray(*Make("{}"));
    cache.SetAlpha(*Make("{}"), 0);
}

TEST_F(KitMaterials, FadingKeepsTheEffectAndFullAlphaShowsTheOriginal) {
    cache.SetGray(*model);
    // Full alpha puts the original on the renderers but does not forget the grey, which is back as
    // soon as the alpha drops.
    cache.SetAlpha(*model, 1);
    EXPECT_EQ(wheel.sharedMaterial(), body);
    cache.SetAlpha(*model, 0.5f);
    EXPECT_EQ(wheel.sharedMaterial()->shader.look, engine::Shader::Look::grey);
    EXPECT_EQ(wheel.tint().a, 0.5f);

    cache.RevertMaterial(model);
    // This change is made outside the cache. The cache has already let go of the model, so the
    // second revert finds nothing to undo and the grey stays.
    auto forGood = TextureUtil::ChangeColorIntoGray(*model);
    cache.RevertMaterial(model);
    EXPECT_EQ(wheel.sharedMaterial(), forGood);
}

TEST_F(KitMaterials, ARegisteredModelTakesAnyMaterialUntilItIsReverted) {
    const auto gold = std::make_shared<engine::Material>();
    MaterialSwaps swaps;
    // Put has no effect on a model that was not registered.
    swaps.Put(*model, gold);
    EXPECT_NE(wheel.sharedMaterial(), gold);
    EXPECT_TRUE(swaps.Register(*model, wheel.sharedMaterial()->shader.name));
    swaps.Put(*model, gold);
    EXPECT_EQ(wheel.sharedMaterial(), gold);
    swaps.Revert(model);
    // As with the cache, the whole model is given the material of its first renderer.
    EXPECT_EQ(wheel.sharedMaterial(), body);
}

TEST_F(KitMaterials, AModifierMovesItsOwnModelsAndParticlesBehindAWidgetOnce) {
    Ref<Object> panel = Make(R"(
components: {DrawPanel: , Zelkin.RenderQueueModifier: {target: Card, type: Back}}
children: {Card: {components: {Widget: }}, Sparks: {components: {ParticleSystem: }}})",
                             engine::Templates::Load("UI/Root")->Instantiate());
    model->SetParent(panel);
    RunFrames(2);
    // The model and the sparks both go to 2000, below the 3000 at which the panel draws, and so
    // behind the card.
    EXPECT_EQ(wheel.sharedMaterial()->renderQueue, 2000);
    EXPECT_EQ(panel->GetBelow<engine::ParticleSystem>()->renderQueue, 2000);
    EXPECT_EQ(panel->Get<engine::DrawPanel>()->painter()->renderQueue, 3000);
    // The shared material still has no queue set, so the modifier worked on a copy.
    EXPECT_FALSE(body->renderQueue);
    // The queue is written once and not in each frame, so a value set later by hand stays.
    wheel.OwnMaterial().renderQueue = 1;
    RunFrames();
    EXPECT_EQ(wheel.sharedMaterial()->renderQueue, 1);
}

TEST(KitTextures, ScalingSamplesEachPixelAtItsCorner) {
    engine::Image ramp(4, 1);
    for (int x = 0; x < 4; ++x) ramp.Set(x, 0, {x * 0.4f, 0, 0, 1});
    auto scaled = TextureUtil::ScaleTexture(engine::Texture(ramp), 2, 3);
    EXPECT_EQ(scaled->height(), 3);
    // The left pixel samples at the very edge of the ramp, and the edge is held, not wrapped round
    // to the other side.
    EXPECT_THAT(scaled->image().Get(0, 2), IsColor(0, 0, 0, 1));
    // The corner of pixel 1 of 2 is the middle of the ramp, where the pixels 0.4 and 0.8 meet, and
    // sampling gives their mean. The centre of the pixel would have given 1.
    EXPECT_THAT(scaled->image().Get(1, 2), IsColor(0.6, 0, 0, 1));
}

TEST(KitGizmos, AnActionRunsOnce) {
    int runs = 0;
    GizmosDrawer::Enqueue([&] { ++runs; });
    RunFrames(3);
    EXPECT_EQ(runs, 1);
}

TEST_F(KitHelpers, CopiesAreNamedByTheirPathAndPlacedInTheWorld) {
    // The template names its object Other, yet the copy must be called by the last part of the
    // path it was loaded from.
    Template("Popups/ToastPopup", "name: Other");
    Ref<Object> parent = Make("{position: [10, 0, 0], rotation: [0, 45, 0]}");
    Ref<Object> copy = Zelkin::TemplateUtil::Instantiate("Popups/ToastPopup", parent, {1, 2, 3}, {0, 90, 0});
    EXPECT_EQ(parent->FindChild("ToastPopup"), copy);
    // Position and angles are meant in the world. The parent, shifted by 10 and turned by 45
    // degrees, does not alter them.
    EXPECT_THAT(copy->position(), IsNear(Vec3(1, 2, 3)));
    EXPECT_THAT(copy->euler(), IsNear(Vec3(0, 90, 0)));

    EXPECT_FALSE(Zelkin::TemplateUtil::Load<engine::Texture>(""));
    EXPECT_THROW(Zelkin::TemplateUtil::Instantiate("No/Such"), engine::MissingObject);
    // Load complains and returns nothing, and Instantiate turns that into an exception after the
    // same complaint. Taking both here leaves none for TearDown to fail on.
    EXPECT_THAT(TakeComplaints(), ElementsAre("[ZELKIN::TemplateUtil] Load:: res=",
                                              "[ZELKIN::TemplateUtil] Load:: not loaded, res=No/Such"));
}

TEST_F(KitHelpers, WhatIsNotFoundByNameIsMadeOnce) {
    using namespace Zelkin::TemplateUtil;
    Ref<Object> pool = GetOrCreateTransform("World/Pool");
    // Only the last part of the path is used as the name, and without a parent the new object is a
    // root.
    EXPECT_EQ(pool->path(), "Pool");
    EXPECT_EQ(GetOrCreateTransform("Pool"), pool);
    // Each name is asked for twice but the pool ends with two children, so the second request
    // finds what the first one made, also for a name with a slash.
    for (const char* name : {"Coins", "Coins", "Odd/Name", "Odd/Name"}) GetOrCreateTransform(name, pool);
    EXPECT_EQ(pool->childCount(), 2);
    EXPECT_EQ(RenameTransform("Pool/Coins", "Gems")->path(), "Pool/Gems");
    pool->SetActive(false);
    // An inactive object is not found by name, so a second Pool is made beside it.
    EXPECT_NE(GetOrCreateTransform("Pool"), pool);
}

TEST_F(KitHelpers, PrimitivesShareTheirMesh) {
    using namespace Zelkin::TemplateUtil;
    Ref<Object> plain = CreatePrimitive(PrimitiveType::box), solid = CreatePrimitive(PrimitiveType::box, true);
    // Both boxes point to one mesh, so changing it in place would alter each of them. The collider
    // is added only on request.
    EXPECT_EQ(plain->Get<MeshRenderer>()->mesh, solid->Get<MeshRenderer>()->mesh);
    EXPECT_FALSE(plain->Get<Collider>());
    EXPECT_THAT(solid->Get<BoxCollider>()->size(), IsNear(Vec3(1)));
    EXPECT_THROW(CreatePrimitive(PrimitiveType::lathe), std::invalid_argument);
}

}  // namespace
