#include "PartsStage.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Tweener.h"
#include "ui/kit/helpers/WidgetExtension.h"
#include "ui/kit/helpers/WidgetUtil.h"
#include "ui/kit/layout/UIFollowPosition.h"

namespace {

namespace Util = Zelkin::WidgetUtil;
namespace Extension = Zelkin::WidgetExtension;
using engine::Camera;
using engine::Sprite;
using WidgetHelpers = PartsStage;

TEST_F(WidgetHelpers, TweenersComeLatestFirstAndNearEndsKeepTheirOrder) {
    const Ref<Object> panel = Make(R"(
name: A
components: {TweenScale: {duration: 1}, Widget: }
children:
  B: {components: {TweenScale: {duration: 1.4}, DrawPanel: }}
  C: {components: {TweenScale: {duration: 1.5}}}
  D: {components: {TweenScale: {duration: 1, delay: 1.1}}}
  Hidden: {active: false, components: {TweenScale: {duration: 9}, Widget: }})");
    const auto order = [&] {
        std::string names;
        for (const auto& tween : Util::GetTweeners(*panel)) names += tween->object().name;
        return names;
    };
    EXPECT_EQ(order(), "DABC");
    EXPECT_EQ(Util::GetUIRects(*panel).size(), 2u);

    panel->SetActive(false);
    EXPECT_EQ(order(), "A");
    EXPECT_EQ(Util::GetUIRects(*panel).size(), 1u);
}

TEST_F(WidgetHelpers, ALongChainOfNearEndsIsSortedWithoutLoss) {
    const Ref<Object> panel = Make("children: {T: {row: {count: 60, step: 0}, components: {TweenScale: }}}");
    for (int i = 0; i < 60; ++i) panel->child(i).Get<engine::Tweener>()->duration = i * 7 % 60 * 0.3f;

    const auto sorted = Util::GetTweeners(*panel);
    ASSERT_EQ(sorted.size(), 60u);
    for (size_t i = 1; i < sorted.size(); ++i) EXPECT_LE(sorted[i]->duration - sorted[i - 1]->duration, 0.5f);
}

TEST_F(WidgetHelpers, TheCachedCameraServesEveryLayerUntilItIsDestroyed) {
    const Ref<Camera> world = InWorld<Camera>("Camera: {layers: [Default]}");
    const Ref<Camera> ui = Util::GetCamera2D(*root);
    EXPECT_NE(ui, world);
    EXPECT_EQ(Util::GetCamera2D(world->object(), false), world);
    EXPECT_EQ(Util::GetCamera2D(world->object()), ui);
    ui->DestroyNow();
    EXPECT_EQ(Util::GetCamera2D(world->object()), world);
}

TEST_F(WidgetHelpers, CentringKeepsToItsAxisAndStopsAtTheEdgeOnAWholeUnit) {
    const auto view = With<engine::ScrollView>("DrawPanel: {size: 200}, ScrollView: ",
                                               "children: {Long: {components: {Widget: {size: [200, 1000.6]}}}}");
    Util::CenterOn(*view, view->object().ToWorld({70, -150, 0}));
    EXPECT_THAT(view->object().localPosition(), IsAbout(Vec3(0, 150, 0)));
    Util::CenterOn(*view, view->object().ToWorld({0, -490, 0}));
    EXPECT_EQ(view->object().localPosition(), Vec3(0, 400, 0));
    EXPECT_NEAR(view->panel().clipOffset().y, -400.3, 0.01);
}

TEST_F(WidgetHelpers, PointsGoBetweenTheWorldAndTheInterface) {
    InWorld<Camera>("Camera: {orthographic: true, orthographicSize: 9.6, layers: [Default]}", "tag: MainCamera");
    const Ref<Object> car = Object::Create("Car"), mark = Make("layer: UI");
    car->SetPosition({1.005f, -2.005f, 5});  // a world unit is 100 of the canvas

    Util::SetPosition(*mark, *car);
    EXPECT_EQ(mark->localPosition(), Vec3(100, -201, 0));
    EXPECT_THAT(root->ToLocal(Util::Convert3DTo2D(*car, *mark)), IsAbout(Vec3(100.5, -200.5, 0)));
    EXPECT_THAT(Util::Convert2DTo3D(*mark, *car), IsAbout(Vec3(1, -2.01, 5)));
    Util::SetPosition(*mark, Vec3(0.7501f, 0.2501f, 3));
    EXPECT_EQ(mark->localPosition(), Vec3(270, -480, 0));

    const auto follower = mark->Add<Zelkin::UIFollowPosition>();
    follower->Init(Vec3(-3.005f, 1.005f, 2));
    RunFrames();
    EXPECT_EQ(mark->localPosition(), Vec3(-301, 100, 0));
}

TEST_F(WidgetHelpers, AnUnknownSpriteChangesNothing) {
    const Ref<Sprite> sprite = With<Sprite>("Sprite: {sprite: Icon_Coin, size: 10}");
    Extension::ChangeSprite(*sprite, "NoSuch");
    EXPECT_EQ(std::pair(sprite->spriteName(), sprite->size()), std::pair(std::string("Icon_Coin"), Vec2(10)));
    Extension::ChangeSprite(std::vector{sprite}, "Icon_Gem", false);
    EXPECT_EQ(std::pair(sprite->spriteName(), sprite->size()), std::pair(std::string("Icon_Gem"), Vec2(10)));
    Extension::ChangeSprite(*sprite, "Icon_Star");
    EXPECT_EQ(sprite->size(), Vec2(256));
    EXPECT_THAT(TakeComplaints(), testing::IsEmpty());
}

TEST_F(WidgetHelpers, OnlyWhollyClearPixelsTurnWhite) {
    engine::Image image(1, 2);
    image.pixels()[1] = {200, 0, 0, 128};
    PutContent("pictures/Sprites/Two.png", image.EncodePng());
    const Ref<Sprite> sprite = With<Sprite>("Sprite: {sprite: Two}");

    const auto opaque = Extension::ToTexture2D(*sprite, false);
    EXPECT_EQ(opaque->image().Get(0, 0), engine::White);
    EXPECT_EQ(opaque->image().pixels()[1], image.pixels()[1]);
    EXPECT_EQ(Extension::ToTexture2D(*sprite)->image(), image);

    EXPECT_FALSE(Extension::ToTexture2D(*With<Sprite>("Sprite: {sprite: {radius: 5}}")));
    EXPECT_EQ(TakeComplaints().size(), 1u);
}

TEST_F(WidgetHelpers, SwitchesGoByWhatShowsAndTouchOnlyTheirOwn) {
    const Ref<Object> group = Make("children: {A: , B: , C: }");
    const auto flags = [&] {
        std::string on;
        for (const auto& each : group->children()) on += each->activeSelf() ? each->name : "";
        return on;
    };
    Util::ToggleButton(group->children(), true);
    EXPECT_EQ(flags(), "BC");
    Extension::ToggleActive(group->child(2));
    EXPECT_EQ(flags(), "B");
    group->SetActive(false);
    Extension::ToggleActive(group->child(1));
    EXPECT_EQ(flags(), "B");
}

}  // namespace
