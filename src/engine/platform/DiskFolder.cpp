#include "engine/platform/DiskFolder.h"

#include "engine/base/Log.h"
#include "engine/platform/MemoryFolder.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <list>
#include <ranges>
#include <set>

namespace engine {
namespace {

namespace fs = std::filesystem;

template <class Result>
Result Checked(Result result) {
    if (result < 0) throw std::system_error(errno, std::generic_category());
    return result;
}

/// Runs `work`, and puts what the system says against it into our words.
template <class Work>
auto Trying(std::string_view deed, const fs::path& path, Work work) {
    try {
        return work();
    } catch (const std::system_error& error) {
        throw FileError(deed, path.native(), error.code().message());
    }
}

}  // namespace

class DiskFolder::OpenFile {
public:
    OpenFile(const fs::path& path, int flags) : descriptor_(Checked(open(path.c_str(), flags | O_CLOEXEC, 0666))) {}
    OpenFile(const OpenFile&) = delete;
    ~OpenFile() { close(descriptor_); }

    std::string ReadAll() {
        std::string bytes(Checked(lseek(descriptor_, 0, SEEK_END)), '\0');
        for (size_t done = 0; done < bytes.size();) {
            ssize_t count = Checked(TEMP_FAILURE_RETRY(pread(descriptor_, &bytes[done], bytes.size() - done, done)));
            if (count == 0) bytes.resize(done);
            done += count;
        }
        return bytes;
    }

    void WriteAll(std::string_view bytes) {
        while (!bytes.empty()) {
            bytes.remove_prefix(Checked(TEMP_FAILURE_RETRY(write(descriptor_, bytes.data(), bytes.size()))));
        }
        // Only a hint: with all files of a write on their way, their syncs share one wait for the disk.
        sync_file_range(descriptor_, 0, 0, SYNC_FILE_RANGE_WRITE);
    }

    void Sync() { Checked(TEMP_FAILURE_RETRY(fsync(descriptor_))); }
    /// For folders: some file systems cannot sync one, and the files are in place all the same.
    void TrySync() { TEMP_FAILURE_RETRY(fsync(descriptor_)); }

    /// Keeps a second copy of the program out until the file is closed. Where locks do not work, we do without.
    void Lock() { TEMP_FAILURE_RETRY(flock(descriptor_, LOCK_EX)); }
    /// The same without waiting; false when another has it.
    bool TryLock() { return flock(descriptor_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK; }

private:
    int descriptor_;
};

std::unique_ptr<Folder> DiskFolder::CopyIntoMemory(const fs::path& place, const std::string& failure) {
    auto copy = std::make_unique<MemoryFolder>();
    std::error_code ignored;
    for (const auto& entry : fs::directory_iterator(place, ignored)) {
        if (!entry.is_regular_file(ignored) || access(entry.path().c_str(), R_OK) != 0) continue;
        const std::string bytes = OpenFile(entry, O_RDONLY).ReadAll();
        const FileToWrite file{entry.path().filename(), bytes};
        copy->Write({&file, 1});
    }
    copy->failure = failure;
    return copy;
}

fs::path DiskFolder::DefaultPlace() {
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && fs::path(data).is_absolute()) return fs::path(data) / "plimbo";
    const char* home = std::getenv("HOME");
    return fs::path(home ? home : ".") / ".local/share/plimbo";
}

std::unique_ptr<Folder> DiskFolder::OrMemory(const fs::path& place) {
    try {
        fs::create_directories(place);
        Checked(access(place.c_str(), R_OK | W_OK | X_OK));
    } catch (const std::system_error& error) {
        Log::Error("nothing of this run will be saved: cannot use the data folder '{}': {}", place.native(),
                   error.code().message());
        return CopyIntoMemory(place, error.code().message());
    }
    auto lock = std::make_shared<OpenFile>(place, O_RDONLY);
    if (!lock->TryLock()) throw InUse(fmt::format("The game is already running: '{}' is in use.", place.native()));
    auto folder = std::make_unique<DiskFolder>(place);
    folder->lock_ = std::move(lock);
    return folder;
}

DiskFolder::DiskFolder(const fs::path& place)
    : root_((fs::absolute(place) / "").lexically_normal().parent_path()),
      first_(root_ / Workshop / "first"),
      rest_(root_ / Workshop / "rest") {
    std::error_code ignored;
    if (!fs::is_directory(rest_, ignored)) return;
    try {
        OpenFile workshop(rest_, O_RDONLY);
        workshop.Lock();
        Settle();
    } catch (const std::system_error& error) {
        Log::Error("cannot clear up an interrupted save in '{}': {}", root(), error.code().message());
    }
}

bool DiskFolder::Exists(const std::string& name) const {
    // A file that we may not look at is an error: taken for missing, it would be replaced by a new one.
    return Trying("look for", root_ / name, [&] { return fs::is_regular_file(root_ / name); });
}

std::optional<std::string> DiskFolder::Read(const std::string& name) const {
    if (!Exists(name)) return std::nullopt;
    return Trying("read", root_ / name, [&] { return OpenFile(root_ / name, O_RDONLY).ReadAll(); });
}

std::vector<std::string> DiskFolder::List(const std::string& folder) const {
    std::vector<std::string> names;
    Trying("list", root_ / folder, [&] {
        if (folder.empty() && !fs::exists(root_)) return;
        for (const auto& entry : fs::directory_iterator(root_ / folder)) {
            if (entry.is_regular_file()) names.push_back(fs::path(folder) / entry.path().filename());
        }
    });
    std::ranges::sort(names);
    return names;
}

void DiskFolder::Write(std::span<const FileToWrite> files) {
    Trying("write", root_ / files.front().name, [&] {
        fs::create_directories(rest_);
        OpenFile workshop(rest_, O_RDONLY);
        workshop.Lock();
        Settle();
        try {
            WriteAside(files);
            fs::rename(first_, root_ / files.front().name);
        } catch (const std::system_error&) {
            Settle();
            throw;
        }
        for (const FileToWrite& file : files.subspan(1)) fs::rename(rest_ / file.name, root_ / file.name);

        std::set<fs::path> folders;
        for (const FileToWrite& file : files) folders.insert((root_ / file.name).parent_path());
        for (const fs::path& folder : folders) OpenFile(folder, O_RDONLY).TrySync();
    });
}

void DiskFolder::Remove(const std::string& name) {
    Trying("remove", root_ / name, [&] { fs::remove(root_ / name); });
}

void DiskFolder::CreateFolder(const std::string& folder) {
    Trying("create", root_ / folder, [&] { fs::create_directories(root_ / folder); });
}

void DiskFolder::WriteAside(std::span<const FileToWrite> files) {
    Checked(access(root_.c_str(), W_OK));
    std::list<OpenFile> written;
    for (const FileToWrite& file : files) {
        // What could stop a later rename has to show now, while the write can still be undone.
        fs::path target = root_ / file.name, aside = written.empty() ? first_ : rest_ / file.name;
        if (file.name.find('/') != file.name.npos) {
            fs::create_directories(target.parent_path());
            fs::create_directories(aside.parent_path());
            Checked(access(target.parent_path().c_str(), W_OK));
        }
        if (fs::is_directory(target)) throw std::system_error(std::make_error_code(std::errc::is_a_directory));
        written.emplace_back(aside, O_WRONLY | O_CREAT | O_TRUNC).WriteAll(file.bytes);
    }
    for (OpenFile& file : written) file.Sync();
}

void DiskFolder::Settle() {
    bool undo = fs::exists(first_);
    std::vector<fs::path> waiting(fs::recursive_directory_iterator(rest_), {});
    for (const fs::path& aside : waiting | std::views::reverse) {  // a folder after what is in it
        if (undo || fs::is_directory(aside)) {
            fs::remove(aside);
        } else {
            fs::rename(aside, root_ / aside.lexically_relative(rest_));
        }
    }
    if (undo) fs::remove(first_);  // last of all: without it, what is left would count as written
}

}  // namespace engine
