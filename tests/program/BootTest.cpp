/*
 * Checks that a booted program can load each template of its package without a complaint, and that
 * restarting the session puts the global state back to its defaults even where nothing was booted.
 */
#include "Boot.h"
#include "engine/assets/Package.h"
#include "engine/assets/Templates.h"
#include "model/G.h"
#include "support/Testing.h"

namespace {

TEST(Boot, EveryPackagedTemplateLoadsWithoutAComplaint) {
    constexpr std::string_view folder = "templates/", ending = ".yaml";
    Boot();
    for (const std::string& file : engine::Package::List(folder)) {
        // Cuts off folder and ending: "templates/a/b.yaml" is loaded as "a/b".
        engine::Templates::Load(file.substr(folder.size(), file.size() - folder.size() - ending.size()));
    }
    EXPECT_THAT(TakeComplaints(), testing::IsEmpty());
}

TEST(Boot, ATestThatNeverBootedLeavesNothingBehindEither) {
    G.stageId = 7;
    RestartSession();
    EXPECT_EQ(G.stageId, 1);
}

}  // namespace
