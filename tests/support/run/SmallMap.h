// Writes the map text of a little track, block by block, as a pen would. It begins with the start sign at the origin,
// heading along -z.
//
//     SmallMap map;
//     const Vec3 corner = map.Road(5).here();
//     map.Right().Road(3).Obstacle("PO_T1_001_Cone").Road(4).Finish();
#pragma once

#include "Common.h"

#include <string>
#include <vector>

class SmallMap {
public:
    /// One record; what is left out comes from the pen.
    struct Thing {
        char code;           // of the kind: 'j' is an obstacle (`Constants::STAGE_OBJ`)
        std::string name;    // of the template
        std::string tail;    // the fields after the rotation
        Vec3 offset{0};      // from the pen: to its right, up and ahead
        int turn = 0;        // quarter turns to the right of its heading
        std::string parent;  // a uid
    };

    SmallMap();

    // These move the pen, which then stands on the last block.
    SmallMap& Road(int blocks);
    /// Leaves them out, and so does not change the height: `Rise` does.
    SmallMap& Gap(int blocks);
    /// Blocks of the verge in place of the road.
    SmallMap& Grass(int blocks);
    /// Each climbs so many quarters of a block, or with fewer than 0 descends.
    SmallMap& Slope(int blocks, int quarters);
    SmallMap& Rise(float height);

    // These put something on the block where the pen stands.
    SmallMap& Left() { return Turn(-1, "P_Sign_01_TurnCCW"); }
    SmallMap& Right() { return Turn(1, "P_Sign_02_TurnCW"); }
    /// With a point of the road path; the pen turns too.
    SmallMap& Turn(int quarters, const std::string& sign);
    SmallMap& Sign(const std::string& name, const std::string& settings = "-") { return Put({'m', name, settings}); }
    SmallMap& Flag() { return Sign("P_Sign_10_CheckPoint_L"); }
    SmallMap& Coin() { return Put({'f', "PI_Coin"}); }
    SmallMap& Obstacle(const std::string& name, const std::string& tail = "") { return Put({'j', name, tail}); }
    SmallMap& Put(const Thing& thing);
    /// The end sign, and the road that follows it.
    SmallMap& Finish();

    /// On top of the block.
    Vec3 here() const { return pen_; }
    int heading() const { return heading_; }
    /// Of the last record. Uids count up from 1, so a sign can name an object that is still to come.
    std::string lastUid() const { return std::to_string(records_.size()); }

    std::string Text() const;

    int weather = 0;  // a `TYPE_WEATHER`

private:
    Vec3 ahead() const;
    void AddPathPoint();

    Vec3 pen_{0};
    int heading_ = 0;
    std::vector<std::string> records_, path_;
};
