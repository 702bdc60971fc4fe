/*
 * Checks reading, writing and listing named files, first with the same cases on the memory folder
 * and the disk folder, then with cases for the disk alone. The disk cases stage trouble, such as a
 * full disk, a write cut off halfway or kills during saving. Several then restart on the same disk
 * folder, because that is when the leftovers of a write are undone or finished. A replaced fsync
 * tells a test through a shared hook what is being synced.
 */
#include "engine/platform/DiskFolder.h"
#include "engine/platform/Files.h"
#include "support/Disasters.h"
#include "support/Testing.h"

#include <sys/syscall.h>
#include <unistd.h>

using namespace engine;
using namespace testing;
using namespace std::string_literals;

namespace {

std::function<void(const std::filesystem::path&)> onSync;

}  // namespace

// In place of the C library's, so that a test sees what is synced and when.
extern "C" int fsync(int descriptor) {
    // The entry in /proc/self/fd is a link to the open file, which turns the bare descriptor into
    // a path.
    if (onSync) onSync(std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(descriptor)));
    // Goes to the kernel directly, as a call to fsync here would call this function again.
    return static_cast<int>(syscall(SYS_fsync, descriptor));
}

namespace {

struct EitherFolder : TestWithParam<std::string> {
    void SetUp() override {
        if (GetParam() == "disk") Files::Use(std::make_unique<DiskFolder>(ScratchFolder() / "not/yet/there/"));
    }
};

INSTANTIATE_TEST_SUITE_P(Files, EitherFolder, Values("memory", "disk"), [](const auto& info) { return info.param; });

TEST_P(EitherFolder, KeepsWholeFilesByName) {
    EXPECT_EQ(Files::Read("a"), std::nullopt);
    EXPECT_THAT(Files::List(""), IsEmpty());
    Files::Write("a", "a longer text");
    // Shorter than the text before it, so a remainder of the old file would show, and the zero
    // byte must not end it.
    Files::WriteTogether({{"a", "x\0y"s}, {"maps/1", ""}, {"maps/deep/2", "two"}});

    EXPECT_EQ(Files::Read("a"), "x\0y"s);
    EXPECT_EQ(Files::Read("./maps//1"), "");
    EXPECT_EQ(Files::Read(Files::FullPath("maps/deep/2")), "two");
    EXPECT_THAT(Files::List(""), ElementsAre("a"));
    EXPECT_THAT(Files::List("maps/"), ElementsAre("maps/1"));
    EXPECT_FALSE(Files::Exists("maps"));

    Files::Remove("a");
    Files::Remove("a");
    EXPECT_FALSE(Files::Exists("a"));
    EXPECT_THROW(Files::List("empty"), FileError);
    Files::CreateFolder("empty/inner");
    EXPECT_THAT(Files::List("empty"), IsEmpty());
}

TEST_P(EitherFolder, NoNameLeadsOutside) {
    std::string root = Files::FullPath("");
    // The root with "2/x" added starts with the root's own text but names a neighbouring folder,
    // and the zero byte after the two dots would end the name for C functions. The folder .saving
    // is kept for unfinished writes.
    for (const std::string& name :
         {"../x"s, "a/../../x"s, "/x"s, root + "2/x", root + "/../x", "..\0"s, ".saving/first"s}) {
        EXPECT_FALSE(Files::StaysInside(name)) << name;
        EXPECT_THROW(Files::Write(name, "x"), FileError) << name;
        EXPECT_THROW(Files::Read(name), FileError) << name;
        EXPECT_THROW(Files::Remove(name), FileError) << name;
    }
    EXPECT_TRUE(Files::StaysInside("..x/y.."));
}

TEST_P(EitherFolder, OneBadNameStopsTheWholeWriteAndNoLaterOne) {
    Files::WriteTogether({{"a", "old"}, {"folder/b", "old"}});
    for (std::vector<FileToWrite> others : std::vector<std::vector<FileToWrite>>{{{"folder", "new"}},
                                                                                 {{"../b", "new"}},
                                                                                 {{"b", "new"}, {"./b", "new"}},
                                                                                 {{"folder/b/c", "new"}},
                                                                                 {{"x", "new"}, {"x/y", "new"}},
                                                                                 {{"x/y", "new"}, {"x", "new"}},
                                                                                 {{"new/c", "new"}, {"a/b", "new"}}}) {
        // A good file goes first, so the bad one must be found before anything is replaced.
        others.insert(others.begin(), {"a", "new"});
        EXPECT_THROW(Files::WriteTogether(others), FileError) << others[1].name;
        EXPECT_EQ(Files::Read("a"), "old");
    }
    Files::Write("a", "new");
    EXPECT_THAT(Files::List(""), ElementsAre("a"));
}

TEST_P(EitherFolder, DamagedFilesAreKeptOnceEach) {
    Files::Write("a", "one");
    EXPECT_EQ(Files::KeepAside("a"), "a.damaged");
    EXPECT_EQ(Files::KeepAside("a"), "a.damaged");
    Files::Write("a", "two");
    // New content gets a new name, since the first kept copy must not be overwritten.
    EXPECT_EQ(Files::Read(Files::KeepAside("a")), "two");
    EXPECT_EQ(Files::Read("a.damaged"), "one");
}

TEST(DiskFolder, LiesWhereTheDesktopKeepsData) {
    // Runs in a child process, so the changed environment does not reach other tests. An empty
    // XDG_DATA_HOME counts as unset and leads to the place under HOME.
    EXPECT_EXIT(
        {
            setenv("HOME", "/home/pat", 1);
            setenv("XDG_DATA_HOME", "/data", 1);
            bool right = DiskFolder::DefaultPlace() == "/data/plimbo";
            setenv("XDG_DATA_HOME", "", 1);
            _exit(right && DiskFolder::DefaultPlace() == "/home/pat/.local/share/plimbo" ? 0 : 1);
        },
        ExitedWithCode(0), "");
}

TEST(DiskFolder, InAPlaceThatIsNotOursEveryWriteFails) {
    WriteFile(ScratchFolder() / "file", "");
    Files::Use(DiskFolder::OrMemory(ScratchFolder() / "file/plimbo"));
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("nothing of this run will be saved")));
    EXPECT_THROW(Files::Write("a", "1"), FileError);
}

TEST(DiskFolder, IsSyncedOnceTheNewFilesAreInPlace) {
    RestartOnDisk();
    std::map<std::string, std::string> synced;  // what the files held when a folder was synced
    // Each later sync of a folder replaces its entry, so the last one counts, and by then both
    // files must hold their new text.
    onSync = [&](const std::filesystem::path& path) {
        if (is_directory(path))
            synced[path.filename()] = Files::Read("a").value_or("") + Files::Read("maps/b").value_or("");
    };
    Files::WriteTogether({{"a", "1"}, {"maps/b", "2"}});
    // The hook refers to locals of this test and must not outlive them.
    onSync = nullptr;
    EXPECT_THAT(synced, ElementsAre(Pair("maps", "12"), Pair("scratch", "12")));
}

TEST(DiskFolder, AFullDiskKeepsAllTheOldFilesAndLeavesNoScraps) {
    RestartOnDisk();
    Files::WriteTogether({{"a", "old"}, {"b", "old"}});
    std::string large(5000, 'x');
    auto write = [&] {
        // The new a fits the limit and b does not, so it is the second file that fails. The limit
        // ends with this scope.
        FullDisk full(1000);
        Files::WriteTogether({{"a", "new"}, {"b", large}});
    };
    EXPECT_THAT(write, ThrowsMessage<FileError>(AllOf(HasSubstr(Files::FullPath("a")), HasSubstr("File too large"))));
    EXPECT_FALSE(exists(ScratchFolder() / ".saving/rest/b"));
    RestartOnDisk();
    EXPECT_EQ(Files::Read("a"), "old");
    EXPECT_EQ(Files::Read("b"), "old");
}

TEST(DiskFolder, AnInterruptedWriteIsUndoneBeforeItsFirstRenameAndFinishedAfterIt) {
    for (bool firstIsAside : {true, false}) {
        WriteFile(ScratchFolder() / "maps/b", "old");
        WriteFile(ScratchFolder() / ".saving/rest/maps/b", "new");
        // While .saving/first exists no file has been renamed, so the write is undone; once it is
        // gone the rest is finished.
        if (firstIsAside) WriteFile(ScratchFolder() / ".saving/first", "new");
        RestartOnDisk();
        // Recovery must give the same result when it is run again.
        RestartOnDisk();
        EXPECT_EQ(Files::Read("maps/b"), firstIsAside ? "old" : "new");
    }
}

TEST(DiskFolder, KillsLeaveFilesWholeAndOfOneSave) {
    // The length changes with the number, 9 giving 22,000 spaces, so a mix of two saves differs in
    // more than its first digits.
    auto content = [](int number) { return std::to_string(number) + std::string(20'000 + number % 7 * 1000, ' '); };
    for (std::vector<std::string> names : {std::vector{"a"s}, std::vector{"a"s, "b"s, "deep/c"s, "d"s}}) {
        auto save = [&](int number) {
            std::string bytes = content(number);
            std::vector<FileToWrite> files;
            for (const std::string& name : names) files.push_back({name, bytes});
            Files::WriteTogether(files);
        };
        ExpectSavesSurviveKills(save, [&] {
            int number = std::stoi(Files::Read("a").value());
            for (const std::string& name : names) EXPECT_TRUE(Files::Read(name) == content(number)) << name;
            return number;
        });
    }
}

}  // namespace
