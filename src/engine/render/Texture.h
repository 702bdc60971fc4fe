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

    glm::ivec2 size() const { return sizeAway_.value_or(image_.size()); }
    int width() const { return size().x; }
    int height() const { return size().y; }
    const Image& image() const;

    /// For changing or replacing the pixels. Ask again for each change: the call is what tells the display.
    Image& Edit();
    int revision() const { return revision_; }

    /// For the display once it has its copy. A packaged picture need not stay here too: `image` reads it again.
    void PutPixelsAway() const;

    std::string name;

private:
    mutable Image image_;
    mutable std::optional<glm::ivec2> sizeAway_;  // only while the pixels are away
    std::string path_;                            // in the package; empty once the pixels are others
    int revision_ = 0;
};

}  // namespace engine
