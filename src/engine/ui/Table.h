// Like a grid, but each column is as wide and each row as high as the widgets in it need.
#pragma once

#include "engine/object/Object.h"
#include "engine/ui/Pivot.h"

namespace engine {

class Table : public Component {
public:
    void Reposition();
    void OnFirstFrame() override { Reposition(); }

    static void Describe(auto& d) {
        d.Field("columns", &Table::columns);
        d.Field("gap", &Table::gap);
        d.Field("pivot", &Table::pivot);
        d.Field("align", &Table::align);
    }

    int columns = 0;  // 0 is one row
    Vec2 gap;
    Pivot pivot = Pivot::center;  // of the whole table
    Pivot align = Pivot::center;  // of each child in its cell
};

}  // namespace engine
