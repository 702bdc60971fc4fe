/*
 * Checks which ghosts a league race uses after the title has fetched an archive of them from a
 * local server. The first announced archive is whole and the second is cut in half, so the first
 * must stay in use through both rounds. In both, the ghost with the damaged recording must be left
 * out and reported once, while the other three race.
 */
#include "engine/assets/Package.h"
#include "model/RaceData.h"
#include "model/settings/GameSettings.h"
#include "scenes/SceneChanger.h"
#include "season/Season.h"
#include "support/LocalServer.h"
#include "support/RaceArchives.h"

namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::UnorderedElementsAre;

constexpr int Track = 30001;

/// Four of a track's packaged ghosts, renamed 1 to 4. The recording of the first breaks off at its very end.
std::string NewerGhosts() {
    SQLiteConnection database;
    database.Open("made", engine::Package::Read(RaceData::FileName).value());
    // The new id is the number of rows whose data sorts no later than the row's own, so four
    // different recordings get 1 to 4. The last statement strips the digits, dots and @ from the
    // end of recording 1 and puts a word in their place.
    database.Execute(fmt::format(R"(
        DELETE FROM ghosts WHERE id NOT IN (SELECT id FROM ghosts WHERE stage = {} ORDER BY id LIMIT 4);
        UPDATE ghosts SET id = (SELECT count(*) FROM ghosts AS other WHERE other.data <= ghosts.data);
        UPDATE ghosts SET data = rtrim(data, '0123456789.@') || 'soon@' WHERE id = 1;)",
                                 Track));
    return engine::Files::Read("made").value();
}

std::vector<std::string> Rivals() {
    std::vector<std::string> files;
    for (const auto& ghost : G.LOBBY_RAC->stage->ghostUsers) files.push_back(ghost->filename);
    return files;
}

TEST(ASeason, IsRunAgainstTheNewestSoundGhosts) {
    Season player({.cleared = 15}, Visit::StopAt::title);
    const std::string archive = Zip({{"race", NewerGhosts()}});
    LocalServer server;
    server.Serve("/v1.txt?c=" + TimeUtil::GetYYYYMMDD(), {{.body = "race_2"}, {.body = "race_3"}});
    server.Serve("/race_2.zip", {{.body = archive}});
    const std::string host = server.Serve("/race_3.zip", {{.body = archive.substr(0, archive.size() / 2)}});
    GameSettings::instance().raceHost = host.substr(0, host.rfind('/'));
    Visit::Complaints();

    for (const char* announced : {"race_2", "race_3"}) {
        SCOPED_TRACE(announced);
        SceneChanger::ChangeToTitle();
        player.SetStep(0.001);  // a real server takes its time
        RunUntil([&] { return player.Heard("opened login"); });
        player.SetStep(1.0 / 30);
        EXPECT_EQ(RaceData::remoteName(), announced);
        // Half a zip cannot be unpacked, so in the second round the local name stays behind the
        // remote one.
        EXPECT_EQ(RaceData::localName(), "race_2");

        player.EnterLobby();
        player.GoRacing();
        player.OpenLeague();
        // Pins the next race to the track whose ghosts were packed.
        player.EditAccount([](UAccountData& account) { account.raceNextStages = {Track}; });
        player.RaceInTheLeague();
        EXPECT_THAT(Rivals(), UnorderedElementsAre("2", "3", "4"));
        EXPECT_THAT(Visit::Complaints(),
                    Contains(AllOf(HasSubstr("without the ghost"), HasSubstr("damaged"))).Times(1));
    }
}

}  // namespace
