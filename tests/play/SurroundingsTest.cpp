// The weather of a stage, and what pushes the car.
#include "engine/render/Light.h"
#include "engine/render/MeshRenderer.h"
#include "play/Runs.h"
#include "play/stage/EffectEnvironment.h"
#include "play/stage/StageSetting.h"
#include "play/stage/WorldEnvironment.h"
#include "track/text/MapObjects.h"

namespace {

TEST(Weather, ColoursTheLightBringsItsEffectAndWeakensTheCar) {
    struct Case {
        TYPE_WEATHER weather;
        float ambient, acc, speed;
    };
    using enum TYPE_WEATHER;
    // Rain takes a tenth of the acceleration and snow a twentieth of the top speed; night changes
    // only the light.
    for (const Case each : {Case{rain, 75, 0.9f, 1}, {snow, 130, 1, 0.95f}, {night, 30, 1, 1}}) {
        RestartSession();
        SmallMap map = Straight();
        map.weather = static_cast<int>(each.weather);
        StageRun run(map, {}, GAME_READY);
        EXPECT_FLOAT_EQ(engine::Atmosphere::Get().ambient.r, each.ambient / 255);
        EXPECT_TRUE(engine::Scene::Find("_Track/_Weather"));

        ParamControl& car = run.mode().ctlCarParam();
        // A copy, taken while the run is only ready. The weather weakens the car by the time it
        // has started, so a later copy would already hold the lowered values.
        const CarSetting dry = *car.setting;
        ASSERT_TRUE(run.Until([&] { return run.mode().isStarted; }));
        EXPECT_FLOAT_EQ(car.setting->acc, dry.acc * each.acc);
        EXPECT_FLOAT_EQ(car.setting->speedMax, dry.speedMax * each.speed);

        // The effect is taken off before the car is told to ignore the weather, and only then
        // applied again. The exact comparison also shows that removing it brings back the old
        // values without a remainder.
        car.effect->RemoveWeatherEffect();
        car.setting->weatherIgnore[each.weather] = true;
        car.effect->ApplyWeatherEffect();
        EXPECT_TRUE(car.setting->acc == dry.acc && car.setting->speedMax == dry.speedMax);
    }
}

TEST(Weather, ANightDarkensTheLandAndNothingThatThePlayerHasToSee) {
    SmallMap map = Straight();
    map.weather = static_cast<int>(TYPE_WEATHER::night);
    StageRun run(map, {}, GAME_READY);
    std::map<bool, std::set<std::string>> seen;  // by whether it is dark
    for (const char* name : {"_Track/_Road", "_Track/_Sign"}) {
        for (const auto& each : engine::Scene::Find(name)->GetAllBelow<engine::MeshRenderer>()) {
            // A tint other than white counts as dark. The stripes belong to the road but get a
            // name of their own, since they have to stay bright while the rest of it darkens.
            seen[each->tint() != engine::White].insert(each->object().name == "Stripes" ? "Stripes" : name);
        }
    }
    EXPECT_THAT(seen[true], testing::ElementsAre("_Track/_Road"));
    EXPECT_THAT(seen[false], testing::ElementsAre("Stripes", "_Track/_Sign"));
}

TEST(Pushes, AddUpByObstacleAndKind) {
    StageRun run(Straight(), {}, COMPLETE_INGAME_STAGE_LOAD);
    EffectEnvironment& effect = *run.mode().ctlCarParam().effect;
    // Pushes are kept by obstacle, in two separate sums that the last argument chooses between.
    // Obstacle 1 pushes twice and gives 2 along x, and obstacle 2 adds its 2 along z.
    effect.AddPushOffset(1, {1, 0, 0}, true);
    effect.AddPushOffset(2, {0, 0, 2}, true);
    effect.AddPushOffset(1, {1, 0, 0}, true);
    effect.AddPushOffset(1, {0, 5, 0}, false);
    // Clearing an obstacle that never pushed changes nothing.
    effect.ClearPushOffset(3);
    EXPECT_EQ(effect.pushClampOffset, Vec3(2, 0, 2));
    EXPECT_EQ(effect.pushOffset, Vec3(0, 5, 0));

    // Takes away both kinds of push of obstacle 1 and leaves those of the others.
    effect.ClearPushOffset(1);
    EXPECT_EQ(effect.pushClampOffset, Vec3(0, 0, 2));
    EXPECT_EQ(effect.pushOffset, Vec3(0));
    effect.Reset();
    EXPECT_EQ(effect.pushClampOffset, Vec3(0));
}

TEST(StageSetting, WritesAHeaderThatAMapTextCanRead) {
    StageSetting setting;
    setting.weather = TYPE_WEATHER::fog;
    setting.lapCount = 3;
    // Fog is written as its number, 6, and followed by the 3 laps; the same text is then read back
    // as a map's header.
    EXPECT_EQ(setting.ConvertToString("Farm"), "0|Farm|6|3|BGM_GameStage||-1");
    EXPECT_EQ(MapHeader::Decode(setting.ConvertToString("Farm")).weather, TYPE_WEATHER::fog);
    EXPECT_EQ(WorldEnvironment().ToString(), "9.8|0.91");
}

}  // namespace
