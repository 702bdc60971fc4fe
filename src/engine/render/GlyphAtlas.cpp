/*
 * Turns a glyph's coverage into a distance field and packs it into a page. Add lays the coverage
 * and its inverse into a cell with a margin, and DistancesToInk measures both, once from outside
 * the shape and once from inside. Reserve then finds room, opening a new row or page when needed.
 * It must run before the page is fetched, since the cell belongs to whichever page is last
 * afterwards.
 */
#include "engine/render/GlyphAtlas.h"

#include <utility>

namespace engine {
namespace {

// Stands for no ink at all. It lies far above 121, the largest square that SpreadAlong adds.
constexpr float Far = 1e6;

// Turns each number of a line into the least sum of any number of the line and its squared distance from here.
void SpreadAlong(float* line, int length, int stride) {
    constexpr int reach = GlyphAtlas::Margin + 1;
    std::vector<float> copy(length);
    float* before = copy.data();
    for (int i = 0; i < length; ++i) before[i] = line[i * stride];
    for (int i = 0; i < length; ++i) {
        float least = before[i];
        // Values are never negative, so once the squared step alone reaches the least sum, no
        // farther pixel can lower it.
        for (int step = 1; step <= reach && float(step * step) < least; ++step) {
            float way = float(step * step);
            if (i >= step && before[i - step] + way < least) least = before[i - step] + way;
            if (i + step < length && before[i + step] + way < least) least = before[i + step] + way;
        }
        line[i * stride] = least;
    }
}

// For each pixel the distance to where coverage passes one half; 0 where it is more.
std::vector<float> DistancesToInk(std::vector<float> field, glm::ivec2 size) {
    // Half-covered pixels count as near the edge: coverage 0.25 gives a distance of 0.25, kept
    // squared as 0.0625.
    for (float& each : field) each = each <= 0 ? Far : each >= 0.5f ? 0 : (0.5f - each) * (0.5f - each);
    // Squared distances add up by axis, so a pass down the columns and one along the rows cover
    // the plane.
    for (int x = 0; x < size.x; ++x) SpreadAlong(&field[x], size.y, size.x);
    for (int y = 0; y < size.y; ++y) SpreadAlong(&field[y * size.x], size.x, 1);
    for (float& each : field) each = std::sqrt(each);
    return field;
}

}  // namespace

Glyph GlyphAtlas::Add(const std::uint8_t* coverage, int pitch, glm::ivec2 size, glm::ivec2 corner) {
    glm::ivec2 cell = size + 2 * Margin;
    // Reserve relies on this, as even a fresh page could not hold a larger cell.
    if (cell.x > PageSize.x || cell.y > PageSize.y) return {};

    std::vector<float> ink(cell.x * cell.y, 0), paper(ink.size(), 1);
    for (int y = 0; y < size.y; ++y) {
        for (int x = 0; x < size.x; ++x) {
            int at = (y + Margin) * cell.x + x + Margin;
            // Coverage comes top row first, while row 0 of an image is the bottom one.
            ink[at] = coverage[(size.y - 1 - y) * pitch + x] / 255.f;
            paper[at] = 1 - ink[at];
        }
    }
    std::vector<float> outside = DistancesToInk(std::move(ink), cell), inside = DistancesToInk(std::move(paper), cell);

    glm::ivec2 place = Reserve(cell);
    Image& page = pages_.back().Edit();
    for (int at = 0; at < cell.x * cell.y; ++at) {
        // Five pixels outside gives 0.5 - 5 / 20 = 0.25. Beyond ten the value leaves 0 to 1, and
        // Image::Set clamps it.
        float alpha = 0.5f + (inside[at] - outside[at]) / (2 * Margin);
        page.Set(place.x + at % cell.x, place.y + at / cell.x, White.WithAlpha(alpha));
    }

    Vec2 from = corner - Margin;
    // Growing a deque at its end leaves its elements in place, so page pointers handed out earlier
    // stay valid.
    return {&pages_.back(), Rect::Between(from / float(PixelsPerEm), (from + Vec2(cell)) / float(PixelsPerEm)),
            Rect::Between(Vec2(place) / Vec2(PageSize), Vec2(place + cell) / Vec2(PageSize))};
}

glm::ivec2 GlyphAtlas::Reserve(glm::ivec2 size) {
    // With x at 1000, a cell 40 wide would end at 1040, past 1024, so it starts a row above the
    // tallest cell of this one.
    if (next_.x + size.x > PageSize.x) next_ = {0, next_.y + std::exchange(rowHeight_, 0)};
    if (pages_.empty() || next_.y + size.y > PageSize.y) {
        pages_.emplace_back(Image(PageSize.x, PageSize.y), "Glyphs");
        next_ = {0, 0};
        rowHeight_ = 0;
    }
    rowHeight_ = std::max(rowHeight_, size.y);
    return std::exchange(next_, {next_.x + size.x, next_.y});
}

}  // namespace engine
