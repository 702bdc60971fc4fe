// Scatters points evenly over an area, no two of them nearer than a given distance (Bridson's algorithm). Its chance is
// `MathUtil`'s. Time and memory grow with the area over the square of the distance.
#pragma once

#include "engine/math/Math.h"

#include <vector>

namespace Zelkin::PoissonDiskSampler {

/// How many places are tried round a point before it is given up; fewer leave more gaps.
inline constexpr int DEFAULT_POINTS_PER_ITERATION = 30;

inline constexpr float PI = 3.1415927f, PIH = 1.5707964f, PI2 = 6.2831855f;
inline constexpr float SQUARE_ROOT_2 = 1.4142135f;

// The border counts as inside. A distance that is not above 0, or an area turned inside out, throws
// `std::invalid_argument`.

/// `topLeft` is the corner with the smaller coordinates.
std::vector<engine::Vec2> SampleRectangle(engine::Vec2 topLeft, engine::Vec2 bottomRight, float minimumDistance,
                                          int pointsPerIteration = DEFAULT_POINTS_PER_ITERATION);
std::vector<engine::Vec2> SampleCircle(engine::Vec2 center, float radius, float minimumDistance,
                                       int pointsPerIteration = DEFAULT_POINTS_PER_ITERATION);

}  // namespace Zelkin::PoissonDiskSampler
