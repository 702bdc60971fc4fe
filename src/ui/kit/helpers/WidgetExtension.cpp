/*
 * Sets sprites and labels, singly or by the span, and copies a sprite's picture into a texture of
 * its own. The span forms use each entry unchecked, so none may be null.
 */
#include "ui/kit/helpers/WidgetExtension.h"

#include "engine/render/Texture.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace Zelkin::WidgetExtension {

void ChangeSprite(engine::Sprite& sprite, const std::string& spriteName, bool pixelPerfect) {
    if (!engine::SpriteArt::Find(spriteName)) return;
    sprite.SetSpriteName(spriteName);
    if (pixelPerfect) sprite.SizeToPicture();
}

void ChangeSprite(std::span<const Ref<engine::Sprite>> sprites, const std::string& spriteName, bool pixelPerfect) {
    for (const Ref<engine::Sprite>& sprite : sprites) ChangeSprite(*sprite, spriteName, pixelPerfect);
}

std::shared_ptr<engine::Texture> ToTexture2D(const engine::Sprite& sprite, bool useAlpha) {
    const engine::SpriteArt* art = sprite.art();
    const auto source = art && art->layers.size() == 1 ? engine::Texture::Find(art->layers[0].picture) : nullptr;
    // A lone layer whose picture is not found ends here too.
    if (!source) {
        Log::Warn("the sprite of '{}' is not one picture, so it has no pixels to copy", sprite.object().path());
        return nullptr;
    }
    // Taken by value, so that whitening pixels leaves the source texture as it is.
    engine::Image copy = source->image();
    for (engine::Pixel& pixel : copy.pixels()) {
        // Only an alpha of exactly 0 counts: a pixel with alpha 1 keeps its colour and alpha.
        if (!useAlpha && pixel.a == 0) pixel = engine::Pixel::From(engine::White);
    }
    return std::make_shared<engine::Texture>(std::move(copy), source->name);
}

void SetText(engine::Label& label, const std::string& text) {
    label.SetText(text);
}

void SetText(std::span<const Ref<engine::Label>> labels, const std::string& text) {
    for (const Ref<engine::Label>& label : labels) label->SetText(text);
}

}  // namespace Zelkin::WidgetExtension
