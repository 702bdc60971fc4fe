/*
 * Passes reads and writes by name to the session's one folder. `Use` replaces that folder and
 * copies nothing over, so it has to come before the reads it should serve.
 */
#include "engine/platform/services/Cloud.h"

#include "engine/base/Session.h"
#include "engine/platform/MemoryFolder.h"

namespace engine::Cloud {
namespace {

struct Chosen {
    std::unique_ptr<Folder> folder = std::make_unique<MemoryFolder>();
};

}  // namespace

void Use(std::unique_ptr<Folder> folder) {
    PerSession<Chosen>().folder = std::move(folder);
}

std::string Read(const std::string& name) {
    // A caller cannot tell a missing file from an empty one.
    return PerSession<Chosen>().folder->Read(name).value_or("");
}

void Write(const std::string& name, std::string_view bytes) {
    const FileToWrite file[] = {{name, bytes}};
    PerSession<Chosen>().folder->Write(file);
}

}  // namespace engine::Cloud
