// Sharing a picture or a message. The implementation that comes with the library shares nothing.
#pragma once

#include "engine/base/Session.h"
#include "engine/render/Texture.h"
#include "storage/StreamingAssetUtil.h"

#include <memory>
#include <string>

namespace Zelkin {

class SocialShareImpl {
public:
    virtual ~SocialShareImpl() = default;

    virtual void Share(const engine::Texture& /*image*/, const std::string& /*message*/, const std::string& /*title*/) {
    }
    virtual void Share(const std::string& /*message*/, const std::string& /*title*/) {}

    /// As a PNG in the writable folder, for a platform that shares files. Gives what the writing gives.
    static std::string WriteImage(const engine::Texture& image, const std::string& filepath) {
        return StreamingAssetUtil::WriteBytes(filepath, image.image().EncodePng());
    }
};

namespace SocialShare {

inline std::unique_ptr<SocialShareImpl>& impl() {
    auto& impl = engine::PerSession<std::unique_ptr<SocialShareImpl>>();
    if (!impl) impl = std::make_unique<SocialShareImpl>();
    return impl;
}

inline void Share(const engine::Texture& image, const std::string& message, const std::string& title = "") {
    impl()->Share(image, message, title);
}

inline void Share(const std::string& message, const std::string& title = "") {
    impl()->Share(message, title);
}

}  // namespace SocialShare
}  // namespace Zelkin
