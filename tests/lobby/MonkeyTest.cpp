// Whatever is pressed in the lobby, and whenever: nothing complains, nothing sticks, and the money adds up.
// MONKEY_SEED and MONKEY_ROUNDS make it another walk, and a longer one; MONKEY_TALKS prints its diary as it goes.
#include "ComingBack.h"
#include "core/text/Format.h"
#include "driver/monkey/walk/Monkey.h"
#include "engine/render/Camera.h"
#include "engine/ui/Touches.h"
#include "lobby/parts/LobbyCounters.h"
#include "lobby/stagemap/map/LobbyStageMapBlock.h"
#include "model/records/DMoney.h"
#include "model/records/DUserMe.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "support/Testing.h"
#include "ui/PopupControl.h"

namespace {

const Account Shaken[] = {
    {.cleared = 3, .coins = 0, .gems = 0, .isCoached = true},
    {.cleared = 3, .coins = 50000, .gems = 2000, .blackGems = 2000},
    {.cleared = 6, .coins = 150, .gems = 25, .isCoached = true},
    {.cleared = 6, .coins = 50000, .gems = 2000, .hasItems = true, .isCoached = true},
    {.cleared = 10, .coins = 150, .gems = 2},
    {.cleared = 10, .coins = 50000, .gems = 2000, .blackGems = 2000, .hasAllUnits = true},
    {.cleared = 45, .coins = 50000, .gems = 2000, .hasItems = true},
};

int NumberFromEnvironment(const char* name, int otherwise) {
    const char* text = std::getenv(name);
    return text ? std::stoi(text) : otherwise;
}

template <class Counter>
std::string ShownBy() {
    return engine::Scene::FindComponent<Counter>()->plusActor->lblNumber->text();
}

void ExpectTheServersBalance() {
    const int blackGems = G.MONEY->bube;  // before the request brings it up to date
    GSApi::local().Edit([&](PlayerData& player) {
        EXPECT_EQ(ShownBy<LobbyCoin>(), ToText(player.uAccountData.coin, "N0"));
        EXPECT_EQ(ShownBy<LobbyPlimstal>(), ToText(player.uAccountData.cube, "N0"));
        EXPECT_EQ(blackGems, player.uAccountData.bube);
    });
}

void ExpectNothingLeftLying() {
    for (const auto& panel : PopupControl::FindRootUI()->GetAllBelow<BasePanel>(engine::Among::all)) {
        EXPECT_FALSE(panel->destroy && panel->popupType != TYPE_POPUP::none) << panel->object().path();
    }
    for (const char* button : {"SceneNav/BtnLeftScene", "Coins"}) {
        const auto point = engine::Touches::Locate(button);
        ASSERT_TRUE(point) << button;
        const auto area = engine::Touches::AreaAt(*point);
        ASSERT_TRUE(area) << button;
        EXPECT_THAT(area->object().path(), testing::HasSubstr(button));
    }
}

void OpenTheStageUnderTheCar(Hand& visit) {
    if (engine::Touches::Locate("SceneNav/BtnStage")) visit.Tap("SceneNav/BtnStage");
    RunSeconds(1);
    while (visit.Heard("opened gameReadyStage")) continue;
    const auto blocks = engine::Scene::FindComponents<LobbyStageMapBlock>();
    const auto block = std::ranges::find(blocks, G.stageId, &LobbyStageMapBlock::StageID);
    if (block == blocks.end()) throw std::runtime_error("the chosen stage is not on the map");
    const Vec3 point = engine::Camera::Main()->WorldToScreen((*block)->object().position());
    visit.Take(fmt::format("touch {:.0f} {:.0f}", point.x, point.y));
    visit.Until("opened gameReadyStage");
}

/// With whatever a result panel may ask of the lobby, which the monkey does not wait for.
void ComeBackFromTheLastStage(int round) {
    const int stage = G.ME->finalClearedStageId;
    bool* const opened = stage == 10 ? &G.isNewAdvChapterOpen : &G.isNewAdvStageOpen;
    if (round % 3 == 0) return ComeBackFrom(stage, {&G.isAdvNextStage, &G.openStageReadyPopup});
    ComeBackFrom(stage, {opened}, round % 3 == 1);
}

class Shaking : public testing::TestWithParam<size_t> {};

TEST_P(Shaking, BreaksNothing) {
    Monkey monkey(ScratchFolder() / "data", NumberFromEnvironment("MONKEY_SEED", 0) * std::size(Shaken) + GetParam());
    monkey.talks = std::getenv("MONKEY_TALKS");
    monkey.StartProgram(Shaken[GetParam()]);
    for (int round = NumberFromEnvironment("MONKEY_ROUNDS", 2); round > 0; --round) {
        if (round % 2) ComeBackFromTheLastStage(round);
        ASSERT_NO_THROW(monkey.Play(25); monkey.CalmDown()) << monkey.diary();
        ExpectNothingLeftLying();
        ExpectTheServersBalance();
        ASSERT_FALSE(HasFailure()) << monkey.diary();
        ASSERT_NO_THROW(OpenTheStageUnderTheCar(monkey); monkey.CalmDown()) << monkey.diary();
    }
}

INSTANTIATE_TEST_SUITE_P(PoorAndRich, Shaking, testing::Range<size_t>(0, std::size(Shaken)));

}  // namespace
