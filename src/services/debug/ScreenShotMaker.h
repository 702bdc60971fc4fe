// Takes a small picture of what some cameras see, cuts it, and lays a watermark or a frame over it.
#pragma once

#include "Common.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "services/debug/ScreenShotOption.h"

namespace Zelkin {

class ScreenShotMaker : public Component {
public:
    using Image = engine::Image;
    using Shot = std::shared_ptr<engine::Texture>;

    static inline Ref<ScreenShotMaker> instance;  // the last one created

    bool isEnabled() const { return !cameras.empty(); }

    // In the proportions of the screen; kept as `lastScreenShot`.
    void TakeScreenShot();
    /// At the end of this frame.
    void TakeScreenShot(Delegate<void(const Shot&)> callback);
    void Clear() { lastScreenShot = nullptr; }

    /// `size` pixels wide and in these proportions, then cut by `crop`.
    Image TakeCroppedScreenShot(int width, int height) const;
    /// Of exactly this size, then cut by `option`.
    Image TakeCroppedScreenShot(int width, int height, const ScreenShotOption& option) const;

    // The steps of the above.
    /// Opaque.
    Image CaptureFrame(int width, int height) const;
    static Image CropImage(const Image& source, const ScreenShotOption& option);
    static Image ResizeImage(const Image& source, int width, int height);
    /// The overlay's full size is the source's width. Nothing without one.
    void MergeOverlay(Image& source, const ScreenShotOption& option) const;
    void MergeOverlay(Image& source) const { MergeOverlay(source, merge); }

    void OnCreated() override { instance = this; }
    void OnDestroyed() override { Clear(); }

    static void Describe(auto& d) {
        d.Field("cameras", &ScreenShotMaker::cameras);
        d.Field("size", &ScreenShotMaker::size);
        d.Field("crop", &ScreenShotMaker::crop);
        d.Field("overlay", &ScreenShotMaker::overlay);
        d.Field("merge", &ScreenShotMaker::merge);
    }

    std::vector<Ref<engine::Camera>> cameras;  // each draws over the one before
    int size = 320;                            // the width before cutting, in pixels
    ScreenShotOption crop;
    std::shared_ptr<engine::Texture> overlay;
    ScreenShotOption merge;  // where the overlay goes
    Shot lastScreenShot;
};

}  // namespace Zelkin
