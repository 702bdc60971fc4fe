#include "storage/sql/QueryBuilder.h"

#include <fmt/format.h>
#include <sqlite3.h>

#include <cmath>
#include <ranges>

namespace Zelkin::SQLite::QueryBuilder {
namespace {

// In the order of `Cell` and of `ForeignKeyAction`.
constexpr std::array types{"INTEGER", "TEXT", "TEXT", "FLOAT", "DOUBLE", "BOOLEAN"};
constexpr std::array actoinConverter{"NO ACTION", "RESTRICT", "SET NULL", "SET DEFAULT", "CASCADE"};

std::string Text(const std::string& text) {
    return fmt::format("'{}'", fmt::join(engine::Split(text, "'"), "''"));
}

std::string Text(const DateTime& date) {
    return Text(TimeText::Print(date));
}

std::string Text(bool flag) {
    return flag ? "1" : "0";
}

// SQL would take "inf" and "nan" for names. As texts they come back the same.
std::string Text(auto number) {
    return std::isfinite(number) ? fmt::format("{}", number) : fmt::format("'{}'", number);
}

bool IsSameWord(const std::string& a, const std::string& b) {
    return a.size() == b.size() && sqlite3_stricmp(a.c_str(), b.c_str()) == 0;
}

/// In quotes, with none inside but doubled ones.
bool IsTextLiteral(std::string_view sql) {
    if (sql.size() < 2 || !sql.starts_with('\'') || !sql.ends_with('\'')) return false;
    const auto hasQuote = [](const std::string& piece) { return piece.find('\'') != piece.npos; };
    return std::ranges::none_of(engine::Split(sql.substr(1, sql.size() - 2), "''"), hasQuote);
}

bool IsLiteral(const std::string& sql) {
    const bool isNumber = sql.find_first_not_of("0123456789+-.eE") == sql.npos && engine::ParseDouble(sql);
    return isNumber || IsTextLiteral(sql) || IsSameWord(sql, "null") || IsSameWord(sql, "true") ||
           IsSameWord(sql, "false");
}

std::string JoinColumns(const std::vector<std::string>& columns, std::string_view separator) {
    if (columns.empty()) throw std::out_of_range("the record has no column to write");
    return fmt::format("{}", fmt::join(columns, separator));
}

auto AttributesOf(const Row& row, const std::string& column) {
    auto [first, last] = row.attributes.equal_range(column);
    return std::ranges::subrange(first, last) | std::views::values;
}

bool IsIntegerKey(const Row& row, const std::string& column, const Cell& value) {
    auto isPrimary = [](const Attribute& attribute) { return std::holds_alternative<PrimaryKeyField>(attribute); };
    return std::holds_alternative<int>(value) && std::ranges::any_of(AttributesOf(row, column), isPrimary);
}

std::string ForeignKeyClause(const std::string& column, const ForeignKeyField& key) {
    return fmt::format("FOREIGN KEY ({}) REFERENCES {}({}) ON DELETE {} ON UPDATE {}", column, key.foreignTableName,
                       key.foreignFieldName, actoinConverter.at(static_cast<int>(key.onDelete)),
                       actoinConverter.at(static_cast<int>(key.onUpdate)));
}

}  // namespace

std::string Literal(const Cell& value) {
    return std::visit([](const auto& held) { return Text(held); }, value);
}

std::string Row::CreateTable() const {
    std::vector<std::string> lines, foreignKeys;
    for (const auto& [name, value] : columns) {
        std::string_view type = types[value.index()];
        std::string& line = lines.emplace_back(fmt::format("{} {} ", name, type));
        for (const Attribute& attribute : AttributesOf(*this, name)) {
            if (auto* key = std::get_if<ForeignKeyField>(&attribute)) {
                foreignKeys.push_back(ForeignKeyClause(name, *key));
            } else if (auto* preset = std::get_if<DefaultValue>(&attribute)) {
                line += "DEFAULT " + (type == "TEXT" ? Text(preset->value) : preset->value);
            } else {
                line += line.ends_with(' ') ? "PRIMARY KEY NOT NULL " : " PRIMARY KEY NOT NULL ";
            }
        }
    }
    lines.insert(lines.end(), foreignKeys.begin(), foreignKeys.end());
    return fmt::format("CREATE TABLE {} (\n{});", table, JoinColumns(lines, ",\n"));
}

std::string Row::Insert(bool databasePicksKey) const {
    std::vector<std::string> values;
    for (const auto& [name, value] : columns) {
        values.push_back(IsIntegerKey(*this, name, value) && databasePicksKey ? "null" : Literal(value));
    }
    return fmt::format("INSERT INTO {} VALUES ({});", table, JoinColumns(values, ", "));
}

std::string Row::Assignments() const {
    std::vector<std::string> assignments;
    for (const auto& [name, value] : columns) {
        if (!IsIntegerKey(*this, name, value)) assignments.push_back(name + " = " + Literal(value));
    }
    return JoinColumns(assignments, ", ");
}

std::string Row::Equation(const std::string& fieldName, const std::string& literal) const {
    const auto isMeant = [&](const auto& column) { return IsSameWord(column.first, fieldName); };
    if (std::ranges::none_of(columns, isMeant)) throw SqliteException("no such column: " + fieldName);
    if (!IsLiteral(literal)) throw SqliteException("the value for " + fieldName + " is no SQL literal");
    return fieldName + " = " + literal;
}

}  // namespace Zelkin::SQLite::QueryBuilder
