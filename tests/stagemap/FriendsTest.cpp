/*
 * Checks two views of the friends' progress: portraits pinned to stages of the map, and a rank
 * list that scrolls. AddFriend fills the global friends list, from which a manager built over
 * chosen stages makes its portraits. The rank test hands a list of dictionaries to the widget and
 * reads the rows' labels before and after scrolling.
 */
#include "OnTheMap.h"
#include "engine/ui/ScrollView.h"
#include "lobby/stagemap/friends/StageMapFriendInfo.h"
#include "lobby/stagemap/friends/StageRank.h"
#include "model/records/DFriend.h"
#include "model/records/DUserMe.h"
#include "panels/modes/world/ranking/RankRows.h"
#include "storage/ResourceAssetProvider.h"
#include "ui/ingame/coach/FocusMarks.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The uid is 900 plus the number of friends so far, so it stays unique as long as friends are only
// added. The caller may go on changing the record that it gets back.
DFriend::User AddFriend(int clearedStage) {
    const auto user = MakeChecked<DUserFriend>(std::to_string(900 + G.FRIENDS->users.size()));
    user->isGameFriend = true;
    user->finalClearedStageId = clearedStage;
    return G.FRIENDS->users.emplace_back(user);
}

/// Makes the portraits for a map with these stages, and gives those that have one.
std::vector<int> StagesWithAPortrait(const std::vector<int>& ids) {
    StageBlocks stages;
    for (const int id : ids) stages.push_back(Stage(id).Get<LobbyStageMapBlock>());
    const auto manager = StageMapFriendInfoManager::Init(&StageMap(), stages, engine::Camera::Main(),
                                                         engine::Scene::Find("UI Root/Stage"));
    RunFrames();
    std::vector<int> found;
    for (const auto& portrait : engine::Scene::FindComponents<StageMapFriendInfo>()) {
        // Portraits are seen by the UI's camera, so they are matched with the stages on the
        // screen, where less than 1 apart counts as the same place.
        const Vec2 pin = FocusMarks::GetUICamera()->WorldToScreen(portrait->object().position());
        for (const int id : ids) {
            if (glm::distance(pin, OnScreen(Stage(id).position())) < 1) found.push_back(id);
        }
    }
    // The portraits must go with their manager, or the next call would count leftovers.
    manager->object().DestroyNow();
    RunFrames();
    EXPECT_THAT(engine::Scene::FindComponents<StageMapFriendInfo>(), IsEmpty());
    return found;
}

}  // namespace

TEST(Friends, TheFirstFiveStagesThatHaveOneShowAPortrait) {
    Visit visit;
    // Stage 2 has two friends but counts once, 9 and 10 come after the first five, and 14 is not
    // among the stages asked for. The order of adding plays no part.
    for (const int stage : {10, 9, 2, 2, 14, 4, 5, 7, 8}) AddFriend(stage);
    AddFriend(1)->isGameFriend = false;
    EXPECT_THAT(StagesWithAPortrait({1, 2, 3, 4, 5, 6, 7, 8, 9, 10}), ElementsAre(2, 4, 5, 7, 8));
    EXPECT_THAT(StagesWithAPortrait({3, 4, 10}), ElementsAre(4, 10)) << "on a map that lacks stages";
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST(StageRank, ShowsEightUsersInFiveRowsAndUpdatesThoseItKnows) {
    Visit visit;
    PutContent("templates/Ranking.yaml", R"(
components: {StageRank: }
children:
  ScrollView:
    components: {DrawPanel: {size: [600, 350], depth: 1}, ScrollView: }
    children:
      Container: {components: {WrapContent: {itemSize: 100}}}
)");
    const DFriend::User pal = AddFriend(1);
    pal->name = "Pal";
    List ranks;
    for (int rank = 1; rank <= 8; ++rank) {
        // Ranks 2 and 3 go to the friend and the player, whose records must take over the new
        // rank. The friend appears as Pal, the name in the record, not as N2 from the list.
        const std::string uid = rank == 2 ? pal->uid : rank == 3 ? G.ME->uid : fmt::format("x{}", rank);
        ranks.Add(Dict{{"uid", uid}, {"nick", fmt::format("N{}", rank)}, {"adv_rank", rank}});
    }
    Object& widget = *Zelkin::ResourceAssetProvider::Load("Ranking")->Instantiate(engine::Scene::Find("UI Root"));
    widget.Get<StageRank>()->Init(ranks, Dict{{"adv_score", 1234}});
    const auto names = [&] {
        RunFrames();
        std::vector<std::string> shown;
        for (const auto& row : widget.GetAllBelow<ItemStageRank>()) shown.push_back(row->nameLabel->text());
        return shown;
    };
    EXPECT_THAT(names(), ElementsAre("N1", "Pal", "N3", "N4", "N5"));
    EXPECT_EQ(pal->advRank, 2);
    EXPECT_EQ(G.ME->advRank, 3);
    EXPECT_EQ(G.ME->advScore, 1234);

    // Eight items of 100 make 800 and the panel shows 350, so 450 is the whole way to the end. The
    // same five rows then hold later ranks, and their order among the children need not follow the
    // rank.
    widget.GetBelow<engine::ScrollView>()->MoveRelative({0, 450});
    EXPECT_THAT(names(), testing::UnorderedElementsAre("N4", "N5", "N6", "N7", "N8"));
}
