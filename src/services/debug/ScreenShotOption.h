// A rectangle in shares of a picture, and the two ways in which it becomes pixels.
#pragma once

#include "engine/base/Enum.h"

namespace Zelkin {

NAMED_ENUM(AnchorHorizontal, Left, Center, Right);
NAMED_ENUM(AnchorVertical, Top, Middle, Bottom);

struct ScreenShotOption {
    static void Describe(auto& d) {
        d.Field("width", &ScreenShotOption::width);
        d.Field("height", &ScreenShotOption::height);
        d.Field("anchorX", &ScreenShotOption::anchorX);
        d.Field("offsetX", &ScreenShotOption::offsetX);
        d.Field("anchorY", &ScreenShotOption::anchorY);
        d.Field("offsetY", &ScreenShotOption::offsetY);
    }

    float width = 0.6f, height = 0.4f;
    AnchorHorizontal anchorX = AnchorHorizontal::Center;
    float offsetX = 0;
    AnchorVertical anchorY = AnchorVertical::Middle;
    float offsetY = 0;
};

/// Row 0 is the bottom one.
struct PixelRect {
    bool operator==(const PixelRect&) const = default;

    int x = 0, y = 0, width = 0, height = 0;
};

/// Neither gives a rectangle that reaches outside.
namespace ScreenShotOptionExtension {

/// What to keep of a picture of w × h. Offsets are shares of the whole picture. Mind that `Top` is row 0 here, and so
/// keeps the lower edge.
PixelRect Crop(const ScreenShotOption& option, int w, int h);

/// Where a picture of iw × ih goes on one of bw × bh. Offsets are shares of the free space, away from the anchor.
PixelRect Place(const ScreenShotOption& option, int bw, int bh, int iw, int ih);

}  // namespace ScreenShotOptionExtension
}  // namespace Zelkin
