// Writes a snapshot back to the device in two steps, so that a damaged one changes nothing: every item is decoded and
// checked first.
#pragma once

#include "storage/SnapshotItem.h"

#include <functional>
#include <map>

namespace Zelkin {

class SnapshotRestore {
public:
    /// Throws when the item is damaged.
    void Add(const SnapshotItem& item);
    /// The files together, then the preferences. False, with nothing changed, when the files cannot be written.
    bool CarryOut();

private:
    template <class T>
    void AddPreference(const SnapshotItem& item, auto set);
    template <class T>
    void AddScalar(const SnapshotItem& item, auto setGuarded, auto setPlain);
    void AddFile(const SnapshotItem& item);

    std::vector<std::function<void()>> preferences_;
    std::map<std::string, std::string> files_;  // bytes by full path
};

}  // namespace Zelkin
