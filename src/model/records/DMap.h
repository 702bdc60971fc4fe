// Names the map file of a track or of a lobby map; the map loader turns it into a map text.
#pragma once

#include "model/records/Reading.h"

struct DMap {
    explicit DMap(const Dict& json) {
        Reading::Read(json, "id", id);
        Reading::Read(json, "file", file);
        Reading::Read(json, "hash", hash);
    }

    std::string id;    // a decimal number
    std::string file;  // on the download host
    std::string hash;  // that a cached copy must have
};
