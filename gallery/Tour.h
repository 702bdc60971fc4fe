// One account's walk, in one language, to every entry that is wanted. Entries form a tree by their `from`; each is
// reached on a branch of the game as it stood at the entry before.
#pragma once

#include "Common.h"
#include "Entry.h"
#include "Report.h"

#include <optional>

struct Tour {
    void Run();

    const std::vector<Entry>& entries;
    const std::vector<std::string>& wanted;  // see `Entry::isAmong`
    std::string account, language;
    std::optional<std::filesystem::path> pictures;
    Report& report;

private:
    bool LeadsToWanted(const Entry& entry) const;
    void VisitAllFrom(const std::string& name);
    void Visit(const Entry& entry);
    void Examine(const Entry& entry, Ref<Object> panel);
    void TakePicture(const Entry& entry) const;
    void CheckCalls(Object& panel);
    void CheckClosing(const Entry& entry, Ref<Object> panel);
    bool Closes(Ref<Object> panel, double seconds, const std::function<void()>& deed);
};
