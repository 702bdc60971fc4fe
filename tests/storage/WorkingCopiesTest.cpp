#include "engine/assets/Package.h"
#include "storage/StreamingAssetUtil.h"
#include "storage/WorkingCopies.h"
#include "support/Program.h"
#include "support/Testing.h"

namespace {

TEST(WorkingCopies, TheProgramDropsAnOutdatedCopyAndNothingElse) {
    const auto data = ScratchFolder() / "data";
    WriteFile(data / "GameTable.bytes", "yesterday's");
    WriteFile(data / "zelkin", *engine::Package::Read("zelkin"));
    WriteFile(data / "race", "downloaded");

    ASSERT_EQ(RunProgram("--headless --quit-after 1 --data data").exitCode, 0);
    EXPECT_TRUE(ReadFile(data / "GameTable.bytes") == engine::Package::Read("GameTable.bytes"));
    EXPECT_TRUE(exists(data / "zelkin"));
    EXPECT_EQ(ReadFile(data / "race"), "downloaded");
}

TEST(WorkingCopies, AReleaseKeepsWhatItHasDownloaded) {
    std::string settings = *engine::Package::Read("settings/BuildSettings.yaml");
    PutContent("settings/BuildSettings.yaml", settings.insert(settings.find("copiesFollowPackage"), "# "));
    Zelkin::StreamingAssetUtil::WriteText("l10n", "downloaded");

    WorkingCopies::DropOutdated();
    EXPECT_EQ(Zelkin::StreamingAssetUtil::ReadText("l10n", false), "downloaded");
}

}  // namespace
