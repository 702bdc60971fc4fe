// A writable folder that lasts as long as the session: the default, for tests and runs that should leave no trace.
#pragma once

#include "engine/platform/Folder.h"

#include <map>
#include <set>

namespace engine {

class MemoryFolder : public Folder {
public:
    std::string root() const override { return "/memory"; }

    bool Exists(const std::string& name) const override { return files_.contains(name); }
    std::optional<std::string> Read(const std::string& name) const override;
    std::vector<std::string> List(const std::string& folder) const override;

    void Write(std::span<const FileToWrite> files) override;
    void Remove(const std::string& name) override;
    void CreateFolder(const std::string& folder) override;

    std::string failure;  // while this is not empty, every change fails with it as the reason
    int writeCount = 0;   // calls of `Write`, failed ones too

private:
    void FailIfAsked(std::string_view deed, const std::string& name) const;

    std::map<std::string, std::string> files_;
    std::set<std::string> folders_{""};
};

}  // namespace engine
