// The clocks. They all move once a frame, from one source: virtual unless the program has chosen the system's.
#pragma once

#include "engine/base/Enum.h"
#include "engine/time/TimeSource.h"

#include <cstdint>
#include <memory>

namespace engine {

NAMED_ENUM(Clock,
           engine,  // real time × the time scale: interface, panels, fades
           real,    // never scaled, never stopped
           play,    // engine time × the play scale; goes on while the play is held
           game     // play time, but standing still while the play is held
);

namespace Time {

/// Seconds that this frame lasts.
float Delta(Clock clock = Clock::engine);
/// Seconds from the start of the session to this frame.
double Now(Clock clock = Clock::engine);
/// 0 before the first frame, 1 during it.
std::int64_t Frame();
/// Seconds since 1970.
double Utc();

/// Takes effect with the next frame.
void SetScale(float scale);
float Scale();

// These two take effect at once, so that nothing moves for the rest of a frame in which the play was paused.
void SetPlayScale(float scale);
float PlayScale();
void HoldPlay(bool held);

void Use(std::unique_ptr<TimeSource> source);

/// The loop's call at the top of a frame.
void BeginFrame();

}  // namespace Time
}  // namespace engine
