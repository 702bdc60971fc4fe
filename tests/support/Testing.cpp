/*
 * Runs engine frames for tests and keeps what a session shares: a folder named after the process
 * and a list of complaints. BeginTestSession lays the folder's package part over the content and
 * hooks the log; RestartSession ends the engine session and goes through the same beginning again.
 * EndTestSession ends the session, deletes the folder and turns exceptions still in the list into
 * test failures.
 */
#include "support/Testing.h"

#include "engine/Frame.h"
#include "engine/assets/Package.h"
#include "engine/base/Log.h"
#include "engine/time/Time.h"
#include "support/TestedLayer.h"

#include <unistd.h>

#include <fstream>
#include <mutex>
#include <sstream>

using namespace engine;
namespace fs = std::filesystem;

namespace {

using Complaints = std::vector<std::pair<Log::Level, std::string>>;

std::mutex complaintsMutex;  // any thread may complain
Complaints complaints;

Complaints TakeAll() {
    std::lock_guard lock(complaintsMutex);
    // Swapping under the lock hands a complaint out once, even while another thread is adding one.
    return std::exchange(complaints, {});
}

fs::path TestFolder() {
    // The process id keeps two test programs that run at the same time out of each other's files.
    static const fs::path folder = fs::temp_directory_path() / ("plimbo-test-" + std::to_string(getpid()));
    return folder;
}

}  // namespace

void RunFrames(int count) {
    for (int frame = 0; frame < count; ++frame) RunFrame();
}

void RunSeconds(double seconds) {
    // The microsecond absorbs rounding: sixty steps of 1/60 may sum to just under 1, which would
    // cost a sixty-first frame.
    double end = Time::Now(Clock::real) + seconds - 1e-6;
    while (Time::Now(Clock::real) < end) RunFrame();
}

std::vector<std::string> TakeComplaints() {
    std::vector<std::string> lines;
    for (auto& [level, line] : TakeAll()) lines.push_back(line);
    return lines;
}

fs::path ScratchFolder() {
    fs::create_directories(TestFolder() / "scratch");
    return TestFolder() / "scratch";
}

void WriteFile(const fs::path& path, std::string_view bytes) {
    fs::create_directories(path.parent_path());
    std::ofstream(path, std::ios::binary) << bytes;
}

std::string ReadFile(const fs::path& path) {
    std::ostringstream bytes;
    bytes << std::ifstream(path, std::ios::binary).rdbuf();
    return bytes.str();
}

void PutContent(const std::string& name, std::string_view bytes) {
    WriteFile(TestFolder() / "package" / name, bytes);
}

void RestartSession() {
    EndSession();
    BeginTestSession();
}

void BeginTestSession() {
    PrepareTestedLayer();
    Package::AddFolder(TestFolder() / "package");
    Log::AddHook([](Log::Level level, const std::string& line) {
        if (level == Log::Level::info) return;
        std::lock_guard lock(complaintsMutex);
        complaints.emplace_back(level, line);
    });
}

void EndTestSession() {
    EndSession();
    fs::remove_all(TestFolder());
    // Taking the list also empties it for the next test.
    for (const auto& [level, line] : TakeAll()) {
        if (level == Log::Level::exception) ADD_FAILURE() << "the engine caught an exception: " << line;
    }
}
