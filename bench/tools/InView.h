// The models that the renderer is given to draw for the main camera.
#pragma once

#include <cstddef>

struct InView {
    size_t objects = 0;
    size_t triangles = 0;
};

InView CountInView();
