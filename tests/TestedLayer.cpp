#include "support/TestedLayer.h"

#include "Boot.h"

// A test that sets `G.stageId` without booting the game must not hand it on to the next test.
void PrepareTestedLayer() {
    OpenRooms();
}
