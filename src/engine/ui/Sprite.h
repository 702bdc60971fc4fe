// A widget that shows an icon or a shape, by name or written into its template, tinted by its colour.
#pragma once

#include "engine/ui/SpriteArt.h"
#include "engine/ui/Widget.h"

namespace engine {

class Sprite : public Widget {
public:
    /// How a `fillAmount` below 1 shows.
    NESTED_NAMED_ENUM(Fill,
                      rightwards,  // these four cut the sprite off
                      leftwards, upwards, downwards,
                      clockwise,  // from twelve o'clock
                      stretch     // draws it shorter, so that a bar keeps its round end
    );

    /// Null while it shows nothing.
    const SpriteArt* art() const { return art_.get(); }
    /// Empty for a shape that has no name.
    std::string spriteName() const { return art_ ? art_->name : ""; }
    /// False, and no change, when there is no sprite of that name.
    bool SetSpriteName(const std::string& name);
    /// Takes the size of its picture, if it has one.
    void SizeToPicture();

    void Draw(const Pen& pen) const override;

    static void Describe(auto& d) {
        Widget::Describe(d);
        d.Field("sprite", &Sprite::art_);
        d.Field("fill", &Sprite::fill);
        d.Field("fillAmount", &Sprite::fillAmount);
    }

    Fill fill = Fill::rightwards;
    float fillAmount = 1;  // 0 to 1

protected:
    Vec2 naturalSize() const override;

private:
    std::shared_ptr<SpriteArt> art_;
};

}  // namespace engine
