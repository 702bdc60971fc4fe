// Holds the outlines of a collider and how far a simpler one may stray from them. It does nothing by itself.
#pragma once

#include "Common.h"
#include "core/collections/ListWrapper.h"
#include "engine/physics/Collider.h"

namespace Zelkin {

class PolygonColliderOptimizer : public Component {
public:
    static void Describe(auto& d) {
        d.Field("coll", &PolygonColliderOptimizer::coll);
        d.Field("paths", &PolygonColliderOptimizer::paths);
        d.Field("tolerance", &PolygonColliderOptimizer::tolerance);
    }

    Ref<engine::Collider> coll;
    std::vector<Vector2List> paths;
    double tolerance = 0;
};

}  // namespace Zelkin
