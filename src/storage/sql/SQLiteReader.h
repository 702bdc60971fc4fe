// The result of a query, one row at a time.
#pragma once

#include "Common.h"
#include "engine/base/Describe.h"
#include "storage/TimeText.h"

#include <memory>
#include <stdexcept>
#include <string>

struct sqlite3_stmt;

struct SqliteException : std::runtime_error {
    using runtime_error::runtime_error;
    SqliteException(const std::string& file, const std::string& reason)
        : runtime_error("database '" + file + "': " + reason) {}
};

class SQLiteReader : public engine::Tracked {
public:
    /// Takes over the statement. The file's name is for messages.
    SQLiteReader(sqlite3_stmt* statement, std::string file);

    /// The value of the statement's n-th "?", from 1. Before the first row is read.
    void Bind(int parameter, int value);

    /// Moves to the next row, the first at first. False at the end.
    bool Read();

    /// Throws when the row has no such column, or when its value is not of the kind. Null is an empty text; a flag is
    /// true for the number 1.
    template <class T>
    T Get(int column) const {
        T value{};
        Take(column, value);
        return value;
    }

    /// The first column goes to the first described field, and so on. Further columns are passed over.
    template <engine::Described Record>
    void Fill(Record& record) const {
        int column = 0;
        engine::ForEachField<Record>([&](std::string_view, auto member) { Take(column++, record.*member); });
    }

private:
    void Take(int column, std::string& value) const;
    void Take(int column, int& value) const;
    void Take(int column, bool& value) const;
    void Take(int column, float& value) const;
    void Take(int column, double& value) const;
    void Take(int column, DateTime& value) const;
    template <class Enumeration>
    requires std::is_enum_v<Enumeration>
    void Take(int column, Enumeration& value) const { value = static_cast<Enumeration>(Get<int>(column)); }

    template <class Number>
    Number Demand(std::optional<Number> parsed, int column) const;

    std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> statement_;
    std::string file_;
    bool ended_ = false;
};
