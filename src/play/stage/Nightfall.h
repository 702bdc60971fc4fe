// Darkens the land of a track, and nothing else: the car, signs, items and obstacles keep their colours at night, and
// so does whatever on the land has a material of its own. The weather's template has it.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"
#include "engine/render/Material.h"

#include <map>
#include <string>

class Nightfall : public Component {
public:
    void OnFirstFrame() override;

    static void Describe(auto& d) { d.Field("materials", &Nightfall::materials); }

    std::map<std::string, std::shared_ptr<engine::Material>> materials;  // by how the names of the track's parts begin
};
