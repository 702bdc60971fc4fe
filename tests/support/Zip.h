// Archives as a download would bring them.
#pragma once

#include "support/Testing.h"

#include <zip.h>

/// Of files given by name and bytes.
inline std::string Zip(const std::vector<std::pair<std::string, std::string>>& entries) {
    const std::filesystem::path file = ScratchFolder() / "made.zip";
    zip_t* archive = zip_open(file.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    for (const auto& [name, bytes] : entries) {
        auto index = zip_file_add(archive, name.c_str(), zip_source_buffer(archive, bytes.data(), bytes.size(), 0), 0);
        zip_set_file_compression(archive, index, ZIP_CM_DEFLATE, 1);
    }
    zip_close(archive);
    return ReadFile(file);
}
