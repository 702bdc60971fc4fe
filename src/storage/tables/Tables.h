// The readers of the game database: `TableStage::instance().GetInfo(12)`. `SQLiteManager` has to be connected first.
// What a reader keeps in memory is read at its first use; cars, pets, quests and stages are read a row at a time, and
// a missing one gives a row with the id and defaults. `InjectInfo` copies a row into the client's record.
#pragma once

#include "enginekit/objects/Singleton.h"
#include "storage/tables/Rows.h"
#include "storage/tables/TableReader.h"

#include <ranges>

struct DCar;
struct DPet;
struct DProdCar;
struct DProdPet;
struct DQuest;

/// What cars and pets have in common: their collections, and most of a row.
class UnitTable : public TableReader {
public:
    /// Ascending.
    std::vector<int> GetCollectionIds() const;
    /// Of all cars, or all pets, collection by collection.
    std::vector<int> GetAllIds() const;
    /// Null for a group that the table does not hold.
    const RowCollection* GetCollection(int group) const;
    /// A level above the group's highest counts as the highest; one below its lowest gives null.
    const RowCollectionSkill* GetCollectionSkill(int group, int level) const;

protected:
    /// "Car" or "Pet".
    explicit UnitTable(const std::string& kind);

private:
    std::map<int, RowCollection> collections_;
    std::map<int, std::map<int, RowCollectionSkill>> skills_;  // by group, then by level
};

class TableCar : public UnitTable, public Singleton<TableCar> {
public:
    TableCar() : UnitTable("Car") {}

    RowCar GetInfo(int pid, bool conn = true);

    void InjectInfo(DCar& car, bool conn = true);
    void InjectInfo(DProdCar& product, bool conn = true);
    void InjectInfo(std::ranges::range auto&& list) { InjectAll(*this, list); }
};

class TablePet : public UnitTable, public Singleton<TablePet> {
public:
    TablePet() : UnitTable("Pet") {}

    RowPet GetInfo(int pid, bool conn = true);

    void InjectInfo(DPet& pet, bool conn = true);
    void InjectInfo(DProdPet& product, bool conn = true);
    void InjectInfo(std::ranges::range auto&& list) { InjectAll(*this, list); }
};

template <class Row>
class CardTable : public CachedTable<Row, &RowCard::pid> {
public:
    /// Ascending.
    const std::vector<int>& GetIds() const { return ids_; }
    int count() const { return static_cast<int>(ids_.size()); }

protected:
    explicit CardTable(const std::string& table) : CardTable::CachedTable(table, "pid") {
        for (const auto& [pid, row] : this->itemsCache) ids_.push_back(pid);
    }

private:
    std::vector<int> ids_;
};

struct TableCardCar : CardTable<RowCardCar>, Singleton<TableCardCar> {
    TableCardCar() : CardTable("CarCards") {}
};

struct TableCardPet : CardTable<RowCardPet>, Singleton<TableCardPet> {
    TableCardPet() : CardTable("PetCards") {}
};

struct TableCrazy : CachedTable<RowCrazyChapter, &RowCrazyChapter::id>, Singleton<TableCrazy> {
    TableCrazy() : CachedTable("CrazyChapters", "id") {}

    /// Null for an id that the table does not hold.
    const RowCrazyChapter* GetChapterInfo(int id) const { return Find(id); }
};

struct TableEventType : CachedTable<RowEventType, &RowEventType::id>, Singleton<TableEventType> {
    TableEventType() : CachedTable("EventTypes", "id") {}
};

struct TableRaceLeague : CachedTable<RowRaceLeague, &RowRaceLeague::id>, Singleton<TableRaceLeague> {
    TableRaceLeague() : CachedTable("RaceLeagues", "id") {}
};

struct TableRewardType : CachedTable<RowRewardType, &RowRewardType::id>, Singleton<TableRewardType> {
    TableRewardType() : CachedTable("RewardTypes", "id") {}
};

class TableRaceReward : public TableReader, public Singleton<TableRaceReward> {
public:
    TableRaceReward() : items_(ReadAll<RowRaceReward>("RaceRewards", "id ASC")) {}

    /// The id is the place in the list, from 1. Throws `std::out_of_range` for any other.
    const RowRaceReward& GetInfo(int id) const { return items_.at(size_t(id) - 1); }
    const std::vector<RowRaceReward>& GetInfos() const { return items_; }

private:
    std::vector<RowRaceReward> items_;
};

class TableQuest : public TableReader, public Singleton<TableQuest> {
public:
    RowQuest GetInfo(int id, bool conn = true);
    /// The quests that the game services know too, ladder by ladder.
    std::vector<RowQuest> GetAchievements();

    void InjectInfo(DQuest& quest, bool conn = true);
    void InjectInfo(std::ranges::range auto&& list) { InjectAll(*this, list); }
};

class TableStage : public TableReader, public Singleton<TableStage> {
public:
    RowStage GetInfo(int id);
    RowStageChapter GetChapterInfo(int id);
};
