// What most tests need: frames, the log, a scratch folder and content of their own.
#pragma once

#include "support/Printing.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <string>
#include <vector>

void RunFrames(int count = 1);
/// Of real time.
void RunSeconds(double seconds);

/// The warnings, errors and exceptions logged since the last call. A test fails on an exception it has not taken.
std::vector<std::string> TakeComplaints();

/// Empty when the test begins, gone when it ends.
std::filesystem::path ScratchFolder();
void WriteFile(const std::filesystem::path& path, std::string_view bytes);
std::string ReadFile(const std::filesystem::path& path);

/// Lays a file over the packaged folder: `PutContent("templates/Box.yaml", "...")`.
void PutContent(const std::string& name, std::string_view bytes);

/// Ends the session and begins the next, as a restart of the program would. The scratch folder stays.
void RestartSession();

void BeginTestSession();
void EndTestSession();
