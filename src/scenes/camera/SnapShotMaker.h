// Takes one picture with a camera of its own, which is otherwise hidden: the share image of a card pack.
#pragma once

#include "Common.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"

class SnapShotMaker : public Component {
public:
    std::shared_ptr<engine::Texture> Make();
    /// Pixels.
    glm::ivec2 GetTextureSize() const;

    /// A copy of a rendered picture without its alpha.
    static std::shared_ptr<engine::Texture> Export(const engine::Texture& rendered);

    static void Describe(auto& d) {
        d.Field("snapShotCam", &SnapShotMaker::snapShotCam);
        d.Field("widthRate", &SnapShotMaker::widthRate);
        d.Field("heightRate", &SnapShotMaker::heightRate);
    }

    Ref<engine::Camera> snapShotCam;
    // Percent of the screen's.
    float widthRate = 70;
    float heightRate = 100;
};
