/*
 * Turns each value into a sprite name and changes the sprite only when that name differs from the
 * last one.
 */
#include "ui/kit/binding/BindUISprite.h"

#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "ui/kit/helpers/WidgetExtension.h"

namespace Zelkin {

std::string BindUISprite::GetSpriteName(const std::string& id, const std::string& format) const {
    if (format.empty()) return id;
    const std::string pattern = format.starts_with('@') ? Localization2::Get(format) : format;
    return isNumeric ? Format(pattern, Value(id).AsInt()) : Format(pattern, id);
}

void BindUISprite::OnValueChanged(std::string value) {
    const std::string name = GetSpriteName(value, format);
    // spriteName_ starts empty, so an empty first name leaves the sprite as it is.
    if (std::exchange(spriteName_, name) != name) WidgetExtension::ChangeSprite(*uiSprite, name, pixelPerfect);
}

}  // namespace Zelkin
