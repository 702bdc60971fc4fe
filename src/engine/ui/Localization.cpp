/*
 * Looks texts up in a table that is loaded at the first need and kept in the session's state.
 * Every look-up goes through table(), which reads and parses the bytes when there is no table. The
 * chosen language is stored beside the table, not in it, so it outlives a reload.
 */
#include "engine/ui/Localization.h"

#include "engine/assets/Package.h"
#include "engine/base/Log.h"
#include "engine/base/Session.h"
#include "engine/base/Text.h"

#include <map>

namespace engine::Localization {
namespace {

using Cells = std::vector<std::string>;

struct Table {
    Cells languages;
    std::map<std::string, Cells, std::less<>> texts;  // one cell a language
};

struct State {
    std::optional<Table> table;
    std::string language;
    LoadFunction load;
    Listeners<> onChange;
};

State& state() {
    return PerSession<State>();
}

std::string Unescaped(std::string_view cell) {
    std::string text;
    for (size_t i = 0; i < cell.size(); ++i) {
        // A backslash at the very end pairs with nothing and stays, as does one before any other
        // letter.
        const char next = i + 1 < cell.size() ? cell[i + 1] : '\0';
        const bool isEscape = cell[i] == '\\' && (next == 'n' || next == 't' || next == '\\');
        text += !isEscape ? cell[i] : next == 'n' ? '\n' : next == 't' ? '\t' : '\\';
        i += isEscape;
    }
    return text;
}

// The first row that is not empty names the languages. Of two rows with the same key, the later
// one wins.
Table Parse(std::string_view bytes) {
    Table table;
    for (std::string& row : Split(bytes, "\n")) {
        if (row.ends_with('\r')) row.pop_back();
        if (row.empty()) continue;
        Cells cells = Split(row, "\t");
        std::string key = std::move(cells.front());
        cells.erase(cells.begin());
        if (table.languages.empty()) {
            table.languages = std::move(cells);
            continue;
        }
        // Gives each row exactly one cell a language: short rows are filled with empty cells,
        // surplus cells are dropped. Get relies on this when it falls back to the first cell.
        cells.resize(table.languages.size());
        for (std::string& cell : cells) cell = Unescaped(cell);
        table.texts[std::move(key)] = std::move(cells);
    }
    return table;
}

const Table& table() {
    State& self = state();
    if (!self.table) {
        self.table.emplace();  // the load function may look a text up itself
        std::optional<std::string> bytes;
        Guarded([&] { bytes = self.load ? self.load("l10n") : Package::Read("l10n"); });
        // When nothing could be read, the empty table stays, so loading is not tried again until
        // MarkNotLoaded.
        self.table = Parse(bytes.value_or(""));
    }
    return *self.table;
}

}  // namespace

std::string Get(std::string_view key, bool warnIfMissing) {
    const auto& [languages, texts] = table();
    const auto row = texts.find(key);
    if (row == texts.end()) {
        if (warnIfMissing) Log::Warn("no text has the key '{}'", key);
        return std::string(key);
    }
    const Cells& cells = row->second;
    // An unknown language gives the number of languages as its column: with two of them that is 2,
    // which is past the last cell, so the first cell is taken.
    const size_t column = std::ranges::find(languages, state().language) - languages.begin();
    return column < cells.size() && !cells[column].empty() ? cells[column] : cells.front();
}

bool Exists(std::string_view key) {
    return table().texts.contains(key);
}

std::string language() {
    const std::string& chosen = state().language;
    return chosen.empty() && !table().languages.empty() ? table().languages.front() : chosen;
}

void SetLanguage(std::string language) {
    if (language == state().language) return;
    state().language = std::move(language);
    // Comes after the assignment, because listeners such as labels fetch their texts during the
    // call.
    onChange().Notify();
}

std::vector<std::string> knownLanguages() {
    return table().languages;
}

Listeners<>& onChange() {
    return state().onChange;
}

const LoadFunction& loadFunction() {
    return state().load;
}

void SetLoadFunction(LoadFunction load) {
    if (load == state().load) return;
    state().load = std::move(load);
    MarkNotLoaded();
}

// Sends no onChange. References that table() gave out earlier end here.
void MarkNotLoaded() {
    state().table.reset();
}

}  // namespace engine::Localization
