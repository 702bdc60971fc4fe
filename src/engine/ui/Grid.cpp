/*
 * Splits the active children into rows and sets each at its cell, keeping its z.
 */
#include "engine/ui/Grid.h"

namespace engine {

void Grid::Reposition() {
    const auto rows = RowsOfChildren(object(), columns);
    if (rows.empty()) return;
    const Vec2 lastCell(rows.front().size() - 1, rows.size() - 1);
    for (size_t y = 0; y < rows.size(); ++y) {
        for (size_t x = 0; x < rows[y].size(); ++x) {
            // Rows count downwards but y points up, hence the flip. With 5 children in 3 columns,
            // cells of 200 and shares of one half, the first lands at (-200, 100).
            const Vec2 cell = Vec2(x, lastCell.y - y) - lastCell * SharesOf(pivot);
            rows[y][x]->SetLocalPosition({cell * Vec2(cellWidth, cellHeight), rows[y][x]->localPosition().z});
        }
    }
}

std::vector<std::vector<Ref<Object>>> RowsOfChildren(const Object& object, int columns) {
    std::vector<std::vector<Ref<Object>>> rows;
    for (const Ref<Object>& child : object.children()) {
        if (!child->activeSelf()) continue;
        // A row here is never empty, so 0 columns never match and all children share one row.
        if (rows.empty() || std::ssize(rows.back()) == columns) rows.emplace_back();
        rows.back().push_back(child);
    }
    return rows;
}

}  // namespace engine
