/*
 * Lays out child objects in columns and rows that fit their contents. Reposition measures all
 * children first, since a cell's size depends on its whole column and row, and then moves each
 * into its cell. It runs at the first frame; later changes need another call.
 */
#include "engine/ui/Table.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Widget.h"

#include <numeric>

namespace engine {

void Table::Reposition() {
    const auto rows = RowsOfChildren(object(), columns);
    if (rows.empty()) return;
    const auto boundsOf = [&](Object& child) {
        const Vec2 position = child.localPosition();
        // A child without bounds counts as a point: it takes no room but is still placed.
        return Widget::BoundsOf(child, object()).value_or(Rect::Between(position, position));
    };

    std::vector<float> widths(rows.front().size()), heights(rows.size());
    for (size_t y = 0; y < rows.size(); ++y) {
        for (size_t x = 0; x < rows[y].size(); ++x) {
            const Rect bounds = boundsOf(*rows[y][x]);
            widths[x] = std::max(widths[x], bounds.width);
            heights[y] = std::max(heights[y], bounds.height);
        }
    }
    const Vec2 size = Vec2(std::reduce(widths.begin(), widths.end()), std::reduce(heights.begin(), heights.end())) +
                      gap * Vec2(widths.size() - 1, heights.size() - 1);

    // Up is positive, so a centred table of 200 by 100 starts at (−100, 50) and its rows go down
    // from there.
    const Vec2 topLeft = size * (Vec2(0, 1) - SharesOf(pivot));
    float top = topLeft.y;
    for (size_t y = 0; y < rows.size(); top -= heights[y++] + gap.y) {
        float left = topLeft.x;
        for (size_t x = 0; x < rows[y].size(); left += widths[x++] + gap.x) {
            Object& child = *rows[y][x];
            const Rect bounds = boundsOf(child), cell{left, top - heights[y], widths[x], heights[y]};
            const Vec2 goal = cell.min() + (cell.size() - bounds.size()) * SharesOf(align);
            // Moves by the difference, because a child's origin need not be the corner of its
            // bounds.
            child.SetLocalPosition(child.localPosition() + Vec3(goal - bounds.min(), 0));
        }
    }
}

}  // namespace engine
