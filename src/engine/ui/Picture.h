// A widget that shows a whole texture: a portrait, a banner, what a camera has seen. Without one it shows nothing.
#pragma once

#include "engine/render/Texture.h"
#include "engine/ui/Widget.h"

namespace engine {

class Picture : public Widget {
public:
    void Draw(const Pen& pen) const override;

    static void Describe(auto& d) {
        Widget::Describe(d);
        d.Field("texture", &Picture::texture);
        d.Field("uv", &Picture::uv);
    }

    std::shared_ptr<Texture> texture;
    Rect uv{0, 0, 1, 1};  // the part that is shown

protected:
    Vec2 naturalSize() const override;
};

}  // namespace engine
