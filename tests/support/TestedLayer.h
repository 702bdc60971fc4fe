// What differs between the two test programs. Each has its own TestedLayer.cpp.
#pragma once

/// Runs at the start of every session.
void PrepareTestedLayer();
