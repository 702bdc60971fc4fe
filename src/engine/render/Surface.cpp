/*
 * Builds triangle meshes by turning a 2D line about y, by stretching an outline along z, or as a
 * box with round edges. Tidy puts a line in order, Stations finds its normals, and JoinRings,
 * AddQuad and Fill join the vertices made from them. New triangles go through AddTriangle, which
 * reads the normals of their corners, so the vertices must be complete first. Transform and Append
 * then place and combine finished surfaces.
 */
#include "engine/render/Surface.h"

#include <numeric>

namespace engine {
namespace {

constexpr float SoftCorner = 0.64f;  // cosine: a line that bends by less than 50° is shaded as a curve

float Cross(Vec2 a, Vec2 b) {
    return a.x * b.y - a.y * b.x;
}

Vec2 OnCircle(float turns) {
    return {std::cos(turns * glm::two_pi<float>()), std::sin(turns * glm::two_pi<float>())};
}

// Without repeated points, and anticlockwise.
void Tidy(std::vector<Vec2>& line, bool isClosed) {
    line.erase(std::unique(line.begin(), line.end()), line.end());
    // The step from last to first is implied from here on; a closing point would add an edge
    // without length, which has no normal.
    if (isClosed && line.size() > 1 && line.front() == line.back()) line.pop_back();

    std::vector<Vec2> loop = line;
    // An open line is closed along the axis to give it an area, whose sign tells the direction: a
    // unit square given clockwise sums to −2 and is reversed.
    if (!isClosed) loop.insert(loop.end(), {{0, line.back().y}, {0, line.front().y}});
    float area = 0;
    for (size_t i = 0; i < loop.size(); ++i) area += Cross(loop[i], loop[(i + 1) % loop.size()]);
    if (area < 0) std::ranges::reverse(line);
}

struct Station {
    Vec2 point;
    Vec2 normal;
};

// The points of a line with their outward normals; a sharp corner comes twice. A closed line ends with its beginning.
std::vector<Station> Stations(const std::vector<Vec2>& line, bool isClosed) {
    size_t count = line.size();
    auto across = [&](size_t edge) {
        Vec2 along = line[(edge + 1) % count] - line[edge % count];
        // A quarter turn to the right, which points outward because Tidy made the line
        // anticlockwise.
        return Vec2(along.y, -along.x);
    };
    std::vector<Station> stations;
    for (size_t i = 0; i < count; ++i) {
        Vec2 before = across(i + count - 1), after = across(i);
        // An open line goes on as its mirror image where it meets the axis, and straight on elsewhere.
        Vec2 mirror = line[i].x == 0 ? Vec2(-1, 1) : Vec2(1);
        if (!isClosed && i == 0) before = after * mirror;
        if (!isClosed && i == count - 1) after = before * mirror;
        // At an end on the axis, the edge and its mirror image add up to a normal straight up or
        // down. For an edge that runs along the axis they cancel out, and a zero sum could not be
        // normalized.
        if (line[i].x == 0 && !isClosed && (before + after).y != 0) before = after = before + after;  // even a tip

        if (glm::dot(glm::normalize(before), glm::normalize(after)) > SoftCorner) {
            stations.push_back({line[i], glm::normalize(before + after)});  // the longer edge has more say
            continue;
        }
        // An open line's end comes this far only when its edge runs along the axis. The neighbour
        // there is made up, so just the real edge gives a normal.
        if (isClosed || i > 0) stations.push_back({line[i], glm::normalize(before)});
        if (isClosed || i < count - 1) stations.push_back({line[i], glm::normalize(after)});
    }
    if (isClosed) stations.push_back(stations.front());
    return stations;
}

// The vertices so far are rows of `columns`, each a ring.
void JoinRings(Surface& surface, std::uint32_t columns) {
    // Rows at the same place, as at a sharp corner, give quads without area, which AddTriangle
    // drops. The last row has none after it to join.
    for (std::uint32_t row = 0; row + columns < surface.vertices.size(); row += columns) {
        for (std::uint32_t column = 0; column < columns; ++column) {
            std::uint32_t here = row + column, next = row + (column + 1) % columns;
            surface.AddQuad(here, next, next + columns, here + columns);
        }
    }
}

// Cuts off one corner after another that holds no other point. The outline's vertices begin at `first`.
void Fill(Surface& surface, const std::vector<Vec2>& outline, std::uint32_t first) {
    std::vector<std::uint32_t> left(outline.size());
    std::iota(left.begin(), left.end(), 0);
    for (size_t i = 0; left.size() >= 3 && i < left.size();) {
        std::uint32_t a = left[(i + left.size() - 1) % left.size()], b = left[i], c = left[(i + 1) % left.size()];
        auto isLeftOf = [&](auto from, auto to, auto point) {
            return Cross(outline[to] - outline[from], outline[point] - outline[from]) >= 0;
        };
        auto isInside = [&](auto p) {
            return p != a && p != b && p != c && isLeftOf(a, b, p) && isLeftOf(b, c, p) && isLeftOf(c, a, p);
        };
        if (!isLeftOf(a, b, c) || std::ranges::any_of(left, isInside)) {
            ++i;
            continue;
        }
        surface.AddTriangle(first + a, first + b, first + c);
        left.erase(left.begin() + i);
        // A cut can free a corner that was passed over before.
        i = 0;
    }
}

Surface SharpBox(Vec3 size) {
    Surface box = Surface::Extrusion({{-0.5f, -0.5f}, {0.5f, -0.5f}, {0.5f, 0.5f}, {-0.5f, 0.5f}});
    box.Transform(glm::scale(Mat4(), size));
    return box;
}

}  // namespace

// A sphere whose eight parts have been pulled apart.
Surface Surface::Box(Vec3 size, float round, int steps) {
    // A larger radius would turn `core` negative. At half of all three sides `core` is zero and
    // the box is a sphere.
    round = std::min({round, size.x / 2, size.y / 2, size.z / 2});
    if (round <= 0) return SharpBox(size);

    Surface box;
    Vec3 core = size / 2.f - round;
    std::uint32_t quarter = steps + 1, columns = 4 * quarter;
    // Neighbouring quarters repeat the angle where they meet, and the flat sides span the gap:
    // with 2 steps, indices 0 to 5 stand at 0, 45, 90, 90, 135 and 180°.
    auto onArc = [&](std::uint32_t index) { return OnCircle(float(index - index / quarter) / steps / 4); };
    for (std::uint32_t row = 0; row < 2 * quarter; ++row) {
        for (std::uint32_t column = 0; column < columns; ++column) {
            Vec2 down = onArc(row), around = onArc(column);
            Vec2 side = glm::sign(OnCircle((column / quarter + 0.5f) / 4));
            Vec3 normal(around.x * down.y, down.x, around.y * down.y);
            box.AddVertex(core * Vec3(side.x, row < quarter ? 1 : -1, side.y) + normal * round, normal);
        }
    }
    JoinRings(box, columns);
    // The first and last rows each fall on four points, the corners of the flat top and bottom,
    // which JoinRings leaves open.
    for (std::uint32_t pole : {0u, (2 * quarter - 1) * columns}) {
        box.AddQuad(pole, pole + quarter, pole + 2 * quarter, pole + 3 * quarter);
    }
    return box;
}

Surface Surface::Lathe(std::vector<Vec2> profile, int sides) {
    // Asked before Tidy, which takes the closing point away. The profile must hold at least one
    // point.
    bool isRing = profile.front() == profile.back();
    Tidy(profile, isRing);
    Surface lathe;
    if (profile.size() < 2) return lathe;
    for (auto [point, normal] : Stations(profile, isRing)) {
        for (int side = 0; side < sides; ++side) {
            Vec2 out = OnCircle(float(side) / sides);
            lathe.AddVertex({out.x * point.x, point.y, out.y * point.x},
                            {out.x * normal.x, normal.y, out.y * normal.x});
        }
    }
    JoinRings(lathe, sides);
    return lathe;
}

Surface Surface::Extrusion(std::vector<Vec2> outline) {
    Tidy(outline, true);
    Surface prism;
    if (outline.size() < 3) return prism;
    for (auto [point, normal] : Stations(outline, true)) {
        std::uint32_t front = prism.AddVertex({point, -0.5f}, {normal, 0});
        std::uint32_t back = prism.AddVertex({point, 0.5f}, {normal, 0});
        // Joins this pair to the one before it. The last station repeats the first, which closes
        // the wall.
        if (front > 0) prism.AddQuad(front - 2, back - 2, back, front);
    }
    for (float end : {-1.f, 1.f}) {
        auto first = static_cast<std::uint32_t>(prism.vertices.size());
        // The ends need vertices of their own, since their normals point along z and the walls' do
        // not.
        for (Vec2 point : outline) prism.AddVertex({point, end / 2}, Forward * end, point + 0.5f);
        Fill(prism, outline, first);
    }
    return prism;
}

Surface Surface::Face(std::vector<Vec2> outline) {
    Tidy(outline, true);
    Surface face;
    if (outline.size() < 3) return face;
    for (Vec2 point : outline) face.AddVertex({point, 0}, -Forward, point + 0.5f);
    Fill(face, outline, 0);
    return face;
}

std::uint32_t Surface::AddVertex(Vec3 position, Vec3 normal, Vec2 uv) {
    vertices.push_back({position, normal, uv});
    return static_cast<std::uint32_t>(vertices.size() - 1);
}

void Surface::AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c) {
    Vec3 ab = vertices[b].position - vertices[a].position, ac = vertices[c].position - vertices[a].position;
    Vec3 facing = glm::cross(ab, ac);
    // Compared with the longer side's square, so size does not matter: a tiny but well-shaped
    // triangle stays, a sliver goes.
    if (glm::length(facing) <= 1e-5f * std::max(glm::dot(ab, ab), glm::dot(ac, ac))) return;
    if (glm::dot(facing, vertices[a].normal + vertices[b].normal + vertices[c].normal) < 0) std::swap(b, c);
    indices.insert(indices.end(), {a, b, c});
}

void Surface::AddQuad(std::uint32_t a, std::uint32_t b, std::uint32_t c, std::uint32_t d) {
    AddTriangle(a, b, c);
    AddTriangle(a, c, d);
}

void Surface::Transform(const Mat4& transform) {
    glm::mat3 axes(transform);
    bool mirrors = glm::determinant(axes) < 0;
    // The inverse transpose but for its length, which also exists when an axis is scaled to nothing.
    glm::mat3 forNormals(glm::cross(axes[1], axes[2]), glm::cross(axes[2], axes[0]), glm::cross(axes[0], axes[1]));
    for (Mesh::Vertex& vertex : vertices) {
        vertex.position = transform * Vec4(vertex.position, 1);
        Vec3 normal = forNormals * vertex.normal;
        // A mirroring matrix leaves `forNormals` pointing inward, hence the minus. A normal that
        // comes out as zero keeps its old value.
        if (float length = glm::length(normal); length > 0) vertex.normal = normal / (mirrors ? -length : length);
    }
    // Reversing the whole list also turns each triangle round: 0 1 2, 0 2 3 becomes 3 2 0, 2 1 0.
    if (mirrors) std::ranges::reverse(indices);
}

void Surface::Append(const Surface& other) {
    // The offset is the vertex count before the insertion below, so the indices go first.
    for (std::uint32_t index : other.indices) indices.push_back(index + static_cast<std::uint32_t>(vertices.size()));
    vertices.insert(vertices.end(), other.vertices.begin(), other.vertices.end());
}

}  // namespace engine
