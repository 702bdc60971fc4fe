#include "support/TestedLayer.h"

// The engine keeps nothing that outlives a session.
void PrepareTestedLayer() {}
