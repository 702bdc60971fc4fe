// Writes the SQL statements of `SQLiteORM` from a described record type: the class names the table, its fields are the
// columns. A record whose columns are more than plain says so:
//
//     static Attributes ColumnAttributes() { return {{"Id", PrimaryKeyField{}}, {"Name", DefaultValue{"x"}}}; }
//
// No argument can change what a statement does: a field name must be one of the record's, and a value that `Update`
// takes as SQL must be a single literal, such as `Literal` writes. Anything else throws `SqliteException`.
#pragma once

#include "engine/base/Describe.h"
#include "engine/base/Text.h"
#include "storage/TimeText.h"
#include "storage/sql/SQLiteReader.h"

#include <map>
#include <string>
#include <variant>
#include <vector>

namespace Zelkin::SQLite {

enum class ForeignKeyAction { NoAction, Restrict, SetNull, SetDefault, Cascade };

struct PrimaryKeyField {};

struct ForeignKeyField {
    std::string foreignTableName;
    std::string foreignFieldName;
    ForeignKeyAction onDelete = ForeignKeyAction::NoAction;
    ForeignKeyAction onUpdate = ForeignKeyAction::NoAction;
};

struct DefaultValue {
    std::string value;
};

using Attribute = std::variant<PrimaryKeyField, ForeignKeyField, DefaultValue>;
using Attributes = std::multimap<std::string, Attribute, std::less<>>;  // by column

namespace QueryBuilder {

using Cell = std::variant<int, std::string, DateTime, float, double, bool>;

/// The value as SQL: a text or a date in quotes with its own quotes doubled, a flag as 1 or 0.
std::string Literal(const Cell& value);

/// One record, with all that is known of its type. A statement without any column throws `std::out_of_range`.
struct Row {
    std::string table;
    std::vector<std::pair<std::string, Cell>> columns;
    Attributes attributes;

    std::string CreateTable() const;
    std::string Insert(bool databasePicksKey) const;
    std::string Assignments() const;
    /// "name = literal", both checked.
    std::string Equation(const std::string& fieldName, const std::string& literal) const;
};

template <class T>
std::string TableName() {
    std::string name = engine::ClassName(typeid(T));
    return name.substr(name.rfind('.') + 1);
}

template <engine::Described T>
Row GetProperties(const T& item) {
    Row row{TableName<T>()};
    engine::ForEachField<T>([&](std::string_view name, auto member) { row.columns.emplace_back(name, item.*member); });
    if constexpr (requires { T::ColumnAttributes(); }) row.attributes = T::ColumnAttributes();
    return row;
}

template <class T>
std::string CreateTable() {
    return GetProperties(T()).CreateTable();
}

template <class T>
std::string DropTable() {
    return "DROP TABLE " + TableName<T>();
}

/// An integer primary key is left to the database.
template <class T>
std::string Insert(const T& item) {
    return GetProperties(item).Insert(true);
}

/// The records keep their keys.
template <class T>
std::string Insert(const std::vector<T>& items) {
    std::string statements;
    for (const T& item : items) statements += GetProperties(item).Insert(false);
    return statements;
}

template <class T>
std::string Select() {
    return "SELECT * FROM " + TableName<T>();
}

template <class T>
std::string Select(const std::string& fieldName, const Cell& value) {
    return Select<T>() + " WHERE " + GetProperties(T()).Equation(fieldName, Literal(value));
}

template <class T>
std::string Update(const std::string& fieldNameSearch, const std::string& valueSearch,
                   const std::string& fieldNameToUpdate, const std::string& newValue) {
    const Row row = GetProperties(T());
    return "UPDATE " + row.table + " SET " + row.Equation(fieldNameToUpdate, newValue) + " WHERE " +
           row.Equation(fieldNameSearch, valueSearch);
}

/// Sets every column but an integer primary key.
template <class T>
std::string Update(const std::string& fieldNameSearch, const std::string& valueSearch, const T& newItem) {
    const Row row = GetProperties(newItem);
    return "UPDATE " + row.table + " SET " + row.Assignments() + " WHERE " + row.Equation(fieldNameSearch, valueSearch);
}

template <class T>
std::string Delete(const Cell& id) {
    return "DELETE FROM " + TableName<T>() + " WHERE Id  = " + Literal(id);
}

}  // namespace QueryBuilder
}  // namespace Zelkin::SQLite
