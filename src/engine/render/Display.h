// What turns cameras into pixels. This class itself is the blind one, on which a session runs unless the program has
// chosen another (engine/platform/Window.h).
#pragma once

#include "engine/base/Ref.h"
#include "engine/render/Image.h"

#include <memory>
#include <vector>

namespace engine {

class Camera;

class Display {
public:
    virtual ~Display() = default;

    static Display& Get();
    static void Use(std::unique_ptr<Display> display);

    /// The loop's call at the top of a frame: hands on what the player has done.
    virtual void PollEvents() {}
    /// The loop's call: shows what the running cameras see.
    virtual void ShowFrame() {}

    /// The screen becomes the largest picture of exactly 9 : 16 that fits into that window; a real one takes the size.
    virtual void FitScreenInto(glm::ivec2 window);

    /// What these cameras see, one over the other. A blind display sees black.
    virtual Image Photograph(const std::vector<Ref<Camera>>& cameras, glm::ivec2 size);
    /// The whole screen as it would be drawn now, over black.
    Image CaptureScreen();
    /// A photograph as a screen would show it.
    static Image OverBlack(Image picture);

    /// Whether there is a window, and no graphics card to draw its frames.
    virtual bool drawsInSoftware() const { return false; }

    /// Edges are smoothed in every photograph and by every graphics card. In software that halves the speed, and is
    /// done only when this asks for it and the window is small.
    bool smoothsInSoftware = false;
    /// The share of the screen's width and height at which smoothed frames are drawn, and from which they are
    /// stretched. The game notices nothing of it. The others would gain nothing: in software, stretching costs as much
    /// as drawing.
    Vec2 resolution{1};
};

}  // namespace engine
