// What stands behind the writable folder (Files.h). Names that arrive here are relative, tidy and stay inside.
#pragma once

#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Says what could not be done to which file, and why.
struct FileError : std::runtime_error {
    FileError(std::string_view deed, std::string_view path, std::string_view reason);
};

/// The bytes are only looked at, so they must outlive the write.
struct FileToWrite {
    std::string name;
    std::string_view bytes;
};

class Folder {
public:
    /// A sub-folder that back ends keep for writes in progress. No name leads into it.
    static constexpr std::string_view Workshop = ".saving";

    virtual ~Folder() = default;

    /// Absolute, without a closing "/".
    virtual std::string root() const = 0;

    virtual bool Exists(const std::string& name) const = 0;
    virtual std::optional<std::string> Read(const std::string& name) const = 0;
    virtual std::vector<std::string> List(const std::string& folder) const = 0;

    /// One file or more, each named once; all of them or none.
    virtual void Write(std::span<const FileToWrite> files) = 0;
    virtual void Remove(const std::string& name) = 0;
    virtual void CreateFolder(const std::string& folder) = 0;
};

}  // namespace engine
