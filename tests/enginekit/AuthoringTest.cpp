// Tags, marks for an editor, and the generators' race.
#include "KitTesting.h"
#include "core/random/Xor128.h"
#include "enginekit/authoring/InspectorAttributes.h"
#include "enginekit/authoring/TagData.h"
#include "enginekit/device/TestPRNG.h"
#include "enginekit/objects/Finder.h"

namespace Zelkin {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::MatchesRegex;
using Authoring = KitTest;

// The first call to Tags reads the file and keeps the result, so the second PutContent changes
// nothing. Tags are compared with their case.
TEST_F(Authoring, TagsAreReadOnceFromTheSettings) {
    PutContent("settings/TagData.yaml", "tags: [coin, road]");
    EXPECT_THAT(TagData::Tags(), ElementsAre("coin", "road"));
    PutContent("settings/TagData.yaml", "tags: [Coin]");
    EXPECT_TRUE(TagData::IsValidTag("coin"));
    EXPECT_FALSE(TagData::IsValidTag("Coin"));

    // Replaces the list in memory. Later lookups use it, whatever the settings file says.
    TagData::EditorHelper(TagData::instance()).UpdateTags({"gem"});
    EXPECT_THAT(std::vector(TagData::instance().begin(), TagData::instance().end()), ElementsAre("gem"));

    EXPECT_TRUE(TagData::IsDefaultEngineTag("Player"));
    EXPECT_FALSE(TagData::IsDefaultEngineTag("player") || TagData::IsDefaultEngineTag(TagData::Constants::ROOT));
}

// Without a parent the search covers the whole scene at any depth; with one it stops at direct
// children, which leaves Grandchild out. Hidden is inactive and is found by neither.
TEST_F(Authoring, TheFinderSeesActiveObjectsAndOnlyAParentsOwnChildren) {
    const Ref<Object> root = Make(R"(
children:
  Child: {tag: gem, children: {Grandchild: {tag: gem}}}
  Hidden: {tag: gem, active: false}
  Other: {tag: coin})");
    const Ref<Object> child = root->FindChild("Child");
    EXPECT_THAT(Finder::GetTransformWithTag("gem"), ElementsAre(child, child->FindChild("Grandchild")));
    EXPECT_THAT(Finder::GetTransformWithTag("gem", root), ElementsAre(child));
    EXPECT_THAT(Finder::GetTransformWithTag("coin", child), IsEmpty());
}

TEST_F(Authoring, MarksAreConstantsWithDefaultsForWhatTheyLeaveOut) {
    using Expose = ExposeMethodInEditorAttribute;
    constexpr Expose plain, spaced("Reset", Expose::Spacing::Before | Expose::Spacing::After);
    EXPECT_FALSE(plain.name);
    EXPECT_EQ(spaced.mode, Expose::Mode::AlwaysEnabled);
    // The two spacings are separate bits, so that they can be joined with | and still be told
    // apart.
    EXPECT_EQ(static_cast<int>(spaced.spacing), 3);

    constexpr ReorderableAttribute list{};
    EXPECT_TRUE(list.header.empty() && list.isZeroIndex && !list.isSingleLine && list.showIndexOnly);
    EXPECT_EQ(DisableAttribute("mode", "race").cond, "race");
    EXPECT_EQ(InspectorTypeEnforcerAttribute(typeid(Object)).enforcedType, typeid(Object));
    // One list may mix numbers and texts; a value is converted when it is asked for.
    EXPECT_EQ(PopupAttribute({30, "unlimited"}).list.at(1).AsText(), "unlimited");
    EXPECT_EQ(FloatRangeAttribute(0, 0.5f).maxLimit, 0.5f);
}

TEST_F(Authoring, TheGeneratorsRaceAgainstTheFirst) {
    const Ref<TestPRNG> race = Make("components: {Zelkin.TestPRNG: {count: 200}}")->Get<TestPRNG>();
    // The hook shares ownership of the lines, because nothing here removes it and it may still be
    // called after the test has returned.
    const auto lines = std::make_shared<std::vector<std::string>>();
    engine::Log::AddHook([lines](auto, const std::string& line) { lines->push_back(line); });
    RunFrames(2);
    // Speeds differ from run to run, so only the shape of the number is checked. The first
    // generator is the measure for the rest and is 100.00% by definition.
    const auto line = [](const std::string& name, const std::string& repeats = "0.00") {
        return MatchesRegex(" - Zelkin." + name + R"(: [0-9]+\.[0-9]{2}% / repeat=)" + repeats + "%");
    };
    // The exchange empties the list, so the last check sees only what Bench writes.
    EXPECT_THAT(std::exchange(*lines, {}),
                ElementsAre(" - Zelkin.EngineRandom: 100.00% / repeat=0.00%", line("SystemRandom"),
                            line("MersenneTwister"), line("Xor128"), line("XorshiftPlus")));

    Xor128 stuck;
    // After Reset this generator gives the same value again and again, which the race has to
    // report as 100% repeats.
    stuck.Reset();
    race->Bench(stuck);
    EXPECT_THAT(*lines, ElementsAre("Zelkin.Xor128", line("Xor128", "100.00")));
}

}  // namespace
}  // namespace Zelkin
