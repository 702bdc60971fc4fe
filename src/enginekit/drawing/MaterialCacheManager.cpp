#include "enginekit/drawing/MaterialCacheManager.h"

#include "enginekit/drawing/MaterialExtension.h"

namespace Zelkin {

void MaterialCacheManager::SetBrightness(Object& target, float rate) {
    if (auto* clone = swaps_.Show(target, SHADER_UNLIT_ALPHA)) MaterialExtension::SetBrightness(*clone, rate);
}

void MaterialCacheManager::SetWhite(Object& target, float alpha) {
    if (auto* clone = swaps_.Show(target, SHADER_WHITE)) MaterialExtension::SetAlpha(*clone, alpha);
}

void MaterialCacheManager::SetTint(Object& target, Color color) {
    if (auto* clone = swaps_.Show(target, SHADER_TINT)) MaterialExtension::SetColor(*clone, color);
}

}  // namespace Zelkin
