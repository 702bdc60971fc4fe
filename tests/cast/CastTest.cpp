// Every car and every pet that the tables name, in each of its uses.
#include "constants/TemplateUtil.h"
#include "driver/shortcut/Shortcut.h"
#include "engine/assets/Package.h"
#include "engine/assets/Templates.h"
#include "engine/physics/Collider.h"
#include "engine/render/Image.h"
#include "engine/ui/Tweener.h"
#include "scenes/looks/Base3DView.h"
#include "storage/tables/Tables.h"
#include "support/Models.h"
#include "support/Testing.h"

#include <bitset>

namespace {

using engine::Among;

constexpr int HighestGrade = 4;

// Signs in before each test, and after it fails the test if anything has complained. PoseEveryClip
// has no check of its own and relies on this, so it proves something only in tests of this
// fixture.
struct Cast : testing::Test {
    Cast() { Shortcut::SignIn(); }
    ~Cast() override { EXPECT_THAT(TakeComplaints(), testing::IsEmpty()); }
};

Ref<Object> FigureOf(const std::string& kind, int id) {
    // Numbers are padded to three digits, so car 7 is loaded from Figures/Car007.
    return engine::Templates::Load(fmt::format("Figures/{}{:03}", kind, id))->Instantiate();
}

void ExpectSound(const std::string& kind, const RowUnit& unit, size_t mostTriangles) {
    SCOPED_TRACE(fmt::format("{} {}", kind, unit.pid));
    const Ref<Object> figure = FigureOf(kind, unit.mid);
    EXPECT_LE(CountTriangles(*figure), mostTriangles);
    EXPECT_THAT(figure->GetAllBelow<engine::Collider>(Among::all), testing::IsEmpty()) << "looks touch nothing";
    // Only the highest grade has to have a moving part; lower grades may have one but are not
    // asked.
    if (unit.grade == HighestGrade) {
        EXPECT_THAT(figure->GetAllBelow<engine::Tweener>(), testing::Not(testing::IsEmpty())) << "something moves";
    }
    // Removed at once, so that the figures of a whole table do not pile up in the scene.
    figure->DestroyNow();
}

// A clip that names an object which the figure lacks complains when it is posed.
void PoseEveryClip(const std::string& path, const std::vector<std::string>& needed) {
    const Ref<Object> model = engine::Templates::Load(path)->Instantiate();
    const Ref<engine::ClipPlayer> player = model->GetBelow<engine::ClipPlayer>();
    for (const std::string& clip : needed) player->SampleAt(clip, 0.2f);
    model->DestroyNow();
}

TEST_F(Cast, EveryCarKeepsToItsBudgetAndHasTheClipsOfThePanels) {
    const std::vector<int> cars = TableCar::instance().GetAllIds();
    // With an empty table the loop would check nothing and the test would pass.
    ASSERT_FALSE(cars.empty());
    for (int id : cars) {
        ExpectSound("Car", TableCar::instance().GetInfo(id), 2500);
        PoseEveryClip(TemplateUtil::GetCarModel(id, TYPE_CP_MODEL::panel), {"Pause", "Run", "Clear", "Cry", "Crash2"});
    }
}

TEST_F(Cast, EveryPetKeepsToItsBudgetAndHasItsGait) {
    const std::vector<int> pets = TablePet::instance().GetAllIds();
    ASSERT_FALSE(pets.empty());
    for (int id : pets) {
        ExpectSound("Pet", TablePet::instance().GetInfo(id), 800);
        PoseEveryClip(TemplateUtil::GetPetModel(id, TYPE_CP_MODEL::panel), {"Run", "Stop"});
    }
}

using Outline = std::bitset<256 * 256>;

// What lies behind glass shows, so glass does not count.
Outline OutlineOf(const std::string& picture) {
    const auto image = engine::Image::Decode(engine::Package::Read("pictures/" + picture + ".png").value(), picture);
    // One bit for each pixel, in the order of the picture. A picture may have at most 65,536
    // pixels, since the index is not checked, and two outlines compare well only if their pictures
    // are equally wide.
    Outline outline;
    size_t at = 0;
    // Alpha runs to 255, so a pixel counts once it is more than about half opaque.
    for (const engine::Pixel& pixel : image.value().pixels()) outline[at++] = pixel.a > 128;
    return outline;
}

void ExpectAllUnlike(const std::vector<int>& ids, const std::string& stem, double mostInCommon) {
    std::vector<Outline> outlines;
    // Each picture is decoded once, and outlines keep the order of ids, so one index serves both.
    for (int id : ids) outlines.push_back(OutlineOf(fmt::format("{}{:04}", stem, id)));
    for (size_t a = 0; a < ids.size(); ++a) {
        // Stopping below a visits each pair once and never compares a picture with itself.
        for (size_t b = 0; b < a; ++b) {
            // Shared pixels over those that either has: 30,000 of 40,000 give 0.75 and pass, while
            // equal outlines give 1 and fail. Two empty outlines give 0 / 0, which is not less
            // than anything, so they fail too.
            const double inCommon = double((outlines[a] & outlines[b]).count()) / (outlines[a] | outlines[b]).count();
            EXPECT_LT(inCommon, mostInCommon) << stem << " " << ids[a] << " and " << ids[b];
        }
    }
}

TEST_F(Cast, NoTwoCarsAndNoTwoPetsOfACollectionHaveOneOutline) {
    ExpectAllUnlike(TableCar::instance().GetAllIds(), "image/car/car", 0.85);
    const TablePet& pets = TablePet::instance();
    // Pets are compared only within their collection, so two from different collections may look
    // alike; cars are all compared with one another.
    for (int group : pets.GetCollectionIds()) ExpectAllUnlike(pets.GetCollection(group)->units, "image/pet/pet", 0.85);
}

}  // namespace
