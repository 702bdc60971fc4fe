// The kinds of NPC sign. Each only hands its code to the obstacle; `ObstacleMovingSignParam` reads the rest and acts.
// A turn sign faces the heading after the turn, a jump or a pause sign the obstacle's way.
#pragma once

#include "track/obstacles/Obstacle.h"
#include "track/obstacles/npc/NpcSignBase.h"

template <TYPE_OBSTACLE_SIGN code>
class NpcSignOf : public NpcSignBase {
public:
    void OnSignAction(Obstacle& obstacle) override { obstacle.OnSignTriggerEnter(code, *this); }
};

class NpcSignTurnLeft : public NpcSignOf<TYPE_OBSTACLE_SIGN::turnLeft> {};
class NpcSignTurnRight : public NpcSignOf<TYPE_OBSTACLE_SIGN::turnRight> {};
class NpcSignUTurn : public NpcSignOf<TYPE_OBSTACLE_SIGN::turnBack> {};

/// The obstacle leaves by any of the ways that are open.
class NpcSignTurnCross : public NpcSignOf<TYPE_OBSTACLE_SIGN::turnCross> {
public:
    static void Describe(auto& d) {
        d.Field("xPlus", &NpcSignTurnCross::xPlus);
        d.Field("xMinus", &NpcSignTurnCross::xMinus);
        d.Field("zPlus", &NpcSignTurnCross::zPlus);
        d.Field("zMinus", &NpcSignTurnCross::zMinus);
    }

    bool xPlus = true, xMinus = true, zPlus = true, zMinus = true;
};

// Over so many blocks.
class NpcSignJump1 : public NpcSignOf<TYPE_OBSTACLE_SIGN::jump1> {};
class NpcSignJump2 : public NpcSignOf<TYPE_OBSTACLE_SIGN::jump2> {};
class NpcSignJump3 : public NpcSignOf<TYPE_OBSTACLE_SIGN::jump3> {};

/// Only marks where a jump lands, and which way the obstacle faces there.
class NpcSignJumpTransEnd : public NpcSignBase {};

class NpcSignJumpTrans : public NpcSignOf<TYPE_OBSTACLE_SIGN::jumpTo> {
public:
    static void Describe(auto& d) { d.Field("jumpTo", &NpcSignJumpTrans::jumpTo); }

    Ref<NpcSignJumpTransEnd> jumpTo;
};

class NpcSignJumpTransRand : public NpcSignOf<TYPE_OBSTACLE_SIGN::jumpToRand> {
public:
    static void Describe(auto& d) { d.Field("jumpTo", &NpcSignJumpTransRand::jumpTo); }

    std::vector<Ref<NpcSignJumpTransEnd>> jumpTo;
};

class NpcSignPause : public NpcSignOf<TYPE_OBSTACLE_SIGN::pause> {
public:
    static void Describe(auto& d) {
        d.Field("waitTime", &NpcSignPause::waitTime);
        d.Field("useRandomPosition", &NpcSignPause::useRandomPosition);
        d.Field("radius", &NpcSignPause::radius);
        d.Field("useRandom", &NpcSignPause::useRandom);
        d.Field("randomP", &NpcSignPause::randomP);
    }

    float waitTime = 2;             // seconds
    bool useRandomPosition = true;  // anywhere up to that place
    float radius = 1;               // the obstacle stops half of it beyond the sign
    bool useRandom = true;          // without it nobody stops
    float randomP = 0.3f;           // the chance to pass without a stop
};
