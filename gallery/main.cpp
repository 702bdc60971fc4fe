// The gallery: plays the game to every panel and reports what is wrong with it. tools/gallery runs it with pictures,
// the tests without. See README.md.
#include "Boot.h"
#include "Branch.h"
#include "Catalogue.h"
#include "ContactSheets.h"
#include "Player.h"
#include "Tour.h"
#include "engine/Frame.h"
#include "engine/assets/Package.h"

namespace {

constexpr char Usage[] = "Usage: gallery --entries DIR --out DIR [--pictures] [--content DIR] [ENTRY or PANEL...]";

// Only entries and out are required. An empty content means that nothing is laid over the packaged
// folder, and empty names mean that no entry or panel was singled out.
struct Wishes {
    std::filesystem::path entries, out;
    std::filesystem::path content;  // laid over the packaged folder
    bool pictures = false;
    std::vector<std::string> names;
};

// Folder flags are looked up in a table of member pointers, so a new folder needs only a field and
// a row there. A word that is neither a flag nor a flag's value counts as a name.
Wishes ReadWishes(const std::vector<std::string>& words) {
    const std::map<std::string, std::filesystem::path Wishes::*> folders = {
        {"--entries", &Wishes::entries}, {"--out", &Wishes::out}, {"--content", &Wishes::content}};
    Wishes wishes;
    for (auto word = words.begin(); word != words.end(); ++word) {
        // A folder flag needs a word after it. With "--entries a --out" the last word falls
        // through to the names, out stays empty, and the check below throws the usage.
        if (folders.contains(*word) && word + 1 != words.end()) {
            wishes.*folders.at(*word) = word[1];
            ++word;
        } else if (*word == "--pictures") {
            wishes.pictures = true;
        } else {
            wishes.names.push_back(*word);
        }
    }
    if (wishes.entries.empty() || wishes.out.empty()) throw std::runtime_error(Usage);
    return wishes;
}

void AddContent(const Wishes& wishes) {
    engine::Package::AddFolder(GALLERY_CONTENT);
    if (!wishes.content.empty()) engine::Package::AddFolder(wishes.content);
}

std::vector<Entry> ReadEntries(const Wishes& wishes, Report& report) {
    AddContent(wishes);
    OpenRooms();
    report.WatchLog();
    const std::vector<Entry> entries = Entry::ReadAll(wishes.entries);
    CheckCatalogue(entries, report);
    report.subject = "entries";
    for (const std::string& name : wishes.names) {
        // A wrong name is reported rather than thrown, so the tours still run for the others.
        if (std::ranges::count(entries, name, &Entry::name) == 0) report.Add("there is no " + name);
    }
    report.AddLog();
    engine::EndSession();
    return entries;
}

// The four tours run side by side.
void RunTours(const Wishes& wishes, const std::vector<Entry>& entries, Report& report) {
    AddContent(wishes);
    std::vector<Branch> tours;
    for (const std::string& account : Player::Accounts) {
        for (const std::string& language : Player::Languages) {
            Tour tour{entries, wishes.names, account, language, {}, report};
            if (wishes.pictures) tour.pictures = wishes.out;
            report.subject = fmt::format("the start ({}, {})", account, language);
            // The comma drops what Run yields, so the body gives true whenever Run returns.
            tours.emplace_back(report, [&] { return tour.Run(), true; });
        }
    }
    // Joining waits until every tour has been started; a Join in the loop above would run them one
    // after another.
    for (Branch& tour : tours) tour.Join();
}

int Exhibit(const Wishes& wishes) {
    // The folder has to exist before the report opens its file in it.
    std::filesystem::create_directories(wishes.out);
    Report report(wishes.out / "report.txt");
    const std::vector<Entry> entries = ReadEntries(wishes, report);
    RunTours(wishes, entries, report);
    // The sheets wait for the joined tours, whose pictures go to the same folder.
    if (wishes.pictures) WriteContactSheets(entries, wishes.names, wishes.out);

    const std::vector<std::string> lines = report.Finish();
    for (const std::string& line : lines) fmt::print("{}\n", line);
    return lines.empty() ? 0 : 1;
}

}  // namespace

int main(int argc, char** argv) {
    Log::PrintFrom(Log::Level::exception);  // the report has the rest
    // Stays 2 when anything throws, wrong usage included; Exhibit gives 0 for an empty report and
    // 1 otherwise.
    int exitCode = 2;
    try {
        exitCode = Exhibit(ReadWishes({argv + 1, argv + argc}));
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
    }
    // Stands after the catch, so the session also ends when Exhibit has thrown.
    engine::EndSession();
    return exitCode;
}
