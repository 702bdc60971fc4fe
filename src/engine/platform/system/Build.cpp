#include "engine/platform/system/Build.h"

#include <fmt/format.h>
#include <link.h>

#include <span>

namespace engine::Build {
namespace {

/// A note is a head, the name of its author and its content; the last two begin at a multiple of `alignment`.
std::string IdAmongNotes(const unsigned char* notes, size_t size, size_t alignment) {
    const auto aligned = [alignment](size_t offset) { return (offset + alignment - 1) / alignment * alignment; };
    for (size_t at = 0; at + sizeof(ElfW(Nhdr)) <= size;) {
        const auto& head = *reinterpret_cast<const ElfW(Nhdr)*>(notes + at);
        const size_t content = aligned(at + sizeof head + head.n_namesz);
        if (head.n_type == NT_GNU_BUILD_ID)
            return fmt::format("{:02x}", fmt::join(std::span(notes + content, head.n_descsz), ""));
        at = aligned(content + head.n_descsz);
    }
    return "";
}

}  // namespace

std::string Id() {
    dl_phdr_info program{};
    const auto takeFirst = [](dl_phdr_info* loaded, size_t, void* first) {
        *static_cast<dl_phdr_info*>(first) = *loaded;
        return 1;  // the rest are libraries
    };
    dl_iterate_phdr(takeFirst, &program);

    for (const auto& segment : std::span(program.dlpi_phdr, program.dlpi_phnum)) {
        if (segment.p_type != PT_NOTE) continue;
        const auto* notes = reinterpret_cast<const unsigned char*>(program.dlpi_addr + segment.p_vaddr);
        if (std::string id = IdAmongNotes(notes, segment.p_memsz, segment.p_align == 8 ? 8 : 4); !id.empty()) return id;
    }
    return "";
}

}  // namespace engine::Build
