// Texts by key, in the player's language. The table is read when it is first needed.
//
// Its file is UTF-8 with tabs between the cells: first "KEY" and the languages, then one row a key. In a cell, \n, \t
// and \\ stand for a line break, a tab and a backslash.
#pragma once

#include "engine/base/Delegate.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine::Localization {

/// The current language's text; the first language's when that is empty; the key itself when the table lacks it.
std::string Get(std::string_view key, bool warnIfMissing = false);
bool Exists(std::string_view key);

/// The table's first language until another is set.
std::string language();
/// A language that the table lacks reads like the first.
void SetLanguage(std::string language);
std::vector<std::string> knownLanguages();
/// Hears of every change of language.
Listeners<>& onChange();

/// Gives the bytes of the table by its name, "l10n". Without one, the packaged file of that name is read.
using LoadFunction = Delegate<std::optional<std::string>(const std::string& name)>;
const LoadFunction& loadFunction();
/// Also marks the table as not loaded, unless this is the function that stands.
void SetLoadFunction(LoadFunction load);
/// The next look-up reads the table again.
void MarkNotLoaded();

}  // namespace engine::Localization
