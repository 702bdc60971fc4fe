// One member of the group that a collection panel shows.
#pragma once

#include "panels/collection/inven/UnitKind.h"
#include "storage/tables/Tables.h"

struct InvenData {
    int GetPID() const { return unit->pid; }
    int GetMID() const { return unit->mid; }
    int GetGID() const { return unit->group; }
    int GetGrade() const { return unit->grade; }
    const std::string& GetName() const { return unit->name; }
    const std::string& GetDetailInfo() const { return unit->descShort; }
    const std::string& GetDescGet() const { return unit->descGet; }
    bool IsPlaying() const { return kind.inUse().pid == GetPID(); }
    bool IsReward() const { return unit->isReward; }
    const RowCollection& GetCollectionInfo() const { return *kind.table().GetCollection(GetGID()); }
    int GetCollectionCondition() const { return GetCollectionInfo().cond; }

    const UnitKind& kind;
    UnitKind::Unit unit;
    bool has = false;
    bool isNew = false;
    int collectionLevel = -1;     // the group's members that are owned,
    int collectionMaxLevel = -1;  // and all of them
};
