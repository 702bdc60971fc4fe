// The podium, which the server on the device leaves empty, and the lists that no panel shows.
#include "RaceVisit.h"
#include "engine/animation/ClipPlayer.h"
#include "model/records/DFriend.h"
#include "panels/modes/race/messages/RaceMessages.h"
#include "panels/social/races/RivalRows.h"
#include "scenes/SceneChanger.h"
#include "support/run/InTheWorld.h"

namespace {

using testing::IsEmpty;

/// Car by car what stands on the podium and what it does: "12 Clear, 12 Pause".
std::string Podium() {
    std::string podium;
    for (const char* path : {"Podium02/001/Pivot", "Podium03/002/Pivot", "Podium/003/Pivot"}) {
        const Ref<Object> place = engine::Scene::Find("P_a00_Btn_PvpRank")->FindChild("AniModel/" + std::string(path));
        if (!place->activeInHierarchy()) continue;
        const auto car = place->GetBelow<engine::ClipPlayer>();
        podium += fmt::format("{}{} {}", podium.empty() ? "" : ", ", car->object().name.substr(9),
                              car->playing() ? car->playing()->name() : "rests");
    }
    return podium;
}

CheckedPtr<DUserPvp> Racer(int car) {
    const auto racer = MakeChecked<DUserPvp>();
    racer->UpdateByJson(Dict{{"uid", "7"}, {"nick", "Momo"}, {"car", car}, {"pet", 1}});
    return racer;
}

DFriend::User Friend(const char* uid, int racScore) {
    const auto user = MakeChecked<DUserFriend>(uid);
    user->isGameFriend = true;
    user->racScore = racScore;
    return user;
}

}  // namespace

TEST(ThePodium, IsEmptyUntilTheServerNamesTheBestThree) {
    RaceVisit visit;
    EXPECT_EQ(Podium(), "");
    const std::pair<std::vector<int>, const char*> leagues[] = {
        {{12, 12}, "012 Clear, 012 Pause"},
        {{35, 3, 35, 4}, "035 Pause, 003 Clear, 035 Run"},
    };
    for (const auto& [cars, podium] : leagues) {
        G.LOBBY_RAC->ranks.clear();
        for (const int car : cars) G.LOBBY_RAC->ranks.push_back(Racer(car));
        SceneChanger::ChangeIntoLobby(LobbySceneType::Stage);
        visit.Until("lobby ready");
        visit.GoRacing();
        EXPECT_EQ(Podium(), podium);
        EXPECT_EQ(visit.Shows("Race/Second/btn") + visit.Shows("Race/Third/btn"), std::ssize(cars) > 2 ? 2 : 1);
    }
    EXPECT_THAT(Visit::Complaints(), IsEmpty());
}

TEST(ThePodium, LeadsToTheLeague) {
    RaceVisit visit;
    TapAt(visit, engine::Scene::Find("P_a00_Btn_PvpRank")->position() + engine::Up);
    visit.Until("opened gameRaceRank");
}

TEST(RaceMessages, ComeBeforeTheFriendsAndThoseWhoOweAnAnswer) {
    Visit visit;
    PutContent("templates/Messages.yaml", R"(
base: Scene/Panels/Lobby/PanelFriendList
children:
  Body/List:
    base: UI/Pieces/LongList
    components: {RaceMsgList: {scrollView: .}}
)");
    G.FRIENDS->users = {Friend("a", 10), Friend("b", 30), Friend("c", 20), Friend("d", 99), Friend("e", 50)};
    const Ref<BasePanel> host = PopupControl::CreatePopup(TYPE_POPUP::friends, "Messages", true);
    visit.Until("opened friends");
    const auto list = host->object().GetBelow<RaceMsgList>();
    list->Init(host, {{"messages", List{Dict{{"uid", "e"}, {"id", "m1"}, {"turn", 1}}}},
                      {"wait", List{"e", "d"}},
                      {"ghosts", List{"c"}}});
    std::string order;
    for (const auto& record : list->itemDataList) {
        const auto& entry = dynamic_cast<const ItemRaceMsgList::Entry&>(*record);
        const auto* duel = dynamic_cast<const DUserPvp*>(&*entry.info);
        order += entry.info->uid + (duel ? std::to_string(duel->turn) : "") + (entry.hasGhost ? "* " : " ");
    }
    EXPECT_EQ(order, "e1 b c* a d-1 ");
    list->Init(host, {});
    EXPECT_EQ(list->itemDataList.size(), 5u);
}

TEST(RaceMessages, AreChosenInTurn) {
    Visit visit;
    PutContent("templates/Sender.yaml", R"(
base: Scene/Panels/Lobby/PanelFriendList
children:
  Card/Sender:
    components: {RaceMsgSender: {btnSend: Send, btnMsgShuffle: Next, msgList: [A/Text, B/Text, C/Text]}}
    children:
      Send: {base: UI/RoundButton, position: [-200, 0, 0]}
      Next: {base: UI/RoundButton, position: [200, 0, 0]}
      A: {children: {Text: {base: UI/Label}}}
      B: {children: {Text: {base: UI/Label}}}
      C: {children: {Text: {base: UI/Label}}}
)");
    PopupControl::CreatePopup(TYPE_POPUP::friends, "Sender", true);
    visit.Until("opened friends");
    std::string shown;
    for (int tap = 0; tap < 4; ++tap) {
        for (const char* each : {"A", "B", "C"})
            shown += RaceVisit::Shows("Sender/" + std::string(each) + "/Text") ? each : "";
        visit.Tap("Next");
    }
    EXPECT_EQ(shown, "ABCA");
}
