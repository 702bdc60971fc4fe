/*
 * Exercises the state that the whole game shares: the records behind G, the default request
 * parameters and the stored settings. The fixture boots a game anew for each test, which then
 * changes static, shared or stored values and reads them back through the same globals. Some of
 * these values are copies or caches of others, so the order inside a test matters: a change is
 * seen at once, after a mark, or not until the settings are cleared.
 */
#include "Boot.h"
#include "core/ciphers/ConvertUtil.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DRaceLobby.h"
#include "model/settings/UserStorage.h"
#include "support/Testing.h"

namespace {

using namespace UserStorage;
using testing::ElementsAre;

class GlobalState : public testing::Test {
protected:
    GlobalState() {
        // Put in place before Boot(). The version comes back below as clientVersion() and as the
        // ccv part of a request.
        PutContent("settings/VQSettings.yaml", "version: 1.2.3");
        Boot();
    }
};

/// The parameter text, as a remote server would decipher it.
std::string SentText(const engine::WebForm& form) {
    // The text is expected in the last field, so a field added after it fails here. The form must
    // not be empty, as back() needs an element.
    EXPECT_EQ(form.fields.back().name, "_p");
    return ConvertUtil::Decode(form.fields.back().value).c_str();
}

TEST_F(GlobalState, NothingOutlivesTheSession) {
    G.MakeSharedRecords();
    // The numbers differ from the starting ones (20 against 1 for the stage, 20 against 10 for the
    // chapters), otherwise a value that was never reset would go unnoticed.
    G.stageId = DAdventureLobby::CHAPTER_LIMIT = 20;
    G.isFirstInit = false;
    G.OnReceivedDevicePushId("push");
    DCrazyLobby::completeInfo = MakeChecked<DCrazyCompleteInfo>();
    RestartSession();

    EXPECT_FALSE(G.MONEY || DCrazyLobby::IsCrazyComplete() || DRequestParam::defaultParam.isDirty);
    EXPECT_EQ(std::tuple(G.stageId, G.isFirstInit, DAdventureLobby::CHAPTER_LIMIT), std::tuple(1, true, 10));
    EXPECT_EQ(DRequestDefaultParam::PUSH_ID, "");
}

TEST_F(GlobalState, ARecordThatIsUsedTooEarlyCostsALineInTheLog) {
    // Guarded turns the failed access into false and one complaint that names the record's type.
    // Dereferencing an empty G.ED outside of it throws instead.
    EXPECT_FALSE(engine::Guarded([] { return G.LOBBY_ADV->stageLimit; }));
    EXPECT_THAT(TakeComplaints(), testing::ElementsAre(testing::HasSubstr("DAdventureLobby")));
    EXPECT_THROW(*G.ED, engine::MissingObject);

    G.MakeSharedRecords();
    // The lobbies now exist with zeroed limits, but the records inside them stay empty, so having
    // a lobby is no proof of having its stage.
    EXPECT_EQ(G.LOBBY_ADV->stageLimit, 0);
    EXPECT_THROW(*G.LOBBY_ADV->stage, engine::MissingObject);
    EXPECT_THROW(*G.LOBBY_CRA->stage, engine::MissingObject);
    EXPECT_THROW(*G.LOBBY_CRA->reward, engine::MissingObject);
    EXPECT_THROW(*G.LOBBY_RAC->stage, engine::MissingObject);
}

TEST_F(GlobalState, WithoutADispatcherAnEventGoesNowhere) {
    EUIEvent& event = EventCreator::AddCoin(5);
    // G.ED is still empty here. The call must neither throw nor leave the event marked as in use.
    G.DispatchEvent(event);
    EXPECT_EQ(std::pair(event.num, event.isUsing), std::pair(5, false));
}

TEST_F(GlobalState, ARequestsValuesAreReadBackByTheirText) {
    DRequestParam request;
    request.Add("stage", 1);
    request.Add("boost", "010");
    request.Add("stage", 3);
    request.Add("mission", "");
    request.Add("time", 1.5f);
    // The later of two equal names wins, and "010" is read as decimal 10, not as octal 8.
    EXPECT_EQ(std::pair(request.GetAsString("stage"), request.GetAsInt("boost")), std::pair(std::string("3"), 10));
    EXPECT_EQ(request.GetAsFloat("time"), 1.5f);
    // An empty text counts as no value, so the fallback is given. A fraction asked for as an
    // integer is an error and is not cut down to 1.
    EXPECT_EQ(request.GetAsString("mission", "none"), "none");
    EXPECT_TRUE(request.Get("mission").isNull());
    EXPECT_THROW(request.GetAsInt("time"), engine::FormatError);

    // The printed form shows stage once, at its first place with its last value, while the sent
    // form keeps both entries in the order they were added.
    EXPECT_EQ(request.ToString(), "stage=3 , boost=010 , mission= , time=1.5 , ");
    EXPECT_EQ(SentText(request.ToForm()), "&stage=1&boost=010&stage=3&mission=&time=1.5");
}

TEST_F(GlobalState, TheDefaultPartIsRebuiltForANewUserOrWhenMarked) {
    DRequestDefaultParam::TZ_OFFSET = "+09:00";
    DRequestDefaultParam::TZ_ID = "Asia/Seoul";
    User::userId.Set("17");
    DRequestParam first;

    // Assigning the static field marks nothing, so the next request still carries the text built
    // for user 17. In that text the plus and the colon of +09:00 are escaped, the bars and at
    // signs are not.
    DRequestDefaultParam::LANGUAGE = "ko";
    const std::string before = "ccv=1.2.3&cui=@@@@@@@%2B09%3A00|Asia/Seoul@@@@@@0&uid=17";
    EXPECT_EQ(SentText(DRequestParam().ToForm()), before);

    // The push id marks the default part, and the rebuild also picks up the language set earlier.
    // The request made first keeps the text it was created with.
    G.OnReceivedDevicePushId("id");
    EXPECT_EQ(SentText(DRequestParam::defaultParam.ToForm()),
              "ccv=1.2.3&cui=@@@@@@ko@%2B09%3A00|Asia/Seoul@@id@@@@0&uid=17");
    EXPECT_EQ(SentText(first.ToForm()), before);
}

TEST_F(GlobalState, AFirstStartLaysDownTheDefaultsAndTamperingBringsItBack) {
    ASSERT_TRUE(IsStructChanged());
    // Asked twice on purpose: the question itself lays nothing down, and it takes Clear() to
    // change the answer.
    ASSERT_TRUE(IsStructChanged());
    Clear();
    EXPECT_FALSE(IsStructChanged());
    EXPECT_EQ(std::tuple(Setting::clientVersion(), Setting::smsStatus(), Setting::pushStatus(), User::isFirstRun()),
              std::tuple("1.2.3", 3, 3, true));
    EXPECT_EQ(std::pair(Game::lastEnteredChapterId(), Game::lastPlayedStageId()), std::pair(-1, 0));

    // The default status 3 has push switched on, so 0 is a real change, and it goes to Preferences
    // directly instead of through Setting.
    engine::Preferences::SetInt("Setting.push", 0);
    EXPECT_TRUE(IsStructChanged());
}

TEST_F(GlobalState, ClearingSparesTheLeagueAndTheSocialFlags) {
    Game::leagueRestartWeek.Set(40);
    Game::unlockCrazyList.Set({1, 2});
    Social::gameConnected.Set(true);
    EXPECT_THAT(Game::boosterLockRace(), ElementsAre(0, 0, 0));
    Game::boosterLockRace.Set({1, 0, 1});
    SetKey_Tutorial("U:F1");

    // Booster locks and tutorial marks go back to their defaults, while the league week, the
    // unlocked list and the social flag stay. The name passed in is stored by the same call.
    Clear("Mia", "face");
    EXPECT_EQ(std::tuple(Game::leagueRestartWeek(), Social::gameConnected(), User::name()),
              std::tuple(40, true, "Mia"));
    EXPECT_THAT(Game::unlockCrazyList(), ElementsAre(1, 2));
    EXPECT_THAT(Game::boosterLockRace(), ElementsAre(0, 0, 0));
    EXPECT_FALSE(HasKey_Tutorial("U:F1"));
}

TEST_F(GlobalState, ASettingIsStoredBeforeItIsAnnounced) {
    std::vector<float> heard;
    G.ED = std::make_shared<EventDispatcher>();
    // The listener reads the setting and not the event, so it hears 0.5 only if the value was
    // stored first.
    G.ED->AddEventListener<EUIEvent>(PlimboEventType::CHANGE_BGM_VOLUME,
                                     [&](auto&) { heard.push_back(Setting::bgmVolume()); });
    G.ED->AddEventListener<EUIEvent>(PlimboEventType::CHANGE_GAME_QUALITY,
                                     [&](auto& event) { heard.push_back(event.quality); });

    for (float volume : {0.5f, 0.5f}) Setting::bgmVolume.Set(volume);
    for (float quality : {QUALITY_HIGH, QUALITY_LOW, QUALITY_LOW}) Setting::gameQuality.Set(quality);
    // The volume is announced at both calls although it did not change. The quality is announced
    // once: the first HIGH and the repeated LOW are silent.
    EXPECT_THAT(heard, ElementsAre(0.5f, 0.5f, QUALITY_LOW));
}

TEST_F(GlobalState, OutsideKoreaNightPushFollowsTheDay) {
    for (int status = 0; status < 4; ++status) {
        Setting::pushStatus.Set(status);
        // The status is 2 for the day plus 1 for the night. The flags are kept as given, but
        // outside Korea the status read back looks at the day alone: 1 becomes 0, and 2 becomes 3.
        EXPECT_EQ(std::pair(Setting::push(), Setting::pushNight()), std::pair(status >= 2, status % 2 == 1));
        EXPECT_EQ(Setting::pushStatus(), status >= 2 ? 3 : 0);
    }
}

TEST_F(GlobalState, InKoreaNightPushIsAChoiceOfItsOwn) {
    engine::Device::Get().country = "KR";
    for (int status = 0; status < 4; ++status) {
        Setting::pushStatus.Set(status);
        EXPECT_EQ(Setting::pushStatus(), status);
    }
}

TEST_F(GlobalState, MarksAreKeptOnceEach) {
    // The second 5 is dropped and the first keeps its place, giving 5, 3, 8. Removing 3 leaves 5,
    // 8, and removing the unknown 99 does nothing.
    for (int id : {5, 3, 5, 8}) SetKey_NewCars(id);
    for (int id : {3, 99}) DelKey_NewCars(id);
    EXPECT_THAT(Game::newCars(), ElementsAre(5, 8));
    EXPECT_TRUE(HasKey_NewCars(5));
    EXPECT_FALSE(HasKey_NewPets(5));
    for (int id : {5, 6}) SetKey_NewPets(id);
    DelKey_NewPets(5);
    EXPECT_THAT(Game::newPets(), ElementsAre(6));
    EXPECT_THAT(Game::newCars(), ElementsAre(5, 8));

    // A number and its text are the same mark, since tutorial marks are kept as text.
    SetKey_Tutorial(7);
    SetKey_Tutorial("7");
    EXPECT_THAT(Game::tutorial(), ElementsAre("7"));
}

}  // namespace
