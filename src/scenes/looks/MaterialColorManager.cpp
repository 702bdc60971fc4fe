/*
 * Turns each effect into a shader name and leaves the copies, and the way back from them, to one
 * shared MaterialSwaps. Brightness and white then set their number on the copy that Show returns;
 * without a copy nothing is set.
 */
#include "scenes/looks/MaterialColorManager.h"

#include "constants/Constants.h"

bool MaterialColorManager::RegisterMaterial(Object& target, const std::string& shaderName) {
    return swaps().Register(target, shaderName);
}

void MaterialColorManager::SetMaterial(Object& target, const std::shared_ptr<engine::Material>& material) {
    swaps().Put(target, material);
}

void MaterialColorManager::ChangeIntoGrey(Object& target) {
    swaps().Show(target, Constants::SHADER_GRAY_SCALE_VERT);
}

void MaterialColorManager::SetBrightness(Object& target, float rate) {
    if (auto* clone = swaps().Show(target, Constants::SHADER_UNLIT_ALPHA))
        MaterialExtensions::SetBrightness(*clone, rate);
}

void MaterialColorManager::SetWhite(Object& target, float alpha) {
    if (auto* clone = swaps().Show(target, Constants::SHADER_WHITE)) MaterialExtensions::SetAlpha(*clone, alpha);
}

void MaterialColorManager::SetAlpha(Object& target, float alpha) {
    // Fade rather than Show, because Show would replace the very effect that is to be faded.
    swaps().Fade(target, alpha, Constants::SHADER_GRAY_ALPHA);
}

// Owners call this as they are destroyed, which is no moment to make a manager.
void MaterialColorManager::RevertMaterial(Ref<Object> target) {
    if (IsExistInstance()) swaps().Revert(target);
}
