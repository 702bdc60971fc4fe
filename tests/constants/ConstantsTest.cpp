/*
 * Pins the constant tables to literal expectations: headings, number texts, panel kinds and paths,
 * key codes, name patterns and template names. The tests read the tables directly and share no
 * state. Sizes and entries are repeated here as literals, so changing a table on purpose means
 * changing the matching numbers too.
 */
#include "constants/Constants.h"
#include "support/Testing.h"

using namespace Constants;

TEST(Constants, AHeadingDrivesAgainstWhereItsRotationLooks) {
    for (int heading = 0; heading < 4; ++heading) {
        // The sum is zero only if the direction is the exact opposite of the rotated forward
        // vector, with the same length.
        EXPECT_NEAR(glm::length(DIRECTIONS[heading] + ROTATIONS[heading] * engine::Forward), 0, 1e-6);
        // Heading 3 must read back as 270, not -90.
        EXPECT_NEAR(engine::ToEuler(ROTATIONS[heading]).y, heading * 90, 0.0005);
    }
}

TEST(Constants, NumberTextsCoverTheirRuns) {
    EXPECT_EQ(INT_STRING().size(), 120u);
    EXPECT_EQ(INT_STRING().at(1100), "1100");
    EXPECT_EQ(SCORE_PLUS_STRING().size(), 116u);
    EXPECT_EQ(SCORE_PLUS_STRING().at(50000), "+50000");
}

TEST(Constants, PanelKindsKeepTheirNumbersAndPaths) {
    EXPECT_EQ(PANELS().size(), 139u);
    EXPECT_EQ(PANELS().at(TYPE_POPUP{7}), "Scene/Panels/Common/PanelAdLoading");
    EXPECT_EQ(PANELS().at(TYPE_POPUP{83}), "Scene/Panels/Lobby/PanelInvenPlimbo");
    EXPECT_EQ(PANELS().at(TYPE_POPUP{141}), "Scene/Panels/Lobby/PanelLeagueResultReward");
    // Kind 36 is listed without a path, so `at` succeeds and gives nullopt; kind 96 is no key at
    // all.
    EXPECT_EQ(PANELS().at(TYPE_POPUP{36}), std::nullopt);
    EXPECT_FALSE(PANELS().contains(TYPE_POPUP{96}));
}

TEST(Constants, GhostAndFaceCodesReadBack) {
    for (int action = 1; action <= 24; ++action) {
        // Two actions sharing a key would fail here, since the reverse table can give back only
        // one of them.
        EXPECT_EQ(GHOST_KEY_TO_ACTION().at(GHOST_ACTION_TO_KEY().at(action)), TYPE_GHOST_ACTION{action});
    }
    EXPECT_EQ(GHOST_ACTION_TO_KEY().at(7), "i");
    EXPECT_EQ(BLOCK_KEY_TO_FACE().at("a"), "01010");
    EXPECT_EQ(BLOCK_KEY_TO_FACE().at("v"), "11111");
    EXPECT_FALSE(BLOCK_KEY_TO_FACE().contains("A"));
}

TEST(Constants, PatternsFindTheNumberInAName) {
    const struct {
        NamePattern pattern;
        std::string name, group;
    } cases[] = {
        {REGEX_AREA_KIT, "P_a05_RB01", "05"},
        {REGEX_AREA_KIT, "P_a00_MapFlag01", ""},
        {REGEX_WORLD_KIT, "P_Road_SlopeA_02_C13", "13"},
        {REGEX_WORLD_KIT, "P_Road_01", ""},
        {REGEX_WORLD_KIT, "P_Road_" + std::string(1'000'000, 'x'), ""},
        {REGEX_GAME_KIT, "PO_Boss_Big_C14", "14"},
        {REGEX_CAR_KIT, "pu_ga_car003", "003"},
    };
    for (const auto& [pattern, name, group] : cases) {
        const auto match = pattern.Match(name);
        // No match counts as an empty text, which is what an empty group in the cases expects. The
        // name with a million letters checks that a long failing search still returns.
        EXPECT_EQ(match ? match->at(1) : "", group) << pattern.expression;
    }
    EXPECT_TRUE(REGEX_GROUND_TEMPLATE.IsMatch("P_Road_Moving_01"));
    EXPECT_FALSE(REGEX_GROUND_TEMPLATE.IsMatch("P_BlockA01"));
}

TEST(Constants, EveryTemplateKeyIsPackaged) {
    const TextMap& names = TEMPLATE_KEY_TO_NAME();
    EXPECT_GE(names.size(), 1681u);
    EXPECT_EQ(names.at("a"), "P_a01_hay01");
    EXPECT_EQ(names.at("A"), "P_a02_house_02");
    EXPECT_EQ(names.at("0"), "P_a03_staute");
    EXPECT_EQ(names.at("GF"), "P_a12_Boss_C15");
    EXPECT_FALSE(names.contains("10"));
}
