/*
 * Stretches the chosen part of a texture over the widget's rectangle, and takes its natural size
 * from the texture.
 */
#include "engine/ui/Picture.h"

#include "engine/ui/Pen.h"

namespace engine {

void Picture::Draw(const Pen& pen) const {
    if (texture) pen.Draw({texture.get()}, localRect(), uv, color.WithAlpha(1));
}

Vec2 Picture::naturalSize() const {
    return texture ? Vec2(texture->size()) : Widget::naturalSize();
}

}  // namespace engine
