// Sharing a picture or a message. The implementation that comes with the library shares nothing.
#pragma once

#include <memory>
#include <string>

namespace engine {
class Texture;
}

namespace Zelkin {

class SocialShareImpl {
public:
    virtual ~SocialShareImpl() = default;

    virtual void Share(const engine::Texture& /*image*/, const std::string& /*message*/, const std::string& /*title*/) {
    }
    virtual void Share(const std::string& /*message*/, const std::string& /*title*/) {}

    /// As a PNG in the writable folder, for a platform that shares files. Gives what the writing gives.
    static std::string WriteImage(const engine::Texture& image, const std::string& filepath);
};

namespace SocialShare {

/// A platform that can share puts its own here.
std::unique_ptr<SocialShareImpl>& impl();

void Share(const engine::Texture& image, const std::string& message, const std::string& title = "");
void Share(const std::string& message, const std::string& title = "");

}  // namespace SocialShare
}  // namespace Zelkin
