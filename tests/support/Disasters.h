// What can happen to a save: the program is killed, or the disk is full.
#pragma once

#include <sys/resource.h>

#include <functional>

/// Ends the session and begins one whose writable folder is the scratch folder.
void RestartOnDisk();

/// Again and again: a child process calls `save` with rising numbers until it is killed at some moment; then `load`
/// must give the number of the last save that finished, or of the one that was running. Both run in fresh sessions on
/// disk.
void ExpectSavesSurviveKills(const std::function<void(int number)>& save, const std::function<int()>& load);

/// While it lasts, no file can grow beyond so many bytes.
class FullDisk {
public:
    explicit FullDisk(rlim_t bytes);
    ~FullDisk();

private:
    rlimit before_;
};
