// What the readers of the game database (Tables.h) share: the borrowed connection, and rows read by their description.
#pragma once

#include "Common.h"
#include "storage/sql/SQLiteManager.h"

#include <map>

class TableReader {
public:
    void InitDBM();
    // Both end the current statement and let go of the manager.
    void Clear();
    void Close() { Clear(); }

protected:
    template <class Row>
    std::vector<Row> ReadAll(const std::string& table, const std::string& orderBy) {
        InitDBM();
        std::vector<Row> rows;
        Ref<SQLiteReader> reader = dbm_->ReadOrderBy(table, Columns<Row>(), " ORDER BY " + orderBy);
        while (reader->Read()) reader->Fill(rows.emplace_back());
        Clear();
        return rows;
    }

    /// False, and `row` stays as it is, when the table has no such row. With `conn`, lets go of the manager afterwards.
    template <class Row>
    bool ReadOne(Row& row, const std::string& table, std::string_view keyColumn, int key, bool conn = true) {
        InitDBM();
        Ref<SQLiteReader> reader = dbm_->Read(table, Columns<Row>(), fmt::format("{}={}", keyColumn, key));
        bool found = reader->Read();
        if (found) reader->Fill(row);
        if (conn) Clear();
        return found;
    }

    /// For a list of records, or of pointers to them.
    static void InjectAll(auto& table, auto& list) {
        for (auto& each : list) {
            if constexpr (requires { *each; }) {
                table.InjectInfo(*each, false);
            } else {
                table.InjectInfo(each, false);
            }
        }
        table.Clear();
    }

private:
    template <class Row>
    static std::string Columns() {
        std::string columns;
        engine::ForEachField<Row>(
            [&](std::string_view name, auto) { (columns += columns.empty() ? "" : ",") += name; });
        return columns;
    }

    Ref<SQLiteManager> dbm_;
};

/// A table that is read whole, once, and kept by a key.
template <class Row, auto key>
class CachedTable : public TableReader {
public:
    /// A key that the table does not hold is named in the log and gives an empty row.
    const Row& GetInfo(int id) const {
        if (const Row* row = Find(id)) return *row;
        Log::Warn("the table {} has no row {}", table_, id);
        return missing_;
    }

protected:
    CachedTable(std::string table, const std::string& keyColumn) : table_(std::move(table)) {
        for (const Row& row : ReadAll<Row>(table_, keyColumn + " ASC")) itemsCache[row.*key] = row;
    }

    const Row* Find(int id) const {
        auto found = itemsCache.find(id);
        return found == itemsCache.end() ? nullptr : &found->second;
    }

    std::map<int, Row> itemsCache;

private:
    std::string table_;
    Row missing_;
};
