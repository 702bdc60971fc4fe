// Lines its active children up in cells of one size, in their order: at its first frame and whenever asked.
#pragma once

#include "engine/object/Object.h"
#include "engine/ui/Pivot.h"

namespace engine {

class Grid : public Component {
public:
    void Reposition();
    void OnFirstFrame() override { Reposition(); }

    static void Describe(auto& d) {
        d.Field("cellWidth", &Grid::cellWidth);
        d.Field("cellHeight", &Grid::cellHeight);
        d.Field("columns", &Grid::columns);
        d.Field("pivot", &Grid::pivot);
    }

    float cellWidth = 200;
    float cellHeight = 200;
    int columns = 0;              // 0 is one row
    Pivot pivot = Pivot::center;  // which cell stands at the object's position
};

/// The active children of an object, in rows of `columns`; 0 gives one row.
std::vector<std::vector<Ref<Object>>> RowsOfChildren(const Object& object, int columns);

}  // namespace engine
