/*
 * Keeps digests of the session's files in memory that processes share. WatchedFolder notes what a
 * write or removal is to leave before the disk is touched, and Finish makes that the settled state
 * afterwards. Until then a file may have either content. Check compares the disk with both, and
 * has to wait until the writing process is gone, since the entries are changed without a lock.
 */
#include "driver/monkey/kills/Journal.h"

#include "engine/platform/Files.h"

#include <sys/mman.h>

#include <span>
#include <system_error>

namespace {

constexpr size_t Nothing = 0;

size_t DigestOf(std::string_view bytes) {
    // Never 0, so that even an empty file differs from Nothing: a hash of 6 becomes 7.
    return std::hash<std::string_view>()(bytes) | 1;
}

}  // namespace

class Journal::WatchedFolder : public engine::DiskFolder {
public:
    WatchedFolder(Journal& journal, const std::filesystem::path& place) : DiskFolder(place), journal_(journal) {}

    void Write(std::span<const engine::FileToWrite> files) override {
        for (const engine::FileToWrite& file : files) journal_.Begin(file.name, DigestOf(file.bytes));
        // Raised once all the files are noted and lowered by Finish, so that it spans the write to
        // the disk. Remove does not raise it.
        journal_.isWriting = true;
        DiskFolder::Write(files);
        journal_.Finish();
    }
    void Remove(const std::string& name) override {
        journal_.Begin(name, Nothing);
        DiskFolder::Remove(name);
        journal_.Finish();
    }

private:
    Journal& journal_;
};

Journal& Journal::Share() {
    void* memory = mmap(nullptr, sizeof(Journal), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (memory == MAP_FAILED) throw std::system_error(errno, std::generic_category(), "mmap");
    return *new (memory) Journal();
}

void Journal::Watch(const std::filesystem::path& folder) {
    engine::Files::Use(std::make_unique<WatchedFolder>(*this, folder));
}

void Journal::Check(const std::filesystem::path& folder) {
    const engine::DiskFolder disk(folder);  // finishes or undoes what was cut short
    int old = 0, changed = 0;
    for (File& file : std::span(files_).first(count_)) {
        const std::optional<std::string> bytes = disk.Read(file.name.data());
        const size_t found = bytes ? DigestOf(*bytes) : Nothing;
        if (found != file.now && found != file.next) {
            throw std::runtime_error(fmt::format("'{}' has lost what had been saved", file.name.data()));
        }
        // With now 5 and next 9, finding 9 counts as changed and 5 as old. A file whose two
        // digests are equal tells nothing about the save.
        if (file.now != file.next) ++(found == file.next ? changed : old);
        file.now = file.next = found;
    }
    if (old > 0 && changed > 0) throw std::runtime_error("of the files of one save, only some were replaced");
    isWriting = false;
}

void Journal::Begin(std::string_view name, size_t digest) {
    auto* file = std::ranges::find(files_.data(), files_.data() + count_, name,
                                   [](const File& each) { return std::string_view(each.name.data()); });
    if (file == files_.data() + count_) {
        // A name has at most 119 bytes, so that a zero stays behind it, where the search above
        // stops reading.
        if (count_ == std::ssize(files_) || name.size() >= file->name.size())
            throw std::length_error("the journal is full");
        *file = {};
        std::ranges::copy(name, file->name.begin());
        ++count_;
    }
    file->next = digest;
}

void Journal::Finish() {
    for (File& file : std::span(files_).first(count_)) file.now = file.next;
    isWriting = false;
}
