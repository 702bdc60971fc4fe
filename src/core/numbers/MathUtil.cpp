/*
 * Draws random numbers and does small calculations on directions, angles, jumps and samples. The
 * drawing helpers all end in `rnd()`, which hands out the session's shared generator and seeds it
 * on first use; `Seed` and `Use` replace it. How many draws a helper makes therefore decides what
 * later callers get from a seeded run. `SeedRandomRange` stands apart: it advances a number of its
 * own and leaves the shared generator alone.
 */
#include "core/numbers/MathUtil.h"

#include "core/numbers/WeightedPick.h"
#include "engine/base/Session.h"
#include "engine/math/Random.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <numeric>

namespace Zelkin::MathUtil {
namespace {

using engine::Vec3;

class SeededGenerator : public Generator {
public:
    explicit SeededGenerator(std::uint64_t seed) : random_(seed) {}

    int Int(int min, int max) override { return random_.Int(min, max); }
    // The upper 53 bits fill a double's precision exactly, so the largest result is 1 - 2^-53 and
    // never rounds up to 1.
    double Double() override { return static_cast<double>(random_.Bits() >> 11) * 0x1p-53; }

private:
    engine::Random random_;
};

// Two independent states: `shared` stays empty until the first draw, `sequence` belongs to
// `SeedRandomRange`.
struct Chance {
    std::unique_ptr<Generator> shared;
    int sequence = 6;
};

Chance& chance() {
    return engine::PerSession<Chance>();
}

/// A quotient of two polynomials, highest power first.
struct Rational {
    float operator()(float x) const {
        // Horner's scheme: the coefficients 2, 3, 4 become (2x + 3)x + 4, without computing any
        // powers.
        auto step = [x](float sum, float coefficient) { return sum * x + coefficient; };
        return std::accumulate(above.begin(), above.end(), 0.f, step) /
               std::accumulate(below.begin(), below.end(), 0.f, step);
    }

    std::array<float, 8> above, below;
};

/// Wichura's algorithm AS 241.
float StandardNormalQuantile(float p) {
    constexpr Rational centre{
        {2509.08093f, 33430.5756f, 67265.7709f, 45921.9539f, 13731.6938f, 1971.59095f, 133.141668f, 3.38713287f},
        {5226.49528f, 28729.0857f, 39307.8958f, 21213.7943f, 5394.19602f, 687.187007f, 42.3133307f, 1}};
    constexpr Rational flank{
        {7.74545014e-4f, 0.0227238450f, 0.241780725f, 1.27045825f, 3.64784832f, 5.76949722f, 4.63033785f, 1.42343711f},
        {1.05075007e-9f, 5.47593808e-4f, 0.0151986666f, 0.148103976f, 0.689767335f, 1.67638483f, 2.05319163f, 1}};
    constexpr Rational tail{
        {2.0103344e-7f, 2.7115556e-5f, 0.00124266095f, 0.0265321895f, 0.29656057f, 1.7848265f, 5.4637849f, 6.6579046f},
        {2.0442631e-15f, 1.4215118e-7f, 1.8463183e-5f, 7.8686913e-4f, 0.0148753613f, 0.136929881f, 0.599832207f, 1}};

    float q = p - 0.5f;
    // Covers p from 0.075 to 0.925; 0.180625 is 0.425², so the argument falls to 0 at the edges of
    // that range.
    if (std::abs(q) <= 0.425f) return q * centre(0.180625f - q * q);
    // Works on the smaller of the two tails, and `copysign` then restores the side. `p` must lie
    // strictly between 0 and 1, or the logarithm has no finite value.
    float r = std::sqrt(-std::log(q > 0 ? 1 - p : p));
    return std::copysign(r <= 5 ? flank(r - 1.6f) : tail(r - 5), q);
}

}  // namespace

Vec3 MoveByDirectionIndex(int currDir, float dist) {
    const Vec3 steps[] = {{0, 0, -dist}, {-dist, 0, 0}, {0, 0, dist}, {dist, 0, 0}};
    return currDir >= 0 && currDir < 4 ? steps[currDir] : Vec3(0);
}

Vec3 MoveByDirectionIndex(int currDir, Vec3 from, float dist) {
    return from + MoveByDirectionIndex(currDir, dist);
}

bool IsPast(int dirIndex, Vec3 pos, Vec3 target) {
    // Only the distance along the direction counts, not the sideways one. Standing exactly at the
    // target is not past it, and an unknown index gives false.
    return glm::dot(pos - target, MoveByDirectionIndex(dirIndex, 1)) > 0;
}

Vec3 CalcPostionOnCircle(float radius, float deg, float cx, float cy) {
    float radians = glm::radians(deg);
    return {cx + radius * std::cos(radians), cy + radius * std::sin(radians), 0};
}

float ToPositiveAngle(float angle) {
    // `fmod` keeps the sign, so -30 needs a turn added to become 330. A positive multiple such as
    // 720 becomes 360, while 0 stays 0.
    float rest = std::fmod(angle, 360.f);
    return rest < 0 || (rest == 0 && angle > 0) ? rest + 360 : rest;
}

float AngleY(Vec3 v1, Vec3 v2) {
    return engine::Angle(v1, {v1.x, v2.y, v1.z});
}

float BetweeenAngle(float a, float b) {
    // For 350 and 10 the difference is 340, so the other way round, 20, is returned.
    float apart = std::abs(a - b);
    return std::min(apart, 360 - apart);
}

bool IsAngleBetween(float x, float a, float b) {
    // Measures the angle from `x` within [-180, 180); the second `fmod` is for negative
    // remainders. With x = 0, a = 350 and b = 20 these are -10 and 20: opposite signs, 30 apart,
    // so x lies between. From x = 180 they are 170 and -160, and 330 apart means the longer arc.
    auto seenFromX = [x](float angle) { return std::fmod(std::fmod(angle - x + 180, 360.f) + 360, 360.f) - 180; };
    return seenFromX(a) * seenFromX(b) < 0 && std::abs(seenFromX(a) - seenFromX(b)) < 180;
}

bool IsSame(float a, float b, float threshold) {
    return std::abs(a - b) <= threshold;
}

bool IsSame(Vec3 a, Vec3 b, float threshold) {
    // Each axis is compared by itself, so the tolerance is a box, not a distance.
    return IsSame(a.x, b.x, threshold) && IsSame(a.y, b.y, threshold) && IsSame(a.z, b.z, threshold);
}

float RoundToNearest(float v, float roundToNearest) {
    // With a step of 2, 5 goes to 4 and 7 goes to 8, as 2.5 and 3.5 both round to the even number.
    return std::nearbyint(v / roundToNearest) * roundToNearest;
}

float CalcJumpDistance(float velocityX, float velocityY, float gravity) {
    // Time to the top, then the fall from that height. With a vertical speed and gravity of 10 it
    // rises for 1 to a height of 5 and falls for 1, so it covers twice `velocityX`.
    float rising = velocityY / gravity;
    float height = velocityY * rising - 0.5f * gravity * rising * rising;
    return (rising + std::sqrt(2 * height / gravity)) * velocityX;
}

std::vector<Vec3> GetJumpTrajectory(float velocityX, float velocityY, float gravity, int length, Vec3 initialPos) {
    std::vector<Vec3> points;
    for (int i = 0; i < length; ++i) {
        // Dividing by `length - 1` puts the last point at t = 1: five points lie a quarter apart.
        float t = static_cast<float>(i) / static_cast<float>(length - 1);
        points.push_back(initialPos + Vec3(velocityX, velocityY, 0) * t + 0.5f * Vec3(0, -gravity, 0) * t * t);
    }
    return points;
}

void Seed(std::uint64_t seed) {
    Use(std::make_unique<SeededGenerator>(seed));
}

void Use(std::unique_ptr<Generator> generator) {
    // The old generator is destroyed here, so no reference from an earlier `rnd()` may be kept.
    // After a null pointer the next draw seeds a new one.
    chance().shared = std::move(generator);
}

Generator& rnd() {
    if (!chance().shared) Seed(engine::Random::Global().Bits());
    return *chance().shared;
}

float Random() {
    // The narrowing to `float` can round a value just below 1 up to 1, which is why 1 is possible
    // here though `Double` excludes it.
    return static_cast<float>(rnd().Double());
}

int Random(int max) {
    return rnd().Int(0, max);
}

int RandomRange(int min, int max) {
    if (min == max) return min;
    if (min > max) std::swap(min, max);
    // `Int` excludes its upper end, so 1 is added below, which would overflow for INT_MAX.
    if (max == INT_MAX) throw std::out_of_range("a random range must end below the largest integer");
    return rnd().Int(min, max + 1);
}

int RandomRange(int max) {
    return RandomRange(0, max);
}

int RandomRange(int min1, int max1, int min2, int max2) {
    // For 0 to 2 and 10 to 12 it draws 0 to 4: 0, 1 and 2 stay, 3 becomes 11 and 4 becomes 12.
    int drawn = min1 + RandomRange((max1 - min1) + (max2 - min2));
    return drawn > max1 ? drawn - max1 + min2 : drawn;
}

float RandomRangeFloat(float min, float max) {
    return min == max ? min : Uniform(std::min(min, max), std::max(min, max));
}

float RandomRangeFloat(float max) {
    return RandomRangeFloat(0, max);
}

float RandomRangeFloat(float min1, float max1, float min2, float max2) {
    float drawn = min1 + ((max1 - min1) + (max2 - min2)) * Random();
    return drawn > max1 ? drawn - max1 + min2 : drawn;
}

bool RandomBool() {
    return RandomRange(0, 1) == 1;
}

bool RandomBool(float prob) {
    // A probability of 1 or more is true every time, yet still uses up a draw.
    return prob > 0 && rnd().Double() <= prob;
}

int RandomPN() {
    return RandomBool() ? 1 : -1;
}

int RandomChoice(std::span<const int> weight, int max) {
    return WeightedPick(weight, RandomRange(0, max));
}

float Uniform(float min, float max) {
    return (max - min) * Random() + min;
}

float Triangular(float p, float min, float max, float center) {
    // Inverts the distribution's cumulative share, with one branch on each side of the peak. From
    // 0 to 1 with the peak at 0.5, p = 0.125 gives √(0.5 × 0.125) = 0.25, and p = 0.875 gives
    // 0.75.
    if (p <= (center - min) / (max - min)) return min + std::sqrt((max - min) * (center - min) * p);
    return max - std::sqrt((1 - p) * (max - min) * (max - center));
}

float Triangular(float min, float max, float center) {
    return Triangular(Uniform(0, 1), min, max, center);
}

int TriangularRandomRange(int min, int max, float center, float tmin, float tmax) {
    return engine::FloorToInt(Triangular(tmin, tmax, center) * (max - min + 1) + min);
}

int SeedRandomRange(int min, int max) {
    constexpr int period = 233280;
    int& seed = chance().sequence;
    // The product needs 64 bits, and the second remainder brings a negative seed into [0, 233280).
    // From 6 comes 55806 + 49297 = 105103, about 0.45 of the period, so a range of 0 to 9 yields
    // 4.
    seed = static_cast<int>(((seed * std::int64_t{9301} + 49297) % period + period) % period);
    return min + engine::FloorToInt(static_cast<float>(seed) / period * (max - min + 1));
}

int SeedRandomRange(int max) {
    return SeedRandomRange(0, max);
}

int SeedRandomRange(int min, int max, int seed) {
    // The new seed stays in force: later calls without one continue from here.
    chance().sequence = seed;
    return SeedRandomRange(min, max);
}

float Mean(std::span<const float> values) {
    // An empty sample gives 0 / 0, which is NaN.
    return std::accumulate(values.begin(), values.end(), 0.f) / static_cast<float>(values.size());
}

float Median(std::span<const float> values) {
    if (values.empty()) throw std::out_of_range("no values have no median");
    std::vector<float> copy(values.begin(), values.end());
    // For four values this is index 1, the lower middle. `nth_element` reorders what it works on,
    // hence the copy.
    auto middle = copy.begin() + (std::ssize(copy) - 1) / 2;
    std::ranges::nth_element(copy, middle);
    return *middle;
}

float Variance(std::span<const float> values) {
    return Variance(values, Mean(values));
}

float Variance(std::span<const float> values, float mean) {
    float squares = 0;
    for (float value : values) squares += (mean - value) * (mean - value);
    // Divides by one less than the count, as for a sample: 1, 2, 3 with the mean 2 give 2 / 2 = 1.
    // A single value gives NaN.
    return squares / static_cast<float>(std::ssize(values) - 1);
}

float StdDev(float variance) {
    return std::sqrt(variance);
}

float StdDev(std::span<const float> values) {
    return StdDev(Variance(values));
}

float StdDev(std::span<const float> values, float mean) {
    return StdDev(Variance(values, mean));
}

float NormsInv(float p, float mu, float sigma) {
    if (p < 0 || p > 1) throw std::out_of_range("The probality p must be bigger than 0 and smaller than 1");
    if (sigma < 0) throw std::out_of_range("The standard deviation sigma must be positive");
    // The ends are answered here because the approximation takes the logarithm of `p` or `1 - p`.
    if (p == 0) return -INFINITY;
    if (p == 1) return INFINITY;
    return mu + sigma * StandardNormalQuantile(p);
}

}  // namespace Zelkin::MathUtil
