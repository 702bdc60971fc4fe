// An image to draw with. It is shared through `shared_ptr`; the display takes a copy when it first needs one, and
// again after every change.
#pragma once

#include "engine/base/Ref.h"
#include "engine/render/Image.h"

#include <memory>
#include <string>

namespace engine {

struct Node;

class Texture : public Tracked {
public:
    explicit Texture(Image image = {}, std::string name = "") : name(std::move(name)), image_(std::move(image)) {}

    /// True for a damaged picture too.
    static bool Exists(const std::string& path);
    /// "Icons/Coin" is content/pictures/Icons/Coin.svg or .png. One path always gives the same texture; none when
    /// there is no such picture or it is damaged.
    static std::shared_ptr<Texture> Find(const std::string& path);
    /// Like `Find`, but a missing picture is logged, once.
    static std::shared_ptr<Texture> Load(const std::string& path);
    /// A content file names a texture by its path.
    static std::shared_ptr<Texture> FromNode(const Node& node);

    int width() const { return image_.width(); }
    int height() const { return image_.height(); }
    const Image& image() const { return image_; }

    /// For changing or replacing the pixels. Ask again for each change: the call is what tells the display.
    Image& Edit() {
        ++revision_;
        return image_;
    }
    int revision() const { return revision_; }

    std::string name;

private:
    Image image_;
    int revision_ = 0;
};

}  // namespace engine
