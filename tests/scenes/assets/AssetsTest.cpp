#include "Boot.h"
#include "constants/TemplateUtil.h"
#include "engine/assets/Templates.h"
#include "engine/base/Json.h"
#include "engine/physics/Collider.h"
#include "enginekit/objects/ObjectPool.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "scenes/assets/AssetBundleManager.h"
#include "scenes/assets/AssetBundleSettings.h"
#include "scenes/assets/ResourcePreLoader.h"
#include "storage/sql/SQLiteManager.h"
#include "support/LocalServer.h"
#include "support/Testing.h"

using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::SizeIs;

namespace {

TEST(TemplateNames, FollowTheirRules) {
    using namespace TemplateUtil;
    Boot();
    const std::pair<std::string, std::string> cases[] = {
        {GetCarModel(7, TYPE_CP_MODEL::actor), "PU_GA_Car007"},
        {GetPetModel(123, TYPE_CP_MODEL::lobby), "PU_UL_Pet123"},
        {GetPetModel(1, TYPE_CP_MODEL{4}), ""},
        {GetCarDefaultProfileImg(7), "prof_car0007"},
        {GetCollectionPetImg(12), "tab_pet0012"},
        {GetBullet(3), "GameKit/Bullets/P_Bullet03"},
        {GetItemShadowBig(5), "GameKit/Shadows/PF_Shadow06_80_1"},
        {GetScoreItem(0), "GameKit/ItemsScoreModels/PIFS_Default"},
        {GetScoreItem(12), "GameKit/ItemsScoreModels/P_Fruit012"},
        {GetTutorialArrow(TYPE_TUTORIAL_ARROW::turnCCW), "GameKit/Tutorial/P_TArrow_TurnCCW"},
        {GetTutorialArrow(TYPE_TUTORIAL_ARROW::none), ""},
        {GetCarVfx(TYPE_CAR_VFX::momentaryShield), "GameKit/Effect/P_VFX_Car_MomentaryShield"},
        {GetWeatherEffect(TYPE_WEATHER{7}), ""},
        {GetFieldItem(TYPE_ITEM::startBoost), ""},
        {GetStageTemplatePath("P_a01_barrel"), "P_a01_barrel"},
        {GetStageTemplatePath("P_a00_MapFlag01"), "AreaKit/Common/P_a00_MapFlag01"},
        {GetStageTemplatePath("P_a1_x"), ""},
        {GetStageTemplatePath("P_Road_Moving_01"), "WorldKit/RoadMoving/P_Road_Moving_01"},
        {GetStageTemplatePath("P_Road_01_C01"), "P_Road_01_C01"},
        {GetGameBg("PO_BG_Q2_Hills_C03"), "PO_BG_Q1_Hills_C03"},
        {AssetBundleSettings::GetBundleName("P_a07_barrel"), "areakit/area7"},
        {AssetBundleSettings::GetBundleName("PO_Audio_SFX_Boss_Idle_C12"), "gamekit/game12"},
        {AssetBundleSettings::GetBundleName("PO_Normal"), ""},
        {AssetBundleSettings::GetUnitBundleName("PU_UP_Pet040"), "petkit/pet40"},
    };
    for (const auto& [given, expected] : cases) EXPECT_EQ(given, expected);

    UserStorage::Setting::gameQuality.Set(UserStorage::QUALITY_VERY_LOW);
    EXPECT_EQ(GetWeatherEffect(TYPE_WEATHER::night), "GameKit/Weather/PWS_Q2_Night");
}

struct Bundles : testing::Test {
    Bundles() {
        PutContent("settings/AssetBundleSettings.yaml", R"(bundleSettings:
          - {bundleName: toys, download: true, scenes: 12}
          - {bundleName: hats, download: true, scenes: 16})");
        Boot();
        const std::string toys = server.Serve("/bundle/android/toys_v2", {{.body = "Ball: {tag: round}"}});
        server.Serve("/bundle/android/hats_v1", {{.body = "[rubbish"}});
        server.Serve("/bundle/android/slow_v1", {{.body = "Snail: {}", .kind = LocalServer::Reply::stalled}});
        G.CDN_HOST = toys.substr(0, toys.find("bundle/"));
    }

    void List() {
        manager.SetBundleInfos(engine::ParseJson(R"([{"file": "toys", "ver": "2"}, {"file": "hats", "ver": 1},
                                                     {"file": "slow", "ver": 1}])")
                                   .AsList());
    }

    LocalServer server;
    AssetBundleManager& manager = AssetBundleManager::instance();
    std::vector<bool> answers;
    Delegate<void(bool)> answer = [this](bool success) { answers.push_back(success); };
};

TEST_F(Bundles, ASceneNeedsItsOwnAndThePlayersCar) {
    G.ME = MakeChecked<DUserMe>();
    G.ME->carInfo = MakeChecked<DCar>();
    G.ME->carInfo->mid = 5;
    const auto& settings = AssetBundleSettings::instance();
    EXPECT_THAT(settings.GetBundles(TYPE_SCENE::Title), ElementsAre("toys"));
    EXPECT_THAT(settings.GetBundles(TYPE_SCENE::Tutorial), ElementsAre("hats", "carkit/car5"));
    EXPECT_THAT(settings.GetBundles(TYPE_SCENE::None), ElementsAre("toys"));

    SQLiteManager::instance().Connect("zelkin");
    G.chapterId = 3;
    EXPECT_THAT(settings.GetBundles(TYPE_SCENE::GameAdventure),
                ElementsAre("carkit/car5", "areakit/area3", "worldkit/world3", "gamekit/game3"));
}

TEST(BundleScenes, CountOnlyWhenAllThatAreAskedForAreSet) {
    using namespace BundleSceneUtil;
    using enum Flags;
    const Flags both = Set(Title, Lobby);
    EXPECT_TRUE(Has(both, Title) && Has(both, both) && !Has(Title, both));
    EXPECT_EQ(Unset(both, Set(Title, Tutorial)), Lobby);
    EXPECT_EQ(Toogle(both, Set(Title, Tutorial)), Set(Lobby, Tutorial));
}

TEST_F(Bundles, ComeOnceAndGiveTheirTemplatesUntilTheyAreUnloaded) {
    manager.LoadBundles({"toys"}, answer);
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("LoadBundles:: not ready, ab=1")));

    List();
    std::vector<int> progress;
    EXPECT_EQ(manager.DownloadCommonBundles([&](int count) { progress.push_back(count); }, answer), 2);
    manager.LoadBundle("toys", [&](const AssetBundleManager::Bundle& bundle) { answer(bundle != nullptr); });
    RunUntil([&] { return answers.size() == 3; });
    EXPECT_THAT(answers, ElementsAre(false, true, true));
    EXPECT_THAT(progress, ElementsAre(1, 2));
    EXPECT_EQ(manager.DownloadCommonBundles({}, answer), 0);
    EXPECT_THAT(server.heard(), SizeIs(2));

    Ref<Object> ball = manager.LoadAsset("Ball", "toys");
    EXPECT_EQ(ball->tag, "round");
    EXPECT_EQ(manager.LoadAsset("Ball", "toys"), ball);
    EXPECT_FALSE(manager.LoadAsset("Cap", "hats"));
    EXPECT_THAT(TakeComplaints(), Contains(HasSubstr("LoadAsset:: not found, ab=hats, res=Cap")));

    manager.UnloadBundles({"hats"}, true);
    RunFrames();
    EXPECT_FALSE(ball || manager.IsLoaded("toys"));
    EXPECT_TRUE(manager.IsLoaded("hats"));
}

TEST_F(Bundles, NeitherACancelledNorALostDownloadHoldsUpTheNext) {
    List();
    const auto note = [&](const AssetBundleManager::Bundle& bundle) { answer(bundle != nullptr); };
    manager.LoadBundle("slow", note);
    manager.LoadBundle("toys", note);
    RunUntil([&] { return !server.heard().empty(); });
    manager.CancelDownload("slow");
    RunUntil([&] { return !answers.empty(); });
    EXPECT_THAT(answers, ElementsAre(true));

    // Without a network a request ends like this: it goes, and tells nobody.
    manager.LoadBundles({"slow", "hats"}, answer);
    RunUntil([&] { return server.heard().size() == 3; });
    engine::Scene::FindComponent<Request>()->Kill();
    RunUntil([&] { return answers.size() == 2; });
    EXPECT_FALSE(answers.back());
    EXPECT_TRUE(manager.IsLoaded("hats"));
}

Ref<Object> MakePreLoader() {
    PutContent("templates/Loader.yaml", R"(components: {ResourcePreLoader: }
children: {stage: {position: [0, -50, 0]}, loadCam: {components: {Camera: }}})");
    return engine::Templates::Find("Loader")->Instantiate();
}

TEST(PreLoader, ShowsOneHarmlessCopyOfEachTemplateForASecond) {
    PutContent("templates/GameKit/Obstacle/PO_Box.yaml",
               "components: {BoxCollider: }\nchildren: {Lid: {active: false}}");
    Ref<Object> loader = MakePreLoader();
    Ref<Object> stage = loader->FindChild("stage"), camera = loader->FindChild("loadCam");
    Ref<Object> track = Object::Create("_Obstacle");
    for (auto name : {"PO_Box", "P_Sign_00_StartPoint", "Unknown", "PO_Box"}) Object::Create(name, track);
    EXPECT_FALSE(camera->activeSelf());

    int ends = 0;
    ResourcePreLoader::Get()->Load({track}, [&] { ++ends; });
    RunSeconds(0.9);
    ASSERT_EQ(stage->childCount(), 1);
    Object& box = stage->child(0);
    EXPECT_EQ(box.position(), stage->position());
    EXPECT_TRUE(camera->activeSelf() && box.FindChild("Lid")->activeInHierarchy() && ends == 0);
    EXPECT_FALSE(box.Get<engine::Collider>()->enabled());
    RunSeconds(0.2);
    EXPECT_TRUE(!camera->activeSelf() && !box.activeSelf() && ends == 1);
}

TEST(PreLoader, PutsTheCamerasAndTheObjectPoolBack) {
    const Ref<ResourcePreLoader> loader = MakePreLoader()->Get<ResourcePreLoader>();
    const Ref<engine::Camera> camera = Object::Create("Camera")->Add<engine::Camera>();
    ObjectPool::CreatePool(Object::Create("Coin"), 1);
    Object& pool = ObjectPool::instance().object();
    pool.child(0).layer = 5;
    camera->depth = 3;
    loader->SaveCamInfos();
    loader->SaveObjectPoolInfoForRestore();

    camera->depth = 9;
    pool.SetParent(Object::Create("Shown"));
    pool.SetLocalPosition({1, 2, 3});
    pool.layer = pool.child(0).layer = 8;
    loader->RestoreCamInfos();
    loader->RestoreObjectPoolInfo();
    EXPECT_EQ(camera->depth, 3);
    EXPECT_FALSE(pool.parent());
    EXPECT_EQ(pool.position(), Vec3(0));
    EXPECT_EQ(pool.layer, 0);
    EXPECT_EQ(pool.child(0).layer, 5);
}

}  // namespace
