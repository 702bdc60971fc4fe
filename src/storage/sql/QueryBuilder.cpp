#include "storage/sql/QueryBuilder.h"

#include <fmt/format.h>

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

std::string Text(auto number) {
    return fmt::format("{}", number);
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
                line += "PRIMARY KEY NOT NULL ";
            }
        }
    }
    lines.insert(lines.end(), foreignKeys.begin(), foreignKeys.end());
    return fmt::format("CREATE TABLE {} (\n{});", table, fmt::join(lines, ",\n"));
}

std::string Row::Insert(bool databasePicksKey) const {
    std::vector<std::string> values;
    for (const auto& [name, value] : columns) {
        values.push_back(IsIntegerKey(*this, name, value) && databasePicksKey ? "null" : Literal(value));
    }
    return fmt::format("INSERT INTO {} VALUES ({});", table, fmt::join(values, ", "));
}

std::string Row::Assignments() const {
    std::vector<std::string> assignments;
    for (const auto& [name, value] : columns) {
        if (!IsIntegerKey(*this, name, value)) assignments.push_back(name + " = " + Literal(value));
    }
    return fmt::format("{}", fmt::join(assignments, ", "));
}

}  // namespace Zelkin::SQLite::QueryBuilder
