/*
 * Checks that preferences survive restarts, damaged files, failing folders and kills. Setters
 * change values in memory, and the frame that follows writes them together into one file. A memory
 * folder counts those writes and can be made to fail, while a disk folder serves the cases that
 * restart or are killed.
 */
#include "engine/platform/DiskFolder.h"
#include "engine/platform/Files.h"
#include "engine/platform/MemoryFolder.h"
#include "engine/platform/Preferences.h"
#include "support/Disasters.h"
#include "support/Testing.h"

using namespace engine;
using namespace engine::Preferences;
using namespace testing;
using namespace std::string_literals;

namespace {

MemoryFolder& UseMemory(std::unique_ptr<MemoryFolder> folder = std::make_unique<MemoryFolder>()) {
    MemoryFolder& used = *folder;
    Files::Use(std::move(folder));
    return used;
}

TEST(Preferences, EveryValueComesBackExactlyAfterARestart) {
    // Holds the file's own separators, a backslash before an n, a zero byte and one that is no
    // valid UTF-8, and serves as key and value alike.
    const std::string awkward = "tab\t line\nend\n \\n \0 \xFF é\\"s;
    RestartOnDisk();
    SetInt("int", INT_MIN);
    SetFloat("float", 1.f / 3);
    SetFloat("huge", -INFINITY);
    SetString(awkward, awkward);
    SetString("", "");
    SetInt("gone", 1);
    // Puts the doomed key into the file first. The Delete after it gets no frame, so the restart
    // itself must bring it to disk.
    RunFrames();
    Delete("gone");

    RestartOnDisk();
    EXPECT_EQ(GetInt("int"), INT_MIN);
    EXPECT_EQ(GetFloat("float"), 1.f / 3);
    EXPECT_EQ(GetFloat("huge"), -INFINITY);
    EXPECT_EQ(GetString(awkward), awkward);
    EXPECT_TRUE(Has(""));
    EXPECT_FALSE(Has("gone"));
    DeleteAll();

    RestartOnDisk();
    EXPECT_FALSE(Has("int"));
    EXPECT_THAT(TakeComplaints(), IsEmpty());
}

TEST(Preferences, AKeyHoldsOneKindAtATime) {
    SetInt("key", 3);
    EXPECT_EQ(GetFloat("key", 9), 9);
    EXPECT_EQ(GetString("key", "other"), "other");
    SetString("key", "3");
    EXPECT_EQ(GetInt("key", 9), 9);
}

TEST(Preferences, AreWrittenOnceInAFrameThatChangedThem) {
    MemoryFolder& folder = UseMemory();
    SetInt("a", 0);
    SetInt("b", 2);
    EXPECT_EQ(folder.writeCount, 0);
    RunFrames(2);
    // The same value again, like the removal of a missing key, is no change and causes no write.
    SetInt("a", 0);
    Delete("never there");
    RunFrames(2);
    EXPECT_EQ(folder.writeCount, 1);
    EXPECT_EQ(Files::Read(FileName), "int\ta\t0\nint\tb\t2\nend\n");
}

TEST(Preferences, ADamagedFileIsKeptAsideAndItsSoundLinesAreSaved) {
    // The cases are a value with a stray letter, zero bytes, a line cut short, a missing end line,
    // two lines run together and a backslash with nothing to escape.
    for (const std::string& damage : {"int\tb\t2x\nend\n"s, "\0\0\0\nend\n"s, "text\tb\tcut sho"s, ""s,
                                      "text\tb\tx int\tc\t3\nend\n"s, "text\tb\t\\\nend\n"s}) {
        SCOPED_TRACE(damage);
        RestartSession();
        Files::Write(FileName, "int\ta\t1\n" + damage);
        EXPECT_EQ(GetInt("a"), 1);
        EXPECT_FALSE(Has("b"));
        RunFrames(2);
        EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("preferences.txt' is damaged")));
        EXPECT_EQ(Files::Read("preferences.txt.damaged"), "int\ta\t1\n" + damage);
        EXPECT_EQ(Files::Read(FileName), "int\ta\t1\nend\n");
    }
}

TEST(Preferences, AFileThatCannotBeReadIsNeverReplaced) {
    struct Unreadable : MemoryFolder {
        std::optional<std::string> Read(const std::string& name) const override {
            throw FileError("read", name, "Input/output error");
        }
    };
    MemoryFolder& folder = UseMemory(std::make_unique<Unreadable>());
    SetInt("a", 1);
    RunFrames(2);
    EXPECT_EQ(GetInt("a"), 1);
    // Writing now would replace values that may still be in the file but were never read.
    EXPECT_EQ(folder.writeCount, 0);
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("Input/output error")));
}

TEST(Preferences, AFullDiskIsReportedOnceAndTheSaveIsMadeUpFor) {
    MemoryFolder& folder = UseMemory();
    folder.failure = "No space left on device";
    for (int frame = 0; frame < 600; ++frame) {
        SetInt("frame", frame);
        RunFrames();
    }
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("No space left on device")));
    // Each of the 600 frames changes a value, yet the tries after a failure are spaced out.
    EXPECT_LE(folder.writeCount, 3);

    folder.failure = "";
    // Nothing is set any more, so the save must be tried again by itself.
    RunSeconds(6);
    EXPECT_THAT(Files::Read(FileName), Optional(HasSubstr("599")));
}

TEST(Preferences, AFolderThatCannotBeMadeIsOneLine) {
    WriteFile(ScratchFolder() / "file", "");
    Files::Use(std::make_unique<DiskFolder>(ScratchFolder() / "file/data"));
    SetInt("a", 1);
    RunSeconds(11);
    RestartSession();
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("file/data/preferences.txt': Not a directory")));
}

TEST(Preferences, KillsLeaveTheValuesOfOneFrame) {
    auto save = [](int number) {
        for (int key = 0; key < 50; ++key) SetInt(std::to_string(key), number);
        RunFrames();
    };
    ExpectSavesSurviveKills(save, [] {
        // Each save gives all 50 keys one number within a frame, so two different numbers mean a
        // half-made save.
        for (int key = 1; key < 50; ++key) EXPECT_EQ(GetInt(std::to_string(key)), GetInt("0"));
        return GetInt("0");
    });
}

}  // namespace
