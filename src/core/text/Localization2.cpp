/*
 * Turns an expression into text in three nested steps: `Expression` splits the lines, `Line`
 * splits a format from its arguments, and `Part` looks up what begins with "@". The public
 * functions inside and outside `Zelkin` share this resolver and differ in whether a missing key is
 * warned about. The class in `Zelkin` also installs the loader for the language pack.
 */
#include "core/text/Localization2.h"

#include "core/text/Format.h"
#include "engine/ui/Localization.h"
#include "storage/StreamingAssetUtil.h"

namespace {

constexpr size_t MostArguments = 8;

struct Resolver {
    std::string Part(std::string_view part) const {
        return part.starts_with('@') ? engine::Localization::Get(part, warnsOfMissingKeys) : std::string(part);
    }

    std::string Line(std::string_view line) const {
        std::vector<std::string> parts = engine::Split(line, "|");
        if (parts.size() == 1 || parts.size() > 1 + MostArguments) return Part(parts[0]);
        std::vector<FormatArgument> arguments;
        // Arguments go in as text, so a number section such as "N0" in the format has no effect on
        // them.
        for (size_t i = 1; i < parts.size(); ++i) arguments.emplace_back(Part(parts[i]));
        return FormatList(Part(parts[0]), arguments);
    }

    std::string Expression(std::string_view expression) const {
        std::string text;
        // The long separator is split first, as `Line` would take its bars for empty arguments.
        // Each line gets a line feed and the last one is taken off again, which needs at least one
        // line from `Split`.
        for (const std::string& line : engine::Split(expression, "|||")) text += Line(line) + '\n';
        text.pop_back();
        return text;
    }

    bool warnsOfMissingKeys;
};

constexpr Resolver Quiet{false}, Warning{true};

// The argument is ignored; the path is read from the setting whenever the loader runs.
std::optional<std::string> ReadLanguagePack(const std::string&) {
    return Zelkin::StreamingAssetUtil::ReadBytes(Zelkin::Localization2::instance().languagePackFilepath, false);
}

}  // namespace

std::string Localization2::Get(std::string_view text) {
    return Quiet.Expression(text);
}

std::string Localization2::GetTextMulti(std::string_view text) {
    return Quiet.Line(text);
}

std::string Localization2::GetTextSingle(std::string_view text) {
    return Quiet.Part(text);
}

namespace Zelkin {

std::string Localization2::Get(std::string_view text) {
    return Warning.Expression(text);
}

std::string Localization2::GetTextMulti(std::string_view text) {
    return Warning.Line(text);
}

std::string Localization2::GetTextSingle(std::string_view text) {
    return Warning.Part(text);
}

bool Localization2::SetLoadFunction(bool) {
    if (instance().languagePackFilepath.empty()) return false;
    engine::Localization::SetLoadFunction(ReadLanguagePack);
    return true;
}

// Without a path the texts are still marked as not loaded, but the loader stays as it was.
void Localization2::ReloadData() {
    engine::Localization::MarkNotLoaded();
    SetLoadFunction();
}

}  // namespace Zelkin
