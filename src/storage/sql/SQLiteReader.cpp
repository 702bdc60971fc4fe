#include "storage/sql/SQLiteReader.h"

#include "engine/base/Text.h"

#include <sqlite3.h>

SQLiteReader::SQLiteReader(sqlite3_stmt* statement, std::string file)
    : statement_(statement, sqlite3_finalize), file_(std::move(file)) {}

void SQLiteReader::Bind(int parameter, int value) {
    int result = sqlite3_bind_int(statement_.get(), parameter, value);
    if (result != SQLITE_OK) throw SqliteException(file_, sqlite3_errstr(result));
}

bool SQLiteReader::Read() {
    if (ended_) return false;  // SQLite would begin again
    int result = sqlite3_step(statement_.get());
    ended_ = result != SQLITE_ROW;
    if (ended_ && result != SQLITE_DONE) throw SqliteException(file_, sqlite3_errstr(result));
    return !ended_;
}

template <class Number>
Number SQLiteReader::Demand(std::optional<Number> parsed, int column) const {
    if (parsed) return *parsed;
    throw SqliteException(file_, fmt::format("'{}' does not fit column '{}'", Get<std::string>(column),
                                             sqlite3_column_name(statement_.get(), column)));
}

void SQLiteReader::Take(int column, std::string& value) const {
    if (column < 0 || column >= sqlite3_data_count(statement_.get())) {
        throw SqliteException(file_, fmt::format("no column {} in: {}", column, sqlite3_sql(statement_.get())));
    }
    auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement_.get(), column));
    value.assign(text ? text : "", sqlite3_column_bytes(statement_.get(), column));
}

void SQLiteReader::Take(int column, int& value) const {
    value = Demand(engine::ParseInt(Get<std::string>(column)), column);
}

void SQLiteReader::Take(int column, bool& value) const {
    value = Get<int>(column) == 1;
}

void SQLiteReader::Take(int column, float& value) const {
    value = static_cast<float>(Get<double>(column));
}

void SQLiteReader::Take(int column, double& value) const {
    bool isFloat = sqlite3_column_type(statement_.get(), column) == SQLITE_FLOAT;  // its text would lose digits
    value = isFloat ? sqlite3_column_double(statement_.get(), column)
                    : Demand(engine::ParseDouble(Get<std::string>(column)), column);
}

void SQLiteReader::Take(int column, DateTime& value) const {
    value = Demand(TimeText::ParseDateTime(Get<std::string>(column)), column);
}
