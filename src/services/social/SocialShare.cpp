/*
 * Passes sharing on to one implementation per session. `impl()` gives a reference to the owning
 * pointer itself, so a platform puts in its own by assigning to it, which destroys the one before.
 */
#include "services/social/SocialShare.h"

#include "engine/base/Session.h"
#include "engine/render/Texture.h"
#include "storage/StreamingAssetUtil.h"

namespace Zelkin {

std::string SocialShareImpl::WriteImage(const engine::Texture& image, const std::string& filepath) {
    return StreamingAssetUtil::WriteBytes(filepath, image.image().EncodePng());
}

std::unique_ptr<SocialShareImpl>& SocialShare::impl() {
    auto& impl = engine::PerSession<std::unique_ptr<SocialShareImpl>>();
    // Also fills in after the pointer has been reset, so both `Share` functions find an
    // implementation.
    if (!impl) impl = std::make_unique<SocialShareImpl>();
    return impl;
}

void SocialShare::Share(const engine::Texture& image, const std::string& message, const std::string& title) {
    impl()->Share(image, message, title);
}

void SocialShare::Share(const std::string& message, const std::string& title) {
    impl()->Share(message, title);
}

}  // namespace Zelkin
