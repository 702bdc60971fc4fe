/*
 * Checks the records about people: the player, friends, accounts, mails, notices and the
 * collection badges. Replies are read into a record one after another, and the tests look at what
 * is merged, replaced or kept, and at what is derived from it, such as names from the fixture's
 * tables. Several results reach beyond the record, into G, the stored settings or the default
 * request parameters, and some change with time or with the next frame.
 */
#include "ModelFixture.h"
#include "engine/platform/Preferences.h"
#include "model/DRequestDefaultParam.h"
#include "model/records/DAccount.h"
#include "model/records/DBadge.h"
#include "model/records/DFriend.h"
#include "model/records/DMail.h"
#include "model/records/DNoticeList.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "storage/PersistentAssetProvider.h"
#include "storage/tables/Tables.h"

namespace {

using UserRecords = ModelFixture;

TEST_F(UserRecords, AUserKeepsWhatAReplyLeavesOut) {
    // Cars come as a list and are counted, pets come as a number in text form. Both end as a
    // count, here 2 and 4.
    DUser user = DUser::FromJson(Json(R"({"uid": 17, "nick": "Mia", "country": "SE", "face": " abc ", "cars": [1, 2],
                                          "pets": "4", "rank": 5, "rac_rank": 7, "score": 90})"));
    // An empty nick counts as left out, so Mia stays, while the new stage is taken.
    user.UpdateByJson(R"({"nick": "", "stage": 12})");
    EXPECT_EQ(std::tuple(user.uid, user.name, user.finalClearedStageId), std::tuple("17", "Mia", 12));
    EXPECT_EQ(std::tuple(user.carCount, user.petCount, user.racRank, user.racScore), std::tuple(2, 4, 7, 90));
    // The file name is the MD5 of abc, so the blanks around the face are cut off before it is
    // hashed.
    EXPECT_EQ(user.faceCachePath, "res/900150983cd24fb0d6963f7d28e17f72");

    DUserFriend copy;
    copy.batterySended = 5;
    user.CopyTo(copy);
    // The country is not copied, and fields that belong to the friend alone are left untouched.
    EXPECT_EQ(std::tuple(copy.name, copy.country, copy.batterySended), std::tuple("Mia", "", 5));
}

TEST_F(UserRecords, AFriendCanBeSentAKeyOnceTheirTimeIsUp) {
    DUserFriend mia;
    mia.UpdateByJson(R"({"push": 1, "send": 2, "ask": 30})");
    EXPECT_FALSE(mia.batterySendable());
    RunSeconds(2.4);
    EXPECT_TRUE(mia.batterySendable());
    // 30 - 2.4 leaves 27.6 seconds, which is rounded up.
    EXPECT_EQ(mia.batteryRequestRemain(), 28);
}

TEST_F(UserRecords, TheOwnedListsOnlyGrowAndTheCountsAreReplaced) {
    DUserMe me("1");
    // Items are named by number or by word, and 21 ends up among the tickets. The regen entries
    // without a count must not stop the update.
    me.UpdateByJson(R"({"nick": "Mia", "cars": [4], "item": {"21": 2, "revive": 1}, "pot": {"1": 80},
                        "regen": {"11": {"cnt": 2}, "12": {}, "13": 5}})");
    EXPECT_EQ(UserStorage::User::name(), "Mia");
    EXPECT_EQ(me.GetItemCount(TYPE_REWARD::revive), 1);
    EXPECT_EQ(me.tickets, (std::map{std::pair(TYPE_REWARD::spin1D, 2)}));

    // The text "1" is the same car as the number 1, so the list grows by one, at its end. An empty
    // item reply leaves the ticket count alone.
    me.UpdateByJson(R"({"cars": [1, "1"], "item": {}})");
    ASSERT_EQ(me.purchasedCarList.size(), 2);
    EXPECT_EQ(me.purchasedCarList[1].name, "Pip");
    EXPECT_EQ(me.GetItemCount(TYPE_REWARD::booster1), 0);
    EXPECT_EQ(me.GetItemCount(TYPE_REWARD::spin1D), 2);
    EXPECT_EQ(me.GetPotCount(TYPE_REWARD::coin), 80);
    // A word that names no item is an error and is not skipped.
    EXPECT_THROW(me.UpdateByJson(R"({"item": {"gold": 1}})"), engine::FormatError);

    me.UpdatePurchasedPet({Dict{{"pid", 7}}}, true);
    // Adding an owned pet again changes nothing. Only its pid is sent, and 207 comes from the Pets
    // table.
    me.AddPurchasedPet(Dict{{"pid", 7}});
    ASSERT_EQ(me.purchasedPetList.size(), 1);
    EXPECT_EQ(me.purchasedPetList[0].mid, 207);
}

TEST_F(UserRecords, ACollectionHasABadgeFromItsCompletionUntilItsPrizeIsOwned) {
    DUserMe me("1");
    auto badgesAfter = [&](std::string_view account) {
        me.UpdateByJson(account);
        return std::pair(G.BADGE->carCollection, G.BADGE->petCollection);
    };
    // The cars add up over the calls. Group 2 needs two: car 1 alone is not enough, as car 4
    // belongs to no group, and car 2 completes it. Pet 7 completes its own group. Car 3 is the
    // prize, and owning it takes the car badge away.
    EXPECT_EQ(badgesAfter(R"({"cars": [1, 4]})"), std::pair(0, 0));
    EXPECT_EQ(badgesAfter(R"({"cars": [2]})"), std::pair(1, 0));
    EXPECT_EQ(badgesAfter(R"({"pets": [7]})"), std::pair(1, 1));
    EXPECT_EQ(badgesAfter(R"({"cars": [3]})"), std::pair(0, 1));
}

TEST_F(UserRecords, TheCollectionBonusIsWorkedOutWhenTheChoiceChanges) {
    DUserMe me("1");
    me.UpdateByJson(R"({"cars": [1], "car": 1})");
    me.UpdateByJson(R"({"cars": [2, 4], "car": 1})");
    // Cars 1 and 2 are both owned now, but the chosen car is the same as before, so the level is
    // not worked out again until SetCar.
    EXPECT_EQ(me.plimboCollectionLevel, 1);

    me.SetCar(DCar(2, true));
    ASSERT_TRUE(me.plimboCollectionSkill);
    EXPECT_EQ(std::pair(me.plimboCollectionLevel, me.plimboCollectionSkill->level), std::pair(2, 2));
    me.UpdateByJson(R"({"car": 4})");
    // Car 4 has group 0, so choosing it must also remove the skill left from the earlier choice.
    EXPECT_EQ(me.plimboCollectionLevel, 0);
    EXPECT_EQ(me.plimboCollectionSkill, nullptr);
}

TEST_F(UserRecords, TheChosenModelsSurviveASecondReadingOfTheAccount) {
    DUserMe me("1");
    for (int reading = 0; reading < 2; ++reading) {
        // The second round brings the same choice again, and the path for an unchanged choice must
        // not lose the model ids.
        me.UpdateByJson(R"({"car": 1, "pet": 7})");
        EXPECT_EQ(std::pair(me.carMid, me.petMid), std::pair(101, 207));
    }
}

TEST_F(UserRecords, AnAccountsStateEndsThreeSecondsLate) {
    auto state = [](std::string_view json) {
        DAccount account(Json(json));
        return std::pair(account.status, account.expire);
    };
    using State = std::pair<std::string, int>;
    // 3 seconds are added to the time sent. A running ban turns N into B but leaves P as it is, U
    // takes its time from del_t, and a time of 0 stays 0 instead of becoming 3.
    EXPECT_EQ(state(R"({"status": "N", "ban_t": 60})"), State("B", 63));
    EXPECT_EQ(state(R"({"status": "P", "ban_t": 60})"), State("P", 63));
    EXPECT_EQ(state(R"({"status": "U", "del_t": 100, "ban_t": 50})"), State("U", 103));
    EXPECT_EQ(state(R"({"status": "N", "ban_t": 0})"), State("N", 0));
}

TEST_F(UserRecords, AnAccountHasOneIdentityOfEachSocialType) {
    // Three entries end as two platforms, and the Friend place is held by the active one. The
    // second element is no object and still gives an account, one that is neither connected nor
    // new.
    auto accounts = DAccount::Parse({Json(R"({"uid": 9, "pt": 5, "pid": "ad",
        "pf": [{"pt": 2, "pid": "a"}, {"pt": 4, "pid": "b", "active": 1}, {"pt": 5, "pid": "ad"}]})"),
                                     "odd"});
    ASSERT_EQ(accounts.size(), 2);
    EXPECT_EQ(accounts[0].platforms.size(), 2);
    EXPECT_EQ(accounts[0].platforms.at(SocialControlBridge::SocialServiceType::Friend).ToString(),
              "[DAccountPlatform] uid:9, socialType:Friend, pt:4, pid:b, isActive:True");

    EXPECT_FALSE(accounts[0].isConnected());
    // The comparison with the device is made at each call, so setting the parameters after parsing
    // is enough.
    DRequestDefaultParam::PF_DEVICE_TYPE = "5";
    DRequestDefaultParam::PF_DEVICE_ID = "ad";
    EXPECT_TRUE(accounts[0].isConnected());
    EXPECT_FALSE(accounts[1].isConnected());
    EXPECT_FALSE(accounts[1].isNew());
}

TEST_F(UserRecords, TheFriendListMergesWhatThePlatformAndTheServerSay) {
    // The player's own uid has to be known, as the list leaves the player out when the server
    // sends uid 1.
    G.ME = std::make_shared<DUserMe>("1");
    DFriend friends;
    auto mia = friends.AddByPlatform("55", "Mia", "", 0, 0, 0, false);
    friends.AddByPlatform("99", "Leo", "", 0, 0, 0, true);
    EXPECT_THAT(friends.GetPlatformUsers(), testing::ElementsAre(mia));

    // The platform id 55 joins this to Mia's existing entry. Of the two strangers, 19 is added and
    // 18, with pt 5, is not.
    friends.AddByServer(Json(R"({"uid": 17, "pid": 55})"));
    friends.AddByServer(Json(R"({"uid": 1, "pt": 4})"));
    friends.AddByServer(Json(R"({"uid": 18, "pt": 5})"));
    friends.AddByServer(Json(R"({"uid": 19, "pt": 4})"));
    EXPECT_EQ(friends.GetUser("17", true), mia);
    // Friends go by their uid, or by P and the platform id as long as no uid is known. The list
    // for updates holds P99 alone, as the others have just come from the server.
    EXPECT_EQ(friends.GetFriendIdList(), "17,P99,19");
    EXPECT_EQ(friends.GetFriendIdListForUpdate(), "P99");
    EXPECT_THAT(friends.GetGameUsers(), testing::ElementsAre(mia, friends.GetUser("19", true)));
    friends.UpdateInvitedUser(Json(R"({"pid": 99})"));
    EXPECT_TRUE(friends.GetUser("99", false)->invited && !mia->invited);

    // Ageing the entry is not enough: needUpdate() changes when a frame has run.
    mia->changedAt -= 600;
    EXPECT_FALSE(mia->needUpdate());
    RunFrames();
    EXPECT_EQ(friends.GetFriendIdListForUpdate(), "17,P99");

    // The same pt that kept 18 out removes a friend who is already listed.
    friends.AddByServer(Json(R"({"uid": 17, "pt": 5})"));
    EXPECT_EQ(friends.GetFriendIdList(), "P99,19");
}

TEST_F(UserRecords, AMailsTitleDependsOnItsType) {
    auto title = [](const char* type, const char* message, const char* nick = "") {
        return DMail(Dict{{"id", 1}, {"type", type}, {"msg", message}, {"rem", 60}, {"nick", nick}}).title;
    };
    EXPECT_EQ(title("R", "", "Mia"), "Mia asks for a key");
    // Without a nick the placeholder stays in the title.
    EXPECT_EQ(title("S", ""), "{0} sent a key");
    EXPECT_EQ(title("C", "@COIN"), "Coins");
    // The two numbers are the event type, looked up as Road Trip, and the step. A message of
    // another shape is handled as a plain text key, and an unknown one is shown as it is.
    EXPECT_EQ(title("8", "@EVENT_1_3"), "Road Trip Step 3 Reward");
    EXPECT_EQ(title("8", "@COIN"), "Coins");
    EXPECT_EQ(title("X", "Hello_there"), "Hello_there");

    DMail gift(R"({"id": 1, "type": "S", "msg": "", "rem": 60, "reward": {"rt": 1, "rp": 0, "ra": 5}})");
    EXPECT_EQ(std::pair(gift.RemainTime(), gift.reward->amount), std::pair(59, 5));
}

TEST_F(UserRecords, ANoticeIsKnownByLinkAndPictureAndCanBeHidden) {
    auto& files = Zelkin::PersistentAssetProvider::impl();
    files.CreateDirectory("notice");
    // The file name is the MD5 of abc, the address of the first notice. The file is there before
    // the notice is added, which therefore counts as downloaded.
    files.WriteBytes("notice/900150983cd24fb0d6963f7d28e17f72", "a picture");
    DNoticeList notices;
    notices.Add(TYPE_NOTICE::notice, {{"URL", "abc"}});
    notices.Add(TYPE_NOTICE::events, {{"Link", "xyz"}});
    // The references point into the list, so both notices are added before they are taken.
    const DNotice &picture = notices.infos[0], &link = notices.infos[1];
    EXPECT_EQ(std::tuple(picture.hasLink, picture.isDownloaded), std::tuple(false, true));
    EXPECT_EQ(std::tuple(link.hasImg, link.downloadPath), std::tuple(false, ""));

    notices.ToggleBlock(picture.id);
    EXPECT_EQ(engine::Preferences::GetString("_NOTICE_IDS_"), "|" + picture.id);
    EXPECT_TRUE(notices.IsBlocked(picture.id));
    EXPECT_FALSE(notices.IsBlocked(link.id));
    notices.ToggleBlock(picture.id);
    // The fallback is not returned, so unblocking the last notice stores an empty text and does
    // not remove the key.
    EXPECT_EQ(engine::Preferences::GetString("_NOTICE_IDS_", "none"), "");

    notices.SetLatestStamp(1000);
    EXPECT_TRUE(notices.isUpdatedNoticeWeb());
    // Noting the latest stamp as seen is what ends the update mark; asking for it does not.
    notices.UpdateLatestStamp();
    EXPECT_FALSE(notices.isUpdatedNoticeWeb());
}

}  // namespace
