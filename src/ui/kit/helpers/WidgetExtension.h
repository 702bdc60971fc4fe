// The library's short ways with sprites, labels and other widgets.
#pragma once

#include "enginekit/objects/SceneObjectExtension.h"

#include <memory>
#include <span>

namespace engine {
class Label;
class Sprite;
class Texture;
}  // namespace engine

namespace Zelkin::WidgetExtension {

using ComponentExtension::GetOrAddComponent;
using SceneObjectExtension::ToggleItems;

/// A name that no sprite has changes nothing, and is not logged. `pixelPerfect` gives the widget the picture's size.
void ChangeSprite(engine::Sprite& sprite, const std::string& spriteName, bool pixelPerfect = true);
void ChangeSprite(std::span<const Ref<engine::Sprite>> sprites, const std::string& spriteName,
                  bool pixelPerfect = true);

/// A copy of the sprite's pixels; without `useAlpha` the wholly clear ones turn white. None, and a line in the log,
/// for a sprite that is made of shapes or of several layers.
std::shared_ptr<engine::Texture> ToTexture2D(const engine::Sprite& sprite, bool useAlpha = true);

/// Goes by whether the widget shows: below an inactive parent it is always switched on.
inline void ToggleActive(ObjectOf widget) {
    widget->SetActive(!widget->activeInHierarchy());
}
inline void ToggleActive(ObjectOf widget, bool active) {
    SceneObjectExtension::ToggleActive(widget, active);
}

void SetText(engine::Label& label, const std::string& text);
void SetText(std::span<const Ref<engine::Label>> labels, const std::string& text);

}  // namespace Zelkin::WidgetExtension
