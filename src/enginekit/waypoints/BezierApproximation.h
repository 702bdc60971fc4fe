// Bezier curves of degree three, and the straight pieces that stand in for them.
#pragma once

#include "Common.h"

#include <vector>

namespace Zelkin::Waypoints::BezierApproximation {

Vec3 GetPoint(Vec3 point1, Vec3 handle1, Vec3 point2, Vec3 handle2, float t);
/// `count` + 1 points, and never fewer than the two ends.
std::vector<Vec3> GetLines(Vec3 point1, Vec3 handle1, Vec3 point2, Vec3 handle2, int count);
float GetLength(const std::vector<Vec3>& lines);
float GetLength(Vec3 point1, Vec3 handle1, Vec3 point2, Vec3 handle2, int linesCount);

}  // namespace Zelkin::Waypoints::BezierApproximation
