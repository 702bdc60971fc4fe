/*
 * Builds meshes from short YAML descriptions and checks them by measuring the result: volume,
 * area, bounds and vertex colours. The later tests put such meshes into renderers to check how
 * materials are shared and when a model tells of coming into view. Mistakes in a description are
 * gathered as complaints, which a test takes and compares.
 */
#include "engine/assets/Templates.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "support/Testing.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr float Pi = glm::pi<float>();

// The name given here is what complaints about the solids begin with.
std::shared_ptr<Mesh> MeshOf(const std::string& solids) {
    return Mesh::FromNode(Node::Parse(solids, "solids"));
}

// Comes out right only when the skin is closed and every triangle faces outwards.
float VolumeOf(const Mesh& mesh) {
    float volume = 0;
    for (size_t i = 0; i < mesh.indices().size(); i += 3) {
        // Each triangle forms a tetrahedron with the origin, and the signed volumes add up to that
        // of the solid. The shift moves the origin off the mesh's middle: a closed skin gives the
        // same sum from anywhere, but one with a hole does not.
        auto corner = [&](int n) { return mesh.vertices()[mesh.indices()[i + n]].position + Vec3(3, 2, 1); };
        volume += glm::dot(corner(0), glm::cross(corner(1), corner(2))) / 6;
    }
    return volume;
}

TEST(Solids, AreClosedAndFaceOutwards) {
    // The rounded box of size 2 is a core of 1, six slabs that make 3, twelve quarter cylinders
    // that make 3π/4 and eight corners that make one ball of π/6. A rounding of 9 is cut down to
    // half the unit box and leaves just the ball. The mirrored box must not turn inside out, and
    // the doubled lathe point must not open the skin.
    const std::pair<const char*, float> volumes[] = {
        {"shape: box, size: [1, 2, 3]", 6},
        {"shape: box, size: [1, 2, 3], scale: [-1, 1, 1], rotation: [10, 20, 30]", 6},
        {"shape: box, size: 2, round: 0.5", 1 + 3 + 3 * Pi / 4 + Pi / 6},
        {"shape: box, round: 9", Pi / 6},
        {"shape: sphere, size: [1, 2, 3]", Pi},
        {"shape: cylinder, size: [2, 3, 2]", 3 * Pi},
        {"shape: cylinder, size: [2, 3, 2], round: 0.05", 3 * Pi},
        {"shape: cone, size: [2, 3, 2]", Pi},
        {"shape: torus, size: [3, 1, 3]", 2 * Pi * std::sqrt(0.5f)},  // its tube has eight sides
        {"shape: wedge, size: [1, 2, 3]", 3},
        {"shape: lathe, points: [[0, 3], [1, 0], [1, 0], [0, 0]]", Pi},
        {"shape: extrusion, points: [[0, 0], [0, 2], [1, 2], [1, 1], [2, 1], [2, 2], [3, 2], [3, 0], [1, 0]]", 5},
    };
    for (auto [solid, volume] : volumes) {
        // With 96 sides a circle loses less than a thousandth of its area, well within the
        // tolerance of 1.5 percent.
        EXPECT_NEAR(VolumeOf(*MeshOf(fmt::format("[{{sides: 96, {}}}]", solid))), volume, volume * 0.015f) << solid;
    }
    EXPECT_THAT(TakeComplaints(), ElementsAre());
}

TEST(Solids, AQuadWithPointsIsOnlyTheFrontOfThatOutline) {
    const auto mesh = MeshOf("[{shape: quad, points: [[0, 0], [2, 0], [2, 1], [1, 1], [1, 2], [0, 2]]}]");
    // An outline of six corners takes four triangles.
    EXPECT_EQ(mesh->indices().size(), 4u * 3);
    Vec3 area{0};
    for (size_t i = 0; i < mesh->indices().size(); i += 3) {
        const auto corner = [&](size_t n) { return mesh->vertices()[mesh->indices()[i + n]].position; };
        area += glm::cross(corner(1) - corner(0), corner(2) - corner(0)) / 2.f;
    }
    // The L covers 3 units, and the sign says that it faces negative z. A triangle turned the
    // wrong way would make the sum smaller.
    EXPECT_EQ(area, Vec3(0, 0, -3));
}

TEST(Solids, AWedgeRisesForwards) {
    for (const Mesh::Vertex& vertex : MeshOf("[{shape: wedge}]")->vertices()) {
        // The vertices of the upper edge must all lie at the front.
        EXPECT_TRUE(vertex.position.y < 0 || vertex.position.z > 0);
    }
}

TEST(Solids, StandInRingsAndPairs) {
    const auto one = MeshOf("[{shape: box}]");
    const auto ring = MeshOf("[{shape: box, size: [1, 1, 2], position: [5, 0, 0], ring: 4, radius: 2}]");
    EXPECT_EQ(ring->indices().size(), 4 * one->indices().size());
    // Around x = 5 the long boxes reach 2 + 1 outwards, so the ring begins at 2. Unturned, the one
    // on that side would reach 2.5 and begin at 2.5.
    EXPECT_LT(glm::distance(ring->bounds().min(), Vec3(2, -0.5f, -3)), 1e-4f) << "each is turned to face outwards";

    const auto pair = MeshOf("[{shape: wedge, position: [2, 0, 0], rotation: [0, 90, 0], mirror: true}]");
    for (const Mesh::Vertex& vertex : pair->vertices()) {
        if (vertex.position.y > 0) {
            // A copy that was moved but not mirrored would have its high edge at −1.5.
            EXPECT_NEAR(std::abs(vertex.position.x), 2.5f, 1e-4f) << "both rise outwards";
        }
    }
    // The absolute values above would also hold for a single wedge, so this shows that the twin is
    // there.
    EXPECT_NEAR(pair->bounds().min().x, -2.5f, 1e-4f);
}

TEST(Solids, ShadeDownwardsAsTheyStandAndAFlatOneKeepsItsColour) {
    const std::string colors = "color: FFFFFF, bottomColor: FF0000";
    // Turned upside down, the sphere is still white at its top, so the shade follows the final
    // height. Green runs from 0 at −0.5 to 1 at 0.5.
    for (const Mesh::Vertex& vertex : MeshOf("[{shape: sphere, rotation: [180, 0, 0], " + colors + "}]")->vertices()) {
        EXPECT_NEAR(vertex.color.color().g, vertex.position.y + 0.5f, 0.01f);
    }
    // Lying flat it has no height to spread the shade over, and it keeps the upper colour.
    for (const Mesh::Vertex& vertex : MeshOf("[{shape: quad, rotation: [90, 0, 0], " + colors + "}]")->vertices()) {
        EXPECT_EQ(vertex.color.color(), White);
    }
}

TEST(Solids, ThatReadAlikeShareAMeshAndAMistakeCostsOnlyItsSolid) {
    // The pointers are compared, not the shapes. A size and a scale of 2 may look the same but
    // read differently, and so are not shared.
    EXPECT_EQ(MeshOf("[{size: 2}]"), MeshOf("- size: 2"));
    EXPECT_NE(MeshOf("[{size: 2}]"), MeshOf("[{scale: 2}]"));

    auto mesh = MeshOf("- {shape: lathe}\n- {position: [5, 0, 0]}\n- {shape: cone, sides: 0}");
    // The box in the middle is all that is left of the three.
    EXPECT_EQ(mesh->bounds(), (Bounds{{5, 0, 0}, Vec3(0.5f)}));
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("solids:1: a lathe needs"), HasSubstr("solids:3")));
}

TEST(MeshRenderer, SharesItsMaterialUntilItAsksForItsOwn) {
    PutContent("templates/Red.yaml", "components: {MeshRenderer: {material: {color: FF0000}}}");
    auto one = Templates::Load("Red")->Instantiate()->Get<MeshRenderer>();
    auto other = Templates::Load("Red")->Instantiate()->Get<MeshRenderer>();
    EXPECT_EQ(one->sharedMaterial(), other->sharedMaterial());

    // The first call makes a copy and later ones return the same, so a reference to it stays good
    // for more changes. The copy starts with the shared red, which is why adding green gives
    // yellow.
    Material& own = one->OwnMaterial();
    own.color.g = 1;
    EXPECT_EQ(&one->OwnMaterial(), &own);
    EXPECT_EQ(one->sharedMaterial()->color, (Color{1, 1, 0}));
    EXPECT_EQ(other->sharedMaterial()->color, (Color{1, 0, 0}));
}

TEST(MeshRenderer, TellsOfComingIntoViewAndLeavingWithoutADisplay) {
    Ref<Camera> camera = Object::Create("Camera")->Add<Camera>();
    Ref<Object> holder = Object::Create("Holder");
    // Hung below a holder so that moving or hiding the parent has to count as well.
    Ref<MeshRenderer> box = Object::Create("Box", holder)->Add<MeshRenderer>();
    box->mesh = MeshOf("[{position: [0, 0, 5]}]");
    std::string heard;
    box->WatchVisibility([&](bool isVisible) { heard += isVisible ? '+' : '-'; });
    // Empties what was heard after each look, so every check sees just the changes since the one
    // before.
    auto afterFrames = [&] { return RunFrames(2), std::exchange(heard, ""); };

    EXPECT_TRUE(box->IsVisible());
    EXPECT_EQ(afterFrames(), "+");
    holder->SetPosition({50, 0, 0});
    EXPECT_EQ(afterFrames(), "-");
    camera->object().LookAt({50, 0, 5});
    EXPECT_EQ(afterFrames(), "+");
    camera->layers = Layers::Mask(Layers::UI);
    EXPECT_EQ(afterFrames(), "-");
    box->object().layer = Layers::UI;
    EXPECT_EQ(afterFrames(), "+");
    holder->SetActive(false);
    EXPECT_EQ(afterFrames(), "-");
    holder->DestroyNow();
    // It had already left the view, so its end must not be told as leaving once more.
    EXPECT_EQ(afterFrames(), "");
}

}  // namespace
