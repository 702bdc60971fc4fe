// The shared generator from which the game draws nearly all of its chance, and small helpers for the track's four
// directions, angles (degrees), jumps and statistics.
#pragma once

#include "engine/math/Math.h"

#include <cstdint>
#include <memory>
#include <span>
#include <stdexcept>
#include <vector>

namespace Zelkin::MathUtil {

// Directions: 0 moves by −z, 1 by −x, 2 by +z, 3 by +x. Any other index does not move.

constexpr int AddDirectionIndex(int currDir, int offset) {
    return (currDir + offset + 8) % 4;
}
engine::Vec3 MoveByDirectionIndex(int currDir, float dist);
engine::Vec3 MoveByDirectionIndex(int currDir, engine::Vec3 from, float dist);
/// Whether `pos` lies beyond `target` for one who moves in that direction.
bool IsPast(int dirIndex, engine::Vec3 pos, engine::Vec3 target);

// Angles.

engine::Vec3 CalcPostionOnCircle(float radius, float deg, float cx, float cy);
/// Into [0, 360]; 360 stays.
float ToPositiveAngle(float angle);
/// Between `v1` and `v1` at the height of `v2`.
float AngleY(engine::Vec3 v1, engine::Vec3 v2);
/// The shorter way round, for two angles within one turn.
float BetweeenAngle(float a, float b);
/// Strictly inside the shorter arc from `a` to `b`.
bool IsAngleBetween(float x, float a, float b);

// Comparing and rounding.

bool IsSame(float a, float b, float threshold);
bool IsSame(engine::Vec3 a, engine::Vec3 b, float threshold);
/// Halves to even.
float RoundToNearest(float v, float roundToNearest);

// Jumps; gravity is positive downwards.

/// Until it lands at the height where it began.
float CalcJumpDistance(float velocityX, float velocityY, float gravity);
/// `length` points over one unit of time.
std::vector<engine::Vec3> GetJumpTrajectory(float velocityX, float velocityY, float gravity, int length,
                                            engine::Vec3 initialPos = {});

// The shared generator. Unless told otherwise it takes its seed from `engine::Random::Global()` at the first draw.

class Generator {
public:
    virtual ~Generator() = default;
    /// In [min, max); `min` when the range is empty.
    virtual int Int(int min, int max) = 0;
    /// In [0, 1).
    virtual double Double() = 0;
};

void Seed(std::uint64_t seed);
void Use(std::unique_ptr<Generator> generator);
Generator& rnd();

/// In [0, 1].
float Random();
/// In [0, max).
int Random(int max);

/// Both ends included, in either order. Equal ends draw nothing.
int RandomRange(int min, int max);
int RandomRange(int max);
/// From one of two ranges; `min2` itself is never drawn.
int RandomRange(int min1, int max1, int min2, int max2);
float RandomRangeFloat(float min, float max);
float RandomRangeFloat(float max);
float RandomRangeFloat(float min1, float max1, float min2, float max2);

bool RandomBool();
/// A probability of 0 or less draws nothing.
bool RandomBool(float prob);
/// +1 or −1.
int RandomPN();

/// One of the items. Throws `std::out_of_range` when there are none.
template <std::ranges::random_access_range Items>
std::ranges::range_value_t<Items> RandomChoice(const Items& nums) {
    if (std::ranges::empty(nums)) throw std::out_of_range("there is nothing to choose from");
    return nums[Random(static_cast<int>(std::ranges::size(nums)))];
}

/// The index of a weighted pick; `max` is the sum of the weights. The draw includes `max`, so the last positive weight
/// has one chance more than it says. Throws `std::out_of_range` when no weight is positive.
int RandomChoice(std::span<const int> weight, int max);

float Uniform(float min, float max);
/// The value below which the share `p` of a triangular distribution lies. Draws nothing.
float Triangular(float p, float min, float max, float center);
float Triangular(float min, float max, float center);
/// With `tmin` 0 and `tmax` 1: from `min` to `max`, most often near the fraction `center` of the way.
int TriangularRandomRange(int min, int max, float center, float tmin, float tmax);

// A small sequence of its own that is the same in every run. Both ends included.

int SeedRandomRange(int min, int max);
int SeedRandomRange(int max);
int SeedRandomRange(int min, int max, int seed);

// Statistics of a sample.

float Mean(std::span<const float> values);
/// The lower of two middle values. Throws `std::out_of_range` when there are none.
float Median(std::span<const float> values);
float Variance(std::span<const float> values);
float Variance(std::span<const float> values, float mean);
float StdDev(float variance);
float StdDev(std::span<const float> values);
float StdDev(std::span<const float> values, float mean);
/// The value below which a normal distribution has the probability `p`.
float NormsInv(float p, float mu, float sigma);

}  // namespace Zelkin::MathUtil
