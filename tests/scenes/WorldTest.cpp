// What the play relies on in the templates of roads, land, scenery and weather.
#include "constants/Constants.h"
#include "constants/TemplateUtil.h"
#include "engine/assets/Templates.h"
#include "engine/object/Scene.h"
#include "engine/physics/Physics.h"
#include "engine/render/Light.h"
#include "scenes/camera/StayInView.h"
#include "support/Testing.h"

#include <regex>

using namespace engine;

namespace {

Ref<Object> PlaceInWorld(const std::string& name) {
    return Templates::Load(TemplateUtil::GetStageTemplatePath(name))->Instantiate();
}

// The pattern has to match the whole name. Finding none is a failure, since the loops of the
// callers would otherwise pass without having checked a thing.
std::vector<std::string> MapNamesLike(const char* pattern) {
    const std::regex wanted(pattern);
    std::vector<std::string> names;
    for (const auto& [key, name] : Constants::TEMPLATE_KEY_TO_NAME()) {
        if (std::regex_match(name, wanted)) names.push_back(name);
    }
    EXPECT_FALSE(names.empty()) << pattern;
    return names;
}

/// Of the block's own collider, which is the one that the play switches and asks for its tag.
float FloorHeight(const Ref<Object>& block, float z) {
    const auto hit = Physics::Raycast({{0, 5, z}, -Up}, 10, Constants::LAYER_FLOOR());
    // `NAN` stands for no floor, or for a floor that belongs to another object. It is near no
    // number, so the caller's comparison fails.
    return hit && &hit->collider->object() == block.get() ? hit->point.y : NAN;
}

TEST(World, LevelBlocksAreFloorsAtTheirOwnHeightWithTheirTags) {
    const std::pair<const char*, const char*> kinds[] = {
        {R"(P_Road_(Half_|Hole_)?\d\d(_C01)?|P_Road_Slope\w+_00(_C01)?|P_Road_01_C\d\d)", "road2"},
        {R"(P_Road_Moving_\d\d)", "moving"},
        {R"(P_Block[A-F]\d\d)", "map"},
    };
    for (const auto& [pattern, tag] : kinds) {
        for (const std::string& name : MapNamesLike(pattern)) {
            SCOPED_TRACE(name);
            const Ref<Object> block = PlaceInWorld(name);
            EXPECT_EQ(block->tag, tag);
            // A road block must bring an object with the tag `road`, and the other kinds must not.
            EXPECT_EQ(bool(Scene::FindWithTag("road")), block->tag == "road2") << "the dead height comes from it";
            for (float z : {-0.49f, 0.49f}) EXPECT_NEAR(FloorHeight(block, z), 0, 1e-4);
            // Removed at once, or the next block's tag search and ray would still find this one.
            block->DestroyNow();
        }
    }
    EXPECT_THAT(TakeComplaints(), testing::IsEmpty());
}

TEST(World, ASlopeClimbsItsQuartersFromItsOwnHeightTheWayItFaces) {
    for (int quarters = 1; quarters <= 4; ++quarters) {
        const Ref<Object> slope = PlaceInWorld(fmt::format("P_Road_SlopeA_0{}_C01", quarters));
        EXPECT_EQ(slope->tag, "slope");
        // The block reaches from -0.5 to 0.5 and climbs towards negative z. With two quarters the
        // floor is at about 0.5 at one end and 0 at the other.
        for (float z : {-0.499f, 0.499f}) EXPECT_NEAR(FloorHeight(slope, z), (0.5f - z) * quarters / 4, 1e-4);
        slope->DestroyNow();
    }
}

TEST(World, TheFarmIsWhole) {
    // Everything of the farm but the names that begin with `Boss` is placed together. The frames
    // that follow let the components start, so that their complaints are heard too.
    for (const std::string& name : MapNamesLike(R"(P_a01_(?!Boss).*|PF_NTree0(0\d|1[0-3])s?)")) PlaceInWorld(name);
    RunFrames(2);
    EXPECT_THAT(TakeComplaints(), testing::IsEmpty());
}

TEST(World, TheFloorAndTheWeatherGoWhereverTheCameraLooks) {
    const Ref<Object> core = Templates::Load("Game/GamePlayCore")->Instantiate();
    const Ref<Object> below = PlaceInWorld("PO_BG_Land_C01");
    const Ref<Object> night = Templates::Load("GameKit/Weather/PWS_Q2_Night")->Instantiate();
    below->SetPosition({3, -6, 3});
    core->SetPosition({305, 0, -512});
    RunFrames();

    EXPECT_LT(glm::distance(night->GetBelow<StayInView>()->object().position(), core->position()), 0.01f);
    // The land does not follow exactly, as the weather does. It keeps its own height of -6 and
    // settles on round coordinates near the core: 300 for 305 and -520 for -512.
    EXPECT_LT(glm::distance(below->GetBelow<StayInView>()->object().position(), Vec3(300, -6, -520)), 0.01f);
    EXPECT_GT(night->GetBelow<Light>()->intensity, core->GetBelow<Light>()->intensity) << "or the moon lights nothing";
}

}  // namespace
