#include "storage/sql/SQLiteConnection.h"

#include "storage/PersistentAssetProvider.h"
#include "storage/StreamingAssetUtil.h"

#include <sqlite3.h>

namespace {

// What a statement may do in a database that is not trusted. Time is counted in SQLite's own steps, so that a slow
// machine refuses nothing that a quick one takes: these come to about a second.
constexpr int LongestValue = 1 << 20;  // bytes
constexpr int StepsPerRound = 1000;
constexpr int MostRounds = 20'000;

}  // namespace

SQLiteConnection::SQLiteConnection() : database_(nullptr, sqlite3_close_v2) {}

void SQLiteConnection::Open(const std::string& file) {
    Close();
    Open(file, Zelkin::StreamingAssetUtil::ReadBytes(file, false).value_or(""));
}

void SQLiteConnection::Open(const std::string& file, std::string bytes) {
    Close();
    file_ = file;
    saved_ = std::move(bytes);
    sqlite3* opened = nullptr;
    int result = sqlite3_open(":memory:", &opened);
    database_.reset(opened);
    try {
        Check(result);
        sqlite3_db_config(opened, SQLITE_DBCONFIG_TRUSTED_SCHEMA, 0, nullptr);  // the file may be a download
        LoadSaved();
        // SQLite looks at the file only when it is first asked something.
        Check(sqlite3_exec(opened, "SELECT 1 FROM sqlite_schema", nullptr, nullptr, nullptr));
    } catch (...) {
        Close();
        throw;
    }
}

void SQLiteConnection::OpenUntrusted(const std::string& file, std::string bytes) {
    Open(file, std::move(bytes));
    sqlite3_limit(database_.get(), SQLITE_LIMIT_LENGTH, LongestValue);
    budget_ = std::make_unique<int>();
    const auto isOverdue = [](void* budget) -> int { return --*static_cast<int*>(budget) < 0; };
    sqlite3_progress_handler(database_.get(), StepsPerRound, isOverdue, budget_.get());
    try {
        // Views, triggers and virtual tables have no page of their own. A table could pose as one of the pragmas.
        Require("SELECT 1 FROM sqlite_schema WHERE ifnull(rootpage, 0) = 0 OR name LIKE 'pragma%'", false,
                "it holds more than plain tables");
        Require(
            "SELECT 1 FROM sqlite_schema AS t, pragma_table_xinfo(t.name) AS c "
            "WHERE t.type = 'table' AND (c.hidden OR length(c.dflt_value) > 20)",
            false, "it has a computed column");
        sqlite3_exec(database_.get(), "PRAGMA ignore_check_constraints = ON", nullptr, nullptr, nullptr);
    } catch (...) {
        Close();
        throw;
    }
}

void SQLiteConnection::CheckIntegrity() {
    Require("SELECT 1 FROM pragma_quick_check WHERE quick_check = 'ok'", true, "the database is damaged");
}

void SQLiteConnection::Close() {
    CloseReader();
    database_.reset();
    budget_.reset();
}

Ref<SQLiteReader> SQLiteConnection::Query(const std::string& query) {
    BeginStatement();
    sqlite3_stmt* statement = nullptr;
    Check(sqlite3_prepare_v2(database_.get(), query.c_str(), -1, &statement, nullptr));
    reader_ = std::make_unique<SQLiteReader>(statement, file_);
    if (!statement || !sqlite3_stmt_readonly(statement)) throw SqliteException(file_, "not a query: " + query);
    return reader_.get();
}

void SQLiteConnection::Execute(const std::string& statements) {
    BeginStatement();
    int result = sqlite3_exec(database_.get(), statements.c_str(), nullptr, nullptr, nullptr);
    std::string reason = sqlite3_errmsg(database_.get());
    bool inTransaction = !sqlite3_get_autocommit(database_.get());
    if (!inTransaction) SaveChanges();  // also after an error: the statements before it stand
    if (result != SQLITE_OK) throw SqliteException(file_, reason);
}

void SQLiteConnection::BeginStatement() {
    if (!isOpen()) throw SqliteException("no database is connected");
    CloseReader();
    if (budget_) *budget_ = MostRounds;
}

void SQLiteConnection::Require(const char* query, bool findsRow, const char* complaint) {
    const bool found = Query(query)->Read();
    CloseReader();
    if (found != findsRow) throw SqliteException(file_, complaint);
}

void SQLiteConnection::LoadSaved() {
    auto* bytes = static_cast<unsigned char*>(sqlite3_malloc64(saved_.size() + 1));
    if (!bytes) throw std::bad_alloc();
    std::ranges::copy(saved_, bytes);
    // These two header bytes may ask for a write-ahead log, which a database in memory cannot have.
    if (saved_.size() > 19 && bytes[18] == 2 && bytes[19] == 2) bytes[18] = bytes[19] = 1;
    Check(sqlite3_deserialize(database_.get(), "main", bytes, saved_.size(), saved_.size(),
                              SQLITE_DESERIALIZE_FREEONCLOSE | SQLITE_DESERIALIZE_RESIZEABLE));
}

void SQLiteConnection::SaveChanges() {
    sqlite3_int64 size = 0;
    const unsigned char* memory = sqlite3_serialize(database_.get(), "main", &size, SQLITE_SERIALIZE_NOCOPY);
    std::string_view bytes(reinterpret_cast<const char*>(memory), size);
    if (bytes == saved_) return;
    if (!Zelkin::PersistentAssetProvider::impl().WriteTogether({{file_, bytes}})) {
        LoadSaved();
        throw SqliteException(file_, "the change could not be saved");
    }
    saved_ = bytes;
}

void SQLiteConnection::Check(int result) const {
    if (result != SQLITE_OK) throw SqliteException(file_, sqlite3_errmsg(database_.get()));
}
