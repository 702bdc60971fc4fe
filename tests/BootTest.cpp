#include "Boot.h"
#include "engine/assets/Package.h"
#include "engine/assets/Templates.h"
#include "support/Testing.h"

namespace {

TEST(Boot, EveryPackagedTemplateLoadsWithoutAComplaint) {
    constexpr std::string_view folder = "templates/", ending = ".yaml";
    Boot();
    for (const std::string& file : engine::Package::List(folder)) {
        engine::Templates::Load(file.substr(folder.size(), file.size() - folder.size() - ending.size()));
    }
    EXPECT_THAT(TakeComplaints(), testing::IsEmpty());
}

}  // namespace
