// What a renderer or a widget derives from to let clips change its colour and its alpha.
#pragma once

#include "engine/math/Color.h"

namespace engine {

class Tintable {
public:
    virtual Color tint() const = 0;
    virtual void SetTint(Color color) = 0;

protected:
    ~Tintable() = default;
};

}  // namespace engine
