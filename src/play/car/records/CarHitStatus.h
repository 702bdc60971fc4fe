// What a car's last move ran into, and for how long a wall has held it.
#pragma once

struct CarHitStatus {
    void Reset() { *this = {}; }
    /// After the move of a frame.
    void Update(float seconds) {
        if (!forwardHit) {
            forwardHitTimePassed = -1;
        } else {
            forwardHitTimePassed = forwardHitTimePassed < 0 ? 0 : forwardHitTimePassed + seconds;
        }
    }
    /// It is stuck.
    bool IsHitForward() const { return forwardHitTimePassed > 2; }

    bool groundHit = false;
    bool forwardHit = false;
    float forwardHitTimePassed = -1;  // seconds; −1 while the way is free
};
