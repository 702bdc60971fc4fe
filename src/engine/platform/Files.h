// The writable folder: whole files by name. A name is relative ("maps/1.txt") or a full path inside the folder; one
// that leads out of it is refused. Whatever fails throws `FileError` and leaves the old files as they were.
#pragma once

#include "engine/platform/Folder.h"

#include <memory>

namespace engine::Files {

/// Before anything is read, preferences included. Without it the files live in a `MemoryFolder`.
void Use(std::unique_ptr<Folder> folder);

/// Whether the other operations accept the name.
bool StaysInside(std::string_view name);
/// For showing, and for handing back as a name. Do not open it: the folder may be in memory.
std::string FullPath(std::string_view name);

/// True for files only.
bool Exists(std::string_view name);
/// None when there is no such file.
std::optional<std::string> Read(std::string_view name);
/// The relative names of the files directly inside a folder, sorted; "" is the top.
std::vector<std::string> List(std::string_view folder);

/// Makes the folders on the way.
void Write(std::string_view name, std::string_view bytes);
/// All of the files or none of them, even if the program is killed.
void WriteTogether(std::vector<FileToWrite> files);
/// Copies a damaged file to "<name>.damaged", with a number when that is taken, and gives the copy's name.
std::string KeepAside(std::string_view name);

/// Nothing when there is no such file.
void Remove(std::string_view name);
void CreateFolder(std::string_view folder);

}  // namespace engine::Files
