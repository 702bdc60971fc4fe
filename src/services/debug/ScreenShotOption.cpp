/*
 * Turns shares of a picture into whole pixels, for cutting it or for laying another on it. Both
 * ways settle the size first, because the space left over bounds where the rectangle may start,
 * and then treat each axis on its own. Every size and start passes through `PixelsUpTo`, which
 * keeps the rectangle inside.
 */
#include "services/debug/ScreenShotOption.h"

#include <algorithm>
#include <cmath>

namespace Zelkin::ScreenShotOptionExtension {
namespace {

/// Where along one axis a rectangle leans: towards pixel 0, to neither side, or towards the last pixel.
enum class Lean { low, middle, high };

Lean LeanOf(AnchorHorizontal anchor) {
    return anchor == AnchorHorizontal::Right    ? Lean::high
           : anchor == AnchorHorizontal::Center ? Lean::middle
                                                : Lean::low;
}

// The caller names the anchor that means the last row: `Crop` passes `Bottom` and `Place` passes
// `Top`.
Lean LeanOf(AnchorVertical anchor, AnchorVertical high) {
    return anchor == high ? Lean::high : anchor == AnchorVertical::Middle ? Lean::middle : Lean::low;
}

int PixelsUpTo(float pixels, int most) {
    return int(std::floor(std::max(0.f, std::min(pixels, float(most)))));
}

int StartOf(Lean lean, int free) {
    return lean == Lean::high ? free : lean == Lean::middle ? free / 2 : 0;
}

// With 192 of 320 pixels kept, the middle starts at 64; an offset of 0.25 adds 80, and the 144 is
// held at 128, the last start that fits.
int CropStart(Lean lean, float offset, int whole, int kept) {
    return PixelsUpTo(StartOf(lean, whole - kept) + offset * whole, whole - kept);
}

// With 100 pixels free, an offset of 0.25 starts at 25 from the low side, at 62 from the middle
// (50 + 12.5) and at 75 from the high side, where the reach is negative.
int PlaceStart(Lean lean, float offset, int free) {
    const int reach = lean == Lean::high ? -free : lean == Lean::middle ? free / 2 : free;
    return PixelsUpTo(StartOf(lean, free) + offset * reach, free);
}

}  // namespace

PixelRect Crop(const ScreenShotOption& option, int w, int h) {
    const int width = PixelsUpTo(option.width * w, w), height = PixelsUpTo(option.height * h, h);
    return {CropStart(LeanOf(option.anchorX), option.offsetX, w, width),
            CropStart(LeanOf(option.anchorY, AnchorVertical::Bottom), option.offsetY, h, height), width, height};
}

PixelRect Place(const ScreenShotOption& option, int bw, int bh, int iw, int ih) {
    const int width = PixelsUpTo(option.width * iw, bw), height = PixelsUpTo(option.height * ih, bh);
    return {PlaceStart(LeanOf(option.anchorX), option.offsetX, bw - width),
            PlaceStart(LeanOf(option.anchorY, AnchorVertical::Top), option.offsetY, bh - height), width, height};
}

}  // namespace Zelkin::ScreenShotOptionExtension
