#include "engine/platform/Device.h"
#include "engine/render/MeshRenderer.h"
#include "garage/Collector.h"
#include "model/G.h"
#include "model/events/EventCreator.h"

namespace {

TEST(Browsing, AMemberOffersWhatSuitsItsState) {
    Collector player({.cars = {2}});
    player.Enter();
    EXPECT_EQ(Visit::TextOf("lblName"), "Pip");
    EXPECT_EQ(player.Offer(), "objSelected");
    EXPECT_TRUE(player.Sees("Unit1", "InUse"));
    EXPECT_TRUE(player.Sees("Unit5", "rewardMark"));
    EXPECT_TRUE(player.Sees("More")) << "seven members make three rows";

    player.Look(2);
    EXPECT_EQ(player.Offer(), "btnSelect");
    EXPECT_EQ(player.shownModel(), 2);
    EXPECT_FALSE(player.Sees("getDescRoot"));
    const Ref<Object> model = player.panel->invenDetailInfo->modelView->model();
    player.Look(2);
    EXPECT_TRUE(model) << "it is not made again";

    player.Look(3);
    EXPECT_EQ(player.Offer(), "btnGatcha");
    EXPECT_THAT(Visit::TextOf("lblGetDesc"), HasSubstr("car draws"));
    EXPECT_TRUE(player.Sees("Unit3", "focusMark"));
    EXPECT_FALSE(player.Sees("Unit2", "focusMark"));
    G.DispatchEvent(EventCreator::ClickInvenTutorialBtnSelectPlimbo());
    EXPECT_EQ(G.ME->car()->pid, 1) << "not even the coach chooses what is not owned";
}

TEST(Browsing, EachGroupShowsHowFarItHasCome) {
    Collector player({.cars = {2, 3, 8, 9, 39, 44, 7, 10}});
    player.Enter();
    EXPECT_FALSE(player.Sees("btnPrev"));
    EXPECT_EQ(player.Marks(), "***oo");
    EXPECT_EQ(player.panel->collectionlevelGuage->progressBar->value(), 0.75f);
    EXPECT_FALSE(player.Sees("btnReward"));
    EXPECT_THAT(Visit::TextOf("SetSkill/On/Desc"), HasSubstr("150%"));
    EXPECT_THAT(Visit::TextOf("SetBonus/Off/Desc"), HasSubstr("Own 6"));

    player.Tap("btnNext");
    EXPECT_EQ(player.shownModel(), 7) << "the first that is owned";
    EXPECT_EQ(player.Marks(), "******o");
    EXPECT_TRUE(player.Sees("SetBonus", "On"));
    EXPECT_TRUE(player.Sees("Complete")) << "its prize was a lucky draw";
    EXPECT_FLOAT_EQ(player.panel->object().FindBelow("Group2")->GetBelow<engine::ProgressBar>()->value(), 1 - 6 / 7.f);

    player.Tap("Group3");
    EXPECT_EQ(player.shownModel(), 11) << "the first of all";
    EXPECT_EQ(player.Marks(), "");
    EXPECT_TRUE(player.Sees("Group3", "noHas"));
    EXPECT_THAT(Visit::TextOf("SetSkill/Off/Desc"), HasSubstr("Own 1"));

    for (int group = 4; group <= 9; ++group) player.Tap("btnNext");
    EXPECT_FALSE(player.Sees("btnNext"));
    EXPECT_TRUE(player.Sees("Group9", "On"));
    EXPECT_FALSE(player.Sees("SetBonus")) << "a group of five has none";
    EXPECT_FALSE(player.Sees("More"));
}

TEST(Browsing, ALookTakesTheNewMarkAwayForGood) {
    Collector player({.cars = {2, 3}, .pets = {2}});
    player.Enter();
    EXPECT_TRUE(player.Sees("Group1", "New"));
    EXPECT_TRUE(player.Sees("Unit2", "newMark"));
    player.Look(2);
    EXPECT_FALSE(player.Sees("Unit2", "newMark"));
    EXPECT_FALSE(player.Sees("Group1", "New"));

    player.ComeBack();
    player.Enter();
    EXPECT_FALSE(player.Sees("Unit2", "newMark"));
    EXPECT_TRUE(player.Sees("Unit3", "newMark"));
    EXPECT_TRUE(player.Sees("Group1", "New"));
    EXPECT_TRUE(UserStorage::HasKey_NewPets(2)) << "the pet of the same number";
}

TEST(Browsing, ItOpensOnAMemberAtTheFarEndOfBothLists) {
    Collector player;
    const int lastPets = UnitKind::pets.table().GetCollectionIds().back();
    for (const auto& [kind, gid] : {std::pair(&UnitKind::cars, 7), {&UnitKind::pets, lastPets}}) {
        const int pid = kind->members(gid).back()->pid;
        PanelInvenBase::Open(*kind, gid, pid, false);
        player.Arrive(*kind);
        const PanelInvenBase& panel = *player.panel;
        EXPECT_EQ(player.shownModel(), pid);
        EXPECT_TRUE(panel.invenGroupList->IsItemShownPerfectly(panel.invenGroupList->GetDataIndex(gid)));
        EXPECT_TRUE(panel.groupDetailList->IsItemShownPerfectly(panel.groupDetailList->GetDataID(pid)));
        player.Leave();
    }
}

TEST(Browsing, TheHelpComesAndGoesWithATap) {
    Collector player;
    player.Enter();
    player.Tap("btnInfo");
    EXPECT_TRUE(player.Sees("objBalloon"));
    player.Tap("btnGotIt");
    EXPECT_FALSE(player.Sees("objBalloon"));
}

// The gallery sees a few of them; a new name, joke or model may be any.
class EveryMember : public testing::TestWithParam<std::tuple<bool, const char*>> {
protected:
    static void ExpectReadable(Object& panel) {
        for (const auto& label : panel.GetAllBelow<engine::Label>()) {
            if (label->text().empty()) continue;
            EXPECT_GE(label->shownFontSize(), 31.9f) << label->text();
            EXPECT_TRUE(label->layout().keepsWordsWhole) << label->text();
        }
    }
    static float Height(Object& model) {
        float top = 0;
        for (const auto& part : model.GetAllBelow<engine::MeshRenderer>()) {
            const auto toStand = glm::inverse(model.parent()->localToWorld()) * part->object().localToWorld();
            top = std::max(top, part->mesh->bounds().Transformed(toStand).max().y);
        }
        return top;
    }
};

TEST_P(EveryMember, FitsItsStandAndItsLabelsWhetherOwnedOrNot) {
    const auto [isOwned, language] = GetParam();
    engine::Device::Get().language = language;
    Collector player({}, {.hasAllUnits = isOwned});
    for (const UnitKind* kind : {&UnitKind::cars, &UnitKind::pets}) {
        player.Enter(*kind);
        const Base3DView& view = *player.panel->invenDetailInfo->modelView;
        for (const int gid : kind->table().GetCollectionIds()) {
            if (gid > 1) player.Tap("btnNext");
            for (const UnitKind::Unit& unit : kind->members(gid)) {
                G.DispatchEvent(EventCreator::ClickGroupDetailListItem(unit->pid));
                ASSERT_EQ(view.GetMID(), unit->mid);
                EXPECT_THAT(Height(*view.model()) / view.room.y, testing::AllOf(testing::Gt(0.2f), testing::Lt(1.2f)))
                    << unit->name << " (some hover a little)";
                ExpectReadable(player.panel->object());
            }
        }
        player.Leave();
    }
}
INSTANTIATE_TEST_SUITE_P(Browsing, EveryMember, testing::Combine(testing::Bool(), testing::Values("en", "ko")));

}  // namespace
