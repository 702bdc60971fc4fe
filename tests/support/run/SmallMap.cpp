/*
 * Builds a map's text by moving a pen that has a place and a heading. Put turns a thing and the
 * pen's state into one numbered record, and the road, sign and slope calls go through it. Turns
 * and Finish add points to a second list, the path, and Text joins both lists behind a header,
 * with the path after a '#'.
 */
#include "support/run/SmallMap.h"

#include "constants/Constants.h"

#include <fmt/ranges.h>

namespace {

constexpr char RoadBlock[] = "P_Road_01_C01";

std::string VectorText(Vec3 v) {
    return fmt::format("{},{},{}", v.x, v.y, v.z);
}

int Turned(int heading, int quarters) {
    // Adding 4 keeps the remainder from going negative: heading 0 turned by -1 gives 3.
    return (heading + quarters + 4) % 4;
}

}  // namespace

SmallMap::SmallMap() {
    // Three blocks back, so that the third road block, and the start sign on it, land on the
    // origin.
    pen_ -= 3.f * ahead();
    Road(3).Sign("P_Sign_00_StartPoint", "S");
}

SmallMap& SmallMap::Road(int blocks) {
    while (blocks-- > 0) Gap(1).Put({'b', RoadBlock, "1|"});
    return *this;
}

SmallMap& SmallMap::Gap(int blocks) {
    pen_ += static_cast<float>(blocks) * ahead();
    return *this;
}

SmallMap& SmallMap::Grass(int blocks) {
    while (blocks-- > 0) Gap(1).Put({'a', "P_BlockA01", "1|v"});
    return *this;
}

// A slope's origin is at the height of its lower end, and it faces uphill.
SmallMap& SmallMap::Slope(int blocks, int quarters) {
    // With -2 quarters the rise is -0.5: the block is placed half a unit below the pen and turned
    // round, then the pen drops by 0.5.
    const float rise = static_cast<float>(quarters) / 4;
    const std::string name = fmt::format("P_Road_SlopeA_0{}_C01", std::abs(quarters));
    while (blocks-- > 0) {
        Gap(1).Put({.code = 'c', .name = name, .offset = {0, std::min(rise, 0.f), 0}, .turn = rise < 0 ? 2 : 0});
        Rise(rise);
    }
    return *this;
}

SmallMap& SmallMap::Rise(float height) {
    pen_.y += height;
    return *this;
}

SmallMap& SmallMap::Turn(int quarters, const std::string& sign) {
    heading_ = Turned(heading_, quarters);
    // After the change of heading, since the path point records the new one.
    AddPathPoint();
    return Sign(sign);
}

SmallMap& SmallMap::Put(const Thing& thing) {
    const Vec3 right = Constants::DIRECTIONS[Turned(heading_, 1)];
    const Vec3 place = pen_ + thing.offset.x * right + thing.offset.y * engine::Up + thing.offset.z * ahead();
    // The number equals the count after the push, which is what lastUid returns.
    std::string record = fmt::format("{}:{}", thing.code, records_.size() + 1);
    if (!thing.parent.empty()) record += ":" + thing.parent;
    record += fmt::format("|{}|{}|{}", thing.name, VectorText(place), Turned(heading_, thing.turn));
    if (!thing.tail.empty()) record += "|" + thing.tail;
    records_.push_back(record);
    return *this;
}

SmallMap& SmallMap::Finish() {
    AddPathPoint();
    return Sign("P_Sign_00_EndPoint").Road(2);
}

std::string SmallMap::Text() const {
    return fmt::format("0|Small|{}|1|||-1@1@{}#{}", weather, fmt::join(records_, "@"), fmt::join(path_, "@"));
}

Vec3 SmallMap::ahead() const {
    return Constants::DIRECTIONS[heading_];
}

void SmallMap::AddPathPoint() {
    path_.push_back(fmt::format("{}|{}", VectorText(pen_), heading_));
}
