// Shows a model grey, dimmed, flashed white, faded or tinted, and takes that back. A target without renderers is left
// alone. (The game's models go through its own `MaterialColorManager`.)
#pragma once

#include "enginekit/drawing/MaterialSwaps.h"
#include "enginekit/objects/SingletonMB.h"

namespace Zelkin {

class MaterialCacheManager : public SingletonMB<MaterialCacheManager> {
public:
    static constexpr char SHADER_GRAY_ALPHA[] = "ZELKIN/MobileGrayAlpha";
    static constexpr char SHADER_GRAY_SCALE_VERT[] = "ZELKIN/MobileGrayscaleVert";
    static constexpr char SHADER_WHITE[] = "ZELKIN/MobileWhite";
    static constexpr char SHADER_UNLIT_ALPHA[] = "ZELKIN/UnlitAlpha";
    static constexpr char SHADER_TINT[] = "ZELKIN/UnlitTint";

    // Each replaces the effect before it.
    void SetGray(Object& target) { swaps_.Show(target, SHADER_GRAY_SCALE_VERT); }
    void SetBrightness(Object& target, float rate);
    void SetWhite(Object& target, float alpha);
    void SetTint(Object& target, Color color);
    /// Fades whatever effect the target has. From 1 on, it shows the saved material and keeps the copy for later.
    void SetAlpha(Object& target, float alpha) { swaps_.Fade(target, alpha, SHADER_GRAY_ALPHA); }

    void RevertMaterial(Ref<Object> target) { swaps_.Revert(target); }

private:
    MaterialSwaps swaps_;
};

}  // namespace Zelkin
