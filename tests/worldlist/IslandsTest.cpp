/*
 * Builds each chapter's lobby island from its packaged text and checks that it is complete, light
 * enough to draw and free of complaints. The text is checked before it goes to the builder, which
 * hands the finished root to a callback while frames run.
 */
#include "Boot.h"
#include "engine/assets/Package.h"
#include "engine/assets/Templates.h"
#include "server/balance/Basics.h"
#include "support/Models.h"
#include "support/Testing.h"
#include "track/build/BuilderChapterMap.h"
#include "track/text/MapCheck.h"

namespace {

// The compiler cannot vouch for the templates that rules make, nor for the triangles that a `look` claims.
TEST(Islands, EveryChapterHasOneAndItsBadge) {
    Boot();
    for (int chapter = 1; chapter <= Balance::LAST_CHAPTER; ++chapter) {
        SCOPED_TRACE(chapter);
        const std::string text = engine::Package::Read(fmt::format("map/{}", chapter)).value();
        CheckLobbyText(text);
        Ref<Object> island;
        const Ref<BuilderChapterMap> builder = Object::Create("Builder")->Add<BuilderChapterMap>();
        // The callback has to be in place before Build. If it is not called within the thirty
        // frames, the island stays empty and the assertion below ends the test before anything is
        // looked up in it.
        builder->onCompleteBuild = [&](Ref<Object> root) { island = root; };
        builder->Build(text);
        RunFrames(30);

        ASSERT_TRUE(island);
        EXPECT_TRUE(island->FindBelow("P_a00_Btn_WorldMap"));
        EXPECT_LT(CountTriangles(*island), 31'000u);
        EXPECT_TRUE(engine::Templates::Load(fmt::format("lobbykit/adventure/PL_Adventure_Icon_{}", chapter)));
        EXPECT_THAT(TakeComplaints(), testing::IsEmpty());
        // Removed at once, so that the islands do not pile up from chapter to chapter.
        island->DestroyNow();
    }
}

}  // namespace
