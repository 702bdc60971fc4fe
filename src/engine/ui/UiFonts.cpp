/*
 * Keeps a font for each role in a map held per session; an empty entry makes Get load the default.
 */
#include "engine/ui/UiFonts.h"

#include "engine/base/Session.h"
#include "engine/render/Font.h"

#include <map>

namespace engine::UiFonts {
namespace {

struct Fonts : std::map<FontRole, std::shared_ptr<Font>> {};

}  // namespace

const std::shared_ptr<Font>& Get(FontRole role) {
    // Callers get a reference to this entry, so a later Set shows through it.
    std::shared_ptr<Font>& font = PerSession<Fonts>()[role];
    if (!font) font = Font::Load(role == FontRole::normal ? "Normal" : "Header");
    return font;
}

void Set(FontRole role, std::shared_ptr<Font> font) {
    PerSession<Fonts>()[role] = std::move(font);
}

}  // namespace engine::UiFonts
