/*
 * Evaluates a cubic curve and measures it as the sum of straight pieces between sampled points.
 */
#include "enginekit/waypoints/BezierApproximation.h"

namespace Zelkin::Waypoints::BezierApproximation {

Vec3 GetPoint(Vec3 point1, Vec3 handle1, Vec3 point2, Vec3 handle2, float t) {
    const float s = 1 - t;
    return s * s * s * point1 + 3 * s * s * t * handle1 + 3 * s * t * t * handle2 + t * t * t * point2;
}

std::vector<Vec3> GetLines(Vec3 point1, Vec3 handle1, Vec3 point2, Vec3 handle2, int count) {
    std::vector<Vec3> lines{point1};
    // A count of zero or less is treated as 1, which avoids a division by zero and leaves just the
    // two ends.
    const float step = 1.f / static_cast<float>(std::max(count, 1));
    // Stopping half a step early keeps rounding errors in `t` from adding a point beside the end:
    // a count of 4 samples 0.25, 0.5 and 0.75.
    for (float t = step; t < 1 - step / 2; t += step) lines.push_back(GetPoint(point1, handle1, point2, handle2, t));
    lines.push_back(point2);
    return lines;
}

float GetLength(const std::vector<Vec3>& lines) {
    float length = 0;
    for (size_t i = 1; i < lines.size(); ++i) length += glm::distance(lines[i - 1], lines[i]);
    return length;
}

float GetLength(Vec3 point1, Vec3 handle1, Vec3 point2, Vec3 handle2, int linesCount) {
    return GetLength(GetLines(point1, handle1, point2, handle2, linesCount));
}

}  // namespace Zelkin::Waypoints::BezierApproximation
