// Greys out locked models, fades ghosts and flashes bosses, and gives them their own material back. A renderer on an
// object named "shadowDummy" is left as it is, and so is a target without any other.
#pragma once

#include "enginekit/drawing/MaterialExtension.h"
#include "enginekit/drawing/MaterialSwaps.h"
#include "enginekit/objects/SingletonMB.h"

namespace MaterialExtensions = Zelkin::MaterialExtension;

class MaterialColorManager : public SingletonMB<MaterialColorManager> {
public:
    /// At the start of every scene: forgets the models of the last one.
    static void Init() { swaps().DropGone(); }

    /// False when the target has a copy with that shader already, or no renderers.
    static bool RegisterMaterial(Object& target, const std::string& shaderName);
    static void SetMaterial(Object& target, const std::shared_ptr<engine::Material>& material);

    // Each replaces the effect before it.
    static void ChangeIntoGrey(Object& target);
    static void SetBrightness(Object& target, float rate);
    static void SetWhite(Object& target, float alpha);
    /// Fades whatever effect the target has. From 1 on, it shows its own material and the copy is kept for later.
    static void SetAlpha(Object& target, float alpha);
    /// The game's models are never tinted.
    static void SetColor(Object&, Color) {}

    static void RevertMaterial(Ref<Object> target);

private:
    static Zelkin::MaterialSwaps& swaps() { return instance().swaps_; }

    Zelkin::MaterialSwaps swaps_{"shadowDummy"};
};
