#include "storage/tables/Tables.h"

#include "core/text/stringExtensions.h"
#include "engine/base/Text.h"
#include "model/records/DProd.h"
#include "model/records/DQuest.h"

namespace {

void Localize(std::same_as<std::string> auto&... texts) {
    ((texts = Localization2::Get(texts)), ...);
}

void Resolve(RowUnit& row) {
    Localize(row.name, row.descLong, row.descShort, row.descGet);
}

void Copy(const RowUnit& row, DUnit& unit) {
    unit.mid = row.mid;
    unit.grade = row.grade;
    unit.group = row.group;
    unit.order = row.order;
    unit.isReward = row.isReward;
    unit.name = row.name;
    unit.descLong = row.descLong;
    unit.descShort = row.descShort;
    unit.descGet = row.descGet;
}

}  // namespace

UnitTable::UnitTable(const std::string& kind) {
    for (RowCollection& row : ReadAll<RowCollection>(kind + "Collections", "group_id ASC")) {
        row.units = stringExtensions::ToIntArray(row.unitsText);
        collections_[row.group] = row;
    }
    for (const auto& row : ReadAll<RowCollectionSkill>(kind + "CollectionSkills", "group_id ASC, level ASC")) {
        skills_[row.group][row.level] = row;
    }
}

std::vector<int> UnitTable::GetCollectionIds() const {
    auto groups = std::views::keys(collections_);
    return {groups.begin(), groups.end()};
}

std::vector<int> UnitTable::GetAllIds() const {
    std::vector<int> ids;
    for (const auto& [group, collection] : collections_) std::ranges::copy(collection.units, std::back_inserter(ids));
    return ids;
}

const RowCollection* UnitTable::GetCollection(int group) const {
    return collections_.contains(group) ? &collections_.at(group) : nullptr;
}

const RowCollectionSkill* UnitTable::GetCollectionSkill(int group, int level) const {
    if (!skills_.contains(group)) return nullptr;
    const auto& levels = skills_.at(group);
    auto found = levels.find(std::min(level, levels.rbegin()->first));
    return found == levels.end() ? nullptr : &found->second;
}

RowCar TableCar::GetInfo(int pid, bool conn) {
    RowCar row{{.pid = pid}};
    if (!ReadOne(row, "Cars", "pid", pid, conn)) return row;
    Resolve(row);
    row.scoreItemId = row.mid;
    return row;
}

void TableCar::InjectInfo(DCar& car, bool conn) {
    RowCar row = GetInfo(car.pid, conn);
    Copy(row, car);
    car.abIcon = row.abIcon;
    car.scoreItemId = row.scoreItemId;
}

void TableCar::InjectInfo(DProdCar& product, bool conn) {
    InjectInfo(product.card, conn);
}

RowPet TablePet::GetInfo(int pid, bool conn) {
    RowPet row{{.pid = pid}};
    if (ReadOne(row, "Pets", "pid", pid, conn)) Resolve(row);
    return row;
}

void TablePet::InjectInfo(DPet& pet, bool conn) {
    Copy(GetInfo(pet.pid, conn), pet);
}

void TablePet::InjectInfo(DProdPet& product, bool conn) {
    InjectInfo(product.card, conn);
}

RowQuest TableQuest::GetInfo(int id, bool conn) {
    RowQuest row{.id = id};
    if (ReadOne(row, "Quests", "id", id, conn)) Localize(row.name);
    return row;
}

std::vector<RowQuest> TableQuest::GetAchievements() {
    std::vector<RowQuest> rows = ReadAll<RowQuest>("Quests", "quest_type, order_key");
    std::erase_if(rows, [](const RowQuest& row) { return row.qid.empty(); });
    for (RowQuest& row : rows) Localize(row.name);
    return rows;
}

void TableQuest::InjectInfo(DQuest& quest, bool conn) {
    RowQuest row = GetInfo(quest.id, conn);
    quest.questType = row.questType;
    quest.order = row.order;
    quest.name = row.name;
    quest.reward = DReward(static_cast<TYPE_REWARD>(row.rewardType), row.rewardParam, row.rewardAmount);
    quest.qid = row.qid;
}

RowStage TableStage::GetInfo(int id) {
    RowStage row{.id = id};
    if (ReadOne(row, "Stages", "id", id)) Localize(row.desc, row.descMission);
    RowStageChapter chapter = GetChapterInfo(row.chapterNo);
    row.chapterName = chapter.chapterName;
    row.chapterDesc = Localization2::Get(chapter.chapterDesc);
    return row;
}

RowStageChapter TableStage::GetChapterInfo(int id) {
    RowStageChapter row{.id = id};
    if (!ReadOne(row, "Chapters", "id", id)) return row;
    Localize(row.chapterName);
    row.bundle = engine::ParseInt(row.chapterDesc).value_or(0);
    return row;
}
