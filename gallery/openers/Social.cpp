/*
 * Fills mail, invitations, rankings and race records with invented people. For mail it puts a
 * server of its own in place of the present one; socialRows writes straight into rows that the
 * scene already holds, one class after another, with Rival supplying the users.
 */
#include "Opener.h"
#include "core/time/TimeUtil.h"
#include "engine/object/Scene.h"
#include "panels/social/races/RaceRecords.h"
#include "panels/social/races/RivalRows.h"
#include "panels/social/ranking/LeagueRows.h"
#include "server/GSApi.h"
#include "storage/tables/Tables.h"
#include "ui/PopupControl.h"
#include "ui/common/PanelConfirmBase.h"

namespace SocialOpeners {

// Answers the mail list itself, at once and always with success; the other calls keep the
// behaviour of GSApiImpl.
struct PostOffice : GSApiImpl {
    void GetMailList(OnSuccess onSuccess, OnError) override { onSuccess({{"items", mails}}); }

    List mails;
};

const Opener mail("mail", [](const std::string& count) {
    auto server = std::make_unique<PostOffice>();
    for (int i = 0; i < std::stoi(count); ++i) {
        // The first mail has type "R" and the rest "S". The remaining time doubles with each one,
        // 70000, 140000, 280000, so the rows show different spans; an int holds it for up to
        // fifteen mails.
        server->mails.Add(
            Dict{{"id", i}, {"type", i ? "S" : "R"}, {"msg", "key"}, {"nick", "Momo"}, {"rem", 70000 << i}});
    }
    // Ownership passes on here, so the mails have to be complete, and the popup may open only
    // afterwards, when the new server can answer it.
    GSApi::Use(std::move(server));
    PopupControl::OpenPopup(TYPE_POPUP::message);
});

const Opener invited("invited", [](const std::string&) {
    PopupControl::OpenPopup<PanelConfirmBase>(TYPE_POPUP::invitationConfirm)->Init();
});

// The place also serves as car and pet, so that rivals with different places look different.
DUserPvp Rival(int place, const char* uid = "7") {
    DUserPvp user;
    user.UpdateByJson(Dict{{"uid", uid},
                           {"nick", "Captain Toot"},
                           {"country", "kr"},
                           {"car", place},
                           {"pet", place},
                           {"rank", place},
                           {"score", 1250}});
    return user;
}

template <class Row>
Row& Nth(int index) {
    // Counts in the order of FindComponents; at() throws if the scene has too few rows of that
    // class.
    return *engine::Scene::FindComponents<Row>().at(index);
}

const Opener socialRows("socialRows", [](const std::string&) {
    Nth<ItemGlobalRankList>(0).SetData(std::make_shared<ItemGlobalRankList::Entry>(0, Rival(1)));
    Nth<ItemGlobalRankList>(1).SetData(std::make_shared<ItemGlobalRankList::Entry>(1, Rival(24, "-1")));

    const auto prize = std::make_shared<ItemRankRewardList::Entry>(0);
    prize->info = TableRaceReward::instance().GetInfo(1);
    prize->reward = DReward(TYPE_REWARD::cube, 0, 50);
    Nth<ItemRankRewardList>(0).SetData(prize);

    for (int i : {0, 1}) {
        const int when = TimeUtil::GetTimeStamp() - 2000;
        // The two records differ only in rank, 1 and 2; neither has ghosts.
        const DRaceRecord race(
            {{"recorded", when}, {"map", 7}, {"rank", 1 + i}, {"laptime", 75500}, {"ghosts", List()}});
        Nth<ItemMyRaceRecordList>(i).SetData(std::make_shared<ItemMyRaceRecordList::Entry>(i, race, nullptr));

        const auto message = std::make_shared<ItemRaceMsgList::Entry>(i);
        message->info = MakeChecked<DUser>(Rival(3));
        // The first message keeps a plain DUser, the second gets a DUserPvp, so both kinds of
        // sender are shown.
        if (i) message->info = MakeChecked<DUserPvp>(Rival(4));
        Nth<ItemRaceMsgList>(i).SetData(message);
    }
    const auto rival = std::make_shared<ItemRace2FriendList::Entry>(0);
    rival->userInfo = Rival(5);
    Nth<ItemRace2FriendList>(0).SetData(rival);

    for (int i : {0, 1, 2}) {
        Nth<ItemTournamentUser>(i).Init(Rival(6 + i, i ? "7" : "-1"), true);
        // The flags for rows 0, 1 and 2 come out as false false, true true and true false, each
        // followed by true, so each row shows another result.
        Nth<ItemTournamentUser>(i).SetResult(i > 0, i == 1, true);
    }
});

}  // namespace SocialOpeners
