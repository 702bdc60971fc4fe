// `tools/live`: a player's life, from the first start of the program to the last stage and beyond. See
// driver/README.md.
#include "constants/Constants.h"
#include "driver/life/Errands.h"
#include "driver/life/Purse.h"
#include "engine/Frame.h"
#include "engine/base/Value.h"
#include "model/G.h"
#include "model/records/DUserMe.h"

#include <fmt/ranges.h>

namespace {

namespace fs = std::filesystem;

constexpr char Usage[] = R"(Usage: tools/live [OPTION...]
Plays the whole game as one player would, visit after visit, and says what went wrong.
  --from N     goes on after visit N of an earlier life, which is 1, 5, 9...
  --until N    ends after that visit
  --seed N     another life
  --as NAME    who races and goes crazy: ace (unless given), keen, casual, novice
  --pictures   takes some of every visit)";

constexpr int VisitsADay = 3;
constexpr double Noon = 1767268800;  // of Thursday, 1 January 2026

// A life from the beginning has from = 0, so its first visit is 1.
struct Wishes {
    int from = 0, until = 40, seed = 1;
    Driver rival = Drivers::Ace;
    bool pictures = false;
    fs::path out = ".";
};

Driver ReadDriver(const std::string& name) {
    const auto driver = std::ranges::find(Drivers::All, name, &Driver::name);
    // An unknown name ends like any other wrong option: the usage is printed and the exit code is
    // 2.
    return driver != Drivers::All.end() ? *driver : throw std::runtime_error(Usage);
}

Wishes ReadWishes(const std::vector<std::string>& words) {
    Wishes wishes;
    for (size_t i = 0; i < words.size(); ++i) {
        // Takes the word after the option and moves i onto it, so the loop does not read it as an
        // option. An option at the very end lacks its value and throws.
        const auto next = [&] { return i + 1 < words.size() ? words[++i] : throw std::runtime_error(Usage); };
        // clang-format off
        if (words[i] == "--from") wishes.from = Value(next()).AsInt();
        else if (words[i] == "--until") wishes.until = Value(next()).AsInt();
        else if (words[i] == "--seed") wishes.seed = Value(next()).AsInt();
        else if (words[i] == "--as") wishes.rival = ReadDriver(next());
        else if (words[i] == "--out") wishes.out = next();
        else if (words[i] == "--pictures") wishes.pictures = true;
        else throw std::runtime_error(Usage);
        // clang-format on
    }
    return wishes;
}

/// At noon, soon after, and in the evening.
double TimeOf(int visit) {
    constexpr double Hours[VisitsADay] = {0, 2, 8};
    // Visits count from 1, and the first division is one of integers. Visit 5 gives 4 / 3 = 1
    // whole day and Hours[1], which is 14:00 on the second day.
    return Noon + (visit - 1) / VisitsADay * 86400.0 + Hours[(visit - 1) % VisitsADay] * 3600;
}

/// Does something, and tells what came of it.
void Tell(const char* what, const std::function<void()>& errand) {
    fmt::print("   {}", what);
    // Needs a logged-in player, which is why FirstSteps prints its line without Tell.
    const Purse before = Purse::Now();
    errand();
    const std::string change = Purse::Now().Since(before);
    fmt::print("{}{}\n", change.empty() ? "" : ": ", change);
}

void SumUp(const Life& me, int visits) {
    // Looks before it reads, as at() throws for a panel that has never opened.
    const auto count = [&me](const std::string& panel) { return me.opened.contains(panel) ? me.opened.at(panel) : 0; };
    std::vector<std::string> missed;
    for (const auto& [type, path] : Constants::PANELS()) {
        const std::string panel = engine::EnumName(type);
        // Panels without a path are not counted as missed.
        if (path && count(panel) == 0) missed.push_back(panel);
    }
    fmt::print("{} visits on {} days, {} runs ({} failed), {} draws, {} flat batteries, {} complaints\n", visits,
               (visits + VisitsADay - 1) / VisitsADay, me.runs, me.failures,
               count("carCardpackResult") + count("petCardpackResult"), me.flatBatteries, me.findings);
    fmt::print("{} leagues ended{}{}\n", me.leagues.size(), me.leagues.empty() ? "" : " at place ",
               fmt::join(me.leagues, "; "));
    fmt::print("has not met {}\n", fmt::join(missed, " "));
}

/// How a visit ends, in turn.
enum class Farewell { killedAtAResult, quits, staysOpen, killed };

// Leads the player through one visit after another, and carries over whether the program still
// runs and what the purse held.
class Diary {
public:
    Diary(Life& me, int seed) : me_(me), seed_(seed) {}

    void Write(int visit) {
        ++visits;
        fmt::print("visit {}\n", visit);
        const double now = TimeOf(visit);
        if (isOpen_) {
            me_.SleepUntil(now);
        } else {
            // Depends only on the seed and the visit, so a life taken up again with --from starts
            // the visit as before: seed 2 and visit 5 give 2005.
            me_.StartProgram(now, std::uint64_t(seed_) * 1000 + visit);
        }
        visit == 1 ? FirstSteps() : Visit(visit);
        // The order of the enum counts here: visit 1 quits, 2 stays open, 3 is killed in the lobby
        // and 4 at a result.
        TakeLeave(Farewell(visit % 4));
    }

    int visits = 0;

private:
    void FirstSteps() {
        fmt::print("   drives");
        Errands::FinishStages(me_, 5);
        fmt::print("\n");
    }

    void Visit(int visit) {
        if (!isOpen_) me_.GoOnUntil({"lobby shown"}, {"btnStart"});
        // An empty before_, as after --from, cannot show a loss.
        if (const std::string lost = Purse::Now().Lost(before_); !lost.empty())
            me_.Complain("gone since last time: " + lost);
        Tell("is greeted", [&] { me_.GoToTheLobby(); });
        for (const auto errands :
             {Errands::AtHome(), Errands::InTheShops(), Errands::InTheSettings(), Errands::OnTheRoad()}) {
            for (const Errand& errand : errands) {
                // The stage is read afresh for each errand, as an earlier one may have cleared
                // more.
                if (visit % errand.every != 0 || G.ME->finalClearedStageId < errand.since) continue;
                Tell(errand.name, [&] { errand.run(me_); });
            }
        }
        Tell("drives", [&] { Errands::FinishStages(me_, 7); });
    }

    void TakeLeave(Farewell farewell) {
        if (farewell == Farewell::killedAtAResult) {
            // Stays where the last run has left the player, so that the kill comes outside the
            // lobby.
            me_.Rest(4);
        } else {
            me_.GoToTheLobby();
        }
        // Taken while the session still stands, and compared at the start of the next visit.
        before_ = Purse::Now();
        fmt::print("   leaves with {}\n", before_.Text());
        isOpen_ = farewell == Farewell::staysOpen;
        if (isOpen_) return;
        if (farewell == Farewell::quits) me_.Quit();
        me_.EndProgram(farewell != Farewell::quits);
    }

    Life& me_;
    int seed_;
    bool isOpen_ = false;
    Purse before_;  // at the end of the last visit
};

int Live(const Wishes& wishes) {
    const fs::path now = wishes.out / "now";
    const auto keptAfter = [&](int visit) { return wishes.out / fmt::format("after-{:03}", visit); };
    fs::remove_all(now);
    fs::create_directories(now);
    // Outside the try below: a visit that was never kept ends the program with exit code 2.
    if (wishes.from > 0) fs::copy(keptAfter(wishes.from), now, fs::copy_options::recursive);

    Life me(now);
    me.rival = wishes.rival;
    if (wishes.pictures) me.pictures = wishes.out;
    Diary diary(me, wishes.seed);
    try {
        for (int visit = wishes.from + 1; visit <= wishes.until; ++visit) {
            diary.Write(visit);
            // Only visits 1, 5, 9 and so on are kept. They end by quitting, so the files are
            // complete and a new Diary is right to take the program as closed.
            if (visit % 4 != 1) continue;
            // Copying onto the files of an earlier life would fail.
            fs::remove_all(keptAfter(visit));
            fs::copy(now, keptAfter(visit), fs::copy_options::recursive);
        }
    } catch (const std::exception& error) {
        me.Complain(error.what());
        // Set even when no pictures were asked for, as TakePicture does nothing without a folder.
        me.pictures = wishes.out;
        me.TakePicture("stuck");
    }
    SumUp(me, diary.visits);
    // 1 means that the life was told but had complaints; 2 is left for one that could not begin.
    return me.findings == 0 ? 0 : 1;
}

}  // namespace

int main(int argc, char** argv) {
    int exitCode = 2;
    try {
        exitCode = Live(ReadWishes({argv + 1, argv + argc}));
    } catch (const std::exception& error) {
        fmt::print("{}\n", error.what());
    }
    // The life may have ended with the program still open, after a visit that stays open or when
    // the player got stuck.
    engine::EndSession();
    return exitCode;
}
